import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from './key-value-store';
import type { Answer } from './requests';
import { hasExpired, isStale } from './staleness';

/** Checks the form of an answer. Stored copies go through it too: they may be damaged or in an old format. */
type Accept<T> = (data: unknown) => data is T;

/** The cached answer of one request */
export interface CachedRecord<T> {
  /** Milliseconds since the epoch */
  cacheTime: number;
  data: T;
  /** Code of the currency that the amounts are in */
  currency?: string;
}

export interface CacheRule<T> {
  key: string;
  /** Milliseconds for which a stored answer is served without a request */
  timeToLive: number;
  /**
   * The requested currency. A record in another currency counts as missing; a record without a currency
   * serves any request.
   */
  currency?: string;
  /** Whether an expired answer still serves while the device is offline */
  isKeptOffline?: boolean;
  accept: Accept<T>;
  /**
   * Whether an answer is cached. Without this check every answer is; an empty list for example may be
   * returned but not cached.
   */
  keep?: (data: T) => boolean;
  request: (accept: Accept<T>) => Promise<Answer<T>>;
}

/** One entry of a stored record that holds many, the figures of one instrument for example */
export interface EntryRule<T> {
  key: string;
  id: number | string;
  /**
   * Milliseconds for which the record serves, counted from its first entry; later entries don't extend it.
   * Without a time to live the record is stored as a plain map and never expires.
   */
  timeToLive?: number;
  accept: Accept<T>;
  /** Asks for this entry alone */
  request: (accept: Accept<T>) => Promise<Answer<T>>;
}

type Entries = Record<string, unknown>;

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Milliseconds in which equal requests are shared. The limit keeps a request that hangs after a lost
 * connection from holding up a page that is opened later.
 */
const SHARING_TIME = 1000;

/** Requests with a cache in front of them */
@Injectable({ providedIn: 'root' })
export class CachedRecords {
  private readonly store = inject(KeyValueStore);
  private readonly globals = inject(GlobalVars);
  private lastEntry: Promise<void> = Promise.resolve();
  private readonly runningLoads = new Map<string, { begunAt: number; answer: Promise<Answer<unknown>> }>();

  /**
   * Equal loads that begin together, from two sections of a page for example, share one request. One that takes
   * older records isn't equal: the start of the application takes lists of any age, and a page doesn't.
   */
  async load<T>(rule: CacheRule<T>): Promise<Answer<T>> {
    const name = `${rule.key} ${rule.currency ?? ''} ${rule.timeToLive}`;
    const former = this.runningLoads.get(name);
    if (former && !isStale({ cacheTime: former.begunAt }, SHARING_TIME))
      return structuredClone((await former.answer) as Answer<T>);

    const load = { begunAt: Date.now(), answer: this.loadAnew(rule) };
    this.runningLoads.set(name, load);
    const answer = await load.answer;
    if (this.runningLoads.get(name) === load) this.runningLoads.delete(name);
    return answer;
  }

  private async loadAnew<T>(rule: CacheRule<T>): Promise<Answer<T>> {
    const stored = await this.stored(rule);
    if (stored && !isStale(stored, rule.timeToLive)) return { outcome: 'ok', data: stored.data };
    const isFresh = stored && !hasExpired(stored, rule.timeToLive);
    if (stored && !this.globals.isOnline && (isFresh || rule.isKeptOffline))
      return { outcome: 'ok', data: stored.data };

    const answer = await rule.request(rule.accept);
    if (answer.outcome === 'ok' && (rule.keep?.(answer.data) ?? true)) {
      void this.store.set(rule.key, {
        cacheTime: Date.now(),
        data: answer.data,
        ...(rule.currency && { currency: rule.currency }),
      });
    }
    return isFresh && answer.outcome === 'failed' ? { outcome: 'ok', data: stored.data } : answer;
  }

  /** A stored copy that fails today's checks counts as missing */
  private async stored<T>(rule: CacheRule<T>): Promise<CachedRecord<T> | undefined> {
    const { key, currency, accept, keep } = rule;
    const record = await this.store.get<CachedRecord<T>>(key);
    if (record?.data === undefined || !accept(record.data) || keep?.(record.data) === false) return undefined;
    return currency && record.currency && record.currency !== currency ? undefined : record;
  }

  /**
   * An entry of a record that holds many, requested when the record lacks it. Stored values of 0 and null
   * count as missing too. Several entries may be loaded at once.
   */
  async loadMany<T>(rule: EntryRule<T>): Promise<Answer<T>> {
    await this.lastEntry;
    const known = (await this.entries(rule)).data[rule.id];
    if (known && rule.accept(known)) return { outcome: 'ok', data: known };

    const answer = await rule.request(rule.accept);
    if (answer.outcome === 'ok') this.lastEntry = this.lastEntry.then(() => this.add(rule, answer.data));
    return answer;
  }

  /** Entries are stored one after the other, so that no write overwrites another */
  private async add<T>(rule: EntryRule<T>, data: T): Promise<void> {
    const record = await this.entries(rule);
    record.data[rule.id] = data;
    await this.store.set(rule.key, rule.timeToLive === undefined ? record.data : record);
  }

  private async entries<T>({ key, timeToLive }: EntryRule<T>): Promise<CachedRecord<Entries>> {
    const cacheTime = Date.now();
    const stored = await this.store.get<Entries | CachedRecord<Entries>>(key);
    if (timeToLive === undefined) return { cacheTime, data: isRecord(stored) ? (stored as Entries) : {} };
    const record = stored as CachedRecord<Entries> | undefined;
    return isRecord(record?.data) && !isStale(record, timeToLive) ? record : { cacheTime, data: {} };
  }
}
