import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { DividendService } from './dividend-service';

const row = { DividendType: 'FNL', DateObj: { y: 2026 }, Dividend: 0.11, DividendUnAdj: 0.11 };
const charts = { GroupedAnnualDividends: [row], AnnualYield: [{ DateObj: { y: 2025 }, YieldPer: 1.2 }] };

let globals: GlobalVars;
let service: DividendService;
/** The service's next answer. One of the wrong form fails, as in `Requests`. */
let reply: unknown;
const send = vi.fn((_address: string, { accept }: RequestOptions<unknown>) =>
  Promise.resolve<Answer<unknown>>(accept!(reply) ? { outcome: 'ok', data: reply } : { outcome: 'failed' }),
);

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000_000, toFake: ['Date'] });
  TestBed.configureTestingModule({
    providers: [DividendService, { provide: Requests, useValue: { send } }],
  });
  globals = Object.assign(TestBed.inject(GlobalVars), { servicesUrl: '/s/', contentCredential: 'dXNlcg==' });
  globals.generalSettings.language.value = 'en-GB';
  service = TestBed.inject(DividendService);
  reply = charts;
  send.mockClear();
});
afterEach(() => vi.useRealTimers());

it('asks for charts and history by paths of their own, each with a currency and the credential', async () => {
  expect(await service.getChartsData('ae-KVT', 7, 'AED')).toEqual(charts);
  reply = [row, null];
  expect(await service.getDividendHistoryData('ae-KVT', 7, 'AED')).toEqual([row]);
  expect(send.mock.calls.map(([address]) => address)).toEqual([
    '/s/dividend/7/ae-KVT/AED',
    '/s/dividend/history/7/AED',
  ]);
  expect(send.mock.calls[0]![1].headers).toEqual({ Authorization: 'Basic dXNlcg==' });
  const store = TestBed.inject(KeyValueStore);
  const record = { cacheTime: 1_000_000_000, currency: 'AED' };
  expect(await store.get('Chart_DPS_ADY_7_en-gb')).toEqual({ ...record, data: charts });
  expect(await store.get('DividendHistory_7_en-gb')).toEqual({ ...record, data: [row, null] });
});

it('keeps the last good answer for times without a connection, in its own currency only', async () => {
  await service.getChartsData('ae-KVT', 8, 'AED');
  vi.advanceTimersByTime(globals.pressreleases.storageTTL);
  for (reply of [null, [], {}, 'Sign in to this network']) {
    expect(await service.getChartsData('ae-KVT', 8, 'AED'), JSON.stringify(reply)).toBeNull();
  }
  globals.isOnline = false;
  expect(await service.getChartsData('ae-KVT', 8, 'AED')).toEqual(charts);
  expect(await service.getChartsData('ae-KVT', 8, 'USD')).toBeNull();
});
