import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { isServiceMessage, type ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

type Figure = number | string;

/** An instrument's figures for the last months. Any field may be missing; numbers may arrive as text. */
export interface PerformanceRecord {
  tLast?: Figure;
  tPrevClose?: Figure;
  t3mHigh?: Figure;
  t3mLow?: Figure;
  t52wHigh?: Figure;
  t52wLow?: Figure;
  /** In percent */
  t52wChange?: Figure;
  tYTD?: Figure;
  Symbol?: string;
  List?: string;
  Industry?: string;
  IndustryGroup?: string;
  NumberOfShares?: Figure;
  NumberOfUnlistedShares?: Figure;
}

/** Figures of one of the company's instruments for the factsheet. Any field may be missing. */
export interface ListedPerformance {
  Symbol?: string;
  ISIN?: string;
  Currency?: string;
  tLast?: Figure;
  tPrevClose?: Figure;
  ChangePercentage?: Figure;
  Volume?: Figure;
  NumberOfShares?: Figure;
  NumberOfUnlistedShares?: Figure;
}

const accept = (data: unknown): data is PerformanceRecord | null =>
  typeof data === 'object' && !isServiceMessage(data);
const isListed = (row: unknown): row is ListedPerformance => typeof row === 'object' && row !== null;

/**
 * Performance figures of the company's instruments, cached for 15 minutes. Every page has its own instance.
 */
@Injectable()
export class PerformanceService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /** Figures of one instrument; an empty record after a failure, null when the service has no figures */
  async getPerformanceData(
    instrumentId: number | string,
    convertCurrency = true,
  ): Promise<PerformanceRecord | ServiceMessage | null> {
    const { language, currency } = this.globals.generalSettings;
    const chosen = convertCurrency && !currency.isDefault ? `/${currency.value}/` : '';
    const answer = await this.records.loadMany({
      key: cacheKeys.performance(currentLanguage(this.globals), currency.value),
      id: instrumentId,
      timeToLive: this.timeToLive,
      accept,
      request: () =>
        this.requests.send(`${this.address}${instrumentId}/${language.value}${chosen}`, { accept }),
    });
    return dataOr(answer, {});
  }

  /** Figures of all the company's instruments; `NO_ANSWER`, an empty list, after a failure */
  async getPerformanceDataForFactSheet(): Promise<ListedPerformance[] | ServiceMessage> {
    const language = currentLanguage(this.globals);
    const answer = await this.records.load<ListedPerformance[]>({
      key: cacheKeys.performanceOfAll(language),
      timeToLive: this.timeToLive,
      accept: listOf(isListed),
      request: (accept) =>
        this.requests.send(this.address + language, {
          headers: { Authorization: `Basic ${this.globals.contentCredential}` },
          accept,
        }),
    });
    return answer.outcome === 'ok' ? answer.data.filter(isListed) : dataOr(answer, NO_ANSWER);
  }

  private get timeToLive(): number {
    return this.globals.sharegraph.performanceDataStorageTTL;
  }

  private get address(): string {
    return `${this.globals.servicesUrl}performancedata/${this.globals.companyCode}/`;
  }
}
