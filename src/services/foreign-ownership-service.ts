import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CachedRecords } from '../data/cached-records';
import { Requests } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

type Value = number | string | null;

/** Limit and actual share of foreign ownership in percent. Values are shown as received. */
export interface ForeignOwnershipRecord {
  maximum_limit_percentage?: Value;
  actual_percentage?: Value;
  /** Spelled as the service does */
  foreign_stratetic_ownership_actual_percentage?: Value;
  datetime_standard?: Value;
}

const FIELDS: (keyof ForeignOwnershipRecord)[] = [
  'maximum_limit_percentage',
  'actual_percentage',
  'foreign_stratetic_ownership_actual_percentage',
  'datetime_standard',
];

const isRecord = (data: unknown): data is ForeignOwnershipRecord =>
  typeof data === 'object' && data !== null && FIELDS.some((field) => field in data);

@Injectable()
export class ForeignOwnershipService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /** Null without an answer and without a stored copy */
  async getForeignOwnershipData(companyCode: string): Promise<ForeignOwnershipRecord | null> {
    const answer = await this.records.load<ForeignOwnershipRecord>({
      key: cacheKeys.foreignOwnership(companyCode),
      timeToLive: this.globals.pressreleases.storageTTL,
      isKeptOffline: true,
      accept: isRecord,
      request: (accept) =>
        this.requests.send(`${this.globals.servicesUrl}shareholder/foreignownership/${companyCode}`, {
          onlineOnly: false,
          accept,
        }),
    });
    return answer.outcome === 'ok' ? answer.data : null;
  }
}
