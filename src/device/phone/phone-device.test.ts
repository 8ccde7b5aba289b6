import { Capacitor } from '@capacitor/core';
import type { PhoneDevice } from './phone-device';

type Listener = (event: unknown) => void;

/** The plugins' native part: its answers by "Plugin method", and the listeners to its events */
const answers: Record<string, unknown> = {
  'Device getInfo': { platform: 'android', model: 'Pixel 8', androidSDKVersion: 34 },
  'Network getStatus': { connected: true, connectionType: 'wifi' },
  'Filesystem getUri': { uri: 'file:///data/q3.pdf' },
  'PushNotifications requestPermissions': { receive: 'granted' },
  'PushNotifications checkPermissions': { receive: 'prompt' },
};
const methods: Record<string, string> = {
  Device: 'getInfo',
  Network: 'getStatus',
  Filesystem: 'getUri mkdir readdir rename downloadFile',
  FileTransfer: 'downloadFile',
  FileOpener: 'open',
  App: 'exitApp',
  SecureStorage: 'internalGetPrefixedKeys internalGetItem internalSetItem internalRemoveItem',
  PushNotifications: 'checkPermissions requestPermissions register',
  CapgoInAppBrowser: 'openWebView close',
  CapacitorCalendar: 'listCalendars createEvent',
  AppLauncher: 'openUrl',
  StatusBar: 'setOverlaysWebView setBackgroundColor setStyle',
};
const asked = vi.fn();
const listeners = new Map<string, { event: string; listener: Listener }>();

/** Plugin calls are asynchronous and take a few ticks */
const settled = () => new Promise((resolve) => setTimeout(resolve, 10));

async function happens(event: string, data?: unknown): Promise<void> {
  await settled();
  for (const one of listeners.values()) if (one.event === event) one.listener(data);
}

const listenersTo = (plugin: string) =>
  [...listeners.values()].filter(({ event }) => event.startsWith(plugin));

let device: PhoneDevice;
beforeAll(async () => {
  let count = 0;
  Object.assign(Capacitor, {
    PluginHeaders: Object.entries(methods).map(([name, own]) => ({
      name,
      methods: [
        ...['addListener', 'removeListener'].map((method) => ({ name: method, rtype: 'callback' })),
        ...own.split(' ').map((method) => ({ name: method, rtype: 'promise' })),
      ],
    })),
    nativePromise(plugin: string, method: string, options: unknown) {
      asked(`${plugin} ${method}`, options);
      return Promise.resolve(answers[`${plugin} ${method}`]);
    },
    nativeCallback(plugin: string, method: string, options: Record<string, string>, listener: Listener) {
      const id = options['callbackId'] ?? String(++count);
      if (method === 'removeListener') listeners.delete(id);
      else listeners.set(id, { event: `${plugin} ${options['eventName']}`, listener });
      return id;
    },
  });
  // Plugins look for their native part when their module loads, and fall back to their web part without it
  vi.stubGlobal('androidBridge', {});
  vi.stubGlobal('screen', { width: 412, height: 915 });
  device = await (await import('./phone-device')).PhoneDevice.create();
  vi.unstubAllGlobals();
  // Loading all plugins takes long on a busy machine
}, 60_000);

const link = 'example.almora://account/resetpassword/1';

it.each<[string, (heard: Listener) => unknown, string, unknown, unknown]>([
  ['the back key', (heard) => device.app.onBackButton(() => heard('back')), 'App backButton', {}, 'back'],
  ['a return to the app', (heard) => device.app.onResume(() => heard('here')), 'App resume', {}, 'here'],
  ['a link', (heard) => device.app.onLink(heard), 'App appUrlOpen', { url: link }, link],
  [
    'a lost connection',
    (heard) => device.network.onChange(heard),
    'Network networkStatusChange',
    { connected: false, connectionType: 'none' },
    false,
  ],
])('reports %s', async (_, listen, event, data, expected) => {
  const heard = vi.fn();
  listen(heard);
  await happens(event, data);
  expect(heard.mock.calls).toEqual([[expected]]);
});

it('reports no return to the app after unsubscribing', async () => {
  const heard = vi.fn();
  const end = device.app.onResume(heard);
  await happens('App resume');
  end();
  await happens('App resume');
  expect(heard).toHaveBeenCalledOnce();
});

it('distinguishes tapped messages from arriving ones, and reports each once', async () => {
  const received = vi.fn();
  const events = { received, registered: vi.fn(), failed: vi.fn() };
  const options = { senderId: '', icon: '', iconColor: '' };
  await device.push.register(options, events);
  await device.push.register(options, events);
  const message = { title: 'Results', body: 'Q3 is out', data: { module: 'report' } };
  await happens('PushNotifications pushNotificationActionPerformed', { notification: message });
  await happens('PushNotifications pushNotificationReceived', message);
  expect(received.mock.calls).toEqual([
    [{ text: 'Q3 is out', data: message.data, foreground: false }],
    [{ text: 'Q3 is out', data: message.data, foreground: true }],
  ]);
});

it('doesn’t ask again for the messages that a user has refused', async () => {
  answers['PushNotifications checkPermissions'] = { receive: 'prompt-with-rationale' };
  asked.mockClear();
  const events = { received: vi.fn(), registered: vi.fn(), failed: vi.fn() };
  await device.push.register({ senderId: '', icon: '', iconColor: '' }, events);
  expect(asked.mock.calls.map(([call]) => call as string)).toEqual(['PushNotifications checkPermissions']);
});

it.each([
  ['an iPhone', true, 'prompt', undefined],
  ['an iPhone', true, 'denied', false],
  ['Android', false, 'prompt', false],
  ['Android', false, 'granted', true],
])('tells whether %s permits messages (iOS: %s, the system says "%s")', async (_, ios, receive, expected) => {
  answers['PushNotifications checkPermissions'] = { receive };
  Object.assign(device.info, { ios });
  expect(await device.push.isPermitted()).toBe(expected);
  Object.assign(device.info, { ios: false });
});

it('downloads with progress, and stops waiting when the download is aborted', async () => {
  const onProgress = vi.fn();
  let finish = (): void => undefined;
  const start = (signal?: AbortSignal) => {
    answers['FileTransfer downloadFile'] = new Promise<void>((resolve) => (finish = resolve));
    const address = 'https://a.example/Q3 report.pdf';
    return device.files.download(address, 'reports/q3.pdf', { onProgress, signal });
  };

  const download = start();
  for (const name of ['Q3%20report.pdf', 'another.pdf'])
    await happens('FileTransfer progress', {
      url: `https://a.example/${name}`,
      bytes: 10,
      contentLength: 40,
    });
  expect(onProgress.mock.calls).toEqual([[{ loaded: 10, total: 40 }]]);
  finish();
  await download;
  await settled();
  expect(listenersTo('FileTransfer')).toEqual([]);

  const closing = new AbortController();
  const aborted = start(closing.signal);
  await settled();
  expect(listenersTo('FileTransfer')).toHaveLength(1);
  closing.abort(new Error('closed'));
  await expect(aborted).rejects.toThrow('closed');
  await settled();
  expect(listenersTo('FileTransfer')).toEqual([]);
});

it('downloads up to Android 10 into internal storage, which needs no permission', async () => {
  const { phoneFiles } = await import('./phone-files');
  const files = await phoneFiles('android', 29);
  await files.download('http://a.example/q3.pdf', 'reports/q3.part');
  await files.move('reports/q3.part', 'reports/q3.pdf');
  const download = { url: 'https://a.example/q3.pdf', path: 'reports/q3.part', directory: 'DATA' };
  expect(asked).toHaveBeenCalledWith('Filesystem downloadFile', expect.objectContaining(download));
  const names = { from: 'reports/q3.part', to: 'reports/q3.pdf' };
  const both = { directory: 'DATA', toDirectory: 'DATA' };
  expect(asked).toHaveBeenLastCalledWith('Filesystem rename', { ...names, ...both });
});

it('lists the files of a folder without its folders, and opens one by its name when its type is unknown', async () => {
  answers['Filesystem readdir'] = {
    files: [
      { name: 'q3.pages', type: 'file' },
      { name: 'covers', type: 'directory' },
    ],
  };
  expect(await device.files.list('reports')).toEqual(['q3.pages']);
  expect(asked).toHaveBeenLastCalledWith('Filesystem readdir', { directory: 'EXTERNAL', path: 'reports' });
  await device.files.open('reports/q3.pages', 'application/octet-stream');
  expect(asked).toHaveBeenLastCalledWith('FileOpener open', { filePath: 'file:///data/q3.pdf' });
});

it('keeps the sign-in in the secure storage, under the name that was opened', async () => {
  answers['SecureStorage internalGetPrefixedKeys'] = { keys: ['app_user'] };
  answers['SecureStorage internalGetItem'] = { data: '{"userName":"a@b.example"}' };
  const storage = await device.secureStorage.open('app');
  const entry = expect.objectContaining({ prefixedKey: 'app_user' }) as object;
  expect(await storage.get('user')).toBe('{"userName":"a@b.example"}');
  expect(asked).toHaveBeenLastCalledWith('SecureStorage internalGetItem', entry);
  await storage.set('user', '{}');
  expect(asked).toHaveBeenLastCalledWith(
    'SecureStorage internalSetItem',
    expect.objectContaining({ prefixedKey: 'app_user', data: '{}' }),
  );
  await storage.remove('user');
  expect(asked).toHaveBeenLastCalledWith('SecureStorage internalRemoveItem', entry);
});

it('adds events to a calendar that the user has not hidden', async () => {
  const own = { accountName: 'me@a.example', ownerAccount: 'me@a.example' };
  answers['CapacitorCalendar listCalendars'] = {
    result: [
      { ...own, id: '1', visible: false },
      { ...own, id: '2', visible: true, ownerAccount: 'holidays@a.example' },
      { ...own, id: '3', visible: true },
    ],
  };
  answers['CapacitorCalendar createEvent'] = { id: '70' };
  const [start, end] = [new Date(2027, 4, 3, 10), new Date(2027, 4, 3, 11)];
  const event = { title: 'Results', location: '', notes: '', link: '', start, end, isAllDay: false };
  expect(await device.calendar.create(event)).toBe('70');
  expect(asked).toHaveBeenLastCalledWith(
    'CapacitorCalendar createEvent',
    expect.objectContaining({ title: 'Results', startDate: +start, calendarId: '3' }),
  );
});

describe('the in-app browser', () => {
  const events = { pageStarted: vi.fn(), pageLoaded: vi.fn(), closed: vi.fn() };
  const open = () => {
    vi.clearAllMocks();
    const look = { title: 'Sign in', color: '#ffd400' };
    return device.links.openInAppBrowser('http://a.example/sign in', look, events);
  };
  const browser = (event: string, url = '', id = 'own') => happens(`CapgoInAppBrowser ${event}`, { url, id });
  beforeAll(() => void (answers['CapgoInAppBrowser openWebView'] = { id: 'own' }));

  it('has a readable title, and reports its addresses until it closes', async () => {
    const opening = open();
    await settled();
    expect(asked).toHaveBeenLastCalledWith(
      'CapgoInAppBrowser openWebView',
      expect.objectContaining({ url: 'https://a.example/sign%20in', toolbarTextColor: '#000000' }),
    );
    // A page may lead to another one before it has loaded
    await browser('pageLoadError');
    await browser('browserPageLoadStart');
    await browser('browserPageLoaded');
    await opening;
    await browser('urlChangeEvent', 'http://localhost/done');
    await browser('closeEvent');
    await settled();
    expect(events.pageStarted.mock.calls).toEqual([['http://localhost/done']]);
    expect(events.closed).toHaveBeenCalledOnce();
    expect(listenersTo('CapgoInAppBrowser')).toEqual([]);
  });

  it('closes when its first page fails, but not at the blocked address that ends a sign-in', async () => {
    const failing = open();
    await browser('pageLoadError');
    await expect(failing).rejects.toThrow('Sign in');
    expect(asked).toHaveBeenLastCalledWith('CapgoInAppBrowser close', { isAnimated: false });
    await settled();
    expect(listenersTo('CapgoInAppBrowser')).toEqual([]);

    const ending = open();
    await browser('urlChangeEvent', 'http://localhost/?access_token=1');
    await browser('pageLoadError');
    await ending;
    expect(asked).not.toHaveBeenCalledWith('CapgoInAppBrowser close', expect.anything());
    await browser('closeEvent');
    expect(events.closed).toHaveBeenCalledOnce();
  });

  const calls = () =>
    (asked.mock.calls as [string, { overlay?: boolean }?][])
      .filter(([call]) => /CapgoInAppBrowser|setOverlays/.test(call))
      .map(([call, options]) =>
        [call.split(' ')[1], options?.overlay].filter((part) => part !== undefined).join(' '),
      );

  it('closes once, only when it is open, and before another one opens', async () => {
    /** Windows that a link has opened above the browser */
    const windows: string[] = [];
    // The plugin tells of the closing before it answers
    const told = async () => {
      await settled();
      const id = windows.pop();
      listenersTo('CapgoInAppBrowser closeEvent').forEach(({ listener }) => listener({ id }));
    };
    Object.defineProperty(answers, 'CapgoInAppBrowser close', { get: told, configurable: true });
    const early = open();
    device.links.closeInAppBrowser();
    await early;
    expect(events.closed).toHaveBeenCalledOnce();
    expect(calls()).toEqual([]);

    const given = open();
    const first = open();
    await given;
    await settled();
    expect(calls()).toEqual(['openWebView']);
    windows.push('window');
    const second = open();
    await first;
    await settled();
    expect(calls()).toEqual(['close', 'close', 'openWebView']);
    expect(events.closed).toHaveBeenCalledOnce();
    device.links.closeInAppBrowser();
    device.links.closeInAppBrowser();
    await second;
    device.links.closeInAppBrowser();
    expect(calls()).toEqual(['close', 'close', 'openWebView', 'close']);
    await settled();
    expect(listenersTo('CapgoInAppBrowser')).toEqual([]);
    delete answers['CapgoInAppBrowser close'];
  });

  it('stays when a link’s own window above it closes, and closes together with one', async () => {
    const opening = open();
    await browser('browserPageLoaded');
    await opening;
    await browser('closeEvent', '', 'window');
    expect(events.closed).not.toHaveBeenCalled();
    device.links.closeInAppBrowser();
    await browser('closeEvent', '', 'another window');
    await settled();
    expect(calls()).toEqual(['openWebView', 'close', 'close']);
    await browser('closeEvent');
    expect(events.closed).toHaveBeenCalledOnce();
    expect(calls()).toHaveLength(3);
  });

  it('leaves the strip behind the clock as it was, also when its page fails', async () => {
    device.screen.setStatusBar('#0b3c49');
    await settled();
    const failing = open();
    await browser('pageLoadError');
    await expect(failing).rejects.toThrow('Sign in');
    await settled();
    expect(calls()).toEqual(['setOverlaysWebView true', 'openWebView', 'setOverlaysWebView false', 'close']);
    device.screen.overlayStatusBar();
  });
});

it('takes a long phone for a phone, and writes mails as plain text, which is all that Android shows', async () => {
  expect(device.info.tablet).toBe(false);
  device.share.email({ subject: 'Results', body: '<p>Q3</p>', to: '' });
  await settled();
  expect(asked).toHaveBeenLastCalledWith('AppLauncher openUrl', { url: 'mailto:?subject=Results&body=Q3' });
});
