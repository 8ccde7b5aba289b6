import type { Locator } from '@playwright/test';
import { expect, test } from './app';

const home = (hometemplatename: string) => ({ home: { hometemplatename, usedefaulttemplate: false } });
const rows = (...prices: [id: number, last: number][]) =>
  JSON.stringify(
    prices.map(([InstrumentId, Last]) => ({
      InstrumentId,
      Last,
      PrevClose: 10,
      Change: Last - 10,
      Date: '2026-03-03T14:37:00',
    })),
  );

for (const [name, text] of [
  ['HomePageNew', 'Press Releases'],
  ['HomeSingleShareTemplate', 'NRV (Abu Dhabi)'],
  ['SingleShareTemplate', 'Noorvane Energy, Abu Dhabi'],
  ['MultipleShareTemplate', 'Noorvane Energy, Abu Dhabi'],
  ['KestrowHomePage', 'Share Graph'],
  ['ZUDUZHomePage', 'Noorvane Energy, Abu Dhabi'],
] as const) {
  test(`${name} opens a module and comes back @tablet`, async ({ app }) => {
    await app.open({ settings: home(name) });
    await expect(app.top.getByText(text).first()).toBeVisible();
    const module = app.top.getByRole('button', { name: 'Share Graph' });
    await expect(module).toBeVisible();
    await app.expectAccessible();
    await module.tap();
    await expect(app.page.locator('page-sharegraph')).toBeVisible();
    await app.goBack();
    await expect(module).toBeVisible();
  });
}

test('a price update changes its own share only, and each share has its own chart', async ({ app }) => {
  await app.serviceShould({ path: 'ticker/ae-noorvane', text: rows([40110, 11], [40111, 12.5]) });
  await app.open({ settings: home('MultipleShareTemplate'), now: '2026-03-03T12:00:00+04:00' });
  const [first, second] = [
    app.top.locator('app-share-block').first(),
    app.top.locator('app-share-block').last(),
  ];
  await expect(first).toContainText('11.00 AED');
  await expect(first).toContainText('+1.00 (+10.00%)');
  await expect(first).toContainText('14:37 GMT+04:00');
  await expect(app.top.locator('#mini-charts-40110 canvas')).toBeVisible();
  await app.serviceShould({ path: 'ticker/ae-noorvane', text: rows([40111, 9]) });
  await app.page.clock.runFor(31_000);
  await expect(second).toContainText('9.00 USD');
  await expect(second).toContainText('-1.00 (-10.00%)');
  await expect(first).toContainText('11.00 AED');
});

test('prices of unknown instruments are left out, and the modules still work', async ({ app }) => {
  await app.serviceShould({ path: 'ticker/ae-noorvane', text: rows([1, 11]) });
  await app.open({ settings: home('SingleShareTemplate') });
  await expect(app.top.getByRole('button', { name: 'Share Graph' })).toBeVisible();
  await expect(app.top.locator('app-share-block')).toHaveCount(0);
});

test('indices on the home page are never shown as the company’s share', async ({ app }) => {
  const common = { displayindiceshomepage: true };
  const block = app.top.locator('app-share-block');
  await app.open({ settings: { ...home('MultipleShareTemplate'), common } });
  await expect(block.first()).toContainText('Gulf Utilities 30');
  await app.open({ settings: { ...home('HomeSingleShareTemplate'), common } });
  await expect(app.top.getByRole('button', { name: 'Share Graph' })).toBeVisible();
  await expect(block).toHaveCount(0);
});

test('the home page offers an update when the app store has another version', async ({ app }) => {
  const update = app.page.locator('page-update-popup, page-updatepopup').first();
  await app.serviceShould({ path: 'setting/version', text: '"2.0"' });
  // A number, since people forget the quotes
  await app.open({ settings: { ...home('HomePageNew'), storeversion: 2.0 } });
  await app.settled();
  await expect(update).toBeHidden();
  await app.open({ settings: { ...home('HomePageNew'), storeversion: '1.9.0' } });
  await expect(update).toBeVisible();
});

test('a home page without prices requests none, and arranges its tiles by the orientation', async ({
  app,
}) => {
  await app.open({ device: 'iphone', company: 'kestrow' });
  const combined = app.top.getByRole('button', { name: /releases & presentations/ });
  await combined.tap();
  const sheet = app.page.locator('page-overlaymenu');
  await expect(sheet.getByRole('button', { name: 'Press Releases' })).toBeVisible();
  await sheet.getByRole('button', { name: 'Cancel' }).tap({ position: { x: 20, y: 20 } });
  await expect(sheet).toBeHidden();
  await app.page.setViewportSize({ width: 844, height: 390 });
  await expect(combined).toBeHidden();
  await expect(app.top.getByRole('button', { name: 'Press Releases' })).toBeVisible();
  expect(await app.requests('/ticker/')).toEqual([]);

  await app.top.getByRole('button', { name: 'Presentations', exact: true }).tap();
  await expect(app.top.getByRole('heading', { level: 1 })).toHaveText('Presentations');
  await expect(app.top.getByRole('button', { name: /Roadshow/ }).first()).toBeVisible();
});

test('all tiles of a home with many modules have a background', async ({ app }) => {
  await app.open({ device: 'android', settings: home('KestrowHomePage') });
  const tiles = app.top.locator('.module-button');
  await expect(tiles.nth(6)).toBeVisible();
  const backgrounds = await tiles.evaluateAll((all) =>
    all.map((tile) => getComputedStyle(tile).backgroundImage),
  );
  expect(backgrounds).not.toContain('none');
});

test('the side menu’s white text has a dark background in a company with a pale brand colour', async ({
  app,
  page,
}) => {
  const body = ':root { --color-brand: #ffe082; --color-on-brand: #222 }';
  await page.route('**/company/style.css', (route) => route.fulfill({ contentType: 'text/css', body }));
  await app.open();
  const colours = await page.locator('#velt-leftmenu').evaluate((menu) => {
    const { color, backgroundColor } = getComputedStyle(menu);
    const canvas = document.createElement('canvas').getContext('2d')!;
    return [color, backgroundColor].map((fill) => {
      canvas.fillStyle = fill;
      canvas.fillRect(0, 0, 1, 1);
      return Math.max(...canvas.getImageData(0, 0, 1, 1).data.slice(0, 3));
    });
  });
  expect(colours[0]).toBe(255);
  expect(colours[1]).toBeLessThan(128);
});

test('further instruments keep their own currency, named where it changes', async ({ app }) => {
  await app.open({ device: 'iphone', company: 'zuduz' });
  const prices = app.top.locator('article');
  await expect(prices).toHaveCount(3);
  await expect(prices.nth(0)).toContainText(/\d\.\d{3}\s*Omani Rial/);
  await expect(prices.nth(1)).not.toContainText('Rial');
  await expect(prices.nth(2)).toContainText(/\d\.\d{2}\s*US Dollar/);
  await app.top.getByRole('button', { name: 'Menu' }).tap();
  await expect(app.page.locator('#velt-leftmenu')).toBeVisible();
});

const long = 'Gulf Industrial Investments Company PJSC, Abu Dhabi';

test('a long name leaves room for the one-day chart and five modules', async ({ app, page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  const instruments = [40110, 40111].map((instrumentid) => ({
    instrumentid,
    name: { 'en-gb': long },
    marketid: 24,
    currencycode: 'AED',
  }));
  await app.open({ settings: { ...home('MultipleShareTemplate'), common: { instruments } } });
  await expect(app.top.getByText(long).first()).toBeInViewport({ ratio: 1 });
  await expect(app.top.locator('.delay').first()).toBeInViewport({ ratio: 1 });
  await expect(app.top.locator('.dots')).toBeInViewport({ ratio: 1 });
  expect((await app.top.locator('.line').first().boundingBox())!.width).toBeGreaterThanOrEqual(90);
  await expect(app.top.locator('.list-modules li').nth(4)).toBeInViewport({ ratio: 1 });
});

test('with another app above or below, the modules have the whole window to scroll in', async ({
  app,
  page,
}) => {
  // Half of a tall phone
  await page.setViewportSize({ width: 412, height: 445 });
  await app.open({ company: 'ae-kvt' });
  await expect(app.homePrice).toBeInViewport();
  const modules = app.top.locator('.list-modules li');
  await modules.last().scrollIntoViewIfNeeded();
  await expect(modules.last()).toBeInViewport({ ratio: 1 });
  await expect(modules.nth(-7)).toBeInViewport({ ratio: 1 });
});

for (const [company, top] of [
  ['ae-kvt', 'main'],
  ['kestrow', 'header'],
  ['zuduz', 'header'],
] as const) {
  test(`the picture reaches the top of a screen with a notch, and the logo starts below it: ${company}`, async ({
    app,
    page,
  }) => {
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } });
    await app.open({ device: 'iphonex', company });
    const [picture, logo] = [app.top.locator(top).first(), app.top.locator('.company-logo')];
    const topOf = async (one: typeof logo) => (await one.boundingBox())!.y;
    await expect(logo).toBeVisible();
    expect(await topOf(picture)).toBe(0);
    const before = await topOf(logo);
    expect(before).toBeGreaterThan(47);

    await app.raise('online', false);
    const note = app.top.getByRole('status');
    expect(await topOf(note)).toBe(47);
    // The logo moves by the height of the note only, since the inset of the notch isn't added twice
    expect(await topOf(logo)).toBe(before + (await note.boundingBox())!.height);
  });
}

for (const device of ['iphone', 'ipad']) {
  test(`late prices have their space reserved, so that no tile moves when they arrive: ${device}`, async ({
    app,
  }) => {
    const prices = await app.hold('/ticker/');
    await app.open({ device, company: 'zuduz' });
    const [brent, tile] = [app.top.getByRole('article').last(), app.top.locator('.module-button').first()];
    await expect(brent).toHaveText(/^\s*Brent Crude Oil\s*(Last Price\s*)?–\s*–\s*(Previous Close\s*–\s*)?$/);
    await expect(tile).toBeVisible();
    const before = await tile.boundingBox();
    await prices.release();
    await expect(brent).toContainText(/\d\.\d{2}/);
    expect(await tile.boundingBox()).toEqual(before);
    const figures = (await brent.innerText()).match(/-?\d+\.\d+/g)!.map(Number);
    const [last, change, , previous = last! - change!] = figures;
    expect(previous).toBeCloseTo(last! - change!, 1);
  });
}

test('a long word gets smaller letters instead of a line break', async ({ app, page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await app.open({ device: 'android', company: 'kestrow', language: 'fi-fi' });
  const word = app.top.getByText('Vastuullisuus');
  await expect(word).toBeVisible();
  const lines = await word.evaluate((element) => {
    const range = document.createRange();
    range.selectNodeContents(element);
    return range.getClientRects().length;
  });
  expect(lines).toBe(1);
});

/** The characters as displayed from left to right. Their order in the string can differ. */
const displayedText = (figure: Locator) =>
  figure.evaluate((element) => {
    const text = element.firstChild as Text;
    const left = (at: number) => {
      const range = document.createRange();
      range.setStart(text, at);
      range.setEnd(text, at + 1);
      return range.getBoundingClientRect().left;
    };
    return Array.from(text.data)
      .map((letter, at) => ({ letter, left: left(at) }))
      .sort((one, other) => one.left - other.left)
      .map(({ letter }) => letter)
      .join('');
  });

for (const template of ['MultipleShareTemplate', 'ZUDUZHomePage']) {
  test(`a negative change has its minus sign on the left of Arabic digits: ${template}`, async ({ app }) => {
    await app.serviceShould({ path: 'ticker/ae-noorvane', text: rows([40110, 9]) });
    await app.open({ language: 'ar-ae', settings: home(template) });
    const change = app.top.locator('.change bdi, .ticker-item-change bdi');
    await expect(change.first()).toHaveText('-١.٠٠');
    expect([await displayedText(change.nth(0)), await displayedText(change.nth(1))]).toEqual([
      '-١.٠٠',
      '(-١٠.٠٠%)',
    ]);
  });
}

test('the label of the previous close has the chosen separators and isn’t cut off', async ({ app, page }) => {
  await page.addInitScript(() => {
    const drawn: string[] = ((window as { drawn?: string[] }).drawn = []);
    const write = CanvasRenderingContext2D.prototype.fillText;
    CanvasRenderingContext2D.prototype.fillText = function (text, x, y, ...width) {
      const end = this.getTransform().transformPoint({
        x,
        y: y + this.measureText(text).actualBoundingBoxDescent,
      });
      if (end.y <= this.canvas.height) drawn.push(text);
      write.call(this, text, x, y, ...width);
    };
  });
  const row = { InstrumentId: 40110, Last: 12.1, PrevClose: 11.708, Date: '2026-03-03T14:37:00' };
  await app.serviceShould({ path: 'ticker/ae-noorvane', text: JSON.stringify([row]) });
  const separators = { separator: { decimal: ',', thousand: '.' } };
  await app.open({ settings: home('MultipleShareTemplate') });
  await expect(app.top.locator('.line canvas')).toBeVisible();
  await app.changeGlobals({ generalSettings: separators });
  await expect.poll(() => page.evaluate(() => (window as { drawn?: string[] }).drawn)).toContain('11,71');
});

test("the system's bars can be read on a dark home, under a header, also after a menu, and on a white screen", async ({
  app,
}) => {
  await app.open({ device: 'android', settings: home('MultipleShareTemplate') });
  await app.settled();
  const letters = async () => (await app.phoneCalls('letters')).at(-1);
  await expect.poll(letters).toEqual({ top: 'light', bottom: 'light' });
  await app.top.getByRole('button', { name: 'Share Graph' }).tap();
  await expect.poll(letters).toEqual({ top: 'light', bottom: 'dark' });
  // A menu covers neither of them
  await app.callHelper('openOptionsMenu', {}, undefined, [{ label: 'Open', event: '' }]);
  const menu = app.page.getByRole('dialog');
  await expect(menu).toBeVisible();
  await app.settled();
  await menu.getByRole('button', { name: 'Open' }).tap();
  await expect(menu).toHaveCount(0);
  expect(await letters()).toEqual({ top: 'light', bottom: 'dark' });
  await app.goBack();
  await expect.poll(letters).toEqual({ top: 'light', bottom: 'light' });
  await app.run(({ globals, nav }) => void nav.openModal(globals.root!.findPage('WellcomePage')!));
  await expect.poll(letters).toEqual({ top: 'dark', bottom: 'dark' });
  // The home comes back into sight below an alert
  await app.callHelper('createAlert', null, '', 'Not saved');
  await expect(app.page.getByRole('alertdialog')).toBeVisible();
  await app.run(({ nav }) => void nav.dismissModal());
  await expect.poll(letters).toEqual({ top: 'light', bottom: 'light' });
});

test("the system's bars can be read on the side menu, and above a menu at the bottom", async ({ app }) => {
  await app.open({ device: 'android' });
  await app.settled();
  const letters = async () => (await app.phoneCalls('letters')).at(-1);
  await expect.poll(letters).toEqual({ top: 'light', bottom: 'dark' });
  await app.top.getByRole('button', { name: 'Menu' }).tap();
  await expect.poll(letters).toEqual({ top: 'light', bottom: 'light' });
  await app.page.locator('.page-cover').press('Enter');
  await expect.poll(letters).toEqual({ top: 'light', bottom: 'dark' });
  await app.run(({ globals, nav }) => {
    const data = { modules: [{ name: 'Shop', module: 'exmodule' }] };
    void nav.openModal(globals.root!.findPage('NewHomeOverlayMenu')!, { data });
  });
  // The page that is dimmed above the menu keeps its light letters
  await expect.poll(letters).toEqual({ bottom: 'dark' });
});

for (const [name, hasIcon] of [
  ['HomePage', false],
  ['ZUDUZHomePage', true],
] as const) {
  test(`an Android’s mail about a film from a message has ${hasIcon ? 'an' : 'no'} icon: ${name}`, async ({
    app,
  }) => {
    await app.open({ device: 'android', settings: home(name) });
    await app.settled();
    await app.registerForPush();
    const pushData = { module: 'media', MsgId: 1, FileName: '/assets/company/icon.png', Title: 'Solar park' };
    await app.raise('push', { text: 'News', data: { pushData }, foreground: false });
    await app.documentViewer.getByRole('button', { name: 'Share' }).click();
    await app.page.getByRole('button', { name: 'Send via Email' }).click();
    await expect.poll(() => app.phoneCalls('e-mail')).toHaveLength(1);
    const [mail] = (await app.phoneCalls('e-mail')) as { body: string }[];
    expect(mail!.body.includes('appicon.png')).toBe(hasIcon);
  });
}
