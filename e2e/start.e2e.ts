import { tokenFor } from '../demo-service/families/accounts';
import { expect, test, type App } from './app';

const menuButton = (app: App) => app.top.getByRole('button', { name: 'Menu' });
const userName = 'mira@noorvane.example';
const user = { access_token: tokenFor(userName), userName, firstName: 'Mira' };

for (const [device, language, direction, heading] of [
  ['de-DE', 'de', 'ltr', 'Noorvane Energy, Abu Dhabi'],
  ['ar-SA', 'ar', 'rtl', 'نورفان للطاقة، أبوظبي'],
  ['zh-TW', 'zh-tw', 'ltr', 'Noorvane Energy, Abu Dhabi'],
  ['pl-PL', 'en', 'ltr', 'Noorvane Energy, Abu Dhabi'],
]) {
  test(`a phone that speaks ${device} gets ${language}`, async ({ app }) => {
    await app.open({ device: 'android', phone: { language: device! } });
    await expect(app.top.getByRole('heading', { name: heading })).toBeVisible();
    await expect(app.page.locator('html')).toHaveAttribute('lang', language!);
    await expect(app.page.locator('html')).toHaveAttribute('dir', direction!);
  });
}

test('a new build clears cached answers and keeps the user’s settings', async ({ app }) => {
  await app.serviceShould({ path: 'api/v1/ticker/', status: 503 });
  const generalsettings = { currency: { isDefault: false, value: 'EUR' } };
  const ticker_EUR = [{ InstrumentId: 40110, Last: 2.5, PrevClose: 2.4, Date: '2026-03-02T14:59:00' }];
  await app.open({
    settings: { common: { showwelcomemessage: true } },
    stored: { buildversion: '1600000000000', generalsettings, ticker_EUR, __wellcomescreendonotshow: true },
  });
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await expect.poll(() => app.requests('ticker/ae-noorvane/EUR/')).not.toEqual([]);
  expect(await app.stored('generalsettings')).toMatchObject(generalsettings);
  await app.settled();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
});

test('a web view that is too old for the application says what to update', async ({ page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, 'structuredClone'));
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Update needed' })).toBeVisible();
});

test('a database that never answers does not hold up the start', async ({ app }) => {
  await app.page.addInitScript(() => {
    IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest;
  });
  await app.open();
  await expect(app.homePrice).toBeVisible({ timeout: 10_000 });
});

test('a database that answers late keeps the user’s settings', async ({ app }) => {
  await app.page.addInitScript(() => {
    const open = IDBFactory.prototype.open;
    let count = 0;
    IDBFactory.prototype.open = function (this: IDBFactory, ...database) {
      // Only the first two attempts are late: that of index.html and that of the app
      if (location.pathname !== '/' || ++count > 2) return open.apply(this, database);
      const late = {} as { result?: IDBDatabase; onsuccess?(): void };
      setTimeout(() => {
        const opening = open.apply(this, database);
        opening.onsuccess = () => {
          late.result = opening.result;
          late.onsuccess?.();
        };
      }, 5000);
      return late as never;
    };
  });
  const generalsettings = { currency: { isDefault: false, value: 'EUR' } };
  await app.open({ stored: { generalsettings } });
  await expect(app.homePrice).toBeVisible();
  await app.settled();
  await app.page.waitForTimeout(2000);
  expect(await app.stored('generalsettings')).toMatchObject(generalsettings);
});

test('a user who is signed in is known again, and the visit is logged', async ({ app }) => {
  await app.open({ device: 'iphone', phone: { secure: 'no' }, stored: { user: JSON.stringify(user) } });
  await expect.poll(() => app.requests('POST api/v1/home/AccessLog')).toHaveLength(1);
  await expect.poll(() => app.requests('GET api/v1/profile/settings/')).toHaveLength(1);
});

test('a sign-in through a provider ends on the home', async ({ app, context }) => {
  await app.open();
  await expect(app.homePrice).toBeVisible();
  await expect(app.top.locator('app-home-footer')).toBeVisible();
  const opened = context.waitForEvent('page');
  await app.callHelper('openBrowserTab', '', 'Google', {});
  await (await opened).getByRole('link', { name: 'Sign in as Mira Haddane' }).click();
  await expect.poll(() => app.storedUser()).toMatchObject({ userName: 'mira.haddane@google.example' });
  await expect.poll(() => app.requests('POST api/v1/home/AccessLog')).toHaveLength(1);
});

test('a sign-in link is ignored unless the app has started a sign-in', async ({ app }) => {
  await app.open({ device: 'android', phone: { secure: 'no' } });
  await expect(app.homePrice).toBeVisible();
  const link = 'example.orbesk.app://externallogin/success?access_token=stolen&userName=eve%40evil.example';
  await expect(async () => {
    await app.raise('link', link);
    expect((await app.phoneCalls('close browser tab')).length).toBeGreaterThan(0);
  }).toPass();
  await app.callHelper('openBrowserTab', '', 'Google', {});
  await expect.poll(() => app.stored('startedSignIn')).toEqual(expect.any(Number));
  expect(await app.storedUser()).toBeNull();

  await app.raise('link', 'example.orbesk.app://externallogin/success?access_token=1');
  await expect(app.page.getByText('Your sign-in is not valid')).toBeVisible();
  expect(await app.storedUser()).toBeNull();
  // The link before has cleared the flag of the started sign-in, so this one is ignored
  await app.raise('link', link);
  await app.page.getByRole('button', { name: 'OK' }).click();
  expect(await app.storedUser()).toBeNull();
});

test("Android's back key closes what is open, goes back, and asks before it leaves", async ({ app }) => {
  await app.open({ device: 'android' });
  await expect(app.homePrice).toBeVisible();
  const question = app.page.getByText('Do you want to exit the app?');
  await expect(async () => {
    await app.raise('back');
    await expect(question).toBeVisible({ timeout: 500 });
  }).toPass();
  await app.raise('back');
  await expect(question).toHaveCount(1);
  await app.page.getByRole('button', { name: 'No' }).click();
  await expect(question).toBeHidden();

  await menuButton(app).click();
  await expect(app.page.locator('#velt-leftmenu')).toBeVisible();
  await app.raise('back');
  await expect(app.page.locator('#velt-leftmenu')).toBeHidden();
  await expect(question).toBeHidden();

  await app.openModule('pressreleases');
  await expect(app.top.locator('page-home')).toBeHidden();
  await app.callHelper('showDynamicSharePopup', {});
  await expect(app.page.getByRole('dialog')).toBeVisible();
  await app.raise('back');
  await expect(app.page.getByRole('dialog')).toBeHidden();
  await expect(app.homePrice).toBeVisible();

  await app.raise('back');
  await app.page.getByRole('button', { name: 'Yes' }).click();
  expect(await app.phoneCalls('exit')).toHaveLength(1);
});

test('a push message opens its document', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await expect(app.homePrice).toBeVisible();
  await menuButton(app).click();
  await expect(app.page.locator('#velt-leftmenu')).toBeVisible();
  await app.callHelper('registerPluginPush');
  await expect.poll(() => app.phoneCalls('push registration')).not.toEqual([]);
  const open = (payload: object) =>
    app.raise('push', { text: 'News', data: { pushData: payload }, foreground: false });

  await open({
    module: 'media',
    MsgId: 1,
    FileName: '/assets/company/icon.png',
    Title: 'Solar park',
    Date: '3 May',
  });
  await expect(app.page.locator('#velt-leftmenu')).toBeHidden();
  const viewer = app.page.locator('ion-modal');
  await expect(viewer.getByText('Solar park')).toBeVisible();
  await viewer.getByRole('button', { name: 'Share' }).click();
  await app.page.getByRole('button', { name: 'Share via Whatsapp' }).click();
  await expect
    .poll(() => app.phoneCalls('whatsapp'))
    .toEqual([{ text: 'Noorvane Energy - 3 May - Solar park', link: '/assets/company/icon.png' }]);
});

test('the app closes on a rooted device', async ({ app }) => {
  await app.open({ device: 'android', phone: { rooted: 'yes' } });
  await expect(app.homePrice).toBeVisible();
  await expect.poll(() => app.phoneCalls('exit')).toHaveLength(1);
});

test('the first start switches on the push messages that the company has chosen', async ({ app }) => {
  const common = { pushmodules: ['pressreleases', 'calendar'], enabledpushmodules: ['pressreleases'] };
  await app.open({ device: 'android', settings: { common } });
  await expect(app.homePrice).toBeVisible();
  await expect.poll(() => app.phoneCalls('push registration')).toHaveLength(1);
  expect(await app.stored('generalsettings')).toMatchObject({ pushNotifications: { pressreleases: true } });
});

test('only scripts of the build run, none that a text might bring along', async ({ app }) => {
  await app.open();
  const hasRun = await app.run(() => {
    const script = document.createElement('script');
    script.textContent = 'window.name = "stranger"';
    document.head.append(script);
    return window.name === 'stranger';
  });
  expect(hasRun).toBe(false);
});
