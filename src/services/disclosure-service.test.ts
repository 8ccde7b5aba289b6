import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer } from '../data/requests';
import { DisclosureService } from './disclosure-service';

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
