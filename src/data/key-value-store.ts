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

/** A web view's database may hang for a whole run */
const LONGEST_WAIT = 4000;
let answering: Promise<boolean> | undefined;
/** Number of values at the start of this run; undefined until the database has answered */
let countAtStart: number | undefined;
/** Key in the local storage, which answers while the database hangs, and is removed with the application too */
const USED = 'used';

/**
 * Whether the database answers. Opening it takes a while on a first start; it may begin before anyone asks for a value.
 */
export const openDatabase = (): Promise<boolean> =>
  (answering ??= new Promise((resolve) => {
    if (!database) return resolve(false);
    const timer = setTimeout(() => resolve(false), LONGEST_WAIT);
    // An error is an answer as well
    void database('readonly', (values) => promisifyRequest(values.count()))
      .catch(() => undefined)
      .then((count) => {
        countAtStart = count;
        clearTimeout(timer);
        resolve(true);
      });
  }));

/**
 * The application's key-value store. It never fails: where the device's storage is full or can't be read, values
 * live for this run only, and the application works without stored copies. What was read or written in this run comes
 * from memory, so that a page that was seen before stands at once.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly store = database;
  private readonly memory = new Map<string, Promise<unknown>>();

  /** A copy: what the caller does to the value doesn't reach the store */
  async get<T>(key: string): Promise<T | undefined> {
    return structuredClone(await (this.memory.get(key) ?? this.read(key))) as T | undefined;
  }

  /**
   * Stores a copy. A database doesn't read while it writes, so that a start does better to write `after` what it reads. One
   * that answers too late has told nothing of what it holds, and keeps that: it isn't to be replaced by a fresh start.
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
   * Whether nobody has used this installation before: the database answers, and was empty at the start. A database that
   * can't be read may hold anything.
   */
  async isFresh(): Promise<boolean> {
    return (await openDatabase()) && countAtStart === 0 && !localStorage.getItem(USED);
  }

  /** After a sign-in: the database may not take anything in this run, and would look like a fresh one at the next start */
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
    // Where there is nothing, the reading may only have failed
    void reading.then((value) => {
      if (value === undefined && this.memory.get(key) === reading) this.memory.delete(key);
    });
    return reading;
  }

  private async attempt<T>(action: () => Promise<T>, otherwise: T): Promise<T> {
    if (!this.store) return otherwise;
    try {
      // It goes out at once, and is given up only when the whole database hangs
      const result = action();
      return (await openDatabase()) ? await result : otherwise;
    } catch (error) {
      console.warn('Device storage:', error);
      return otherwise;
    }
  }
}
