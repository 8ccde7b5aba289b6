import { Injectable, inject } from '@angular/core';
import { MINUTE } from '../common/durations';
import { GlobalVars } from '../common/global-vars';
import { pathDate } from '../common/helper/dates';
import { currentLanguage } from '../common/helper/phrases';
import {
  inboxEntries,
  oldestFirst,
  receivedMessage,
  unreadIn,
  withMessages,
  type PushInboxEntry,
} from '../common/helper/push-inbox';
import type { PushPayload } from '../common/live-references';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer, type RequestOptions } from '../data/requests';
import { cacheKeys, userKeys } from '../data/stored-keys';

/** Registration of a device for push messages, as the data service stores it */
export interface PushRegistrationRecord {
  ApiKey: string;
  CompanyCode: string;
  Handle: string;
  RegistrationId: string;
  Platform: 'apns' | 'gcm';
  Tags: string[];
}

/** Milliseconds in which starts and navigation request the inbox only once */
const FRESH = MINUTE;

/** The inbox of push messages, one for each language, and the data service's requests for it */
@Injectable({ providedIn: 'root' })
export class PushManagerService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);
  private lastChange: Promise<unknown> = Promise.resolve();
  /** The inbox that `pushCounter` belongs to */
  private counted?: string;
  private lastFetch?: { inbox: string; at: number };
  private pending?: { inbox: string; answer: Promise<null> };

  /** The inbox in the user's language, oldest message first, deleted messages included */
  async getPushStorage(): Promise<PushInboxEntry[]> {
    await this.lastChange;
    return this.read(this.listPushName);
  }

  /**
   * Marks messages as read or deleted. Deleted ones stay stored, so that the next request doesn't bring them
   * back.
   */
  mark(ids: number[], marks: { isRead: true; hide?: true }): Promise<void> {
    return this.change(this.listPushName, (list) =>
      list.map((entry) => (ids.includes(entry.Id) ? { ...entry, ...marks } : entry)),
    );
  }

  /**
   * Requests the inbox, at most once a minute. Called at each start and navigation. At the start and in a new
   * language it first counts the stored messages, since the service may answer late or not at all.
   */
  async refreshInbox(): Promise<void> {
    if (this.counted !== this.listPushName) await this.change(this.listPushName);
    const { inbox, at = 0 } = this.lastFetch ?? {};
    const isFresh = inbox === this.listPushName && Math.abs(Date.now() - at) < FRESH;
    if (this.globals.isOnline && !isFresh) await this.getPushData().catch(console.warn);
  }

  /**
   * Requests messages that did not reach the phone, unless such a request is under way. Rejects when the
   * request fails.
   */
  getPushData(): Promise<null> {
    const inbox = this.listPushName;
    if (this.pending?.inbox === inbox) return this.pending.answer;
    const answer = this.fetchInbox().finally(() => {
      if (this.pending?.answer === answer) this.pending = undefined;
    });
    this.pending = { inbox, answer };
    return answer;
  }

  private async fetchInbox(): Promise<null> {
    const { apiKey, companyCode } = this.globals;
    const language = currentLanguage(this.globals);
    // The start may still be reading the id, and a phone may register for the first time meanwhile
    const stored = await this.store.get<string>(cacheKeys.pushRegistration);
    const registrationId = this.globals.registrationId || stored;
    if (!registrationId) return null;
    const key = userKeys.inbox(language);
    this.lastFetch = { inbox: key, at: Date.now() };
    const today = pathDate(new Date());
    const since = await this.missedSince(language, today);
    const answer = await this.send('POST', 'nsmessage', {
      body: {
        ApiKey: apiKey,
        CompanyCode: companyCode,
        RegistrationId: registrationId,
        FromTime: since,
        Lang: language,
      },
      accept: (data) => Array.isArray(data),
    });
    if (answer.outcome !== 'ok') throw new Error(`Push messages: ${answer.outcome}`);
    await this.add(key, inboxEntries(answer.data));
    await this.store.set(userKeys.inboxFetched(language), today);
    return null;
  }

  /**
   * The day from which messages are requested: that of the newest message, or that of the last successful
   * request if it is earlier, since a message may have arrived after a failed request. Before the first
   * success, it is the day of the first attempt.
   */
  private async missedSince(language: string, today: string): Promise<string> {
    const newest = pathDate((await this.read(userKeys.inbox(language))).at(-1)?.CreatedOn) || today;
    const key = userKeys.inboxFetched(language);
    const fetched = await this.store.get<string>(key);
    if (!fetched) await this.store.set(key, today);
    return fetched && fetched < newest ? fetched : newest;
  }

  /** Adds a received message to the inbox. A message that is there already is only marked as read. */
  storePushNotification(payload: PushPayload, title: string, isRead = true): Promise<void> {
    return this.add(this.listPushName, inboxEntries([receivedMessage(payload, title, isRead)]), isRead);
  }

  /** Requests the id of this device at the data service. Rejects when there is none. */
  async getRegisterId(
    device: Pick<PushRegistrationRecord, 'ApiKey' | 'CompanyCode' | 'Handle'>,
  ): Promise<string> {
    const answer = await this.send('POST', 'nsregistration', {
      body: device,
      accept: (data): data is string => typeof data === 'string' && data !== '',
    });
    if (answer.outcome !== 'ok') throw new Error(`Push registration: ${answer.outcome}`);
    return answer.data;
  }

  registionPushBySevice(registration: PushRegistrationRecord): Promise<Answer<string>> {
    return this.send('PUT', 'nsregistration', { body: registration, answer: 'text' });
  }

  private get listPushName(): string {
    return userKeys.inbox(currentLanguage(this.globals));
  }

  private async read(key: string): Promise<PushInboxEntry[]> {
    return inboxEntries(await this.store.get(key));
  }

  /** Adds messages, and refreshes the inbox if it is on screen */
  private async add(key: string, entries: PushInboxEntry[], markRead = false): Promise<void> {
    await this.change(key, (list) => withMessages(list, entries, markRead));
    const { activePage } = this.globals;
    if (activePage?.moduleName === 'pushmanager') activePage.reloadView?.();
  }

  /**
   * Runs changes one after the other: requests, new messages and taps may come together and would overwrite
   * each other. Without `update` it only counts the unread messages.
   */
  private change(key: string, update?: (list: PushInboxEntry[]) => PushInboxEntry[]): Promise<void> {
    const change = this.lastChange.then(async () => {
      const stored = await this.read(key);
      const list = update ? oldestFirst(update(stored)) : stored;
      if (key === this.listPushName) {
        this.globals.pushCounter = unreadIn(list);
        this.counted = key;
      }
      if (update) await this.store.set(key, list);
    });
    this.lastChange = change.catch(() => undefined);
    return change;
  }

  private send<T>(
    method: 'POST' | 'PUT',
    path: string,
    options: Pick<RequestOptions<T>, 'body' | 'accept' | 'answer'>,
  ): Promise<Answer<T>> {
    return this.requests.send(this.globals.externalServiceUrl + path, {
      method,
      timeout: 'register',
      onlineOnly: false,
      ...options,
    });
  }
}
