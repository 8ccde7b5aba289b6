import { expect, test, type App } from './app';

/** Trading hours on a Tuesday in Abu Dhabi, and the night after it */
const TRADING = '2026-03-03T12:00:00+04:00';
const NIGHT = '2026-03-03T23:00:00+04:00';
const prices = 'GET api/v1/ticker/ae-noorvane/';

/** Modules that open websites, so that tests of the menus need no page of the app */
const modules = {
  exmoduleshop: { phone: true, portrait: true, landscape: true },
  exmoduleblog: { phone: true, portrait: true },
  exmodulelive: { landscape: true },
};
const settings = {
  common: { modules },
  translations: {
    'en-gb': {
      common: { exmoduleshop: 'Shop', exmoduleblog: 'Blog', exmodulelive: 'Live from the sun farm' },
    },
    'ar-ae': { common: { exmoduleshop: 'المتجر', exmoduleblog: 'المدونة', exmodulelive: 'مباشر' } },
  },
  ...Object.fromEntries(
    Object.keys(modules).map((key) => [key, { url: { 'en-gb': `https://${key}.example/` } }]),
  ),
};

const menu = (app: App) => app.page.locator('#velt-leftmenu');
const openMenu = (app: App) => app.top.getByRole('button', { name: /^(Menu|القائمة)/ }).click();

test('the home page shows the prices of the day, the indices and the modules @tablet', async ({ app }) => {
  await app.open({ settings });
  const { top } = app;
  const figures = top.locator('dl').first();
  for (const label of ['Open', 'Vol.', 'High', 'Low']) await expect(figures).toContainText(label);
  await expect(top.getByText('Data delayed by at least 15m.').first()).toBeVisible();
  await expect(top.getByRole('row', { name: /Gulf Utilities 30/ })).toContainText(/\d,\d{3}\.\d{2}/);
  if (app.isTablet) {
    const index = await top.getByRole('row', { name: /Gulf Utilities 30/ }).innerText();
    const [last, change, , close] = (index.match(/-?[\d,]+\.\d\d/g) ?? []).map((text) =>
      Number(text.replace(',', '')),
    );
    expect(close).toBeCloseTo(last! - change!, 1);
  }
  await expect(top.getByRole('button', { name: 'Shop' })).toBeVisible();
  await expect(top.getByText(/^© 20\d\d Supplied by orbesk.example$/)).toBeVisible();
  await app.expectAccessible();
});

test('figures that the service leaves out are dashes, not 0', async ({ app }) => {
  const [price, index] = [
    { InstrumentId: 40110, Last: 12.3, PrevClose: 12 },
    { InstrumentId: 50201, Last: 8730.09 },
  ];
  await app.serviceShould(
    { path: 'ticker/ae-noorvane', text: JSON.stringify([price]) },
    { path: 'ticker/indices', text: JSON.stringify([index]) },
  );
  await app.open({ settings });
  await expect(app.top.locator('dl').first()).toHaveText(/Vol\.\s*–\s*$/);
  await expect(app.top.getByRole('row')).toHaveText(/8,730\.09\s*–\s*–\s*$/);
});

test('on a tablet in landscape the prices stay in sight beside a long menu', async ({ app }) => {
  await app.open({ device: 'ipad' });
  const { top } = app;
  await expect(top.getByRole('row').last()).toBeInViewport({ ratio: 1 });
  await expect(top.getByText('Disclaimer')).toBeInViewport({ ratio: 1 });
  await expect(top.locator('.ticker-chart canvas').first()).toBeInViewport({ ratio: 1 });
  await top.getByText(/Supplied by/).scrollIntoViewIfNeeded();
  await expect(top.locator('.last').first()).toBeInViewport({ ratio: 1 });
});

test('a phone in landscape leaves no space for the chart that only tablets have', async ({ app, page }) => {
  await app.open({ device: 'iphone' });
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(app.top.getByText('Gulf Utilities 30')).toBeInViewport({ ratio: 1 });
});

test('the quick menu has the modules for this device and orientation @tablet', async ({ app }) => {
  await app.open({ settings });
  const { page, top } = app;
  const [blog, live] = [top.getByRole('button', { name: 'Blog' }), top.getByRole('button', { name: /Live/ })];
  await expect(top.getByRole('button', { name: 'Shop' })).toBeVisible();
  if (!app.isTablet) {
    await expect(blog).toBeVisible();
    await expect(live).toBeHidden();
    return;
  }
  await expect(live).toBeVisible();
  await expect(blog).toBeHidden();
  await page.setViewportSize({ width: 768, height: 1024 });
  await expect(blog).toBeVisible();
  await expect(live).toBeHidden();
});

test('an unfolded phone has all modules, and no gap where tablets have a chart', async ({ app, page }) => {
  await app.open({ device: 'android', settings });
  const blog = app.top.getByRole('button', { name: 'Blog' });
  await expect(blog).toBeVisible();
  for (const size of [
    { width: 841, height: 701 },
    { width: 1007, height: 601 },
  ]) {
    await page.setViewportSize(size);
    await expect(blog).toBeVisible();
  }
  expect((await app.top.locator('app-ticker-card').boundingBox())!.height).toBeLessThan(220);
});

test('the side menu opens and closes by its button and by tapping the page', async ({ app }) => {
  await app.open({ device: 'android', settings });
  await expect(app.homePrice).toBeVisible();
  await expect(menu(app)).toBeHidden();
  await openMenu(app);
  await expect(menu(app).getByRole('button', { name: 'Live from the sun farm' })).toBeVisible();
  await app.expectAccessible();
  await app.page.getByRole('button', { name: 'Back' }).click();
  await expect(menu(app)).toBeHidden();

  await openMenu(app);
  await menu(app).getByRole('button', { name: 'Blog' }).click();
  await expect(menu(app)).toBeHidden();
  expect(await app.phoneCalls('system browser')).toEqual(['https://exmoduleblog.example/']);
});

/** Swipes horizontally across the middle of the screen */
const swipe = (app: App, from: number, to: number) => app.drag({ x: from, y: 400 }, { x: to, y: 400 });

for (const language of ['en-gb', 'ar-ae']) {
  test(`on iOS a finger pulls the side menu in from the edge and pushes it back: ${language}`, async ({
    app,
  }) => {
    await app.open({ device: 'iphone', language, settings });
    await expect(app.homePrice).toBeVisible();
    const width = app.page.viewportSize()!.width;
    const at = (x: number) => (language === 'ar-ae' ? width - x : x);
    await swipe(app, at(60), at(200));
    await expect(menu(app)).toBeHidden();
    // A thumb that scrolls along the edge moves sideways too
    await app.drag({ x: at(12), y: 600 }, { x: at(50), y: 300 });
    await expect(menu(app)).toBeHidden();
    await swipe(app, at(12), at(200));
    await expect(menu(app)).toBeVisible();
    await swipe(app, at(200), at(60));
    await expect(menu(app)).toBeHidden();
  });
}

test('on Android a finger closes the side menu but does not open it', async ({ app }) => {
  await app.open({ device: 'android', settings });
  await expect(app.homePrice).toBeVisible();
  await swipe(app, 12, 200);
  await expect(menu(app)).toBeHidden();
  await openMenu(app);
  await expect(menu(app)).toBeVisible();
  await swipe(app, 200, 60);
  await expect(menu(app)).toBeHidden();
});

test('a company whose home has its own menu gets no side menu', async ({ app }) => {
  await app.open({ device: 'iphone', settings: { home: { usedefaulttemplate: false } } });
  await expect(app.homePrice).toBeVisible();
  await expect(app.top.getByRole('button', { name: 'Menu' })).toBeHidden();
  await swipe(app, 12, 200);
  await expect(app.page.locator('ion-nav')).not.toHaveClass(/aside/);
});

test('pulling the home down fetches fresh prices', async ({ app }) => {
  await app.open({ settings });
  await expect(app.top.locator('ion-refresher')).toBeAttached();
  await expect.poll(() => app.requests(prices)).toHaveLength(1);
  // `ion-refresher` takes a moment before it reacts
  await expect(async () => {
    await app.drag({ x: 200, y: 200 }, { x: 200, y: 500 });
    await expect.poll(() => app.requests(prices), { timeout: 1000 }).toHaveLength(2);
  }).toPass();
});

test('a price update changes only the figures in the document @tablet', async ({ app }) => {
  await app.open({ now: TRADING, settings });
  await expect(app.top.getByRole('button', { name: 'Shop' })).toBeVisible();
  await expect.poll(() => app.requests(prices)).toHaveLength(1);
  await expect(app.top.locator('canvas')).toHaveCount(app.isTablet ? 1 : 0);
  await app.page.evaluate(() => {
    const changes: string[] = ((window as { changes?: string[] }).changes = []);
    new MutationObserver((records) =>
      records.forEach(({ type, target }) => changes.push(`${type} ${target.nodeName}`)),
    ).observe(document.querySelector('page-home')!, {
      subtree: true,
      childList: true,
      characterData: true,
      attributes: true,
    });
  });
  const row = {
    InstrumentId: 40110,
    PrevClose: 12,
    Open: 12,
    High: 14,
    Low: 12,
    Volume: 1,
    Date: '2026-03-03T12:01:00',
  };
  await app.serviceShould({ path: prices.slice(4), text: JSON.stringify([{ ...row, Last: 13.37 }]) });
  await app.page.clock.runFor(61_000);
  await expect(app.homePrice).toHaveText('13.37');
  await expect(app.top.locator('dl').first()).toHaveText(/High\s*14\.00\s*Low\s*12\.00/);
  expect(await app.requests(prices)).toHaveLength(2);

  await app.page.evaluate(() => ((window as { changes?: string[] }).changes!.length = 0));
  await app.serviceShould({ path: prices.slice(4), text: JSON.stringify([{ ...row, Last: 13.38 }]) });
  await app.page.clock.runFor(60_000);
  await expect(app.homePrice).toHaveText('13.38');
  const changes = await app.page.evaluate(() => (window as { changes?: string[] }).changes!);
  expect(new Set(changes)).toEqual(new Set(['characterData #text']));
});

test('left alone for an hour with the markets closed, the home asks for nothing @tablet', async ({ app }) => {
  await app.open({ now: NIGHT, settings });
  await expect(app.top.getByRole('button', { name: 'Shop' })).toBeVisible();
  await expect.poll(() => app.requests(prices)).toHaveLength(1);
  // The last requests of the start
  await expect.poll(() => app.requests('menuimage')).toHaveLength(1);
  await expect.poll(() => app.requests('markettimezone')).toHaveLength(1);
  await expect.poll(() => app.requests('chartdata')).toHaveLength(app.isTablet ? 1 : 0);
  const before = await app.requests();
  await app.page.clock.runFor(3_600_000);
  expect(await app.requests()).toEqual(before);
});

test('the home page requests no prices in the background, and once on return', async ({ app }) => {
  await app.open({ device: 'android', now: TRADING, settings });
  await app.settled();
  expect(await app.requestsInBackground()).toEqual([]);
  await app.raise('resume');
  await expect.poll(() => app.requests(prices)).toHaveLength(2);
});

for (const [what, company, path, key, InstrumentId] of [
  ['additional instruments', 'zuduz', 'ticker/multiple', 'ticker__extra', 5490],
  ['indices', 'showcase', 'ticker/indices', 'ticker_indices', 50201],
] as const) {
  test(`after a failed request at night, ${what} are requested again when the user returns`, async ({
    app,
  }) => {
    const yesterday = [{ InstrumentId, Last: 1.11, PrevClose: 1, Change: 0.11 }];
    const price = app.top.getByText('1.11', { exact: true });
    await app.serviceShould({ path, status: 500 });
    await app.open({ device: 'android', now: NIGHT, company, stored: { [key]: yesterday } });
    await expect(price).toBeVisible();
    await app.settled();
    // Not without end while nobody comes back
    const before = await app.requests(path);
    await app.page.clock.runFor(3_600_000);
    expect(await app.requests(path)).toEqual(before);

    await app.openPage('DisclaimerPage');
    await app.serviceShould();
    await app.goBack();
    await expect(app.homePrice).toBeVisible();
    await expect(price).toBeHidden();
    await app.settled();
    const after = await app.requests(path);
    await app.raise('resume');
    await app.settled();
    expect(await app.requests(path)).toEqual(after);
  });
}

test('a price without a date shows no time or market status', async ({ app }) => {
  const row = { InstrumentId: 40110, Last: 12.3, PrevClose: 12 };
  await app.serviceShould({ path: 'ticker/ae-noorvane', text: JSON.stringify([row]) });
  await app.open({ settings });
  await expect(app.homePrice).toHaveText('12.30');
  await expect(app.top.locator('.time')).toHaveText(/^\s*$/);
});

test('a price loaded on Friday at noon is updated on Saturday, although the market is closed', async ({
  app,
}) => {
  await app.open({ device: 'iphone', now: '2026-03-06T12:00:00+04:00', settings });
  await expect(app.marketSign('open')).toBeVisible();
  await expect.poll(() => app.requests(prices)).toHaveLength(1);
  // The phone sleeps for a day
  await app.page.clock.fastForward('24:00:00');
  await app.raise('resume');
  await expect(app.marketSign('closed')).toBeVisible();
  await expect.poll(() => app.requests(prices)).toHaveLength(2);
  // The home page repeats the request if its timer runs before the response has arrived
  await app.settled();
  await app.page.clock.runFor(3_600_000);
  expect(await app.requests(prices)).toHaveLength(2);
});

test('the home page updates its prices on return, also when other pages have requested prices meanwhile', async ({
  app,
}) => {
  await app.open({ device: 'iphone', now: '2026-03-06T12:00:00+04:00', settings });
  await expect.poll(() => app.requests(prices)).toHaveLength(1);
  await app.settled();
  // During trading hours the home page updates at once on return, not at the next minute
  await app.openPage('DisclaimerPage');
  await app.page.clock.runFor(600_000);
  await app.goBack();
  await expect.poll(() => app.requests(prices)).toHaveLength(2);

  await app.openModule('sharegraph');
  // The share graph's timer starts once the page has entered
  await app.settled();
  await app.page.clock.fastForward('24:00:00');
  await expect.poll(async () => (await app.requests(prices)).length).toBeGreaterThan(3);
  await app.settled();
  const before = await app.requests(prices);
  await app.goBack();
  await expect.poll(() => app.requests(prices)).toHaveLength(before.length + 1);
});

test('failed prices in a new currency are requested again after a minute, at night too', async ({ app }) => {
  await app.open({ device: 'iphone', now: NIGHT, settings });
  await expect.poll(() => app.requests(prices)).toHaveLength(1);
  await app.serviceShould({ path: 'ticker/ae-noorvane/JPY', status: 503 });
  await app.changeGlobals({ generalSettings: { currency: { isDefault: false, value: 'JPY' } } });
  await expect.poll(() => app.requests(`${prices}JPY/`)).toHaveLength(3);
  await app.settled();
  await expect(app.homePrice).toHaveText(/^\d+\.\d{2}$/);

  await app.serviceShould();
  await app.page.clock.runFor(61_000);
  await expect(app.homePrice).toHaveText(/^\d{3}$/);
});

test('a home page whose code loads slowly sends no request twice', async ({ app, page }) => {
  await page.route('**/chunk-*.js', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    await route.continue();
  });
  await app.open({ settings });
  await expect.poll(() => app.requests('menuimage')).not.toEqual([]);
  await expect.poll(() => app.requests('markettimezone')).toHaveLength(1);
  expect(await app.requests('menuimage')).toHaveLength(1);
  expect(await app.requests(prices)).toHaveLength(1);
  expect(await app.requests('ticker/indices/')).toHaveLength(1);
});

test('a new language, currency or separator shows on the home page with one request at most', async ({
  app,
}) => {
  await app.open({ settings });
  await expect.poll(() => app.requests(prices)).toHaveLength(1);
  const asked = async () => (await app.requests(prices)).slice(1);

  await app.changeGlobals({
    generalSettings: { separator: { decimal: ',', thousand: '.' } },
  });
  await expect(app.homePrice).toHaveText(/^\d+,\d{2}$/);
  expect(await asked()).toEqual([]);

  await app.changeGlobals({
    generalSettings: { language: { value: 'ar-ae' }, currency: { isDefault: false, value: 'JPY' } },
  });
  await expect(app.top.getByRole('heading', { name: 'نورفان للطاقة، أبوظبي' })).toBeVisible();
  await expect(app.top.getByRole('button', { name: 'المتجر' })).toBeVisible();
  await expect(app.homePrice).toHaveText(/^\d{3}$/);
  expect(await asked()).toEqual([`${prices}JPY/`]);
});

test('the share button recommends the app', async ({ app }) => {
  await app.open({ device: 'android', settings });
  const share = app.top.getByRole('button', { name: 'Share', exact: true });
  await share.click();
  await app.page.getByRole('dialog', { name: 'Share "Noorvane Energy" via' }).getByText('WhatsApp').click();
  expect(await app.phoneCalls('whatsapp')).toEqual([
    { text: 'Noorvane IR', link: 'https://orbesk.example/apps/ae-noorvane' },
  ]);
  await share.click();
  await app.page.getByRole('dialog').getByText('Mail').click();
  await expect.poll(() => app.phoneCalls('e-mail')).toMatchObject([{ subject: 'Noorvane Energy' }]);
  await app.raise('online', false);
  await expect(share).toBeDisabled();
});

test('the home stays at its share when the text direction changes', async ({ app }) => {
  await app.open({ device: 'android' });
  const second = app.top.locator('app-slides .track > *').nth(1);
  await second.scrollIntoViewIfNeeded();
  await expect(second).toBeInViewport({ ratio: 0.9 });
  await app.settled();
  await app.callHelper('goToSettings');
  await app.row('Language').tap();
  await app.top.getByText('العربية').tap();
  await app.button('Done').tap();
  await app.expectTitle('الإعدادات');
  await app.goBack();
  await app.settled();
  await expect(second).toBeInViewport({ ratio: 0.9 });
});
