import { Injectable } from '@angular/core';
import { clear, createStore, del, get, keys, set, type UseStore } from 'idb-keyval';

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

/**
 * Whether the database answers. Opening it takes a while on a first start; it may begin before anyone asks for a value.
 */
export const openDatabase = (): Promise<boolean> =>
  (answering ??= new Promise((resolve) => {
    if (!database) return resolve(false);
    const timer = setTimeout(() => resolve(false), LONGEST_WAIT);
    // An error is an answer as well
    void get('', database)
      .catch(() => undefined)
      .then(() => {
        clearTimeout(timer);
        resolve(true);
      });
  }));

/**
 * The application's key-value store. It never fails: where the device's storage is full or can't be read, values
 * live for this run only, and the application works without stored copies.
 */
@Injectable({ providedIn: 'root' })
export class KeyValueStore {
  private readonly store = database;
  /** Values that the device did not take */
  private readonly held = new Map<string, unknown>();

  async get<T>(key: string): Promise<T | undefined> {
    if (this.held.has(key)) return structuredClone(this.held.get(key)) as T;
    return this.attempt(() => get<T>(key, this.store), undefined);
  }

  /**
   * Stores a copy: what the caller does to the value afterwards doesn't reach the store. A database doesn't read while
   * it writes, so that a start does better to write `after` what it reads.
   */
  async set(key: string, value: unknown, after?: Promise<unknown>): Promise<void> {
    const copy: unknown = structuredClone(value);
    this.held.set(key, copy);
    if (after) await after;
    if (this.held.get(key) !== copy) return;
    const stored = await this.attempt(() => set(key, copy, this.store).then(() => true), false);
    if (stored && this.held.get(key) === copy) this.held.delete(key);
  }

  async remove(key: string): Promise<void> {
    this.held.delete(key);
    await this.attempt(() => del(key, this.store), undefined);
  }

  async keys(): Promise<string[]> {
    const stored = await this.attempt(() => keys<string>(this.store), []);
    return [...new Set([...stored, ...this.held.keys()])];
  }

  async clear(): Promise<void> {
    this.held.clear();
    await this.attempt(() => clear(this.store), undefined);
  }

  private async attempt<T>(action: () => Promise<T>, otherwise: T): Promise<T> {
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
