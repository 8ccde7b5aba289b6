import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, type ServiceMessage } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { listOf } from '../data/list-of';
import { Requests } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

/** The first trading day of an instrument */
export interface FirstTradeRecord {
  InstrumentId: number;
  /** "2014-03-12T00:00:00" */
  FirstTradeDate: string;
}

/** Only valid dates pass, since the answer is stored for good */
const isFirstTrade = (row: unknown): row is FirstTradeRecord =>
  /^\d{4}-\d\d-\d\d/.test((row as Partial<FirstTradeRecord> | null)?.FirstTradeDate ?? '');

/** First trading days, the lower limit wherever the user chooses a date. Answers are stored for good. */
@Injectable()
export class FirstTradeService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** `ids`: instrument ids joined by ",". Null without any data. */
  async getFirstTradeData(ids: string): Promise<FirstTradeRecord[] | ServiceMessage | null> {
    const stored = await this.store.get(cacheKeys.firstTrades);
    const known = Array.isArray(stored) ? stored.filter(isFirstTrade) : [];
    const missing = ids.split(',').filter((id) => !known.some((row) => String(row.InstrumentId) === id));
    if (missing.length === 0) return known;

    const answer = await this.requests.send(
      `${this.globals.servicesUrl}historicalprice/firsttradedate/${missing.join(',')}`,
      { onlineOnly: false, accept: listOf(isFirstTrade) },
    );
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    const added = answer.outcome === 'ok' ? answer.data.filter(isFirstTrade) : [];
    const all = [...known, ...added];
    if (added.length > 0) void this.store.set(cacheKeys.firstTrades, all);
    return all.length > 0 ? all : null;
  }
}

/** "2014-03-12"; undefined when the first trading day is unknown */
export const firstTradeDay = (
  records: FirstTradeRecord[] | undefined,
  instrument: number | string,
): string | undefined =>
  records
    ?.find(({ InstrumentId }) => String(InstrumentId) === String(instrument))
    ?.FirstTradeDate.split('T')[0];
