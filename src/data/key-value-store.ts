import { Injectable } from '@angular/core';
import { clear, createStore, del, get, keys, promisifyRequest, set, type UseStore } from 'idb-keyval';

function openStore(): UseStore | undefined {
  if (typeof indexedDB === 'undefined') return undefined;
  try {
    return createStore('orbesk-app', 'values');
  } catch {
    return undefined;
  }
}

const database = openStore();

/** Milliseconds. A web view's database may hang for a whole run. */
const LONGEST_WAIT = 4000;
let answering: Promise<boolean> | undefined;
/** Number of stored values at the start of this run; undefined until the database has answered */
let countAtStart: number | undefined;
/**
 * Key in `localStorage`, which still answers when the database hangs, and is deleted with the application as
 * well
 */
const USED = 'used';

/**
 * Whether the database answers. Opening it takes a while on a first start, so the start calls this before it
 * needs a value.
 */
export const openDatabase = (): Promise<boolean> =>
  (answering ??= new Promise((resolve) => {
    if (!database) return resolve(false);
    const timer = setTimeout(() => resolve(false), LONGEST_WAIT);
    // A failed count still shows that the database responds
    void database('readonly', (values) => promisifyRequest(values.count()))
      .catch(() => undefined)
      .then((count) => {
        countAtStart = count;
        clearTimeout(timer);
        resolve(true);
      });
  }));

/**
 * The application's key-value store. It never fails: when the device's storage is full or unreadable, values
 * live in memory for this run only, and the application works without its cache. Values that were read or
 * written in this run come from memory, so that a page shows at once when it is opened again.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly store = database;
  private readonly memory = new Map<string, Promise<unknown>>();

  /** Returns a copy, so that changes by the caller don't reach the store */
  async get<T>(key: string): Promise<T | undefined> {
    return structuredClone(await (this.memory.get(key) ?? this.read(key))) as T | undefined;
  }

  /**
   * Stores a copy. A write holds up the database's reads, so a start passes the reads that it needs first as
   * `after`. A database that answers late may hold values that weren't read, so nothing overwrites them.
   */
  async set(key: string, value: unknown, after?: Promise<unknown>): Promise<void> {
    const copy: unknown = structuredClone(value);
    const kept = Promise.resolve(copy);
    this.memory.set(key, kept);
    if (after) await after;
    if ((await openDatabase()) && this.memory.get(key) === kept)
      await this.attempt(() => set(key, copy, this.store), undefined);
  }

  /**
   * Whether this is the first run of the installation: the database answers and was empty at the start. An
   * unreadable database may hold values, so it doesn't count as fresh.
   */
  async isFresh(): Promise<boolean> {
    return (await openDatabase()) && countAtStart === 0 && !localStorage.getItem(USED);
  }

  /**
   * Call this after a sign-in. If the database fails to write in this run, the next start would otherwise
   * take the installation for a new one.
   */
  markUsed(): void {
    try {
      localStorage.setItem(USED, 'yes');
    } catch (error) {
      console.warn('Local storage:', error);
    }
  }

  async remove(key: string): Promise<void> {
    this.memory.delete(key);
    await this.attempt(() => del(key, this.store), undefined);
  }

  async keys(): Promise<string[]> {
    const found = new Set(await this.attempt(() => keys<string>(this.store), []));
    for (const [key, value] of this.memory) if ((await value) !== undefined) found.add(key);
    return [...found];
  }

  async clear(): Promise<void> {
    this.memory.clear();
    await this.attempt(() => clear(this.store), undefined);
  }

  private read(key: string): Promise<unknown> {
    const reading = this.attempt<unknown>(() => get(key, this.store), undefined);
    this.memory.set(key, reading);
    // An empty result may be a failed read, so it isn't cached
    void reading.then((value) => {
      if (value === undefined && this.memory.get(key) === reading) this.memory.delete(key);
    });
    return reading;
  }

  private async attempt<T>(action: () => Promise<T>, otherwise: T): Promise<T> {
    if (!this.store) return otherwise;
    try {
      // Starts the action before the database check, and drops its result only when the whole database hangs
      const result = action();
      return (await openDatabase()) ? await result : otherwise;
    } catch (error) {
      console.warn('Device storage:', error);
      return otherwise;
    }
  }
}
