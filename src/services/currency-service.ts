import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import type { ServiceMessage } from '../common/records';
import { CachedRecords } from '../data/cached-records';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

export interface Currency {
  Code: string;
  /** In the requested language */
  Name: string;
}

const isCurrency = (currency: unknown): currency is Currency => {
  const { Code } = (currency ?? {}) as Partial<Currency>;
  return typeof Code === 'string' && Code !== '';
};

/** Currencies that the data service can convert to */
@Injectable({ providedIn: 'root' })
export class CurrencyService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly cache = inject(CachedRecords);

  /** `NO_ANSWER` after a failure. An expired list isn't offered, since rates change. */
  async getCurrenciesData(): Promise<Currency[] | ServiceMessage> {
    const { servicesUrl, currencyStorageTTL } = this.globals;
    const language = currentLanguage(this.globals);
    const answer = await this.cache.load<Currency[]>({
      key: cacheKeys.currencies(language),
      timeToLive: currencyStorageTTL,
      keep: (currencies) => currencies.length > 0,
      accept: listOf(isCurrency),
      request: (accept) =>
        this.requests.send(`${servicesUrl}currencies/${language}`, {
          accept,
          onlineOnly: false,
        }),
    });
    return answer.outcome === 'ok' ? answer.data.filter(isCurrency) : dataOr(answer, NO_ANSWER);
  }
}
