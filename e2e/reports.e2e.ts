import { currentTime } from '../demo-service/clock';
import { expect, test, type App } from './app';

const ANNUAL = 'AR_Annual_Report_2025_ENG.pdf';
const report = (app: App, name: string) =>
  app.top.locator('app-report-card').filter({ hasText: name }).first();
const tap = (app: App, name: string) => report(app, name).getByRole('button').first().tap();
const deleteButton = (app: App, name: string) => report(app, name).getByRole('button', { name: 'Delete' });
const fetched = async (app: App) => (await app.requests('files/reports/')).length;

test('a report is fetched once, with its progress, and is there without a connection @tablet', async ({
  app,
}) => {
  await app.open({ device: app.isTablet ? 'ipad' : 'iphone' });
  await app.openModule('report');
  await expect(app.top.getByRole('heading', { name: '2025' })).toBeVisible();
  await expect(report(app, 'Annual Report').locator('img')).toBeVisible();
  await app.expectAccessible();

  const download = await app.hold(ANNUAL);
  await tap(app, 'Annual Report');
  await app.page.getByRole('button', { name: 'Move to background' }).click();
  await expect(report(app, 'Annual Report').getByRole('progressbar')).toBeVisible();
  // A tap joins the running download, also after the page was opened again
  await app.goBack();
  await app.openModule('report');
  await expect(report(app, 'Annual Report').getByRole('progressbar')).toBeVisible();
  await tap(app, 'Annual Report');
  await expect(app.page.getByRole('button', { name: 'Move to background' })).toBeVisible();
  await download.release();
  await expect(app.documentViewer.locator('canvas').first()).toBeVisible();
  await app.documentViewer.getByRole('button', { name: 'Back' }).click();
  await expect(deleteButton(app, 'Annual Report')).toBeVisible();
  expect(await fetched(app)).toBe(1);

  await app.raise('online', false);
  await tap(app, 'Annual Report');
  await expect(app.documentViewer).toBeVisible();
  await app.documentViewer.getByRole('button', { name: 'Back' }).click();
  await tap(app, 'Governance Report');
  expect(await fetched(app)).toBe(1);
});

test('a damaged report is downloaded again at the next tap', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('report');
  const send = (text: string) => app.serviceShould({ path: ANNUAL, text });
  await send('{"Message":"An error has occurred."}');
  await tap(app, 'Annual Report');
  await expect(app.page.locator('ion-toast')).toContainText('The download failed');
  await expect(deleteButton(app, 'Annual Report')).toBeHidden();

  // A truncated PDF, which is recognised as broken only when it opens
  await send('%PDF-1.7\n1 0 obj');
  await tap(app, 'Annual Report');
  await expect(app.documentViewer.getByText('No data available.')).toBeVisible();
  await app.documentViewer.getByRole('button', { name: 'Back' }).click();
  await expect(deleteButton(app, 'Annual Report')).toBeHidden();
  await app.serviceShould();
  await tap(app, 'Annual Report');
  await expect(app.documentViewer.locator('canvas').first()).toBeVisible();
});

test('a cancelled download leaves the report as it was', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('report');
  await app.hold('files/reports/');
  await tap(app, 'Annual Report');
  await app.page.getByRole('button', { name: 'Move to background' }).click();
  await tap(app, 'Sustainability Report');
  await app.page.locator('app-progress-tab').getByRole('button', { name: 'Cancel' }).click();
  await expect(report(app, 'Sustainability Report').getByRole('progressbar')).toBeHidden();
  await expect(report(app, 'Annual Report').getByRole('progressbar')).toBeVisible();
  await expect(deleteButton(app, 'Sustainability Report')).toBeHidden();
});

test('reports of the first download can be opened and deleted, also those of another company', async ({
  app,
}) => {
  const queue = [
    { FileName: ANNUAL, Folder: 'ae-noorvane' },
    { FileName: 'Marsa_Noor_at_a_Glance_ENG.pdf', Folder: 'ae-marsanoor' },
  ];
  const list = await app.page.request.get('/service/api/v1/download/ae-noorvane/en-gb');
  const offered = Object.values(((await list.json()) as { report: Record<string, object[]> }).report).flat();
  const stored = offered.filter((item) =>
    queue.some(({ FileName }) => FileName === (item as { FileName: string }).FileName),
  );
  await app.open({
    device: 'android-old',
    settings: { common: { showconfirmdownload: true } },
    stored: { '_downloadqueue_en-gb': JSON.stringify(stored) },
  });
  await app.openModule('report');
  await expect(deleteButton(app, 'Annual Report')).toBeVisible();
  await app.button('Marsa Noor').tap();
  await expect(deleteButton(app, 'at a Glance')).toBeVisible();
  await tap(app, 'at a Glance');
  await app.page.getByRole('button', { name: 'Open' }).click();
  await expect
    .poll(() => app.phoneCalls('open file'))
    .toEqual([
      { path: expect.stringMatching(/^Library\/ae-marsanoor\//) as unknown, mimeType: 'application/pdf' },
    ]);

  // In delete mode taps open no report and change no tab
  await deleteButton(app, 'at a Glance').tap();
  await app.expectAccessible();
  await app.button('Annual Reports').tap();
  await tap(app, 'at a Glance');
  await deleteButton(app, 'at a Glance').tap();
  const buttons = app.top.locator('ion-footer');
  await expect(buttons).toBeHidden();
  await deleteButton(app, 'at a Glance').tap();
  await buttons.getByRole('button', { name: 'Delete' }).tap();
  await expect(deleteButton(app, 'at a Glance')).toBeHidden();
  await expect(buttons).toBeHidden();
  expect(await app.phoneCalls('open file')).toHaveLength(1);
});

test('a newer Android opens reports in the browser, and offline from the device', async ({ app }) => {
  await app.open({ device: 'android', settings: { common: { socialsharing: ['whatsapp', 'email'] } } });
  await app.openPage('presentationReports');
  const open = async (name: string) => {
    await tap(app, name);
    await app.page.getByRole('button', { name: 'Open' }).click();
  };
  await open('Annual Report');
  await expect(deleteButton(app, 'Annual Report')).toBeVisible();
  const address = new URL(`/service/files/reports/AE-NOORVANE/${ANNUAL}`, app.page.url()).href;
  await expect.poll(() => app.phoneCalls('system browser')).toEqual([address]);

  await app.openModule('report');
  // Reports opened in the browser aren't stored, so the hint about stored reports is hidden
  await expect(app.top.locator('.hint')).toBeHidden();
  await open('Governance Report');
  await expect.poll(() => app.phoneCalls('system browser')).toHaveLength(2);
  expect(await fetched(app)).toBe(1);
  await app.raise('online', false);
  await open('Annual Report');
  await expect.poll(() => app.phoneCalls('open file')).toHaveLength(1);

  await app.raise('online', true);
  await tap(app, 'Annual Report');
  await app.page.getByRole('button', { name: 'Share' }).click();
  const sheet = app.page.locator('ion-action-sheet');
  await expect(sheet.getByRole('button')).toHaveText(['Mail', 'WhatsApp']);
  await sheet.getByRole('button', { name: 'WhatsApp' }).click();
  await expect
    .poll(() => app.phoneCalls('whatsapp'))
    .toEqual([{ text: 'Noorvane Energy - Annual Reports Annual Report', link: address }]);
});

test('a list that fails to load says so, and loads with the next tap on its tab', async ({ app }) => {
  await app.serviceShould({ path: 'documentlibrary/', status: 500 });
  await app.open({ device: 'iphone' });
  await app.openModule('report');
  await expect(app.top.getByText('Connection failed')).toBeVisible();
  await app.serviceShould();
  await app.button('Annual Reports').tap();
  await expect(report(app, 'Annual Report')).toBeVisible();

  await app.raise('online', false);
  await app.button('Quarterly Reports').tap();
  await expect(app.top.getByText('No data available.')).toBeVisible();
  await app.button('Annual Reports').tap();
  await expect(report(app, 'Annual Report')).toBeVisible();
});

test('only the page of presentations shows an alert for a refused certificate', async ({ app }) => {
  const alert = app.page.getByRole('alertdialog');
  await app.open({
    device: 'iphone',
    phone: { certificate: 'refused' },
    defaults: { common: { sslCertificateCheck: true } },
  });
  // The home page shows the same alert
  await alert.getByRole('button').click();
  await app.openModule('report');
  await expect(app.top.getByText('Connection failed')).toBeVisible();
  await expect(alert).toBeHidden();
  await app.openPage('presentationReports');
  await expect(alert.getByText('Connection failed')).toBeVisible();
});

test('a report’s name has the year unless its caption does, and presentations have captions for years only', async ({
  app,
}) => {
  const files = ['AR_2024_ENG.pdf', 'AR_2023_ENG.pdf', 'Notice_2023_ENG.pdf'];
  await app.serviceShould({
    path: 'documentlibrary/',
    text: JSON.stringify(files.map((FileName) => ({ FileName, ETag: FileName }))),
  });
  const groups = [{ phraseid: 'Common/Report', nameprefix: 'AR_' }];
  const tabs = [{ tabid: 'a', phraseid: 'Report/AnnualReport', groupbyyear: true, groups }];
  await app.open({
    device: 'iphone',
    settings: { report: [{ module: 'report', languages: 'en-gb', tabs }] },
  });
  await app.openModule('report');
  await expect(app.top.locator('.filename')).toHaveText(['AR 2024', 'AR 2023']);
  await app.openPage('presentationReports');
  await expect(app.top.locator('h2.caption')).toHaveText(['2024', '2023']);
  await expect(app.top.locator('.filename')).toHaveText(['AR', 'AR', 'Notice']);
});

test('a pushed report opens with its tab, and a hint that was closed stays closed', async ({ app }) => {
  const list = await app.page.request.get('/service/api/v1/documentlibrary/ae-kvt/ar-ae/report/id_2');
  const [newest, ...older] = (await list.json()) as { FileName: string; ETag: string }[];
  await app.open({
    device: 'iphone',
    company: 'ae-kvt',
    language: 'ar-ae',
    // The device's copy of the list, without the new report
    stored: { 'report_id_2_ar-ae': { cacheTime: currentTime(), data: older } },
  });
  await app.run(
    ({ globals, nav }, pushData) => nav.push(globals.root!.findPage('reports')!, { pushData }, 'report'),
    { ...newest, TabId: 'id_2' },
  );
  await expect(app.documentViewer.getByText('الربع الثالث 2026')).toBeVisible();
  await app.documentViewer.getByRole('button').first().click();
  await expect(report(app, 'الربع الثالث 2026')).toBeVisible();
  const hint = app.top.locator('.hint');
  await app.expectAccessible();
  await hint.getByRole('button').tap();
  await app.goBack();
  await app.openModule('report');
  await expect(report(app, 'التقرير السنوي 2025')).toBeVisible();
  await expect(hint).toBeHidden();
});

test('in another language the library has the reports of that language', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('report');
  await app.settled();
  await app.changeLanguage('ar-ae');
  await app.openModule('report');
  await expect.poll(() => app.requests('documentlibrary/ae-noorvane/ar-ae/')).toHaveLength(1);
});

test('a text in the library comes in the user’s language if it is there, else in English', async ({
  app,
}) => {
  const tabs = [{ tabid: 'printed', type: 'dynamic', sourcename: 'printed' }];
  const settings = { report: [{ module: 'report', languages: 'en-gb,ar-ae,de-de', tabs }] };
  // After a failure the next attempt may bring the text in the user's language
  await app.serviceShould({ path: 'printed_fr', status: 500 });
  await app.open({ device: 'iphone', language: 'fr-fr', settings });
  await app.openModule('report');
  await expect(app.top.locator('app-no-data')).toBeVisible();
  await expect(app.top.locator('.hint')).toBeHidden();
  expect(await app.requests('printed_en')).toEqual([]);

  for (const [language, service, lang, text] of [
    ['es-es', { path: 'printed_es', text: '<p>Informes impresos</p>' }, 'es-es', 'Informes impresos'],
    ['de-de', { path: 'printed_de', text: 'null' }, 'en-gb', 'Reports on paper'],
    ['fr-fr', { path: 'printed_fr', status: 404 }, 'en-gb', 'Reports on paper'],
  ] as const) {
    await app.serviceShould(service);
    await app.open({ device: 'iphone', language, settings });
    await app.openModule('report');
    await expect(app.top.locator('app-markup')).toContainText(text);
    await expect(app.top.locator('app-markup')).toHaveAttribute('lang', lang);
  }
  await app.goBack();
  await app.disconnect();
  await app.openModule('report');
  await expect(app.top.locator('app-markup')).toContainText('Reports on paper');
});
