import { expect, test } from './app';

for (const language of ['en-gb', 'ar-ae']) {
  test(`a tap on a ticker symbol shows the name beside it for three seconds (${language})`, async ({
    app,
  }) => {
    await app.open({ language, now: '2026-03-02T09:00:00+04:00' });
    await app.openPage('WidgetSamplesPage');
    const [first, later] = [app.page.locator('#div-sample-0'), app.page.locator('#div-sample-15')];
    for (const symbol of [first, later]) {
      await symbol.tap();
      const name = symbol.locator('.tooltipName');
      await expect(name).toBeInViewport({ ratio: 1 });
      const [at, bubble, box] = await Promise.all(
        [symbol, name, app.page.locator('#symbols')].map(async (element) => (await element.boundingBox())!),
      );
      expect(bubble!.y < at!.y).toBe(symbol === later);
      expect(bubble!.x).toBeGreaterThanOrEqual(box!.x);
      expect(bubble!.x + bubble!.width).toBeLessThanOrEqual(box!.x + box!.width);
      await app.page.clock.runFor(2000);
      await symbol.tap();
      await app.page.clock.runFor(2000);
      await expect(name).toBeVisible();
      await app.page.clock.runFor(1000);
      await expect(name).toBeHidden();
    }
    await app.expectAccessible();
  });
}
