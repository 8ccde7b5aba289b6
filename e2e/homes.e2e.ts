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
  test(`${name} stands, leads to a module and back @tablet`, async ({ app }) => {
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

test('a renewed price finds its share, one that is left out stays, each with its own line', async ({
  app,
}) => {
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

test('prices of other instruments than the company has leave the modules alone', async ({ app }) => {
  await app.serviceShould({ path: 'ticker/ae-noorvane', text: rows([1, 11]) });
  await app.open({ settings: home('SingleShareTemplate') });
  await expect(app.top.getByRole('button', { name: 'Share Graph' })).toBeVisible();
  await expect(app.top.locator('app-share-block')).toHaveCount(0);
});

test('the shop has another version: the home offers it once', async ({ app }) => {
  await app.open({ settings: { ...home('HomePageNew'), storeversion: '1.9.0' } });
  await expect(app.page.locator('page-update-popup, page-updatepopup').first()).toBeVisible();
});

test('a home without prices asks for none, and turns its tiles with the screen', async ({ app }) => {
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
