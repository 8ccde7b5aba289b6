import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer } from '../data/requests';
import { ChartService } from './chart-service';
import { endsBefore, getDate, lastDays, type ChartPoint, type ChartSeries } from './chart-series';

const MINUTE = 60_000;
const NOW = new Date(2026, 2, 5, 14, 7).getTime();

const send = vi.fn<(address: string) => Promise<Answer<unknown>>>();
const answerWith = (...points: ChartPoint[]) => send.mockResolvedValue({ outcome: 'ok', data: points });
const point = (date: string, Close: number | string = 5): ChartPoint => ({ Date: date, Close, Volume: '10' });

let globals: GlobalVars;
let store: KeyValueStore;
let service: ChartService;

/** Requested paths after the service's base address */
const asked = () => send.mock.calls.map(([address]) => address.replace('/s/chartdata/', ''));
const dates = ({ close }: ChartSeries) => close.map(([time]) => new Date(time).toDateString().slice(4));
const prices = ({ close }: ChartSeries) => close.map(([, price]) => price);

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: NOW });
  TestBed.configureTestingModule({ providers: [ChartService, { provide: Requests, useValue: { send } }] });
  globals = Object.assign(TestBed.inject(GlobalVars), { servicesUrl: '/s/' });
  store = TestBed.inject(KeyValueStore);
  service = TestBed.inject(ChartService);
  send.mockReset();
});
afterEach(() => vi.useRealTimers());

const choose = (currency: string) =>
  (globals.generalSettings.currency = { isDefault: false, value: currency });

it('turns rows into series on the exchange’s clock, numbers given as text among them', async () => {
  answerWith(point('2026-03-05T10:01:30', '5.25'), null as never, point('2026-03-05T10:02:00', 'soon'));
  expect(await service.getChartData(7, '1d')).toEqual({
    close: [[new Date(2026, 2, 5, 10, 1, 30).getTime(), 5.25]],
    volume: [[new Date(2026, 2, 5, 10, 1, 30).getTime(), 10]],
  });
  expect(getDate('2026-03-05')).toBe(new Date(2026, 2, 5).getTime());
});

it('finds that a chart ends before the day of a price, which may have no date', () => {
  const chart: [number, number][] = [[new Date(2026, 2, 5, 23, 59).getTime(), 5]];
  const dates = ['2026-03-06T00:00:00', '2026-03-05T10:00:00', null, undefined];
  expect(dates.map((date) => endsBefore(chart, date))).toEqual([true, false, false, false]);
  expect(endsBefore([], '2026-03-06')).toBe(false);
});

describe('history', () => {
  it('is asked for once, and later only for the older part that is missing', async () => {
    answerWith(point('2025-12-08'), point('2026-02-05'), point('2026-03-04'));
    expect(dates(await service.getChartData(7, 3))).toEqual(['Dec 08 2025', 'Feb 05 2026', 'Mar 04 2026']);
    expect(asked()).toEqual(['7/20251205/20260305']);

    vi.setSystemTime(NOW + 14 * MINUTE);
    expect(dates(await service.getChartData(7, '1'))).toEqual(['Feb 05 2026', 'Mar 04 2026']);
    // The requested period starts on a day without trading, so no part of it is missing
    await service.getChartData(7, 3);
    expect(asked()).toHaveLength(1);

    answerWith(point('2025-03-05'), point('2025-12-05'));
    expect(dates(await service.getChartData(7, 12))).toHaveLength(5);
    expect(asked()[1]).toBe('7/20250305/20251208');
    expect(await store.get('chartdata_history_')).toMatchObject({ cacheTime: NOW });
  });

  it('goes up to the latest day of all markets, which may be ahead of the phone’s', async () => {
    const configData = { common: { markets: [{ id: 7 }, { id: 24 }] } };
    Object.assign(globals, { configData, marketsTimezone: [{ id: 24, baseutcoffset: 'GMT+04:00' }] });
    vi.setSystemTime(new Date('2026-03-05T22:30:00Z'));
    answerWith(point('2026-03-05'));
    await service.getChartData(7, 1);
    await service.getCompareChartData(true, '8,7', 3);
    // The first day follows the phone's clock
    expect(asked()).toEqual([
      expect.stringMatching(/^7\/2026020\d\/20260306$/),
      expect.stringMatching(/^compare\/watchlist\/8,7\/2025120\d\/20260306$/),
    ]);
  });

  it('starts anew once it is stale, for all instruments', async () => {
    answerWith(point('2026-02-06'));
    await service.getChartData(7, 1);
    await service.getChartData(8, 1);
    vi.setSystemTime(NOW + 15 * MINUTE);
    await service.getChartData(8, 1);
    expect(Object.keys((await store.get<object>('chartdata_history_'))!)).not.toContain('7');
  });

  it.each<Answer<unknown>>([{ outcome: 'offline' }, { outcome: 'failed' }, { outcome: 'refused' }])(
    'falls back on what is stored and fresh, never on what is stale: %j',
    async (outcome) => {
      answerWith(point('2026-02-06'));
      await service.getChartData(7, 1);
      send.mockResolvedValue(outcome);
      expect(dates(await service.getChartData(7, 36))).toEqual(['Feb 06 2026']);
      vi.setSystemTime(NOW + 15 * MINUTE);
      expect(await service.getChartData(7, 1)).toEqual({ close: [], volume: [] });
    },
  );
});

describe('minutes', () => {
  it('are completed from the last stored one, and replaced when a new day begins', async () => {
    answerWith(point('2026-03-05T14:05:00', 1), point('2026-03-05T14:06:00', 2));
    await service.getChartData(7, '1d');
    answerWith(point('2026-03-05T14:07:00', 3));
    expect(prices(await service.getChartData(7, '1d'))).toEqual([1, 2, 3]);
    answerWith();
    expect(prices(await service.getChartData(7, '1d'))).toEqual([1, 2, 3]);
    answerWith(point('2026-03-06T10:00:00', 4));
    expect(prices(await service.getChartData(7, '1d'))).toEqual([4]);
    expect(asked()).toEqual([
      '1d/7',
      '1d/7/20260305T140600/',
      '1d/7/20260305T140700/',
      '1d/7/20260305T140700/',
    ]);

    // Additions don't extend the record's time to live of five minutes
    vi.setSystemTime(NOW + 5 * MINUTE);
    await service.getChartData(7, '1d');
    expect(asked().at(-1)).toBe('1d/7');
  });

  it('of several days keep to that number of trading days', async () => {
    answerWith(point('2026-03-04T10:00:00', 1), point('2026-03-05T10:00:00', 2));
    await service.getChartData(7, '2d');
    answerWith(point('2026-03-06T10:00:00', 3));
    expect(prices(await service.getChartData(7, '2d'))).toEqual([2, 3]);
    expect(asked()).toEqual(['daily/2/7', '1d/7/20260305T100000/']);
    expect(await store.get('chartdata_2d_')).toBeTruthy();
    expect(lastDays([], 5)).toEqual([]);
  });
});

describe.each([
  ['both ends', true, true],
  ['the start only', true, false],
  ['the end only', false, true],
  ['neither end', false, false],
])('has each point once when ranges contain %s', (_, hasStart, hasEnd) => {
  const inRange = (rows: string[], from: string, to = '9999') =>
    rows.filter((row) => (hasStart ? row >= from : row > from) && (hasEnd ? row <= to : row < to));
  /** "20251205T140600" as it is written in rows */
  const written = (text: string) =>
    text.replace(/^(....)(..)(..)/, '$1-$2-$3').replace(/T(..)(..)(..)$/, 'T$1:$2:$3');
  const times = ({ close }: ChartSeries) => close.map(([time]) => new Date(time).toTimeString().slice(0, 8));

  it('in the history', async () => {
    const days = ['2025-06-02', '2025-09-08', '2025-12-08', '2026-02-09', '2026-03-04'];
    send.mockImplementation((address) => {
      const [from = '', to = ''] = address.split('/').slice(-2).map(written);
      return Promise.resolve({ outcome: 'ok', data: inRange(days, from, to).map((day) => point(day)) });
    });
    for (const months of [1, 3, 6, 12]) await service.getChartData(7, months);
    expect(dates(await service.getChartData(7, 12))).toEqual([
      'Jun 02 2025',
      'Sep 08 2025',
      'Dec 08 2025',
      'Feb 09 2026',
      'Mar 04 2026',
    ]);
  });

  it.each([
    ['full minutes', ['14:04:00', '14:05:00', '14:06:00', '14:07:00']],
    ['seconds', ['14:04:00', '14:05:00', '14:05:20', '14:05:40', '14:06:10']],
  ])('in the prices of a day with %s', async (_, clock) => {
    let rows: string[] = [];
    send.mockImplementation((address) => {
      const from = /T/.test(address) ? written(address.split('/').at(-2)!) : '0';
      return Promise.resolve({ outcome: 'ok', data: inRange(rows, from).map((time) => point(time)) });
    });
    for (const period of ['1d', '5d']) {
      for (let count = 2; count <= clock.length; count++) {
        rows = clock.slice(0, count).map((time) => `2026-03-05T${time}`);
        expect(times(await service.getChartData(7, period))).toEqual(clock.slice(0, count));
        expect(times(await service.getChartData(7, period))).toEqual(clock.slice(0, count));
      }
    }
    rows.push('2026-03-06T10:00:00');
    expect(times(await service.getChartData(7, '1d'))).toEqual(['10:00:00']);
  });
});

it('replaces the row of the minute that goes on', async () => {
  answerWith(point('2026-03-05T14:05:58', 1), point('2026-03-05T14:06:37', 2));
  await service.getChartData(7, '1d');
  answerWith(point('2026-03-05T14:06:52', 3), point('2026-03-05T14:07:10', 4));
  expect(prices(await service.getChartData(7, '1d'))).toEqual([1, 3, 4]);
});

it('asks for the chosen currency, except where a price must stay as it is', async () => {
  choose('JPY');
  answerWith(point('2026-03-05T14:05:00'));
  await service.getChartData(7, '1d');
  await service.getChartData(7, '1d');
  await service.getChartData(8, '5d', false);
  await service.getChartData(7, 1);
  expect(asked()).toEqual(['1d/7/JPY', '1d/7/20260305T140500/JPY', 'daily/5/8', '7/20260205/20260305/JPY']);
});

it('compares in percent from the first price of each', async () => {
  answerWith(point('2026-03-04', 4), point('2026-03-05', 5));
  const series = [
    [new Date(2026, 2, 4).getTime(), 0],
    [new Date(2026, 2, 5).getTime(), 25],
  ];
  expect(await service.getCompareChartData(false, '7', 3)).toEqual(series);

  send.mockResolvedValue({
    outcome: 'ok',
    data: [
      { InstrumentId: 7, Data: [point('2026-03-04', 8), point('2026-03-05', 10)] },
      { InstrumentId: 8, Data: [] },
    ],
  });
  expect(await service.getCompareChartData(true, '7,8', 3)).toEqual({ 7: series, 8: [] });
  await service.getCompareChartData(false, '7,8', 3);
  await service.getCompareChartData(true, '7', 1, '20260304T000000');
  expect(asked()).toEqual([
    'compare/7/20251205/20260305',
    'compare/watchlist/7,8/20251205/20260305',
    'compare/shares/7,8/20251205/20260305',
    'compare/1d/7/20260304T000000',
  ]);

  send.mockResolvedValue({ outcome: 'failed' });
  expect(await service.getCompareChartData(false, '7', 1)).toBeNull();
});

it('gives the factsheet the charts of the configured instruments only', async () => {
  const row = (Instrument: number) => ({ Instrument, ChartData: [point('2026-03-04', '4')] });
  const [time] = [new Date(2026, 2, 4).getTime()];
  const instruments = (...ids: number[]) => ids.map((instrumentid) => ({ instrumentid }) as never);
  send.mockResolvedValue({ outcome: 'ok', data: [row(1), row(2), row(3)] });
  const one = await service.getFactsheetChartDataFromServices('ae-x', instruments(2));
  expect(one.map((chart) => chart.convertedData)).toEqual([{ close: [[time, 4]], volume: [[time, 10]] }]);
  const two = await service.getFactsheetChartDataFromServices('ae-x', instruments(3, 1));
  expect(two.map((chart) => [chart.Instrument, chart.convertedData])).toEqual([
    [1, [[time, 4]]],
    [3, [[time, 4]]],
  ]);
  expect(asked()[0]).toBe('ae-x/');
});
