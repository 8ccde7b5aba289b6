import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { CachedRecords } from '../data/cached-records';
import { listOf } from '../data/list-of';
import { readPackagedText } from '../data/packaged-files';
import { Requests } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

type Amount = number | null;

/** Dividends per share of one type in one year */
export interface DividendRecord {
  /** Code of the type, which is also the key of its name in the phrase section "Dividend" */
  DividendType: string;
  DateObj: { y: number };
  /** Adjusted for later splits */
  Dividend: Amount;
  /** Unadjusted */
  DividendUnAdj: Amount;
}

export interface DividendHistoryRecord extends DividendRecord {
  /** "2026-05-01T00:00:00" */
  ExDate?: string | null;
  PayDate?: string | null;
  /** "split" or "stockdividend", also the key of its name */
  corporateActions?: string | null;
}

export interface AnnualYieldRecord {
  DateObj: { y: number };
  /** In percent */
  YieldPer: Amount;
}

/** Either list may be missing; both are unsorted */
export interface DividendChartData {
  GroupedAnnualDividends?: DividendRecord[];
  AnnualYield?: AnnualYieldRecord[];
}

const isOfYear = (row: unknown): row is { DateObj: { y: number } } =>
  typeof (row as Partial<DividendRecord> | null)?.DateObj?.y === 'number';
const isDividend = (row: unknown): row is DividendHistoryRecord =>
  isOfYear(row) && typeof (row as Partial<DividendRecord>).DividendType === 'string';
const isChartData = (data: unknown): data is DividendChartData => {
  const { GroupedAnnualDividends, AnnualYield } = (data ?? {}) as DividendChartData;
  return Array.isArray(GroupedAnnualDividends) || Array.isArray(AnnualYield);
};

/** Dividends, yields and the company's dividend policy. Every page has its own instance. */
@Injectable()
export class DividendService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /** The dividend policy from `fileName` ("en-gb.html"); "" when it is missing */
  async getPolicyData(fileName: string): Promise<string> {
    return (await readPackagedText(`company/dividend/${fileName}`)) ?? '';
  }

  /** Dividends by type and year, and annual yields; null without an answer or a stored copy */
  async getChartsData(
    companyCode: string,
    instrumentId: number,
    currency: string,
  ): Promise<DividendChartData | null> {
    const path = `${instrumentId}/${companyCode}/${currency}`;
    const data = await this.load(
      cacheKeys.dividendChart(instrumentId, this.language),
      path,
      currency,
      isChartData,
    );
    return (
      data && {
        GroupedAnnualDividends: usable(data.GroupedAnnualDividends, isDividend),
        AnnualYield: usable(data.AnnualYield, isOfYear),
      }
    );
  }

  /** All dividends, unsorted; null without an answer or a stored copy */
  async getDividendHistoryData(
    _companyCode: string,
    instrumentId: number,
    currency: string,
  ): Promise<DividendHistoryRecord[] | null> {
    const path = `history/${instrumentId}/${currency}`;
    const data = await this.load(
      cacheKeys.dividends(instrumentId, this.language),
      path,
      currency,
      listOf(isDividend),
    );
    return usable(data ?? undefined, isDividend) ?? null;
  }

  private get language(): string {
    return currentLanguage(this.globals);
  }

  private async load<T>(
    key: string,
    path: string,
    currency: string,
    accept: (data: unknown) => data is T,
  ): Promise<T | null> {
    const answer = await this.records.load<T>({
      key,
      timeToLive: this.globals.pressreleases.storageTTL,
      currency,
      isKeptOffline: true,
      accept,
      request: () =>
        this.requests.send(`${this.globals.servicesUrl}dividend/${path}`, {
          headers: { Authorization: `Basic ${this.globals.contentCredential}` },
          onlineOnly: false,
          accept,
        }),
    });
    return answer.outcome === 'ok' ? answer.data : null;
  }
}

/** The valid rows; undefined when the answer holds no list */
const usable = <T extends object>(
  rows: T[] | undefined,
  isRow: (row: unknown) => boolean,
): T[] | undefined => (Array.isArray(rows) ? rows.filter(isRow) : undefined);
