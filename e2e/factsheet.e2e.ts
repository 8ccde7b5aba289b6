import { expect, test } from './app';

test('the sections of the factsheet load independently of each other @tablet', async ({ app }) => {
  await app.open();
  const late = await app.hold('/chartdata/');
  await app.openModule('factsheet');
  const page = app.top;
  await expect(page.locator('.factsheet-header-default-title')).toHaveText([
    'Share Chart',
    'NRV',
    'NRVG',
    /^Key Figures \(/,
    'Dividends per Share',
    'Annual Dividend Yield (%)',
    'Contact Us',
  ]);
  await expect(page).toContainText(/Noorvane Energy at a glance[^]*Sustainability[^]*Share Chart/);
  await expect(page).toContainText('Outlook');
  await expect(page).toContainText('Final (United Arab Emirates Dirham)');
  const share = page.locator('dynamic-share-performance .card').first();
  await expect(share).toContainText('Number of Shares (mil)');

  // The date of the share data is part of the chart's response
  await expect(share.locator('.date')).toHaveCount(0);
  await late.release();
  await expect(share.locator('.date')).toHaveText(/^\d\d\/\d\d\/\d{4}$/);
  await expect(page.locator('factsheet-charts')).toContainText('Ordinary Shares (ADX)');
  await expect(page.locator('factsheet-charts')).toContainText('NRVG (LSE)');
  // Both dividend charts use the same response
  expect(await app.requests('/dividend/')).toHaveLength(1);
  await app.expectAccessible();
});

test('a chart is drawn once it comes into sight', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('factsheet');
  await app.settled();
  await expect(app.top.locator('factsheet-charts canvas')).toBeVisible();
  const yields = app.top.locator('factsheet-dividend-yield');
  await expect(yields.locator('canvas')).toHaveCount(0);
  await yields.scrollIntoViewIfNeeded();
  await expect(yields.locator('canvas')).toBeVisible();
});

test('a second visit requests the chart only, and returning from another page nothing', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('factsheet');
  await app.settled();
  await app.goBack();
  const before = (await app.requests()).length;
  await app.openModule('factsheet');
  await app.settled();
  // Leaves out requests of the home page, for push messages and the menu's picture
  const isOfPage = (line: string) => !/nsmessage|menu-images/.test(line);
  const asked = (await app.requests()).slice(before).filter(isOfPage);
  expect(asked).toEqual([expect.stringContaining('chartdata/ae-noorvane/')]);
  await app.openPage('bondgraph');
  await app.goBack();
  await app.settled();
  expect(await app.requests('chartdata/ae-noorvane/')).toHaveLength(2);
  await expect(app.top.locator('factsheet-charts')).toHaveCount(1);
});

test('a failed section of the factsheet leaves the others alone', async ({ app }) => {
  await app.open({ device: 'android', company: 'ae-kvt' });
  const share = { ISIN: 'AEK000308019', tLast: 12, tPrevClose: 10, NumberOfShares: 1e9 };
  await app.serviceShould(
    { path: 'factsheet/', text: 'null' },
    { path: 'performancedata/', text: JSON.stringify([share]) },
  );
  await app.openModule('factsheet');
  await expect(app.top).toContainText('KVT Holding at a glance');
  await expect(app.top.locator('factsheet-charts')).toContainText('Volume');
  await expect(app.top.locator('factsheet-keyfigures')).toContainText('No data available.');
  await expect(app.top.locator('dynamic-share-performance')).toContainText('AEK000308019');
  await expect(app.top.locator('dynamic-share-performance')).toContainText(/Market Cap.*12,000\.00/);
});

const figures = (SerieName: string, Unit: string, ...values: number[]) => ({
  SerieName,
  Unit,
  WorkSheetName: 'Figures',
  DecimalPlaces: 0,
  Data: values.map((Value, at) => ({ Key: `Q${at + 1} 2026`, Value })),
});

test('key figures name units that differ from the title’s, and long names stay beside long figures', async ({
  app,
}, info) => {
  test.skip(info.project.name === 'tablet', 'There is room enough');
  const [year, word] = [[123_456_789, 223_456_789, 323_456_789], 'Telekommunikationsdienstleistungen'];
  const text = JSON.stringify([
    figures('Operating profit', 'KRW million', ...year),
    figures('Capacity', 'MW', 1, 2, 3),
    figures(word, 'KRW million', ...year),
    { ...figures('Sold business', 'MW', 7), Data: [{ Key: 'Q4 2019', Value: 7 }] },
  ]);
  await app.serviceShould({ path: 'v1/factsheet/', text });
  await app.page.setViewportSize({ width: 360, height: 740 });
  await app.open({ device: 'android' });
  await app.openModule('factsheet');
  const table = app.top.locator('factsheet-keyfigures');
  await expect(table).toContainText('Key Figures (KRW million)');
  await expect(table.getByRole('rowheader')).toContainText(['Operating profit', 'Capacity (MW)', word]);
  await expect(table.getByRole('columnheader')).toHaveText(['Q3 2026', 'Q2 2026', 'Q1 2026']);
  // A figure of an older period shows that period
  await expect(table.getByRole('row', { name: /^Sold business/ })).toContainText(/7\s*Q4 2019/);
  const name = table.getByRole('rowheader', { name: 'Operating profit' });
  const oldest = table.getByRole('cell', { name: '123,456,789' }).first();
  const { x } = (await name.boundingBox())!;
  await oldest.scrollIntoViewIfNeeded();
  await expect(oldest).toBeInViewport({ ratio: 0.95 });
  expect((await name.boundingBox())!.x).toBe(x);
  await app.expectAccessible();
});

test('Arabic has its own order of sections', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  await app.openModule('factsheet');
  await expect(app.top).toContainText(/NRVG[^]*نورفان للطاقة في سطور[^]*الأرقام الرئيسية/);
  await expect(app.top.locator('factsheet-charts').getByRole('img')).toHaveAccessibleName(
    / -?[٠-٩]+\.[٠-٩]{2}%/,
  );
});
