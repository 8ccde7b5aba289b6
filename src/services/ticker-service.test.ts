import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer } from '../data/requests';
import { TickerService } from './ticker-service';

const row = (price: number) => ({ InstrumentId: 7, Last: price, PrevClose: 1, Date: '2026-03-02T14:00:00' });
const send = vi.fn<(address: string) => Promise<Answer<unknown>>>();

let globals: GlobalVars;
let store: KeyValueStore;
let service: TickerService;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [TickerService, { provide: Requests, useValue: { send } }] });
  globals = Object.assign(TestBed.inject(GlobalVars), { companyCode: 'ae-KVT', servicesUrl: '/s/' });
  store = TestBed.inject(KeyValueStore);
  service = TestBed.inject(TickerService);
  send.mockReset().mockResolvedValue({ outcome: 'ok', data: [row(2)] });
});

const choose = (currency: string) =>
  (globals.generalSettings.currency = { isDefault: false, value: currency });

it.each<[what: string, call: () => unknown, address: string, key: string]>([
  ['prices', () => service.getTickerData(), 'ticker/ae-KVT/JPY/', 'ticker_JPY'],
  [
    'further prices',
    () => service.getExtraTickerData(false, '1,2'),
    'ticker/multiple/1,2/',
    'ticker_JPY_extra',
  ],
  ['indices', () => service.getIndicesData(), 'ticker/indices/ae-kvt/', 'ticker_indices'],
  ['one price', () => service.getTickerByID(7), 'ticker/7/JPY/', 'ticker_JPY_7'],
  ['one price as it is', () => service.getTickerByID(7, false), 'ticker/7/', 'ticker__7'],
])('asks for %s and keeps the answer', async (_, call, address, key) => {
  choose('JPY');
  await call();
  expect(send.mock.calls[0]?.[0]).toBe(`/s/${address}`);
  expect(await store.get(key)).toEqual([row(2)]);
});

it('shows the stored prices first, without a request, and fresh ones afterwards', async () => {
  await store.set('ticker_', [row(1)]);
  expect(await service.getTickerData(true)).toEqual([row(1)]);
  expect(send).not.toHaveBeenCalled();
  expect(await service.getTickerData()).toEqual([row(2)]);
});

it.each<[outcome: Answer<unknown>, prices: unknown, indices: unknown, one: unknown]>([
  [{ outcome: 'failed' }, [row(1)], [row(1)], row(1)],
  [{ outcome: 'offline' }, [], [row(1)], null],
  [{ outcome: 'refused' }, ...Array<unknown>(3).fill({ Message: 'SSLCERTIFICATE_NOT_SECURE' })] as never,
])('falls back as each operation promises: %j', async (outcome, prices, indices, one) => {
  await store.set('ticker_', [row(1)]);
  await store.set('ticker_indices', [row(1)]);
  await store.set('ticker__7', row(1));
  globals.isOnline = outcome.outcome !== 'offline';
  send.mockResolvedValue(outcome);
  expect(await service.getTickerData()).toEqual(prices);
  expect(await service.getIndicesData()).toEqual(indices);
  expect(await service.getTickerByID(7)).toEqual(one);
});

it('drops broken rows, and keeps the stored prices when an answer is empty', async () => {
  send.mockResolvedValue({ outcome: 'ok', data: [null, row(3), { InstrumentId: 8, Last: 'soon' }] });
  expect(await service.getTickerData()).toEqual([row(3)]);
  send.mockResolvedValue({ outcome: 'ok', data: [] });
  expect(await service.getTickerData()).toEqual([]);
  expect(await store.get('ticker_')).toEqual([row(3)]);
});

it("keeps the markets' offsets for the whole application", async () => {
  const markets = [{ id: 24, baseutcoffset: 'GMT+04:00' }];
  send.mockResolvedValue({ outcome: 'ok', data: markets });
  await service.getMarketsTimezone();
  send.mockResolvedValue({ outcome: 'offline' });
  globals.marketsTimezone = undefined;
  expect(await service.getMarketsTimezone()).toEqual(markets);
  expect(globals.marketsTimezone).toEqual(markets);
});

it("asks for the markets' offsets again after an hour, and minutes after a failure", async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-29T00:25:00Z') });
  onTestFinished(() => void vi.useRealTimers());
  send.mockResolvedValue({ outcome: 'failed' });
  expect(await service.renewOffsets()).toBe(false);
  vi.setSystemTime(new Date('2026-03-29T00:26:00Z'));
  expect(await service.renewOffsets()).toBe(false);
  expect(send).toHaveBeenCalledTimes(1);
  vi.setSystemTime(new Date('2026-03-29T00:30:00Z'));
  send.mockResolvedValue({ outcome: 'ok', data: [{ id: 7, baseutcoffset: 'GMT+00:00' }] });
  // The home and the share graph may load the offsets at the same time
  expect(await Promise.all([service.renewOffsets(), service.renewOffsets()])).toEqual([true, true]);
  expect(await service.renewOffsets()).toBe(false);
  expect(send).toHaveBeenCalledTimes(2);

  vi.setSystemTime(new Date('2026-03-29T01:30:00Z'));
  send.mockResolvedValue({ outcome: 'ok', data: [{ id: 7, baseutcoffset: 'GMT+01:00' }] });
  expect(await service.renewOffsets()).toBe(true);
  expect(globals.marketsTimezone).toEqual([{ id: 7, baseutcoffset: 'GMT+01:00' }]);
});
