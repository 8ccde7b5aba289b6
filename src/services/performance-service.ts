import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { CERTIFICATE_REFUSED, isServiceMessage, type ServiceMessage } from '../common/records';
import { CachedRecords, isStale } from '../data/cached-records';
import { KeyValueStore } from '../data/key-value-store';
import { listOf } from '../data/list-of';
import { Requests } from '../data/requests';

type Figure = number | string;

/** What an instrument has done in the last months. Any field may be missing; numbers may arrive as text. */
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

/** One of the company's instruments as the factsheet lists them */
export interface ListedPerformance {
  Symbol: string;
  ISIN: string;
  Currency: string;
  tLast: Figure;
  tPrevClose: Figure;
  ChangePercentage: Figure;
  Volume: Figure;
  NumberOfShares: Figure;
  NumberOfUnlistedShares: Figure;
}

interface StoredPerformance {
  /** When the record was begun; instruments that join later don't make it younger */
  cacheTime: number;
  data: Record<string, PerformanceRecord | null | undefined>;
}

const isListed = (row: unknown): row is ListedPerformance =>
  typeof (row as Partial<ListedPerformance> | null)?.Symbol === 'string';

/** Performance figures of the company's instruments, kept for a quarter of an hour. Every page has its own instance. */
@Injectable()
export class PerformanceService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);
  private readonly records = inject(CachedRecords);

  /** One instrument's figures; a record without values when nothing is known, null when the service knows none */
  async getPerformanceData(
    instrumentId: number | string,
    convertCurrency = true,
  ): Promise<PerformanceRecord | ServiceMessage | null> {
    const { language, currency } = this.globals.generalSettings;
    const key = `performancedata_${currentLanguage(this.globals)}_${currency.value}`;
    const stored = await this.store.get<StoredPerformance>(key);
    const record = stored && !isStale(stored, this.timeToLive) ? stored : undefined;
    const known = record?.data[instrumentId];
    if (known) return known;

    const chosen = convertCurrency && !currency.isDefault ? `/${currency.value}/` : '';
    const answer = await this.requests.send(`${this.address}${instrumentId}/${language.value}${chosen}`, {
      accept: (data): data is PerformanceRecord | null => typeof data === 'object' && !isServiceMessage(data),
    });
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    if (answer.outcome !== 'ok') return {};
    void this.store.set(key, {
      cacheTime: record?.cacheTime ?? Date.now(),
      data: { ...record?.data, [instrumentId]: answer.data },
    });
    return answer.data;
  }

  /** All the company's instruments; an empty list when nothing is known */
  async getPerformanceDataForFactSheet(): Promise<ListedPerformance[] | ServiceMessage> {
    const language = currentLanguage(this.globals);
    const answer = await this.records.load({
      key: `performancedata_${language}`,
      timeToLive: this.timeToLive,
      request: () =>
        this.requests.send(this.address + language, {
          headers: { Authorization: `Basic ${this.globals.contentCredential}` },
          accept: listOf(isListed),
        }),
    });
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    return answer.outcome === 'ok' ? answer.data : [];
  }

  private get timeToLive(): number {
    return this.globals.sharegraph.performanceDataStorageTTL;
  }

  private get address(): string {
    return `${this.globals.servicesUrl}performancedata/${this.globals.companyCode}/`;
  }
}
