import { expect, test, type App } from './app';

const charts = (app: App) => app.top.locator('app-ticker-chart [role=img]');
const asked = (app: App) => app.requests('chartdata/');

test('a tablet shows the one-day chart of the visible share, and a phone requests none @tablet', async ({
  app,
}) => {
  await app.open();
  await expect(app.homePrice).toHaveText(/^\d/);
  if (!app.isTablet) {
    await expect(app.top.getByText('Disclaimer')).toBeVisible();
    await expect(charts(app)).toHaveCount(0);
    return expect(await asked(app)).toEqual([]);
  }
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d\d:\d\d [\d.]+( – |$)/);
  expect(await asked(app)).toEqual(['GET api/v1/chartdata/1d/40110']);

  await app.top.locator('app-slides .track').evaluate((track) => track.scrollTo({ left: track.clientWidth }));
  await expect(charts(app).nth(1)).toHaveAccessibleName(/^Price: \d\d:\d\d [\d.]+( – |$)/);
  expect((await asked(app)).at(-1)).toBe('GET api/v1/chartdata/1d/40111');
  await app.top
    .locator('app-ticker-chart .finger')
    .nth(1)
    .click({ position: { x: 300, y: 60 } });
  await expect(app.top.locator('.bubble')).toHaveText(/^\d\d\/\d\d\/20\d\d \d\d:\d\d\s*Price\s*[\d.]+$/);
  await app.expectAccessible();
});

test('a company can have a chart of one month instead', async ({ app }) => {
  await app.open({ device: 'ipad', settings: { home: { graphperiod: '1m' } } });
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d\d\/\d\d\/20\d\d /);
  expect(await asked(app)).toEqual([expect.stringMatching(/chartdata\/40110\/\d{8}\/\d{8}$/)]);
});

test('the dates of the chart have the company’s own form', async ({ app }) => {
  const dateFormatMask = { 'en-gb': { shortDateFormat: 'yyyy.mm.dd' } };
  await app.open({ device: 'ipad', settings: { dateFormatMask } });
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d/);
  await app.top
    .locator('app-ticker-chart .finger')
    .first()
    .click({ position: { x: 300, y: 60 } });
  await expect(app.top.locator('.bubble')).toHaveText(/^20\d\d\.\d\d\.\d\d \d\d:\d\d/);
});

test('the chart has the currency of the price above it, or is empty', async ({ app }) => {
  const yen = { generalSettings: { currency: { isDefault: false, value: 'JPY' } } };
  await app.open({ device: 'ipad' });
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d\d:\d\d \d+\.\d\d( – |$)/);
  await app.settled();

  // Prices in yen fail, so the old prices stay. A chart loaded now would be in yen, so none is requested.
  await app.serviceShould(
    { path: 'ticker/ae-noorvane/JPY', status: 503 },
    { path: 'chartdata', status: 503 },
  );
  await app.changeGlobals(yen);
  await expect.poll(() => app.requests('ticker/ae-noorvane/JPY')).toHaveLength(3);
  await app.settled();
  const before = await asked(app);
  await app.top.locator('app-slides .track').evaluate((track) => track.scrollTo({ left: track.clientWidth }));
  await app.settled();
  expect(await asked(app)).toEqual(before);

  // Prices in yen load, but their charts fail
  await app.top.locator('app-slides .track').evaluate((track) => track.scrollTo({ left: 0 }));
  await app.serviceShould({ path: 'chartdata', status: 503 });
  await app.raise('online', true);
  await expect(app.homePrice).toHaveText(/^\d{3}$/);
  await expect(charts(app).first()).toHaveAccessibleName('No data available.');

  await app.serviceShould();
  await app.openPage('DisclaimerPage');
  await app.goBack();
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d\d:\d\d \d{3}( – |$)/);
});

test('a new day’s price never stands above the chart of a former day', async ({ app, page }) => {
  await app.open({ device: 'ipad', now: '2026-11-04T14:00:00+04:00' });
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d/);
  const row = { InstrumentId: 40110, Last: 12.3, PrevClose: 12, Date: '2099-01-05T10:00:00' };
  await app.serviceShould(
    { path: 'ticker/', text: JSON.stringify([row]) },
    { path: 'chartdata', status: 503 },
  );
  await page.clock.fastForward('24:00:00');
  await app.raise('resume');
  await expect(charts(app).first()).toHaveAccessibleName('No data available.');
  await app.serviceShould({ path: 'ticker/', text: JSON.stringify([row]) });
  await app.raise('resume');
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d/);
});

test('after a failed request, the next day’s chart doesn’t count as empty while it loads', async ({
  app,
  page,
}) => {
  await app.open({ device: 'ipad', now: '2026-11-04T14:00:00+04:00' });
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d/);
  await app.serviceShould({ path: 'chartdata', status: 503 });
  await page.clock.fastForward('00:10:00');
  await app.raise('resume');
  await expect.poll(async () => (await asked(app)).length).toBeGreaterThan(1);
  await app.settled();

  const row = { InstrumentId: 40110, Last: 12.3, PrevClose: 12, Date: '2099-01-05T10:00:00' };
  await app.serviceShould({ path: 'ticker/', text: JSON.stringify([row]) });
  const chart = await app.hold('chartdata');
  await page.clock.fastForward('24:00:00');
  await app.raise('resume');
  await expect(app.homePrice).toHaveText('12.30');
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d/);
  await chart.release();
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d/);
});

test('arrow keys show the values of a chart, as a finger does', async ({ app }) => {
  await app.open({ device: 'ipad' });
  await app.openModule('sharegraph');
  const chart = app.top.getByRole('slider', { name: 'Price' });
  await chart.press('End');
  const latest = await chart.getAttribute('aria-valuetext');
  expect(latest).toMatch(/^\d\d\/\d\d\/\d{4}.*, Price [\d.]+/);
  await chart.press('ArrowLeft');
  await expect(chart).not.toHaveAttribute('aria-valuetext', latest!);
  const bubble = app.top.locator('.bubble');
  await expect(bubble).toBeVisible();
  await app.expectAccessible();
  // A tap reads the value at its own place, and the keys go on from there
  const before = await chart.inputValue();
  await app.top.locator('.finger').tap({ position: { x: 60, y: 60 } });
  await expect(chart).not.toHaveValue(before);
  await expect(chart).toBeFocused();
  const tapped = Number(await chart.inputValue());
  expect(tapped).toBeGreaterThan(0);
  await expect(bubble).toContainText((await chart.getAttribute('aria-valuetext'))!.split(',')[0]!);
  await chart.press('ArrowLeft');
  await expect(chart).toHaveValue(String(tapped - 1));
  await chart.press('Tab');
  await expect(bubble).toHaveCount(0);
});

test('a screen reader moves along a chart, where a week of a single day has that day’s price', async ({
  app,
}) => {
  // From a Friday to a Monday
  const days = Array.from({ length: 88 }, (_, day) => new Date(Date.UTC(2025, 11, 12 + day)))
    .filter((day) => day.getUTCDay() % 6 > 0)
    .map((day) => ({ Date: day.toISOString().slice(0, 10), Close: 12, Volume: 1000 }));
  await app.serviceShould({ path: 'chartdata/40110/', text: JSON.stringify(days) });
  await app.open({ device: 'android', now: '2026-03-10T12:00:00+04:00' });
  await app.openModule('sharegraph');
  const chart = app.top.getByRole('slider', { name: 'Price' });
  await expect(chart).toHaveAttribute('aria-valuetext', '09/03/2026, Price 12.00, Vol. 1,000');
  // Without the focus, as Android's screen reader does
  const moveTo = (value: string) =>
    chart.evaluate((input: HTMLInputElement, to) => {
      input.value = to;
      input.dispatchEvent(new Event('input', { bubbles: true }));
    }, value);
  await moveTo('1');
  await expect(chart).toHaveAttribute('aria-valuetext', '15/12/2025, Avg. Price 12.00, Weekly Vol. 5,000');
  await expect(app.top.locator('.bubble')).toContainText('15/12/2025');
  await moveTo('0');
  await expect(chart).toHaveAttribute('aria-valuetext', '12/12/2025, Price 12.00, Vol. 1,000');
  // Another period has other columns, and begins with its latest value
  await app.top.getByRole('button', { name: '1D' }).tap();
  await expect(chart).toHaveAttribute('aria-valuetext', /\d\d:\d\d, Price/);
  await expect(chart).toHaveJSProperty('value', await chart.getAttribute('max'));
});
