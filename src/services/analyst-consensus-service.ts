import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { readDate } from '../common/helper/dates';
import { currentLanguage } from '../common/helper/phrases';
import { CachedRecords } from '../data/cached-records';
import { Requests } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

type DateText = string | number;
/** "" for a missing value */
type HistoryValue = number | '' | null;

/** Values over a year, from the oldest ("Period1") to today's ("Period7") */
export type HistoryRow = Partial<Record<`Period${1 | 2 | 3 | 4 | 5 | 6 | 7}`, HistoryValue>>;

export interface AnalystOverviewReply {
  /** Prices in the share's own currency; ratings from 1 (buy) to 5 (sell) */
  overview: { LastPrice?: number | null; AvgTarget?: number | null; AvgRating?: number | null };
  /** How many analysts say buy, outperform, hold, underperform and sell */
  detailRecommendation?: ({ Count?: number } | null)[];
  /** The average rating, then the number of each recommendation */
  fullRecommendations?: (HistoryRow | null)[];
  /** Start of the period: older ratings don't count */
  defaultdatafrom?: DateText | null;
}

export interface AnalystParticipant {
  FirstName?: string;
  LastName?: string;
  Email?: string;
  /** The first character is a placeholder for "+" */
  Phone?: string;
  CoverStart?: string;
  CoverSector?: string;
  CoverRegion?: string;
  LastRated?: DateText | null;
}

export interface AnalystCompanyEntry {
  Company?: string;
  Country?: string;
  /** Free text of the firm; only "Not available" and "Not public" are translated */
  Rating?: string;
  /** From 1 (buy) to 5 (sell); 6 without a rating */
  LastRatingValue?: number;
  Participants?: AnalystParticipant[];
}

export interface AnalystCompanyReply {
  Company: AnalystCompanyEntry[];
  LastDataInput?: DateText | null;
}

const isOverview = (data: unknown): data is AnalystOverviewReply => {
  const { overview } = (data ?? {}) as Partial<AnalystOverviewReply>;
  return typeof overview === 'object' && overview !== null;
};
const isCompanies = (data: unknown): data is AnalystCompanyReply =>
  Array.isArray((data as Partial<AnalystCompanyReply> | null)?.Company);
const isDate = (data: unknown): data is DateText =>
  (typeof data === 'string' || typeof data === 'number') && !!data && readDate(data) !== null;

/**
 * Analysts' ratings and price targets for the company's share. `period` is the English name of the period's
 * button in lower case.
 */
@Injectable()
export class AnalystConsensusService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  getAnalystConsensusOverview(companyCode: string, period: string): Promise<AnalystOverviewReply | null> {
    const path = `overview/${companyCode}/${encodeURIComponent(period)}`;
    return this.load(cacheKeys.consensus(this.language, period), path, isOverview);
  }

  getAnalystConsensusAnalystCompany(
    companyCode: string,
    period: string,
  ): Promise<AnalystCompanyReply | null> {
    const path = `analystcompany/${companyCode}/${encodeURIComponent(period)}/${this.language}`;
    return this.load(cacheKeys.analysts(this.language, period), path, isCompanies);
  }

  getAnalystConsensusLastUpdate(companyCode: string): Promise<DateText | null> {
    return this.load(cacheKeys.consensusDate(this.language), `lastupdated/${companyCode}/`, isDate);
  }

  private get language(): string {
    return currentLanguage(this.globals);
  }

  /** Null without an answer and without a stored copy */
  private async load<T>(key: string, path: string, accept: (data: unknown) => data is T): Promise<T | null> {
    const answer = await this.records.load<T>({
      key,
      timeToLive: this.globals.pressreleases.storageTTL,
      isKeptOffline: true,
      accept,
      request: () =>
        this.requests.send(`${this.globals.servicesUrl}analystestimate/${path}`, {
          headers: { Authorization: `Basic ${this.globals.contentCredential}` },
          onlineOnly: false,
          accept,
        }),
    });
    return answer.outcome === 'ok' ? answer.data : null;
  }
}
