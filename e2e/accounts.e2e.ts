import { randomUUID } from 'node:crypto';
import { tokenFor } from '../demo-service/families/accounts';
import { expect, layla, omar, password, test, type App } from './app';

/** A field of the visible page. Pages below it can have fields of the same name. */
const field = (app: App, name: string) => app.top.getByLabel(name, { exact: true });

async function fillRegistration(app: App, email: string): Promise<void> {
  const values = { 'First name': 'Omar', 'Last name': 'Saleh', Email: email, Password: password };
  for (const [name, value] of Object.entries(values)) await field(app, name).fill(value);
  await field(app, 'Confirm password').fill(password);
  await app.top.getByRole('checkbox').check();
}

/** Class names of the open pages, without the home page */
const stack = (app: App) =>
  app.run(async ({ nav }) =>
    (await nav.pages()).slice(1).map((page) => (page as unknown as { name: string }).name.replace(/^_/, '')),
  );

/** The link for a new password in the demo service's mail to this address */
async function mailedLink(app: App, email: string): Promise<string | null> {
  const mails = await app.page.context().newPage();
  await mails.goto('/service/demo/mails');
  const link = await mails.locator('article', { hasText: email }).getByRole('link').getAttribute('href');
  await mails.close();
  return link;
}

/** Taps a push message among the phone's notifications, and reads what it opens */
async function readMessage(app: App): Promise<void> {
  const pushData = { module: 'pressreleases', MsgId: 1, Id: 1 };
  await app.raise('push', { text: 'News', data: { pushData }, foreground: false });
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0);
  await expect.poll(() => stack(app)).toHaveLength(2);
  await app.settled();
  await app.goBack();
}

test('a user signs in from a page, comes back there, and stays signed in after a restart', async ({
  app,
}) => {
  await app.open({ device: 'iphone' });
  await app.openModule('shareinformation');
  await app.openPage('AccountPage');
  await app.expectAccessible();
  await app.button('Sign In').tap();
  await expect(field(app, 'Email')).toBeVisible();
  await app.button('Sign In').tap();
  await expect(app.top.getByText('* Email is required!')).toBeVisible();
  await field(app, 'Email').fill(layla);
  await field(app, 'Password').fill('solar');
  await expect(app.top.getByText('* Email is required!')).toBeHidden();
  await app.button('Sign In').tap();
  await expect(field(app, 'Password')).toHaveAccessibleDescription(/Password must be at least 6 characters/);
  await app.expectAccessible();
  expect(await app.requests('token')).toEqual([]);

  await field(app, 'Password').fill('wrong-password');
  await app.button('Sign In').tap();
  await expect(app.page.getByText('Email or password is incorrect.')).toBeVisible();
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await app.signIn();
  await expect(app.page.locator('page-setting-signin, page-setting-account')).toHaveCount(0);
  expect(await stack(app)).toHaveLength(1);
  await expect.poll(() => app.requests('home/AccessLog')).toHaveLength(1);
  await expect.poll(() => app.requests('profile/settings')).toHaveLength(1);

  await app.page.reload();
  await app.settled();
  expect(await app.run(({ globals }) => globals.user?.userName)).toBe(layla);
  await expect(app.page.getByText('Layla Haddad')).toBeAttached();
});

test('after too many wrong passwords the app says how many minutes to wait', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  const email = `${randomUUID()}@mail.example`;
  await app.openPage('signin');
  const [address, secret] = [app.top.locator('input').first(), app.top.locator('input').nth(1)];
  await address.fill(email);
  await secret.fill(password);
  const alert = app.page.getByRole('alertdialog');
  for (let attempt = 0; attempt < 5; attempt++) {
    await secret.press('Enter');
    await alert.getByRole('button').tap();
    await expect(alert).toHaveCount(0);
  }
  await secret.press('Enter');
  await expect(alert).toContainText('١٥');
});

test('a new user reads what they agree to, registers, and signs in', async ({ app }) => {
  const email = `${randomUUID()}@mail.example`;
  await app.open({ device: 'iphone' });
  await app.openPage('AccountPage');
  await app.button('Create Account').tap();
  await expect(field(app, 'First name')).toBeVisible();
  await app.button('Create Account').tap();
  await expect(app.top.getByRole('alert')).toHaveText('* First name is required!');
  await app.expectAccessible();
  await fillRegistration(app, layla);
  await app.top.getByRole('checkbox').uncheck();
  await app.button('Create Account').tap();
  await expect(app.top.getByText('Please accept all terms and conditions')).toBeVisible();
  await app.top.getByRole('link', { name: 'Privacy Policy' }).tap();
  await expect(app.page.getByRole('heading', { name: 'Privacy Policy' })).toBeVisible();
  await app.page.getByRole('button', { name: 'Cancel' }).tap();
  await expect(app.top.getByRole('checkbox')).not.toBeChecked();
  await app.top.getByRole('link', { name: 'Privacy Policy' }).tap();
  await app.page.getByRole('button', { name: 'I Agree' }).tap();
  await expect(app.top.getByRole('checkbox')).toBeChecked();
  await app.top.getByText('By signing up').tap({ position: { x: 4, y: 4 } });
  await expect(app.top.getByRole('checkbox')).not.toBeChecked();
  await app.top.getByRole('checkbox').check();

  await app.button('Create Account').tap();
  await expect(app.top.getByText('Your email is already registered.')).toBeVisible();
  await field(app, 'Email').fill(email);
  await app.button('Create Account').tap();
  await expect(app.page.getByText('Account created!')).toBeVisible();
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByText('Why do I need to sign in?')).toBeVisible();
  await app.signIn(email);
  await expect(app.page.locator('page-setting-signin')).toHaveCount(0);
  expect(await stack(app)).toEqual([]);
  expect(await app.run(({ globals }) => globals.user?.firstName)).toBe('Omar');
});

test('a registration whose answer is lost is sent once, and the next try leads to the sign-in', async ({
  app,
}) => {
  const email = `${randomUUID()}@mail.example`;
  await app.open({ device: 'iphone' });
  await app.openPage('CreateAccountPage');
  await fillRegistration(app, email);
  await app.page.route('**/account/register', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await app.button('Create Account').tap();
  await expect(app.top.getByText('Connection failed.')).toBeVisible();
  await app.page.unroute('**/account/register');
  expect(await app.requests('account/register')).toHaveLength(1);
  await app.button('Create Account').tap();
  await expect(app.page.getByRole('alertdialog')).toContainText('Your email is already registered.');
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByText('Why do I need to sign in?')).toBeVisible();
  await app.signIn(email);
  await expect.poll(() => app.run(({ globals }) => globals.user?.userName)).toBe(email);
});

test('the more secure mode asks for a captcha and never sends a password', async ({ app }) => {
  const email = `${randomUUID()}@mail.example`;
  await app.open({ device: 'android', defaults: { common: { isUseMoreSecurityData: true } } });
  await app.openPage('CreateAccountPage');
  await fillRegistration(app, email);
  const picture = app.top.locator('.captcha img');
  await field(app, 'Enter the characters').fill('wrong');
  const first = await picture.getAttribute('src');
  await app.button('Create Account').tap();
  await expect(app.top.getByText('Please type the characters above')).toBeVisible();
  await expect(picture).not.toHaveAttribute('src', first!);

  const drawing = Buffer.from((await picture.getAttribute('src'))!.split(',')[1]!, 'base64').toString();
  const letters = [...drawing.matchAll(/>([A-Z])<\/text>/g)].map(([, letter]) => letter).join('');
  await field(app, 'Enter the characters').fill(letters);
  const sent = app.page.waitForRequest(/registerwithcaptcha/);
  await app.button('Create Account').tap();
  const body = (await sent).postDataJSON() as { password: string };
  expect(body).toMatchObject({ email, captcha: letters, companyCode: 'ae-noorvane', AppName: 'Noorvane IR' });
  expect(body.password).toMatch(/^[0-9a-f]{64}$/);
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByText('Why do I need to sign in?')).toBeVisible();
  await app.signIn(email);
  await expect(app.page.locator('page-setting-signin')).toHaveCount(0);
});

test('a forgotten password is replaced through the mailed link, which closes open modals', async ({
  app,
}) => {
  const email = `${randomUUID()}@mail.example`;
  await app.open({ device: 'iphone' });
  await app.openPage('CreateAccountPage');
  await fillRegistration(app, email);
  await app.button('Create Account').tap();
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByText('Why do I need to sign in?')).toBeVisible();
  await app.button('Forgot Password').tap();
  await field(app, 'Email Address').fill(`nobody-${email}`);
  await app.button('Reset Password').tap();
  await expect(app.page.getByText("We don't know this email address.")).toBeVisible();
  await app.page.getByRole('button', { name: 'OK' }).tap();
  const address = '**/account/forgotpassword';
  await app.page.route(address, (route) => route.fulfill({ status: 400, json: { error: 'busy' } }));
  await app.button('Reset Password').tap();
  await expect(app.page.locator('ion-alert')).toContainText('Connection failed');
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await app.page.unroute(address);
  await field(app, 'Email Address').fill(email);
  await app.button('Reset Password').tap();
  await expect(app.page.getByText(`password reset link was sent to ${email}.`)).toBeVisible();
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByText('Why do I need to sign in?')).toBeVisible();

  const link = await mailedLink(app, email);
  void app.openModal('TermConditionPage');
  await expect(app.page.locator('page-term-condition')).toBeVisible();
  await app.raise('link', link);
  await field(app, 'New password').fill('another1');
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  await app.button('Reset Password').tap();
  await expect(app.top.getByText('The passwords do not match')).toBeVisible();
  await field(app, 'Confirm new password').fill('another1');
  await app.serviceShould({ path: 'ResetPassword', status: 500 });
  await app.button('Reset Password').tap();
  await expect(app.page.getByText('The password could not be changed.')).toBeVisible();
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await app.serviceShould();
  // The second tap falls between the service's answer and the dialog that reports it
  await app.top.getByRole('button', { name: 'Reset Password' }).evaluate((button: HTMLElement) => {
    button.click();
    setTimeout(() => button.click(), 250);
  });
  await expect(app.page.getByRole('alertdialog')).toContainText('Please sign in to use your account.');
  expect(await app.requests('ResetPassword')).toHaveLength(2);
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(field(app, 'Email')).toHaveValue(email);
  // Nothing leads back to the form, since the mailed link works once
  await expect.poll(() => stack(app)).toHaveLength(1);
  await field(app, 'Password').fill('another1');
  await app.button('Sign In').tap();
  await expect.poll(() => stack(app)).toEqual([]);
});

test('a new password counts although its answer was lost, and after a message the way leads on to the sign-in', async ({
  app,
}) => {
  const email = `${randomUUID()}@mail.example`;
  const alert = app.page.getByRole('alertdialog');
  await app.open({ device: 'iphone' });
  await app.registerForPush();
  await app.openPage('CreateAccountPage');
  await fillRegistration(app, email);
  await app.button('Create Account').tap();
  await expect(alert).toContainText('Account created!');
  await readMessage(app);
  await app.button('Create Account').tap();
  await expect(alert).toContainText('Please sign in to use your account.');
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await expect(app.top.getByText('Why do I need to sign in?')).toBeVisible();

  await app.button('Forgot Password').tap();
  await field(app, 'Email Address').fill(email);
  await app.button('Reset Password').tap();
  await expect(alert).toContainText('password reset link was sent');
  await app.run(({ nav }) => nav.popToHome());
  await app.raise('link', await mailedLink(app, email));
  await field(app, 'New password').fill('another1');
  await field(app, 'Confirm new password').fill('another1');
  const address = '**/account/ResetPassword';
  await app.page.route(address, async (route) => {
    await route.fetch();
    await route.abort();
  });
  await app.button('Reset Password').tap();
  await expect(alert).toContainText('Connection failed.');
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await app.page.unroute(address);
  await app.button('Reset Password').tap();
  await expect(alert).toContainText('Please sign in to use your account.');
  await readMessage(app);
  await expect(app.top.getByText('Please sign in to use your account.')).toBeVisible();
  await app.expectAccessible();
  await app.button('Sign In').tap();
  await expect(field(app, 'Email')).toHaveValue(email);
  await field(app, 'Password').fill('another1');
  await app.button('Sign In').tap();
  await expect.poll(() => stack(app)).toEqual([]);
  expect(await app.run(({ globals }) => globals.user?.userName)).toBe(email);
});

test('of two password reset links the last one tapped counts, also when the first was tapped offline', async ({
  app,
}) => {
  const link = (email: string, code: string) =>
    `example.orbesk.app://account/resetpassword/${code}?email=${email}&code=${code}`;
  await app.serviceShould({ path: 'ResetPassword', text: 'OK' });
  await app.open({ device: 'android' });
  await app.settled();
  await app.raise('online', false);
  await app.raise('link', link(omar, 'first'));
  await expect(app.top.getByText(omar)).toBeVisible();
  await app.raise('online', true);
  await field(app, 'New password').fill('half-typed');
  for (let tap = 0; tap < 2; tap++) await app.raise('link', link(layla, 'second'));
  await expect(app.top.getByText(layla)).toBeVisible();
  await app.expectAccessible();
  await field(app, 'New password').fill(password);
  await app.raise('link', link(layla, 'second'));
  await field(app, 'Confirm new password').fill(password);
  const sent = app.page.waitForRequest(/ResetPassword/);
  await app.button('Reset Password').tap();
  const form = new URLSearchParams((await sent).postData()!);
  expect([form.get('Email'), form.get('Code')]).toEqual([layla, 'second']);
  expect(await stack(app)).toHaveLength(1);
});

test('a second reset link opens its form although the page below was tapped while the first form closed', async ({
  app,
}) => {
  const link = (email: string) => `example.orbesk.app://account/resetpassword/1?email=${email}&code=1`;
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  await app.settled();
  await app.raise('link', link(omar));
  await expect(app.top.getByText(omar)).toBeVisible();
  await app.settled();
  await app.page.evaluate(() =>
    document.addEventListener(
      'ionViewWillEnter',
      () => document.querySelector<HTMLElement>('app-quick-menu button')!.click(),
      { capture: true, once: true },
    ),
  );
  await app.raise('link', link(layla));
  await expect(app.top.getByText(layla)).toBeVisible();
  expect(await stack(app)).toHaveLength(2);
});

test('the end of a session doesn’t cover the form for a new password', async ({ app }) => {
  const user = JSON.stringify({ access_token: tokenFor(layla), userName: layla, expires_date: 1 });
  const link = `example.orbesk.app://account/resetpassword/1?email=${layla}&code=1`;
  const alert = app.page.getByRole('alertdialog');
  await app.open({ device: 'iphone', phone: { secure: 'no' }, stored: { user } });
  await expect(alert).toBeVisible();
  await app.raise('link', link);
  await expect(field(app, 'New password')).toBeAttached();
  await expect(alert).toHaveCount(0);
  await app.settled();
  await field(app, 'New password').fill(password);
  expect(await stack(app)).toHaveLength(1);

  // The link starts the app, and arrives while the dialog is about to open
  await app.open({ device: 'iphone', phone: { secure: 'no', link }, stored: { user } });
  await expect(field(app, 'New password')).toBeAttached();
  await app.settled();
  await expect(alert).toHaveCount(0);
});

/** Start options for a user who has signed in before, with stored lists */
const signedIn = {
  phone: { secure: 'no' },
  stored: {
    user: JSON.stringify({
      access_token: tokenFor(layla),
      userName: layla,
      firstName: 'Layla',
      lastName: 'Haddad',
    }),
    profilesettings: '{"watchlist":[]}',
  },
};

test('signing out removes the user’s stored data, and a failed deletion of the account says so', async ({
  app,
}) => {
  await app.open({ device: 'android', ...signedIn });
  await app.settled();
  await app.openPage('AccountInfoPage', { module: 'home' });
  await expect(app.top.getByText(layla)).toBeVisible();
  await app.expectAccessible();
  await app.button('Sign out').tap();
  await expect.poll(() => stack(app)).toEqual([]);
  expect([await app.stored('user'), await app.stored('profilesettings')]).toEqual([undefined, undefined]);

  // The page also opens within a modal, from the settings above the prices of a watchlist
  await app.run(({ globals, nav }) => {
    globals.user = { access_token: 'gone', userName: 'a@b.example' };
    void nav.openModal(globals.root!.findPage('AccountInfoPage')!, {}, { hasStack: true });
  });
  await app.serviceShould({ path: 'account/delete', status: 500 });
  await app.top.getByRole('button', { name: 'Delete Account' }).dblclick();
  const question = app.page.getByRole('alertdialog');
  await question.getByRole('button', { name: 'Delete Account' }).tap();
  await expect(question).toContainText(/^Delete Account\s*Connection failed\./);
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  expect(await app.requests('account/delete')).toHaveLength(1);
  expect(await stack(app)).toEqual([]);
});

test('questions about the account close when another user signs in', async ({ app }) => {
  await app.open({ device: 'android', user: omar });
  await app.settled();
  await app.openPage('AccountInfoPage');
  await app.button('Delete Account').tap();
  const question = app.page.getByRole('alertdialog');
  await expect(question).toBeVisible();
  await app.callHelper('showConfirmLogin');
  await expect(question).toHaveCount(2);
  await app.signInByLink(layla);
  await expect(question).toHaveCount(0);
  expect(await app.requests('account/delete')).toEqual([]);
});

test('an answer that is tapped while its question opens doesn’t count for the next user', async ({ app }) => {
  await app.open({ device: 'iphone', user: omar, phone: { 'ionic:animated': 'true' } });
  await app.settled();
  const isAgreed = await app.run(async ({ globals, helper }, userName) => {
    const answer = helper.confirm('', 'Delete the account?');
    const find = () =>
      document.querySelector<HTMLElement>('ion-alert:not(.overlay-hidden) .alert-button-role-ok');
    while (!find()) await new Promise(requestAnimationFrame);
    find()!.click();
    await new Promise(requestAnimationFrame);
    globals.user = { access_token: '', userName };
    return answer;
  }, layla);
  expect(isAgreed).toBe(false);
});

test('a new installation starts signed out, but a database that doesn’t answer signs nobody out', async ({
  app,
  page,
}) => {
  await page.addInitScript(() => {
    const open = indexedDB.open.bind(indexedDB);
    const isSilent = (name: string) => name === 'orbesk-app' && sessionStorage.getItem('silent');
    IDBFactory.prototype.open = (name, version) =>
      isSilent(name) ? ({} as IDBOpenDBRequest) : open(name, version);
  });
  const user = () => app.run(({ globals }) => globals.user?.userName);
  await app.open({ device: 'iphone' });
  await app.openPage('signin');
  await app.signIn();
  await expect.poll(user).toBe(layla);

  const address = page.url();
  const clearWebStorage = async () => {
    await page.goto('/assets/company/base.json');
    await page.evaluate(() => {
      localStorage.clear();
      return new Promise((resolve) => (indexedDB.deleteDatabase('orbesk-app').onsuccess = resolve));
    });
  };
  /** The phone's secure storage outlives the app */
  const reinstall = async () => {
    await clearWebStorage();
    await page.evaluate(() => {
      indexedDB.deleteDatabase('simulated-files');
      sessionStorage.setItem('silent', 'yes');
    });
    await page.goto(address);
  };
  const restartWithDatabase = async () => {
    await page.evaluate(() => sessionStorage.clear());
    await page.reload();
    await app.settled();
  };
  await reinstall();
  await expect.poll(user).toBe(layla);
  await restartWithDatabase();
  expect(await user()).toBeUndefined();
  await restartWithDatabase();
  expect(await user()).toBeUndefined();

  // The user signs in before the new database has ever answered
  await reinstall();
  await app.openPage('signin');
  await app.signIn();
  await expect.poll(user).toBe(layla);
  await restartWithDatabase();
  expect(await user()).toBe(layla);

  // The system clears the web storage, but not the app's files
  await clearWebStorage();
  await page.goto(address);
  await app.settled();
  expect(await user()).toBe(layla);
});

test('a late response to a sign-in still signs the user in, and closes no other page', async ({ app }) => {
  await app.open({ device: 'android', ...signedIn });
  await app.settled();
  await app.openPage('signin');
  // The form contains the e-mail address of the last user
  await expect(field(app, 'Email')).toHaveValue(layla);
  const answer = await app.hold('/service/token');
  await field(app, 'Password').fill(password);
  await field(app, 'Password').press('Enter');
  await field(app, 'Password').press('Enter');
  await expect.poll(() => answer.waiting).toBe(1);
  await app.goBack();
  await app.openModule('shareinformation');
  await answer.release();
  await expect.poll(() => app.run(({ globals }) => globals.user?.userName)).toBe(layla);
  expect(await stack(app)).toHaveLength(1);
  await app.goBack();

  // The account page offers the sign-in, so it closes once the late response has signed the user in
  await app.run(({ globals }) => void (globals.user = undefined));
  await app.openPage('AccountPage');
  await app.button('Sign In').tap();
  await expect(field(app, 'Email')).toBeVisible();
  const late = await app.hold('/service/token');
  await app.signIn();
  await expect.poll(() => late.waiting).toBe(1);
  await app.goBack();
  await expect(app.top.getByRole('button', { name: 'Create Account' })).toBeVisible();
  await late.release();
  await expect.poll(() => stack(app)).toEqual([]);
});

test('a sign-in that is answered on the way back closes one page, and leaves no offer to sign in', async ({
  app,
}) => {
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  const leaveBeforeAnswer = async () => {
    await app.openPage('AccountPage');
    await app.button('Sign In').tap();
    const late = await app.hold('/service/token');
    await app.signIn();
    await expect.poll(() => late.waiting).toBe(1);
    await app.top.locator('ion-back-button').tap();
    return late;
  };
  for (const pagesBelow of [0, 1]) {
    if (pagesBelow > 0) await app.openModule('shareinformation');
    const slidesBack = await leaveBeforeAnswer();
    await app.page.waitForTimeout(100);
    await slidesBack.release();
    await expect(app.page.locator('page-setting-signin, page-setting-account')).toHaveCount(0);
    await app.settled();
    expect(await stack(app)).toHaveLength(pagesBelow);
    await app.run(({ globals }) => void (globals.user = undefined));
  }

  const isRegistering = await leaveBeforeAnswer();
  await app.button('Create Account').tap();
  await expect(field(app, 'First name')).toBeVisible();
  await isRegistering.release();
  await app.goBack();
  await expect.poll(() => stack(app)).toHaveLength(1);
});

test('after the end of a session the way back shows nothing of the user who is signed out', async ({
  app,
}) => {
  const leaveNewSignIn = async () => {
    await app.callHelper('showConfirmLogin');
    await app.page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).tap();
    await expect(field(app, 'Email')).toHaveValue(omar);
    await app.settled();
    await app.goBack();
  };
  await app.open({ device: 'iphone', user: omar });
  await app.openModule('settings');
  await app.openPage('AccountInfoPage');
  await leaveNewSignIn();
  await app.expectTitle('Settings');

  await app.open({ device: 'iphone', user: omar });
  await app.openPage('WatchlistIndicesPage', { module: 'watchlist' });
  await app.button(/Watchlist Stocks/).tap();
  await expect(app.tickers).toHaveText(['NRVG', 'RIGL', 'MRSN']);
  await leaveNewSignIn();
  await expect(app.tickers).toHaveCount(0);
  await expect(app.top.getByRole('status')).toHaveText('Your session has expired. Please sign in again.');

  await app.open({ device: 'iphone', user: omar });
  const comparison = app.openModal('CompareTab', { params: { type: 'watchlist' } });
  await expect(app.top.getByRole('button', { name: 'RIGL' })).toBeVisible();
  await leaveNewSignIn();
  await comparison;
});

test('when the provider sends no e-mail address, the user enters one', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openPage('AccountPage');
  await app.run(({ globals, helper }) => helper.openBrowserTab('', 'Google', globals.activeComponent));
  await expect.poll(() => app.phoneCalls('browser tab')).toHaveLength(1);
  const tab = await app.page.context().newPage();
  await tab.goto((await app.phoneCalls('browser tab'))[0] as string);
  await tab.getByText('Sign in without an e-mail address').click();
  // Browsers render a tab in the background too rarely for taps
  await app.page.bringToFront();
  const modal = app.page.locator('ion-modal');
  await expect(modal.getByLabel('First name')).toHaveValue('Mira');
  await app.expectAccessible();
  const update = modal.getByRole('button', { name: 'Update' });
  await update.tap();
  await expect(modal.getByText('* Email is required!')).toBeVisible();
  await modal.getByLabel('Email').fill(layla);
  await update.tap();
  await expect(app.page.getByText('Your email is already registered.')).toBeVisible();
  await app.page.getByRole('button', { name: 'OK' }).tap();
  await modal.getByLabel('Email').fill('Mira@Haddane.example');
  await update.tap();
  await expect.poll(() => stack(app)).toEqual([]);
  expect(await app.run(({ globals }) => globals.user?.userName)).toBe('Mira@Haddane.example');
});

test('the password field allows no cut, copy or paste', async ({ app, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await app.open();
  await app.openPage('signin');
  const [email, secret] = [field(app, 'Email'), field(app, 'Password')];
  await secret.fill('solar1');
  await app.top.getByRole('button', { name: 'show' }).tap();
  await email.fill('ir@noorvane.example');
  await email.press('ControlOrMeta+a');
  await email.press('ControlOrMeta+c');
  for (const key of ['x', 'c', 'v']) {
    await secret.press('ControlOrMeta+a');
    await secret.press(`ControlOrMeta+${key}`);
  }
  await expect(secret).toHaveValue('solar1');
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toBe('ir@noorvane.example');
});

test('the sign-in help gives the reasons, and loads its list of apps again after an empty answer', async ({
  app,
}) => {
  await app.serviceShould({ path: 'favoriteapps', text: '' });
  await app.open({ device: 'iphone' });
  await app.openPage('signin');
  await app.top.getByRole('button', { name: 'Why do I need to sign in?' }).dblclick();
  const help = app.page.locator('ion-modal');
  await expect(help.getByRole('heading', { name: 'Why do I need to sign in?' })).toBeVisible();
  await expect.poll(() => app.requests('favoriteapps')).toHaveLength(1);
  await app.serviceShould();
  await expect(help.getByRole('listitem')).toHaveCount(5);
  await app.expectAccessible();
  await help.getByRole('button', { name: 'See other OrbeskApps' }).tap();
  await expect(help.getByRole('listitem')).toHaveCount(7);
  await expect(help.getByText("Orrela's Investors")).toBeVisible();
  await help.getByRole('button', { name: 'Cancel' }).tap();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
});

test('a sign-in that was begun on the home ends at the settings, right above it', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  await app.run(({ globals }) => void (globals.goToAccFromHome = true));
  await app.openPage('AccountPage');
  await app.button('Sign In').tap();
  await expect(field(app, 'Email')).toBeVisible();
  await app.signIn();
  await expect(app.top.getByText('Layla Haddad')).toBeVisible();
  await expect.poll(() => stack(app)).toHaveLength(1);
});

test('a sign-in closes a form that is just opening, and one page only when “Back” is tapped meanwhile', async ({
  app,
}) => {
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  await app.settled();
  await app.run(({ globals }) => void (globals.goToAccFromHome = true));
  await app.openPage('AccountPage');
  await app.button('Sign In').tap();
  const answer = await app.hold('/service/token');
  await app.signIn();
  await expect.poll(() => answer.waiting).toBe(1);
  await app.goBack();
  await app.button('Sign In').tap();
  await answer.release();
  await expect(app.top.getByText('Layla Haddad')).toBeVisible();
  await expect.poll(() => stack(app)).toHaveLength(1);

  // "Back" is tapped just when the page closes by itself
  await app.openPage('signin');
  const last = await app.hold('/service/token');
  await app.signIn();
  await expect.poll(() => last.waiting).toBe(1);
  await app.top
    .locator('ion-back-button')
    .evaluate((button: HTMLElement) =>
      button.closest('ion-nav')!.addEventListener('ionNavWillChange', () => button.click(), { once: true }),
    );
  await last.release();
  await expect(app.page.locator('page-setting-signin')).toHaveCount(0);
  await app.settled();
  expect(await stack(app)).toHaveLength(1);
});

test('when a new sign-in is needed, open modals close and the form appears', async ({ app }) => {
  await app.open({ device: 'iphone', user: layla, phone: { 'ionic:animated': 'true' } });
  void app.openModal('TermConditionPage');
  await expect(app.page.getByRole('button', { name: 'I Agree' })).toBeVisible();
  await app.callHelper('showConfirmLogin');
  await app.page.locator('ion-alert').getByRole('button', { name: 'OK' }).tap();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
  await expect(app.top.getByLabel('Email', { exact: true })).toHaveValue(layla);
  // Dialog and modal close together
  await expect(app.page.locator('#ion-view-container-root')).not.toHaveAttribute('aria-hidden');

  // The side menu keeps the pages aside
  await app.goBack();
  await app.button(/^Menu/).tap();
  await app.callHelper('showConfirmLogin');
  await app.page.locator('ion-alert').getByRole('button', { name: 'OK' }).tap();
  await expect(field(app, 'Email')).toBeInViewport({ ratio: 1 });
});

test('a message that is tapped as a sign-in ends opens, and Back leads on to the settings', async ({
  app,
}) => {
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  await app.settled();
  for (const pause of [0, 50]) {
    await app.openPage('signin');
    // Both wait until the dialog has closed
    await app.callHelper('createAlert', null, 'Sign In', 'Wrong password');
    await expect(app.page.getByRole('alertdialog')).toBeVisible();
    await app.settled();
    await app.run(async ({ globals }, time) => {
      globals.goToAccFromHome = true;
      globals.user = { userName: 'omar.nasser@mail.example' } as typeof globals.user;
      globals.activeComponent!.loginSuccess!();
      await new Promise((resolve) => setTimeout(resolve, time));
      await globals.homepage!.onReceiverPushMessage({ module: 'pressreleases' });
    }, pause);
    await expect(app.page.locator('page-pr-detail')).toBeVisible();
    await app.settled();
    await app.goBack();
    await expect(app.top.getByText('omar.nasser@mail.example')).toBeVisible();
    await expect.poll(() => stack(app)).toHaveLength(1);
    await app.run(({ globals, nav }) => {
      globals.user = undefined;
      return nav.popToHome();
    });
  }
});

test('“Sign Out” closes the account also while a page above it still slides away', async ({ app }) => {
  await app.open({ device: 'iphone', user: omar, phone: { 'ionic:animated': 'true' } });
  for (const page of ['AccountInfoPage', 'DisclaimerPage']) await app.openPage(page);
  await app.settled();
  await app.page.evaluate(() => {
    const signOut = () =>
      setTimeout(
        () => document.querySelector<HTMLElement>('page-setting-accountinfo .actions button')!.click(),
        400,
      );
    document.addEventListener('ionViewWillEnter', signOut, { capture: true, once: true });
  });
  await app.goBack();
  await expect.poll(() => stack(app)).toEqual([]);
  expect(await app.storedUser()).toBeNull();
});
