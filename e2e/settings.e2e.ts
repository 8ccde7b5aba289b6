import { expect, test, type App, type StartOptions } from './app';

const row = (app: App, name: string) => app.top.getByRole('button', { name: new RegExp(`^${name}`) });
const done = (app: App) => app.top.getByText('Done', { exact: true });

async function openSettings(app: App, start: StartOptions = { device: 'iphone' }) {
  await app.open(start);
  await app.settled();
  await app.callHelper('goToSettings');
  await app.expectTitle('Settings');
}

test('prices change their currency at once, on the share graph below the settings and on the home @tablet', async ({
  app,
}) => {
  await app.open({ device: 'android', phone: { locale: 'en-GB' } });
  await app.openModule('sharegraph');
  await app.top.getByRole('link', { name: 'Settings' }).click();
  await app.expectTitle('Settings');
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

test('without a list of currencies the page says why, and asks again', async ({ app }) => {
  await app.serviceShould({ path: 'api/v1/currencies/', status: 500 });
  await openSettings(app);
  await row(app, 'Currency').tap();
  await expect(app.top.getByText('Connection failed.')).toBeVisible();
  await expect(app.top.getByText('All current and historical share prices')).toBeVisible();
  await expect(app.top.getByRole('radio')).toHaveCount(0);
  await app.serviceShould();
  await app.raise('resume');
  await expect(app.top.getByRole('radio', { name: 'Default' })).toBeChecked();
  await app.top.getByText('Cancel').tap();
  await app.expectTitle('Settings');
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

test('another language applies at once to texts, direction, back buttons and push messages', async ({
  app,
  page,
}) => {
  const modules = ['pressreleases', 'disclosures'];
  const settings = { common: { pushmodules: modules, enabledpushmodules: modules } };
  await openSettings(app, { device: 'android', phone: { language: 'en-GB' }, settings });
  await row(app, 'Language').tap();
  await expect(app.top.locator('label')).toContainText(['Default', 'English', 'العربية', '日本語']);
  await app.top.getByText('العربية').tap();
  const registered = page.waitForRequest((request) => request.method() === 'PUT');
  await done(app).tap();

  await app.expectTitle('الإعدادات');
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

  // "Default" is the phone's language
  await app.callHelper('goToSettings');
  await row(app, 'اللغة').tap();
  await app.top.getByRole('radio', { name: 'افتراضي' }).tap();
  await app.top.getByText('تم', { exact: true }).tap();
  await app.expectTitle('Settings');
  await expect(page.locator('html')).toHaveAttribute('dir', 'ltr');
});

test('a language whose texts fail to load isn’t applied', async ({ app, page }) => {
  await openSettings(app);
  await page.route('**/lang/de.json', (route) => route.abort());
  await row(app, 'Language').tap();
  await app.top.getByText('Deutsch').tap();
  await done(app).tap();
  await expect(page.getByRole('alertdialog')).toContainText('Connection failed.');
  await page.getByRole('button', { name: 'OK' }).tap();
  await app.expectTitle('Language');
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');
  expect(await app.stored('generalsettings')).toMatchObject({
    language: { isDefault: true, value: 'en-gb' },
  });
});

test('while a language loads, "Cancel" and the back key close one page and keep the old language', async ({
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
    await app.expectTitle('Settings');
    await file.release();
    await app.expectTitle('Settings');
    await expect(row(app, 'Language')).toContainText('Default');
  }
});

test('the decimal separator is the user’s choice, or that of the phone’s region', async ({ app }) => {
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
    await app.top.getByRole('radio', { name: choice }).tap();
    await done(app).tap();
    await expect(row(app, 'Decimal Separator')).toContainText(choice);
    expect(await separator()).toMatchObject({ isDefault: choice === 'Default', decimal, thousand });
  }
});

test('the phone registers for the modules that are switched on, and for each report tab', async ({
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
  await app.expectTitle('Settings');
  // Stored at once, since the app may be closed before the home page stores it
  const chosen = { pushNotifications: { pressreleases: true, report: true } };
  await expect.poll(() => app.stored('generalsettings')).toMatchObject(chosen);
  expect(((await registered).postDataJSON() as { Tags: string[] }).Tags).toEqual([
    'ae-noorvane_en-gb_pressreleases',
    'ae-noorvane_en-gb_report_id_1',
    'ae-noorvane_en-gb_report_id_2',
    'ae-noorvane_en-gb',
    'uuid:simulated-phone',
  ]);
});

test('with messages refused, only switching a module on offers the system settings', async ({
  app,
  page,
}) => {
  await openSettings(app, { device: 'android', phone: { push: 'denied' } });
  const change = async () => {
    await row(app, 'Push notifications').tap();
    await app.top.getByRole('switch').first().tap();
    await done(app).tap();
    await app.expectTitle('Settings');
  };
  await change();
  await change();
  expect(await app.stored('generalsettings')).toMatchObject({ pushNotifications: { pressreleases: true } });
  await expect(page.getByRole('alertdialog')).toContainText('Noorvane Energy');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Settings' }).tap();
  expect(await app.phoneCalls('system settings')).toHaveLength(1);
});

test('rows that need a connection go grey when it drops, and the others still work', async ({ app }) => {
  await openSettings(app, { device: 'android' });
  await row(app, 'Push notifications').tap();
  await app.expectTitle('Push notifications');
  await app.raise('back');
  await app.expectTitle('Settings');
  await app.raise('online', false);
  for (const name of ['Currency', 'Language', 'Push notifications'])
    await expect(row(app, name)).toBeDisabled();
  await row(app, 'Decimal Separator').tap();
  await app.expectTitle('Decimal Separator');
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

test('the quick menu follows the user’s own order at once and after a restart @tablet', async ({
  app,
  page,
}) => {
  await openSettings(app, { device: app.isTablet ? 'android-tablet' : 'android' });
  await row(app, 'Quick menu').tap();
  await expect(app.top.locator('app-quick-menu')).toContainText('Share Graph');
  await row(app, 'Sort order').tap();
  await app.top.getByRole('radio', { name: 'Custom' }).tap();
  const rows = app.top.getByRole('listitem');
  const size = app.isTablet ? 7 : 5;
  await expect(app.top.locator('.end-item')).toHaveCount(1);
  const before = await rows.allTextContents();

  // Moves the fourth row to the top
  const from = (await rows.nth(3).locator('ion-reorder').boundingBox())!;
  const to = (await rows.nth(0).boundingBox())!;
  const x = from.x + from.width / 2;
  await app.drag({ x, y: from.y + 20 }, { x, y: to.y + 10 });
  await expect(rows).toHaveText([before[3]!, ...before.slice(0, 3), ...before.slice(4)]);
  // and by keyboard one row down again
  await rows.nth(0).getByRole('slider', { name: 'Sort order: ' }).press('ArrowDown');
  const after = [before[0]!, before[3]!, ...before.slice(1, 3), ...before.slice(4)];
  await expect(rows).toHaveText(after);
  await app.expectAccessible();

  const stored = async () =>
    ((await app.stored('generalsettings')) as { quickMenu: { customOrder: object[] } }).quickMenu;
  expect((await stored()).customOrder).toHaveLength(size);
  await app.goBack();
  await expect(row(app, 'Sort order')).toContainText('Custom');
  await app.goBack();
  await app.goBack();
  const tiles = app.top.locator('app-quick-menu button:not(.settings)');
  await expect(tiles).toHaveText(after.slice(0, size));
  await page.reload();
  await app.settled();
  await expect(tiles).toHaveText(after.slice(0, size));
});

test('a menu picture is fetched at a tap and lies behind the menu after "Done"', async ({ app, page }) => {
  await openSettings(app, { device: 'ipad' });
  await row(app, 'Menu image').tap();
  await expect(app.top.getByText('Power and water')).toBeVisible();
  await row(app, 'Choose a new menu image').first().tap();
  const picture = (name: string) => app.top.getByRole('button', { name });
  await expect(app.top.locator('.download')).toHaveCount(3);
  await expect(picture('Power and water')).toHaveAttribute('aria-pressed', 'true');
  await app.expectAccessible();

  // With two downloads at once, the picture tapped last is chosen, whichever arrives first
  const slow = await app.hold('/dunes/');
  await picture('Dunes').tap();
  await expect(app.top.locator('.progress')).toHaveCount(1);
  await picture('Jabal Reeh').tap();
  await expect(picture('Jabal Reeh')).toHaveAttribute('aria-pressed', 'true');
  await slow.release();
  await expect(app.top.locator('.download')).toHaveCount(1);
  await expect(picture('Jabal Reeh')).toHaveAttribute('aria-pressed', 'true');

  // A failed download is offered again
  await app.serviceShould({ path: 'menu-images/solar/', status: 500 });
  await picture('Barqa').tap();
  await expect(app.top.locator('.download')).toHaveCount(1);
  expect(await app.requests('menu-images/wind/')).toHaveLength(2);

  await done(app).tap();
  await expect(app.top.getByText('Jabal Reeh')).toBeVisible();
  const shown = () =>
    page.locator('html').evaluate((html) => html.style.getPropertyValue('--menu-image-portrait'));
  const before = await shown();
  await app.goBack();
  await app.goBack();
  await expect.poll(shown).not.toBe(before);
  expect(await app.stored('generalsettings')).toMatchObject({ menuImage: { name: 'wind' } });
});

test('the picture of the quick menu has the modules that a home for phones shows on a tablet too', async ({
  app,
}) => {
  await openSettings(app, { device: 'ipad', company: 'kestrow' });
  await row(app, 'Quick menu').tap();
  await expect(app.top.locator('app-quick-menu')).toContainText('Share Graph');
  await expect(app.top.locator('app-quick-menu button').first()).toBeVisible();
});

test('menu pictures can be chosen once their slow or failed list arrives', async ({ app }) => {
  const list = await app.hold('api/v1/menuimage/');
  await app.serviceShould({ path: 'api/v1/menuimage/', status: 500 });
  await openSettings(app);
  await row(app, 'Menu image').tap();
  await row(app, 'Choose a new menu image').first().tap();
  await expect(app.top.getByRole('button', { name: 'Cancel' })).toBeVisible();
  await expect(app.top.locator('app-no-data')).toHaveCount(0);
  await list.release();
  await expect(app.top.getByText('Connection failed.')).toBeVisible();

  await app.serviceShould();
  await app.raise('resume');
  await expect(app.top.getByRole('button', { name: 'Dunes' })).toBeVisible();
  await expect(app.top.getByText('Dunes')).toBeVisible();
});

test('a sign-in from the home page opens the settings, directly above the home page', async ({
  app,
  page,
}) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  await app.top.getByRole('button', { name: 'Menu' }).tap();
  // At the same place, a tap within 400 ms is the second one of a double tap
  await page.waitForTimeout(400);
  await page.locator('app-side-menu-panel app-account-button button').tap();
  await app.top.getByRole('button', { name: 'Sign In', exact: true }).tap();
  await app.signIn();
  await app.expectTitle('Settings');
  await expect(app.top.getByText('Logged in as')).toBeVisible();
  await expect(app.top.getByRole('button', { name: 'Layla Haddad' })).toBeVisible();
  await expect(app.top.getByText('Create an account')).toBeHidden();
  await expect.poll(() => app.run(async ({ nav }) => (await nav.pages()).length)).toBe(2);
  await app.expectAccessible();
  await app.raise('online', false);
  await expect(app.top.locator('.offline-backdrop')).toBeVisible();
  await app.top.getByRole('button', { name: 'General' }).tap();
  await row(app, 'Decimal Separator').tap();
  await app.expectTitle('Decimal Separator');
});

test('a tap on "Log In" while a module opens doesn’t change the way back from the settings', async ({
  app,
}) => {
  await app.open({ device: 'android', settings: { home: { hometemplatename: 'MultipleShareTemplate' } } });
  await app.settled();
  const code = await app.hold('chunk');
  await app.top.getByRole('button', { name: 'Share Graph' }).tap();
  await app.top.getByRole('button', { name: 'Log In' }).tap();
  await code.release();
  await app.top.getByRole('link', { name: 'Settings' }).click();
  await app.expectTitle('Settings');
  await expect(row(app, 'Currency')).toBeVisible();
  await app.goBack();
  await app.expectTitle('Share Graph');
});

test('the members of a module group have names in the new language too', async ({ app, page }) => {
  const group = { mainmodule: 'Shares', phone: false };
  const modules = { sharegraph: group, shareinformation: group };
  await openSettings(app, { device: 'iphone', settings: { common: { modules } } });
  await row(app, 'Language').tap();
  await app.top.getByRole('radio', { name: 'العربية' }).tap();
  await done(app).tap();
  await app.expectTitle('الإعدادات');
  await app.goBack();
  await app.top.getByRole('button', { name: 'القائمة' }).first().tap();
  await page.locator('app-side-menu-panel').getByRole('button', { name: 'Shares' }).tap();
  await expect(page.locator('page-newhomeoverlaymenu li')).toHaveText([
    'الرسم البياني للسهم',
    'معلومات السهم',
  ]);
});
