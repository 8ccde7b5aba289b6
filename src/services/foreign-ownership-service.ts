import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CachedRecords } from '../data/cached-records';
import { Requests } from '../data/requests';
import { passingKeys } from '../data/stored-keys';

type Value = number | string | null;

/** How much of the company foreign investors may own and do own, in percent; values are shown as they are sent */
export interface ForeignOwnershipRecord {
  maximum_limit_percentage?: Value;
  actual_percentage?: Value;
  /** The service spells it so */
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

  /** Null when nothing is known */
  async getForeignOwnershipData(companyCode: string): Promise<ForeignOwnershipRecord | null> {
    const answer = await this.records.load<ForeignOwnershipRecord>({
      key: passingKeys.foreignOwnership(companyCode),
      timeToLive: this.globals.pressreleases.storageTTL,
      staleWhen: { offline: true },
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
