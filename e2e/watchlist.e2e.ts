import { expect, layla, noah, omar, test, type App, type StartOptions } from './app';

/** Collects the bodies of requests that save a list, in their order */
function savesOf(app: App, path: string): string[] {
  const saves: string[] = [];
  app.page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith(`/v1/${path}`)) saves.push(request.postData()!);
  });
  return saves;
}

/** Starts the app and opens the list's editor through its page */
async function openEditor(app: App, start: StartOptions = {}, module = 'watchlist'): Promise<void> {
  await app.open({ user: layla, ...start });
  await app.openPage('WatchlistIndicesPage', { module });
  if (start.user === noah) await app.top.getByRole('switch').tap();
  await app.top.locator('app-setting-rows button').last().tap();
  await expect(app.top.locator('.add')).toBeVisible();
}

test('without a sign-in each list shows its introduction once, and the sign-in leads back to the list', async ({
  app,
}) => {
  await app.open({ device: 'iphone' });
  await app.openPage('WatchlistIndicesPage', { module: 'WatchList' });
  const introduction = app.page.locator('wi-introduction-page');
  await expect(introduction.getByText('Monitor your stocks of interest')).toBeInViewport();
  expect(await app.stored('__introduction_watchlist')).toBe(true);
  await app.expectAccessible();
  for (let slide = 0; slide < 2; slide++) await introduction.getByRole('button', { name: 'next' }).tap();
  await expect(introduction.getByText('Tap this symbol in the app to see your watchlist')).toBeInViewport();
  await expect(introduction.getByRole('button', { name: 'Cancel' })).toBeVisible();
  await introduction.getByRole('button', { name: 'Log In' }).tap();

  await app.signIn();
  await app.expectTitle('Watchlist');
  await expect(app.top.getByRole('switch')).toBeChecked();
  await expect(app.button(/Watchlist Stocks/)).toContainText('6');
  await expect(app.top.getByText('Create an account')).toBeHidden();

  await app.run(({ globals }) => void (globals.user = undefined));
  await app.goBack();
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  await expect(app.top.getByText('Create an account to configure your watchlist')).toBeVisible();
  await app.settled();
  await expect(introduction).toHaveCount(0);
  await app.expectAccessible();

  await app.goBack();
  await app.openPage('WatchlistIndicesPage', { module: 'indices' });
  await expect(introduction.getByText('Compare performance with indices')).toBeInViewport();
  await introduction.getByRole('button', { name: 'skip intro' }).tap();
  await expect(introduction).toHaveCount(0);
  await app.button('Account').tap();
  await app.expectTitle('Account');
});

test('“Log In” in an introduction ends no sign-in that was answered meanwhile', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  const introduction = app.page.locator('wi-introduction-page');
  for (let slide = 0; slide < 2; slide++) await introduction.getByRole('button', { name: 'next' }).tap();
  await app.signInByLink(layla);
  await introduction.getByRole('button', { name: 'Log In' }).tap();
  await expect(introduction).toHaveCount(0);
  await app.settled();
  await expect(app.button(/Watchlist Stocks/)).toContainText('6');
});

test('a comparison that the user comes back to just as a sign-in is answered shows that user’s list', async ({
  app,
}) => {
  await app.open({ device: 'iphone', user: omar, phone: { 'ionic:animated': 'true' } });
  void app.openModal('CompareTab', { params: { type: 'watchlist' } }).catch(() => undefined);
  await expect(app.top.getByRole('button', { name: 'RIGL' })).toBeVisible();
  await app.openPage('signin');
  await app.page.route('**/service/token', async (route) => {
    const response = await route.fetch();
    await app.page.waitForSelector('.returning');
    await route.fulfill({ response });
  });
  await app.signIn();
  await app.page.evaluate(() =>
    document.addEventListener('ionViewWillEnter', () => document.body.classList.add('returning'), {
      capture: true,
      once: true,
    }),
  );
  await app.goBack();
  await expect(app.page.locator('ion-modal').getByRole('button', { name: 'TDWL' })).toBeVisible();
});

test('the introduction doesn’t open after its page was left, and comes at the next visit', async ({
  app,
}) => {
  await app.open({ stored: { __introduction_indices: true } });
  await app.openPage('WatchlistIndicesPage', { module: 'indices' });
  await app.settled();
  await app.goBack();
  const slides = await app.hold('.js');
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  await expect.poll(() => slides.waiting).toBeGreaterThan(0);
  await app.goBack();
  await slides.release();
  await app.settled();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  await expect(app.page.locator('wi-introduction-page')).toBeVisible();
});

test('lists can’t be changed before they have loaded, and a failed change is reported', async ({ app }) => {
  await app.serviceShould({ path: 'profile/settings', status: 500 });
  await app.open({ device: 'android', user: layla });
  await app.openPage('WatchlistIndicesPage', { module: 'indices' });
  const toggle = app.top.getByRole('switch', { name: 'Enable Indices' });
  await expect(app.top.getByText('Connection failed.')).toBeVisible();
  await expect(toggle).toBeDisabled();
  await expect(app.button(/^Indices/)).toBeDisabled();
  await app.expectAccessible();

  await app.serviceShould();
  const answer = await app.hold('profile/settings');
  await app.goBack();
  await app.openPage('WatchlistIndicesPage', { module: 'indices' });
  await expect.poll(() => answer.waiting).toBe(1);
  await expect(app.top.getByRole('progressbar', { name: 'Enable Indices' })).toBeVisible();
  await expect(toggle).toHaveCount(0);
  await answer.release();
  await expect(toggle).toBeChecked();
  await expect(app.button(/^Indices/)).toContainText('3');

  const saves = savesOf(app, 'profile/indicesstatus');
  await toggle.tap();
  await expect(app.button(/^Indices/)).toBeDisabled();
  await expect.poll(() => saves).toEqual(['Enabled=false']);
  await app.serviceShould({ path: 'indicesstatus', status: 500 });
  await toggle.tap();
  await expect(app.page.getByRole('alertdialog')).toContainText('Connection failed.');
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(toggle).toBeChecked();
});

test('keys and screen readers move and delete entries and keep their place, and "Done" saves', async ({
  app,
}) => {
  const saves = savesOf(app, 'watchlist');
  await openEditor(app, { device: 'iphone' });
  await app.button('Edit').press('Enter');
  const place = app.top.getByRole('slider', { name: 'Sort order: QMRA' });
  await expect(place).toHaveAttribute('aria-valuetext', '3');
  await place.press('ArrowUp');
  await expect(app.tickers).toHaveText(['KVT', 'QMRA', 'SHWP', 'TDWL', 'VNDR', 'MZHP']);
  await expect(place).toBeFocused();
  await expect(place).toHaveAttribute('aria-valuetext', '2');
  for (const key of ['ArrowUp', 'ArrowDown', 'ArrowDown']) await app.page.keyboard.press(key);
  await expect(app.tickers).toHaveText(['KVT', 'SHWP', 'QMRA', 'TDWL', 'VNDR', 'MZHP']);
  await expect(place).toBeFocused();
  await app.expectAccessible();
  await app.button('Delete: SHWP').press('Enter');
  await expect(app.button('Delete: QMRA')).toBeFocused();
  expect(saves).toEqual([]);
  await place.press('ArrowUp');
  await app.button('Done').press('Enter');
  await expect.poll(() => saves.length).toBe(1);
  await expect(app.tickers).toHaveText(['QMRA', 'KVT', 'TDWL', 'VNDR', 'MZHP']);
});

for (const language of ['en-gb', 'ar-ae']) {
  test(`on an iPhone a swipe deletes at once, minus and moves wait for "Done" (${language})`, async ({
    app,
  }) => {
    const saves = savesOf(app, 'watchlist');
    await openEditor(app, { device: 'iphone', language });
    await expect(app.tickers).toHaveText(['KVT', 'SHWP', 'QMRA', 'TDWL', 'VNDR', 'MZHP']);
    await app.expectAccessible();
    const isArabic = language === 'ar-ae';
    const row = (await app.top.locator('ion-item-sliding').nth(1).boundingBox())!;
    const [start, end] = isArabic ? [100, 260] : [260, 100];
    await app.drag({ x: start, y: row.y + 30 }, { x: end, y: row.y + 30 });
    const options = app.top.locator('ion-item-option').nth(1);
    await expect(options).toBeInViewport({ ratio: 1 });
    expect((await options.boundingBox())!.x < 100).toBe(isArabic);
    // A double tap deletes and saves once
    await options.evaluate((option: HTMLElement) => [option.click(), option.click()]);
    await expect(app.tickers).toHaveText(['KVT', 'QMRA', 'TDWL', 'VNDR', 'MZHP']);
    await expect.poll(() => saves.length).toBe(1);

    const edit = app.top.locator('ion-header ion-button');
    await edit.tap();
    await app.expectAccessible();
    await app.moveRow(4, 0);
    await expect(app.tickers).toHaveText(['MZHP', 'KVT', 'QMRA', 'TDWL', 'VNDR']);
    await app.top.locator('.remove').nth(1).tap();
    await expect(app.tickers).toHaveText(['MZHP', 'QMRA', 'TDWL', 'VNDR']);
    expect(saves).toHaveLength(1);
    await edit.tap();
    await expect.poll(() => saves.length).toBe(2);
    const ids = saves.map((body) => body.replace('InstrumentIds=', '').split(','));
    expect(ids[1]).toEqual([ids[0]![4], ...ids[0]!.slice(1, 4)]);

    // Nothing has changed, so nothing is sent
    await edit.tap();
    await edit.tap();
    await app.settled();
    expect(saves).toHaveLength(2);
    await app.goBack();
    await expect(app.top.locator('app-setting-rows .value')).toHaveText(isArabic ? '٤' : '4');
  });
}

test('on Android ticked entries are counted in the title and deleted through the menu', async ({ app }) => {
  const saves = savesOf(app, 'indices');
  await openEditor(app, { device: 'android' }, 'indices');
  await expect(app.top.locator('app-instrument')).toContainText([
    'GU30 - Gulf Utilities 30',
    'ADG - ',
    /^\s*WUT\s*New York/,
  ]);
  await app.button('Edit').tap();
  const menu = async (choice: string) => {
    await app.button('Menu').tap();
    await app.page.locator('app-options-menu').getByRole('button', { name: choice }).tap();
  };
  await app.top.getByRole('checkbox').nth(0).tap();
  await app.top.getByRole('checkbox').nth(2).tap();
  await app.expectTitle('2');
  await app.expectAccessible();
  await menu('Delete');
  await app.page.getByRole('alertdialog').getByRole('button', { name: 'Cancel' }).tap();
  await app.expectTitle('2');
  await menu('Delete');
  await app.page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).tap();
  await expect(app.tickers).toHaveText(['ADG']);
  await app.expectTitle('Indices');
  await expect.poll(() => saves.length).toBe(1);

  await app.button('Edit').tap();
  await menu('Done');
  await app.button('Edit').tap();
  await app.top.getByRole('checkbox').tap();
  await menu('Delete');
  await app.page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).tap();
  await expect(app.tickers).toHaveCount(0);
  await expect(app.top.locator('ion-header ion-button')).toHaveCount(0);
  await expect.poll(() => saves.at(-1)).toBe('InstrumentIds=""');
  await app.expectAccessible();
  await app.top.getByRole('link', { name: 'disclaimer section' }).tap();
  expect(await app.phoneCalls('system browser')).toEqual(['https://orbesk.example/disclaimer/en-gb.html']);
});

test('shares ticked in several searches are added together, and two with one ticker are kept apart', async ({
  app,
}) => {
  const saves = savesOf(app, 'watchlist');
  await openEditor(app, { device: 'iphone', user: noah });
  await app.button('Add new stocks...').tap();
  const field = app.top.getByRole('searchbox');
  await expect(field).toBeFocused();
  await app.expectAccessible();

  await field.pressSequentially('vnd', { delay: 20 });
  await expect(app.tickers).toHaveText(['VNDR', 'VNDR']);
  expect(await app.requests('v1/watchlist/')).toEqual(['GET api/v1/watchlist/vnd/10']);
  for (const index of [0, 1, 0]) await app.top.getByRole('checkbox').nth(index).tap();
  await expect(app.top.getByText('Selected (1)')).toBeVisible();
  await app.expectAccessible();
  const chosen = await app.top.locator('app-instrument').nth(1).innerText();
  await field.fill('qmra');
  await expect(app.tickers).toHaveText(['VNDR', 'QMRA']);
  await app.top.getByRole('checkbox').nth(1).tap();
  await field.fill('vnd');
  await expect(app.tickers).toHaveText(['VNDR', 'QMRA', 'VNDR']);
  await field.fill('qmra');
  await expect.poll(() => app.requests('watchlist/qmra/')).toHaveLength(2);
  await app.settled();
  await expect(app.tickers).toHaveText(['VNDR', 'QMRA']);
  await expect(app.top.getByRole('status')).toHaveCount(0);
  await field.fill('v');
  await expect(app.tickers).toHaveText(['VNDR', 'QMRA']);
  await expect(app.top.getByText('Selected (2)')).toBeVisible();
  await app.expectAccessible();
  await app.button('Done').tap();
  await expect(app.top.locator('.add')).toBeVisible();
  await expect(app.tickers).toHaveText(['VNDR', 'QMRA']);
  expect(await app.top.locator('app-instrument').first().innerText()).toBe(chosen);
  await expect.poll(() => saves).toHaveLength(1);
});

test('only the response to the latest search text counts', async ({ app }) => {
  await openEditor(app, { device: 'android' });
  await app.button('Add new stocks...').tap();
  const field = app.top.getByRole('searchbox');
  const late = await app.hold('watchlist/wind/');
  await field.fill('wind');
  await expect.poll(() => late.waiting).toBe(1);
  await field.fill('solar');
  await expect(app.tickers).toHaveText(['RHNS']);
  await late.release();
  await expect(app.tickers).toHaveText(['RHNS']);

  // Two letters are too few to search, and cancel the search that still waits for the end of typing
  await field.fill('sola');
  await field.fill('so');
  await expect(app.top.getByText('Search by ticker code')).toBeVisible();
  await app.settled();
  expect(await app.requests('watchlist/sola/')).toEqual([]);
  await field.fill('solar');
  await expect(app.tickers).toHaveText(['RHNS']);

  await app.top.getByRole('checkbox').tap();
  await app.expectTitle('1');
  await app.expectAccessible();
  await field.fill('a/b?');
  await expect(app.top.getByText('No results found')).toBeVisible();
  expect(await app.requests('watchlist/a/b?/10')).toHaveLength(1);
  await app.serviceShould({ path: 'watchlist/', status: 500 });
  await field.fill('wind');
  await expect(app.top.getByText('Connection failed.')).toBeVisible();
  await app.serviceShould();
  await app.raise('online', true);
  await expect(app.top.getByText('Connection failed.')).toBeHidden();
  await expect(app.tickers.first()).toBeVisible();
});

test('a user who signs in above the prices of a watchlist never sees those of the former user', async ({
  app,
}) => {
  await app.open({ device: 'iphone', user: omar });
  await app.openModule('historicalprice');
  await app.button('Show Data').tap();
  await app.button('Watchlist').tap();
  const prices = app.page.locator('page-hp-watchlist');
  await expect(prices).toContainText('RIGL');
  await prices.getByText('settings').tap();
  await app.button('Profile').tap();
  await app.button(omar).tap();
  await app.button('Sign out').tap();
  await app.button('Account').tap();
  await app.button('Sign In').tap();
  await app.signIn(layla);
  await expect(app.button('Layla Haddad')).toBeVisible();
  const answer = await app.hold('watchlist/historicalprice/');
  await app.goBack();
  await expect.poll(() => answer.waiting).toBe(1);
  await expect(prices).not.toContainText('RIGL');
  await answer.release();
  await expect(prices).toContainText('KVT');
});

test('an open keyboard doesn’t move the page, and closes when the results are scrolled', async ({ app }) => {
  await openEditor(app, { device: 'iphone' });
  await app.button('Add new stocks...').tap();
  await expect(app.top.getByRole('searchbox')).toBeFocused();
  await app.raise('keyboard', true);
  await app.top.getByRole('searchbox').fill('wind');
  await app.page.setViewportSize({ width: 390, height: 320 });
  await expect(app.tickers.first()).toBeVisible();
  expect(await app.phoneCalls('hide keyboard')).toEqual([]);
  await app.drag({ x: 200, y: 300 }, { x: 200, y: 180 });
  await expect.poll(async () => (await app.phoneCalls('hide keyboard')).length).toBeGreaterThan(0);
  await app.raise('keyboard', false);
  expect(await app.phoneCalls('keyboard scrolls')).toEqual([false, true]);
});

/** Continues to the comparison and closes it, which also closes the page of suggestions */
async function continueAndClose(app: App): Promise<void> {
  await app.page.getByRole('button', { name: 'Continue' }).tap();
  await app.page.locator('compare-tab').getByRole('button', { name: 'Cancel' }).tap();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
}

test('the walkthrough ticks all suggestions for a user with an empty watchlist', async ({ app }) => {
  const [lists, switches] = [savesOf(app, 'watchlist'), savesOf(app, 'profile/watchliststatus')];
  await app.open({ device: 'android', user: noah });
  const closed = app.openModal('WatchlistWelcomePage', { module: 'WatchList' });
  const ticks = app.page.getByRole('checkbox');
  await expect(ticks).toHaveCount(5);
  for (const tick of await ticks.all()) await expect(tick).toBeChecked();
  await app.expectAccessible();
  await ticks.first().tap();
  await continueAndClose(app);
  await closed;
  expect(lists.map((body) => body.split(',').length)).toEqual([4]);
  expect(switches).toEqual(['Enabled=true']);
});

test('from the walkthrough the way leads through sign-in and suggestions to the comparison', async ({
  app,
}) => {
  const lists = savesOf(app, 'watchlist');
  await app.open({ device: 'iphone', defaults: { common: { showWalkthrough: true } } });
  await app.page.getByRole('button', { name: 'next' }).tap();
  await app.page.getByRole('button', { name: 'Get Started' }).first().tap();
  await app.signIn();
  const ticks = app.page.getByRole('checkbox');
  await expect(ticks).toHaveCount(5);
  for (const tick of await ticks.all()) await tick.tap();
  await app.page.getByRole('button', { name: /other 6/ }).tap();
  await expect(app.tickers).toHaveText(['KVT', 'SHWP', 'QMRA', 'TDWL', 'VNDR', 'MZHP']);
  await app.goBack();
  await continueAndClose(app);
  expect(lists).toHaveLength(1);
  const ids = lists[0]!.replace('InstrumentIds=', '').split(',');
  expect([ids.length, new Set(ids).size]).toEqual([8, 8]);
});

test('without suggestions "Continue" leaves the list as it is', async ({ app }) => {
  const lists = savesOf(app, 'indices');
  await app.serviceShould({ path: 'Indices/default', status: 500 });
  await app.open({ device: 'android', user: layla });
  const closed = app.openModal('WatchlistWelcomePage', { module: 'Indices' });
  await expect(app.page.getByText('Connection failed.')).toBeVisible();
  await continueAndClose(app);
  await closed;
  expect(lists).toEqual([]);
  expect(await app.run(({ globals }) => globals.profileSettings.indices.length)).toBe(3);
});
