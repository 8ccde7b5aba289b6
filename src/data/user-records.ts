import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { KeyValueStore } from './key-value-store';

/**
 * The signed-in user's records as JSON: in the device's secure storage where there is one, else in the
 * key-value store. Nothing here rejects.
 */
@Injectable({ providedIn: 'root' })
export class UserRecords {
  private readonly globals = inject(GlobalVars);
  private readonly store = inject(KeyValueStore);

  /** Null when the record is missing or can't be read */
  async get<T extends object>(key: string): Promise<T | null> {
    try {
      const text = await (this.globals.secureStorage ?? this.store).get(key);
      const record: unknown = typeof text === 'string' ? JSON.parse(text) : null;
      return typeof record === 'object' ? (record as T | null) : null;
    } catch (error) {
      console.error(`Stored record "${key}":`, error);
      return null;
    }
  }

  async set(key: string, record: object): Promise<void> {
    try {
      await (this.globals.secureStorage ?? this.store).set(key, JSON.stringify(record));
    } catch (error) {
      console.error(`Storing "${key}":`, error);
    }
  }

  async remove(key: string): Promise<void> {
    try {
      await (this.globals.secureStorage ?? this.store).remove(key);
    } catch (error) {
      console.error(`Removing "${key}":`, error);
    }
  }
}
