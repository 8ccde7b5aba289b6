import { expect, test, type App } from './app';

const charts = (app: App) => app.top.locator('app-ticker-chart [role=img]');
const asked = (app: App) => app.requests('chartdata/');

test('a tablet shows the day of the share in sight; a phone asks for none @tablet', async ({ app }) => {
  await app.open();
  await expect(app.top.locator('.last').first()).toHaveText(/^\d/);
  if (!app.isTablet) {
    await expect(app.top.getByText('Disclaimer')).toBeVisible();
    await expect(charts(app)).toHaveCount(0);
    return expect(await asked(app)).toEqual([]);
  }
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d\d:\d\d [\d.]+ – /);
  expect(await asked(app)).toEqual(['GET api/v1/chartdata/1d/40110']);

  await app.top.locator('app-slides .track').evaluate((track) => track.scrollTo({ left: track.clientWidth }));
  await expect(charts(app).nth(1)).toHaveAccessibleName(/^Price: \d\d:\d\d [\d.]+ – /);
  expect((await asked(app)).at(-1)).toBe('GET api/v1/chartdata/1d/40111');
  await charts(app)
    .nth(1)
    .click({ position: { x: 300, y: 60 } });
  await expect(app.top.locator('.bubble')).toHaveText(/^\d\d\/\d\d\/20\d\d \d\d:\d\d\s*Price\s*[\d.]+$/);
  await app.expectAccessible();
});

test('a company may show a month instead, which is a month and not today', async ({ app }) => {
  await app.open({ device: 'ipad', settings: { home: { graphperiod: '1m' } } });
  await expect(charts(app).first()).toHaveAccessibleName(/^Price: \d\d\/\d\d\/20\d\d /);
  expect(await asked(app)).toEqual([expect.stringMatching(/chartdata\/40110\/\d{8}\/\d{8}$/)]);
});
