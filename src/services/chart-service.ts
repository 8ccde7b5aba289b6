import { Injectable, inject } from '@angular/core';
import { dayOn } from '../common/days';
import { GlobalVars } from '../common/global-vars';
import { isDailyPeriod } from '../common/helper/chart-period';
import { pathDate } from '../common/helper/dates';
import { marketDay } from '../common/helper/market-day';
import type { InstrumentConfig } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests } from '../data/requests';
import { isStale } from '../data/staleness';
import { cacheKeys } from '../data/stored-keys';
import {
  chartSeries,
  dayOf,
  getDate,
  isChartPoint,
  lastDays,
  percentSeries,
  type ChartPoint,
  type ChartSeries,
  type PercentSeries,
  type SeriesPoint,
} from './chart-series';

/** Stored record with the prices of all instruments, for one kind of period */
interface StoredPoints {
  /** Time of the first entry; later additions don't renew the record */
  cacheTime: number;
  /**
   * Start of the requested period for each instrument. The first price may be later, after a holiday for
   * example.
   */
  asked?: Record<number, number>;
  [instrumentId: number]: ChartPoint[] | undefined;
}

interface ComparedPoints {
  InstrumentId: number | string;
  Data: ChartPoint[];
}

export interface FactsheetChart {
  Instrument: number;
  Symbol?: string;
  Currency?: string;
  ChartData: ChartPoint[];
  /** Prices and volumes for a single instrument, only prices for several */
  convertedData: ChartSeries | SeriesPoint[];
}

const isCompared = (row: unknown): row is ComparedPoints =>
  Array.isArray((row as Partial<ComparedPoints> | null)?.Data);
const isFactsheetRow = (row: unknown): row is Omit<FactsheetChart, 'convertedData'> =>
  Array.isArray((row as Partial<FactsheetChart> | null)?.ChartData);

/**
 * Prices for charts. Stored prices are extended, not loaded again: history at its start when a longer period
 * is requested, intraday prices at their end. Every page has its own instance.
 */
@Injectable()
export class ChartService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /**
   * Prices and volumes for a period as `getDefaultChartPeriod` returns it: "1d", "5d", or a number of months.
   * Without an answer it returns the stored prices that are still fresh, marked as incomplete, or `NO_ANSWER`
   * for both.
   */
  async getChartData(
    instrumentId: number | string,
    period: number | string,
    convertCurrency = true,
  ): Promise<ChartSeries> {
    const id = Number(instrumentId);
    const { isDefault, value } = this.globals.generalSettings.currency;
    const currency = convertCurrency && !isDefault ? `/${value}` : '';
    return isDailyPeriod(period)
      ? this.getDailyData(id, parseInt(String(period), 10) || 1, currency)
      : this.getHistoryData(id, Number(period) || 0, currency);
  }

  private async getHistoryData(id: number, months: number, currency: string): Promise<ChartSeries> {
    const key = this.key('history');
    const from = getFromDate(months);
    const record = await this.stored(key, this.globals.sharegraph.historyStorageTTL);
    const known = pointsIn(record, id);
    const isWanted = (point: ChartPoint) => getDate(point.Date) >= from;

    const firstDay = known[0] ? getDate(dayOf(known[0])) : undefined;
    if (firstDay !== undefined && from >= Math.min(firstDay, record?.asked?.[id] ?? firstDay))
      return chartSeries(known.filter(isWanted));

    const range = `${pathDate(from)}/${firstDay === undefined ? this.today : pathDate(firstDay)}`;
    const points = await this.request(`${id}/${range}${currency}`);
    if (!points) return withoutAnswer(known.filter(isWanted));
    if (points.length === 0 && known.length === 0) return chartSeries([]);

    // The service may count the last day of a range in
    const isOlder = (point: ChartPoint) => firstDay === undefined || getDate(point.Date) < firstDay;
    const all = [...points.filter(isOlder), ...known];
    void this.store.set(key, {
      ...(record ?? { cacheTime: Date.now() }),
      asked: { ...record?.asked, [id]: from },
      [id]: all,
    });
    return chartSeries(all.filter(isWanted));
  }

  private async getDailyData(id: number, days: number, currency: string): Promise<ChartSeries> {
    const key = this.key(days === 1 ? 'daily' : `${days}d`);
    const record = await this.stored(key, this.globals.sharegraph.intradayStorageTTL);
    const known = pointsIn(record, id);
    const last = known.at(-1);

    const full = days === 1 ? `1d/${id}${currency}` : `daily/${days}/${id}${currency}`;
    const points = await this.request(last ? `1d/${id}/${minuteOf(last)}${currency || '/'}` : full);
    if (!points) return withoutAnswer(known);
    if (points.length === 0) return chartSeries(known);

    // The first prices of a new trading day replace those of the oldest one
    const all = last || days > 1 ? lastDays(continued(known, points), days) : points;
    void this.store.set(key, { ...(record ?? { cacheTime: Date.now() }), [id]: all });
    return chartSeries(all);
  }

  /**
   * Change in percent: a series for one instrument, a map by id for several ids joined by ",". `period` is 1
   * for a trading day (today or `day`, "20260305T000000"), else a number of months. Null without data.
   */
  async getCompareChartData(
    isWatchlist: boolean,
    ids: string,
    period: number | string,
    day?: string,
  ): Promise<PercentSeries | Record<string, PercentSeries> | null> {
    const isList = ids.includes(',');
    const kind = isWatchlist ? 'watchlist/' : isList ? 'shares/' : '';
    const months = `${kind}${ids}/${pathDate(getFromDate(Number(period)))}/${this.today}`;
    const path = `compare/${Number(period) === 1 ? `1d/${ids}${day ? `/${day}` : ''}` : months}`;
    if (!isList) {
      const points = await this.request(path);
      return points?.length ? percentSeries(points) : null;
    }
    const rows = await this.request(path, isCompared);
    if (!rows?.length) return null;
    return Object.fromEntries(
      rows.map(({ InstrumentId, Data }) => [InstrumentId, percentSeries(Data.filter(isChartPoint))]),
    );
  }

  /**
   * Prices of the last year for the given instruments, without those that the service doesn't know;
   * `NO_ANSWER` after a failure
   */
  async getFactsheetChartDataFromServices(
    companyCode: string,
    instruments: InstrumentConfig[],
  ): Promise<FactsheetChart[]> {
    const path = `${companyCode}/${this.globals.generalSettings.currency.value}`;
    const rows = await this.request(path, isFactsheetRow, this.credential(), false);
    if (!rows) return NO_ANSWER;
    const kept = rows.filter(({ Instrument }) =>
      instruments.some(({ instrumentid }) => String(Instrument) === String(instrumentid)),
    );
    return kept.map((row) => {
      const series = chartSeries(row.ChartData.filter(isChartPoint));
      return { ...row, convertedData: kept.length > 1 ? series.close : series };
    });
  }

  /** Prices of the current trading day, without times and volumes */
  async getMiniChartData(instrumentId: number | string): Promise<(number | string)[]> {
    const path = `1d/${instrumentId}/${this.globals.generalSettings.currency.value}`;
    const points = await this.request(path, isChartPoint, this.credential());
    return (points ?? []).map(({ Close }) => Close);
  }

  /** The valid rows of an answer; undefined after a failure */
  private async request<T = ChartPoint>(
    path: string,
    isRow: (row: unknown) => row is T = isChartPoint as never,
    headers?: Record<string, string>,
    onlineOnly = true,
  ): Promise<T[] | undefined> {
    const answer = await this.requests.send(`${this.globals.servicesUrl}chartdata/${path}`, {
      accept: listOf(isRow),
      headers,
      onlineOnly,
    });
    return answer.outcome === 'ok' ? answer.data.filter(isRow) : undefined;
  }

  /**
   * The end of ranges up to now. One of the company's markets may be a day ahead of the device, and then its
   * last day would be missing.
   */
  private get today(): string {
    const { instruments = [], markets = [] } = this.globals.configData?.common ?? {};
    const places = [...instruments, ...markets.map(({ id }) => ({ marketid: id }))];
    const days = places.map((place) => marketDay(this.globals, place));
    return pathDate([dayOn(new Date()), ...days].sort().at(-1));
  }

  private credential = () => ({ Authorization: `Basic ${this.globals.contentCredential}` });

  private async stored(key: string, timeToLive: number): Promise<StoredPoints | undefined> {
    const record = await this.store.get<StoredPoints>(key);
    return record && !isStale(record, timeToLive) ? record : undefined;
  }

  private key = (kind: string): string => cacheKeys.chart(kind, this.globals.generalSettings.currency.value);
}

const pointsIn = (record: StoredPoints | undefined, id: number): ChartPoint[] => {
  const points: unknown = record?.[id];
  return Array.isArray(points) ? points.filter(isChartPoint) : [];
};

/**
 * Stored prices with those that the service has sent from the last stored minute on. It may send that minute
 * again, and a row with seconds may have got a later time meanwhile.
 */
function continued(known: ChartPoint[], points: ChartPoint[]): ChartPoint[] {
  const first = points[0]!.Date;
  const minute = `${first.slice(0, 17)}00`;
  return [...known.filter(({ Date }) => Date < first && Date <= minute), ...points];
}

const withoutAnswer = (known: ChartPoint[]): ChartSeries =>
  known.length > 0 ? chartSeries(known, true) : { close: NO_ANSWER, volume: NO_ANSWER };

/** Midnight on the same day some months ago. A day that the month lacks runs over into the next month. */
function getFromDate(months: number): number {
  const today = new Date();
  return new Date(today.getFullYear(), today.getMonth() - months, today.getDate()).getTime();
}

/** "20260305T140700"; the seconds are always 0 */
const minuteOf = ({ Date }: ChartPoint): string => `${Date.replace(/[-:]/g, '').slice(0, 13)}00`;
