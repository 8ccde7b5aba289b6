import { expect, test } from './app';

/** Modules with the selector of their texts. The company has no French texts, so these are in English. */
const texts = [
  ['pressreleases', 'li .title'],
  ['disclosures', 'li .title'],
  ['report', '.filename'],
  ['media', '.name'],
  ['historicalprice', 'app-hp-detail li .title'],
  ['about', 'app-markup'],
  ['contacts', 'app-markup'],
  ['dynamicabout', 'app-markup'],
  ['factsheet', 'app-company-texts app-markup'],
  ['executivemanagement', 'app-person-summary'],
  ['corporategovernance', '.tiles span'],
] as const;

test('texts in another language than the app have it marked for screen readers', async ({ app }) => {
  // A release was published on the day before, which the historical prices show
  await app.open({ device: 'ipad', language: 'fr-fr', now: '2026-12-11T12:00:00+04:00' });
  for (const [module, text] of texts) {
    await app.openModule(module);
    await expect(app.top.locator(text).first(), module).toHaveAttribute('lang', 'en-gb');
  }
  await app.openModule('pressreleases');
  await expect(app.top.locator('app-pr-detail app-markup')).toHaveAttribute('lang', 'en-gb');
});

test('a text has the language that it came in, whatever the settings name', async ({ app }) => {
  await app.open({
    language: 'fr-fr',
    settings: {
      about: { languages: null },
      seniormanagement: { languages: null },
      corporategovernance: { languages: 'en-gb,fr-fr' },
    },
  });
  await app.openModule('about');
  await expect(app.top.locator('app-markup')).toHaveAttribute('lang', 'en-gb');
  await app.openModule('seniormanagement');
  await app.top.locator('.sm-item').first().tap();
  await expect(app.top.locator('app-person-profile')).toHaveAttribute('lang', 'en-gb');
  await app.openModule('corporategovernance');
  await app.row('Code of Conduct').tap();
  await expect(app.top.locator('app-markup')).toHaveAttribute('lang', 'en-gb');
});

test('in the Arabic app, English texts run from left to right and Arabic ones from right to left', async ({
  app,
}) => {
  await app.open({ language: 'ar-ae' });
  for (const [module, text, direction] of [
    ['dividend', 'Noorvane pays half of its profit.', 'ltr'],
    ['about', 'Noorvane: طاقة من الشمس', 'rtl'],
  ] as const) {
    await app.page.route(`**/${module}/ar-ae.html`, (route) => route.fulfill({ body: `<p>${text}</p>` }));
    await app.openModule(module);
    await expect(app.top.getByText(text)).toHaveCSS('direction', direction);
  }
});
