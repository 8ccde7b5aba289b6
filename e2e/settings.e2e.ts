import { expect, test, type App } from './app';

const row = (app: App, name: string) => app.top.getByRole('button', { name: new RegExp(`^${name}`) });
const done = (app: App) => app.top.getByText('Done', { exact: true });
const isOn = (app: App, title = 'Settings') => expect(app.top.locator('ion-title')).toHaveText(title);

async function openSettings(app: App, start: Parameters<App['open']>[0] = { device: 'iphone' }) {
  await app.open(start);
  await app.settled();
  await app.helper('goToSettings');
  await isOn(app);
}

test('prices change their currency at once, on the share graph below the settings and on the home @tablet', async ({
  app,
}) => {
  await app.open({ device: 'android', phone: { locale: 'en-GB' } });
  await app.openModule('sharegraph');
  await app.top.getByRole('link', { name: 'Settings' }).click();
  await isOn(app);
  await expect(row(app, 'Currency')).toContainText('Default');
  await row(app, 'Currency').tap();

  await expect(app.top.getByText('AED - United Arab Emirates Dirham')).toBeVisible();
  await expect(done(app)).toBeHidden();
  await app.top.getByText('EUR - Euro').tap();
  await expect(done(app)).toBeVisible();
  await app.top.getByText('Default').tap();
  await expect(done(app)).toBeHidden();
  await app.top.getByText('EUR - Euro').tap();
  await app.expectAccessible();
  await done(app).tap();

  await expect(row(app, 'Currency')).toContainText('EUR');
  expect(await app.stored('generalsettings')).toMatchObject({ currency: { isDefault: false, value: 'EUR' } });
  await app.goBack();
  await expect(app.top.locator('.sharedata')).toContainText('Euro');
  await expect(app.top.locator('.sharedata')).not.toContainText('Dirham');
  await app.goBack();
  await expect(app.top.locator('app-ticker-card')).toContainText('Euro');
});

test('flags are fetched when their rows come into sight', async ({ app, page }) => {
  const flags: string[] = [];
  page.on('request', (request) => request.url().includes('/flags/') && flags.push(request.url()));
  await openSettings(app);
  await row(app, 'Currency').tap();
  await expect(app.top.locator('app-flag img').first()).toBeVisible();
  await app.settled();
  expect(flags.length).toBeLessThan(16);
  await app.top.getByText('KWD').scrollIntoViewIfNeeded();
  await expect.poll(() => flags.some((address) => address.endsWith('/kw.svg'))).toBe(true);
});

test('without a list of currencies the page says so, and only "Cancel" leads back', async ({ app }) => {
  await app.serviceShould({ path: 'api/v1/currencies/', status: 500 });
  await openSettings(app);
  await row(app, 'Currency').tap();
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await expect(app.top.getByText('All current and historical share prices')).toBeVisible();
  await expect(app.top.getByRole('radio')).toHaveCount(0);
  await app.top.getByText('Cancel').tap();
  await isOn(app);
});

test('a company leaves out currencies and languages, and calls a currency by its own name', async ({
  app,
}) => {
  const common = {
    enabledcurrencies: 'AED,USD',
    customcurrency: { source: 'AED', destination: 'Dhs', rate: 1 },
    enabledlanguages: ['en-gb', 'ar-ae'],
    hidequickmenusetting: true,
    pushmodules: [],
  };
  await openSettings(app, { device: 'iphone', settings: { common, home: { notusemenuimage: true } } });
  await expect(app.top.getByRole('listitem')).toHaveCount(3);
  await row(app, 'Currency').tap();
  await expect(app.top.getByRole('radio')).toHaveCount(3);
  await app.top.getByText('Dhs - ').tap();
  await done(app).tap();
  await expect(row(app, 'Currency')).toContainText('Dhs');
  await row(app, 'Language').tap();
  await expect(app.top.getByRole('radio')).toHaveCount(3);
});

test('another language is there at once: texts, direction, dates, back buttons and messages', async ({
  app,
  page,
}) => {
  await openSettings(app, { device: 'android', phone: { language: 'en-GB' } });
  await row(app, 'Language').tap();
  await expect(app.top.locator('label')).toContainText(['Default', 'English', 'العربية', '日本語']);
  await app.top.getByText('العربية').tap();
  const registered = page.waitForRequest((request) => request.method() === 'PUT');
  await done(app).tap();

  await isOn(app, 'الإعدادات');
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await expect(row(app, 'اللغة')).toContainText('العربية');
  await expect(app.top.locator('ion-back-button')).toHaveJSProperty('text', 'رجوع');
  expect(((await registered).postDataJSON() as { Tags: string[] }).Tags).toEqual([
    'ae-noorvane_ar-ae_pressreleases',
    'ae-noorvane_en-gb_disclosures',
    'ae-noorvane_ar-ae',
    'uuid:simulated-phone',
  ]);
  expect(await app.stored('generalsettings')).toMatchObject({
    language: { isDefault: false, value: 'ar-ae', name: 'العربية' },
  });
  await app.goBack();
  await expect(app.top.getByRole('button', { name: 'الرسم البياني للسهم' })).toBeVisible();

  // "Default" is what the phone prefers
  await app.helper('goToSettings');
  await row(app, 'اللغة').tap();
  await app.top.getByRole('radio', { name: 'افتراضي' }).tap();
  await app.top.getByText('تم', { exact: true }).tap();
  await isOn(app);
  await expect(page.locator('html')).toHaveAttribute('dir', 'ltr');
});

test('a language whose texts can’t be read changes nothing', async ({ app, page }) => {
  await openSettings(app);
  await page.route('**/lang/de.json', (route) => route.abort());
  await row(app, 'Language').tap();
  await app.top.getByText('Deutsch').tap();
  await done(app).tap();
  await expect(page.getByRole('alertdialog')).toContainText('Connection failed.');
  await page.getByRole('button', { name: 'OK' }).tap();
  await isOn(app, 'Language');
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');
  expect(await app.stored('generalsettings')).toMatchObject({
    language: { isDefault: true, value: 'en-gb' },
  });
});

test('while a language is on its way, "Cancel" and the back key leave once and keep the old one', async ({
  app,
}) => {
  await openSettings(app, { device: 'android' });
  const ways = [
    ['Deutsch', 'de', () => app.top.getByText('Cancel').tap()],
    ['Suomi', 'fi', () => app.raise('back')],
  ] as const;
  for (const [language, code, leave] of ways) {
    const file = await app.hold(`/lang/${code}.json`);
    await row(app, 'Language').tap();
    await app.top.getByText(language).tap();
    await done(app).tap();
    await done(app).tap();
    await leave();
    await isOn(app);
    await file.release();
    await isOn(app);
    await expect(row(app, 'Language')).toContainText('Default');
  }
});

test('decimals are parted as the user likes it, or as in the language and region of the phone', async ({
  app,
}) => {
  await openSettings(app, { device: 'android', phone: { locale: 'de-DE' } });
  const separator = async () =>
    ((await app.stored('generalsettings')) as { separator: { decimal: string; thousand: string } }).separator;
  for (const [choice, decimal, thousand] of [
    ['Dot', '.', ','],
    ['Comma', ',', '.'],
    ['Dot', '.', ','],
    ['Default', ',', '.'],
  ] as const) {
    await row(app, 'Decimal Separator').tap();
    await app.top.getByText(choice).tap();
    await done(app).tap();
    await expect(row(app, 'Decimal Separator')).toContainText(choice);
    expect(await separator()).toMatchObject({ isDefault: choice === 'Default', decimal, thousand });
  }
});

test('the phone hears of the modules that are switched on, and of each report tab by itself', async ({
  app,
  page,
}) => {
  const report = [{ module: 'report', tabs: [{ tabid: 'id_1' }, { tabid: 'id_2' }] }];
  const common = { pushmodules: ['report', 'pressreleases'], enabledpushmodules: ['pressreleases'] };
  await openSettings(app, { device: 'android', settings: { common, report } });
  await row(app, 'Push notifications').tap();
  const toggles = app.top.getByRole('switch');
  await expect(toggles).toHaveCount(2);
  await expect(done(app)).toBeHidden();
  await toggles.first().tap();
  await app.expectAccessible();
  const registered = page.waitForRequest((request) => request.method() === 'PUT');
  await done(app).tap();
  await isOn(app);
  expect(((await registered).postDataJSON() as { Tags: string[] }).Tags).toEqual([
    'ae-noorvane_en-gb_pressreleases',
    'ae-noorvane_en-gb_report_id_1',
    'ae-noorvane_en-gb_report_id_2',
    'ae-noorvane_en-gb',
    'uuid:simulated-phone',
  ]);
});

test('who has refused messages is led to the system settings', async ({ app, page }) => {
  await openSettings(app, { device: 'android', phone: { push: 'denied' } });
  await row(app, 'Push notifications').tap();
  await app.top.getByRole('switch').first().tap();
  await done(app).tap();
  await expect(page.getByRole('alertdialog')).toContainText('Noorvane Energy');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Settings' }).tap();
  expect(await app.phoneCalls('system settings')).toHaveLength(1);
});

test('rows that need a connection go grey when it drops, and the others still work', async ({ app }) => {
  await openSettings(app, { device: 'android' });
  await row(app, 'Push notifications').tap();
  await isOn(app, 'Push notifications');
  await app.raise('back');
  await isOn(app);
  await app.raise('online', false);
  for (const name of ['Currency', 'Language', 'Push notifications'])
    await expect(row(app, name)).toBeDisabled();
  await row(app, 'Decimal Separator').tap();
  await isOn(app, 'Decimal Separator');
  await app.raise('back');
  await app.raise('online', true);
  await expect(row(app, 'Currency')).toBeEnabled();
});

test('below the settings stand disclaimer, build and maker, with its terms in the system’s browser', async ({
  app,
}) => {
  await openSettings(app);
  await expect(app.top.getByText('Prices are delayed')).toBeVisible();
  await expect(app.top.getByText('Build 2.0.0')).toBeVisible();
  await app.top.getByRole('button', { name: 'Terms of Service' }).tap();
  expect(await app.phoneCalls('system browser')).toEqual(['https://orbesk.example/legal/terms/?lang=en-gb']);
  await app.expectAccessible();
});
