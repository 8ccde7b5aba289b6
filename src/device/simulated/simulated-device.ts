import { createStore, del, get, keys, set } from 'idb-keyval';
import {
  Device,
  StorageFull,
  type AppControl,
  type Certificates,
  type DeviceInfo,
  type Files,
  type Keyboard,
  type KeyValues,
  type Links,
  type Network,
  type PhoneCalendar,
  type PushEvents,
  type PushMessages,
  type ScreenControl,
  type SecureStorage,
  type Sharing,
} from '../device';
import { followApplicationLinks } from '../browser/application-links';
import { FrameBrowser } from '../browser/frame-browser';
import { storedCalendar, type CalendarAccess } from '../browser/stored-calendar';
import { inZone } from '../in-zone';

const PHONES: Record<string, Pick<DeviceInfo, 'ios' | 'ipad' | 'tablet' | 'model' | 'androidLevel'>> = {
  iphone: { ios: true, ipad: false, tablet: false, model: 'iPhone8,1' },
  iphonex: { ios: true, ipad: false, tablet: false, model: 'iPhone12,1' },
  ipad: { ios: true, ipad: true, tablet: true, model: 'iPad7,3' },
  android: { ios: false, ipad: false, tablet: false, model: 'Demo Phone', androidLevel: 34 },
  'android-old': { ios: false, ipad: false, tablet: false, model: 'Demo Phone', androidLevel: 29 },
  'android-tablet': { ios: false, ipad: false, tablet: true, model: 'Demo Tablet', androidLevel: 34 },
};

/**
 * A simulated phone for tests, selected by "?device=iphone" or another name from `PHONES`. More parameters
 * set its language, locale, secure storage and certificates
 * ("&language=de-DE&secure=no&certificate=refused"), or fill its storage ("&storage=full"). `calls` records
 * all calls to it, and `raise` simulates the phone's events; tests reach both through
 * `window.simulatedPhone`.
 */
export class SimulatedDevice extends Device {
  readonly calls: { what: string; with: unknown }[] = [];
  private readonly listeners = new Map<string, ((value: never) => void)[]>();
  private readonly settings = new URLSearchParams(location.search);
  private online = this.settings.get('network') !== 'none';
  /** Undefined on an iPhone that has yet to ask. The user will agree. */
  private allowsPush =
    this.settings.get('push') === 'unasked' ? undefined : this.settings.get('push') !== 'denied';
  private calendarAccess = (this.settings.get('calendar') ?? 'given') as CalendarAccess;

  readonly info: DeviceInfo;

  constructor(kind: string) {
    super();
    this.info = {
      native: true,
      ...(PHONES[kind] ?? PHONES['android']!),
      uniqueId: () => Promise.resolve('simulated-phone'),
      preferredLanguage: () => Promise.resolve(this.settings.get('language') ?? 'en-GB'),
      localeName: () =>
        Promise.resolve(this.settings.get('locale') ?? this.settings.get('language') ?? 'en-GB'),
    };
    (window as { simulatedPhone?: SimulatedDevice }).simulatedPhone = this;
  }

  /**
   * Simulates an event of the phone: "online" (true or false), "back", "resume", "link", "push", "second
   * push", "registered", "in-app page", "keyboard" (true when it has opened), "calendar access" ("given",
   * "denied" or "failing"), "push access" (true when the user allows messages in the phone's settings)
   */
  raise(event: string, value?: unknown): void {
    if (event === 'online') this.online = value as boolean;
    if (event === 'push access') this.allowsPush = value as boolean;
    if (event === 'calendar access') this.calendarAccess = value as CalendarAccess;
    for (const listener of this.listeners.get(event) ?? []) listener(value as never);
  }

  private note(what: string, details?: unknown): void {
    this.calls.push({ what, with: details });
  }

  /** Returns a function that unsubscribes */
  private on(event: string, listener: (value: never) => void): () => void {
    const told = inZone(listener);
    this.listeners.set(event, [...(this.listeners.get(event) ?? []), told]);
    return () =>
      this.listeners.set(
        event,
        this.listeners.get(event)!.filter((other) => other !== told),
      );
  }

  readonly network: Network = {
    isOnline: () => this.online,
    onChange: (listener) => void this.on('online', listener),
  };

  readonly app: AppControl = {
    onBackButton: (handler) => void this.on('back', handler),
    onResume: (handler) => this.on('resume', handler),
    onLink: (handler) => {
      this.on('link', handler);
      followApplicationLinks((address) => this.raise('link', address));
      const link = this.settings.get('link');
      if (link) handler(link);
    },
    isRooted: () => Promise.resolve(this.settings.get('rooted') === 'yes'),
    exit: () => this.note('exit'),
    openSystemSettings: () => this.note('system settings'),
  };

  readonly screen: ScreenControl = {
    lockOrientation: (orientation) => this.note('lock orientation', orientation),
    unlockOrientation: () => this.note('unlock orientation'),
    hideSplash: () => this.note('hide splash'),
    setStatusBar: (color) => this.note('status bar', color),
    overlayStatusBar: () => this.note('status bar', 'over the page'),
    setLetters: (letters) => this.note('letters', letters),
  };

  readonly keyboard: Keyboard = {
    onChange: (handler) => this.on('keyboard', handler),
    setScroll: (isOn) => this.note('keyboard scrolls', isOn),
    hide: () => this.note('hide keyboard'),
  };

  readonly files: Files = simulatedFiles(
    (what, details) => this.note(what, details),
    this.settings.get('storage') === 'full',
  );

  private readonly frame = new FrameBrowser();

  readonly links: Links = {
    openSystemBrowser: (address) => this.note('system browser', address),
    openTab: (address) => {
      this.note('browser tab', address);
      return Promise.resolve(this.settings.get('tab') !== 'none');
    },
    closeTab: () => this.note('close browser tab'),
    openInAppBrowser: (address, look, events) => {
      this.note('in-app browser', { address, ...look });
      this.on('in-app page', (page) => events.pageStarted(page));
      return this.frame.open(address, look, events);
    },
    closeInAppBrowser: () => this.frame.close(),
  };

  readonly share: Sharing = {
    email: (mail) => this.note('e-mail', mail),
    message: (channel, text, link) => this.note(channel, { text, link }),
  };

  readonly secureStorage: SecureStorage = {
    open: (name) =>
      this.settings.get('secure') === 'no'
        ? Promise.reject(new Error('No device lock'))
        : Promise.resolve(textStore(name)),
  };

  readonly certificates: Certificates = {
    check: (address, fingerprints) => {
      this.note('certificate check', { address, fingerprints });
      return Promise.resolve(this.settings.get('certificate') !== 'refused');
    },
  };

  readonly push: PushMessages = {
    isPermitted: () => Promise.resolve(this.allowsPush),
    register: (options, events) => {
      this.note('push registration', options);
      this.bindPush(events);
      this.allowsPush ??= true;
      if (this.allowsPush) this.raise('registered', 'simulated-handle');
      return Promise.resolve();
    },
    registerSecondChannel: (key, events) => {
      this.note('second push channel', key);
      if (!this.listeners.has('second push')) this.on('second push', (message) => events.received(message));
      events.registered('simulated-second-handle');
      return Promise.resolve();
    },
    setSecondChannelTags: (tags) => {
      this.note('second push channel tags', tags);
      return Promise.resolve();
    },
  };

  readonly calendar: PhoneCalendar = storedCalendar(
    () => this.calendarAccess,
    (what, details) => this.note(what, details),
  );

  private bindPush(events: PushEvents): void {
    if (this.listeners.has('push')) return;
    this.on('registered', (handle) => events.registered(handle));
    this.on('push', (message) => events.received(message));
  }
}

/** Files in the browser's database, so that they survive a restart */
function simulatedFiles(note: (what: string, details?: unknown) => void, isFull: boolean): Files {
  const store = createStore('simulated-files', 'files');
  const read = async (path: string) => {
    const file = await get<Blob>(path, store);
    if (!file) throw new Error(`No such file: ${path}`);
    return file;
  };
  return {
    dataFolder: 'file:///data/',
    makeFolder: async (path) => set(`${path}/`, new Blob(), store),
    exists: async (path) => (await keys(store)).some((key) => key === path || key === `${path}/`),
    list: async (folder) => {
      const names = (await keys<string>(store)).filter((path) => path.startsWith(`${folder}/`));
      return names.map((path) => path.slice(folder.length + 1)).filter((name) => name && !name.includes('/'));
    },
    move: async (from, to) => {
      await set(to, await read(from), store);
      await del(from, store);
    },
    remove: (path) => del(path, store),
    excludeFromBackup: (path) => Promise.resolve(note('exclude from backup', path)),
    beginning: async (path) => {
      const bytes = await (await read(path)).slice(0, 1024).arrayBuffer();
      return String.fromCharCode(...new Uint8Array(bytes));
    },
    viewAddress: async (path) => URL.createObjectURL(await read(path)),
    download: async (address, path, { onProgress, signal } = {}) => {
      note('download', { address, path });
      const answer = await fetch(address, { signal });
      if (!answer.ok || !answer.body) throw new Error(`Status ${answer.status} for ${address}`);
      const total = Number(answer.headers.get('content-length') ?? 0);
      const parts: BlobPart[] = [];
      let loaded = 0;
      for (const reader = answer.body.getReader(); ;) {
        const { done, value } = await reader.read();
        if (done) break;
        parts.push(value);
        loaded += value.length;
        onProgress?.({ loaded, total });
      }
      if (isFull) throw new StorageFull();
      await set(path, new Blob(parts, { type: answer.headers.get('content-type') ?? '' }), store);
    },
    open: async (path, mimeType) => {
      await read(path);
      note('open file', { path, mimeType });
    },
  };
}

function textStore(name: string): KeyValues {
  const store = createStore(name, 'texts');
  return {
    get: async (key) => (await get<string>(key, store)) ?? null,
    set: (key, value) => set(key, value, store),
    remove: (key) => del(key, store),
  };
}
