import { expect, layla, noah, test, type App } from './app';

/** A Friday, so the latest past day is Thursday, 10 December */
const NOW = '2026-12-11T12:00:00+04:00';

const dateField = (app: App) => app.top.getByRole('button', { name: 'Select Date' });
const years = (app: App) => app.top.locator('app-chart').first().getByRole('img');

/** Chooses a day of the month that the date picker shows */
async function choose(app: App, day: string): Promise<void> {
  await dateField(app).tap();
  await expect(app.page.getByRole('slider', { name: 'month' })).toBeVisible();
  await app.page
    .locator('ion-picker-column.day ion-picker-column-option')
    .getByText(day, { exact: true })
    .click();
  await app.page.getByRole('button', { name: 'Done' }).tap();
}

test('each tab has its own range of days and its own chart, which is cached for 15 minutes', async ({
  app,
}) => {
  await app.open({ device: 'android', now: NOW });
  await app.openModule('historicalprice');
  await expect(dateField(app)).toContainText('10/12/2026');
  await expect(app.top).toContainText('Data starting from: 01/01/2019');
  await expect(years(app)).toHaveAccessibleName(/^United Arab Emirates Dirham: 2019 8.06 – 20\d\d \d+\.\d\d/);
  await app.expectAccessible();

  const answers = await app.hold('historicalprice/annual/');
  await app.top.getByRole('button', { name: 'London' }).tap();
  await expect(years(app)).toHaveAccessibleName('Loading');
  await expect(dateField(app)).toContainText('30/06/2026');
  await expect(app.top).toContainText('Data starting from: 16/10/2018');
  await answers.release();
  await expect(years(app)).toHaveAccessibleName(/^US Dollar: 2018/);
  await app.top.getByRole('button', { name: 'Abu Dhabi' }).tap();
  await expect(years(app)).toHaveAccessibleName(/^United Arab Emirates Dirham: 2019/);
  expect(await app.requests('annual/')).toEqual([
    'GET api/v1/historicalprice/annual/from/40110/20190101',
    'GET api/v1/historicalprice/annual/to/40111/20260630',
  ]);
});

test('a day at the weekend shows the Friday before it, and stays chosen when the user goes back', async ({
  app,
}) => {
  await app.open({ device: 'android', now: NOW });
  await app.openModule('historicalprice');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  const day = app.top.locator('app-hp-detail');
  await expect(day).toContainText('10 December 2026');
  await choose(app, '6');
  await expect(day).toContainText('4 December 2026');
  await expect(day.getByRole('slider')).toHaveAttribute('aria-valuetext', /^\d\d\/12, Open [\d.]+, Close /);
  await expect(day).toContainText(/Close Price\s*\d+\.\d\d\s*United Arab Emirates Dirham/);
  await app.expectAccessible();
  // Raised when a swipe back is given up half-way: the page below enters and is covered again
  await app.page.locator('page-historicalprice').dispatchEvent('ionViewWillEnter');
  await app.goBack();
  await expect(dateField(app)).toContainText('06/12/2026');
});

test('the date picker starts with the first trade, also when its date arrives late', async ({ app }) => {
  await app.open({ device: 'android', now: NOW, settings: { historicalprice: { instruments: [] } } });
  const firstTrades = await app.hold('firsttradedate');
  await app.openModule('historicalprice');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await expect(app.top.locator('app-hp-detail')).toContainText('10 December 2026');
  await firstTrades.release();
  await dateField(app).tap();
  await expect(app.page.locator('ion-picker-column.year ion-picker-column-option').first()).toHaveText(
    '2017',
  );
});

test('a tab with an end date in the future opens on the latest past day', async ({ app }) => {
  const tab = { instrumentid: 40110, name: { 'en-gb': 'Abu Dhabi' }, enddate: '2027-06-30' };
  await app.open({ device: 'android', now: NOW, settings: { historicalprice: { instruments: [tab] } } });
  await app.openModule('historicalprice');
  await expect(dateField(app)).toContainText('10/12/2026');
});

test('a day that waits for the connection shows no spinner', async ({ app }) => {
  await app.open({ device: 'ipad' });
  await app.openModule('historicalprice');
  await expect(app.top.locator('app-hp-detail')).toContainText('Close Price');
  const answer = await app.hold('historicalprice/40111');
  await app.top.getByRole('button', { name: 'London' }).tap();
  const spinner = app.page.locator('ion-loading');
  await expect(spinner).toBeVisible();
  await app.raise('online', false);
  await app.top.getByRole('button', { name: 'Abu Dhabi' }).tap();
  await expect(spinner).toHaveCount(0);
  await answer.release();
  await app.raise('online', true);
  await expect(app.top.locator('app-hp-detail')).toContainText('Noorvane Energy, Abu Dhabi');
});

test('amounts follow the chosen currency, and one that the company has renamed', async ({ app }) => {
  const customcurrency = { source: 'AED', destination: 'fils', rate: 100 };
  await app.open({ device: 'android', now: NOW, settings: { common: { customcurrency } } });
  await app.openModule('historicalprice');
  await expect(years(app)).toHaveAccessibleName(/^fils: 2019 806.00/);
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  const day = app.top.locator('app-hp-detail');
  await expect(day).toContainText(/Close Price\s*1,\d{3}\.\d\d\s*fils/);

  await app.changeGlobals({ generalSettings: { currency: { isDefault: false, value: 'OMR' } } });
  await expect(day).toContainText(/Close Price\s*1\.\d{3}\s*Omani Rial/);
  await app.goBack();
  await expect(years(app)).toHaveAccessibleName(/^Omani Rial: 2019 0.844/);
});

test('an iPad shows the day beside the chart of years, and opens releases there', async ({ app }) => {
  await app.open({ device: 'ipad', now: NOW });
  await app.openModule('historicalprice');
  const day = app.top.locator('app-hp-detail');
  await expect(day).toContainText('10 December 2026');
  const release = day.getByRole('button', { name: 'Investment programme for 2027 approved' });
  await release.tap();
  await expect(day.getByRole('heading', { name: 'Investment programme' })).toBeVisible();
  await expect(day.getByText('Close Price')).toBeHidden();
  await app.expectAccessible();
  await day.getByRole('button', { name: 'Back' }).tap();
  await expect(day.getByText('Close Price')).toBeVisible();
  await expect(release).toBeInViewport();

  // A narrow window shows the chart alone, and the day after a tap on "Show Data"
  await app.page.setViewportSize({ width: 375, height: 700 });
  await app.button('Show Data').tap();
  await release.tap();
  await app.top.locator('ion-back-button').tap();
  await app.button('Show Data').tap();
  await expect(day.getByText('Close Price')).toBeVisible();
  await app.page.setViewportSize({ width: 1024, height: 768 });

  await choose(app, '3');
  await expect(day).toContainText('3 December 2026');
  await expect(day).toContainText(/High\s*12\.57.*Low\s*12\.48/);
  await app.changeGlobals({ generalSettings: { currency: { isDefault: false, value: 'USD' } } });
  await expect(years(app)).toHaveAccessibleName(/^US Dollar/);
  await expect(day).toContainText(/Close Price\s*\d\.\d\d\s*US Dollar/);
  await expect(dateField(app)).toContainText('03/12/2026');
});

test('the watchlist’s prices are those of the trading day on screen, not of a chosen Sunday', async ({
  app,
}) => {
  await app.open({ device: 'android', now: NOW, user: layla });
  await app.openModule('historicalprice');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  const day = app.top.locator('app-hp-detail');
  await expect(day).toContainText('10 December 2026');
  await choose(app, '6');
  await expect(day).toContainText('4 December 2026');
  await app.top.getByRole('button', { name: 'Watchlist' }).tap();
  await expect(app.page.locator('page-hp-watchlist')).toContainText('04/12/2026');
  expect(await app.requests('watchlist/historicalprice/')).toEqual([expect.stringMatching(/\/20261204$/)]);
});

test('the watchlist’s prices open once the list is switched on, and follow the settings', async ({ app }) => {
  // Follows nothing yet
  await app.open({ device: 'android', now: NOW, user: noah });
  await app.openModule('historicalprice');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await app.top.getByRole('button', { name: 'Watchlist' }).tap();
  await app.top.getByRole('switch').tap();
  await app.goBack();
  const list = app.page.locator('page-hp-watchlist');
  await expect(list.getByRole('button', { name: 'NRVG, Noorvane Energy GDR, London' })).toBeVisible();
  await expect(list).toContainText('10/12/2026');
  expect(await app.requests('watchlist/historicalprice/')).toEqual([
    'GET api/v1/watchlist/historicalprice/40110,40111/20261210',
  ]);
  await app.expectAccessible();

  await list.getByText('settings').tap();
  await expect(app.page.locator('ion-modal page-settings')).toBeVisible();
  await app.run(({ globals }) => {
    globals.generalSettings.currency = { isDefault: false, value: 'OMR' };
  });
  await app.goBack();
  await expect(list).toContainText(/Vol\.\D*\d\.\d{3}\s*Omani Rial/);
  await list.getByRole('button', { name: 'Cancel' }).tap();
  await expect(app.top.locator('app-hp-detail')).toContainText(/Close Price\s*1\.\d{3}\s*Omani Rial/);
});

test('a watchlist that fails with the connection loads when it returns', async ({ app }) => {
  await app.open({ device: 'android', now: NOW, user: layla });
  await app.openModule('historicalprice');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await app.serviceShould({ path: 'watchlist/historicalprice/', status: 500 });
  const answers = await app.hold('watchlist/historicalprice/');
  await app.top.getByRole('button', { name: 'Watchlist' }).tap();
  await expect.poll(() => answers.waiting).toBe(1);
  await app.raise('online', false);
  await answers.release();
  const list = app.page.locator('page-hp-watchlist');
  await expect(list).toContainText('No data available');
  await app.serviceShould();
  await app.raise('online', true);
  await expect(list).toContainText('KVT');
});

test('after failed requests both parts of the page say so, and load when the user returns to it', async ({
  app,
}) => {
  await app.open({ device: 'ipad', language: 'ar-ae', now: NOW });
  const withoutYear = JSON.stringify([{ Date: '2026-12-10T00:00:00' }]);
  await app.serviceShould(
    { path: 'historicalprice/annual/', text: withoutYear },
    { path: 'historicalprice/', status: 500 },
  );
  await app.openModule('historicalprice');
  await expect(app.top.locator('app-no-data').first()).toContainText('تعذر الاتصال');
  // The date without data has Western digits
  await expect(app.top.locator('app-hp-detail')).toContainText(/10\u200f?\/12/);
  await app.serviceShould();
  await app.openPage('DisclaimerPage');
  await app.goBack();
  await expect(years(app)).toHaveAccessibleName(/٢٠١٩/);
  await expect(app.top.locator('app-hp-detail')).toContainText('١٠ ديسمبر');
});
