import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer } from '../data/requests';
import { DisclosureService, type DisclosureItem } from './disclosure-service';

const row = { Title: 'Annual report', PublishDate: '2026-02-12T08:30:00', Links: [] };
const send = vi.fn<(address: string, options?: object) => Promise<Answer<unknown>>>();

let globals: GlobalVars;
let service: DisclosureService;

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000_000, toFake: ['Date'] });
  TestBed.configureTestingModule({
    providers: [DisclosureService, { provide: Requests, useValue: { send } }],
  });
  globals = Object.assign(TestBed.inject(GlobalVars), {
    servicesUrl: '/s/',
    companyCode: 'ae-KVT',
    currentModule: 'disclosures',
    serviceCredential: 'dXNlcg==',
  });
  globals.generalSettings.language.value = 'en-GB';
  service = TestBed.inject(DisclosureService);
  send.mockReset().mockResolvedValue({ outcome: 'ok', data: [row, null] });
});
afterEach(() => vi.useRealTimers());

it.each([
  ['disclosures', '', '/s/regulatorydisclosures/ae-KVT/en-GB/39/', 'disclosures_en-gb_'],
  [
    'disclosures_QuarterlyResults',
    '20260212',
    '/s/regulatorydisclosures/ae-KVT/disclosures_QuarterlyResults/en-GB/39/20260212',
    'disclosures_QuarterlyResults_en-gb_20260212',
  ],
])('asks for three screens of %s after %j and keeps the answer', async (module, cursor, address, key) => {
  globals.currentModule = module;
  service = TestBed.runInInjectionContext(() => new DisclosureService());
  globals.currentModule = 'sharegraph';
  expect(await service.getDisclosureData(13, cursor)).toEqual([row]);
  expect(send).toHaveBeenCalledWith(
    address,
    expect.objectContaining({ headers: { Authorization: 'Basic dXNlcg==' } }),
  );
  expect(await TestBed.inject(KeyValueStore).get(key)).toEqual({
    cacheTime: 1_000_000_000,
    data: [row, null],
  });
});

it('shows a stored slice while it is fresh, and at any age while offline', async () => {
  await service.getDisclosureData(13, '');
  send.mockResolvedValue({ outcome: 'failed' });
  expect(await service.getDisclosureData(13, '')).toEqual([row]);
  vi.advanceTimersByTime(globals.report.storageTTL);
  expect(await service.getDisclosureData(13, '')).toEqual([]);
  globals.isOnline = false;
  expect(await service.getDisclosureData(13, '')).toEqual([row]);
});

/** Sizes of the days, newest first, and the most rows that the service sends */
it.each([
  [[1, 1, 1], Infinity],
  [[41, 3], Infinity],
  [[5, 60, 60, 5], Infinity],
  [[300], Infinity],
  [[2, 1500, 40], Infinity],
  [[70, 5], 80],
])('finds all disclosures of days with %j, when the service sends at most %d', async (sizes, most) => {
  const all = sizes.flatMap((size, at) =>
    Array.from({ length: size }, (_, n) => ({
      Title: `${at}.${n}`,
      PublishDate: `2026-03-0${9 - at}T08:00:00`,
    })),
  );
  send.mockImplementation((address) => {
    const [count, cursor] = address.split('/').slice(-2) as [string, string];
    const rows = all.filter((one) => !cursor || one.PublishDate.slice(0, 10).replaceAll('-', '') <= cursor);
    return Promise.resolve({ outcome: 'ok', data: rows.slice(0, Math.min(Number(count), most)) });
  });
  const shown = new Map<string, DisclosureItem>();
  for (let before = -1; shown.size > before;) {
    before = shown.size;
    for (const one of await service.getFollowing([...shown.values()], 13)) shown.set(one.Title, one);
  }
  expect([...shown.keys()]).toEqual(all.map(({ Title }) => Title));
  expect(send.mock.calls.length).toBeLessThan(12);
});

it('goes on with the day before when the service sends less than a whole day', async () => {
  const day = (date: string, size: number) =>
    Array.from({ length: size }, (_, n) => ({ Title: `${n}`, PublishDate: `${date}T08:00:00` }));
  const shown = day('2026-03-01', 50);
  const older = day('2026-02-28', 5);
  send.mockImplementation((address) =>
    Promise.resolve({ outcome: 'ok', data: address.endsWith('/20260228') ? older : shown }),
  );
  expect(await service.getFollowing(shown, 13)).toEqual(older);
});
