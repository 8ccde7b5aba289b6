import { expect, test, type App, type StartOptions } from './app';

interface Inbox {
  Id: number;
  Title: string;
  isRead?: boolean;
}

const payload = { module: 'pressreleases', MsgId: '900001', Id: 77 };
const settings = {
  common: { pushmodules: ['pressreleases', 'calendar'], enabledpushmodules: [] },
  pressreleases: { languages: 'en-gb,ar-ae' },
};

/** Starts the app for a user with push messages for press releases. The home page registers the phone. */
async function register(app: App, device: string, start: StartOptions = {}): Promise<void> {
  const generalsettings = { pushNotifications: { pressreleases: true, calendar: false } };
  await app.open({ device, settings, stored: { generalsettings }, ...start });
  await expect(app.homePrice).toBeVisible();
  await expect.poll(() => app.phoneCalls('push registration')).not.toEqual([]);
}

const inbox = async (app: App, language = 'en-gb') =>
  ((await app.stored(`listPush_${language}`)) ?? []) as Inbox[];

test('a phone registers for the chosen modules and loads missed messages', async ({ app }) => {
  const sent = app.page.waitForRequest((request) => request.method() === 'PUT');
  await register(app, 'android');
  const record = (await sent).postDataJSON() as Record<string, unknown>;
  expect(record).toEqual({
    ApiKey: 'n7Rv4Qk2Wd9Lx5Tb8Hs3Jm6Zc1Yf0Gpa',
    CompanyCode: 'ae-noorvane',
    Handle: 'simulated-handle',
    RegistrationId: await app.stored('pns_registrationId'),
    Platform: 'gcm',
    Tags: ['ae-noorvane_en-gb_pressreleases', 'ae-noorvane_en-gb', 'uuid:simulated-phone'],
  });
  await expect.poll(async () => (await inbox(app)).length).toBeGreaterThan(5);
  expect(await app.stored('generalsettings')).toMatchObject({ firstRegisterNotification: true });
});

test('a failed registration keeps the last one, and is repeated', async ({ app }) => {
  await app.serviceShould({ path: 'nsregistration', status: 500 });
  await register(app, 'iphone', { stored: { pns_registrationId: 'earlier' } });
  await expect.poll(() => app.requests('POST api/v1/nsregistration')).toHaveLength(3);
  expect(await app.stored('pns_registrationId')).toBe('earlier');
  expect(await app.requests('PUT')).toEqual([]);

  await app.serviceShould();
  const taken = app.page.waitForEvent('requestfinished', (request) => request.method() === 'PUT');
  await app.raise('online', true);
  await taken;
  await app.settled();
  // The registration has succeeded, so nothing is repeated
  await app.raise('resume');
  await app.settled();
  expect(await app.requests('PUT')).toHaveLength(1);
});

test('a message that arrives while the app is open shows for a moment and opens at a tap', async ({
  app,
}) => {
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  await register(app, 'iphone');
  const text = 'Noorvane Energy raises its outlook';
  await app.raise('push', { text, data: { pushData: payload }, foreground: true });
  await expect(app.page.getByText(text)).toBeVisible();
  await expect.poll(() => inbox(app)).toMatchObject([{ Id: 900001, Title: text, isRead: false }]);
  await app.expectAccessible();

  await app.page.getByText(text).click();
  await expect(app.page.getByText(text)).toBeHidden();
  await expect.poll(() => inbox(app)).toMatchObject([{ Id: 900001, isRead: true }]);

  const notice = { text: 'Office closed tomorrow', data: { pushData: { MsgId: 900002 } }, foreground: true };
  await app.raise('push', notice);
  await expect.poll(() => inbox(app)).toMatchObject([{}, { Id: 900002, Title: notice.text }]);
});

test('missed messages load when the user returns to the app', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  await register(app, 'android');
  await app.settled();
  const message = {
    Id: 900001,
    Title: 'Dividend approved',
    JsonData: payload,
    CreatedOn: '2026-03-05T04:00:00Z',
  };
  await app.serviceShould({ path: 'nsmessage', text: JSON.stringify([message]) });
  await app.raise('resume');
  await expect.poll(() => inbox(app)).toMatchObject([{ Title: 'Dividend approved' }]);
});

test('a message opened from the notification list is marked as read', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', status: 503 });
  await register(app, 'android', { language: 'ar-ae', stored: {} });
  const message = { text: 'نورفان للطاقة ترفع توقعاتها', data: { pushData: JSON.stringify(payload) } };
  await app.raise('push', { ...message, foreground: false });
  await expect.poll(() => inbox(app, 'ar-ae')).toMatchObject([{ Title: message.text, isRead: true }]);
  await expect(app.page.getByText(message.text)).toBeHidden();

  await app.raise('push', {
    text: 'Maintenance tonight',
    data: { pushData: '{"module":' },
    foreground: false,
  });
  expect(await inbox(app, 'ar-ae')).toHaveLength(1);
});

test('a tapped message opens once there is a connection, and is unread until then', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', status: 503 });
  await register(app, 'android');
  await app.settled();
  const tap = (MsgId: number) =>
    app.raise('push', { text: 'News', data: { pushData: { ...payload, MsgId } }, foreground: false });
  const opened = app.page.locator('page-pr-detail');
  // The user goes on to another page
  await app.raise('online', false);
  await tap(1);
  await expect.poll(() => inbox(app)).toMatchObject([{ Id: 1, isRead: false }]);
  await app.openPage('DisclaimerPage');
  await app.raise('online', true);
  await app.settled();
  await expect(opened).toHaveCount(0);

  // Of two messages, the latter opens
  await app.raise('online', false);
  await tap(2);
  await tap(3);
  await expect.poll(() => inbox(app)).toHaveLength(3);
  await app.raise('online', true);
  await expect(opened).toBeVisible();
  await expect
    .poll(() => inbox(app))
    .toMatchObject([
      { Id: 1, isRead: false },
      { Id: 2, isRead: false },
      { Id: 3, isRead: true },
    ]);
  await expect(opened).toHaveCount(1);
});

const unread = [1, 2].map((Id) => ({ Id, Title: 'News', JsonData: payload, CreatedOn: `2026-03-0${Id}` }));

for (const [state, phone, requests] of [
  ['allows no messages', { push: 'denied' }, 1],
  ['is offline', { network: 'none' }, 0],
  ['has no answer from the service', {}, 1],
] as const) {
  test(`a phone that ${state} counts its unread messages at the start`, async ({ app }) => {
    await app.serviceShould({ path: 'api/v1/ns', delay: 60_000 });
    const stored = { pns_registrationId: 'earlier', 'listPush_en-gb': unread };
    await app.open({ device: 'android', settings, phone, stored });
    await expect(app.top.getByRole('button', { name: 'Menu, Notifications: 2' })).toBeVisible();
    await app.settled();
    expect(await app.requests('nsmessage')).toHaveLength(requests);
  });
}

test('an app that is woken while it starts asks for messages only once it knows its company', async ({
  app,
}) => {
  let wake = () => {};
  const woken = new Promise<void>((resolve) => (wake = resolve));
  await app.page.route('**/company/base.json', async (route) => {
    if (!route.request().isNavigationRequest()) await woken;
    await route.continue();
  });
  const asked = app.page.waitForRequest('**/nsmessage');
  await app.open({ device: 'android', settings, stored: { pns_registrationId: 'earlier' } });
  await app.page.waitForFunction(() => window.appRoot);
  await app.raise('resume');
  wake();
  expect((await asked).postDataJSON()).toMatchObject({ CompanyCode: 'ae-noorvane' });
});

test('Android has a second channel where the company has a key for it', async ({ app }) => {
  const withKey = (route: import('@playwright/test').Route) =>
    route.fetch().then(async (answer) => {
      await route.fulfill({ json: { ...((await answer.json()) as object), baiduapikey: 'second-key' } });
    });
  await app.page.route('**/company/base.json', withKey);
  await register(app, 'android');
  await expect.poll(() => app.phoneCalls('second push channel')).toEqual(['second-key']);
  await expect
    .poll(() => app.phoneCalls('second push channel tags'))
    .toEqual([['ae-noorvane_en-gb_pressreleases', 'ae-noorvane_en-gb', 'uuid:simulated-phone']]);

  await app.raise('second push', { text: 'By the second', data: { pushData: payload }, foreground: false });
  await expect.poll(async () => (await inbox(app)).at(-1)).toMatchObject({ Title: 'By the second' });
});

test('a user who has refused messages isn’t asked at each start, and gets them once they are allowed', async ({
  app,
}) => {
  const offered = { common: { ...settings.common, enabledpushmodules: ['pressreleases'] } };
  await app.open({ device: 'iphone', settings: offered, phone: { push: 'denied' } });
  await expect.poll(() => app.phoneCalls('push registration')).toHaveLength(1);
  await app.page.reload();
  await app.settled();
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0);
  expect(await app.requests('nsregistration')).toEqual([]);
  await app.raise('push access', true);
  await app.raise('resume');
  await expect.poll(() => app.requests('PUT')).toHaveLength(1);
});

test('an iPhone restored from a backup asks for permission when the user wants messages', async ({ app }) => {
  const restored = (isWanted: boolean) => ({
    device: 'iphone',
    phone: { push: 'unasked' },
    settings: { common: { ...settings.common, enabledpushmodules: ['pressreleases'] } },
    stored: {
      generalsettings: { firstRegisterNotification: true, pushNotifications: { calendar: isWanted } },
    },
  });
  await app.open(restored(false));
  await app.settled();
  await app.raise('resume');
  expect(await app.phoneCalls('push registration')).toEqual([]);
  await app.callHelper('goToSettings');
  await app.row('Push notifications').tap();
  await app.top.getByRole('switch').first().tap();
  await app.top.getByText('Done', { exact: true }).tap();
  await expect.poll(() => app.requests('PUT')).toHaveLength(1);
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0);

  await app.open(restored(true));
  await expect.poll(() => app.requests('PUT')).toHaveLength(2);
  expect(await app.phoneCalls('push registration')).toHaveLength(1);
});

test('on a home without a header a message stands below the buttons at the top', async ({ app }) => {
  for (const company of ['ae-kvt', 'kestrow', 'zuduz']) {
    await app.open({ device: 'iphone', company });
    await app.settled();
    await expect.poll(() => app.phoneCalls('push registration')).not.toEqual([]);
    await app.raise('push', { text: `News for ${company}`, data: {}, foreground: true });
    const message = app.page.locator('ion-toast .toast-wrapper');
    await expect(message).toContainText(company);
    const first = await app.top.getByRole('button').first().boundingBox();
    expect((await message.boundingBox())!.y, company).toBeGreaterThanOrEqual(first!.y + first!.height);
  }
});

test('without permission the app offers the system settings, but not at the first request', async ({
  app,
}) => {
  await app.open({ device: 'android', settings, phone: { push: 'denied' } });
  await expect(app.homePrice).toBeVisible();
  await expect.poll(() => app.phoneCalls('push registration')).toHaveLength(1);

  await app.callHelper('checkPushPermission');
  await expect(app.page.getByText('Allow Noorvane Energy to send you notifications')).toBeVisible();
  await app.expectAccessible();
  await app.page.getByRole('button', { name: 'Settings' }).click();
  await expect.poll(() => app.phoneCalls('system settings')).toHaveLength(1);
  expect(await app.phoneCalls('push registration')).toHaveLength(1);
});
