import { expect, test, type App } from './app';

const userOf = (userName: string) => ({
  phone: { secure: 'no' },
  stored: {
    user: JSON.stringify({
      access_token: `demo-${Buffer.from(userName).toString('base64url')}`,
      userName,
    }),
  },
});
const layla = userOf('layla.haddad@mail.example');
/** One of the company's own shares is on this watchlist, and indices are switched off */
const omar = userOf('omar.nasser@mail.example');

const tap = (app: App, name: string) => app.top.getByRole('button', { name, exact: true }).first().tap();
const chart = (app: App) => app.top.getByRole('img');
/** What the chart draws, by its words: "NRV, KVT" */
const drawn = async (app: App) =>
  [...((await chart(app).getAttribute('aria-label')) ?? '').matchAll(/(\w+): /g)]
    .map(([, ticker]) => ticker)
    .join(', ');

async function compare(app: App, list: 'Watchlist' | 'Indices'): Promise<void> {
  await expect
    .poll(() => app.run(({ globals }) => globals.profileSettings.watchlist.length))
    .toBeGreaterThan(0);
  await app.openModule('sharegraph');
  await tap(app, list);
  await expect(app.top.getByRole('button', { name: 'Charts' })).toBeVisible();
}

test('lines are added and taken out, the share that was on screen first @tablet', async ({ app }) => {
  await app.open({ device: 'android', ...layla });
  await compare(app, 'Watchlist');
  await expect.poll(() => drawn(app)).toBe('NRV');
  for (const ticker of ['TDWL', 'NRVG', 'KVT', 'QMRA', 'VNDR']) await tap(app, ticker);
  await expect.poll(() => drawn(app)).toBe('NRV, NRVG, KVT, QMRA, TDWL');
  await app.expectAccessible();

  await app.top.getByRole('button', { name: /^QMRA, / }).tap();
  await expect(app.top.locator('.tooltipName-active')).toHaveText(/Qamra/i);
  await tap(app, 'NRV');
  await expect.poll(() => drawn(app)).toBe('NRVG, KVT, QMRA, TDWL');
  expect((await app.requests('chartdata/compare')).at(-1)).toMatch(/\/40111,\d+,\d+,\d+\/\d{8}\/\d{8}$/);

  await tap(app, '1Y');
  await tap(app, 'Compare');
  await tap(app, 'Charts');
  await expect(app.top.getByRole('button', { name: '1Y' })).toHaveAttribute('aria-pressed', 'true');
  await tap(app, 'Close');
  expect(await app.run(({ globals }) => globals.currentModule)).toBe('sharegraph');
});

test('boxes and table read what is missing as a dash, and hardly any move by its direction', async ({
  app,
}) => {
  await app.open({ device: 'iphone', ...omar });
  await compare(app, 'Watchlist');
  await tap(app, 'Compare');
  const box = (ticker: string) => app.top.locator('.item-box').filter({ hasText: ticker });
  await expect(box('RIGL')).toContainText('–');
  await expect(box('RIGL')).toHaveClass('item-box');
  await expect(box('MRSN')).toContainText(/\([+-]?\d+\.\d\d%\)/);
  await app.expectAccessible();
  await tap(app, 'Performance');
  await expect(app.top.getByText(/^[+-]\d+\.\d\d%$/).first()).toBeVisible();
  await expect(app.top.getByText('YTD %').first()).toBeVisible();
  await app.expectAccessible();
});

test('an own share that is on the list is one line', async ({ app }) => {
  await app.open({ device: 'iphone', ...omar });
  await compare(app, 'Watchlist');
  await app.top.getByRole('button', { name: 'NRVG', exact: true }).last().tap();
  await expect.poll(() => drawn(app)).toBe('NRV, NRVG');
  await expect(app.top.locator('.tickers [aria-pressed=true]')).toHaveText(['NRV', 'NRVG', 'NRVG']);
});

test('what comes late belongs to another period, or to a line that is gone', async ({ app }) => {
  await app.open({ device: 'iphone', ...layla });
  await compare(app, 'Watchlist');
  await expect.poll(() => drawn(app)).toBe('NRV');
  const quarter = await chart(app).getAttribute('aria-label');
  const answers = await app.hold('chartdata/compare');
  await tap(app, 'KVT');
  await tap(app, '3Y');
  await expect(chart(app)).toHaveAccessibleName('No data available.');
  await tap(app, 'KVT');
  await expect.poll(() => answers.waiting).toBe(2);
  await answers.release();
  await expect.poll(() => drawn(app)).toBe('NRV');
  expect(await chart(app).getAttribute('aria-label')).not.toBe(quarter);
});

test('in the chart of one day a later line is of the day of the first', async ({ app }) => {
  await app.open({ device: 'iphone', ...layla });
  await compare(app, 'Watchlist');
  await tap(app, '1D');
  await expect(chart(app)).toHaveAccessibleName(/^NRV: \d\d:\d\d/);
  await tap(app, 'KVT');
  await expect
    .poll(async () => (await app.requests('chartdata/compare/1d')).at(-1))
    .toMatch(/1d\/3071\/\d{8}T000000$/);
});

test('indices are compared by the end of their days, without currencies', async ({ app }) => {
  await app.open({ device: 'iphone', ...layla });
  await compare(app, 'Indices');
  await expect(app.top.locator('.periods button')).toHaveText(['3M', '6M', '1Y', '3Y']);
  await tap(app, 'Compare');
  await expect(app.top.getByText('End of day')).toBeVisible();
  await expect(app.top.locator('.item-box').filter({ hasText: 'GU30' })).not.toContainText('AED');
});

test('each tab says that it has no answer, and without a connection all are covered', async ({ app }) => {
  await app.open({ device: 'iphone', ...layla });
  await app.serviceShould({ path: 'compare', status: 500 }, { path: 'performance/', status: 500 });
  await compare(app, 'Watchlist');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  for (const tab of ['Compare', 'Performance']) {
    await tap(app, tab);
    await expect(app.top.getByText(/^Connection failed/).last()).toBeVisible();
  }
  await app.raise('online', false);
  await expect(app.top.locator('.offline-backdrop')).toBeVisible();
  await tap(app, 'Close');
  await expect(app.top.getByRole('button', { name: 'Watchlist' })).toBeDisabled();
});
