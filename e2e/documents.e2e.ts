import type { BrowserContext, Page, Route } from '@playwright/test';
import { expect, test, type App } from './app';

const picture = '/assets/company/icon.png';

interface Notice {
  Title: string;
  Links: string[];
}

/** The latest disclosures with a PDF. Some have a web page instead. */
async function notices(app: App): Promise<[Notice, Notice]> {
  const list = await app.page.request.get('/service/api/v1/regulatorydisclosures/ae-noorvane/en-gb/9/');
  return ((await list.json()) as Notice[]).filter(({ Links }) => Links[0]?.endsWith('.pdf')) as [
    Notice,
    Notice,
  ];
}

/** Opens a picture from the service in the document viewer, as a tap on a page does */
const openPicture = (app: App, isRenewed = '') =>
  app.runAfterTap(({ helper, page }, renewed) => {
    const place = { address: '/assets/company/icon.png', folder: 'Reports', name: 'Solar park #1.png' };
    const document = { ...place, isRenewed: !!renewed };
    void helper.openDocument(page, document, { title: 'Solar park', showFooter: true });
  }, isRenewed);

/** Downloads of this picture only, since the start also downloads one for the side menu */
const fetched = async (app: App) =>
  ((await app.phoneCalls('download')) as { address: string }[]).filter(({ address }) => address === picture);

test('an iPhone fetches a document with its progress, shows it and shares it', async ({ app }) => {
  await app.open({ device: 'iphone' });
  const download = await app.hold(picture);
  let called = await openPicture(app);
  await expect(app.page.getByRole('progressbar', { name: 'Solar park' })).toBeVisible();
  await app.expectAccessible();
  await download.release();
  const viewer = app.documentViewer;
  await expect(viewer.getByRole('img', { name: 'Solar park' })).toBeVisible();
  await app.expectAccessible();
  // Phones can be rotated while a document is open
  expect(await app.phoneCalls('unlock orientation')).toHaveLength(1);
  expect(await app.phoneCalls('lock orientation')).toEqual(['portrait']);

  // The document stays open for a mail, and closes for a tweet
  const share = () => viewer.getByRole('button', { name: 'Share' }).click();
  await share();
  await app.page.getByRole('button', { name: 'Send via Email' }).click();
  await expect.poll(called).toEqual(['shareAttachmentToEmail']);
  await share();
  await app.page.getByRole('button', { name: 'Tweet this' }).click();
  await expect(viewer).toBeHidden();
  await expect.poll(called).toEqual(['shareAttachmentToEmail', 'shareAttachmentToTweet']);
  await expect.poll(() => app.phoneCalls('lock orientation')).toEqual(['portrait', 'portrait']);

  // The document is stored on the device now, so it opens offline
  await app.raise('online', false);
  called = await openPicture(app);
  await expect(viewer.getByRole('img', { name: 'Solar park' })).toBeVisible();
  await expect(viewer.getByRole('button', { name: 'Share' })).toBeDisabled();
  await viewer.getByRole('button', { name: 'Back' }).click();
  await expect.poll(called).toEqual(['onBackFromDocView']);
  expect(await fetched(app)).toHaveLength(1);
});

test('a stored document opens on a line that carries nothing', async ({ app, page }) => {
  await app.open({ device: 'iphone' });
  await openPicture(app);
  const shown = app.documentViewer.getByRole('img', { name: 'Solar park' });
  await expect(shown).toBeVisible();
  await app.documentViewer.getByRole('button', { name: 'Back' }).click();
  await expect(app.documentViewer).toBeHidden();
  await page.route(`**${picture}`, () => {});
  await openPicture(app, 'renewed');
  await expect(shown).toBeVisible({ timeout: 15_000 });
});

test('a download that was moved to the background opens nothing, and the next tap joins it', async ({
  app,
}) => {
  await app.open({ device: 'android-old' });
  const download = await app.hold(picture);
  await openPicture(app);
  await app.page.getByRole('button', { name: 'Move to background' }).click();
  await expect(app.page.getByRole('progressbar')).toBeHidden();
  await openPicture(app);
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  expect(await app.phoneCalls('open file')).toEqual([]);
  await download.release();
  await expect
    .poll(() => app.phoneCalls('open file'))
    .toEqual([{ path: 'Reports/Solar park #1.png', mimeType: 'image/png' }]);
  expect(await fetched(app)).toHaveLength(1);
});

test('a second tap while the progress opens is ignored, also on a slow phone', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  // Loads the code that opens documents, but not that of the progress
  await app.run(({ helper }) => helper.openDocument({}, '', { title: '', pageLeft: AbortSignal.abort() }));
  await app.hold(picture);
  const code = await app.hold('.js');
  const document = { address: picture, folder: 'Reports', name: 'Solar park #1.png' };
  const tap = () => app.callHelper('openDocument', {}, document, { title: 'Solar park' });
  await tap();
  await expect.poll(() => code.waiting).toBeGreaterThan(0);
  await app.page.waitForTimeout(500);
  await tap();
  await code.release();
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  // A second one would open 400 ms after the tap
  await app.page.waitForTimeout(800);
  await expect(app.page.locator('ion-modal')).toHaveCount(1);
});

test('of two documents tapped at once only the second one opens, though the first is stored', async ({
  app,
}) => {
  await app.open({ device: 'iphone' });
  await openPicture(app);
  await app.documentViewer.getByRole('button', { name: 'Back' }).click();
  await expect(app.documentViewer).toHaveCount(0);
  await app.hold('icon.png?late');
  await app.runAfterTap(({ helper, page }) => {
    const open = (name: string, address: string) =>
      void helper.openDocument(page, { address, folder: 'Reports', name }, { title: name });
    open('Solar park #1.png', '/assets/company/icon.png');
    open('Second.png', '/assets/company/icon.png?late');
  });
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  await expect(app.page.locator('ion-modal')).toHaveCount(1);
});

test('a document that is tapped while another one opens is ignored', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.hold('icon.png?late');
  await app.runAfterTap(({ helper, page }) => {
    const open = (title: string, address: string) =>
      void helper.openDocument(page, { address, folder: 'Reports', name: `${title}.png` }, { title });
    open('First', '/assets/company/icon.png');
    const opening = new MutationObserver(() => {
      if (!document.querySelector('ion-modal')) return;
      opening.disconnect();
      open('Second', '/assets/company/icon.png?late');
    });
    opening.observe(document.body, { childList: true, subtree: true });
  });
  await expect(app.documentViewer).toContainText('First');
  // A download's progress would open 400 ms after the tap
  await app.page.waitForTimeout(800);
  await expect(app.page.locator('ion-modal')).toHaveCount(1);
});

test('a cancelled download leaves nothing behind', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.hold(picture);
  await openPicture(app);
  await app.page.getByRole('button', { name: 'Cancel' }).click();
  await openPicture(app);
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  expect(await fetched(app)).toHaveLength(2);
});

test('a failed download shows one message, also after two taps and in the background', async ({ app }) => {
  await app.open({ device: 'iphone', language: 'de-de' });
  let fail = () => {};
  const failing = new Promise<void>((resolve) => (fail = resolve));
  await app.page.route(`**${picture}*`, async (route) => {
    await failing;
    await route.fulfill({ status: 500 });
  });
  await openPicture(app);
  await app.page.getByRole('button', { name: 'Im Hintergrund laden' }).click();
  await openPicture(app);
  await expect(app.page.getByRole('progressbar')).toBeVisible();
  fail();
  await expect(app.page.locator('ion-toast')).toContainText('Der Download ist fehlgeschlagen.');
  await expect(app.page.getByRole('progressbar')).toBeHidden();
  await expect(app.documentViewer).toHaveCount(0);

  // Offline the download fails at once
  await expect(app.page.locator('ion-toast')).toHaveCount(0);
  await app.raise('online', false);
  await openPicture(app);
  await expect(app.page.locator('ion-toast')).toContainText('Der Download ist fehlgeschlagen.');
});

test('a download that fills the storage says so', async ({ app }) => {
  await app.open({ device: 'iphone', phone: { storage: 'full' } });
  await openPicture(app);
  await expect(app.page.locator('ion-toast')).toContainText('There is not enough free space on your device.');
});

test('a document doesn’t open after its page was left', async ({ app }) => {
  await app.open({ device: 'ipad' });
  await app.openModule('report');
  await expect(app.top.getByRole('listitem').first()).toBeVisible();
  await app.settled();
  const code = await app.hold('.js');
  await app.top.getByRole('listitem').first().getByRole('button').first().tap();
  await expect.poll(() => code.waiting).toBeGreaterThan(0);
  await app.goBack();
  await code.release();
  await app.settled();
  await expect(app.documentViewer).toHaveCount(0);
});

/** Moves two fingers between these places on a line across the screen */
async function pinch(context: BrowserContext, page: Page, from: number[], to: number[]): Promise<void> {
  const session = await context.newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', places: number[]) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: places.map((x, id) => ({ x, y: 400, id })),
    });
  await touch('touchStart', from);
  // The first move only tells that this is a pinch
  await touch(
    'touchMove',
    from.map((x, id) => (x + to[id]!) / 2),
  );
  await touch('touchMove', to);
  await touch('touchEnd', []);
}

test('a pinch enlarges a picture', async ({ app, page, context }) => {
  await app.open({ device: 'iphone' });
  await openPicture(app);
  const shown = page.getByRole('img', { name: 'Solar park' });
  await expect(shown).toBeVisible();
  const { width } = (await shown.boundingBox())!;
  await pinch(context, page, [150, 250], [100, 300]);
  await expect.poll(async () => (await shown.boundingBox())!.width).toBeCloseTo(2 * width, 0);
});

test('a newer Android shows documents in its browser, and without a connection from the device', async ({
  app,
}) => {
  await app.open({ device: 'android' });
  await openPicture(app);
  await expect.poll(() => app.phoneCalls('system browser')).toEqual([new URL(picture, app.page.url()).href]);
  await app.raise('online', false);
  await openPicture(app);
  await expect.poll(() => app.phoneCalls('open file')).toHaveLength(1);
});

test('an iPhone shows the newest version of a notice, and its stored copy when the request fails', async ({
  app,
}) => {
  const [first, corrected] = await notices(app);
  await app.open({ device: 'iphone' });
  const viewer = app.documentViewer;
  const show = async (answer: (route: Route) => Promise<void>, text: string) => {
    await app.page.route('**/notice', answer);
    await app.runAfterTap(({ helper, page }) => {
      // The name has no extension, so the app has to recognise the PDF by its content
      const document = { address: '/notice', folder: 'Disclosure', name: 'notice', isRenewed: true };
      void helper.openDocument(page, document, { title: 'Notice' });
    });
    await expect(viewer.getByText(text).first()).toBeVisible();
    await viewer.getByRole('button', { name: 'Back' }).click();
    await expect(viewer).toHaveCount(0);
  };
  const send = (notice: Notice) => async (route: Route) =>
    route.fulfill({ response: await app.page.request.get(notice.Links[0]!) });
  // The title can continue on a second line of the PDF, so only its beginning is compared
  const titleOf = (notice: Notice) => notice.Title.split(':')[0]!.slice(0, 40);
  await show(send(first), titleOf(first));
  await show(send(corrected), titleOf(corrected));
  await show((route) => route.abort(), titleOf(corrected));

  // Nothing opens after the user has cancelled
  await app.page.route('**/notice', () => undefined);
  await app.runAfterTap(({ helper, page }) => {
    const document = { address: '/notice', folder: 'Disclosure', name: 'notice', isRenewed: true };
    void helper.openDocument(page, document, { title: 'Notice' });
  });
  await app.page.getByRole('button', { name: 'Cancel' }).click();
  await app.page.waitForTimeout(500);
  await expect(viewer).toHaveCount(0);

  // Of two documents the one that was tapped last opens, although the other arrives later
  await app.page.route('**/late', async (route) => {
    await app.page.waitForTimeout(200);
    await send(first)(route);
  });
  await app.runAfterTap(({ helper, page }) => {
    for (const name of ['late', 'notice'])
      void helper.openDocument(page, { address: `/${name}`, folder: 'Disclosure', name }, { title: name });
  });
  await expect(viewer).toBeVisible();
  await app.page.waitForTimeout(500);
  await expect(viewer.locator('ion-title')).toHaveText('notice');
});

test('a web page opens in the in-app browser, and offline from the device without its scripts', async ({
  app,
}) => {
  const body = '<h1>Results</h1><script>document.body.append("Script at work")</script>';
  await app.page.route('**/results.html', (route) => route.fulfill({ body, contentType: 'text/html' }));
  await app.open({ device: 'iphone' });
  const show = () =>
    app.runAfterTap(({ helper, page }) => {
      const document = { address: '/results.html', folder: 'Disclosure', name: 'results.html' };
      void helper.openDocument(page, document, { title: 'Results' });
    });
  const called = await show();
  await expect.poll(() => app.phoneCalls('in-app browser')).toHaveLength(1);
  await app.page.getByRole('button', { name: 'Close' }).click();
  await expect.poll(called).toEqual(['onBackFromDocView']);

  await app.raise('online', false);
  await show();
  const frame = app.page.frameLocator('app-document-viewer iframe');
  await expect(frame.getByRole('heading', { name: 'Results' })).toBeVisible();
  await expect(frame.getByText('Script at work')).toHaveCount(0);
});

test('a web page closes for a link, opens above no other page or document, and stays when the page below goes', async ({
  app,
}) => {
  let answer = (): void => undefined;
  await app.page.route('**/results.html', async (route) => {
    if (route.request().resourceType() === 'document')
      await new Promise<void>((resolve) => (answer = resolve));
    await route.fulfill({ body: '<h1>Results</h1>', contentType: 'text/html' });
  });
  await app.open({ device: 'iphone' });
  const web = app.page.locator('iframe[title=Results]');
  const show = async () => {
    await app.openModule('disclosures');
    await app.run(({ helper }) => {
      const document = { address: '/results.html', folder: 'Disclosure', name: 'results.html' };
      void helper.openDocument({}, document, { title: 'Results' });
    });
    await expect(web).toBeAttached();
  };
  await show();
  // The frame is there before its request arrives
  await expect
    .poll(() => {
      answer();
      return web.isVisible();
    })
    .toBe(true);
  await app.goBack();
  await app.settled();
  await expect(web).toBeVisible();
  await app.raise('link', 'example.noorvane://account/resetpassword/?email=a%40b.example&code=1');
  await expect(app.page.getByText('Reset Password').first()).toBeVisible();
  await expect(web).toHaveCount(0);

  await show();
  await app.button('Back').click();
  await expect(web).toHaveCount(0);

  await show();
  await openPicture(app);
  await expect(app.documentViewer).toBeVisible();
  await expect(web).toHaveCount(0);
  await app.documentViewer.getByRole('button', { name: 'Back' }).click();
  await expect(app.documentViewer).toHaveCount(0);

  // The picture is tapped while the phone still reads the stored copy of the web page
  await app.run(({ helper }) => {
    const document = { address: '/results.html', folder: 'Disclosure', name: 'results.html' };
    void helper.openDocument({}, document, { title: 'Results' });
    void helper.openDocument({}, '/assets/company/icon.png', { title: 'Solar park' });
  });
  await expect(app.documentViewer).toBeVisible();
  await app.settled();
  await expect(web).toHaveCount(0);
});

test('the app’s own viewer shows a PDF, or says that it can’t', async ({ app }) => {
  const pages = '2 0 obj <</Type /Pages /Kids [] /Count 0>> endobj';
  const empty = `%PDF-1.4\n1 0 obj <</Type /Catalog /Pages 2 0 R>> endobj\n${pages}\ntrailer <</Root 1 0 R>>`;
  await app.page.route('**/broken.pdf', (route) => route.fulfill({ body: '<!doctype html>' }));
  await app.page.route('**/empty.pdf', (route) => route.fulfill({ body: empty }));
  await app.open({ device: 'android' });
  const show = (address: string) =>
    app.runAfterTap(({ helper, page }, file) => {
      // Calls it twice, as a double tap does
      void helper.openDocument(page, file, { title: 'Notice', forceViewer: true });
      void helper.openDocument(page, file, { title: 'Notice', forceViewer: true });
    }, address);
  const [disclosure] = await notices(app);

  const called = await show(disclosure.Links[0]!);
  const viewer = app.documentViewer;
  // A long title has several lines, which are texts of their own
  await expect(viewer.getByText(disclosure.Title.slice(0, 12)).first()).toBeVisible();
  await app.expectAccessible();
  expect(await called()).toEqual([]);
  await viewer.getByRole('button', { name: 'Back' }).click();
  await expect.poll(called).toEqual(['onBackFromDocView']);
  await show('/empty.pdf');
  await expect(viewer.getByText('No data available.')).toBeVisible();
  await viewer.getByRole('button', { name: 'Back' }).click();
  await expect(viewer).toHaveCount(0);
  await show('/broken.pdf');
  await expect(viewer.getByText('No data available.')).toBeVisible();

  // The back key also closes the share menu, and the page below shows that the connection was lost
  await viewer.getByRole('button', { name: 'Share' }).click();
  const tweet = app.page.getByRole('button', { name: 'Tweet this' });
  await expect(tweet).toBeVisible();
  await app.raise('online', false);
  await expect(viewer.getByText('No internet connection')).toBeVisible();
  await app.raise('back');
  await expect(viewer).toBeHidden();
  await expect(tweet).toBeHidden();
  await expect(app.top.getByText('No internet connection')).toBeVisible();
});

test('double pages of a PDF fit the screen like its cover, also where a link leads to one, and stay for a pinch', async ({
  app,
  page,
  context,
}) => {
  // The second link zooms in a viewer for large screens
  const links = ['XYZ null null null', 'FitR 0 421 1190 842'].map(
    (place, row) =>
      `<</Type/Annot/Subtype/Link/Rect[0 ${row * 400} 595 ${row * 400 + 400}]/Dest[5 0 R/${place}]>>`,
  );
  const cover = `/MediaBox[0 0 595 842]/Annots[${links.join('')}]`;
  const objects = [cover, ...Array<string>(5).fill('/MediaBox[0 0 1190 842]')].map(
    (look, index) => `${index + 3} 0 obj<</Type/Page/Parent 2 0 R${look}>>endobj`,
  );
  const body = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[${objects.map((_, index) => `${index + 3} 0 R`).join(' ')}]/Count 6>>endobj
${objects.join('\n')}
trailer<</Root 1 0 R>>`;
  await page.route('**/report.pdf', (route) => route.fulfill({ body }));
  await app.open({ device: 'iphone' });
  await app.runAfterTap(({ helper, page: host }) => {
    void helper.openDocument(host, '/report.pdf', { title: 'Report' });
  });
  const pages = page.locator('.pdfViewer .page');
  await expect(pages.nth(1).locator('canvas')).toBeVisible();
  expect((await pages.nth(1).boundingBox())!.width).toBe(390);
  const header = (await app.documentViewer.locator('ion-header').boundingBox())!;
  for (const link of await app.documentViewer.getByRole('link').all()) {
    await link.tap();
    await expect.poll(async () => Math.round((await pages.nth(2).boundingBox())!.y)).toBe(header.height);
    expect((await pages.nth(2).boundingBox())!.width).toBe(390);
  }
  await expect(pages.nth(2)).toBeFocused();

  // The user reads on and zooms in. The pages are drawn anew, the one with the link's target too.
  const place = app.documentViewer.locator('app-pdf-document .container');
  await place.evaluate((element) => (element.scrollTop += 200));
  await pinch(context, page, [150, 250], [130, 270]);
  const zoomed = await place.evaluate((element) => element.scrollTop);
  const drawn = pages.nth(2).locator('canvas');
  await expect.poll(() => drawn.evaluate((canvas: HTMLCanvasElement) => canvas.width)).toBeGreaterThan(400);
  await app.settled();
  expect(await place.evaluate((element) => element.scrollTop)).toBe(zoomed);
});

test('a locked PDF asks for its password until it is right, or closes', async ({ app, page }) => {
  const none = `<${'00'.repeat(32)}>`;
  // Made from the password "Rimal"
  const check = '<b5107552d7f2f12ad6b8000c5dceafb22c545055f777ae7bcd7bb7f64777ba16>';
  const body = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 200 200]>>endobj
trailer<</Root 1 0 R/Encrypt<</Filter/Standard/V 1/R 2/O ${none}/U ${check}/P -4>>/ID[${none}${none}]>>`;
  await page.route('**/locked.pdf', (route) => route.fulfill({ body }));
  await app.open({ device: 'iphone' });
  const show = () =>
    app.runAfterTap(({ helper, page: host }) => {
      void helper.openDocument(host, '/locked.pdf', { title: 'Report' });
    });
  const field = page.getByRole('textbox', { name: 'Password' });
  await show();
  await page.getByRole('button', { name: 'Cancel' }).tap();
  await expect(app.documentViewer).toHaveCount(0);
  await app.expectAccessible();

  // "Back" may have been tapped just before the dialog opens
  await show();
  await expect(field).toBeVisible();
  await app.run(({ globals }) => globals.docView!.close());
  await expect(field).toBeHidden();
  await app.expectAccessible();

  await show();
  await field.fill('rimal');
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(field).toHaveValue('');
  await field.fill('Rimal');
  await field.press('Enter');
  await expect(app.documentViewer.locator('canvas')).toBeVisible();
  await expect(field).toBeHidden();
});

test('links in a PDF open outside the app, also to a file of the app’s own, and its forms take no text', async ({
  app,
}) => {
  const addresses = ['https://localhost/downloaded.html', 'https://www.noorvane.example/results'];
  const links = addresses.map(
    (address, row) =>
      `<</Type/Annot/Subtype/Link/Rect[0 ${100 - row * 100} 200 ${190 - row * 100}]/A<</S/URI/URI(${address})>>>>`,
  );
  const field = '<</Type/Annot/Subtype/Widget/FT/Tx/T(Name)/Rect[0 0 10 10]>>';
  const body = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 200 200]/Annots[${links.join('')}${field}]>>endobj
trailer<</Root 1 0 R>>`;
  await app.page.route('**/links.pdf', (route) => route.fulfill({ body }));
  await app.open({ device: 'android' });
  await app.runAfterTap(({ helper, page }) => {
    void helper.openDocument(page, '/links.pdf', { title: 'Notice', forceViewer: true });
  });
  const link = app.documentViewer.getByRole('link');
  await link.first().tap();
  await link.last().press('Enter');
  await expect(app.documentViewer.getByRole('textbox')).toHaveCount(0);
  expect(await app.phoneCalls('system browser')).toEqual(addresses);
  expect(app.page.context().pages()).toHaveLength(1);
});

test('a PDF that was closed leaves none of its pages in memory', async ({ app, page, context }) => {
  await app.open({ device: 'ipad' });
  await app.openModule('report');
  const session = await context.newCDPSession(page);
  const detachedCanvases = async () => {
    await session.send('HeapProfiler.collectGarbage');
    const { result } = await session.send('Runtime.evaluate', { expression: 'HTMLCanvasElement.prototype' });
    const { objects } = await session.send('Runtime.queryObjects', { prototypeObjectId: result.objectId! });
    const { result: count } = await session.send('Runtime.callFunctionOn', {
      objectId: objects.objectId,
      functionDeclaration: 'function () { return this.filter((canvas) => !canvas.isConnected).length }',
    });
    await session.send('Runtime.releaseObject', { objectId: objects.objectId! });
    return count.value as number;
  };
  for (let round = 0; round < 2; round++) {
    await app.top.getByRole('listitem').first().getByRole('button').first().tap();
    const drawn = page.locator('.pdfViewer canvas').first();
    await expect(drawn).toBeVisible();
    const canvas = await drawn.elementHandle();
    await page.locator('app-document-viewer').getByRole('button', { name: 'Back' }).tap();
    await expect(page.locator('.pdfViewer')).toHaveCount(0);
    // iPhones free a canvas late unless it is emptied
    expect(await canvas.evaluate((element) => (element as HTMLCanvasElement).width)).toBe(0);
    await canvas.dispose();
  }
  await expect.poll(detachedCanvases).toBe(0);
});
