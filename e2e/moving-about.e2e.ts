import type { Locator } from '@playwright/test';
import type { PageStack } from '../src/providers/page-stack';
import { expect, test, type App } from './app';

const isAtHome = (app: App) => expect(app.page.locator('page-home')).toBeVisible();

test('two tiles tapped at once open only one page', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  const tiles = app.page.locator('page-home app-quick-menu button');
  await tiles.evaluateAll((buttons) => {
    for (const tile of buttons.slice(0, 2)) (tile as HTMLElement).click();
  });
  await expect(app.page.locator('page-home')).toBeHidden();
  await app.settled();
  expect(await app.run(async ({ nav }) => (await nav.pages()).length)).toBe(2);
});

test('during a page transition taps count on the new page, not on the old one', async ({ app }) => {
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  await app.openModule('settings');
  await app.goBack();
  await app.settled();
  await app.page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const button = (page: string, text: string) =>
          [...document.querySelectorAll<HTMLElement>(`${page} button`)].find((one) =>
            one.textContent.includes(text),
          )!;
        /** Taps whatever element is at the button's position at this moment */
        const tap = (target: HTMLElement) => {
          const { x, y, height } = target.getBoundingClientRect();
          (document.elementFromPoint(x + 50, y + height / 2) as HTMLElement).click();
        };
        const tapOnBoth = () => {
          button('page-home', 'Press Releases').click();
          tap(button('page-settings', 'Language'));
          tap(button('page-settings', 'Currency'));
          resolve();
        };
        const whileItSlidesIn = () => setTimeout(tapOnBoth, 400);
        document.addEventListener('ionViewWillEnter', whileItSlidesIn, { capture: true, once: true });
        document.querySelector<HTMLElement>('page-home [aria-label=Settings]')!.click();
      }),
  );
  await expect(app.top.getByRole('radio', { name: 'Deutsch' })).toBeVisible();
  await app.settled();
  expect(await app.run(async ({ nav }) => (await nav.pages()).length)).toBe(3);
});

test('the focus moves to the title of a new page, and back to the former element on return', async ({
  app,
}) => {
  await app.open({ device: 'ipad' });
  await app.settled();
  const { keyboard } = app.page;
  const tile = app.top.locator('app-quick-menu').getByRole('button', { name: 'Press Releases' });
  for (const isByTap of [false, true]) {
    await (isByTap ? tile.tap() : tile.press('Enter'));
    const title = app.top.getByRole('heading', { level: 1, name: 'Press Releases' });
    await expect(title).toBeFocused();
    await expect(title).toHaveCSS('outline-style', 'none');
    if (isByTap) await app.top.locator('ion-back-button').tap();
    else {
      await keyboard.press('Shift+Tab');
      await keyboard.press('Enter');
    }
    await expect(tile).toBeFocused();
    await expect(tile).toHaveCSS('outline-style', isByTap ? 'none' : 'auto');
  }

  const menu = app.top.getByRole('button', { name: 'Menu' });
  await menu.press('Enter');
  await expect(app.page.locator('#velt-leftmenu').getByRole('button').first()).toBeFocused();
  await keyboard.press('Escape');
  await expect(menu).toBeFocused();
});

test('a page with the title of the list below it begins with the name of what it shows', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('pressreleases');
  await app.row(/^Half-year results/).press('Enter');
  await expect(app.top.getByRole('heading', { name: /^Half-year results/ })).toBeFocused();
  await app.button('Attachments').press('Enter');
  await expect(app.button(/^PDF Half-year results/)).toBeFocused();
  await app.openModule('keyfinancials');
  await app.row('Revenue').press('Enter');
  await expect(app.button('Revenue')).toBeFocused();
  // An item of a company text has the other items on its page too, but hidden
  await app.openModule('dynamicabout');
  await app.top.getByText('Our four priorities').press('Enter');
  await expect(app.top.getByRole('heading', { name: 'Strategy' })).toBeFocused();
});

test('what follows a button takes the focus over when the button’s own click removes it', async ({ app }) => {
  await app.open({ device: 'ipad' });
  await app.settled();
  await app.openModule('calendar');
  await app.button('Download').press('Enter');
  await app.page.getByRole('button', { name: 'Yes' }).press('Enter');
  await expect(app.top.getByRole('status')).toBeVisible();
  await expect(app.button('Share')).toBeFocused();
  // In a narrow window the release takes the place of the list
  await app.page.setViewportSize({ width: 500, height: 768 });
  await app.openModule('pressreleases');
  await app.row(/^Half-year results/).press('Enter');
  await expect(app.top.getByRole('heading', { name: /^Half-year results/ })).toBeFocused();
});

test('after a report the focus is back on its button, also on iPhones, where a tap focuses no button', async ({
  app,
  page,
}) => {
  await app.open({ device: 'iphone' });
  await app.openModule('report');
  await app.settled();
  await page.evaluate(() =>
    document.addEventListener('mousedown', (event) => {
      event.preventDefault();
      (document.activeElement as HTMLElement).blur();
    }),
  );
  const report = app.top.getByRole('listitem').first().getByRole('button').first();
  await report.tap();
  await app.documentViewer.getByRole('button', { name: 'Back' }).tap();
  await expect(report).toBeFocused();
});

test('a long title keeps its size with larger letters, and "Back" its place', async ({ app }) => {
  await app.open({ device: 'iphone', language: 'de-de' });
  const size = (title: Locator) => title.evaluate((text) => parseFloat(getComputedStyle(text).fontSize));
  const backAt = async (place: Locator) => (await place.locator('ion-back-button').boundingBox())!.x;
  await app.openModule('pressreleases');
  const title = app.top.getByRole('heading', { level: 1 });
  const ordinary = await size(title);
  for (const letters of [24, 32]) {
    await app.page.addStyleTag({ content: `html { font-size: ${letters}px !important }` });
    await expect.poll(() => size(title)).toBeGreaterThan(ordinary);
  }

  await app.open({ device: 'iphone', language: 'en-gb' });
  await app.openModule('media');
  const place = await backAt(app.top);
  await app.top.getByRole('button', { name: 'Interviews' }).tap();
  await app.top.getByRole('button', { name: 'Rimal Solar Park' }).tap();
  const viewer = app.documentViewer;
  const long = (await viewer.getByRole('heading', { level: 1 }).boundingBox())!;
  expect(long.height).toBeLessThan((await viewer.locator('ion-toolbar').boundingBox())!.height);
  expect(await backAt(viewer)).toBe(place);
});

test('a page that was open before is rendered in the first frame after the tap', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('pressreleases');
  await expect(app.rowTitles.first()).toBeVisible();
  await app.goBack();
  await app.settled();
  const tile = app.top.locator('app-quick-menu').getByRole('button', { name: 'Press Releases' });
  const titles = tile.evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const count = () => resolve(document.querySelectorAll('page-pressreleases li .title').length);
        button.addEventListener('click', () => requestAnimationFrame(count), { capture: true });
      }),
  );
  await tile.tap();
  expect(await titles).toBeGreaterThan(5);
});

test('going back right after a tap on a release returns to the list', async ({ app }) => {
  await app.open({ device: 'android' });
  for (const goBack of ['header', 'key']) {
    await app.openModule('pressreleases');
    await expect(app.rowTitles.first()).toBeVisible();
    // The code of the release's page may still load
    await app.rowTitles.first().evaluate((title, way) => {
      title.closest('button')!.click();
      if (way === 'header') title.closest('.ion-page')!.querySelector('ion-back-button')!.click();
      else window.simulatedPhone.raise('back');
    }, goBack);
    await app.settled();
    await expect(app.rowTitles.first()).toBeVisible();
    await app.goBack();
    await isAtHome(app);
  }
});

test('a second tap on "Back" doesn\'t open the menu, whose button is at the same place', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('settings');
  const menu = app.page.locator('#velt-leftmenu');
  await app.page.evaluate(async () => {
    const { x, y } = document.querySelector('page-settings ion-back-button')!.getBoundingClientRect();
    const place = { clientX: x + 20, clientY: y + 20, bubbles: true, composed: true, detail: 1 };
    const tap = () =>
      document.elementFromPoint(place.clientX, place.clientY)!.dispatchEvent(new MouseEvent('click', place));
    const home = new Promise((resolve) =>
      document.addEventListener('ionViewDidEnter', resolve, { capture: true, once: true }),
    );
    tap();
    await home;
    tap();
  });
  await app.settled();
  await expect(menu).toBeHidden();
  await app.top.getByRole('button', { name: 'Menu' }).tap();
  await expect(menu).toBeVisible();
});

test('a double tap counts once, and a second "Back" counts while the last page still slides away', async ({
  app,
}) => {
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  const pages = () => app.run(async ({ nav }) => (await nav.pages()).length);
  const tapTwice = async (button: Locator, pause: number) => {
    const { x, y, width, height } = (await button.boundingBox())!;
    const tap = () => app.page.touchscreen.tap(x + width / 2, y + height / 2);
    // Not one after the other, since a busy browser answers late
    await Promise.all([tap(), app.page.waitForTimeout(pause).then(tap)]);
    await app.settled();
  };
  // The menu has "Log In" at the same place
  await tapTwice(app.top.getByRole('button', { name: 'Menu' }), 120);
  expect(await pages()).toBe(1);
  await app.page.keyboard.press('Escape');
  await expect(app.page.locator('#velt-leftmenu')).toBeHidden();

  for (const [pause, left] of [
    [120, 2],
    [450, 1],
  ] as const) {
    await app.openModule('settings');
    await app.openPage('DisclaimerPage');
    await app.settled();
    await tapTwice(app.top.locator('ion-back-button'), pause);
    await expect.poll(pages).toBe(left);
    await app.run(({ nav }) => nav.popToHome());
  }
});

test('a second "Back" while the home slides in keeps no page from opening', async ({ app }) => {
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  await app.openModule('settings');
  await app.settled();
  await app.page.evaluate(async () => {
    const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
    const back = () => void document.querySelector('ion-nav')!.pop({ skipIfBusy: true });
    back();
    await pause(430);
    back();
    await pause(20);
    document.querySelector<HTMLElement>('app-quick-menu button')!.click();
  });
  await app.settled();
  await expect.poll(() => app.run(async ({ nav }) => (await nav.pages()).length)).toBe(2);
});

test('a double tap on "Cancel" opens no page below the menu that closes', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.settled();
  await app.button('Share').tap();
  const cancel = app.page.locator('ion-action-sheet').getByRole('button', { name: 'Cancel' });
  await cancel.evaluate(async (button) => {
    const { y, height } = button.getBoundingClientRect();
    const place = { clientX: 100, clientY: y + height / 2, bubbles: true, composed: true, detail: 1 };
    const tap = () => {
      const target = document.elementFromPoint(place.clientX, place.clientY)!;
      target.dispatchEvent(new MouseEvent('click', place));
      return target;
    };
    const closed = new Promise((resolve) =>
      document.addEventListener('ionActionSheetDidDismiss', () => setTimeout(resolve), { once: true }),
    );
    tap();
    await closed;
    if (!tap().closest('app-quick-menu button')) throw new Error('No tile lies below "Cancel"');
  });
  await app.settled();
  await isAtHome(app);
});

test('"Back" and the back key at once go back one page', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openModule('settings');
  await app.openPage('DisclaimerPage');
  await app.run(async ({ nav }) => {
    const header = document.querySelector('ion-nav')!.pop({ skipIfBusy: true });
    await Promise.all([header, nav.pop()]);
  });
  expect(await app.run(async ({ nav }) => (await nav.pages()).length)).toBe(2);
});

test("Android's back key closes a document, its share menu and a date picker, but not their page", async ({
  app,
}) => {
  await app.open({ device: 'android' });
  await app.openModule('media');
  await app.top.getByRole('button', { name: 'Our Plants' }).tap();
  await app.top.getByRole('button', { name: 'Jabal Reeh' }).tap();
  const viewer = app.documentViewer;
  await viewer.getByRole('button', { name: 'Share' }).click();
  await expect(app.page.getByRole('button', { name: 'Tweet this' })).toBeVisible();
  await app.raise('back');
  await expect(app.page.getByRole('button', { name: 'Tweet this' })).toBeHidden();
  await expect(viewer).toBeHidden();
  await expect(app.page.locator('page-media')).toBeVisible();
  await app.raise('back');
  await isAtHome(app);

  await app.openModule('historicalprice');
  await app.top.getByRole('button', { name: 'Select Date' }).tap();
  const wheel = app.page.locator('app-date-wheel');
  await expect(wheel).toBeVisible();
  await app.raise('back');
  await expect(wheel).toBeHidden();
  await expect(app.top.getByRole('button', { name: 'Select Date' })).toBeVisible();
});

test("Android's back key closes a modal or menu and keeps the form input below", async ({ app }) => {
  await app.open({ device: 'android' });
  await app.openPage('CreateAccountPage');
  const name = app.top.getByLabel('First name');
  await name.fill('Omar');
  await app.top.getByRole('link', { name: 'Privacy Policy' }).tap();
  const policy = app.page.getByRole('heading', { name: 'Privacy Policy' });
  await expect(policy).toBeVisible();
  await app.raise('back');
  await expect(policy).toBeHidden();
  await expect(name).toHaveValue('Omar');
  await app.callHelper('showDynamicSharePopup', {});
  await expect(app.page.getByRole('dialog')).toBeVisible();
  await app.raise('back');
  await expect(app.page.getByRole('dialog')).toBeHidden();
  await expect(name).toHaveValue('Omar');
  await app.raise('back');
  await isAtHome(app);
});

test("Android's back key goes back one page within a modal, with an open menu, and then closes the modal", async ({
  app,
}) => {
  await app.open({ device: 'android', defaults: { common: { showWalkthrough: true } } });
  await app.page.getByRole('button', { name: 'next' }).tap();
  await app.page.getByRole('button', { name: 'Get Started' }).first().tap();
  await app.signIn();
  const seeAll = app.page.getByRole('button', { name: /See all/ });
  const followed = app.page.locator('ion-modal page-selected-watchlist-indices');
  const menu = app.page.locator('ion-action-sheet');
  // The page may still be opening
  await seeAll.evaluate((button: HTMLElement) => {
    button.click();
    window.simulatedPhone.raise('back');
  });
  await app.settled();
  await expect(followed).toHaveCount(0);
  await expect(seeAll).toBeVisible();

  await seeAll.tap();
  await expect(followed).toBeVisible();
  await app.callHelper('showDynamicSharePopup', {});
  await expect(menu).toBeVisible();
  await app.raise('back');
  await expect(menu).toHaveCount(0);
  await expect(followed).toHaveCount(0);
  await expect(seeAll).toBeVisible();
  await app.raise('back');
  await expect(app.page.getByText('Do you want to exit the app?')).toBeVisible();
  await expect(app.page.locator('ion-modal')).toHaveCount(0);
});

test('a push message appears below the header and replaces the one before', async ({ app }) => {
  await app.open({ device: 'iphone' });
  await app.openModule('dynamicabout');
  await app.callHelper('registerPluginPush');
  await expect.poll(() => app.phoneCalls('push registration')).not.toEqual([]);
  for (const text of ['First', 'Second']) await app.raise('push', { text, data: {}, foreground: true });
  const toast = app.page.locator('ion-toast');
  await expect(toast.getByText('Second')).toBeVisible();
  const room = toast.last().evaluate((element) => {
    const header = [...document.querySelectorAll('ion-header')].at(-1)!;
    const message = element.shadowRoot!.querySelector('.toast-wrapper')!;
    return message.getBoundingClientRect().top - header.getBoundingClientRect().bottom;
  });
  expect(await room).toBeGreaterThan(0);
  await expect(toast.getByText('First')).toBeHidden({ timeout: 2000 });
  await app.top.locator('ion-back-button').tap();
  await isAtHome(app);
});

test('a narrow window on an iPad shows list or detail, and Back leads from one to the other', async ({
  app,
}) => {
  await app.open({ device: 'ipad' });
  await app.page.setViewportSize({ width: 375, height: 700 });
  await app.openModule('keyfinancials');
  const profit = app.top.locator('li button', { hasText: 'Net profit' });
  const detail = app.top.getByRole('region', { name: 'Historical Data' });
  await expect(detail).toBeHidden();
  await profit.tap();
  await expect(detail.getByText('Net profit')).toBeVisible();
  await expect(profit).toBeHidden();
  // A menu beside a button is no page of its own
  await app.callHelper('showSharePopup', {});
  await app.page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).tap();
  await expect(app.page.getByRole('dialog')).toHaveCount(0);
  await app.top.locator('ion-back-button').tap();
  await expect(profit).toBeVisible();
  await profit.tap();
  await app.top.getByRole('button', { name: 'Quarterly' }).tap();
  await expect(app.top.locator('li button').first()).toBeVisible();
  await expect(detail).toBeHidden();
  await app.page.setViewportSize({ width: 1024, height: 768 });
  await expect(detail).toBeVisible();
  // A second tap on "Back" within 300 ms is that of a double tap
  await app.page.waitForTimeout(300);
  await app.top.locator('ion-back-button').tap();
  await isAtHome(app);
});

/** What happens to the open pages 1, 2 and 3, and which of them stay */
const removals: [order: string, left: number[], act: (root: { nav: PageStack }) => Promise<unknown>][] = [
  [
    'one twice, and the next one',
    [3],
    ({ nav }) => Promise.all([1, 1, 2].map((own) => nav.removePages((_, place) => place === own))),
  ],
  [
    'the visible one twice, and one below',
    [2],
    ({ nav }) => Promise.all([3, 1, 3].map((own) => nav.removePages((_, place) => place === own))),
  ],
  [
    'all, while another one opens',
    [4],
    ({ nav }) => {
      const opening = nav.push(window.appRoot!.helper.getPage('settings')!);
      return Promise.all([opening, nav.removePages(() => true)]);
    },
  ],
  [
    'the visible one and one below, while the user goes back',
    [2],
    ({ nav }) => Promise.all([nav.pop(), nav.removePages((_, place) => place !== 2)]),
  ],
  [
    'the visible one, just before the user goes back',
    [1, 2],
    ({ nav }) => Promise.all([nav.removePages((_, place) => place === 3), nav.pop()]),
  ],
  [
    'one by another one, which is removed itself',
    [3],
    async ({ nav }) => {
      const [, first, second] = await nav.pages();
      const inner = new Promise((resolve) => {
        const removeNext = () => void nav.removePage(second!).then(resolve);
        document.addEventListener('ionViewWillUnload', removeNext, { capture: true, once: true });
      });
      await Promise.all([nav.removePage(first!), inner]);
    },
  ],
  [
    'two, while the user holds the visible one half-way back, and then keeps it',
    [3],
    async ({ nav }) => {
      const stack = document.querySelector('ion-nav') as never as Record<string, (...all: unknown[]) => void>;
      stack['onStart']!();
      const removed = [1, 2].map((own) => nav.removePages((_, place) => place === own));
      await new Promise((resolve) => setTimeout(resolve, 600));
      stack['onEnd']!(false, 0.2, 100);
      await Promise.all(removed);
    },
  ],
];

test('pages that are removed take no other one with them, in whatever order, and the next one opens', async ({
  app,
}) => {
  test.slow();
  await app.open({ device: 'iphone', phone: { 'ionic:animated': 'true' } });
  await app.settled();
  const opened = ['AccountPage', 'DisclaimerPage', 'CreateAccountPage'];
  const tags = ['PAGE-SETTING-ACCOUNT', 'PAGE-DISCLAIMER', 'PAGE-SETTING-CREATEACCOUNT', 'PAGE-SETTINGS'];
  const stack = async () => {
    const pages = app.page.locator('ion-nav > .ion-page');
    const names = await pages.evaluateAll((all) => all.slice(1).map(({ tagName }) => tagName));
    return names.map((name) => tags.indexOf(name) + 1);
  };
  for (const [order, left, act] of removals) {
    for (const page of opened) await app.openPage(page);
    expect(await stack()).toEqual([1, 2, 3]);
    await app.run(act);
    await expect.poll(stack, order).toEqual(left);
    await app.openPage('DisclaimerPage');
    expect(await stack(), order).toEqual([...left, 2]);
    await app.run(({ nav }) => nav.popToHome());
  }
});
