import { expect, test } from './app';

const walkthrough = { common: { showWalkthrough: true } };
const greeting = { common: { showwelcomemessage: true } };
const link = 'example.orbesk.app://account/resetpassword/1?email=mira%40noorvane.example&code=1';

test('a first start introduces the app, then greets in the name of the company', async ({ app }) => {
  await app.open({ device: 'ipad', defaults: walkthrough, settings: greeting });
  const next = app.page.getByRole('button', { name: 'next' });
  await expect(app.page.getByText('following Noorvane Energy’s share')).toBeInViewport();
  await app.expectAccessible();
  await next.click();
  await expect(app.page.getByRole('heading', { name: 'Watchlist' })).toBeInViewport({ ratio: 1 });
  await next.click();
  await expect(app.page.getByRole('heading', { name: 'Indices' })).toBeInViewport({ ratio: 1 });
  await app.page.getByRole('button', { name: 'Sign In' }).click();
  await expect(app.page.getByLabel('Email')).toBeVisible();
  await app.page.getByRole('button', { name: 'Cancel' }).click();

  await expect(app.page.getByRole('heading', { name: 'Welcome to Noorvane Energy' })).toBeVisible();
  expect(await app.phoneCalls('lock orientation')).toEqual(['portrait']);
  expect(await app.phoneCalls('unlock orientation')).toHaveLength(1);
  await app.expectAccessible();
  await app.page.getByText('on our website').press('Enter');
  expect(await app.phoneCalls('system browser')).toEqual(['https://www.noorvane.example/en/legal-notice']);
  await app.page.getByText('Do not show this message again').click();
  await app.page.getByRole('button', { name: 'Continue' }).click();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  expect(await app.stored('__wellcomescreendonotshow')).toBe(true);

  await app.page.reload();
  await expect(app.homePrice).toBeVisible();
  await app.page.waitForTimeout(500);
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
});

test('the greeting comes before the offer of reports also if the phone tells its language late', async ({
  app,
}) => {
  // The phone answers just when the home has been created
  await app.page.addInitScript(() => {
    let phone: Window['simulatedPhone'];
    const created = new Promise<string>((resolve) => {
      const look = () => document.querySelector('page-home') && resolve('de-DE');
      new MutationObserver(look).observe(document, { childList: true, subtree: true });
    });
    Object.defineProperty(window, 'simulatedPhone', {
      get: () => phone,
      set(value: Window['simulatedPhone']) {
        phone = value;
        phone.info.preferredLanguage = () => created;
      },
    });
  });
  await app.open({
    device: 'android',
    settings: { common: { ...greeting.common, showconfirmdownload: true } },
  });
  await expect(app.page.locator('ion-modal h1, ion-modal h2').first()).toHaveText(/Noorvane/);
});

test('after the back key, the question whether to exit comes before the next first-run screen', async ({
  app,
}) => {
  await app.open({ device: 'android', defaults: walkthrough, settings: greeting });
  await expect(app.page.getByRole('heading', { name: 'Welcome to OrbeskApp' })).toBeVisible();
  await app.raise('back');
  await expect(app.page.getByText('Do you want to exit the app?')).toBeVisible();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  await app.page.getByRole('button', { name: 'No' }).tap();
  await expect(app.page.getByRole('heading', { name: 'Welcome to Noorvane Energy' })).toBeVisible();
});

test('first-run screens don’t cover a page opened by a link, and come at the next start', async ({ app }) => {
  const settings = { common: { ...greeting.common, showconfirmdownload: true } };
  await app.open({ device: 'android', phone: { link }, defaults: walkthrough, settings });
  await expect(app.page.getByText('Confirm new password')).toBeVisible();
  await app.settled();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);

  await app.open({ device: 'android', settings });
  await expect(app.page.getByRole('heading', { name: /^Welcome to/ })).toBeVisible();
});

test('a link opens its page also when another page opens while the first-run screen closes', async ({
  app,
}) => {
  await app.open({ device: 'android', phone: { 'ionic:animated': 'true' }, defaults: walkthrough });
  await expect(app.page.getByRole('heading', { name: /^Welcome to/ })).toBeVisible();
  await app.settled();
  await app.run(({ globals, nav }) => {
    const tap = () => void nav.push(globals.root!.findPage('DisclaimerPage')!);
    document.addEventListener('ionModalWillDismiss', tap, { once: true });
  });
  await app.raise('link', link);
  await expect(app.top.getByText('Confirm new password')).toBeVisible();
  await app.goBack();
  await expect(app.top.getByText('Market data')).toBeVisible();
});

test('the greeting is in Arabic, and returns at each start until the user switches it off', async ({
  app,
}) => {
  await app.open({
    device: 'iphone',
    language: 'ar-ae',
    defaults: walkthrough,
    settings: greeting,
    company: 'ae-kvt',
  });
  await app.page.locator('.next-button').tap();
  await expect(app.page.locator('app-slides section').nth(1)).toBeInViewport({ ratio: 0.9 });
  await app.page.locator('.skip-button').tap();
  await app.page.getByRole('button', { name: 'إلغاء' }).tap();
  await expect(app.page.getByRole('heading', { name: 'كي في تي القابضة ترحب بكم' })).toBeVisible();
  await app.expectAccessible();
  await app.page.getByRole('button', { name: 'متابعة' }).tap();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  await app.page.reload();
  await expect(app.page.getByRole('button', { name: 'متابعة' })).toBeVisible();
});

test('the HTML of a greeting may have tags in capitals, and its link opens once', async ({ app }) => {
  const address = 'https://www.noorvane.example/legal';
  const body = `<h2>Welcome</h2><A ID="linkclickhere" HREF="${address}" link="${address}">Read</A>
    <BUTTON ID = "btnContinue">Go on</BUTTON>`;
  await app.page.route('**/company/wellcome/*.html', (route) => route.fulfill({ body }));
  await app.open({ device: 'iphone', settings: greeting });
  await app.page.getByText('Read', { exact: true }).tap();
  await app.page.getByRole('button', { name: 'Go on' }).tap();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  expect(await app.phoneCalls('system browser')).toEqual([address]);
});

for (const [fault, body] of Object.entries({
  'is missing': undefined,
  'has no way out': '<h2>Welcome</h2>',
  'is the start page': '<body><app-root></app-root></body>',
})) {
  test(`a greeting that ${fault} does not hold up the start`, async ({ app }) => {
    const files = '**/company/wellcome/*.html';
    await app.page.route(files, (route) => route.fulfill({ body, status: body ? 200 : 404 }));
    await app.open({ settings: greeting });
    await expect(app.homePrice).toBeVisible();
    await app.top.getByRole('button', { name: 'Disclaimer' }).tap();
    await expect(app.page.locator('ion-modal')).toHaveCount(0);
    await expect(app.page.getByRole('heading', { name: 'Welcome' })).toHaveCount(0);
  });
}

test('the disclaimer of the prices can be read at any time', async ({ app }) => {
  await app.open();
  await app.top.getByRole('button', { name: 'Disclaimer' }).tap();
  await expect(app.page.getByText('delayed by at least 15 minutes')).toBeVisible();
  await app.page.getByRole('button', { name: 'Continue' }).tap();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
});
