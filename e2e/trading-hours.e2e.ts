import { expect, test } from './app';

// The phone's time zone is far from the market's and has no daylight saving time
test.use({ timezoneId: 'America/Phoenix' });

/** Response with the UTC offset of the market in Amsterdam */
const offset = (baseutcoffset: string) => ({
  path: 'markettimezone',
  text: JSON.stringify([{ id: 14, baseutcoffset }]),
});
const last = (Last: number, day: string) => ({
  path: 'ticker/nl-tqv',
  text: JSON.stringify([{ InstrumentId: 5120, Last, PrevClose: 30, Date: `${day}T09:15:00` }]),
});

test('a phone that slept while the clocks changed updates prices from the first trading hour', async ({
  app,
}) => {
  await app.serviceShould(offset('GMT+01:00'), last(30, '2026-03-27'));
  await app.open({ company: 'nl-tqv', device: 'iphone', now: '2026-03-27T18:00:00+01:00' });
  await expect(app.marketSign('closed')).toBeVisible();
  await expect(app.top.locator('.time')).toContainText('(GMT+01:00)');
  await app.settled();

  // Until Monday, 9:30 in Amsterdam, where daylight saving time has begun on Sunday
  await app.serviceShould(offset('GMT+02:00'), last(25, '2026-03-30'));
  await app.page.clock.fastForward(62.5 * 3_600_000);
  await app.raise('resume');
  await expect(app.marketSign('open')).toBeVisible();
  await expect(app.homePrice).toHaveText('25.00');
  await expect(app.top.locator('.time')).toContainText('30/03/2026 09:15 (GMT+02:00)');
  expect(await app.requests('markettimezone')).toHaveLength(2);
});

test('the price of the closing auction, which comes late, shows in the evening', async ({ app }) => {
  await app.serviceShould(offset('GMT+02:00'), last(30, '2026-07-01'));
  await app.open({ company: 'nl-tqv', device: 'iphone', now: '2026-07-01T17:47:00+02:00' });
  await expect(app.homePrice).toHaveText('30.00');
  await app.settled();
  await app.serviceShould(offset('GMT+02:00'), last(31, '2026-07-01'));
  await app.page.clock.runFor(15 * 60_000);
  await expect(app.homePrice).toHaveText('31.00');
});

test('a start without an answer uses the stored UTC offset of the market', async ({ app }) => {
  await app.serviceShould({ path: 'markettimezone', status: 503 }, last(25, '2026-07-01'));
  const stored = { markettimezone: [{ id: 14, baseutcoffset: 'GMT+02:00' }] };
  await app.open({ company: 'nl-tqv', device: 'iphone', now: '2026-07-01T09:30:00+02:00', stored });
  await expect(app.marketSign('open')).toBeVisible();
  await expect(app.top.locator('.time')).toContainText('(GMT+02:00)');
});

test('a failed request for UTC offsets is repeated when the user returns', async ({ app }) => {
  await app.serviceShould({ path: 'markettimezone', status: 500 }, last(25, '2026-07-01'));
  await app.open({ company: 'nl-tqv', device: 'iphone', now: '2026-07-01T09:30:00+02:00' });
  await expect(app.marketSign('closed')).toBeVisible();
  await expect.poll(() => app.requests('markettimezone')).toHaveLength(3);
  await app.settled();
  await app.serviceShould(offset('GMT+02:00'), last(26, '2026-07-01'));
  // Without a resume the home page doesn't repeat the request each minute
  await app.page.clock.runFor(61_000);
  expect(await app.requests('markettimezone')).toHaveLength(3);
  await app.raise('resume');
  await expect(app.marketSign('open')).toBeVisible();
  await expect(app.homePrice).toHaveText('26.00');
});

test('a phone that wakes up on another network requests prices and messages once', async ({ app, page }) => {
  await app.open({ company: 'nl-tqv', device: 'android', now: '2026-07-01T09:30:00+02:00' });
  await expect.poll(() => app.requests('nsmessage')).not.toEqual([]);
  await app.settled();
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  const answers = await app.hold('/api/v1/');
  await page.clock.fastForward('02:00:00');
  await app.raise('resume');
  await app.raise('online', true);
  await expect.poll(() => asked.join()).toMatch(/ticker.*nsmessage|nsmessage.*ticker/);
  await answers.release();
  await app.settled();
  expect(asked).toEqual([...new Set(asked)]);
});

test('shares that bring their own markets have those hours, and no others', async ({ app }) => {
  const share = { name: { 'en-gb': 'TQV' }, currencycode: 'EUR', marketname: 'Amsterdam' };
  const hours = {
    marketid: 14,
    baseutcoffset: 'GMT+01:00',
    opentimelocal: '09:00:00',
    closetimelocal: '17:30:00',
  };
  const instruments = [
    { ...share, ...hours, instrumentid: 5120 },
    { ...share, instrumentid: 5121 },
  ];
  const prices = (Last: number) => ({
    path: 'ticker/nl-tqv',
    text: JSON.stringify(
      instruments.map(({ instrumentid }) => ({
        InstrumentId: instrumentid,
        Last,
        Date: '2026-07-01T17:15:00',
      })),
    ),
  });
  await app.serviceShould(offset('GMT+02:00'), prices(25));
  await app.open({
    company: 'nl-tqv',
    device: 'iphone',
    now: '2026-07-01T17:28:00+02:00',
    settings: { common: { markets: [], instruments } },
  });
  await expect(app.marketSign('open')).toBeVisible();
  await expect(app.homePrice).toHaveText('25.00');
  await app.settled();
  await app.serviceShould(offset('GMT+02:00'), prices(26));
  await app.page.clock.runFor(61_000);
  await expect(app.homePrice).toHaveText('26.00');

  await app.page.clock.runFor(3 * 60_000);
  await expect(app.marketSign('closed')).toBeVisible();
  // Where nobody knows the hours, the market counts as open, but its prices aren't requested all night
  await expect(app.top.getByRole('img', { name: 'Market open', includeHidden: true })).toHaveCount(1);
  await app.page.clock.fastForward('00:35:00');
  await app.settled();
  const before = await app.requests('ticker');
  await app.page.clock.runFor(3_600_000);
  expect(await app.requests('ticker')).toEqual(before);
  // But a user who returns sees no price from days ago beside "open"
  await app.raise('resume');
  await expect.poll(() => app.requests('ticker')).toHaveLength(before.length + 1);
});
