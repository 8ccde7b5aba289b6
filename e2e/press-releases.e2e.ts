import { readFile } from 'node:fs/promises';
import { currentTime } from '../demo-service/clock';
import { expect, test, type App } from './app';

interface Row {
  Id: number;
  Title: string;
  prLink?: string;
}

/** All releases of the service, newest first */
async function allReleases(app: App): Promise<Row[]> {
  const answer = await app.page.request.get('/service/api/v1/pressreleases/ae-noorvane/en-gb/999/0');
  return (await answer.json()) as Row[];
}

const openList = async (app: App, module = 'pressreleases') => {
  await app.openModule(module);
  await expect(app.rowTitles.first()).toBeVisible();
};

/** What the service does when it is asked for the text of any release. The newest one may come from a news feed. */
const forTexts = (change: { text?: string; status?: number }) =>
  ['v1/pressreleases/1', 'v1/pressreleases/2', 'newsfeed/'].map((path) => ({ path, ...change }));

/** Title of a release with a table, a picture, scripts and two attachments */
const results = /^(Full|Half)-year results/;
const banner = 'No internet connection';

for (const device of ['android', 'ipad']) {
  test(`all releases appear while an ${device} scrolls, none twice and none missing`, async ({ app }) => {
    await app.open({ device });
    await openList(app);
    await app.expectAccessible();

    const titles = (await allReleases(app)).map(({ Title }) => Title);
    await app.scrollToEnd(app.rowTitles, titles.length);
    expect(await app.rowTitles.allInnerTexts()).toEqual(titles);
    // One request for the first three pages, one for the rest
    expect((await app.requests('pressreleases/ae-noorvane/')).length).toBeLessThanOrEqual(4);
  });
}

test('an iPad shows the first release beside the list, and each that is tapped', async ({ app }) => {
  await app.open({ device: 'ipad', language: 'ar-ae' });
  await openList(app);
  const title = app.top.locator('app-pr-detail .title');
  const [first, second] = [app.rowTitles.first(), app.rowTitles.nth(1)];
  await expect(title).toHaveText(await first.innerText());
  await second.click();
  await expect(title).toHaveText(await second.innerText());
  await app.expectAccessible();

  // The late text of the first release doesn't replace the second
  await app.serviceShould({
    path: `pressreleases/${(await allReleases(app))[0]!.Id + 1_000_000}`,
    delay: 1500,
  });
  await first.click();
  await second.click();
  await app.page.waitForTimeout(1800);
  await expect(title).toHaveText(await second.innerText());
  await expect(app.page.locator('ion-loading')).toHaveCount(0);

  await app.top.getByRole('searchbox').fill('لا شيء من هذا');
  await app.page.keyboard.press('Enter');
  await expect(app.top.getByText('لا توجد بيانات متاحة.')).toBeVisible();
  await expect(title).toBeHidden();
});

test('a release beside the list is corrected overnight, and replaced once it is withdrawn', async ({
  app,
  page,
}) => {
  const [first, second] = (await allReleases(app)) as [Row, Row];
  let isCorrected = false;
  let isWithdrawn = false;
  await page.route(/pressreleases\/ae-noorvane\//, async (route) => {
    const list = (await (await route.fetch()).json()) as Row[];
    const Title = isCorrected ? 'Corrected title' : second.Title;
    const now = list.map((row) => (row.Id === second.Id ? { ...row, Title } : row));
    await route.fulfill({ json: now.filter(({ Id }) => !isWithdrawn || Id !== second.Id) });
  });
  await app.open({ device: 'ipad', now: currentTime() });
  await openList(app);
  await app.rowTitles.nth(1).click();
  const detail = app.top.locator('app-pr-detail');
  const text = detail.locator('app-markup');
  await expect(text).toBeVisible();
  const former = await text.innerText();
  const nextDay = async () => {
    await app.settled();
    await page.clock.fastForward('24:00:00');
    await app.raise('resume');
  };

  await app.serviceShould(...forTexts({ status: 500 }));
  await nextDay();
  await app.settled();
  await expect(text).toHaveText(former, { useInnerText: true });
  isCorrected = true;
  await app.serviceShould(...forTexts({ text: '{"Message":"<p>Corrected text</p>"}' }));
  await nextDay();
  await expect(text).toHaveText('Corrected text');
  await expect(detail.locator('.title')).toHaveText('Corrected title');

  isWithdrawn = true;
  await nextDay();
  await expect(detail.locator('.title')).toHaveText(first.Title);
});

test('Spanish months are in lower case', async ({ app }) => {
  await app.open({ language: 'es-es' });
  await openList(app);
  await expect(app.top.getByRole('heading', { level: 2 }).first()).toHaveText(/^[a-z]+ (de )?\d{4}$/);
});

test('a release keeps its formatting, and its scripts don’t run', async ({ app }) => {
  await app.open({ device: 'android' });
  await openList(app);
  await app.row(results).click();
  await expect(app.top.getByRole('heading', { name: results })).toBeVisible();
  await expect(app.top.getByRole('table')).toContainText('Net profit');
  await expect(app.top.locator('thead')).toHaveCSS('background-color', 'rgb(11, 60, 73)');
  const picture = app.top.locator('app-markup img');
  await expect
    .poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBeGreaterThan(0);
  expect(await app.page.evaluate(() => 'releaseRan' in window)).toBe(false);
  await expect(app.top.getByText(/NRV [+-]?\d/)).toBeVisible();
  await app.expectAccessible();
});

test('a release can neither run scripts nor restyle the app, however it tries', async ({ app }) => {
  // WebKit refuses long lists of selectors. This one begins with the class that the app gives to a text.
  await app.page.addInitScript(() => {
    const rule = Object.getOwnPropertyDescriptor(CSSStyleRule.prototype, 'selectorText')!;
    const set = function (this: CSSStyleRule, selectors: string) {
      if (selectors.length < 1500) rule.set!.call(this, selectors);
    };
    Object.defineProperty(CSSStyleRule.prototype, 'selectorText', { ...rule, set });
  });
  const endless = Array.from(
    { length: 30 },
    (_, index) => `<style>.text-${index} b, ${'b, '.repeat(200)} ion-header { display: none }</style>`,
  );
  const Message = String.raw`${endless.join('')}
    <style>@namespace svg url(http://www.w3.org/2000/svg); .a\"b, ion-header, .c\"d { display: none }</style>
    <p title="<table><img src=x onerror='window.hasRun = true'>" style="height: 80px">In its own colour</p>
    <div style="position: fixed; inset: 0 0 auto; height: 80px; z-index: 99999">Above the header</div>
    <style><!-- h2, p { color: rgb(1, 2, 3) } } } ion-header { display: none } --></style>
    <style>@scope (body) { + * { display: none } } @keyframes placeholder-breathes { to { scale: 99 } }</style>
    <style>p { body:has(&) ion-header { display: none } } @property --color-accent { syntax: "*"; inherits: false }</style>
    <a href="#links">Further links</a><div style="height: 200vh"></div><h2 id="links">Links</h2>
    <a href="www.noorvane.example/results">Results on our site</a>
    <math><mtext href="https://www.noorvane.example/formula">Formula</mtext></math>`;
  const OwnShares1DChange = [{ Ticker: 'NRV', ChangePro: 1.2 }];
  await app.serviceShould(...forTexts({ text: JSON.stringify({ Message, OwnShares1DChange }) }));
  await app.open({ device: 'android' });
  await openList(app);
  await app.rowTitles.first().click();
  await expect(app.top.getByText('In its own colour')).toHaveCSS('color', 'rgb(1, 2, 3)');
  await expect(app.top.locator('app-pr-detail .title')).not.toHaveCSS('color', 'rgb(1, 2, 3)');
  await expect(app.top.locator('ion-header')).toBeVisible();
  await expect(app.top.getByText(/NRV [+-]?\d/)).toBeVisible();
  const animation = await app.page.evaluate(() => {
    const loading = document.body.appendChild(document.createElement('div'));
    loading.className = 'placeholder';
    const frames = loading.getAnimations().map(({ effect }) => (effect as KeyframeEffect).getKeyframes());
    loading.remove();
    return JSON.stringify(frames);
  });
  expect(animation).toContain('background');
  expect(animation).not.toContain('scale');
  await app.top.getByRole('link', { name: 'Further links' }).click();
  await expect(app.top.getByRole('heading', { name: 'Links' })).toBeInViewport();
  await app.top.getByRole('link', { name: 'Results on our site' }).click();
  // iPhones follow links in formulas too, which would replace the app
  await app.top.getByText('Formula').click();
  const pages = ['https://www.noorvane.example/results', 'https://www.noorvane.example/formula'];
  expect(await app.phoneCalls('system browser')).toEqual(pages);
  expect(await app.page.evaluate(() => 'hasRun' in window)).toBe(false);
  // The content security policy also blocks scripts that were not removed from a text
  await app.page.evaluate(() => {
    document.body.insertAdjacentHTML('beforeend', '<img src="x" onerror="window.hasRun = true">');
  });
  await app.settled();
  expect(await app.page.evaluate(() => 'hasRun' in window)).toBe(false);
  await app.top.locator('ion-back-button').tap();
  await expect(app.rowTitles.first()).toBeVisible();
});

test('a release keeps its text direction and the shape of its pictures, and links without a host work', async ({
  app,
}) => {
  const Message = `<p>الأرباح ارتفعت.</p><img src="/files/line.png" width="900" height="9"><img src="/files/line.png" width="100%" height="3">
    <a href="/media/results.pdf">النتائج</a>`;
  await app.serviceShould(...forTexts({ text: JSON.stringify({ Message }) }));
  const line = await readFile('companies/showcase/icon.png');
  await app.page.route('**/files/line.png', (route) => route.fulfill({ body: line }));
  await app.open({ device: 'iphone' });
  await openList(app);
  await app.rowTitles.first().click();
  await expect(app.top.getByText('الأرباح ارتفعت.')).toHaveCSS('direction', 'rtl');
  const lines = app.top.locator('app-markup img');
  const size = () => lines.first().boundingBox();
  await expect.poll(async () => (await size())!.width / (await size())!.height).toBeCloseTo(100, 0);
  await expect(lines.last()).toHaveCSS('height', '3px');
  await app.top.getByRole('link', { name: 'النتائج' }).click();
  const address = new URL('/media/results.pdf', app.page.url()).href;
  expect(await app.phoneCalls('system browser')).toEqual([address]);
});

test('a wide table keeps its figures aligned, and fades where it is cut off', async ({ app }) => {
  const Message = `<p>الأرباح ارتفعت.</p><table width="900"><tr align="left">${'<th>4,203</th><td>3,836</td><td align="right">-9.6%</td>'.repeat(4)}</tr></table>`;
  await app.serviceShould(...forTexts({ text: JSON.stringify({ Message }) }));
  await app.open({ device: 'android', language: 'ar-ae' });
  await openList(app);
  await app.rowTitles.first().click();
  const table = app.top.locator('app-markup .wide');
  await expect(table).toHaveCSS('mask-image', /gradient/);
  for (const [index, side] of [/left/, /left/, /right/].entries())
    await expect(table.locator('th, td').nth(index)).toHaveCSS('text-align', side);
  const fading = () =>
    table.evaluate(({ style }) => ['--left', '--right'].map((side) => style.getPropertyValue(side)));
  await expect.poll(fading).toEqual(['32px', '0px']);
  await table.evaluate((frame) => frame.scrollTo({ left: -frame.scrollWidth }));
  await expect.poll(fading).toEqual(['0px', '32px']);
});

test('a release keeps its layout where all of it can be read, and else stands in one column', async ({
  app,
}) => {
  const line =
    '<i>Revenue</i> rose to AED 4,203 million in the third quarter, 9.6 per cent more than before.';
  const picture = `<img src="data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' width='320' height='90'/>">`;
  const dated = (indent: string) =>
    `<p style="margin-left:${indent}"><b style="float:left;margin-left:-${indent}">August</b>${line}</p>`;
  await app.open({ device: 'iphone' });
  await openList(app);
  const text = app.top.locator('app-markup');
  const word = (name: string) => text.getByText(name, { exact: true }).first();
  const boxOf = async (name: string) => (await word(name).boundingBox())!;
  const indent = async () => Math.round((await boxOf('Revenue')).x - (await boxOf('August')).x);
  const show = async (Message: string) => {
    await app.serviceShould(...forTexts({ text: JSON.stringify({ Message }) }));
    await app.rowTitles.first().click();
    await expect(text).toBeVisible();
  };
  await show(dated('90px'));
  expect(await indent()).toBe(90);

  for (const [Message, hidden] of [
    [`<p style="text-indent:-60px !important"><b>Outlook</b> ${line}</p>`, 'Outlook'],
    [
      `<style>b{position:absolute!important;left:0;top:0}</style><div style="position:relative">${line}<b>Profit</b></div>`,
      'Revenue',
    ],
    [`<div style="columns:4">${line}<p>4,203,118,000</p></div>`, '4,203,118,000'],
    [`<div style="height:24px;overflow:hidden">${line}<p>End</p></div>`, 'End'],
    [
      `<div style="display:flex">${'<b style="max-width:20%">(1,284,500)</b>'.repeat(5)}</div>`,
      '(1,284,500)',
    ],
    // Loads after the text is there
    [`<div style="display:flex">${picture}<b>4,203,118,000</b></div>`, '4,203,118,000'],
    [`<table style="width:600pt;margin-left:-15pt"><tr>${'<td>4,203</td>'.repeat(9)}</tr></table>`, '4,203'],
  ] as const) {
    await app.goBack();
    await show(Message);
    await expect(word(hidden)).toBeInViewport({ ratio: 0.95 });
    // Neither covered nor broken
    await word(hidden).click({ trial: true });
    expect((await boxOf(hidden)).height).toBeLessThan(40);
  }

  await app.goBack();
  await show(dated('300px'));
  expect(await indent()).toBeLessThan(90);
  await app.page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(indent).toBe(300);
});

test('a search sends one request, and closing it restores the list', async ({ app }) => {
  await app.open({ device: 'android' });
  await openList(app);
  const all = await app.rowTitles.allInnerTexts();
  await app.top.getByRole('button', { name: 'Search' }).click();
  await app.page.keyboard.type(' wadi sidr ');
  await app.page.keyboard.press('Enter');
  await expect(app.row('Wadi Sidr')).toBeVisible();
  await expect(app.rowTitles).not.toHaveCount(all.length);
  await app.settled();
  expect(await app.requests('/a/0')).toHaveLength(1);

  await app.top.getByRole('button', { name: 'Delete' }).click();
  await expect(app.top.getByRole('searchbox')).toHaveValue('');
  await app.page.keyboard.type('.');
  await app.page.keyboard.press('Enter');
  const cancel = app.top.getByRole('button', { name: /cancel/i });
  await cancel.click();
  await expect(app.top.getByText('Press Releases', { exact: true })).toBeVisible();
  await expect(app.rowTitles).toHaveText(all);

  // Closing the field drops a text that wasn't searched for
  await app.top.getByRole('button', { name: 'Search' }).click();
  await app.page.keyboard.type('wadi');
  await cancel.click();
  await expect(app.rowTitles).toHaveText(all);
});

test('Enter that confirms composed letters starts no search', async ({ app, page }) => {
  await app.open({ device: 'iphone' });
  await openList(app);
  await app.top.getByRole('searchbox').click();
  const keyboard = await page.context().newCDPSession(page);
  await keyboard.send('Input.imeSetComposition', { text: 'けっさん', selectionStart: 4, selectionEnd: 4 });
  await keyboard.send('Input.dispatchKeyEvent', {
    type: 'keyDown',
    key: 'Enter',
    windowsVirtualKeyCode: 229,
  });
  await app.settled();
  expect(await app.requests('/a/0')).toEqual([]);
  // "Search" on Android's keyboard, where the last word may still be open
  await page.keyboard.press('Enter');
  await expect.poll(() => app.requests('/a/0')).toHaveLength(1);
});

for (const device of ['iphone', 'ipad']) {
  test(`a release opens at the first tap, also with new words in the search: ${device}`, async ({ app }) => {
    await app.open({ device });
    await openList(app);
    const title = await app.rowTitles.nth(1).innerText();
    await app.top.getByRole('searchbox').fill('energy');
    await app.rowTitles.nth(1).tap();
    await app.settled();
    expect(await app.requests('/a/0')).toHaveLength(1);
    await expect(app.top.locator('app-pr-detail .title')).toHaveText(title);
  });
}

test('after a search closed offline the list returns with the connection', async ({ app }) => {
  await app.open({ device: 'android' });
  await openList(app);
  const all = await app.rowTitles.allInnerTexts();
  await app.top.getByRole('button', { name: 'Search' }).click();
  await app.page.keyboard.type('wadi sidr');
  await app.page.keyboard.press('Enter');
  await expect(app.rowTitles).not.toHaveCount(all.length);
  await app.raise('online', false);
  await app.top.getByRole('button', { name: /cancel/i }).click();
  await app.raise('online', true);
  await expect(app.rowTitles).toHaveText(all);
});

test('a search started while older releases load has all of its results', async ({ app }) => {
  const found = '/service/api/v1/pressreleases/ae-noorvane/en-gb/999/a/0?keyword=energy';
  const answer = await app.page.request.get(found);
  const titles = ((await answer.json()) as Row[]).map(({ Title }) => Title);
  await app.open({ device: 'iphone' });
  await openList(app);
  const older = await app.hold('pressreleases/ae-noorvane/en-gb/39/20');
  await expect(async () => {
    await app.rowTitles.last().scrollIntoViewIfNeeded();
    expect(older.waiting).toBe(1);
  }).toPass();
  await app.top.getByRole('searchbox').fill('energy');
  await app.page.keyboard.press('Enter');
  await expect(app.rowTitles.first()).toHaveText(titles[0]!);
  await older.release();

  await app.scrollToEnd(app.rowTitles, titles.length);
  expect(await app.rowTitles.allInnerTexts()).toEqual(titles);
});

test('a further list has its own title and releases, also after one was read', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('pressreleases_projects');
  await expect(app.top.getByText('News from our projects')).toBeVisible();
  await app.rowTitles.first().click();
  await expect(app.top.locator('app-pr-detail')).toBeVisible();
  await expect(app.top.getByText('News from our projects')).toBeVisible();
  await app.top.locator('ion-back-button').click();
  await app.top.getByRole('searchbox').fill('wind/sun?');
  await app.page.keyboard.press('Enter');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  expect(await app.requests('pressreleases_projects/en-gb/')).toContainEqual(
    expect.stringMatching(/\/0\/wind\/sun\?$/),
  );
});

test('an attachment opens without a connection once it was fetched', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await openList(app);
  await app.row(results).click();
  const attachment = app.top.getByRole('button', { name: 'Presentation to investors' });
  const viewer = app.documentViewer;
  await attachment.click();
  await expect(viewer).toBeVisible();
  const locks = await app.phoneCalls('lock orientation');
  await viewer.getByRole('button', { name: 'Back' }).click();
  await expect(viewer).toHaveCount(0);
  // The release stays open, so the phone can still be rotated
  expect(await app.phoneCalls('lock orientation')).toEqual(locks);
  await app.raise('online', false);
  await attachment.click();
  await expect(viewer).toBeVisible();
  expect(await app.requests('.pdf')).toHaveLength(1);
});

test('an Android phone opens and shares attachments from their menu', async ({ app }) => {
  await app.open({ device: 'android-old', settings: { common: { socialsharing: ['facebook', 'email'] } } });
  await openList(app);
  await app.row(results).click();
  const options = app.top.getByRole('button', { name: 'Presentation to investors PDF' });
  await options.click();
  await app.page.getByRole('button', { name: 'Open' }).click();
  await expect
    .poll(() => app.phoneCalls('open file'))
    .toEqual([
      {
        path: expect.stringMatching(/^PressReleases\/\d+\/\w+\/Presentation to investors\.pdf$/) as unknown,
        mimeType: 'application/pdf',
      },
    ]);

  const share = async (way: string) => {
    await options.click();
    await app.page.getByRole('button', { name: 'Share' }).click();
    const sheet = app.page.locator('ion-action-sheet');
    await expect(sheet.getByRole('button')).toHaveText(['Mail', 'Facebook']);
    await sheet.getByRole('button', { name: way }).click();
    await expect(sheet).toHaveCount(0);
  };
  await share('Facebook');
  await share('Mail');
  const link = /\/files\/press-releases-attachments\/\d+\/Presentation%20to%20investors\.pdf/;
  await expect
    .poll(() => app.phoneCalls('facebook'))
    .toEqual([
      {
        text: expect.stringMatching(/^Noorvane Energy - (Full|Half)-year/) as unknown,
        link: expect.stringMatching(link) as unknown,
      },
    ]);
  await expect
    .poll(() => app.phoneCalls('e-mail'))
    .toEqual([
      {
        subject: expect.stringMatching(/^Noorvane Energy - /) as unknown,
        body: expect.stringMatching(link) as unknown,
      },
    ]);
});

test('a phone can be rotated while a release is open, a tablet always @tablet', async ({ app }) => {
  await app.open({ device: 'android' });
  await openList(app);
  // Waits for the page's code, so that the release opens as soon as its response arrives
  await app.page.waitForLoadState('networkidle');
  await app.rowTitles.first().click();
  await expect(app.top.locator('app-markup')).toBeVisible();
  const turns = app.isTablet ? 0 : 1;
  await expect.poll(() => app.phoneCalls('unlock orientation')).toHaveLength(turns);
  const locks = (await app.phoneCalls('lock orientation')).length;
  // Another release opens above this one, as from a push message
  await app.openPage('detail-pressreleases', { pushData: { Id: (await allReleases(app))[2]!.Id } });
  await expect(app.top.locator('app-markup')).toBeVisible();
  await app.goBack();
  await expect.poll(() => app.phoneCalls('unlock orientation')).toHaveLength(3 * turns);
  expect(await app.phoneCalls('lock orientation')).toHaveLength(locks);
  await app.top.locator('ion-back-button').click();
  await expect(app.top.getByRole('button', { name: 'Search' })).toBeVisible();
  await expect.poll(() => app.phoneCalls('lock orientation')).toHaveLength(locks + turns);
});

test('releases seen a moment ago are there offline, others once there is a connection', async ({ app }) => {
  await app.open({ device: 'android' });
  await openList(app);
  const titles = await app.rowTitles.allInnerTexts();
  await app.raise('back');
  await app.raise('online', false);
  await app.openModule('pressreleases');
  await expect(app.top.getByText(banner)).toBeVisible();
  await expect(app.rowTitles).toHaveText(titles);
  await app.openModule('pressreleases_projects');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await app.expectAccessible();

  await app.raise('online', true);
  await expect(app.rowTitles.first()).toBeVisible();
});

test('old releases are there without a connection, and new ones as soon as there is one', async ({ app }) => {
  const [newest, ...older] = await allReleases(app);
  await app.open({
    device: 'iphone',
    phone: { network: 'none' },
    stored: { 'pressreleases_ae-noorvane_en-gb_0': { cacheTime: 0, data: older.slice(0, 39) } },
  });
  await openList(app);
  await expect(app.rowTitles.first()).toHaveText(older[0]!.Title);
  await app.raise('online', true);
  await expect(app.rowTitles.first()).toHaveText(newest!.Title);
});

test('a failed request shows a message, and a refused certificate an alert', async ({ app }) => {
  await app.serviceShould({ path: 'pressreleases/', status: 500 });
  await app.open({ device: 'iphone' });
  await app.openModule('pressreleases');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await expect(app.page.locator('ion-loading')).toHaveCount(0);

  await app.serviceShould();
  await app.open({
    device: 'iphone',
    phone: { certificate: 'refused' },
    defaults: { common: { sslCertificateCheck: true } },
  });
  await app.openModule('pressreleases');
  await expect(app.page.getByText('Connection failed.')).toBeVisible();
  await expect(app.top.getByText('No data available.')).toBeVisible();
});

test('a failed request for older releases is repeated', async ({ app }) => {
  const all = await allReleases(app);
  const older = 'pressreleases/ae-noorvane/en-gb/';
  await app.open({ device: 'android' });
  await openList(app);
  await app.serviceShould({ path: older, status: 500 });
  const asked = (await app.requests(older)).length;
  const toTheEnd = () => app.rowTitles.last().scrollIntoViewIfNeeded();
  await expect(async () => {
    await toTheEnd();
    expect((await app.requests(older)).length).toBeGreaterThan(asked);
  }).toPass();

  await app.serviceShould();
  await expect(async () => {
    await app.rowTitles.first().scrollIntoViewIfNeeded();
    await toTheEnd();
    expect(await app.rowTitles.count()).toBe(all.length);
  }).toPass();
});

test('a push message opens its release, and the list below goes on loading its own entries', async ({
  app,
}) => {
  await app.open({ device: 'android', settings: { common: { pushmodules: ['pressreleases'] } } });
  await openList(app, 'disclosures');
  await app.registerForPush();
  const { Id, Title } = (await allReleases(app)).find(({ prLink }) => !prLink)!;
  const pushData = { module: 'pressreleases', MsgId: '7', Id: String(Id) };
  await app.raise('push', { text: Title, foreground: false, data: { pushData } });
  await expect(app.top.getByRole('heading', { name: Title })).toBeVisible();
  await expect(app.top.getByText('Press Releases', { exact: true })).toBeVisible();

  await app.raise('back');
  await expect(async () => {
    await app.rowTitles.last().scrollIntoViewIfNeeded();
    expect(await app.requests('regulatorydisclosures/ae-noorvane/en-gb/')).toHaveLength(2);
  }).toPass();
});

test('a release whose text fails to load says so, and pulling it down loads the text', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await openList(app);
  await app.serviceShould({ path: 'pressreleases/', status: 500 }, { path: 'newsfeed/', status: 500 });
  await app.rowTitles.first().tap();
  const failure = app.top.getByText('Connection failed. Please check the connection and try again later');
  await expect(failure).toBeVisible();
  const data = { pushData: { module: 'pressreleases', MsgId: '1', Id: '1' } };
  await app.raise('push', { text: 'Results', foreground: false, data });
  await expect(app.top.locator('app-pr-detail .title')).toBeHidden();
  await expect(failure).toBeVisible();
  await app.goBack();
  await app.serviceShould();
  await expect(app.top.locator('ion-refresher')).toBeAttached();
  await app.pullDown();
  await expect(failure).toBeHidden();
  await expect(app.top.locator('app-pr-detail .message')).toBeVisible();
});
