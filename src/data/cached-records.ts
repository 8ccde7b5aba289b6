import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from './key-value-store';
import type { Answer } from './requests';

/** What a data service stores for one request */
export interface CachedRecord<T> {
  /** Milliseconds since the epoch */
  cacheTime: number;
  data: T;
}

export interface CacheRule<T> {
  key: string;
  /** Milliseconds for which a stored answer is served without a request */
  timeToLive: number;
  /** Whether an answer older than that still serves while the device is offline, or after a failed request */
  staleWhen?: { offline?: boolean; failed?: boolean };
  /** Answers that are delivered but not kept, an empty list for example */
  keep?: (data: T) => boolean;
  request: () => Promise<Answer<T>>;
}

export const isStale = (record: Pick<CachedRecord<unknown>, 'cacheTime'>, timeToLive: number): boolean =>
  timeToLive <= Date.now() - record.cacheTime;

/** A request with a stored copy in front of it */
@Injectable({ providedIn: 'root' })
export class CachedRecords {
  private readonly store = inject(KeyValueStore);
  private readonly globals = inject(GlobalVars);

  async load<T>(rule: CacheRule<T>): Promise<Answer<T>> {
    const stored = await this.store.get<CachedRecord<T>>(rule.key);
    if (stored && !isStale(stored, rule.timeToLive)) return { outcome: 'ok', data: stored.data };
    if (stored && !this.globals.isOnline && rule.staleWhen?.offline)
      return { outcome: 'ok', data: stored.data };

    const answer = await rule.request();
    if (answer.outcome === 'ok' && (rule.keep?.(answer.data) ?? true)) {
      void this.store.set(rule.key, { cacheTime: Date.now(), data: answer.data });
    }
    if (stored && answer.outcome === 'failed' && rule.staleWhen?.failed) {
      return { outcome: 'ok', data: stored.data };
    }
    return answer;
  }
}
