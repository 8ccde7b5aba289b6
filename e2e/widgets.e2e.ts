import { expect, layla, test } from './app';

for (const language of ['en-gb', 'ar-ae']) {
  test(`a tap on a ticker symbol shows the name beside it for three seconds (${language})`, async ({
    app,
  }) => {
    await app.open({ language, user: layla, now: '2026-03-02T09:00:00+04:00' });
    await expect
      .poll(() => app.run(({ globals }) => globals.profileSettings.watchlist.length))
      .toBeGreaterThan(0);
    const closed = app.openModal('CompareTab', { params: { type: 'watchlist' } });
    await app.page.locator('compare-tab app-scroll-tab button').nth(1).tap();
    const symbols = app.page.locator('#compare-div-content app-tooltip > div');
    const [first, later] = [symbols.first(), symbols.last()];
    for (const symbol of [first, later]) {
      await symbol.tap();
      const name = symbol.locator('.tooltipName');
      await expect(name).toBeInViewport({ ratio: 1 });
      const [at, bubble, box] = await Promise.all(
        [symbol, name, app.page.locator('#compare-div-content')].map(
          async (element) => (await element.boundingBox())!,
        ),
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
    await app.page.locator('compare-tab ion-header ion-button').tap();
    await closed;
  });
}
