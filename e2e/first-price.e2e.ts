import { expect, test } from './app';

const price = /^\d+\.\d{2}$/;
const stored = {
  ticker_: [{ InstrumentId: 40110, Last: 9.87, PrevClose: 9.5, Date: '2026-03-02T14:59:00' }],
};

test('a first start shows the prices of the company', async ({ app }) => {
  await app.open();
  await expect(app.top.getByRole('heading', { name: 'Noorvane Energy, Abu Dhabi' })).toBeVisible();
  await expect(app.homePrice).toHaveText(price);
  await expect(app.top.locator('.time').first()).toHaveText(
    /^\s*\d\d\/\d\d\/20\d\d \d\d:\d\d \(GMT\+04:00\)\s*$/,
  );
  await app.expectAccessible();
});

test('in Arabic the page runs from right to left and has Arabic digits', async ({ app }) => {
  await app.open({ language: 'ar-ae' });
  await expect(app.top.getByText('نورفان للطاقة', { exact: true })).toBeVisible();
  await expect(app.homePrice).toHaveText(/^[٠-٩]+.[٠-٩]{2}$/);
  await expect(app.page.locator('html')).toHaveAttribute('dir', 'rtl');
  await app.expectAccessible();
});

for (const [fault, change] of Object.entries({
  'answers 500': { status: 500 },
  'sends an HTML page': { text: '<!doctype html><title>Welcome</title>' },
  'cuts its answer off': { text: '[{"InstrumentId":40110,"Last":1' },
  'sends an error record': { text: '{"Message":"INTERNAL"}' },
  'sends broken rows': { text: '[null,{"InstrumentId":40110,"Last":"soon"},7]' },
})) {
  test(`a service that ${fault} leaves the last stored prices on screen`, async ({ app }) => {
    await app.serviceShould({ path: 'api/v1/ticker/', ...change });
    await app.open({ stored });
    await expect.poll(() => app.requests('GET api/v1/ticker/ae-noorvane/')).toHaveLength(3);
    await expect(app.top.locator('.last')).toHaveText('9.87');
    expect(await app.stored('ticker_')).toEqual(stored.ticker_);
  });
}

test('without prices the home says so, and shows them once they are there', async ({ app }) => {
  await app.serviceShould({ path: 'api/v1/ticker/', status: 503 });
  await app.open({ device: 'android' });
  await expect(app.top.getByText('No data available.')).toBeVisible();

  await app.serviceShould();
  await app.raise('online', false);
  await expect(app.top.getByText('No internet connection')).toBeVisible();
  await app.raise('online', true);
  await expect(app.homePrice).toHaveText(price);
  await expect(app.top.getByText('No internet connection')).toBeHidden();
});

test('fresh prices load as soon as the connection returns', async ({ app }) => {
  await app.open({ device: 'android' });
  await app.settled();
  await app.raise('online', false);
  const fresh = [{ ...stored.ticker_[0], Last: 9.99 }];
  await app.serviceShould({ path: 'api/v1/ticker/ae-noorvane/', text: JSON.stringify(fresh) });
  await app.raise('online', true);
  await expect(app.homePrice).toHaveText('9.99');
});

test('a broken company file leads to an error screen with a button to try again', async ({ app }) => {
  await app.page.route('**/company/settings.json', (route) => route.fulfill({ body: '{"common":' }));
  await app.open();
  await expect(app.page.getByRole('heading', { name: "The app's data could not be read." })).toBeVisible();
  await app.expectAccessible();

  await app.page.unroute('**/company/settings.json');
  await app.page.getByRole('button', { name: 'Try again' }).click();
  await expect(app.homePrice).toHaveText(price);
});

test('the app starts without defaults, locales, texts and storage', async ({ app }) => {
  await app.page.route(/assets\/data\/(default-settings|locales|lang\/en)\.json/, (route) => route.abort());
  await app.page.addInitScript(() => {
    Object.defineProperty(window, 'indexedDB', { value: undefined });
  });
  await app.open();
  await expect(app.homePrice).toHaveText(price);
});

test('with the certificate check on, nothing is sent to a host that is refused', async ({ app }) => {
  await app.open({
    device: 'iphone',
    phone: { certificate: 'refused' },
    defaults: { common: { sslCertificateCheck: true } },
  });
  await expect(app.page.getByText('Connection failed.')).toBeVisible();
  expect(await app.requests()).toEqual([]);
});

test('a company may have a data service of its own, and a home of its choice', async ({ app }) => {
  await app.open({ company: 'ae-kvt', settings: { serviceBaseUrl: '/service/../service/' } });
  await expect(app.top.getByRole('heading', { level: 1, name: 'KVT Holding' })).toBeVisible();
  await expect(app.top.locator('.last')).toHaveText(price);
});

test('a share without a currency has its price all the same', async ({ app }) => {
  const instruments = [{ instrumentid: 40110, name: { 'en-gb': 'Noorvane Energy' } }];
  await app.open({ settings: { common: { instruments } } });
  await expect(app.top.locator('.last')).toHaveText(price);
});
