import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { knownNumber, toNumber } from '../common/helper/numbers';
import type { MarketRecord, ServiceMessage, TickerRow } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { isStale } from '../data/staleness';
import { passingKeys } from '../data/stored-keys';

const isTickerRow = (row: unknown): row is TickerRow => {
  const { InstrumentId, Last } = (row ?? {}) as Partial<TickerRow>;
  return toNumber(InstrumentId) > 0 && Number.isFinite(knownNumber(Last));
};

const isMarketRecord = (record: unknown): record is MarketRecord =>
  typeof (record as MarketRecord | null)?.baseutcoffset === 'string';

/** Milliseconds for which the markets' offsets hold. Clocks change while the application sleeps. */
const OFFSETS_HOLD = 3_600_000;
/** Milliseconds after which a service that had no answer is asked for them again */
const OFFSETS_RETRY = 300_000;

interface Call<T> {
  path: string;
  key: string;
  accept: (data: unknown) => data is T;
  /** What of the answer is used and stored */
  clean?: (data: T) => T;
}

/**
 * The latest prices. Every answer is stored as the first thing to show at the next start and as the fallback when
 * the service can't be reached; there is no time for which a stored price counts as fresh.
 */
@Injectable({ providedIn: 'root' })
export class TickerService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** The prices of the first load, when they are there before the home is */
  firstPrices?: TickerRow[] | ServiceMessage;
  private firstLoad?: Promise<TickerRow[] | ServiceMessage>;
  /** When the service last sent prices or offsets, by the key that keeps them: each currency has its own */
  private readonly answers = new Map<string, number>();
  private offsets?: Promise<boolean>;
  private offsetsAskedAt = 0;

  /** Begins the first load before there is a home */
  async beginFirstLoad(): Promise<void> {
    const loading = Promise.all([this.rows(this.companyCall(), true), this.restoreOffsets()]);
    this.firstLoad = loading.then(([prices]) => prices);
    this.firstPrices = await this.firstLoad;
  }

  /** The company's prices. The first load after a start shows the stored ones, without a request. */
  getTickerData(isFirstLoad = false): Promise<TickerRow[] | ServiceMessage> {
    const begun = isFirstLoad ? this.firstLoad : undefined;
    this.firstLoad = undefined;
    return begun ?? this.rows(this.companyCall(), isFirstLoad);
  }

  /**
   * When the service sent the prices that are kept in the user's currency; 0 for those of an earlier run. Without an id
   * the company's prices are meant, "extra" are the further instruments.
   */
  answeredAt(id?: number | 'extra'): number {
    const key = id ? passingKeys.ticker(this.currency, id) : passingKeys.tickers(this.currency);
    return this.answers.get(key) ?? 0;
  }

  private companyCall(): Call<TickerRow[]> {
    const { companyCode, configData } = this.globals;
    const company = configData?.common?.displayindiceshomepage
      ? `indices/${companyCode.toLowerCase()}`
      : companyCode;
    return this.listCall(`ticker/${company}/${this.currencySegment()}`, passingKeys.tickers(this.currency));
  }

  /** Prices of further instruments, given as ids joined by ",", always in their own currencies */
  getExtraTickerData(isFirstLoad = false, ids = ''): Promise<TickerRow[] | ServiceMessage> {
    return this.rows(
      this.listCall(`ticker/multiple/${ids}/`, passingKeys.ticker(this.currency, 'extra')),
      isFirstLoad,
    );
  }

  /** The indices in their own currencies; offline the stored ones */
  async getIndicesData(): Promise<TickerRow[] | ServiceMessage> {
    const call = this.listCall(
      `ticker/indices/${this.globals.companyCode.toLowerCase()}/`,
      passingKeys.indices,
    );
    return (await this.fetch(call)) ?? (await this.stored(call)) ?? [];
  }

  /** The markets' offsets from UTC as the service knows them, also kept in `marketsTimezone` */
  async getMarketsTimezone(): Promise<MarketRecord[] | ServiceMessage | null> {
    const call = this.marketsCall();
    const markets = (await this.fetch(call)) ?? (await this.stored(call)) ?? null;
    // An empty list says nothing of their clocks
    if (Array.isArray(markets) && markets.length > 0) this.globals.marketsTimezone = markets;
    return markets;
  }

  /**
   * Asks for the markets' offsets when the last answer is old. Trading hours depend on them: true when there is a new
   * answer, after which prices may be due. After a failure it waits some minutes, unless the user has just come back.
   */
  renewOffsets(isBack = false): Promise<boolean> {
    if (this.offsets) return this.offsets;
    const answeredAt = () => this.answers.get(passingKeys.markets) ?? 0;
    const before = answeredAt();
    const isUnreachable = !this.globals.isOnline && !!this.globals.marketsTimezone;
    const isTooEarly = !isBack && !isStale({ cacheTime: this.offsetsAskedAt }, OFFSETS_RETRY);
    if (isUnreachable || isTooEarly || !isStale({ cacheTime: before }, OFFSETS_HOLD))
      return Promise.resolve(false);
    this.offsetsAskedAt = Date.now();
    this.offsets = this.getMarketsTimezone()
      .then(() => answeredAt() !== before)
      .finally(() => (this.offsets = undefined));
    return this.offsets;
  }

  /** The offsets of the last run are newer than the packaged ones */
  private async restoreOffsets(): Promise<void> {
    const markets = await this.stored(this.marketsCall());
    this.globals.marketsTimezone ??= markets;
  }

  private marketsCall(): Call<MarketRecord[]> {
    return {
      path: `setting/markettimezone/${this.globals.companyCode.toLowerCase()}`,
      key: passingKeys.markets,
      accept: listOf(isMarketRecord),
      clean: (markets) => markets.filter(isMarketRecord),
    };
  }

  /** One instrument's price, null while offline */
  async getTickerByID(
    id: number | string,
    convertCurrency = true,
  ): Promise<TickerRow | ServiceMessage | null> {
    const call: Call<TickerRow> = {
      path: `ticker/${id}/${convertCurrency ? this.currencySegment() : ''}`,
      key: passingKeys.ticker(this.currency, id),
      accept: isTickerRow,
    };
    const isOnline = this.globals.isOnline;
    return (await this.fetch(call)) ?? (isOnline ? await this.stored(call) : undefined) ?? null;
  }

  /** The last known price of an instrument in the user's currency, without a request */
  async getStoredTicker(id: number): Promise<TickerRow | undefined> {
    const rows = await this.stored(this.companyCall());
    const row = rows?.find(({ InstrumentId }) => Number(InstrumentId) === id);
    return row ?? this.stored({ key: passingKeys.ticker(this.currency, id), accept: isTickerRow });
  }

  private async rows(call: Call<TickerRow[]>, isFirstLoad = false): Promise<TickerRow[] | ServiceMessage> {
    const isOnline = this.globals.isOnline;
    const first = isFirstLoad ? await this.stored(call) : undefined;
    return first ?? (await this.fetch(call)) ?? (isOnline ? await this.stored(call) : undefined) ?? [];
  }

  private listCall(path: string, key: string): Call<TickerRow[]> {
    return { path, key, accept: listOf(isTickerRow), clean: (rows) => rows.filter(isTickerRow) };
  }

  /** Undefined when there is no usable answer */
  private async fetch<T>({ path, key, accept, clean }: Call<T>): Promise<T | ServiceMessage | undefined> {
    const answer = await this.requests.send<T>(this.globals.servicesUrl + path, { accept });
    if (answer.outcome !== 'ok') return dataOr(answer, undefined);
    this.answers.set(key, Date.now());
    const data = clean?.(answer.data) ?? answer.data;
    // An empty list would take away the prices that a start without connection shows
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

  /** Only a currency that the user chose is asked for */
  private currencySegment(): string {
    return this.globals.generalSettings.currency.isDefault ? '' : `${this.currency}/`;
  }
}
