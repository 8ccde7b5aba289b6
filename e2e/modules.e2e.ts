import { expect, layla, showcaseModules, test, type App } from './app';

/** Trading hours on a Tuesday in Abu Dhabi, when timers that still run would request prices */
const TRADING = '2026-03-03T12:00:00+04:00';
const HOUR = 3_600_000;

/** A page without requests, to open above another page */
const SILENT = 'bondgraph';

/** Modules with packaged texts, which send no request to the service */
const PACKAGED = [
  'about',
  'corporategovernance',
  'executivemanagement',
  'seniormanagement',
  'contacts',
  'contactoffices',
];

/**
 * Module, a choice on its page, the initial choice, and a part of the address requested only for the former
 */
const choices = [
  ['sharegraph', 'London', 'Abu Dhabi', '/40111'],
  ['sharegraph', '1Y', '3M', 'chartdata/'],
  ['shareinformation', 'Depositary Receipts', 'Ordinary Shares', '/40111'],
  ['report', 'Quarterly Reports', 'Annual Reports', 'report/quarterly'],
  ['report', 'Printed Reports', 'Annual Reports', 'printed_'],
  ['calendar', 'Dividend', 'All', 'fincalendar/ae-noorvane/en-gb/2/'],
  ['historicalprice', 'London', 'Abu Dhabi', '/40111'],
  ['dividend', 'London', 'Abu Dhabi', '/40111'],
  ['analystconsensus', '3 months', 'Latest', '/3%20months'],
  ['dynamicabout', 'Sustainability', 'About', 'sustainability_'],
  ['contacts', 'Our Team', 'Addresses', 'team_en'],
] as const;

/** The accessible content of the whole screen, with dialogs and spinners */
const screen = (app: App) => app.page.locator('body').ariaSnapshot();

/** Number of listeners for each event of the phone, and for taps on the document: "resume 3" */
const listeners = (app: App) =>
  app.page.evaluate(() => {
    const { simulatedPhone } = window as never as { simulatedPhone: { listeners: Map<string, unknown[]> } };
    const taps = (document as never as { eventListeners(type: string): unknown[] }).eventListeners(
      'pointerdown',
    );
    return [...simulatedPhone.listeners, ['tap', taps] as const].map(
      ([event, handlers]) => `${event} ${handlers.length}`,
    );
  });

for (const module of showcaseModules) {
  test(`${module}: a closed page ignores late responses, sends no requests and removes its listeners`, async ({
    app,
  }) => {
    await app.open({ device: 'android', now: TRADING });
    await app.settled();
    const answers = await app.hold('/service/');
    await app.openModule(module);
    await app.settled();
    expect(answers.waiting > 0, 'it asks the service').toBe(![SILENT, ...PACKAGED].includes(module));
    await app.goBack();
    const home = await screen(app);
    await answers.release();
    expect(await screen(app)).toBe(home);

    const askedInAnHour = async () => {
      await app.openModule(SILENT);
      await app.settled();
      const before = await app.requests();
      await app.page.clock.runFor(HOUR);
      return (await app.requests()).slice(before.length);
    };
    // Taken after the first visit, since services created by it keep their listeners
    const before = await listeners(app);
    await app.openModule(module);
    await app.settled();
    expect(await askedInAnHour(), 'below another page').toEqual([]);
    await app.goBack();
    await app.goBack();
    expect(await askedInAnHour(), 'closed').toEqual([]);
    expect(await listeners(app), 'still listening').toEqual(before);
  });
}

test('calendar: on an iPad the event beside the list removes its listeners with the page', async ({
  app,
}) => {
  await app.open({ device: 'ipad' });
  const visit = async () => {
    await app.openModule('calendar');
    await expect(app.top.locator('app-calendar-detail h2')).toBeVisible();
    await app.settled();
    await app.goBack();
    return listeners(app);
  };
  const first = await visit();
  expect(await visit()).toEqual(first);
});

for (const module of showcaseModules) {
  test(`${module}: a page opened offline is complete after the connection has returned`, async ({ app }) => {
    await app.open({ device: 'android', now: TRADING });
    await app.settled();
    await app.disconnect();
    await app.openModule(module);
    await app.settled();
    await app.reconnect();
    await app.settled();
    const healed = await screen(app);
    await app.goBack();
    await app.openModule(module);
    await app.settled();
    expect(healed).toBe(await screen(app));
  });
}

for (const [module, device] of [
  ['disclosures', 'iphone'],
  ['pressreleases', 'ipad'],
  ['calendar', 'android'],
  ['dynamicabout', 'android'],
] as const) {
  test(`${module}: after a failure on an ${device}, pulling the page down loads it again`, async ({
    app,
  }) => {
    await app.open({ device });
    await app.settled();
    await app.page.route('**/service/**', (route) => route.fulfill({ status: 500 }));
    await app.openModule(module);
    const failure = app.top.locator('app-no-data').first();
    await expect(failure).toBeVisible();
    await expect(app.top.locator('ion-refresher')).toBeAttached();
    await app.page.unroute('**/service/**');
    await app.settled();
    await app.pullDown();
    await expect(failure).toBeHidden();
    // Lists can always be pulled down, texts only after a failure
    await expect(app.top.locator('ion-refresher')).toHaveJSProperty('disabled', module === 'dynamicabout');
  });
}

for (const [module, other, first, late] of choices) {
  test(`${module}: a late response for "${other}" leaves "${first}" as it is`, async ({ app }) => {
    await app.open({ device: 'android' });
    await app.openModule(module);
    await app.settled();
    const answers = await app.hold(late);
    await app.top.getByRole('button', { name: other }).first().tap();
    await expect.poll(() => answers.waiting).toBeGreaterThan(0);
    await app.top.getByRole('button', { name: first }).first().tap();
    await app.settled();
    const shown = await screen(app);
    await answers.release();
    expect(await screen(app)).toBe(shown);
  });
}

for (const module of ['investmentcalculator', 'keyfinancials', 'dividend']) {
  test(`${module}: long words in large letters fit a narrow screen and their cards`, async ({ app }) => {
    await app.open({ device: 'android', language: 'de-de' });
    await app.page.setViewportSize({ width: 360, height: 640 });
    await app.page.addStyleTag({ content: 'html { font-size: 21px !important }' });
    await app.openModule(module);
    await app.settled();
    const outside = () =>
      app.top.locator('ion-content').evaluate((content) =>
        [...content.querySelectorAll('.card *, td')].flatMap((element) => {
          const [box, frame] = [element, element.closest('.card') ?? content].map((one) =>
            one.getBoundingClientRect(),
          );
          const isOut = box!.width > 0 && (box!.left < frame!.left - 1 || box!.right > frame!.right + 1);
          return isOut ? element.outerHTML.slice(0, 80) : [];
        }),
      );
    expect(await outside()).toEqual([]);
    if (module !== 'dividend') return;
    await app.top.getByRole('button', { name: 'Dividendenhistorie' }).tap();
    expect(await outside()).toEqual([]);
    // This width has room for another column
    await app.page.setViewportSize({ width: 414, height: 736 });
    await app.page.addStyleTag({ content: 'html { font-size: 16px !important }' });
    expect(await outside()).toEqual([]);
  });
}

test('all buttons are large enough for a finger', async ({ app }) => {
  test.slow();
  await app.open({ device: 'android', user: layla });
  const tooSmall = () =>
    app.top.evaluate((page) => {
      // A finger needs 44 px. This is a bit less than half, since the edge of a list may cover some.
      const reach = 18;
      const targets = [...page.querySelectorAll('button, [role=button], [role=switch], ion-button')];
      return targets.flatMap((target) => {
        const { x, y, width, height } = target.getBoundingClientRect();
        const [middle, centre] = [x + width / 2, y + height / 2];
        const isHit = (right: number, down: number) =>
          target.contains(document.elementFromPoint(middle + right, centre + down));
        // Skips buttons whose centre is hidden, such as tabs or rows that are scrolled out of sight
        if (!isHit(0, 0) || centre < reach || centre > innerHeight - reach) return [];
        if (middle < reach || middle > innerWidth - reach) return [];
        const edges = [isHit(-reach, 0), isHit(reach, 0), isHit(0, -reach), isHit(0, reach)];
        return edges.includes(false) ? `${target.textContent.trim()} ${width} x ${height}` : [];
      });
    });
  for (const module of showcaseModules) {
    await app.openModule(module);
    await app.settled();
    expect.soft(await tooSmall(), module).toEqual([]);
    await app.goBack();
  }
  for (const [page, params] of [
    ['settings', {}],
    ['WatchlistIndicesPage', { module: 'watchlist' }],
  ] as const) {
    await app.openPage(page, params);
    await app.settled();
    expect.soft(await tooSmall(), page).toEqual([]);
    await app.goBack();
  }
  const closed = app.openModal('CompareTab', { params: { type: 'watchlist' } });
  for (const tab of ['Charts', 'Compare', 'Performance']) {
    await app.top.getByRole('button', { name: tab, exact: true }).tap();
    await app.settled();
    expect.soft(await tooSmall(), tab).toEqual([]);
  }
  await app.top.getByRole('button', { name: 'Cancel' }).tap();
  await closed;
});
