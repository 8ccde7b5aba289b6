import { expect, layla, omar, test, type App } from './app';

const tap = (app: App, name: string) => app.top.getByRole('button', { name, exact: true }).first().tap();
/** Tickers of the lines in the chart, from its accessible name: "NRV, KVT" */
const tickersInChart = async (app: App) =>
  [...((await app.chart.getAttribute('aria-label')) ?? '').matchAll(/(\w+): /g)]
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

test('the chart opens without colours and tickers of the company, or with a ticker of digits', async ({
  app,
}) => {
  const own = (instrumentid: number, name: string, ticker: number | null) => ({
    instrumentid,
    name: { 'en-gb': name },
    ticker,
    currencycode: 'AED',
    marketid: 24,
  });
  const instruments = [own(40110, 'Noorvane Energy', null), own(40111, 'Noorvane GDR', 2222)];
  await app.open({
    user: layla,
    settings: { common: { instruments }, sharegraph: { comparechartcolors: null } },
  });
  await compare(app, 'Watchlist');
  await expect(app.button('Noorvane Energy').last()).toHaveAttribute('aria-pressed', 'true');
  await tap(app, '2222');
  await expect.poll(() => tickersInChart(app)).toBe('Energy, 2222');
});

test('the chart starts with the share of the page before, and lines can be added and removed @tablet', async ({
  app,
}) => {
  await app.open({ device: 'android', user: layla });
  await compare(app, 'Watchlist');
  await expect.poll(() => tickersInChart(app)).toBe('NRV');
  for (const ticker of ['TDWL', 'NRVG', 'KVT', 'QMRA']) await tap(app, ticker);
  await expect.poll(() => tickersInChart(app)).toBe('NRV, NRVG, KVT, QMRA, TDWL');
  await expect(app.top.getByRole('button', { name: 'VNDR' })).toBeDisabled();
  await app.expectAccessible();

  await app.top.getByRole('button', { name: /^QMRA, / }).tap();
  await expect(app.top.locator('.tooltipName-active')).toHaveText(/Qamra/i);
  await tap(app, 'NRV');
  await expect.poll(() => tickersInChart(app)).toBe('NRVG, KVT, QMRA, TDWL');
  expect((await app.requests('chartdata/compare')).at(-1)).toMatch(/\/40111,\d+,\d+,\d+\/\d{8}\/\d{8}$/);

  await tap(app, '1Y');
  await tap(app, 'Compare');
  await tap(app, 'Charts');
  await expect(app.top.getByRole('button', { name: '1Y' })).toHaveAttribute('aria-pressed', 'true');
  await tap(app, 'Cancel');
  await expect.poll(() => app.run(({ globals }) => globals.currentModule)).toBe('sharegraph');
});

test('missing figures are dashes, and tiny changes have the colour of their direction', async ({ app }) => {
  const boxes = [
    [
      { InstrumentId: 40110, Price: 1234.5, ChangePro: 0.004, Currency: 'AED' },
      'NRV1,234.50(+0.00%)AED',
      'item-box up',
    ],
    [
      { Ticker: ' YEN ', Price: 1234.56, ChangePro: 0.4, Currency: 'JPY' },
      'YEN1,235(+0.40%)JPY',
      'item-box up',
    ],
    [
      { Ticker: 'RIAL', Price: 0.5, ChangePro: -0.004, Currency: 'OMR' },
      'RIAL0.500(-0.004%)OMR',
      'down item-box',
    ],
    [
      { Ticker: 'REST', Price: 5, ChangePro: 0, Currency: 'AED' },
      'REST5.00(0.00%)AED',
      'item-box neutral up',
    ],
    [{ Ticker: 'GONE', Price: null, Currency: 'AED' }, 'GONE––AED', 'item-box'],
  ] as const;
  const rows = boxes.map(([row], at) => ({ InstrumentId: at + 1, ...row }));
  const table = [{ InstrumentId: 1, Ticker: 'ONE', Change3M: 1234.5, Change52W: -0.004, ChangeYTD: null }];
  await app.serviceShould(
    { path: 'watchlist/compare', text: JSON.stringify(rows) },
    { path: 'watchlist/performance', text: JSON.stringify(table) },
  );
  await app.open({ device: 'iphone', user: layla });
  await compare(app, 'Watchlist');
  await tap(app, 'Compare');
  await expect(app.top.locator('.item-box')).toHaveCount(boxes.length);
  const shown = await app.top.locator('.item-box').evaluateAll((all) =>
    all.map((box) => {
      for (const name of box.querySelectorAll('.tooltipName')) name.remove();
      return [box.textContent.replace(/\s/g, ''), [...box.classList].sort().join(' ')];
    }),
  );
  expect(shown).toEqual(boxes.map(([, text, look]) => [text, look]));
  await app.expectAccessible();

  await tap(app, 'Performance');
  const cells = app.top.getByRole('row', { name: /^ONE/ }).getByRole('cell');
  await expect(cells).toHaveText(['+1,234.50%', '-0.00%', '–']);
  await expect(cells.last()).not.toHaveClass(/-bg/);
  await app.expectAccessible();
});

test('long names and figures stay inside their box, their column and the screen', async ({ app }) => {
  const Name =
    'The National Company for Petrochemical and Fertiliser Industries (Public Joint Stock Company)';
  const row = { InstrumentId: 1, Ticker: 'PETROCHEMICAL.ABU-DHABI', Name, Currency: 'AED' };
  const figures = { Price: 12345678.9, ChangePro: 12.5, Change3M: 12.5, Change52W: -12.5, ChangeYTD: 0 };
  const text = JSON.stringify([{ ...row, ...figures }]);
  await app.serviceShould({ path: 'watchlist/compare', text }, { path: 'watchlist/performance', text });
  await app.open({ device: 'android', user: layla });
  await app.page.setViewportSize({ width: 360, height: 640 });
  await compare(app, 'Watchlist');
  const right = async (selector: string) => {
    const box = await app.top.locator(selector).last().boundingBox();
    return box!.x + box!.width;
  };
  await tap(app, 'Compare');
  expect(await right('.price')).toBeLessThan(await right('.item-box'));
  await tap(app, 'Performance');
  expect(await right('#performance-div-content .change')).toBeLessThanOrEqual(344);
  await app.top.getByRole('button', { name: /^PETRO/ }).tap();
  expect(await right('.tooltipName-active bdi')).toBeLessThanOrEqual(360);
});

test('a share of the company that is also on the watchlist is one line in the chart', async ({ app }) => {
  await app.open({ device: 'iphone', user: omar });
  await compare(app, 'Watchlist');
  await app.top.getByRole('button', { name: 'NRVG', exact: true }).last().tap();
  await expect.poll(() => tickersInChart(app)).toBe('NRV, NRVG');
  await expect(app.top.locator('.tickers [aria-pressed=true]')).toHaveText(['NRV', 'NRVG', 'NRVG']);
});

test('late responses for another period or a removed line are ignored', async ({ app }) => {
  await app.open({ device: 'iphone', user: layla });
  await compare(app, 'Watchlist');
  await expect.poll(() => tickersInChart(app)).toBe('NRV');
  const quarter = await app.chart.getAttribute('aria-label');
  const answers = await app.hold('chartdata/compare');
  await tap(app, 'KVT');
  await tap(app, '3Y');
  await expect(app.chart).toHaveAccessibleName('Loading');
  await tap(app, 'KVT');
  await expect.poll(() => answers.waiting).toBe(2);
  await answers.release();
  await expect.poll(() => tickersInChart(app)).toBe('NRV');
  expect(await app.chart.getAttribute('aria-label')).not.toBe(quarter);
});

test('the one-day chart shows the same day for all shares, also when a market traded earlier', async ({
  app,
}) => {
  const prices = (day: string) => [10, 11].map((hour) => ({ Date: `${day}T${hour}:00:00`, Close: hour }));
  const answer = [
    { InstrumentId: 40110, Data: prices('2026-03-05') },
    { InstrumentId: 3071, Data: prices('2026-03-04') },
  ];
  await app.serviceShould({ path: 'compare/1d/40110,3071', text: JSON.stringify(answer) });
  await app.open({ device: 'iphone', user: layla });
  await compare(app, 'Watchlist');
  await tap(app, 'KVT');
  await tap(app, '1D');
  await expect(app.chart).toHaveAccessibleName(/^NRV: 10:00 0\.00 % – 11:00 10\.00 %/);
  await tap(app, 'TDWL');
  await expect
    .poll(async () => (await app.requests('chartdata/compare/1d')).map((line) => line.split('1d/')[1]))
    .toEqual(['40110,3071', '3071/20260305T000000', '700700/20260305T000000']);
});

test('indices are compared by end-of-day values, without currencies', async ({ app }) => {
  await app.open({ device: 'iphone', user: layla });
  await compare(app, 'Indices');
  await expect(app.top.locator('.periods button')).toHaveText(['3M', '6M', '1Y', '3Y']);
  await tap(app, 'Compare');
  await expect(app.top.getByText('End of day')).toBeVisible();
  await expect(app.top.locator('.item-box').filter({ hasText: 'GU30' })).not.toContainText('AED');
});

test('each tab reports its failed request, and offline the page is covered', async ({ app }) => {
  await app.open({ device: 'iphone', user: layla });
  await app.serviceShould({ path: 'compare', status: 500 }, { path: 'performance/', status: 500 });
  await compare(app, 'Watchlist');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  for (const tab of ['Compare', 'Performance']) {
    await tap(app, tab);
    await expect(app.top.getByText(/^Connection failed/).last()).toBeVisible();
  }
  await app.raise('online', false);
  await expect(app.top.locator('.offline-backdrop')).toBeVisible();
  await tap(app, 'Cancel');
  await expect(app.top.getByRole('button', { name: 'Watchlist' })).toBeDisabled();
});

test('requests that fail with the connection are repeated when it returns', async ({ app }) => {
  await app.open({ device: 'iphone', user: layla });
  await app.serviceShould({ path: 'compare', status: 500 });
  const answers = await app.hold('compare/');
  await compare(app, 'Watchlist');
  await tap(app, 'Compare');
  await expect.poll(() => answers.waiting).toBe(2);
  await app.raise('online', false);
  await answers.release();
  await app.serviceShould();
  await app.raise('online', true);
  await expect(app.top.locator('.item-box').first()).toBeVisible();
  await tap(app, 'Charts');
  await expect.poll(() => tickersInChart(app)).toBe('NRV');
});

test('the comparison opens once the user has signed in and switched the list on', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('sharegraph');
  await tap(app, 'Indices');
  for (const step of ['next', 'next', 'Log In'])
    await app.page.locator('wi-introduction-page').getByRole('button', { name: step }).tap();
  await app.signIn();
  const toggle = app.top.getByRole('switch', { name: 'Enable Indices' });
  await expect(toggle).toBeChecked();
  await toggle.tap();
  await app.goBack();

  await tap(app, 'Indices');
  await expect(toggle).not.toBeChecked();
  await toggle.tap();
  await app.goBack();
  await expect.poll(() => tickersInChart(app)).toBe('NRV');
  await expect(app.top.getByRole('button', { name: 'WUT' })).toBeVisible();
  await tap(app, 'Cancel');
  await app.openPage('DisclaimerPage');
  await app.goBack();
  await expect(app.page.locator('compare-tab')).toHaveCount(0);
});

test('after a sign-in the comparison waits for the lists, if the user is back before them', async ({
  app,
}) => {
  await app.open({ device: 'iphone' });
  await app.openModule('sharegraph');
  await tap(app, 'Watchlist');
  for (const step of ['next', 'next', 'Log In'])
    await app.page.locator('wi-introduction-page').getByRole('button', { name: step }).tap();
  const lists = await app.hold('profile/settings');
  await app.signIn();
  await expect(app.page.locator('page-setting-signin')).toHaveCount(0);
  await app.goBack();
  await app.settled();
  expect(lists.waiting).toBe(1);
  await lists.release();
  await expect(app.top.getByRole('button', { name: 'KVT' })).toBeVisible();
});

test('with the walkthrough on, a button opens the list, and the comparison starts afresh on return', async ({
  app,
}) => {
  await app.open({ device: 'android', user: layla });
  // Waits for the end of the first-run screens, which depend on the same field
  await app.settled();
  await app.run(({ globals }) => void (globals.showWalkthrough = true));
  await compare(app, 'Watchlist');
  await tap(app, 'KVT');
  await tap(app, 'Performance');
  await tap(app, 'Settings');
  await expect(app.top.getByRole('switch')).toBeChecked();
  await app.run(({ globals }) => void globals.profileSettings.watchlist.splice(1));
  await app.goBack();
  await expect.poll(() => tickersInChart(app)).toBe('NRV');
  await expect(app.top.locator('.tickers button')).toHaveText(['NRV', 'NRVG', 'KVT']);
  await app.expectAccessible();
});
