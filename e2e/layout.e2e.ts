import { expect, modulesOf, test, type App } from './app';

const otherPages = ['settings', 'signin', 'forgotpassword', 'CreateAccountPage', 'DisclaimerPage'];

/** Texts that overlap, letters that are cut, and texts or icons that extend beyond their card, button or tile */
const layoutProblems = (app: App): Promise<string[]> =>
  app.top.evaluate((top) => {
    const isClipped = (element: Element) => getComputedStyle(element).overflow !== 'visible';
    const hasBackground = (element: Element) => {
      const { backgroundColor, display } = getComputedStyle(element);
      return display !== 'inline' && !backgroundColor.endsWith(', 0)');
    };
    const overlap = (one: DOMRect, other: DOMRect) => {
      const [left, above] = [Math.max(one.left, other.left), Math.max(one.top, other.top)];
      const width = Math.min(one.right, other.right) - left;
      const height = Math.min(one.bottom, other.bottom) - above;
      return new DOMRect(left, above, Math.max(0, width), Math.max(0, height));
    };

    const problems: string[] = [];
    /** Returns the visible part of a box, and reports a box that extends beyond its background */
    const visiblePart = (name: string, element: Element, whole: DOMRect): DOMRect => {
      let box = whole;
      let background: Element | undefined;
      for (let around = element; top.contains(around); around = around.parentElement!) {
        const frame = around.getBoundingClientRect();
        if (isClipped(around)) box = overlap(box, frame);
        if (background || !hasBackground(around)) continue;
        background = around;
        const beyond = Math.max(
          frame.left - box.left,
          box.right - frame.right,
          frame.top - box.top,
          box.bottom - frame.bottom,
        );
        if (beyond > 1 && box.width && box.height)
          problems.push(`${name}: ${Math.round(beyond)} px beyond its background`);
      }
      return overlap(box, new DOMRect(0, 0, innerWidth, innerHeight));
    };
    const canvas = document.createElement('canvas').getContext('2d')!;
    /** Reports letters like the Arabic "ي" that reach below a text's own box, which cuts them off */
    const findCutLetters = (name: string, { data, parentElement }: Text, lines: DOMRectList) => {
      const box = [parentElement!, parentElement!.parentElement!].find(
        (element) => getComputedStyle(element).overflow === 'hidden',
      );
      if (!box) return;
      canvas.font = getComputedStyle(parentElement!).font;
      const { fontBoundingBoxAscent, actualBoundingBoxDescent } = canvas.measureText(data);
      const { bottom } = box.getBoundingClientRect();
      for (const { y, height } of lines) {
        const cut = y + fontBoundingBoxAscent + actualBoundingBoxDescent - bottom;
        if (cut > 1.5 && y + height / 2 < bottom) problems.push(`${name}: ${cut.toFixed(1)} px cut off`);
      }
    };
    const isVisible = (element: Element) =>
      element.checkVisibility({ opacityProperty: true, visibilityProperty: true });

    const words: { node: Node; text: string; box: DOMRect }[] = [];
    const walker = document.createTreeWalker(top, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const node = walker.currentNode as Text;
      const text = `"${node.data.trim().slice(0, 40)}"`;
      if (text === '""' || !isVisible(node.parentElement!)) continue;
      const range = document.createRange();
      range.selectNodeContents(node);
      findCutLetters(text, node, range.getClientRects());
      for (const { x, y, width, height } of range.getClientRects()) {
        // Letters are lower than their line, so half of its height is enough
        const letters = new DOMRect(x, y + height / 4, width, height / 2);
        words.push({ node, text, box: visiblePart(text, node.parentElement!, letters) });
      }
    }
    for (const sign of top.querySelectorAll('i, app-icon, ion-icon'))
      if (isVisible(sign))
        visiblePart(
          `<${sign.tagName} class="${sign.className}">`,
          sign.parentElement!,
          sign.getBoundingClientRect(),
        );

    words.forEach((one, index) => {
      for (const other of words.slice(index + 1)) {
        const { width, height } = overlap(one.box, other.box);
        if (one.node !== other.node && width > 2 && height > 2) problems.push(`${one.text} on ${other.text}`);
      }
    });
    return problems;
  });

/** Checks the layout with the device's normal text size and with 130%, as a third of all users have it */
async function expectTextsFit(app: App, screen: string, sizes = ['100%', '130%']): Promise<void> {
  for (const letters of sizes) {
    await app.page.evaluate((size) => (document.documentElement.style.fontSize = size), letters);
    await app.page.waitForLoadState('networkidle');
    await expect(app.top.locator('.placeholder, ion-spinner').filter({ visible: true })).toHaveCount(0);
    expect.soft(await layoutProblems(app), `${screen}, letters at ${letters}`).toEqual([]);
  }
}

for (const [company, device, language] of [
  ['showcase', 'android', 'en-gb'],
  ['showcase', 'android', 'de-de'],
  ['showcase', 'android', 'ar-ae'],
  ['showcase', 'ipad', 'en-gb'],
  ['showcase', 'ipad', 'de-de'],
  ['showcase', 'ipad', 'ar-ae'],
  // The other companies have their own colours, texts and calendars
  ['ae-kvt', 'android', 'ar-ae'],
  ['kestrow', 'android', 'de-de'],
  ['nl-tqv', 'android', 'de-de'],
  ['zuduz', 'android', 'ar-ae'],
] as const)
  test(`texts fit, and pages are accessible: ${company}, ${device}, ${language}`, async ({ app }) => {
    // The narrowest phone. `open()` sets the size for an iPad.
    await app.page.setViewportSize({ width: 360, height: 740 });
    await app.open({ device, language, company });
    await expectTextsFit(app, 'home');
    const modules = modulesOf(company);
    for (const name of company === 'showcase' ? [...modules, ...otherPages] : modules) {
      if (modules.includes(name)) await app.openModule(name);
      else await app.openPage(name);
      await expectTextsFit(app, name);
      await app.expectAccessible();
      await app.goBack();
    }
  });

for (const company of ['ae-kvt', 'kestrow', 'nl-tqv', 'zuduz'])
  test(`texts fit on the home page of ${company}`, async ({ app }) => {
    await app.open({ device: 'ipad', company });
    for (const [width, height] of [
      [1024, 768],
      [768, 1024],
      // Split screen beside another app
      [507, 768],
    ] as const) {
      await app.page.setViewportSize({ width, height });
      await expectTextsFit(app, `${width} px`);
    }
  });

for (const [company, device] of [
  ['zuduz', 'iphone'],
  ['showcase', 'ipad'],
] as const)
  test(`figures stand below each other in very large letters: ${company}, ${device}`, async ({ app }) => {
    await app.open({ device, company });
    await expectTextsFit(app, 'home', ['200%', '300%']);
  });

/** Words that break without a hyphen, on the visible page */
const cutWords = (app: App, texts: string): Promise<string[]> =>
  app.top.locator(texts).evaluateAll((elements) => {
    const range = document.createRange();
    return elements.flatMap((element) => {
      const walker = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
      const cut: string[] = [];
      while (walker.nextNode()) {
        const node = walker.currentNode as Text;
        for (const { 0: word, index } of node.data.matchAll(/[^\s\u00ad-]+/g)) {
          // Not from the first letter, whose box may include a hyphen on the line above
          range.setStart(node, index + 1);
          range.setEnd(node, index + word.length);
          if (range.getClientRects().length > 1) cut.push(word);
        }
      }
      return cut;
    });
  });

for (const [company, module, texts, width, height] of [
  ['showcase', 'keyfinancials', '.name', 360, 740],
  ['showcase', 'executivemanagement', '.sm-name', 360, 740],
  ['kestrow', 'home', '.module-button', 841, 701],
] as const)
  test(`words stay whole in very large letters: ${company}, ${module}`, async ({ app }) => {
    await app.page.setViewportSize({ width, height });
    await app.open({ device: 'android', company, language: 'de-de' });
    if (module !== 'home') await app.openModule(module);
    await app.page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
    await expect(app.top.locator(texts)).not.toHaveCount(0);
    expect(await cutWords(app, texts)).toEqual([]);
  });

for (const [page, card, text] of [
  ['executivemanagement', '.sm-item', '.sm-name'],
  ['CreateAccountPage', '.card', '.terms a'],
] as const)
  test(`in very large letters long words break on cards: ${page}`, async ({ app }) => {
    await app.page.setViewportSize({ width: 360, height: 740 });
    await app.open({ device: 'android' });
    await app.openPage(page);
    await app.page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
    await app.top
      .locator(text)
      .first()
      .evaluate((element) => (element.textContent = 'Verwaltungsratspräsidentin'));
    const cut = await app.top
      .locator(card)
      .evaluateAll((all) =>
        all.filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth).map((one) => one.textContent),
      );
    expect(cut).toEqual([]);
  });

test('a tab that is wider than its row shows its beginning', async ({ app }) => {
  await app.page.setViewportSize({ width: 360, height: 740 });
  await app.open({ device: 'android' });
  await app.page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  await app.openModule('historicalprice');
  for (const name of ['Noorvane Energy GDR, London', 'Noorvane Energy, Abu Dhabi']) {
    await app.button(name).click();
    await expect.poll(async () => Math.round((await app.button(name).boundingBox())!.x)).toBe(16);
  }
});

for (const language of ['de-de', 'ru-ru'])
  test(`long titles stand beside "Cancel": ${language}`, async ({ app }) => {
    await app.open({ device: 'iphone', language });
    await app.page.setViewportSize({ width: 360, height: 740 });
    await app.openPage('settings');
    const rows = app.top.locator('app-setting-rows button');
    // Decimal separator and push notifications
    for (const index of [1, 4]) {
      await rows.nth(index).tap();
      await expect(rows).toHaveCount(0);
      await expectTextsFit(app, `row ${index}`);
      await app.goBack();
    }
  });

test('long words break in the side menu, and cover no dots below the shares', async ({ app }) => {
  const home = { hometemplatename: 'MultipleShareTemplate' };
  await app.open({ device: 'iphone', language: 'fi-fi', settings: { home } });
  await app.page.setViewportSize({ width: 360, height: 740 });
  await app.page.evaluate(() => (document.documentElement.style.fontSize = '130%'));
  const dot = (await app.top.locator('.dots i').last().boundingBox())!;
  const disclaimer = (await app.button('Vastuuvapauslauseke').boundingBox())!;
  expect(dot.x + dot.width).toBeLessThan(disclaimer.x);

  await app.page.evaluate(() => (document.documentElement.style.fontSize = '160%'));
  const menu = app.page.locator('.list-modules').filter({ visible: true });
  expect(await menu.evaluate((list) => list.scrollWidth - list.clientWidth)).toBe(0);
});
