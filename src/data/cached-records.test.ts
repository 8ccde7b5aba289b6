import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { CachedRecords, type CacheRule, type EntryRule } from './cached-records';
import { KeyValueStore } from './key-value-store';
import type { Answer } from './requests';
import { withoutCache } from './staleness';

const NOW = 1_700_000_000_000;
const request = vi.fn<() => Promise<Answer<unknown>>>();
const accept = (data: unknown): data is unknown => data !== 'damaged';
let records: CachedRecords;
let store: KeyValueStore;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: NOW });
  records = TestBed.inject(CachedRecords);
  store = TestBed.inject(KeyValueStore);
  request.mockReset().mockResolvedValue({ outcome: 'ok', data: 'new' });
});
afterEach(() => vi.useRealTimers());

it.each([
  ['in the currency that is asked for', 'JPY', 'stored'],
  ['in another one', 'USD', 'new'],
  ['that names none', undefined, 'stored'],
])('serves amounts by their currency: a record %s', async (_, currency, data) => {
  await store.set('dividends', { cacheTime: NOW, data: 'stored', ...(currency && { currency }) });
  const rule: CacheRule<unknown> = { key: 'dividends', timeToLive: 1000, currency: 'JPY', accept, request };
  expect(await records.load(rule)).toEqual({ outcome: 'ok', data });
  if (data === 'new') expect(await store.get('dividends')).toEqual({ cacheTime: NOW, data, currency: 'JPY' });
});

it('keeps a list that may be of any age, also while a page is renewed', async () => {
  await store.set('reports', { cacheTime: 0, data: 'stored' });
  const rule = { key: 'reports', timeToLive: Infinity, accept, request };
  expect(await withoutCache(() => records.load(rule))).toEqual({ outcome: 'ok', data: 'stored' });
});

it('asks again for a page that was stored without its text', async () => {
  const rule = { key: 'page', timeToLive: 1000, keep: (text: unknown) => text !== '', accept, request };
  for (const data of ['', undefined]) {
    await store.set('page', { cacheTime: NOW, data });
    expect(await records.load(rule)).toEqual({ outcome: 'ok', data: 'new' });
  }
  expect(await records.load({ ...rule, request: vi.fn() })).toEqual({ outcome: 'ok', data: 'new' });
});

it('never falls back on amounts in another currency', async () => {
  await store.set('dividends', { cacheTime: 0, data: 'stored', currency: 'USD' });
  TestBed.inject(GlobalVars).isOnline = false;
  request.mockResolvedValue({ outcome: 'failed' });
  const rule = { key: 'dividends', timeToLive: 1000, isKeptOffline: true, accept, request };
  expect(await records.load({ ...rule, currency: 'JPY' })).toEqual({ outcome: 'failed' });
  expect(await records.load({ ...rule, currency: 'USD' })).toEqual({ outcome: 'ok', data: 'stored' });
});

it('asks once for what two sections of a page want at the same time, in each currency', async () => {
  const rule = { key: 'dividends', timeToLive: 1000, accept, request };
  const rules = ['AED', 'AED', 'USD'].map((currency) => ({ ...rule, currency }));
  request.mockResolvedValue({ outcome: 'failed' });
  expect(await Promise.all(rules.map((one) => records.load(one)))).toEqual(
    Array(3).fill({ outcome: 'failed' }),
  );
  expect(request).toHaveBeenCalledTimes(2);
  // A hanging request doesn't hold up a page that is opened later
  request.mockReturnValueOnce(new Promise(() => undefined)).mockResolvedValue({ outcome: 'ok', data: 'new' });
  void records.load(rule);
  vi.setSystemTime(NOW + 2000);
  expect(await records.load(rule)).toEqual({ outcome: 'ok', data: 'new' });
});

it('gives no old record to a page that opens while the start looks whether there is one', async () => {
  await store.set('report', { cacheTime: NOW - 2000, data: 'old' });
  const rule = { key: 'report', accept, request };
  const loads = [Infinity, 1000].map((timeToLive) => records.load({ ...rule, timeToLive }));
  expect(await Promise.all(loads)).toMatchObject([{ data: 'old' }, { data: 'new' }]);
});

it.each([
  ['the data are no answer', { cacheTime: NOW, data: 'damaged' }, { cacheTime: NOW, data: { 1: 'damaged' } }],
  ['the time is missing', { data: 'old' }, { data: { 1: 'old' } }],
  [
    'the clock was set back since',
    { cacheTime: NOW + 1, data: 'old' },
    { cacheTime: NOW + 1, data: { 1: 'old' } },
  ],
  ['it is no record', 'damaged', ['damaged']],
])('ignores a stored copy when %s', async (_, one, many) => {
  await store.set('one', one);
  await store.set('many', many);
  const rule = { timeToLive: 1000, isKeptOffline: true, accept, request };
  expect(await records.load({ ...rule, key: 'one' })).toMatchObject({ data: 'new' });
  expect(await records.loadMany({ ...rule, key: 'many', id: 1 })).toMatchObject({ data: 'new' });
});

describe('a record of many entries', () => {
  const load = (id: number, data: unknown, rule: Partial<EntryRule<unknown>> = {}) => {
    request.mockResolvedValueOnce({ outcome: 'ok', data });
    return records.loadMany({ key: 'many', id, accept, request, ...rule });
  };

  it('keeps all that were loaded at once, and asks only for the missing ones', async () => {
    await Promise.all([load(1, 'one'), load(2, []), load(3, 0)]);
    request.mockClear();
    expect(await records.loadMany({ key: 'many', id: 2, accept, request })).toEqual({
      outcome: 'ok',
      data: [],
    });
    expect(request).not.toHaveBeenCalled();
    expect(await store.get('many')).toEqual({ 1: 'one', 2: [], 3: 0 });
    expect(await load(3, 33)).toEqual({ outcome: 'ok', data: 33 });
  });

  it('begins anew when its time is over, counted from its first entry', async () => {
    const timeToLive = 1000;
    await load(1, 'one', { timeToLive });
    vi.setSystemTime(NOW + 999);
    await load(2, 'two', { timeToLive });
    expect(await records.loadMany({ key: 'many', id: 1, timeToLive, accept, request })).toMatchObject({
      data: 'one',
    });
    vi.setSystemTime(NOW + 1000);
    await load(2, 'second', { timeToLive });
    await vi.waitFor(async () =>
      expect(await store.get('many')).toEqual({ cacheTime: NOW + 1000, data: { 2: 'second' } }),
    );
  });

  it('stores no failure', async () => {
    await load(1, 'one');
    request.mockResolvedValue({ outcome: 'offline' });
    expect(await records.loadMany({ key: 'many', id: 2, accept, request })).toEqual({ outcome: 'offline' });
    expect(await records.loadMany({ key: 'many', id: 1, accept, request })).toEqual({
      outcome: 'ok',
      data: 'one',
    });
    expect(await store.get('many')).toEqual({ 1: 'one' });
  });
});
