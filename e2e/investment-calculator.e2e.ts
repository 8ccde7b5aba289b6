import { expect, layla, test } from './app';

const NOW = '2026-12-23T12:00:00+04:00';

test('an investment by amount, with the cursor at its digit and no day before the first trade', async ({
  app,
}) => {
  await app.open({ device: 'android', now: NOW });
  await app.openModule('investmentcalculator');
  const [shares, amount] = [app.top.getByLabel('Shares'), app.top.getByLabel('Dirham')];
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await expect(app.top.getByRole('alert')).toHaveText('Please enter the number of shares');
  await shares.fill('7');
  await amount.pressSequentially('1234.56');
  await expect(amount).toHaveValue('1,234.56');
  for (const key of ['Home', 'ArrowRight', '9']) await amount.press(key);
  await expect(amount).toHaveValue('19,234.56');
  expect(await amount.evaluate((field: HTMLInputElement) => field.selectionStart)).toBe(2);
  await app.expectAccessible();
  await amount.press('Enter');
  await expect(app.top).toContainText('22/12/2025');
  await expect(app.top).toContainText('19,234.56');
  expect(await app.requests('investmentcalculator/')).toEqual([
    'GET api/v1/investmentcalculator/byamount/40110/19234.56/20251222/20261222/false',
  ]);
  await app.expectAccessible();
});

test('a number pasted over itself stays, and one composed by the keyboard gets its separators', async ({
  app,
}) => {
  await app.open({ device: 'android', language: 'de-de' });
  await app.openModule('investmentcalculator');
  const amount = app.top.getByLabel('AED');
  await amount.pressSequentially('10000');
  await amount.selectText();
  await app.page.keyboard.insertText('10000');
  await expect(amount).toHaveValue('10.000');

  await amount.fill('');
  const keyboard = await app.page.context().newCDPSession(app.page);
  for (const text of ['1', '12', '123', '1234', '12345']) {
    await keyboard.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
  }
  await keyboard.send('Input.insertText', { text: '12345' });
  await expect(amount).toHaveValue('12.345');

  // A wide digit, which Enter only confirms
  await amount.fill('');
  await amount.pressSequentially('12,');
  await keyboard.send('Input.imeSetComposition', { text: '５', selectionStart: 1, selectionEnd: 1 });
  await keyboard.send('Input.dispatchKeyEvent', {
    type: 'keyDown',
    key: 'Enter',
    windowsVirtualKeyCode: 229,
  });
  await keyboard.send('Input.insertText', { text: '５' });
  await expect(amount).toHaveValue('12,5');
});

test('amounts may be typed and pasted in the separators of another language', async ({ app, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await app.open({ device: 'android', language: 'de-de' });
  await app.openModule('investmentcalculator');
  const amount = app.top.getByLabel('AED');
  await amount.pressSequentially('1234.5');
  await expect(amount).toHaveValue('1.234,5');
  await app.page.evaluate(() => navigator.clipboard.writeText('1,234.56'));
  await amount.selectText();
  await amount.press('Control+V');
  await expect(amount).toHaveValue('1.234,56');
  // "1.5" can still become "1.500", which is a thousand in German, so it stays until the field is left
  await amount.fill('');
  await amount.pressSequentially('1.5');
  await expect(amount).toHaveValue('1.5');
  await amount.press('Tab');
  await expect(amount).toHaveValue('1,5');
});

for (const [when, day] of [
  ['today', 23],
  ['yesterday', 22],
] as const) {
  test(`a share listed ${when} has no period to calculate yet`, async ({ app }) => {
    const text = JSON.stringify([{ InstrumentId: 40110, FirstTradeDate: `2026-12-${day}T00:00:00` }]);
    await app.serviceShould({ path: 'firsttradedate', text });
    await app.open({ device: 'android', now: NOW });
    await app.openModule('investmentcalculator');
    await expect(app.top.getByRole('button', { name: 'Start date' })).toContainText(`${day}/12/2026`);
    await expect(app.top.getByRole('button', { name: 'End date' })).toContainText(`${day}/12/2026`);
    await expect(app.top.getByRole('button', { name: 'Show Data' })).toBeDisabled();
  });
}

test('an iPad calculates again for another share, and keeps the last result when that fails', async ({
  app,
}) => {
  await app.open({ device: 'ipad' });
  await app.openModule('investmentcalculator');
  await app.top.getByLabel('Shares').fill('100');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  const result = app.top.locator('app-ical-detail');
  await expect(result).toContainText('Noorvane Energy, Abu Dhabi');
  await app.top.getByRole('button', { name: 'Depositary Receipts' }).tap();
  await expect(result).toContainText('US Dollar');
  await app.serviceShould({ path: 'investmentcalculator/', text: '{}' });
  await app.top.getByRole('button', { name: 'Ordinary Shares' }).tap();
  await expect(result).toContainText('No data available.');
  await expect(result).toContainText('US Dollar');
});

test('numbers that arrive as text are calculated like any others', async ({ app }) => {
  const text = JSON.stringify({
    ShareBought: '100',
    StartPrice: '9.5',
    EndPrice: '12',
    EndValue: '1200',
    StartDate: '2025-12-22T00:00:00',
    EndDate: '2026-12-22T00:00:00',
  });
  await app.serviceShould({ path: 'investmentcalculator/', text });
  await app.open({ device: 'android', now: NOW });
  await app.openModule('investmentcalculator');
  await app.top.getByLabel('Shares').fill('100');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await expect(app.top).toContainText('+26.32');
  await expect(app.top).toContainText(/Start date.*Share price\s*9\.50.*End date.*Share price\s*12\.00/i);
  await expect(app.top).toContainText('1,200.00');
});

test('the date picker offers no day before the first trade', async ({ app }) => {
  await app.open({ device: 'android', now: NOW });
  await app.openModule('investmentcalculator');
  await app.top.getByRole('button', { name: 'Start date' }).tap();
  const years = app.page.locator('ion-picker-column.year ion-picker-column-option');
  await expect(years.first()).toHaveText('2017');
  await years.filter({ hasText: '2024' }).click();
  await app.page.getByRole('button', { name: 'Done' }).tap();
  await expect(app.top.getByRole('button', { name: 'Start date' })).toContainText('22/12/2024');
});

test('a failed result loads when the connection returns, and the first trade when the form is open again', async ({
  app,
}) => {
  await app.serviceShould({ path: 'firsttradedate', status: 500 });
  await app.open({ device: 'android', now: NOW });
  await app.openModule('investmentcalculator');
  await app.settled();
  await app.top.getByLabel('Shares').fill('100');
  await app.page.route('**/service/**', (route) => route.abort('internetdisconnected'));
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await expect(app.top).toContainText('No data available.');
  await app.serviceShould();
  await app.reconnect();
  await expect(app.top).toContainText('22/12/2025');
  await expect(app.top).not.toContainText('No data available.');
  await app.goBack();
  await app.settled();
  await app.top.getByRole('button', { name: 'Start date' }).tap();
  const years = app.page.locator('ion-picker-column.year ion-picker-column-option');
  await expect(years.first()).toHaveText('2017');
});

test('the comparison follows a currency chosen in the settings above it', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('investmentcalculator');
  await app.run(({ globals }) => {
    globals.user = { userName: 'ir@noorvane.example', access_token: 'demo-x' };
    globals.profileSettings.enableWatchlist = true;
    globals.profileSettings.watchlist = [
      {
        Id: 3071,
        Ticker: 'KVT',
        Name: 'My KVT, which a friend of the family recommended',
        Market: '',
        Company: '',
      },
    ];
  });
  await app.top.getByLabel('Shares').fill('100');
  await app.top.getByLabel('Shares').press('Enter');
  await app.top.getByRole('button', { name: 'Watchlist' }).tap();
  const comparison = app.page.locator('page-ical-compare');
  await comparison.getByRole('button', { name: 'My KVT' }).tap();
  await expect(comparison.getByText('My KVT')).toBeInViewport({ ratio: 1 });
  await expect(comparison).toContainText('United Arab Emirates Dirham');
  await app.expectAccessible();

  await comparison.getByText('settings').tap();
  await expect(app.page.locator('ion-modal page-settings, ion-modal [class*=setting]').first()).toBeVisible();
  await app.run(({ globals }) => {
    globals.generalSettings.currency = { isDefault: false, value: 'EUR' };
  });
  await app.disconnect();
  await app.goBack();
  await expect(comparison).toContainText('United Arab Emirates Dirham');
  await app.reconnect();
  await expect(comparison).toContainText('Euro');
  await comparison.getByRole('button', { name: 'Cancel' }).tap();
  await expect(app.top.locator('app-ical-detail')).toContainText('Euro');
  expect((await app.requests('investmentcalculator/')).at(-1)).toMatch(/\/EUR$/);
});

test('a result is calculated again when a late first trade changes the dates of the form', async ({
  app,
}) => {
  await app.open({ device: 'ipad', now: '2017-06-01T12:00:00+04:00' });
  const firstTrades = await app.hold('firsttradedate');
  await app.openModule('investmentcalculator');
  await app.top.getByLabel('Shares').fill('100');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  await expect(app.top.locator('app-ical-detail')).toContainText('Noorvane Energy');
  await firstTrades.release();
  await expect(app.top.getByRole('button', { name: 'Start date' })).toContainText('14/03/2017');
  await expect
    .poll(async () => (await app.requests('byshares/')).at(-1))
    .toContain('/100/20170314/20170531/');
});

test('without a sign-in the page of the watchlist opens first, and the comparison after it', async ({
  app,
}) => {
  await app.open({ device: 'iphone' });
  await app.openModule('investmentcalculator');
  await app.top.getByLabel('Shares').fill('100');
  await app.top.getByLabel('Shares').press('Enter');
  await app.top.getByRole('button', { name: 'Watchlist' }).tap();
  await app.page.getByRole('button', { name: 'skip intro' }).tap();
  await app.goBack();
  const comparison = app.page.locator('page-ical-compare');
  await expect(app.top.locator('app-ical-detail')).toBeVisible();
  await expect(comparison).toHaveCount(0);

  await app.top.getByRole('button', { name: 'Watchlist' }).tap();
  await app.top.getByRole('button', { name: 'Account' }).tap();
  await app.top.getByRole('button', { name: 'Sign In', exact: true }).tap();
  await app.signIn();
  await expect(app.top.getByRole('switch')).toBeChecked();
  await app.goBack();
  await expect(comparison.getByRole('button', { name: 'NRV,' })).toBeVisible();
});

test('a language chosen in the settings above the comparison applies to the result too', async ({ app }) => {
  await app.open({ device: 'ipad', user: layla, now: NOW });
  await app.openModule('investmentcalculator');
  await app.top.getByLabel('Shares').fill('1234');
  await app.top.getByRole('button', { name: 'Show Data' }).tap();
  const result = app.page.locator('app-ical-detail');
  await expect(result).toContainText('16,251.78 United Arab Emirates Dirham');
  await result.getByRole('button', { name: 'Watchlist' }).tap();
  await app.page.locator('page-ical-compare').getByText('settings').tap();
  await app.top.getByRole('button', { name: 'Language' }).tap();
  await app.top.getByText('Deutsch').tap();
  await app.top.getByRole('button', { name: 'Done' }).tap();
  await app.top.getByRole('button', { name: 'Zurück' }).tap();
  await expect(app.page.locator('page-ical-compare')).toContainText('Änderung');
  await app.run(({ nav }) => nav.dismissModal());
  await expect(result).toContainText('Gekaufte Aktien');
  await expect(result).toContainText(/16.251.78 AED/);
});

test('an amount in a renamed currency is sent in the currency of the service', async ({ app }) => {
  const customcurrency = { source: 'AED', destination: 'fils', rate: 100 };
  await app.open({ device: 'android', now: NOW, settings: { common: { customcurrency } } });
  await app.openModule('investmentcalculator');
  await app.top.getByLabel('fils').fill('5000');
  await app.top.getByLabel('fils').press('Enter');
  await expect(app.top.locator('app-ical-detail')).toContainText('5,000.00');
  expect(await app.requests('byamount/40110/50/')).toHaveLength(1);
});

test('indices are compared without the currency that the user has chosen', async ({ app }) => {
  const generalsettings = { currency: { isDefault: false, value: 'EUR' } };
  await app.open({ device: 'android', user: layla, now: NOW, stored: { generalsettings } });
  await app.openModule('investmentcalculator');
  await app.top.getByLabel('Shares').fill('100');
  await app.top.getByLabel('Shares').press('Enter');
  await app.top.getByRole('button', { name: 'Indices' }).tap();
  await expect(app.page.locator('page-ical-compare').getByRole('button', { name: 'GU30' })).toBeVisible();
  expect(await app.requests('api/v1/indices/')).toEqual([expect.stringMatching(/\/20251222\/20261222$/)]);
});
