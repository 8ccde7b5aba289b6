import type { Locator } from '@playwright/test';
import { expect, test, type App } from './app';

const price = /^\d+\.\d{2}$/;
const button = (app: App, name: string) => app.top.getByRole('button', { name });
const figure = (app: App, id: string) => app.top.locator(`.${id} dd`).first();
const bubble = (app: App) => app.top.locator('.bubble');
const touchChart = (app: App) => app.top.locator('.finger').click({ position: { x: 120, y: 80 } });

test('a share shows its price over time, its latest price and more @tablet', async ({ app }) => {
  await app.open({ device: 'android' });
  const { isTablet } = app;
  await app.openModule('sharegraph');

  await expect(button(app, '3M')).toHaveClass('segment-activated');
  await expect(app.chart).toHaveAccessibleName(
    /^Price: \d\d\/\d\d\/20\d\d [\d.]+ – .*, Low [\d.]+, High [\d.]+$/,
  );
  await expect(figure(app, 'ticker-last')).toHaveText(price);
  await expect(app.top.locator('.ticker > div')).toHaveCount(isTablet ? 6 : 3);
  if (isTablet) {
    const [high, low] = await Promise.all(
      ['high', 'low'].map((id) => figure(app, `ticker-${id}`).innerText()),
    );
    // Equal for some minutes after the market has opened
    expect(Number(high)).toBeGreaterThanOrEqual(Number(low));
  }
  await expect(app.top.locator('.currency dd')).toHaveText(
    Array<string>(isTablet ? 1 : 2).fill('United Arab Emirates Dirham'),
  );
  await expect(app.top.getByText('Par Value (AED)')).toBeVisible();
  const [last, shares, worth] = await Promise.all(
    ['ticker-last', 'noshare', 'marketcap'].map(async (id) =>
      Number((await figure(app, id).innerText()).replace(',', '')),
    ),
  );
  // The market value in billions includes the fifth of the shares that isn't listed
  expect(worth).toBeCloseTo((shares! / 1000) * 1.25 * last!, 1);

  await touchChart(app);
  await expect(bubble(app)).toHaveText(isTablet ? /Price.*Vol\./ : /Avg\. Price.*Weekly Vol\./);
  await app.expectAccessible();
  await button(app, '1D').click();
  await expect(app.chart).toHaveAccessibleName(/^Price: \d\d:\d\d/);
  await touchChart(app);
  await expect(bubble(app)).toHaveText(/^\d\d\/\d\d\/20\d\d \d\d:\d\d\s*Price\s*[\d.]+\s*Vol\./);
});

test('Arabic has its own digits, and the page runs from right to left', async ({ app }) => {
  await app.open({ device: 'android', phone: { language: 'ar-AE' } });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText(/^[٠-٩]+\.[٠-٩]{2}$/);
  await expect(figure(app, 'industry')).toHaveText('الكهرباء المتجددة');
  const [first, last] = [await button(app, '١ي').boundingBox(), await button(app, '٥س').boundingBox()];
  expect(first!.x).toBeGreaterThan(last!.x);
  await touchChart(app);
  await expect(bubble(app)).toHaveText(/^[٠-٩]{1,2}\u200f?\/[٠-٩]{1,2}\u200f?\/[٠-٩]{4}/);
  await app.expectAccessible();
});

test('the bubble with values stays inside the chart on a small phone with large text', async ({
  app,
}, info) => {
  test.skip(info.project.name === 'tablet', 'There is room enough');
  await app.page.setViewportSize({ width: 360, height: 640 });
  await app.open({ device: 'android', language: 'ar-ae' });
  await app.openModule('sharegraph');
  await app.page.addStyleTag({ content: 'html { font-size: 21px !important }' });
  const frame = (await app.chart.boundingBox())!;
  for (const share of [0.1, 0.45, 0.55, 0.9]) {
    await app.top.locator('.finger').click({ position: { x: frame.width * share, y: 80 } });
    const box = (await bubble(app).boundingBox())!;
    expect(box.x).toBeGreaterThanOrEqual(frame.x);
    expect(box.x + box.width).toBeLessThanOrEqual(frame.x + frame.width + 0.5);
  }
});

test('a second visit asks only for the prices that are missing', async ({ app }) => {
  await app.open({ device: 'iphone' });
  for (let visit = 1; visit <= 2; visit++) {
    await app.openModule('sharegraph');
    await expect(app.chart).toHaveAccessibleName(/^Price: /);
    const quarter = await app.chart.getAttribute('aria-label');
    await button(app, '5D').click();
    await expect(app.chart).not.toHaveAttribute('aria-label', quarter!);
    await app.goBack();
  }
  expect(await app.requests('chartdata/')).toEqual([
    expect.stringMatching(/chartdata\/40110\/\d{8}\/\d{8}$/),
    expect.stringMatching(/chartdata\/daily\/5\/40110$/),
    expect.stringMatching(/chartdata\/1d\/40110\/\d{8}T\d{4}00\/$/),
  ]);
  expect(await app.requests('performancedata/')).toHaveLength(1);
});

test('after many quick choices the last one is on screen, and no spinner', async ({ app }) => {
  await app.serviceShould(
    { path: 'chartdata/1d/40110', delay: 1500 },
    { path: 'performancedata/ae-noorvane/40110', delay: 1200 },
    { path: 'chartdata/40110', delay: 900 },
  );
  await app.open({ device: 'android' });
  await app.openModule('sharegraph');
  await button(app, '1D').click();
  await button(app, 'London').click();
  await button(app, 'Abu Dhabi').click();
  await button(app, 'London').click();
  await button(app, '1Y').click();
  await expect(figure(app, 'symbol')).toHaveText('NRVG');
  const answer = await app.page.request.get('/service/api/v1/ticker/ae-noorvane/');
  const [, london] = (await answer.json()) as { Last: number }[];
  await expect(figure(app, 'ticker-last')).toHaveText(london!.Last.toFixed(2));
  await expect(app.chart).toHaveAccessibleName(/^Price: \d\d\/\d\d/);
  const drawn = await app.chart.getAttribute('aria-label');
  await app.page.waitForTimeout(1600);
  await expect(figure(app, 'symbol')).toHaveText('NRVG');
  await expect(app.chart).toHaveAccessibleName(drawn!);
  await expect(app.page.locator('ion-loading, .custom-spinner')).toHaveCount(0);
});

for (const [fault, change] of Object.entries({
  'answers 500': { status: 500 },
  'sends an HTML page': { text: '<!doctype html>' },
  'sends broken rows': { text: '[null,{"Date":"soon"}]' },
})) {
  test(`a service that ${fault} in place of prices leaves the rest of the page working`, async ({ app }) => {
    await app.serviceShould({ path: 'chartdata/', ...change });
    await app.open({ device: 'iphone' });
    await app.openModule('sharegraph');
    await expect(app.top.getByText('No data available.')).toBeVisible();
    await expect(figure(app, 'ticker-last')).toHaveText(price);
    await app.serviceShould();
    await button(app, '1Y').click();
    await expect(app.chart).toHaveAccessibleName(/^Price/);
    await app.expectAccessible();
  });
}

test('a share has its price also where the home lists indices', async ({ app }) => {
  await app.open({ device: 'android', settings: { common: { displayindiceshomepage: true } } });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText(price);
});

test('a failed chart loads with the next price update', async ({ app }) => {
  await app.serviceShould({ path: 'chartdata/', status: 500 });
  await app.open({ device: 'android', defaults: { sharegraph: { timeInterval: 1000 } } });
  await app.openModule('sharegraph');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await app.serviceShould();
  await expect(app.chart).toHaveAccessibleName(/^Price/);
});

test('offline the last price is still there, and the chart comes back with the connection', async ({
  app,
}) => {
  const stored = {
    ticker_: [{ InstrumentId: 40110, Last: 9.87, PrevClose: 0, Date: '2026-03-02T14:59:00' }],
  };
  await app.open({ device: 'android', phone: { network: 'none' }, stored });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText('9.87');
  // A previous close of 0 means the first trading day, which has no change
  await expect(figure(app, 'ticker-change')).toHaveText('0.00');
  await expect(figure(app, 'ticker-changepercent')).toHaveText('0.00');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await app.raise('online', true);
  await button(app, '1D').click();
  await expect(app.chart).toHaveAccessibleName(/^Price/);
});

test('a longer period chosen offline loads when the connection returns', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('sharegraph');
  await expect(app.chart).toHaveAccessibleName(/^Price/);
  const quarter = (await app.chart.getAttribute('aria-label'))!;
  await app.raise('online', false);
  await button(app, '3Y').click();
  await expect(button(app, '3Y')).toHaveClass('segment-activated');
  await expect(app.chart).toHaveAccessibleName(quarter);
  const failure = app.top.getByText('Connection failed.');
  await expect(failure).toBeVisible();
  await app.raise('online', true);
  await expect(app.chart).not.toHaveAccessibleName(quarter);
  await expect(failure).toBeHidden();
});

test('a stored price shows its date and time', async ({ app }) => {
  await app.serviceShould({ path: 'ticker/', status: 500 });
  const stored = {
    ticker_: [{ InstrumentId: 40110, Last: 9.87, PrevClose: 9.5, Date: '2026-03-02T14:59:00' }],
  };
  await app.open({ device: 'android', stored });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText('9.87');
  await expect(app.top.getByText('02/03/2026 14:59 (GMT+04:00)')).toBeVisible();
});

test('a known price appears at once, also when the user switches shares', async ({ app }) => {
  await app.open({ device: 'android' });
  await expect(app.homePrice).toHaveText(price);
  await app.settled();
  const answers = await app.hold('ticker/ae-noorvane');
  await app.openModule('sharegraph');
  const shown: string[] = [];
  for (const name of ['Abu Dhabi', 'London', 'Abu Dhabi']) {
    await button(app, name).click();
    await expect(figure(app, 'ticker-last')).toHaveText(price);
    shown.push(await figure(app, 'ticker-last').innerText());
  }
  expect(shown[0]).not.toBe(shown[1]);
  expect(shown[0]).toBe(shown[2]);
  expect(answers.waiting).toBeGreaterThan(0);
  await answers.release();
});

test('the price of a bond that was open before is there offline', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('bondgraph');
  await button(app, 'Green Sukuk').click();
  await expect(figure(app, 'ticker-last')).toHaveText(price);
  await app.goBack();
  await app.disconnect();
  await button(app, 'Green Sukuk').click();
  await expect(figure(app, 'ticker-last')).toHaveText(price);
  await expect(app.top.locator('.ticker-date')).toContainText('GMT');
});

test('an open chart continues with the next trading day, and requests nothing in the background', async ({
  app,
  page,
}) => {
  const [from, to] = ['2026-03-02', '2026-03-03'];
  const days = (...dates: string[]) => ({
    path: 'chartdata/40110/',
    text: JSON.stringify(dates.map((Date, at) => ({ Date, Close: 12 + at, Volume: 1 }))),
  });
  await app.serviceShould(days('2026-02-27', from));
  await app.open({ device: 'android', now: `${from}T16:00:00+04:00` });
  await app.openModule('sharegraph');
  await expect(app.chart).toHaveAccessibleName(/ – 02\/03\/2026/);
  await app.settled();

  expect(await app.requestsInBackground()).toEqual([]);
  const asked = (await app.requests('ticker/ae-noorvane')).length;
  await app.serviceShould(days('2026-02-27', from, to));
  await page.clock.fastForward('24:00:00');
  await app.raise('resume');
  await expect(app.chart).toHaveAccessibleName(/ – 03\/03\/2026/);
  await app.settled();
  expect(await app.requests('ticker/ae-noorvane')).toHaveLength(asked + 1);
  // The chart stays open overnight, and the first request of the new day fails
  await app.serviceShould({ path: 'chartdata/40110/', status: 503 });
  await page.clock.fastForward('24:00:00');
  await app.settled();
  await app.serviceShould(days('2026-02-27', from, to, '2026-03-04'));
  await page.clock.runFor(61_000);
  await expect(app.chart).toHaveAccessibleName(/ – 04\/03\/2026/);
  expect(await app.requests('ticker/ae-noorvane')).toHaveLength(asked + 3);
});

for (const [name, isReopened] of [
  ['an open chart', false],
  ['a chart that was stored before', true],
] as const)
  test(`the first price of a new trading day brings ${name} up to date`, async ({ app, page }) => {
    const serve = (...dates: string[]) => {
      const prices = dates.map((Date, at) => ({ InstrumentId: 40110, Date, Close: 12 + at, Last: 12 + at }));
      return app.serviceShould(
        { path: 'chartdata/40110/', text: JSON.stringify(prices) },
        { path: 'ticker/ae-noorvane', text: JSON.stringify(prices.slice(-1)) },
      );
    };
    await serve('2026-03-02');
    await app.open({ device: 'android', now: '2026-03-03T09:58:00+04:00' });
    await app.openModule('sharegraph');
    await expect(app.chart).toHaveAccessibleName(/02\/03\/2026 12\.00/);
    await app.settled();
    if (isReopened) await app.goBack();
    await serve('2026-03-02', '2026-03-03');
    await page.clock.runFor(61_000);
    if (isReopened) await app.openModule('sharegraph');
    await expect(figure(app, 'ticker-last')).toHaveText('13.00');
    await page.clock.runFor(60_000);
    await expect(app.chart).toHaveAccessibleName(/ – 03\/03\/2026 13\.00/);
    await page.clock.runFor(120_000);
    expect(await app.requests('chartdata/40110/')).toHaveLength(2);
  });

test('each share of a company has its own new trading day', async ({ app, page }) => {
  const serve = (days: Record<number, number>) => {
    const pricesOf = (id: string, last: number) =>
      [2, 3]
        .filter((day) => day <= last)
        .map((day) => ({ InstrumentId: id, Date: `2026-03-0${day}`, Close: 10 + day, Last: 10 + day }));
    const all = Object.entries(days).map(([id, last]) => ({ id, prices: pricesOf(id, last) }));
    return app.serviceShould(
      ...all.map(({ id, prices }) => ({ path: `chartdata/${id}/`, text: JSON.stringify(prices) })),
      { path: 'ticker/ae-noorvane', text: JSON.stringify(all.flatMap(({ prices }) => prices.slice(-1))) },
    );
  };
  /** The first minute brings the price, the second one the chart */
  const twoMinutes = async () => {
    for (let minute = 0; minute < 2; minute++) {
      await page.clock.runFor(61_000);
      await app.settled();
    }
  };
  await serve({ 40110: 2, 40111: 2 });
  await app.open({ device: 'android', now: '2026-03-03T11:57:00+04:00' });
  await app.openModule('sharegraph');
  await expect(app.chart).toHaveAccessibleName(/02\/03\/2026 12\.00/);
  await app.settled();
  // Abu Dhabi has begun to trade, London hasn't
  await serve({ 40110: 3, 40111: 2 });
  await twoMinutes();
  await expect(app.chart).toHaveAccessibleName(/ – 03\/03\/2026/);
  await button(app, 'London').click();
  await expect(app.chart).toHaveAccessibleName(/02\/03\/2026/);
  await app.settled();
  await serve({ 40110: 3, 40111: 3 });
  await twoMinutes();
  await expect(app.chart).toHaveAccessibleName(/ – 03\/03\/2026/);
  await twoMinutes();
  expect(await app.requests('chartdata/40111/')).toHaveLength(2);
});

test('a new currency loads everything once, and pulling the page down loads it again', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('sharegraph');
  await app.settled();
  const counts = () =>
    Promise.all(
      ['/40110/en-gb/JPY', 'ticker/ae-noorvane/JPY', 'chartdata/40110/'].map(
        async (path) => (await app.requests(path)).filter((line) => line.includes('JPY')).length,
      ),
    );
  await app.changeGlobals({ generalSettings: { currency: { isDefault: false, value: 'JPY' } } });
  await app.settled();
  expect(await counts()).toEqual([1, 1, 1]);
  // `ion-refresher` takes a moment before it reacts
  await expect(async () => {
    await app.pullDown();
    await expect.poll(async () => Math.min(...(await counts())), { timeout: 2000 }).toBeGreaterThan(1);
  }).toPass();
});

test('a phone that wakes up offline shows new prices when the connection returns', async ({ app }) => {
  const row = { InstrumentId: 40110, PrevClose: 12, Date: '2026-03-02T12:00:00' };
  const last = (Last: number) => ({
    path: 'ticker/ae-noorvane',
    text: JSON.stringify([{ ...row, Last }]),
  });
  await app.serviceShould(last(12.5));
  await app.open({ device: 'android', now: '2026-03-02T12:00:00+04:00' });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText('12.50');
  await app.settled();
  await app.raise('online', false);
  await app.serviceShould(last(13.5));
  await app.page.clock.fastForward('20:00');
  await app.raise('resume');
  await app.raise('online', true);
  await expect(figure(app, 'ticker-last')).toHaveText('13.50');
});

test('a long word breaks, and the figures beside it stay in sight', async ({ app }, info) => {
  test.skip(info.project.name === 'tablet', 'There is room enough');
  await app.page.setViewportSize({ width: 360, height: 640 });
  const word = 'Telekommunikationsdienstleistungen';
  const text = JSON.stringify({ Industry: word, NumberOfShares: 3_250_000_000 });
  await app.serviceShould({ path: 'performancedata/', text });
  await app.open({ device: 'android', language: 'de-de' });
  await app.page.addStyleTag({ content: 'html { font-size: 21px !important }' });
  await app.openModule('sharegraph');
  await expect(figure(app, 'industry')).toHaveText(word);
  const right = async (place: Locator) => {
    const box = (await place.boundingBox())!;
    return box.x + box.width;
  };
  expect(await right(app.top.locator('.marketdata'))).toBeLessThanOrEqual(344);
  expect(await right(figure(app, 'marketcap').locator('bdi'))).toBeLessThanOrEqual(328);
});

test("settings for a share in the module's own section override the common ones", async ({ app }) => {
  const own = { instrumentid: '40110', isin: 'AE0000000001', customdata: { 'en-gb': { parvalue: '2.50' } } };
  await app.open({ device: 'android', settings: { sharegraph: { instruments: [own] } } });
  await app.openModule('sharegraph');
  await expect(figure(app, 'isin')).toHaveText('AE0000000001');
  await expect(figure(app, 'parvalue')).toHaveText('2.50');
  await expect(figure(app, 'currency')).toHaveText('United Arab Emirates Dirham');
});

test('only amounts in the currency that the company renames are converted', async ({ app }) => {
  const customcurrency = { source: 'USD', destination: 'US cents', rate: 100 };
  await app.open({ device: 'android', settings: { common: { customcurrency } } });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText(price);
  await button(app, 'London').click();
  await expect(figure(app, 'currency')).toHaveText('US cents');
  await expect(figure(app, 'ticker-last')).toHaveText(/^\d,\d{3}\.\d\d$/);
  await expect(figure(app, 'previous-close')).toHaveText(/^\d,\d{3}\.\d\d$/);
  await expect(app.chart).toHaveAccessibleName(/High \d,\d{3}\.\d\d$/);
});

test('a bond keeps its own currency, and shows how old its price is', async ({ app }) => {
  const generalsettings = { currency: { isDefault: false, value: 'JPY' } };
  await app.open({ stored: { generalsettings } });
  await app.openModule('bondgraph');
  await app.expectAccessible();
  await button(app, 'Green Sukuk').click();
  await expect(app.top.getByRole('heading', { name: 'Noorvane Green Sukuk 2027 (S)' })).toBeVisible();
  await expect(app.top.locator('.ticker-footer')).toHaveText(
    /^\s*\d\d\/\d\d\/20\d\d \d\d:\d\d \(GMT\+0[01]:00\)\s*Data delayed/,
  );
  await expect(figure(app, 'ticker-last')).toHaveText(/^1\d\d\.\d\d$/);
  await expect(figure(app, 'currency')).toHaveText('US Dollar');
  await expect(app.top.locator('.ticker > div')).toHaveCount(3);
  await expect(app.top.getByText('Vol.')).toHaveCount(0);
  await app.expectAccessible();
  expect((await app.requests('/60301')).filter((line) => line.includes('JPY'))).toEqual([]);

  await app.goBack();
  await button(app, 'Convertible').click();
  await expect(app.top.getByText('End of day price')).toBeVisible();
  await expect(app.top.getByText('Data delayed')).toHaveCount(0);
});

test('share information follows the kind of share and the chosen currency', async ({ app }) => {
  const generalsettings = { currency: { isDefault: false, value: 'JPY' } };
  await app.open({ device: 'android', stored: { generalsettings } });
  await app.openModule('shareinformation');
  await expect(figure(app, 'symbol')).toHaveText('NRV');
  await expect(app.top.getByText('Currency (custom)')).toBeVisible();
  await expect(figure(app, 'weekshigh52')).toHaveText(/^\d{3}$/);
  await button(app, 'Depositary Receipts').click();
  await expect(figure(app, 'symbol')).toHaveText('NRVG');
  await expect(figure(app, 'isincode')).toHaveText('US65556T1079');
  await app.expectAccessible();
  await expect(app.page.locator('ion-loading')).toHaveCount(0);
});

test('share information that stayed open overnight is renewed', async ({ app }) => {
  const high = (t52wHigh: number) => ({ path: 'performancedata/', text: JSON.stringify({ t52wHigh }) });
  await app.serviceShould(high(13));
  // With an empty list of share types, each share of the company has a tab
  await app.open({
    device: 'android',
    now: '2026-03-02T16:00:00+04:00',
    settings: { common: { sharetypes: [] } },
  });
  await app.openModule('shareinformation');
  await expect(figure(app, 'weekshigh52')).toHaveText('13.00');
  await app.serviceShould(high(14));
  await app.page.clock.fastForward('15:00:00');
  await app.raise('resume');
  await expect(figure(app, 'weekshigh52')).toHaveText('14.00');
});

test('a missing figure is a dash, never a price of 0', async ({ app }) => {
  await app.serviceShould({ path: 'ticker/', status: 500 }, { path: 'performancedata/', status: 500 });
  await app.open({ device: 'android' });
  for (const module of ['sharegraph', 'shareinformation']) {
    await app.openModule(module);
    await expect(app.page.locator('ion-loading')).toHaveCount(0);
    await expect(app.top.getByText('–', { exact: true })).not.toHaveCount(0);
    await expect(app.top.getByText('0.00')).toHaveCount(0);
  }
});

test('changed separators show when the page is seen again, without a request', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText(price);
  await app.openModule('dynamicabout');
  await app.run(({ globals }) => {
    Object.assign(globals.generalSettings.separator, { decimal: ',', thousand: '.' });
  });
  const before = await app.requests('40110/');
  await app.goBack();
  await expect(figure(app, 'ticker-last')).toHaveText(/^\d+,\d{2}$/);
  await expect(app.chart).toHaveAccessibleName(/High \d+,\d{2}$/);
  expect(await app.requests('40110/')).toEqual(before);
});

test('old amounts never appear under a new currency, and new ones load when the connection returns', async ({
  app,
}) => {
  await app.open({ device: 'android' });
  await app.openModule('sharegraph');
  await expect(figure(app, 'ticker-last')).toHaveText(price);
  await app.openModule('dynamicabout');
  await app.run(({ globals }) => {
    globals.generalSettings.currency = { isDefault: false, value: 'JPY' };
  });
  await app.raise('online', false);
  await app.goBack();
  await expect(figure(app, 'currency')).toHaveText('Japanese Yen');
  await expect(figure(app, 'ticker-last')).toHaveText('–');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await app.raise('online', true);
  await button(app, 'London').click();
  await expect(figure(app, 'ticker-last')).toHaveText(/^\d,\d{3}$/);
});

test('highs and lows stand in their own rows', async ({ app }) => {
  const text = JSON.stringify({ t52wHigh: 14, t52wLow: 11, t3mHigh: 13, t3mLow: 12 });
  await app.serviceShould({ path: 'performancedata/', text });
  await app.open({ device: 'android' });
  for (const module of ['sharegraph', 'shareinformation']) {
    await app.openModule(module);
    for (const row of [
      /52 Weeks High\s*14\.00/,
      /52 Weeks Low\s*11\.00/,
      /3M High\s*13\.00/,
      /3M Low\s*12\.00/,
    ])
      await expect(app.top).toContainText(row);
  }
});
