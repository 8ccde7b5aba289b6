import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr, type RequestOptions } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

/** An instrument's last closing price in a year; for the current year the latest one */
export interface AnnualCloseRecord {
  Year: number;
  ClosePrice: number;
  /** "2026-03-05T00:00:00", like all dates in these answers */
  Date: string;
}

export interface DayPriceRow {
  Date: string;
  Open: number;
  High: number;
  Low: number;
  Close: number;
  Volume: number;
}

export interface WatchlistPriceRow {
  InstrumentId: number;
  Ticker?: string | null;
  /** Null when the instrument had no price on that day */
  Close?: number | null;
  Volume?: number | null;
  Currency?: string | null;
}

const isDay = (row: unknown): row is DayPriceRow =>
  /^\d{4}-\d\d-\d\d/.test((row as Partial<DayPriceRow> | null)?.Date ?? '');
const isYear = (row: unknown): row is AnnualCloseRecord =>
  isDay(row) && Number((row as Partial<AnnualCloseRecord>).Year) > 0;
const isInstrument = (row: unknown): row is WatchlistPriceRow =>
  (row as Partial<WatchlistPriceRow> | null)?.InstrumentId !== undefined;

/** Historical prices. Days are passed as "20260305". Without an answer the lists are empty. */
@Injectable()
export class HistoricalPriceService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly cache = inject(CachedRecords);

  /**
   * Closing prices by year, from the day `from` on or up to the day `to`. `index` is that of the page's tab,
   * which is part of the cache key.
   */
  async getClosePriceData(
    instrument: number,
    { from, to }: { from?: string; to?: string },
    index: number | string,
  ): Promise<AnnualCloseRecord[] | ServiceMessage> {
    const { isDefault, value } = this.globals.generalSettings.currency;
    const range = from ? `from/${instrument}/${from}` : to ? `to/${instrument}/${to}` : `${instrument}`;
    const answer = await this.cache.loadMany({
      key: cacheKeys.pastPrices(index, isDefault ? '' : value),
      id: instrument,
      timeToLive: this.globals.historicalprice.storageTTL,
      accept: listOf(isYear),
      request: () => this.ask(`historicalprice/annual/${range}`, isYear),
    });
    return dataOr(answer, NO_ANSWER);
  }

  /** Prices on the trading days around a day, oldest first */
  async getHistoricalPriceData(
    instrument: number | string,
    day: string,
  ): Promise<DayPriceRow[] | ServiceMessage> {
    const path = `historicalprice/${instrument}/${day}`;
    return dataOr(await this.ask(path, isDay, { onlineOnly: false }), NO_ANSWER);
  }

  /** Closing prices of several instruments on a day; `ids` are joined by "," */
  async getWatchListData(ids: string, day: string): Promise<WatchlistPriceRow[] | ServiceMessage> {
    const path = `watchlist/historicalprice/${ids}/${day}`;
    return dataOr(await this.ask(path, isInstrument, { onlineOnly: false }), NO_ANSWER);
  }

  private async ask<T>(
    path: string,
    isRow: (row: unknown) => row is T,
    options?: Pick<RequestOptions<T[]>, 'onlineOnly'>,
  ) {
    const { isDefault, value } = this.globals.generalSettings.currency;
    const address = `${this.globals.servicesUrl}${path}${isDefault ? '' : `/${value}/`}`;
    const answer = await this.requests.send(address, { ...options, accept: listOf(isRow) });
    return answer.outcome === 'ok' ? { ...answer, data: answer.data.filter(isRow) } : answer;
  }
}
