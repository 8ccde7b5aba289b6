import { expect, test, type App } from './app';

/** Starts a provider's sign-in as the account page does. By default the phone has no browser tabs. */
async function signIn(app: App, provider: string, phone: Record<string, string> = { tab: 'none' }) {
  await app.open({ device: 'iphone', phone: { secure: 'no', ...phone } });
  await expect(app.homePrice).toBeVisible();
  await app.callHelper('openBrowserTab', '', provider, {});
  return app.page.frameLocator('iframe');
}

test('a phone without browser tabs signs in inside the app', async ({ app }) => {
  const provider = await signIn(app, 'Google');
  await expect(app.page.getByText('Sign in with Google', { exact: true })).toBeVisible();
  await provider.getByText('Sign in as Mira Haddane').click();
  await expect(app.page.locator('iframe')).toHaveCount(0);
  expect(await app.storedUser()).toMatchObject({
    userName: 'mira.haddane@google.example',
    firstName: 'Mira',
  });
  expect(await app.requests('profile/settings')).toHaveLength(1);
  expect(await app.stored('profilesettings')).toContain('"enableWatchlist":true');
});

test('a refused sign-in says so, and one without a name ends quietly; neither signs anyone in', async ({
  app,
}) => {
  const provider = await signIn(app, 'Facebook');
  await provider.getByText('Refuse').click();
  await expect(app.page.getByText('Your sign-in is not valid')).toBeVisible();
  await expect(app.page.locator('iframe')).toHaveCount(0);
  await app.expectAccessible();
  await app.page.getByRole('button', { name: 'OK' }).click();

  await app.callHelper('openBrowserTab', '', 'Facebook', {});
  await provider.getByText('Sign in without an e-mail address').click();
  await expect(app.page.locator('iframe')).toHaveCount(0);
  expect(await app.storedUser()).toBeNull();
});

test('an unknown error from the provider ends the sign-in', async ({ app }) => {
  await signIn(app, 'Google');
  const frame = app.page.locator('iframe');
  await expect(frame).toBeVisible();
  await app.raise('in-app page', 'http://localhost/?error=__proto__');
  await expect(app.page.getByText('Your sign-in is not valid')).toBeVisible();
  await expect(frame).toHaveCount(0);
});

test('only a page of the host localhost completes a sign-in', async ({ app }) => {
  await signIn(app, 'Google');
  await expect(app.page.locator('iframe')).toBeVisible();
  const token = 'access_token=stolen&userName=eve%40evil.example';
  await app.raise('in-app page', `https://evil.example/?next=localhost&${token}`);
  await app.raise('in-app page', `https://localhost.evil.example/?${token}`);
  await expect(app.page.locator('iframe')).toBeVisible();
  expect(await app.storedUser()).toBeNull();

  await app.raise('in-app page', `http://localhost/?${token}`);
  await expect(app.page.locator('iframe')).toHaveCount(0);
  expect(await app.storedUser()).toMatchObject({ userName: 'eve@evil.example' });
});

test('a browser tab signs in by a link, and a later link is ignored', async ({ app }) => {
  await signIn(app, 'Google', {});
  await expect.poll(() => app.phoneCalls('browser tab')).toHaveLength(1);
  const [address = ''] = (await app.phoneCalls('browser tab')) as string[];
  expect(address).toMatch(
    /Account\/OAuthLogin\?provider=Google&response_type=token&client_id=OrbeskApp&companycode=ae-noorvane$/,
  );
  const tab = await app.page.context().newPage();
  await tab.goto(address);
  await tab.getByText('Sign in as Mira Haddane').click();
  await expect.poll(() => app.storedUser()).toMatchObject({ userName: 'mira.haddane@google.example' });
  await expect.poll(() => app.requests('home/AccessLog')).toHaveLength(1);

  const token = 'access_token=stolen&userName=eve%40evil.example';
  await app.raise('link', `example.orbesk.app://externallogin/success?${token}`);
  await expect.poll(() => app.phoneCalls('close browser tab')).toHaveLength(2);
  // Enough time for a wrong sign-in to take effect
  await app.page.waitForTimeout(500);
  expect(await app.storedUser()).toMatchObject({ userName: 'mira.haddane@google.example' });
});
