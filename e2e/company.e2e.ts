import { expect, test, type App } from './app';

/** Packaged company files that the app has requested so far */
async function packagedFiles(app: App): Promise<string[]> {
  const files = await app.page.evaluate(() =>
    performance.getEntriesByType('resource').map(({ name }) => name),
  );
  return files.filter((name) => /company\/.*\.(html|json)$/.test(name));
}

/** Replaces the content of a packaged company file. Without `body` the file is missing. */
const replaceFile = (app: App, file: string, body?: string) =>
  app.page.route(`**/assets/company/${file}`, (route) => route.fulfill(body ? { body } : { status: 404 }));

const scrollTop = (app: App) =>
  app.top.locator('ion-content').evaluate(async (content: HTMLIonContentElement) => {
    return (await content.getScrollElement()).scrollTop;
  });

test('the side menu has a group for the company’s pages @tablet', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  await app.settled();
  const group = await app.run(({ globals }) => {
    const entry = globals.root!.leftMenuModules!.find(({ isStackModule }) => isStackModule)!;
    const members = entry.component as { submoduleName: string }[];
    return [globals.root!.modulesDisplayName![entry.moduleName], ...members.map((one) => one.submoduleName)];
  });
  expect(group).toEqual([
    'الشركة',
    'شركتنا',
    'الحوكمة',
    'الإدارة التنفيذية',
    'الإدارة العليا',
    'جهات اتصال المستثمرين',
    'مكاتبنا في الخارج',
  ]);
});

test('a board member opens on a separate page, and the list keeps its place and tab @tablet', async ({
  app,
}) => {
  await app.open({ device: app.isTablet ? 'ipad' : 'iphone' });
  await app.openModule('corporategovernance');
  await app.expectAccessible();
  await app.top.getByRole('button', { name: 'Board and Committees' }).tap();
  await app.top.getByRole('button', { name: 'Committees', exact: true }).tap();
  await expect(app.top.getByText('Prof. Henrik Vasselund')).toBeVisible();
  await app.top.getByRole('button', { name: 'Board of Directors' }).tap();

  const cards = app.top.locator('.sm-item');
  await expect(cards).toHaveCount(8);
  const tops = await cards.evaluateAll((all) => all.map((card) => card.getBoundingClientRect().top));
  expect(tops.filter((top) => top === tops[0])).toHaveLength(app.isTablet ? 3 : 2);
  await expect(cards.nth(2).locator('.sm-position')).toHaveCSS('color', 'rgb(11, 60, 73)');
  // This member has no portrait
  await expect(cards.nth(5).locator('img')).toHaveCount(0);
  const { width, height } = (await cards.nth(5).locator('.sm-img-box').boundingBox())!;
  expect(Math.abs(width - height)).toBeLessThan(1);
  await app.expectAccessible();

  await cards.nth(2).scrollIntoViewIfNeeded();
  const [place, files] = [await scrollTop(app), await packagedFiles(app)];
  await cards.nth(2).tap();
  await expect(app.top.locator('ion-title')).toHaveText('Board of Directors');
  await expect(app.top.getByText('Henrik Vasselund joined the Board in 2019')).toBeVisible();
  await app.expectAccessible();
  await app.top.getByRole('link', { name: 'www.vasselund.example' }).tap();
  expect(await app.phoneCalls('system browser')).toEqual(['https://www.vasselund.example/lectures']);
  await app.goBack();
  await expect(app.top.locator('ion-title')).toHaveText('Board and Committees');
  await expect(app.top.locator('.btn-active')).toHaveText('Board of Directors');
  expect(await scrollTop(app)).toBe(place);
  expect(await packagedFiles(app)).toEqual(files);
});

test('executives have their full name on their own page; names show markup as text, biographies run no scripts', async ({
  app,
}) => {
  const person = {
    name: 'A. <b>Qadir</b>',
    detailname: 'Anwar Qadir',
    position: 'Chief Executive Officer',
    detail: '<p>Born at sea</p><img src="/none.png" onerror="window.acted = 1">',
  };
  await replaceFile(app, 'executivemanagement/data/em_en.json', JSON.stringify([person]));
  await app.open({ language: 'de-de' });
  await app.openModule('executivemanagement');
  await expect(app.top.locator('ion-title')).toHaveText('Geschäftsführung');
  const card = app.top.getByRole('button', { name: 'A. <b>Qadir</b>' });
  await expect(card).toContainText('Mehr anzeigen...');
  await card.tap();
  await expect(app.top.getByText('Anwar Qadir')).toBeVisible();
  await expect(app.top.getByText('Born at sea')).toBeVisible();
  expect(await app.page.evaluate('window.acted')).toBeUndefined();
});

test('contacts: numbers and addresses open outside, further texts on a page of their own', async ({
  app,
}) => {
  await app.open({ device: 'iphone' });
  await app.openModule('contacts');
  await app.top.getByRole('link', { name: '+971 2 199 0100' }).tap();
  await app.top.getByRole('link', { name: 'ir@noorvane.example' }).tap();
  await app.top.getByRole('link', { name: 'www.noorvane.example' }).tap();
  expect(await app.phoneCalls('system browser')).toEqual([
    'tel:+97121990100',
    'mailto:ir@noorvane.example',
    'https://www.noorvane.example/',
  ]);
  await app.expectAccessible();

  await app.top.getByRole('link', { name: 'Visits and how to find us' }).press('Enter');
  await expect(app.top.locator('ion-title')).toHaveText('Addresses');
  await expect(app.top.getByText('Lines 5 and 34')).toBeVisible();
  await app.goBack();
  await app.top.getByRole('button', { name: 'Our Team' }).tap();
  await expect(app.top.getByText('Grace Okonda')).toBeVisible();
  await app.expectAccessible();

  await app.goBack();
  await app.openModule('contactoffices');
  await expect(app.top.locator('ion-title')).toHaveText('Offices Abroad');
  await expect(app.top.getByText('Muscat, Sultanate of Oman')).toBeVisible();
});

test('a company with texts in English and Arabic shows a German reader the English ones', async ({ app }) => {
  await app.open({ company: 'ae-kvt', language: 'de-de' });
  await app.openModule('contacts');
  await expect(app.top.locator('ion-title')).toHaveText('Corporate Governance');
  await expect(app.top.getByText('Saeed Al Kuwayri')).toBeVisible();
  await app.top.getByRole('button', { name: 'Management Team' }).tap();
  await expect(app.top.getByText('Tariq Mansoubi')).toBeVisible();
  await expect(app.top.getByRole('button', { name: 'Board of Directors' })).toBeVisible();
  await app.openModule('about');
  await expect(app.top.getByRole('heading', { name: 'Companies that people need' })).toBeVisible();
  await app.expectAccessible();
});

test('a company text can link to packaged files', async ({ app }) => {
  await replaceFile(app, 'about/en-gb.html', '<a href="assets/company/icon.png">Our <b>sign</b></a>');
  await app.open({ device: 'android' });
  await app.openModule('about');
  await app.top.getByRole('link', { name: 'Our sign' }).tap();
  const viewer = app.documentViewer;
  await expect(viewer.locator('ion-title')).toHaveText('Our sign');
  await expect
    .poll(() => viewer.locator('img').evaluate((img: HTMLImageElement) => img.naturalWidth))
    .toBeGreaterThan(0);
  await expect(viewer.getByRole('button')).toHaveCount(1);
  await viewer.getByRole('button').tap();
  await expect(viewer).toBeHidden();
});

test('a style sheet in a company text applies to this text only', async ({ app }) => {
  await replaceFile(
    app,
    'about/en-gb.html',
    '<style>h1, ion-title { color: rgb(1, 2, 3) }</style><h1>Us</h1>',
  );
  await app.open();
  await app.openModule('about');
  await expect(app.top.getByRole('heading', { name: 'Us' })).toHaveCSS('color', 'rgb(1, 2, 3)');
  await expect(app.top.locator('ion-title')).not.toHaveCSS('color', 'rgb(1, 2, 3)');
});

test('without a readable company file the page keeps its title and tabs, and says that it has no data', async ({
  app,
}) => {
  for (const file of ['about/*', 'contact/address_en.html', 'executivemanagement/**'])
    await replaceFile(app, file);
  for (const file of ['corporategovernance/**', 'seniormanagement/**'])
    await replaceFile(app, file, '[{ "img": ');
  await app.open();
  const pages = {
    about: 'Our Company',
    contacts: 'Investor Contacts',
    corporategovernance: 'Governance',
    // Opened without a topic, the page has no title
    corporategovernancedetail: '',
    executivemanagement: 'Executive Management',
    seniormanagement: 'Senior Management',
  };
  for (const [module, title] of Object.entries(pages)) {
    await app.openModule(module);
    await expect(app.top.getByText('No data available.')).toBeVisible();
    await expect(app.top.locator('ion-title')).toHaveText(title);
    await expect(app.page.locator('ion-loading')).toHaveCount(0);
    if (module === 'contacts') await expect(app.top.getByRole('button', { name: 'Our Team' })).toBeVisible();
  }
});

test('a governance topic without tabs shows its text, and a missing portrait has a placeholder', async ({
  app,
}) => {
  const tabs = [{ name: 'Board/Members' }, { name: 'Rules', source: 'rules.html' }];
  const topics = [
    { name: 'Audit', content: 'audit.html' },
    { name: 'Board', content: 'audit.html', tabs },
  ];
  await replaceFile(app, 'corporategovernance/data.json', JSON.stringify({ en: topics }));
  await replaceFile(app, 'corporategovernance/audit.html', '<p>Who checks the books</p>');
  await replaceFile(app, 'portraits/*');
  await app.open();
  await app.openModule('corporategovernance');
  await app.top.getByRole('button', { name: 'Audit' }).tap();
  await expect(app.top.getByText('Who checks the books')).toBeVisible();
  await app.goBack();
  await app.top.getByRole('button', { name: 'Board' }).tap();
  await expect(app.top.getByRole('button', { name: 'Board/Members' })).toHaveClass('btn-active');
  await expect(app.top.locator('.sm-item').first().locator('app-icon')).toBeVisible();
});
