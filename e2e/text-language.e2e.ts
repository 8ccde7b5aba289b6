import { expect, test } from './app';

/** The company publishes in English and Arabic, its releases in German too */
const texts = [
  ['pressreleases', 'li .title'],
  ['disclosures', 'li .title'],
  ['report', '.filename'],
  ['media', '.name'],
  ['historicalprice', 'app-hp-detail li .title'],
] as const;

test('texts that come in another language than the application name theirs to screen readers', async ({
  app,
}) => {
  // A release came out the day before
  await app.open({ device: 'ipad', language: 'fr-fr', now: '2026-12-11T12:00:00+04:00' });
  for (const [module, text] of texts) {
    await app.openModule(module);
    await expect(app.top.locator(text).first(), module).toHaveAttribute('lang', 'en-gb');
  }
  await app.openModule('pressreleases');
  await expect(app.top.locator('app-pr-detail app-markup')).toHaveAttribute('lang', 'en-gb');
});
