import { currentTime } from '../demo-service/clock';
import { expect, test } from './app';

test('a double tap opens a dialog once, also when another one opens meanwhile', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  await app.run(async ({ globals, nav }) => {
    const [terms, update] = ['TermConditionPage', 'UpdatePopupPage'].map((name) =>
      globals.root!.findPage(name)!,
    );
    let load = () => {};
    const loaded = new Promise<void>((resolve) => (load = resolve));
    const slowTerms = () => loaded.then(terms);
    const isShown = new Promise((resolve) =>
      document.addEventListener('ionModalDidPresent', resolve, { once: true }),
    );
    for (const dialog of [slowTerms, update!, slowTerms]) void nav.openModal(dialog);
    await isShown;
    void nav.openModal(slowTerms);
    load();
  });
  await expect(app.page.getByRole('dialog', { name: 'Terms' }).first()).toBeVisible();
  await app.settled();
  await expect(app.page.locator('ion-modal')).toHaveCount(2);
});

test('terms and privacy policy are in English where the app’s language has none', async ({ app }) => {
  await app.open({ language: 'ja-jp' });
  const closed = app.openModal('TermConditionPage', { tabSelected: 'policy' });
  const modal = app.page.locator('page-term-condition');
  await expect(modal.getByRole('heading', { name: 'Privacy Policy' })).toBeVisible();
  await app.expectAccessible();
  await modal.locator('header button').first().tap();
  await expect(modal.getByText(`© ${new Date(currentTime()).getFullYear()} Orbesk`)).toBeAttached();
  await app.expectAccessible();
  await modal.locator('footer button').last().tap();
  expect(await closed).toEqual({ agree: true });
});

test('closing the terms with a tap beside them is no consent', async ({ app }) => {
  await app.open({ device: 'ipad', language: 'ar-ae' });
  const closed = app.openModal('TermConditionPage');
  await expect(app.page.getByText('Effective from').first()).toBeVisible();
  await app.page.getByText('Effective from').first().tap();
  await app.page.touchscreen.tap(20, 400);
  expect(await closed).toEqual({ agree: false });
});

test('missing legal texts show a message', async ({ app }) => {
  await app.page.route('**/data/{disclaimer,policy}/*.html', (route) => route.fulfill({ status: 404 }));
  await app.open();
  const closed = app.openModal('TermConditionPage');
  await expect(app.page.getByText('No data available.')).toBeVisible();
  await app.page.getByRole('button', { name: 'I Agree' }).tap();
  expect(await closed).toEqual({ agree: true });
});

for (const device of ['android', 'iphone']) {
  test(`the update prompt leads to the store on an ${device}`, async ({ app }) => {
    await app.open({ device, settings: { storelink: { android: 'example.orbesk.noorvane' } } });
    const closed = app.openModal('UpdatePopupPage');
    await expect(app.page.getByRole('heading', { name: 'New Version Available!' })).toBeVisible();
    await app.expectAccessible();
    await app.page.getByRole('button', { name: 'Update now' }).tap();
    expect(await closed).toBeUndefined();
    const [address] = await app.phoneCalls('system browser');
    expect(address).toMatch(/^https:\/\/[^/]+\/store\/apps\/details\?id=example\.orbesk\.noorvane$/);
  });
}

test('the update prompt can be put off, and leads nowhere without a store', async ({ app }) => {
  await app.open({ device: 'iphone', language: 'ar-ae' });
  for (const button of ['go-settings-button', 'close-button']) {
    const closed = app.openModal('UpdatePopupPage');
    await app.page.locator(`.${button}`).tap();
    expect(await closed).toBeUndefined();
  }
  expect(await app.phoneCalls('system browser')).toEqual([]);
});

const group = { phone: true, portrait: true, landscape: true, mainmodule: 'Company' };

for (const language of ['en-gb', 'ar-ae']) {
  test(`a group of modules opens as a sheet and leads to its members (${language})`, async ({ app }) => {
    await app.open({
      language,
      settings: { common: { modules: { dynamicabout: group, dynamiccontact: group } } },
    });
    const member = app.page.locator('page-newhomeoverlaymenu li button').last();
    const openGroup = async () => {
      await app.top.locator('ion-header button').first().tap();
      await app.page.locator('#velt-leftmenu button.company').tap();
      await expect(member).toBeVisible();
    };
    await openGroup();
    await app.expectAccessible();
    await app.page.touchscreen.tap(200, 200);
    await expect(member).toBeHidden();

    await openGroup();
    await member.tap();
    await expect(app.top.getByText('noorvane.example').first()).toBeVisible();
    await expect(member).toBeHidden();
  });
}

test('a group member that opens a website leaves the home page and its back key as they were', async ({
  app,
}) => {
  const url = { 'en-gb': 'https://shop.noorvane.example/' };
  await app.open({ device: 'android', settings: { exmodule: { url } } });
  const modules = [{ submoduleName: 'Shop', module: 'exmodule', subcomponent: null }];
  const closed = app.openModal('NewHomeOverlayMenu', { data: { modules } });
  await app.page.getByRole('button', { name: 'Shop' }).tap();
  expect(await closed).toEqual({ isModalClose: true });
  expect(await app.phoneCalls('system browser')).toEqual([url['en-gb']]);
  await app.raise('back');
  await expect(app.page.getByText('Do you want to exit the app?')).toBeVisible();
});

test('a sheet with icons opens its pages, and leaves out entries without a page', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  const icon = './assets/img/home/home-contact-us-icon.svg';
  const modules = [
    { name: 'اتصل بنا', iconSource: icon, moduleName: 'dynamiccontact' },
    { name: 'Nowhere', iconSource: icon, moduleName: 'nowhere' },
  ];
  const closed = app.openModal('OverlayMenu', { data: { modules } });
  await expect(app.page.getByRole('button', { name: 'اتصل بنا' })).toBeVisible();
  await expect(app.page.getByText('Nowhere')).toBeHidden();
  await app.expectAccessible();
  await app.page.getByRole('button', { name: 'اتصل بنا' }).tap();
  expect(await closed).toEqual({ isModalClose: true });
  await expect(app.top.getByText('www.noorvane.example')).toBeVisible();
});
