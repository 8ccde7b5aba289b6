import { expect, test } from './app';

for (const device of ['iphone', 'android']) {
  test(`a list left open overnight on an ${device} has this morning's release, and keeps its scroll position`, async ({
    app,
    page,
  }) => {
    const title = 'Published overnight';
    let isMorning = false;
    await page.route('**/pressreleases/ae-noorvane/**', async (route) => {
      const response = await route.fetch();
      const releases = (await response.json()) as { Id: number; Title: string }[];
      const [newest] = releases;
      const isFirstPage = /\/0$/.test(new URL(route.request().url()).pathname);
      if (isMorning && isFirstPage && newest) releases.unshift({ ...newest, Id: 999_999, Title: title });
      await route.fulfill({ response, json: releases });
    });
    await app.open({ device, now: '2026-11-04T20:00:00+04:00' });
    await app.openModule('pressreleases');
    const rows = app.top.locator('li');
    await expect(rows.first()).toBeVisible();
    const read = rows.nth(8);
    await read.evaluate((row) => {
      row.setAttribute('data-read', '');
      row.scrollIntoView();
    });
    const top = async () => Math.round((await read.boundingBox())!.y);
    const before = await top();
    const text = await read.innerText();

    isMorning = true;
    await page.clock.fastForward('12:00:00');
    await app.raise('resume');
    await expect(app.top.getByText(title)).toBeAttached();
    const same = app.top.locator('[data-read]');
    expect(await same.innerText()).toBe(text);
    await expect
      .poll(async () => Math.abs(Math.round((await same.boundingBox())!.y) - before))
      .toBeLessThan(3);
  });
}

test('a release opened from a push message is also in the list below', async ({ app, page }) => {
  const first = '/service/api/v1/pressreleases/ae-noorvane/en-gb/9/0';
  const [newest] = (await (await page.request.get(first)).json()) as { Id: number; Title: string }[];
  let isOut = false;
  await page.route(/pressreleases\/ae-noorvane\/en-gb\/\d+\/0$/, async (route) => {
    const response = await route.fetch();
    const releases = (await response.json()) as object[];
    await route.fulfill({ response, json: isOut ? releases : releases.slice(1) });
  });
  await app.open({ device: 'iphone', settings: { common: { pushmodules: ['pressreleases'] } } });
  await app.openModule('pressreleases');
  await app.settled();
  const title = app.top.getByText(newest!.Title);
  await expect(title).toHaveCount(0);
  isOut = true;
  await app.registerForPush();
  const pushData = { module: 'pressreleases', MsgId: '7', Id: String(newest!.Id) };
  await app.raise('push', { text: newest!.Title, foreground: false, data: { pushData } });
  await expect(app.top.getByRole('heading', { name: newest!.Title })).toBeVisible();
  await app.goBack();
  await expect(app.top.locator('li').first()).toContainText(newest!.Title);
});

for (const [module, paths] of [
  ['factsheet', ['chartdata/', 'performancedata/', 'factsheet/', 'dividend/', 'dynamiccontact/']],
  ['keyfinancials', ['en-gb/0', 'en-gb/1', 'Notes/']],
  ['dividend', ['dividend/40110/', 'dividend/history/']],
  ['analystconsensus', ['overview/', 'analystcompany/', 'lastupdated/']],
  ['foreignownership', ['foreignownership/']],
  ['historicalprice', ['historicalprice/annual/']],
] as const) {
  test(`${module}: figures left open overnight are renewed once, and stay when that fails`, async ({
    app,
    page,
  }) => {
    await app.open({ device: 'android', now: '2026-11-04T20:00:00+04:00' });
    await app.openModule(module);
    await app.settled();
    const shown = await app.top.innerText();
    const asked = async () => {
      const before = await app.requests();
      await app.raise('resume');
      await app.settled();
      const since = (await app.requests()).slice(before.length);
      return paths.filter((path) => since.some((line) => line.includes(path)));
    };
    expect(await asked()).toEqual([]);
    await app.serviceShould({ path: '', status: 500 });
    await page.clock.fastForward('12:00:00');
    expect(await asked()).toEqual(paths);
    expect(await app.top.innerText()).toBe(shown);
    await app.serviceShould();
    expect(await asked()).toEqual(paths);
    expect(await asked()).toEqual([]);
  });
}

for (const [module, path] of [
  ['keyfinancials', 'keyfinancials/ae-noorvane/'],
  ['dividend', 'dividend/40110/'],
  ['foreignownership', 'foreignownership/'],
] as const) {
  test(`${module}: figures kept on the device are renewed as soon as there is a connection`, async ({
    app,
  }) => {
    await app.open({ device: 'android' });
    await app.openModule(module);
    await app.settled();
    await app.goBack();
    await app.disconnect();
    await app.openModule(module);
    await app.settled();
    const before = await app.requests(path);
    await app.reconnect();
    await expect.poll(async () => (await app.requests(path)).length).toBeGreaterThan(before.length);
  });
}

test('dividends kept on the device stay in the factsheet when their renewal fails', async ({ app, page }) => {
  await app.open({ device: 'android', now: '2026-11-04T20:00:00+04:00' });
  await app.openModule('factsheet');
  await app.settled();
  await app.goBack();
  await page.clock.fastForward('12:00:00');
  await app.disconnect();
  await app.openModule('factsheet');
  const chart = app.top.locator('factsheet-dividend-per-share').getByRole('img');
  await chart.scrollIntoViewIfNeeded();
  await expect(chart).toHaveAccessibleName(/20\d\d/);
  await app.serviceShould({ path: '', status: 500 });
  const before = (await app.requests('dividend/40110/')).length;
  await app.reconnect();
  await expect.poll(async () => (await app.requests('dividend/40110/')).length).toBeGreaterThan(before);
  await app.settled();
  await expect(chart).toHaveAccessibleName(/20\d\d/);
});

test('texts in the factsheet keep their places when they are renewed', async ({ app, page }) => {
  let [late, edition] = ['address', 'first'];
  await page.route('**/dynamiccontact/*', async (route) => {
    const [name = ''] = /\w+(?=_en)/.exec(route.request().url()) ?? [];
    const text = `${name}, ${edition}`;
    if (name === late) await new Promise((resolve) => setTimeout(resolve, 500));
    await route.fulfill({ body: `<p>${text}</p>` });
  });
  const tabs = [{ sourcename: 'address' }, { sourcename: 'team' }];
  await app.open({
    device: 'android',
    now: '2026-11-04T20:00:00+04:00',
    settings: {
      factsheet: { moduleorder: { 'en-gb': ['contact'] } },
      staticcontent: [{ module: 'dynamiccontact', tabs }],
    },
  });
  await app.openModule('factsheet');
  const texts = app.top.locator('app-company-texts app-markup');
  // In the order in which they have arrived
  await expect(texts).toHaveText(['team, first', 'address, first']);
  [late, edition] = ['team', 'second'];
  await page.clock.fastForward('12:00:00');
  await app.raise('resume');
  await expect(texts).toHaveText(['team, second', 'address, second']);
});

test('share data in the factsheet never have the date of another day, when they or the chart fail to renew', async ({
  app,
  page,
}) => {
  await app.open({ device: 'android', now: '2026-11-04T20:00:00+04:00' });
  await app.openModule('factsheet');
  const date = app.top
    .locator('dynamic-share-performance')
    .getByText(/\d\d\/\d\d\/20\d\d/)
    .first();
  const former = await date.innerText();
  const chart = [{ Instrument: 40110, ChartData: [{ Date: '2099-01-05T00:00:00', Close: 12, Volume: 1 }] }];
  await app.serviceShould(
    { path: 'performancedata/', status: 500 },
    { path: 'chartdata/ae-noorvane', text: JSON.stringify(chart) },
  );
  await page.clock.fastForward('12:00:00');
  await app.raise('resume');
  await expect(app.top.locator('factsheet-charts')).toContainText('05/01/2099');
  await expect(date).toHaveText(former);

  await app.serviceShould({ path: 'chartdata/ae-noorvane', status: 500 });
  await page.clock.fastForward('12:00:00');
  await app.raise('resume');
  await expect(date).toHaveCount(0);
  await expect(app.top.locator('dynamic-share-performance')).toContainText('ISIN');
});

for (const [module, list, rest] of [
  ['report', '/documentlibrary/', { FileName: 'AR_Overnight_2026_ENG.pdf', ETag: '1' }],
  ['media', '/media/ae-noorvane/1/', { Title: 'Overnight', FileName: 'https://files.example/1.mp4' }],
] as const) {
  test(`${module}: entries published overnight appear above the others when the app wakes up`, async ({
    app,
    page,
  }) => {
    let isMorning = false;
    let isFailing = false;
    await page.route(`**${list}**`, async (route) => {
      if (isFailing) return route.fulfill({ status: 500 });
      const response = await route.fetch();
      const entries = (await response.json()) as object[];
      await route.fulfill({
        response,
        json: isMorning ? [{ ...entries[0], ...rest }, ...entries] : entries,
      });
    });
    await app.open({ device: 'iphone', now: '2026-11-04T20:00:00+04:00' });
    await app.openModule(module);
    const entries = app.top.locator('.card-groups li');
    await expect(entries.first()).toBeVisible();
    await entries.first().evaluate((entry) => entry.setAttribute('data-read', ''));
    isMorning = isFailing = true;
    await page.clock.fastForward('12:00:00');
    await app.raise('resume');
    await app.settled();
    await expect(entries.first()).toHaveAttribute('data-read');
    // The service works again when the app resumes the next time
    isFailing = false;
    await app.raise('resume');
    await expect(entries.first()).toContainText('Overnight');
    await expect(entries.nth(1)).toHaveAttribute('data-read');

    // Pulling the page down reloads the list at any age
    isMorning = false;
    await app.settled();
    await app.pullDown();
    await expect(entries.first()).toHaveAttribute('data-read');
  });
}

for (const [module, path] of [
  ['disclosures', 'regulatorydisclosures/'],
  ['report', 'documentlibrary/'],
  ['keyfinancials', 'keyfinancials/'],
] as const) {
  test(`${module}: the device's copy is renewed as soon as there is a connection`, async ({ app }) => {
    await app.open({ device: 'iphone' });
    await app.openModule(module);
    await app.settled();
    await app.goBack();
    await app.raise('online', false);
    await app.openModule(module);
    await app.settled();
    const before = (await app.requests(path)).length;
    expect(before).toBeGreaterThan(0);
    await app.raise('online', true);
    await expect.poll(async () => (await app.requests(path)).length).toBeGreaterThan(before);
  });
}

test('a page fills by itself after a dead line that the phone reports as connected', async ({
  app,
  page,
}) => {
  await app.open({ device: 'iphone', defaults: { common: { requestTimeout: 500 } } });
  await app.settled();
  // Requests are neither answered nor refused
  await page.route('**/service/**', () => {});
  await app.openModule('disclosures');
  await expect(app.top.getByText('Connection failed.')).toBeVisible();
  await page.unroute('**/service/**');
  await expect(app.rowTitles.first()).toBeVisible({ timeout: 15_000 });
});
