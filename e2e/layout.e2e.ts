import { expect, showcaseModules, test, type App } from './app';

const otherPages = ['settings', 'signin', 'forgotpassword', 'CreateAccountPage', 'DisclaimerPage'];

/** Words that lie on each other, and words or signs that reach beyond the card, button or tile they stand on */
const misplaced = (app: App): Promise<string[]> =>
  app.top.evaluate((top) => {
    const isClipped = (element: Element) => getComputedStyle(element).overflow !== 'visible';
    const hasGround = (element: Element) => {
      const { backgroundColor, display } = getComputedStyle(element);
      return display !== 'inline' && !backgroundColor.endsWith(', 0)');
    };
    const common = (one: DOMRect, other: DOMRect) => {
      const [left, above] = [Math.max(one.left, other.left), Math.max(one.top, other.top)];
      const width = Math.min(one.right, other.right) - left;
      const height = Math.min(one.bottom, other.bottom) - above;
      return new DOMRect(left, above, Math.max(0, width), Math.max(0, height));
    };

    const problems: string[] = [];
    /** What can be seen of a box: what scrolls or is cut off reaches as far as its frame */
    const seen = (name: string, element: Element, whole: DOMRect): DOMRect => {
      let box = whole;
      let ground: Element | undefined;
      for (let around = element; top.contains(around); around = around.parentElement!) {
        const frame = around.getBoundingClientRect();
        if (isClipped(around)) box = common(box, frame);
        if (ground || !hasGround(around)) continue;
        ground = around;
        const beyond = Math.max(
          frame.left - box.left,
          box.right - frame.right,
          frame.top - box.top,
          box.bottom - frame.bottom,
        );
        if (beyond > 1 && box.width) problems.push(`${name}: ${Math.round(beyond)} px beyond its ground`);
      }
      return common(box, new DOMRect(0, 0, innerWidth, innerHeight));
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
      for (const { x, y, width, height } of range.getClientRects()) {
        // The letters themselves are lower than their line
        const letters = new DOMRect(x, y + height / 4, width, height / 2);
        words.push({ node, text, box: seen(text, node.parentElement!, letters) });
      }
    }
    for (const sign of top.querySelectorAll('i, app-icon, ion-icon'))
      if (isVisible(sign))
        seen(
          `<${sign.tagName} class="${sign.className}">`,
          sign.parentElement!,
          sign.getBoundingClientRect(),
        );

    words.forEach((one, index) => {
      for (const other of words.slice(index + 1)) {
        const { width, height } = common(one.box, other.box);
        if (one.node !== other.node && width > 2 && height > 2) problems.push(`${one.text} on ${other.text}`);
      }
    });
    return problems;
  });

/** With the letters that a device comes with, and with those that a third of all readers choose */
async function expectRoom(app: App, screen: string): Promise<void> {
  for (const letters of ['100%', '130%']) {
    await app.page.evaluate((size) => (document.documentElement.style.fontSize = size), letters);
    await app.page.waitForLoadState('networkidle');
    await expect(app.top.locator('.placeholder, ion-spinner').filter({ visible: true })).toHaveCount(0);
    expect.soft(await misplaced(app), `${screen}, letters at ${letters}`).toEqual([]);
  }
}

for (const language of ['en-gb', 'de-de', 'ar-ae'])
  for (const device of ['android', 'ipad'])
    test(`words have room, and readers a way, on every page of an ${device} in ${language}`, async ({
      app,
    }) => {
      // The narrowest phone; an iPad brings its own screen
      await app.page.setViewportSize({ width: 360, height: 740 });
      await app.open({ device, language });
      await expectRoom(app, 'home');
      for (const name of [...showcaseModules, ...otherPages]) {
        if (showcaseModules.includes(name)) await app.openModule(name);
        else await app.openPage(name);
        await expectRoom(app, name);
        await app.expectAccessible();
        await app.goBack();
      }
    });

for (const company of ['ae-kvt', 'kestrow', 'nl-tqv', 'zuduz'])
  test(`words have room on the home of ${company}`, async ({ app }) => {
    await app.open({ device: 'ipad', company });
    for (const [width, height] of [
      [1024, 768],
      [768, 1024],
      // Half of the screen, beside another application
      [507, 768],
    ] as const) {
      await app.page.setViewportSize({ width, height });
      await expectRoom(app, `${width} px`);
    }
  });
