import { expect, test, type App } from './app';

interface Disclosure {
  Title: string;
}

const row = (app: App, name: string | RegExp) => app.top.getByRole('button', { name });

test('disclosures appear by year while the page scrolls, none twice and none missing', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('disclosures');
  await expect(app.rowTitles.first()).toBeVisible();
  await app.expectAccessible();
  const answer = await app.page.request.get('/service/api/v1/regulatorydisclosures/ae-noorvane/en-gb/999/');
  const titles = ((await answer.json()) as Disclosure[]).map(({ Title }) => Title);
  await app.scrollToEnd(app.rowTitles, titles.length);
  expect(await app.rowTitles.allInnerTexts()).toEqual(titles);
});

test('a day with more disclosures than a page doesn’t end the list @tablet', async ({ app, page }) => {
  const notices = Array.from({ length: 180 }, (_, at) => ({
    Title: `Notice ${at}`,
    PublishDate: `2026-03-${at < 5 ? '06' : at < 155 ? '05' : '04'}T08:00:00`,
  }));
  await page.route('**/regulatorydisclosures/**', (route) => {
    const [count, day] = new URL(route.request().url()).pathname.split('/').slice(-2) as [string, string];
    const isWanted = ({ PublishDate }: { PublishDate: string }) =>
      !day || PublishDate.slice(0, 10).replaceAll('-', '') <= day;
    return route.fulfill({ json: notices.filter(isWanted).slice(0, Number(count)) });
  });
  await app.open({ device: app.isTablet ? 'ipad' : 'iphone' });
  await app.openModule('disclosures');
  await app.scrollToEnd(app.rowTitles, notices.length);
  expect(await app.rowTitles.allInnerTexts()).toEqual(notices.map(({ Title }) => Title));
});

test('paging through disclosures by date finds all of them, also several of one day', async ({ request }) => {
  const ask = async (count: number, cursor = '') => {
    const answer = await request.get(
      `/service/api/v1/regulatorydisclosures/ae-noorvane/en-gb/${count}/${cursor}`,
    );
    const rows = (await answer.json()) as (Disclosure & { PublishDate: string })[];
    return rows.map(({ Title, PublishDate }) => `${PublishDate} ${Title}`);
  };
  const all = await ask(999);
  const found = new Set<string>();
  let cursor = '';
  for (let page = 0; page < all.length && found.size < all.length; page++) {
    // More than one day has
    const rows = await ask(9, cursor);
    for (const row of rows) found.add(row);
    cursor = rows.at(-1)!.slice(0, 10).replaceAll('-', '');
  }
  expect([...found]).toEqual(all);
});

test('a disclosure with two documents lets an iPhone choose, and each opens', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('disclosures_FinancialStatements');
  await expect(app.top.getByText('Financials')).toBeVisible();
  await row(app, /Audited financial statements/)
    .first()
    .click();
  await app.page.getByRole('button', { name: 'Cancel' }).click();
  await expect(app.page.locator('ion-action-sheet')).toHaveCount(0);

  // The statements of both years have the same file name, but are different documents
  const viewer = app.documentViewer;
  for (const year of [0, 1]) {
    await row(app, /Audited financial statements/)
      .nth(year)
      .click();
    // The button may appear where the row was tapped, and a double tap opens nothing there
    await app.settled();
    await app.page.getByRole('button', { name: 'financial-statements.pdf' }).click();
    await expect(viewer).toBeVisible();
    await viewer.getByRole('button', { name: 'Back' }).click();
    await expect(viewer).toHaveCount(0);
  }
  expect(await app.requests('.pdf')).toHaveLength(2);
});

test('documents that differ only behind the "?" can be told apart', async ({ app }) => {
  const Links = ['en', 'ar'].map((language) => `https://news.example/notice.ashx?language=${language}`);
  const notice = { Title: 'Results', PublishDate: '2026-03-05T08:00:00', Links };
  await app.serviceShould({ path: 'regulatorydisclosures/', text: JSON.stringify([notice]) });
  await app.open({ device: 'iphone' });
  await app.openModule('disclosures');
  await row(app, /Results/).click();
  for (const language of ['en', 'ar'])
    await expect(app.page.getByRole('button', { name: `notice.ashx?language=${language}` })).toBeVisible();
});

test('an Android phone shares a disclosure, and opens it from the device without a connection', async ({
  app,
}) => {
  await app.open({ device: 'android' });
  await app.openModule('disclosures');
  const holdings = row(app, /Shares held by foreign investors/).first();
  await holdings.click();
  await app.page.getByRole('button', { name: 'Share', exact: true }).click();
  await expect(app.page.getByText(/^Share "Shares held by foreign investors.*" via$/)).toBeVisible();
  await app.page.getByRole('button', { name: 'Twitter' }).click();
  await expect
    .poll(() => app.phoneCalls('twitter'))
    .toEqual([
      {
        text: expect.stringMatching(/^Noorvane Energy - Shares held/) as unknown,
        link: expect.stringMatching(/^http.*foreign-ownership\.pdf$/) as unknown,
      },
    ]);

  const open = async () => {
    await holdings.click();
    await app.page.getByRole('button', { name: 'Open', exact: true }).click();
  };
  // The browser loads the document from the service. The app downloads it once, for offline use.
  for (const times of [1, 2]) {
    await open();
    await expect.poll(() => app.phoneCalls('system browser')).toHaveLength(times);
  }
  expect(await app.requests('.pdf')).toHaveLength(1);
  await app.raise('online', false);
  await open();
  await expect.poll(() => app.phoneCalls('open file')).toHaveLength(1);
});

test('a document downloaded in the background doesn’t open, and the next tap joins the download', async ({
  app,
}) => {
  await app.serviceShould({ path: 'foreign-ownership.pdf', delay: 3000 });
  await app.open({ device: 'android-old' });
  await app.openModule('disclosures');
  const open = async () => {
    await row(app, /Shares held by foreign investors/)
      .first()
      .click();
    await app.page.getByRole('button', { name: 'Open', exact: true }).click();
  };
  await open();
  await app.page.getByRole('button', { name: 'Move to background' }).click();
  await open();
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  await expect.poll(() => app.phoneCalls('open file')).toHaveLength(1);
  expect(await app.requests('.pdf')).toHaveLength(1);
});

test('disclosures of any age are there offline', async ({ app }) => {
  const old = {
    cacheTime: 0,
    data: [{ Title: 'An old notice', PublishDate: '2019-03-05T08:00:00', Links: null }],
  };
  await app.open({ device: 'android', phone: { network: 'none' }, stored: { 'disclosures_en-gb_': old } });
  await app.openModule('disclosures');
  await expect(app.top.getByRole('heading', { name: '2019' })).toBeVisible();
  await expect(row(app, /An old notice\s*05\/03/)).toBeVisible();
});

test('after a failed request the page says so, and pulling it down repeats the request', async ({ app }) => {
  await app.serviceShould({ path: 'regulatorydisclosures/', status: 500 });
  await app.open({ device: 'android' });
  await app.openModule('disclosures');
  const line = app.top.getByText('Connection failed. Please check the connection and try again later');
  await expect(line).toBeVisible();
  await app.expectAccessible();

  await app.serviceShould();
  await line.hover();
  await app.page.mouse.wheel(0, 200);
  await expect(app.rowTitles.first()).toBeVisible();
  await expect(line).toHaveCount(0);
});

test('disclosures of one company open the web page that their text links to', async ({ app }) => {
  const notice = {
    Title: 'Results',
    PublishDate: '2026-03-05T08:00:00',
    Description: '<a href="https://news.example:443/results?a=1&amp;b=2" target="_blank">Read</a>',
    Links: ['https://news.example/results.pdf'],
  };
  await app.page.route('**/company/base.json', async (route) => {
    const answer = await route.fetch();
    await route.fulfill({
      response: answer,
      json: { ...((await answer.json()) as object), companycode: 'ny-FYD' },
    });
  });
  await app.serviceShould({ path: 'regulatorydisclosures/', text: JSON.stringify([notice]) });
  await app.open({ device: 'iphone' });
  await app.openModule('disclosures');
  await row(app, /Results/).click();
  await expect.poll(() => app.phoneCalls('system browser')).toEqual(['https://news.example/results?a=1&b=2']);
});
