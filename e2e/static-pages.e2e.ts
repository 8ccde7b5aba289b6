import { currentTime } from '../demo-service/clock';
import { expect, test } from './app';

const contact = '<p>Call <b>us</b></p>';

test('a company page shows its items in short, and one of them in full on a page of its own', async ({
  app,
}) => {
  await app.open();
  await app.openModule('dynamicabout');
  await expect(app.top.getByRole('heading', { name: 'History' })).toBeVisible();
  await expect(app.top.getByText('Three engineers start Noorvane')).toBeHidden();
  await app.expectAccessible();

  await app.top.getByRole('link', { name: 'The milestones since 2009' }).press('Enter');
  await expect(app.top.getByText('Three engineers start Noorvane')).toBeVisible();
  await expect(app.top.getByText('From a workshop for rooftop systems')).toBeVisible();
  await expect(app.top.getByRole('heading', { name: 'Strategy' })).toBeHidden();
  await expect(app.top.getByRole('link', { name: 'The milestones since 2009' })).toBeHidden();
  await app.expectAccessible();
  expect(await app.requests('company/')).toHaveLength(1);
});

test('tabs switch between the pages of a module, and the last choice wins', async ({ app }) => {
  await app.serviceShould({ path: 'sustainability_ar', delay: 1200 });
  await app.open({ device: 'android', language: 'ar-ae' });
  await app.openModule('dynamicabout');
  await expect(app.top.getByRole('button', { name: 'من نحن' })).toHaveClass('btn-active');
  await app.top.getByRole('button', { name: 'الاستدامة' }).tap();
  await app.top.getByRole('button', { name: 'من نحن' }).tap();
  await expect(app.top.getByRole('heading', { name: 'الاستراتيجية' })).toBeVisible();
  await expect(app.page.locator('ion-loading')).toHaveCount(0);
  // The late response has arrived by now: it is stored for the next visit, but not shown
  await expect.poll(() => app.stored('dynamicabout_sustainability_ar')).toBeTruthy();
  await expect(app.top.getByRole('heading', { name: 'الاستراتيجية' })).toBeVisible();
  await app.expectAccessible();
});

test('the user can go back while a page still loads', async ({ app }) => {
  await app.serviceShould({ path: 'company/', delay: 5000 });
  await app.open();
  await app.openModule('dynamiccontact');
  await expect(app.page.locator('ion-loading')).toBeVisible();
  await app.top.locator('ion-back-button').tap();
  await expect(app.homePrice).toBeVisible();
  await expect(app.page.locator('ion-loading')).toHaveCount(0);
});

test('links lead to the telephone and the browser', async ({ app }) => {
  await app.open({ device: 'iphone', company: 'ae-kvt' });
  await app.openModule('dynamiccontact');
  await app.top.getByText('+971 2 199 0500').tap();
  await app.top.getByText('www.kvt.example').tap();
  expect(await app.phoneCalls('system browser')).toEqual(['tel:+97121990500', 'https://www.kvt.example/']);
});

test('links open only in the browser, mail, telephone or app store', async ({ app }) => {
  await app.serviceShould({ path: 'contact_en', text: '<a href="ftp://files.example/">Files</a>' });
  await app.open({ device: 'android' });
  await app.openModule('dynamiccontact');
  await app.top.getByText('Files').tap();
  for (const address of [
    'javascript:alert(1)',
    'data:text/html,Hello',
    'file:///data/user',
    'content://downloads/1',
    'intent://scan/#Intent;end',
    'example.orbesk.app://externallogin/success',
    'assets/company/base.json',
    'https://www.noorvane.example/',
  ])
    await app.callHelper('openExternalLink', address);
  expect(await app.phoneCalls('system browser')).toEqual(['https://www.noorvane.example/']);
});

test('a link to a place in the same text scrolls there', async ({ app }) => {
  const text = `<a href="#hours">Opening hours</a>${contact.repeat(60)}<h2 id="hours">Hours</h2>`;
  await app.serviceShould({ path: 'contact_en', text });
  await app.open();
  await app.openModule('dynamiccontact');
  await app.top.getByRole('link', { name: 'Opening hours' }).tap();
  await expect(app.top.getByRole('heading', { name: 'Hours' })).toBeInViewport();
});

test('scripts are removed from texts of the service', async ({ app }) => {
  const text = `${contact}<script>window.acted = 1</script><img src="/none.png" onerror="window.acted = 1">`;
  await app.serviceShould({ path: 'contact_en', text });
  await app.open();
  await app.openModule('dynamiccontact');
  await expect(app.top.locator('b')).toHaveText('us');
  expect(await app.page.evaluate('window.acted')).toBeUndefined();
});

test('a page that fails to load says why, and leaves no spinner', async ({ app }) => {
  const shell = await (await app.page.request.get('/')).text();
  const icons: (string | null)[] = [];
  for (const [service, phone, sentence] of [
    [{ status: 404 }, {}, 'Connection failed.'],
    [{ text: shell }, {}, 'Connection failed.'],
    [{}, { network: 'none' }, 'No data available.'],
    [{ text: '' }, {}, 'No data available.'],
  ] as const) {
    await app.serviceShould({ path: 'company/', ...service });
    await app.open({ device: 'android', phone });
    for (const open of [() => app.openModule('dynamiccontact'), () => app.openPage('DisclaimerPage')]) {
      await open();
      await expect(app.top.locator('app-no-data')).toContainText(sentence);
      await expect(app.page.locator('ion-loading')).toHaveCount(0);
      icons.push(await app.top.locator('app-no-data app-icon').getAttribute('style'));
    }
  }
  const [cloud, paper] = [icons[0], icons.at(-1)];
  expect(cloud).not.toBe(paper);
  expect(icons).toEqual([cloud, cloud, cloud, cloud, cloud, cloud, paper, paper]);

  // The service has no page for this module
  await app.openModule('creditratings');
  await expect(app.top.getByText('No data available.')).toBeVisible();
});

test('offline a page of the last five minutes is still there, an older one is not', async ({ app }) => {
  const now = currentTime();
  await app.open({
    device: 'android',
    phone: { network: 'none' },
    stored: {
      dynamiccontact_contact_en: { cacheTime: now - 240_000, data: contact },
      dynamicabout_about_en: { cacheTime: now - 300_000, data: contact },
    },
  });
  await app.openModule('dynamiccontact');
  await expect(app.top.getByText('Call us')).toBeVisible();
  await expect(app.top.getByText('No internet connection')).toBeVisible();
  await app.openModule('dynamicabout');
  await expect(app.top.getByText('No data available.')).toBeVisible();
  // Only the registration for push messages sends requests offline
  expect((await app.requests()).filter((request) => !request.includes('/ns'))).toEqual([]);
});

test('with a refused certificate the app shows an alert and sends no request', async ({ app }) => {
  await app.open({
    device: 'iphone',
    phone: { certificate: 'refused' },
    defaults: { common: { sslCertificateCheck: true } },
  });
  const alert = app.page.getByRole('alertdialog').getByText('Connection failed.');
  for (const open of [() => app.openModule('dynamiccontact'), () => app.openPage('DisclaimerPage')]) {
    await app.page.getByRole('button', { name: 'OK' }).click();
    await expect(alert).toBeHidden();
    await open();
    await expect(alert).toBeVisible();
    await expect(app.top.locator('app-no-data')).toContainText('Connection failed.');
  }
  expect(await app.requests()).toEqual([]);
});

test('the disclaimer runs from left to right unless its text sets another direction', async ({ app }) => {
  const text = await app.hold('disclaimer_');
  await app.open({ language: 'ar-ae' });
  await app.openPage('DisclaimerPage');
  await expect(app.top.locator('.animationLoading')).toBeVisible();
  await text.release();
  await expect(app.top.getByRole('heading', { level: 2, name: 'إخلاء المسؤولية' })).toBeVisible();
  await expect(app.top.locator('.animationLoading')).toBeHidden();
  await expect(app.top.locator('app-markup')).toHaveCSS('direction', 'ltr');
  await app.expectAccessible();
});
