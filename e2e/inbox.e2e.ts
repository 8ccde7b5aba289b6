import { currentTime } from '../demo-service/clock';
import { expect, test, type App, type StartOptions } from './app';

const HOUR = 3_600_000;
const payload = { module: 'pressreleases', MsgId: 1, Id: 1 };

/** Messages from titles with their ages in hours, oldest first: { 'Dividend paid': 240 } */
const messages = (ages: Record<string, number>, more: object = {}) =>
  Object.entries(ages).map(([Title, age], index) => ({
    Id: index + 1,
    Title,
    JsonData: { ...payload, MsgId: index + 1, Id: 1202600 + index },
    CreatedOn: new Date(currentTime() - age * HOUR).toISOString(),
    ...more,
  }));

const older = { 'Dividend paid': 240, 'New chairman': 100, 'Plant connected': 50, 'Results are out': 2 };

async function openInbox(app: App, start: StartOptions = {}): Promise<void> {
  await app.open({ device: 'iphone', stored: { 'listPush_en-gb': messages(older) }, ...start });
  await app.settled();
  await app.openModule('pushmanager');
}

const titles = (app: App) => app.top.locator('ion-item').allInnerTexts();
const unread = (app: App) => app.run(({ globals }) => globals.pushCounter);

test('the inbox shows stored messages first, then those of the service', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  await openInbox(app);
  await expect(app.top.getByRole('heading', { level: 2 })).toHaveText(['Recent', '3 Days', '1 Week', 'Past']);
  expect(await titles(app)).toEqual(Object.keys(older).reverse());
  await app.expectAccessible();
  await app.goBack();

  const fetched = [{ ...messages({ Fetched: 0 })[0], Id: 99 }];
  await app.serviceShould({ path: 'nsmessage', text: JSON.stringify(fetched) });
  const answers = await app.hold('nsmessage');
  await app.openModule('pushmanager');
  await expect(app.top.getByText('Results are out')).toBeVisible();
  await answers.release();
  await expect(app.top.getByText('Fetched')).toBeVisible();
});

test('an empty inbox says so only after the service has answered', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  await app.open({ device: 'android' });
  await app.settled();
  const answers = await app.hold('nsmessage');
  await app.openModule('pushmanager');
  await expect.poll(() => answers.waiting).toBeGreaterThan(0);
  await expect(app.top.getByText('You have no new notifications.')).toHaveCount(0);
  await answers.release();
  await expect(app.top.getByText('You have no new notifications.')).toBeVisible();
  await expect(app.top.getByRole('button', { name: 'Delete: Notifications' })).toBeDisabled();
});

test('an inbox opened before the phone is registered fills afterwards', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: JSON.stringify(messages(older)) });
  const registration = await app.hold('nsregistration');
  await app.open({ device: 'android' });
  await app.openModule('pushmanager');
  await expect(app.top.getByText('You have no new notifications.')).toBeVisible();
  await expect.poll(() => registration.waiting).toBeGreaterThan(0);
  await registration.release();
  await expect(app.top.getByText('Results are out')).toBeVisible();
});

test('messages can be deleted singly, by age or all at once, and don’t return', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: JSON.stringify(messages(older)) });
  await openInbox(app);
  await expect(app.top.locator('ion-item')).toHaveCount(4);
  await app.top
    .locator('ion-item-sliding')
    .first()
    .evaluate((row: HTMLIonItemSlidingElement) => row.open('end'));
  await app.top.locator('ion-item-option').first().tap();
  await expect(app.top.locator('ion-item')).toHaveCount(3);
  await expect.poll(() => unread(app)).toBe(3);
  await app.top.getByRole('button', { name: 'Delete: Past' }).tap();
  await expect.poll(() => unread(app)).toBe(2);
  await app.raise('resume');
  await expect.poll(() => titles(app)).toEqual(['Plant connected', 'New chairman']);

  // A message that arrives while the user clears the inbox isn't deleted
  const text = 'Outlook raised';
  await app.raise('push', { text, data: { pushData: { ...payload, MsgId: 77 } }, foreground: true });
  await expect.poll(() => titles(app)).toContain(text);
  await app.run(({ globals }) => void (globals.activePage!.reloadView = () => undefined));
  await app.raise('push', { text: 'Later', data: { pushData: { ...payload, MsgId: 78 } }, foreground: true });
  await expect.poll(() => unread(app)).toBe(4);
  await app.top.getByRole('button', { name: 'Delete: Notifications' }).tap();
  await expect(app.top.getByText('You have no new notifications.')).toBeVisible();
  await expect.poll(() => unread(app)).toBe(1);
  expect(await app.stored('listPush_en-gb')).toHaveLength(6);
});

test('a tap marks a message as read, and opens it unless the phone is offline', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', status: 500 });
  await openInbox(app);
  const row = app.top.locator('ion-item', { hasText: 'Results are out' });
  await expect(row).toHaveClass(/notRead/);
  await app.raise('online', false);
  await row.tap();
  await expect(row).not.toHaveClass(/notRead/);
  await expect.poll(() => unread(app)).toBe(3);
  await expect(app.page.locator('page-pr-detail')).toHaveCount(0);
  await app.raise('online', true);
  await row.tap();
  await expect(app.page.locator('page-pr-detail')).toBeVisible();
  expect(await unread(app)).toBe(3);
});

test('a double tap opens a message once, in the inbox and in the notice of its arrival', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', status: 500 });
  await openInbox(app);
  const row = app.top.locator('ion-item', { hasText: 'Results are out' });
  const tapToast = async () => {
    await app.raise('push', { text: 'Outlook raised', data: { pushData: payload }, foreground: true });
    await app.page.locator('ion-toast').evaluate((toast: HTMLElement) => {
      toast.click();
      setTimeout(() => toast.click(), 150);
    });
  };
  for (const tapTwice of [() => row.dblclick(), tapToast]) {
    await tapTwice();
    await expect(app.page.locator('page-pr-detail')).toBeVisible();
    await app.settled();
    await app.goBack();
    await expect(row).toBeVisible();
  }
});

test('messages that arrive while another is open are in the inbox on return', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  await openInbox(app);
  await app.top.locator('ion-item', { hasText: 'Results are out' }).tap();
  await expect(app.page.locator('page-pr-detail')).toBeVisible();
  await app.settled();
  const pushData = { ...payload, MsgId: 77 };
  await app.raise('push', { text: 'Outlook raised', data: { pushData }, foreground: true });
  await expect.poll(() => unread(app)).toBe(4);
  const fetched = [{ ...messages({ Fetched: 0 })[0], Id: 99 }];
  await app.serviceShould({ path: 'nsmessage', text: JSON.stringify(fetched) });
  // Page changes request new messages once a minute at most
  await app.page.clock.setFixedTime(currentTime() + 60_000);
  await app.goBack();
  await expect(app.top.getByText('Outlook raised')).toBeVisible();
  await expect(app.top.getByText('Fetched')).toBeVisible();
});

test('an inbox left open offline groups its messages by their new age', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  const now = currentTime();
  await openInbox(app, { now, stored: { 'listPush_en-gb': messages({ 'Results are out': 2 }) } });
  const caption = app.top.getByRole('heading', { level: 2 });
  await app.disconnect();
  await expect(caption).toHaveText('Recent');
  await app.page.clock.fastForward(48 * HOUR);
  await app.raise('resume');
  await expect(caption).toHaveText('3 Days');
});

test('an inbox that failed offline loads when the connection returns', async ({ app }) => {
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  await app.open({ device: 'android' });
  await app.settled();
  await app.disconnect();
  await app.openModule('pushmanager');
  await expect(app.top.getByText('Connection failed.')).toBeVisible();
  await app.serviceShould({ path: 'nsmessage', text: JSON.stringify(messages(older)) });
  await app.reconnect();
  await expect(app.top.getByText('Results are out')).toBeVisible();
});

test('a message that opens closes the share menu of the page below', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.settled();
  await app.openModule('dynamicabout');
  await app.callHelper('showDynamicSharePopup', {});
  await expect(app.page.getByRole('dialog')).toBeVisible();
  await app.raise('push', { text: 'Outlook raised', data: { pushData: payload }, foreground: false });
  await expect(app.page.locator('page-pr-detail')).toBeVisible();
  await expect(app.page.getByRole('dialog')).toBeHidden();
});

test('a long inbox starts with some rows and adds more while the user scrolls', async ({ app }) => {
  const many = messages(
    Object.fromEntries(Array.from({ length: 500 }, (_, index) => [`No. ${index}`, 600 - index])),
  );
  await app.serviceShould({ path: 'nsmessage', text: '[]' });
  await openInbox(app, { stored: { 'listPush_en-gb': many } });
  await expect(app.top.getByText('No. 499')).toBeVisible();
  expect((await titles(app)).length).toBeLessThan(40);
  await app.top.locator('ion-item').last().scrollIntoViewIfNeeded();
  await expect.poll(async () => (await titles(app)).length).toBeGreaterThan(40);
});

const report = { module: 'report', MsgId: 5, TabId: 'annual', FileName: 'AR_2025.pdf', ETag: '0x7' };
const viewer = (app: App) => app.page.locator('ion-modal').getByText('AR 2025');
const popup = (app: App) => app.page.locator('app-push-message-popup');
const tapReportMessage = (app: App, pushData: object = report) =>
  app.raise('push', { text: 'Annual report', data: { pushData }, foreground: false });

/** Starts the app and holds back its report files until `send()`. `asked` lists their paths. */
async function withReports(app: App, device: string): Promise<{ asked: string[]; send: () => void }> {
  const asked: string[] = [];
  let send = () => {};
  const sent = new Promise<void>((resolve) => (send = resolve));
  await app.page.route('**/files/reports/**', async (route) => {
    asked.push(new URL(route.request().url()).pathname);
    await sent;
    await route.fulfill({ contentType: 'application/pdf', body: '%PDF-1.4' }).catch(() => undefined);
  });
  const tabs = [
    { tabid: 'annual', phraseid: 'Common/Report' },
    { tabid: '7', phraseid: 'Report/MarsaNoor', companycode: 'ae-marsanoor' },
  ];
  const settings = { report: [{ module: 'report', languages: 'en-gb', tabs }] };
  await app.open({ device, settings });
  await app.settled();
  return { asked, send };
}

test('a pushed report is fetched once, opens in the viewer and can be shared', async ({ app }) => {
  const { asked, send } = await withReports(app, 'iphone');
  await tapReportMessage(app);
  await expect(popup(app).getByRole('progressbar')).toBeVisible();
  await app.expectAccessible();
  // The second message replaces the popup and joins the running download
  await tapReportMessage(app);
  await expect(popup(app)).toHaveCount(1);
  send();
  await expect(viewer(app)).toBeVisible();
  await expect(popup(app)).toHaveCount(0);
  expect(asked).toEqual(['/service/files/reports/AE-NOORVANE/AR_2025.pdf']);
  await app.page.locator('ion-modal').getByRole('button', { name: 'Share' }).tap();
  await app.page.getByText('Send via email').tap();
  await expect.poll(() => app.phoneCalls('e-mail')).toHaveLength(1);
  const [mail] = (await app.phoneCalls('e-mail')) as { subject: string; body: string }[];
  expect(mail?.subject).toBe('Noorvane Energy');
  expect(mail?.body).toContain('AR_2025.pdf</span></a>');

  await tapReportMessage(app);
  await expect(viewer(app)).toHaveCount(1);
  expect(asked).toHaveLength(1);
});

test('the close button stops a pushed report, the back key does not', async ({ app }) => {
  const { asked, send } = await withReports(app, 'android');
  await tapReportMessage(app);
  await popup(app).getByRole('button', { name: 'Cancel' }).tap();
  await expect(popup(app)).toHaveCount(0);
  await tapReportMessage(app, { ...report, FileName: '../AR_2025.pdf' });
  await tapReportMessage(app, { ...report, ETag: undefined });
  await expect(popup(app)).toHaveCount(0);
  await expect.poll(() => asked).toHaveLength(1);
  // Each message first closes open dialogs, and could close the popup of the next message
  await app.settled();

  await tapReportMessage(app);
  await expect(popup(app).getByRole('progressbar')).toBeVisible();
  await app.raise('back');
  await expect(popup(app)).toHaveCount(0);
  expect(await app.phoneCalls('system browser')).toEqual([]);
  send();
  await expect.poll(() => app.phoneCalls('system browser')).toHaveLength(1);
});

test('a pushed report of another company lies in that company’s folders', async ({ app }) => {
  const { asked, send } = await withReports(app, 'iphone');
  send();
  await tapReportMessage(app, { ...report, module: 'ae-noorvane_report', TabId: '7' });
  const stored = 'Reports/ae-marsanoor/AR_2025_0x7.pdf';
  await expect.poll(() => app.phoneCalls('exclude from backup')).toContain(stored);
  expect(asked).toEqual(['/service/files/reports/AE-MARSANOOR/AR_2025.pdf']);
});

test('a pushed report whose download fails says so', async ({ app }) => {
  await withReports(app, 'iphone');
  await app.page.route('**/files/reports/**', (route) => route.fulfill({ status: 500 }));
  await tapReportMessage(app);
  await expect(app.page.locator('ion-toast')).toContainText('The download failed.');
  await expect(popup(app)).toHaveCount(0);
});

test('a module asks once whether it may send messages', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.settled();
  await expect.poll(() => app.phoneCalls('push registration')).not.toEqual([]);
  const registered = (await app.phoneCalls('push registration')).length;
  for (const [answer, isOn] of [
    ['Never mind, I would like to enable it later', undefined],
    ['Enable Permission', true],
  ] as const) {
    const closed = app.openModal('PermissionPage', { module: 'media' });
    await app.page.getByRole('button', { name: answer }).tap();
    await closed;
    const { pushNotifications, disablenotifypermissionmodule } = await app.run(
      ({ globals }) => globals.generalSettings,
    );
    expect([pushNotifications['media'], disablenotifypermissionmodule['media']]).toEqual([isOn, true]);
  }
  expect(await app.phoneCalls('push registration')).toHaveLength(registered + 1);
});
