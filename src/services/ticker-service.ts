import { Injectable, inject } from '@angular/core';
import { HOUR, MINUTE } from '../common/durations';
import { GlobalVars } from '../common/global-vars';
import { knownNumber, toNumber } from '../common/helper/numbers';
import type { MarketRecord, ServiceMessage, TickerRow } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { hasExpired, isStale } from '../data/staleness';
import { cacheKeys } from '../data/stored-keys';

const isTickerRow = (row: unknown): row is TickerRow => {
  const { InstrumentId, Last } = (row ?? {}) as Partial<TickerRow>;
  return toNumber(InstrumentId) > 0 && Number.isFinite(knownNumber(Last));
};

const isMarketRecord = (record: unknown): record is MarketRecord =>
  typeof (record as MarketRecord | null)?.baseutcoffset === 'string';

/** How long the markets' UTC offsets are valid. Daylight saving time may change while the app sleeps. */
const OFFSETS_TIME_TO_LIVE = HOUR;
/** Time until the next attempt after a failed request */
const OFFSETS_RETRY = 5 * MINUTE;

interface Call<T> {
  path: string;
  key: string;
  accept: (data: unknown) => data is T;
  /** Removes unusable rows before the answer is stored and returned */
  clean?: (data: T) => T;
}

/**
 * The latest prices. Every answer is stored, for the first display at the next start and as a fallback after
 * a failed request. Stored prices have no time to live: a load after the first one always sends a request.
 */
@Injectable({ providedIn: 'root' })
export class TickerService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** Prices of the first load, if they arrive before the home page is created */
  firstPrices?: TickerRow[] | ServiceMessage;
  private firstLoad?: Promise<TickerRow[] | ServiceMessage>;
  /** Time of the last answer by storage key. Each currency has its own key. */
  private readonly answers = new Map<string, number>();
  private offsets?: Promise<boolean>;
  private offsetsAskedAt = 0;

  /** Starts the first load during start-up, before the home page exists */
  async beginFirstLoad(): Promise<void> {
    const loading = Promise.all([this.rows(this.companyCall(), true), this.restoreOffsets()]);
    this.firstLoad = loading.then(([prices]) => prices);
    this.firstPrices = await this.firstLoad;
  }

  /** The company's prices. The first load after a start returns the stored ones without a request. */
  getTickerData(isFirstLoad = false): Promise<TickerRow[] | ServiceMessage> {
    const begun = isFirstLoad ? this.firstLoad : undefined;
    this.firstLoad = undefined;
    return begun ?? this.rows(this.companyCall(), isFirstLoad);
  }

  /**
   * Time of the answer that holds the current prices; 0 for stored prices from an earlier run. Without an id
   * it refers to the company's prices in the user's currency, "extra" to the additional instruments,
   * "indices" to the indices, and an id to an instrument in its own currency.
   */
  answeredAt(id?: number | 'extra' | 'indices'): number {
    if (id === 'indices') return this.answers.get(cacheKeys.indices) ?? 0;
    const key = id
      ? cacheKeys.ticker(id === 'extra' ? this.currency : '', id)
      : cacheKeys.tickers(this.currency);
    return this.answers.get(key) ?? 0;
  }

  private companyCall(): Call<TickerRow[]> {
    const { companyCode, configData } = this.globals;
    const company = configData?.common?.displayindiceshomepage
      ? `indices/${companyCode.toLowerCase()}`
      : companyCode;
    return this.listCall(`ticker/${company}/${this.currencySegment()}`, cacheKeys.tickers(this.currency));
  }

  /** Prices of additional instruments in their own currencies; `ids` are joined by "," */
  getExtraTickerData(isFirstLoad = false, ids = ''): Promise<TickerRow[] | ServiceMessage> {
    return this.rows(
      this.listCall(`ticker/multiple/${ids}/`, cacheKeys.ticker(this.currency, 'extra')),
      isFirstLoad,
    );
  }

  /** Indices in their own currencies; offline the stored ones */
  async getIndicesData(): Promise<TickerRow[] | ServiceMessage> {
    const call = this.listCall(
      `ticker/indices/${this.globals.companyCode.toLowerCase()}/`,
      cacheKeys.indices,
    );
    return (await this.fetch(call)) ?? (await this.stored(call)) ?? [];
  }

  /** Loads the markets' UTC offsets and puts them into `marketsTimezone` */
  async getMarketsTimezone(): Promise<MarketRecord[] | ServiceMessage | null> {
    const call = this.marketsCall();
    const markets = (await this.fetch(call)) ?? (await this.stored(call)) ?? null;
    // An empty list must not overwrite known offsets
    if (Array.isArray(markets) && markets.length > 0) this.globals.marketsTimezone = markets;
    return markets;
  }

  /**
   * Loads the markets' UTC offsets again when they are out of date, since trading hours depend on them.
   * Returns true after a new answer: the prices may then need an update too. After a failure there are some
   * minutes until the next attempt, unless the user has just returned to the app.
   */
  renewOffsets(isBack = false): Promise<boolean> {
    if (this.offsets) return this.offsets;
    const answeredAt = () => this.answers.get(cacheKeys.markets) ?? 0;
    const before = answeredAt();
    const isUnreachable = !this.globals.isOnline && !!this.globals.marketsTimezone;
    const isTooEarly = !isBack && !isStale({ cacheTime: this.offsetsAskedAt }, OFFSETS_RETRY);
    if (isUnreachable || isTooEarly || !hasExpired({ cacheTime: before }, OFFSETS_TIME_TO_LIVE))
      return Promise.resolve(false);
    this.offsetsAskedAt = Date.now();
    this.offsets = this.getMarketsTimezone()
      .then(() => answeredAt() !== before)
      .finally(() => (this.offsets = undefined));
    return this.offsets;
  }

  /** Stored offsets from the last run are newer than the packaged ones */
  private async restoreOffsets(): Promise<void> {
    const markets = await this.stored(this.marketsCall());
    this.globals.marketsTimezone ??= markets;
  }

  private marketsCall(): Call<MarketRecord[]> {
    return {
      path: `setting/markettimezone/${this.globals.companyCode.toLowerCase()}`,
      key: cacheKeys.markets,
      accept: listOf(isMarketRecord),
      clean: (markets) => markets.filter(isMarketRecord),
    };
  }

  /** Price of one instrument. Offline it is null, even when a price is stored. */
  async getTickerByID(
    id: number | string,
    convertCurrency = true,
  ): Promise<TickerRow | ServiceMessage | null> {
    const call: Call<TickerRow> = {
      path: `ticker/${id}/${convertCurrency ? this.currencySegment() : ''}`,
      key: cacheKeys.ticker(convertCurrency ? this.currency : '', id),
      accept: isTickerRow,
    };
    const isOnline = this.globals.isOnline;
    return (await this.fetch(call)) ?? (isOnline ? await this.stored(call) : undefined) ?? null;
  }

  /** The stored price of an instrument in the user's currency or its own, without a request */
  async getStoredTicker(id: number, isConverted = true): Promise<TickerRow | undefined> {
    if (!isConverted) return this.stored({ key: cacheKeys.ticker('', id), accept: isTickerRow });
    const rows = await this.stored(this.companyCall());
    const row = rows?.find(({ InstrumentId }) => Number(InstrumentId) === id);
    return row ?? this.stored({ key: cacheKeys.ticker(this.currency, id), accept: isTickerRow });
  }

  private async rows(call: Call<TickerRow[]>, isFirstLoad = false): Promise<TickerRow[] | ServiceMessage> {
    const isOnline = this.globals.isOnline;
    const first = isFirstLoad ? await this.stored(call) : undefined;
    return first ?? (await this.fetch(call)) ?? (isOnline ? await this.stored(call) : undefined) ?? [];
  }

  private listCall(path: string, key: string): Call<TickerRow[]> {
    return { path, key, accept: listOf(isTickerRow), clean: (rows) => rows.filter(isTickerRow) };
  }

  /** Requests and stores an answer; undefined when it is missing or unusable */
  private async fetch<T>({ path, key, accept, clean }: Call<T>): Promise<T | ServiceMessage | undefined> {
    const answer = await this.requests.send<T>(this.globals.servicesUrl + path, { accept });
    if (answer.outcome !== 'ok') return dataOr(answer, undefined);
    this.answers.set(key, Date.now());
    const data = clean?.(answer.data) ?? answer.data;
    // An empty list must not overwrite the prices for the next offline start
    if (!Array.isArray(data) || data.length > 0) void this.store.set(key, data);
    return data;
  }

  private async stored<T>({ key, accept, clean }: Omit<Call<T>, 'path'>): Promise<T | undefined> {
    const data = await this.store.get<unknown>(key);
    return accept(data) ? (clean?.(data) ?? data) : undefined;
  }

  private get currency(): string {
    return this.globals.generalSettings.currency.value;
  }

  /** Prices are converted only when the user has chosen a currency */
  private currencySegment(): string {
    return this.globals.generalSettings.currency.isDefault ? '' : `${this.currency}/`;
  }
}
