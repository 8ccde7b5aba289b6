import { expect, test, type App } from './app';

const note = (app: App) => app.top.getByText('ratings not older than');
const tapButton = (app: App, name: string | RegExp) => app.top.getByRole('button', { name }).tap();

test('the overview shows the ratings of the chosen period @tablet', async ({ app }) => {
  await app.open();
  await app.openModule('analystconsensus');
  // Ten of the eleven firms publish their rating
  await expect(app.top).toContainText('Number of recommendations: 10');
  await expect(app.top).toContainText('OUTPERFORM');
  await expect(app.top).toContainText(/Current Price\s*[\d.,]+\s*United Arab Emirates Dirham/);
  await expect(note(app)).toContainText(/older than \d\d\/\d\d\/\d{4}\./);
  await expect(app.top.getByRole('table')).toHaveCount(app.isTablet ? 1 : 0);
  await app.expectAccessible();

  await tapButton(app, '3 months');
  await expect(app.top).toContainText('Number of recommendations: 6');
  await expect(note(app)).toContainText('older than 3 months.');

  await tapButton(app, 'Disclaimer');
  await expect(app.top).toContainText('Forward-looking statements');
  const asked = await app.requests('analystestimate');
  await app.goBack();
  await expect(app.top).toContainText('Number of recommendations: 6');
  expect(await app.requests('analystestimate')).toEqual(asked);
});

test('periods with English names only have them in all languages', async ({ app }) => {
  const supportperiods = [{ displayname: { 'en-gb': '3 months' }, translation: { 'en-gb': '3 months' } }];
  await app.open({
    language: 'fr-fr',
    settings: { analystconsensus: { showPeriodDefault: null, supportperiods } },
  });
  await app.openModule('analystconsensus');
  await expect(app.button('3 months')).toBeVisible();
  await expect(app.top.locator('.notes')).toContainText('3 months.');
});

test('tablets show the history of ratings, which ends with the current one', async ({ app }) => {
  await app.open({ device: 'ipad' });
  await app.openModule('analystconsensus');
  const average = app.top.getByRole('row', { name: /^Average/ });
  const marker = app.top.locator('.marker');
  await expect(marker).toHaveText(/\d/);
  await expect(average.getByRole('cell').last()).toHaveText(await marker.innerText());
  await expect(app.top.getByRole('row', { name: /^\(2\) Outperform/ })).toBeVisible();
  await app.expectAccessible();
});

test('analysts can be mailed and called, and several firms can be open at once', async ({ app }) => {
  await app.serviceShould({ path: 'analystestimate/overview', status: 500 });
  await app.open({ device: 'android' });
  await app.openModule('analystconsensus');
  await tapButton(app, 'Analyst');
  await expect(app.top.getByText('Last data input')).toBeHidden();
  await tapButton(app, /^Brackwater/);
  await tapButton(app, /^Corrin/);
  await tapButton(app, 'ines.carvedo@corrin.example');
  await tapButton(app, '+44 20 5550 0162 ext 12');
  expect(await app.phoneCalls('system browser')).toEqual([
    'mailto:ines.carvedo@corrin.example',
    'tel:+44 20 5550 0162',
  ]);
  // The failed request is repeated when the user returns from the phone call
  const asked = await app.requests('analystestimate/overview');
  await app.raise('resume');
  await expect
    .poll(async () => (await app.requests('analystestimate/overview')).length)
    .toBeGreaterThan(asked.length);
  await app.settled();
  await tapButton(app, /^Corrin/);
  await expect(app.top.getByRole('button', { name: 'ines.carvedo@corrin.example' })).toHaveCount(0);
  await expect(app.top.getByRole('button', { name: 'tom.ellerby@brackwater.example' })).toBeVisible();
});

test('a failed request removes the former period’s figures, and the share keeps its currency', async ({
  app,
}) => {
  await app.open({ device: 'android' });
  await app.run(({ globals }) => {
    Object.assign(globals.generalSettings.currency, { isDefault: false, value: 'JPY' });
  });
  await app.openModule('analystconsensus');
  await expect(app.top).toContainText(/Current Price\s*\d+\.\d\d\s*United Arab Emirates Dirham/);
  await app.serviceShould({ path: 'analystestimate/', text: 'null' });
  await tapButton(app, '1 year');
  await expect(app.top).toContainText('Number of recommendations: –');
  await expect(app.top).toContainText(/Current Price\s*–/);
  await expect(app.top).toContainText('Connection failed.');
  await tapButton(app, 'Analyst');
  await expect(app.top).toContainText('Connection failed.');
  await app.serviceShould({ path: 'analystestimate/', text: '{"overview":{},"Company":[]}' });
  await tapButton(app, '6 months');
  await expect(app.top).toContainText('No data available.');
});

test('a missing rating is a dash, not 0', async ({ app }) => {
  const text = JSON.stringify({
    overview: { LastPrice: 12.3, AvgTarget: '0', AvgRating: '0' },
    detailRecommendation: [{ Count: null }, { Count: 0 }],
    fullRecommendations: [{ Period1: null, Period7: 0 }],
  });
  await app.serviceShould({ path: 'analystestimate/', text });
  await app.open({ device: 'ipad' });
  await app.openModule('analystconsensus');
  await expect(app.top).toContainText(/Current Price\s*12\.30/);
  await expect(app.top.locator('.marker')).toHaveText('–');
  await expect(app.top).not.toContainText('0.00');
});

test('in Arabic the marker stands as far from the right as it does from the left in English', async ({
  app,
}) => {
  await app.open({ language: 'ar-ae' });
  await app.openModule('analystconsensus');
  await expect(app.top.locator('.marker')).toHaveText(/^[٠-٩]/);
  const [scale, marker] = await Promise.all(
    ['.scale', '.marker'].map((part) => app.top.locator(part).boundingBox()),
  );
  const fromRight = scale!.x + scale!.width - (marker!.x + marker!.width / 2);
  expect(fromRight / scale!.width).toBeGreaterThan(0.2);
  expect(fromRight / scale!.width).toBeLessThan(0.4);
});

test('in Arabic the list of firms runs from right to left, but telephone numbers don’t', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  await app.openModule('analystconsensus');
  await tapButton(app, 'المحللون');
  const firm = app.top.getByRole('button', { name: /^Corrin/ });
  await firm.tap();
  const edges = await firm
    .locator('.name, .name bdi')
    .evaluateAll((parts) => parts.map((part) => Math.round(part.getBoundingClientRect().right)));
  expect(edges[1]).toBe(edges[0]);

  // Horizontal positions of the groups of digits, in dialling order
  const number = app.top.getByRole('button', { name: /٤٤/ }).filter({ visible: true }).first();
  const places = await number.locator('bdi').evaluate(({ firstChild: text }) =>
    [...text!.textContent!.matchAll(/[٠-٩]+/g)].map(({ 0: digits, index }) => {
      const range = document.createRange();
      range.setStart(text!, index);
      range.setEnd(text!, index + digits.length);
      return range.getBoundingClientRect().left;
    }),
  );
  expect(places).toHaveLength(4);
  expect(places).toEqual([...places].sort((one, other) => one - other));
});

test('the showcase names its periods in every language', async ({ app }) => {
  await app.open();
  const unnamed = await app.run(({ globals }) => {
    const { specialperiod, supportperiods } = globals.configData!['analystconsensus'] as {
      specialperiod: { displayname: Record<string, string> };
      supportperiods: { displayname: Record<string, string> }[];
    };
    const periods = [specialperiod, ...supportperiods];
    return globals.language.filter(({ value }) => periods.some(({ displayname }) => !displayname[value]));
  });
  expect(unnamed).toEqual([]);
});
