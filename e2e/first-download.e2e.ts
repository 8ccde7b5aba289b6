import { expect as baseExpect, test, type App } from './app';

/** With a longer time-out, since the app pauses for a second after each file */
const expect = baseExpect.configure({ timeout: 15_000 });

const offered = { common: { showconfirmdownload: true } };
const report = (FileName: string, Folder = 'ae-noorvane') => ({
  FileName,
  ETag: '1',
  FileSize: 1,
  Folder,
  Type: 'report',
});
const [annual, results, brochure] = [
  report('AR_Annual_Report_2025_ENG.pdf'),
  report('FS_Q3_2026_ENG.pdf'),
  report('Marsa_Noor_at_a_Glance_ENG.pdf', 'ae-marsanoor'),
];
const queued = (...reports: object[]) => ({ '_downloadqueue_en-gb': JSON.stringify(reports) });

const storedFiles = async (app: App) =>
  ((await app.phoneCalls('exclude from backup')) as string[]).filter(
    (path) => !path.startsWith('menu-images/'),
  );
const queuedFiles = async (app: App, language = 'en-gb') => {
  const queue = (await app.stored(`_downloadqueue_${language}`)) as string | undefined;
  return queue && (JSON.parse(queue) as { FileName: string }[]).map(({ FileName }) => FileName);
};
const reportRequests = async (app: App) =>
  (await app.requests('files/reports/')).map((line) => line.split('/').at(-1));

test('a new user is offered the reports, downloads them and opens them offline', async ({ app }) => {
  await app.open({ device: 'iphone', settings: offered });
  await expect(app.top.getByText(/^0\.\d\d MB$/)).toBeVisible();
  await app.expectAccessible();

  await app.top.getByRole('button', { name: 'Download' }).click();
  await expect(app.page.getByRole('dialog')).toBeHidden();
  await expect.poll(() => storedFiles(app), { timeout: 15_000 }).toHaveLength(5);
  const files = await storedFiles(app);
  expect(files.filter((path) => /^Reports\/[\w-]+_0x\w+\.pdf$/.test(path))).toHaveLength(4);
  expect(files.filter((path) => path.startsWith('Library/ae-marsanoor/'))).toHaveLength(1);
  await expect.poll(() => queuedFiles(app)).toEqual([]);

  await app.disconnect();
  await app.openModule('report');
  const newest = app.button('Annual Report').first();
  await newest.tap();
  await expect(app.documentViewer.locator('canvas').first()).toBeVisible();
  await app.documentViewer.getByRole('button', { name: 'Back' }).click();
  await app.reconnect();
  await expect(newest.locator('img')).toBeVisible();
});

test('reports that a user has downloaded open offline after an update of the app, without a first download too', async ({
  app,
}) => {
  const openReport = async () => {
    await app.openModule('report');
    await app.button('Annual Report').first().tap();
    await expect(app.documentViewer.locator('canvas').first()).toBeVisible();
  };
  await app.open({ device: 'iphone' });
  await openReport();
  const updated = { buildversion: '1600000000000' };
  await app.open({ device: 'iphone', phone: { network: 'none' }, stored: updated });
  await openReport();

  // Earlier versions have deleted the lists
  const list = 'report_annual_en-gb';
  await app.open({ device: 'iphone', stored: { [list]: null } });
  await expect.poll(() => app.stored(list)).toBeTruthy();
});

test('after "Cancel" the offer doesn’t return', async ({ app }) => {
  await app.open({ device: 'iphone', language: 'ar-ae', settings: offered });
  const dialog = app.page.getByRole('dialog');
  await app.top.getByRole('button', { name: 'إلغاء' }).click();
  await expect(dialog).toBeHidden();
  expect(await queuedFiles(app, 'ar-ae')).toEqual([]);

  await app.page.reload();
  await expect(app.homePrice).toBeVisible();
  await app.page.waitForTimeout(1000);
  await expect(dialog).toBeHidden();
  expect(await app.requests('download/totalsize/')).toHaveLength(1);
});

for (const [answer, change, queue] of [
  ['without an answer', { status: 500 }, undefined],
  ['with nothing to download', { text: '0' }, []],
] as const) {
  test(`${answer} the offer closes, and returns at the next start only if the size is still unknown`, async ({
    app,
  }) => {
    await app.serviceShould({ path: 'download/totalsize/', ...change, delay: 1000 });
    await app.open({ device: 'android', settings: offered });
    await expect(app.page.getByRole('dialog')).toBeVisible();
    await expect(app.page.getByRole('dialog')).toBeHidden();
    expect(await queuedFiles(app)).toEqual(queue);
  });
}

test('the dialog adds up the size of a remaining queue without a request', async ({ app }) => {
  const sizes = [1.25, '2.5'].map((FileSize) => ({ ...annual, FileSize }));
  await app.open({ device: 'android', stored: queued(...sizes) });
  const answer = app.openModal('ConfirmDownloadPage');
  await expect(app.top.getByText('3.75 MB')).toBeVisible();
  expect(await app.requests('download/totalsize/')).toEqual([]);
  await app.top.getByRole('button', { name: 'Download' }).click();
  expect(await answer).toEqual({ download: true });
});

test('the back key puts the offer off until the next start', async ({ app }) => {
  await app.open({ device: 'android', settings: offered });
  await expect(app.top.getByText(/MB$/)).toBeVisible();
  await app.raise('back');
  await expect(app.page.locator('app-start-download-confirm')).toBeHidden();
  expect(await queuedFiles(app)).toBeUndefined();
});

test.describe('The reports come in the background', () => {
  test('after an interruption the next start goes on without asking', async ({ app }) => {
    await app.serviceShould({ path: results.FileName, delay: 60_000 });
    await app.open({ device: 'android', settings: offered, stored: queued(annual, results, brochure) });
    await expect.poll(() => reportRequests(app)).toEqual([annual.FileName, results.FileName]);
    expect(await queuedFiles(app)).toEqual([results.FileName, brochure.FileName]);

    await app.serviceShould();
    await app.page.reload();
    await expect(app.homePrice).toBeVisible();
    await expect
      .poll(() => storedFiles(app))
      .toEqual(['Reports/FS_Q3_2026_ENG_1.pdf', 'Library/ae-marsanoor/Marsa_Noor_at_a_Glance_ENG_1.pdf']);
    await expect.poll(() => queuedFiles(app)).toEqual([]);
    expect(await reportRequests(app)).toHaveLength(4);
    expect(await app.requests('download/totalsize/')).toEqual([]);
  });

  test('lists of the library that failed to load come at the next start', async ({ app }) => {
    await app.serviceShould({ path: 'documentlibrary/', status: 500 });
    await app.open({ device: 'android', settings: offered, stored: queued(annual) });
    await expect.poll(() => queuedFiles(app)).toEqual([]);
    expect(await app.stored('report_annual_en-gb')).toBeUndefined();

    await app.serviceShould();
    await app.page.reload();
    await expect.poll(() => app.stored('report_annual_en-gb')).toBeDefined();
  });

  test('reports of an interrupted download open offline, also if the service has newer versions by now', async ({
    app,
  }) => {
    const list = { cacheTime: 0, data: [annual] };
    await app.open({
      device: 'iphone',
      settings: offered,
      stored: { ...queued(annual), 'report_annual_en-gb': list },
    });
    await expect.poll(() => queuedFiles(app)).toEqual([]);
    await app.settled();
    await app.disconnect();
    await app.openModule('report');
    await app.button('Annual Report').first().tap();
    await expect(app.documentViewer.locator('canvas').first()).toBeVisible();
  });

  test('a change of language waits for the current file and leaves the rest for later', async ({ app }) => {
    await app.serviceShould({ path: annual.FileName, delay: 1500 });
    const arabic = { '_downloadqueue_ar-ae': JSON.stringify([brochure]) };
    await app.open({
      device: 'android',
      settings: offered,
      stored: { ...queued(annual, results), ...arabic },
    });
    await expect.poll(() => reportRequests(app)).toEqual([annual.FileName]);
    await app.changeLanguage('ar-ae');

    await expect.poll(() => queuedFiles(app, 'ar-ae')).toEqual([]);
    expect(await reportRequests(app)).toEqual([annual.FileName, brochure.FileName]);
    expect(await queuedFiles(app)).toEqual([results.FileName]);
  });

  test('a file that always fails is left for the next start', async ({ app }) => {
    const missing = report('missing.pdf');
    await app.open({ device: 'android', settings: offered, stored: queued(missing, annual) });
    const tries = [missing, annual, missing, missing].map(({ FileName }) => FileName);
    await expect.poll(() => reportRequests(app)).toEqual(tries);
    await app.page.waitForTimeout(1500);
    expect(await reportRequests(app)).toEqual(tries);
    expect(await queuedFiles(app)).toEqual([missing.FileName]);
  });

  test('a download that began on a dead line goes on when the line works again', async ({ app }) => {
    await app.open({ device: 'android', settings: offered });
    await expect(app.top.getByText(/MB$/)).toBeVisible();
    // The phone still reports a connection
    const cut = (part: RegExp) => app.page.route(part, (route) => route.abort());
    await cut(/\/service\//);
    await app.top.getByRole('button', { name: 'Download' }).click();
    await expect(app.page.getByRole('dialog')).toBeHidden();
    await app.settled();
    expect(await queuedFiles(app)).toBeUndefined();

    // The line breaks again after the list of reports
    await cut(/\/files\/|markettimezone/);
    await app.page.unroute(/\/service\//);
    await app.raise('resume');
    const triedFiles = async () =>
      ((await app.phoneCalls('download')) as { address: string }[]).filter(({ address }) =>
        address.includes('/reports/'),
      );
    await expect.poll(triedFiles).toHaveLength(1);
    await app.page.waitForTimeout(2500);
    expect(await triedFiles()).toHaveLength(1);
    expect(await queuedFiles(app)).toHaveLength(5);

    await app.page.unroute(/\/files\/|markettimezone/);
    await expect.poll(() => queuedFiles(app), { timeout: 30_000 }).toEqual([]);
  });

  test('a full storage ends the download after one file, and the next start tries another', async ({
    app,
  }) => {
    await app.open({
      device: 'android',
      phone: { storage: 'full' },
      settings: offered,
      stored: queued(annual, results),
    });
    await expect.poll(() => queuedFiles(app)).toEqual([results.FileName, annual.FileName]);
    await app.page.waitForTimeout(2500);
    expect(await reportRequests(app)).toEqual([annual.FileName]);
  });

  test('the download pauses while there is no connection', async ({ app }) => {
    await app.serviceShould({ path: 'files/', status: 503, delay: 500 });
    await app.open({ device: 'android', settings: offered, stored: queued(annual) });
    await expect.poll(() => reportRequests(app)).toHaveLength(1);
    await app.raise('online', false);
    await app.page.waitForTimeout(3000);
    expect(await reportRequests(app)).toHaveLength(1);

    await app.serviceShould();
    await app.raise('online', true);
    await expect.poll(() => storedFiles(app)).toEqual(['Reports/AR_Annual_Report_2025_ENG_1.pdf']);
  });

  test('files whose names lead out of the report folders are left out', async ({ app }) => {
    const strange = [report('../../settings.json'), report('..', 'AE-NOORVANE'), report('a.pdf', '../..')];
    await app.open({ device: 'android', settings: offered, stored: queued(...strange, annual) });
    await expect.poll(() => queuedFiles(app)).toEqual([]);
    expect(await storedFiles(app)).toEqual(['Reports/AR_Annual_Report_2025_ENG_1.pdf']);
    expect(await reportRequests(app)).toEqual([annual.FileName]);
  });
});

test.describe('In the foreground', () => {
  const screen = (app: App) => app.page.locator('app-start-download-page');

  test('the screen shows the progress and closes when all files have arrived', async ({ app }) => {
    await app.open({ device: 'iphone' });
    const first = await app.hold(annual.FileName);
    const second = await app.hold('Sustainability');
    const closed = app.openModal('StartDownloadPage');
    await expect(screen(app).getByText('0 %')).toBeVisible();
    await first.release();
    await expect(screen(app).getByText(/^\d\d?\.\d\d%$/)).toBeVisible();
    await expect(screen(app).getByText(/^0\.\d\dMB\/0\.\d\dMB$/)).toBeVisible();
    await expect(screen(app).getByText(/^About \d+ (minutes|seconds) remaining$/)).toBeVisible();
    await app.expectAccessible();
    await second.release();
    await closed;
    await expect.poll(() => queuedFiles(app)).toEqual([]);
    expect(await storedFiles(app)).toHaveLength(5);
  });

  test('a hidden download continues, a second screen joins it, and "Cancel" keeps the other files for later', async ({
    app,
  }) => {
    await app.open({ device: 'android', stored: queued(annual, results, brochure) });
    const held = await app.hold(results.FileName);
    void app.openModal('StartDownloadPage');
    await screen(app).getByRole('button', { name: 'Hide' }).tap();
    await expect(screen(app)).toBeHidden();
    await expect.poll(() => held.waiting).toBe(1);
    void app.openModal('StartDownloadPage');
    await screen(app).getByRole('button', { name: 'Cancel' }).tap();
    await expect(screen(app)).toBeHidden();
    await held.release();
    await app.page.waitForTimeout(1500);
    expect(await queuedFiles(app)).toEqual([results.FileName, brochure.FileName]);
    expect(await reportRequests(app)).toEqual([annual.FileName, results.FileName]);
  });

  test('a failed request for the list of files is reported', async ({ app }) => {
    await app.serviceShould({ path: 'api/v1/download/', status: 500 });
    await app.open({ device: 'iphone' });
    const closed = app.openModal('StartDownloadPage');
    await expect(screen(app).getByText('The download failed. Please try again later.')).toBeVisible();
    await screen(app).getByRole('button', { name: 'Hide' }).tap();
    await closed;
  });
});
