import { currentTime } from '../demo-service/clock';
import { tokenFor } from '../demo-service/families/accounts';
import { expect, layla, omar, password, test, type App, type StartOptions } from './app';

const dialog = (app: App) => app.page.getByRole('alertdialog');

type Listed = { Id: number; Ticker: string }[];
interface Profile {
  watchlist: { enabled: boolean; watchlist: Listed };
  indices: { enabled: boolean; indices: Listed };
}

/** The same user's tablet, which reads and changes the lists through the service */
function tablet(app: App, user: string) {
  const headers = { Authorization: `Bearer ${tokenFor(user)}` };
  const ask = async () =>
    (await (await app.page.request.get('/service/api/v1/profile/settings/', { headers })).json()) as Profile;
  return {
    tickers: async () => (await ask()).watchlist.watchlist.map(({ Ticker }) => Ticker.trim()).join(' '),
    isOn: async () => (await ask()).watchlist.enabled,
    /** Adds an instrument at the top of the watchlist */
    add: async (ticker: string) => {
      const found = await app.page.request.get(`/service/api/v1/watchlist/${ticker}/10`);
      const all = [...((await found.json()) as Listed).slice(0, 1), ...(await ask()).watchlist.watchlist];
      const data = `InstrumentIds=${all.map(({ Id }) => Id).join(',')}`;
      await app.page.request.post('/service/api/v1/watchlist', { headers, data });
    },
  };
}

/** Starts with a signed-in user and waits until the lists are stored on the device */
async function openWithCopy(app: App, user: string, start: StartOptions = {}): Promise<void> {
  await app.open({ device: 'iphone', user, ...start });
  await expect.poll(() => app.stored('profilesettings')).toContain('"Ticker"');
}

/** Closes the app and starts it again, offline if `network` is "none" */
async function restart(app: App, network = ''): Promise<void> {
  const address = new URL(app.page.url());
  address.searchParams.set('network', network);
  await app.page.goto(address.href);
  await app.page.waitForFunction(() => window.appRoot?.globals.user);
}

async function openEditor(app: App): Promise<void> {
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  await app.top.locator('app-setting-rows button').last().tap();
  await expect(app.top.locator('.add')).toBeVisible();
}

async function deleteRow(app: App, ticker: string): Promise<void> {
  const row = app.top.locator('ion-item-sliding', { hasText: ticker });
  await row.locator('ion-item-option').evaluate((option: HTMLElement) => option.click());
  await expect(app.tickers.filter({ hasText: ticker })).toHaveCount(0);
}

/** Accepts any password. `late` delays the response to the sign-in of one user. */
async function acceptAnyPassword(app: App, late?: { email: string; until: Promise<void> }): Promise<void> {
  await app.page.route('**/service/token', async (route) => {
    const userName = new URLSearchParams(route.request().postData()!).get('username')!;
    if (userName === late?.email) await late.until;
    await route.fulfill({ json: { access_token: tokenFor(userName), userName, expires_in: 86_400 } });
  });
}

test('after a password reset and a sign-in, the list can’t be edited until it has loaded', async ({
  app,
}) => {
  await app.serviceShould({ path: 'ResetPassword', text: 'OK' });
  await acceptAnyPassword(app);
  await openWithCopy(app, layla);
  await openEditor(app);
  await app.raise('link', `example.orbesk.app://account/resetpassword/1?email=${layla}&code=1`);
  await app.top.getByLabel('New password', { exact: true }).fill(password);
  await app.top.getByLabel('Confirm new password', { exact: true }).fill(password);
  await app.button('Reset Password').tap();
  await dialog(app).getByRole('button', { name: 'OK' }).tap();
  const answer = await app.hold('profile/settings');
  await app.signIn(omar);

  const add = app.button('Add new stocks...');
  await expect.poll(() => answer.waiting).toBeGreaterThan(0);
  await expect(add).toBeDisabled();
  await expect(app.top.locator('ion-spinner')).toBeVisible();
  await app.expectAccessible();
  await answer.release();
  await expect(app.tickers).toHaveText(['NRVG', 'RIGL', 'MRSN']);
  await add.tap();
  await app.top.getByRole('searchbox').fill('qmra');
  await app.top.getByRole('checkbox').first().tap();
  await app.button('Done').tap();
  await expect.poll(() => tablet(app, omar).tickers()).toBe('NRVG RIGL MRSN QMRA');
});

test('the next user of a phone gets their own list, also from a service whose answers may be cached', async ({
  app,
}) => {
  // No simulated phone: the browser caches nothing while a test changes packaged files
  await app.serviceShould({ path: 'profile/settings', caching: 'private, max-age=300' });
  await openWithCopy(app, omar, { device: undefined });
  await app.openPage('AccountInfoPage');
  await app.button('Sign out').tap();
  await expect.poll(() => app.run(({ globals }) => globals.user)).toBeFalsy();
  await app.openPage('signin');
  await app.signIn(layla);
  await expect(app.page.locator('page-setting-signin')).toHaveCount(0);
  await openEditor(app);
  await expect(app.tickers).toHaveText(['KVT', 'SHWP', 'QMRA', 'TDWL', 'VNDR', 'MZHP']);
  await app.button('Edit').tap();
  await app.top.getByRole('checkbox').first().tap();
  await app.button('Menu').tap();
  await app.page.locator('app-options-menu').getByRole('button', { name: 'Delete' }).tap();
  await dialog(app).getByRole('button', { name: 'OK' }).tap();
  await expect.poll(() => tablet(app, layla).tickers()).toBe('SHWP QMRA TDWL VNDR MZHP');
});

test('when a link signs in another user, pages with the former user’s lists close', async ({ app }) => {
  await openWithCopy(app, omar);
  await openEditor(app);
  await app.button('Edit').tap();
  await app.top.locator('.remove').first().tap();
  await expect(app.tickers).toHaveText(['RIGL', 'MRSN']);
  await app.signInByLink(layla);
  await expect(app.page.locator('stocks-list')).toHaveCount(0);
  expect(await app.run(({ nav }) => nav.isAtHome())).toBe(true);
  expect(await tablet(app, layla).tickers()).toBe('KVT SHWP QMRA TDWL VNDR MZHP');
  expect(await tablet(app, omar).tickers()).toBe('NRVG RIGL MRSN');

  await expect.poll(() => app.run(({ globals }) => globals.profileSettings.watchlist.length)).toBe(6);
  await app.openModule('sharegraph');
  await app.button('Watchlist').tap();
  await expect(app.page.locator('compare-tab')).toBeVisible();
  await app.signInByLink(omar);
  await expect(app.page.locator('compare-tab')).toHaveCount(0);
});

test('changes made offline on a phone are merged with those made on a tablet', async ({ app }) => {
  const other = tablet(app, layla);
  await openWithCopy(app, layla);
  await restart(app, 'none');
  await other.add('rhns');
  await openEditor(app);
  await deleteRow(app, 'SHWP');
  await expect(dialog(app)).toHaveCount(0);
  await app.raise('online', true);
  await expect(app.tickers).toHaveText(['RHNS', 'KVT', 'QMRA', 'TDWL', 'VNDR', 'MZHP']);
  await expect.poll(other.tickers).toBe('RHNS KVT QMRA TDWL VNDR MZHP');

  // The same without a restart, with the list switched off as well
  await app.raise('online', false);
  await other.add('elbw');
  await deleteRow(app, 'KVT');
  await app.goBack();
  await app.top.getByRole('switch').tap();
  await app.raise('online', true);
  await expect.poll(other.tickers).toBe('ELBW RHNS QMRA TDWL VNDR MZHP');
  await expect.poll(other.isOn).toBe(false);
});

test('a share added on a tablet appears when the phone wakes up, also in an open comparison', async ({
  app,
}) => {
  await openWithCopy(app, layla);
  await app.openModule('sharegraph');
  await app.button('Watchlist').tap();
  await expect(app.button('KVT')).toBeVisible();
  await tablet(app, layla).add('rhns');
  await app.page.clock.setFixedTime(currentTime() + 61_000);
  await app.raise('resume');
  await expect(app.button('RHNS')).toBeVisible();

  // The open tab stays
  const performance = app.button('Performance');
  await performance.tap();
  await tablet(app, layla).add('elbw');
  await app.page.clock.setFixedTime(currentTime() + 122_000);
  await app.raise('resume');
  await expect(app.button(/^ELBW/)).toBeVisible();
  await expect(performance).toHaveAttribute('aria-pressed', 'true');
});

test('changes queued behind a slow request are sent at the next start', async ({ app }) => {
  const other = tablet(app, layla);
  await openWithCopy(app, layla);
  await openEditor(app);
  const answer = await app.hold('v1/watchlist');
  await deleteRow(app, 'KVT');
  await expect.poll(() => answer.waiting).toBe(1);
  await deleteRow(app, 'QMRA');
  await restart(app);
  await answer.release();
  await expect.poll(other.tickers).toBe('SHWP TDWL VNDR MZHP');
  await openEditor(app);
  await expect(app.tickers).toHaveText(['SHWP', 'TDWL', 'VNDR', 'MZHP']);
});

test('on a slow connection the device’s copy shows at once', async ({ app }) => {
  await openWithCopy(app, layla);
  const answer = await app.hold('profile/settings');
  await restart(app);
  await app.openModule('sharegraph');
  await app.button('Watchlist').tap();
  await expect(app.page.locator('compare-tab')).toBeVisible();
  await app.button('Cancel').first().tap();
  await app.goBack();
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  await expect(app.top.getByRole('switch')).toBeChecked();
  await expect(app.top.getByRole('switch')).toBeDisabled();
  await answer.release();
  await expect(app.top.getByRole('switch')).toBeEnabled();
});

test('after a sign-in on a slow connection a list doesn’t appear switched off before it has loaded', async ({
  app,
}) => {
  await acceptAnyPassword(app);
  await app.open({ device: 'iphone' });
  const first = await app.hold('profile/settings');
  await app.openPage('signin');
  await app.signIn(omar);
  await expect(app.page.locator('page-setting-signin')).toHaveCount(0);
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  await expect(app.top.locator('ion-spinner')).toBeVisible();
  await expect(app.top.getByRole('switch')).toHaveCount(0);
  await app.expectAccessible();
  await first.release();
  await expect(app.top.getByRole('switch')).toBeChecked();
});

test('a late response to an earlier sign-in doesn’t replace the user who signed in after it', async ({
  app,
}) => {
  let answer = () => {};
  await acceptAnyPassword(app, { email: layla, until: new Promise<void>((resolve) => (answer = resolve)) });
  await app.open({ device: 'android', phone: { secure: 'no' } });
  await app.openPage('signin');
  await app.signIn(layla);
  await app.goBack();
  await app.openPage('signin');
  await app.signIn(omar);
  const user = () => app.run(({ globals }) => globals.user?.userName);
  await expect.poll(user).toBe(omar);
  const late = app.page.waitForResponse('**/service/token');
  answer();
  await late;
  await app.settled();
  expect(await user()).toBe(omar);
  expect(await app.stored('user')).toContain(omar);
  expect(await app.run(({ globals }) => globals.profileSettings.watchlist.length)).toBe(3);
});

test('changes that the service refuses for their token are sent after the next sign-in', async ({ app }) => {
  await acceptAnyPassword(app);
  await openWithCopy(app, layla);
  await openEditor(app);
  await app.serviceShould({ path: 'v1/watchlist', status: 401 }, { path: 'profile/settings', status: 401 });
  await deleteRow(app, 'KVT');
  await dialog(app).getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByLabel('Email', { exact: true })).toHaveValue(layla);
  await app.serviceShould();
  await tablet(app, layla).add('rhns');
  await app.signIn(layla);
  await expect.poll(() => tablet(app, layla).tickers()).toBe('RHNS SHWP QMRA TDWL VNDR MZHP');
});

test('rows moved before the session ended keep their places after the next sign-in', async ({ app }) => {
  await acceptAnyPassword(app);
  await openWithCopy(app, layla);
  await openEditor(app);
  await app.button('Edit').tap();
  await app.moveRow(5, 0);
  await expect(app.tickers.first()).toHaveText('MZHP');
  await app.run(({ globals }) => void (globals.user!.expires_date = 1));
  await app.raise('resume');
  await dialog(app).getByRole('button', { name: 'OK' }).tap();
  await app.signIn(layla);
  await expect.poll(() => tablet(app, layla).tickers()).toBe('MZHP KVT SHWP QMRA TDWL VNDR');
});

test('changes made offline are sent after a new sign-in if the token has expired', async ({ app }) => {
  await acceptAnyPassword(app);
  await openWithCopy(app, layla);
  await restart(app, 'none');
  await openEditor(app);
  await app.button('Edit').tap();
  await app.moveRow(5, 0);
  await app.button('Done').tap();
  await expect(app.tickers).toHaveText(['MZHP', 'KVT', 'SHWP', 'QMRA', 'TDWL', 'VNDR']);
  await tablet(app, layla).add('rhns');
  await app.run(({ globals }) => void (globals.user!.expires_date = 1));
  await app.raise('online', true);
  await dialog(app).getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByLabel('Email', { exact: true })).toHaveValue(layla);
  await app.signIn(layla);
  await expect.poll(() => tablet(app, layla).tickers()).toBe('RHNS MZHP KVT SHWP QMRA TDWL VNDR');
});
