import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer } from '../data/requests';
import { PerformanceService } from './performance-service';

const NOW = 1_700_000_000_000;
const send = vi.fn<(address: string) => Promise<Answer<unknown>>>();
const asked = () => send.mock.calls.map(([address]) => address);

let globals: GlobalVars;
let store: KeyValueStore;
let service: PerformanceService;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: NOW });
  TestBed.configureTestingModule({
    providers: [PerformanceService, { provide: Requests, useValue: { send } }],
  });
  globals = Object.assign(TestBed.inject(GlobalVars), { companyCode: 'ae-X', servicesUrl: '/s/' });
  globals.generalSettings.language.value = 'en-GB';
  store = TestBed.inject(KeyValueStore);
  service = TestBed.inject(PerformanceService);
  send
    .mockReset()
    .mockImplementation((address) => Promise.resolve({ outcome: 'ok', data: { Symbol: address } }));
});
afterEach(() => vi.useRealTimers());

it('keeps the figures of all instruments in one record, for a quarter of an hour from its first', async () => {
  await service.getPerformanceData(7);
  vi.setSystemTime(NOW + 600_000);
  await service.getPerformanceData(8);
  expect(await service.getPerformanceData(7)).toEqual({ Symbol: '/s/performancedata/ae-X/7/en-GB' });
  expect(send).toHaveBeenCalledTimes(2);

  vi.setSystemTime(NOW + 900_000);
  await service.getPerformanceData(8);
  expect(send).toHaveBeenCalledTimes(3);
});

it('asks for the chosen currency, except where a price must stay as it is', async () => {
  await service.getPerformanceData(7);
  send.mockClear();
  globals.generalSettings.currency = { isDefault: false, value: 'JPY' };
  await service.getPerformanceData(7);
  await service.getPerformanceData(8, false);
  expect(asked()).toEqual(['/s/performancedata/ae-X/7/en-GB/JPY/', '/s/performancedata/ae-X/8/en-GB']);
});

it('delivers no stale figures, and stores no failure', async () => {
  await service.getPerformanceData(7);
  vi.setSystemTime(NOW + 900_000);
  send.mockResolvedValue({ outcome: 'offline' });
  expect(await service.getPerformanceData(7)).toEqual({});
  send.mockResolvedValue({ outcome: 'refused' });
  expect(await service.getPerformanceData(7)).toEqual({ Message: 'SSLCERTIFICATE_NOT_SECURE' });
  expect(await store.get('performancedata_en-gb_')).toMatchObject({ cacheTime: NOW });
});

it('lists the whole company for the factsheet', async () => {
  send.mockResolvedValue({ outcome: 'ok', data: [null, { Symbol: 'NRV' }] });
  expect(await service.getPerformanceDataForFactSheet()).toEqual([{ Symbol: 'NRV' }]);
  expect(await service.getPerformanceDataForFactSheet()).toEqual([{ Symbol: 'NRV' }]);
  expect(asked()).toEqual(['/s/performancedata/ae-X/en-gb']);
});
