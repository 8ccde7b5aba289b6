import { expect, test } from './app';

// A phone far from the market, and from its changes of clocks
test.use({ timezoneId: 'America/Phoenix' });

/** What the service says of Amsterdam */
const offset = (baseutcoffset: string) => ({
  path: 'markettimezone',
  text: JSON.stringify([{ id: 14, baseutcoffset }]),
});
const last = (Last: number, day: string) => ({
  path: 'ticker/nl-tqv',
  text: JSON.stringify([{ InstrumentId: 5120, Last, PrevClose: 30, Date: `${day}T09:15:00` }]),
});

test('a phone that slept while the clocks changed has the prices of the first hour', async ({ app }) => {
  await app.serviceShould(offset('GMT+01:00'), last(30, '2026-03-27'));
  await app.open({ company: 'nl-tqv', device: 'iphone', now: '2026-03-27T18:00:00+01:00' });
  await expect(app.marketSign('closed')).toBeVisible();
  await expect(app.top.locator('.time')).toContainText('(GMT+01:00)');
  await app.settled();

  // Until Monday at half past nine, an hour earlier than on Friday
  await app.serviceShould(offset('GMT+02:00'), last(25, '2026-03-30'));
  await app.page.clock.fastForward(62.5 * 3_600_000);
  await app.raise('resume');
  await expect(app.marketSign('open')).toBeVisible();
  await expect(app.homePrice).toHaveText('25.00');
  await expect(app.top.locator('.time')).toContainText('30/03/2026 09:15 (GMT+02:00)');
  expect(await app.requests('markettimezone')).toHaveLength(2);
});

test('in summer a start without an answer has the trading hours of the last run', async ({ app }) => {
  await app.serviceShould({ path: 'markettimezone', status: 503 }, last(25, '2026-07-01'));
  const stored = { markettimezone: [{ id: 14, baseutcoffset: 'GMT+02:00' }] };
  await app.open({ company: 'nl-tqv', device: 'iphone', now: '2026-07-01T09:30:00+02:00', stored });
  await expect(app.marketSign('open')).toBeVisible();
  await expect(app.top.locator('.time')).toContainText('(GMT+02:00)');
});

test('offsets that could not be had come as soon as the user is back', async ({ app }) => {
  await app.serviceShould({ path: 'markettimezone', status: 503 }, last(25, '2026-07-01'));
  await app.open({ company: 'nl-tqv', device: 'iphone', now: '2026-07-01T09:30:00+02:00' });
  await expect(app.marketSign('closed')).toBeVisible();
  await expect.poll(() => app.requests('markettimezone')).toHaveLength(3);
  await app.settled();
  await app.serviceShould(offset('GMT+02:00'), last(26, '2026-07-01'));
  // Left alone, the home doesn't ask each minute
  await app.page.clock.runFor(61_000);
  expect(await app.requests('markettimezone')).toHaveLength(3);
  await app.raise('resume');
  await expect(app.marketSign('open')).toBeVisible();
  await expect(app.homePrice).toHaveText('26.00');
});
