import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { PARAM_DATE, dateFormat, readDate } from '../common/helper/dates';
import { currentLanguage } from '../common/helper/phrases';
import { oldestFirst, unreadIn, withMessages } from '../common/push-inbox';
import type { PushInboxEntry } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, type Answer, type RequestOptions } from '../data/requests';

const isInboxEntry = (entry: unknown): entry is PushInboxEntry =>
  Number((entry as PushInboxEntry | null)?.Id) > 0;

/** The inbox of push messages, a list for each language, and what the data service is asked about them */
@Injectable({ providedIn: 'root' })
export class PushManagerService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);
  private lastChange: Promise<unknown> = Promise.resolve();

  /** Fetches what came since the newest message of the inbox. Rejects when the service can't be asked. */
  async getPushData(): Promise<null> {
    const { apiKey, companyCode, registrationId } = this.globals;
    if (!registrationId) return null;
    const key = this.listPushName;
    const newest = (await this.read(key)).at(-1);
    const since = newest && readDate(newest.CreatedOn);
    const answer = await this.send<unknown[]>('nsmessage', {
      method: 'POST',
      body: {
        ApiKey: apiKey,
        CompanyCode: companyCode,
        RegistrationId: registrationId,
        FromTime: dateFormat(this.globals, since ?? new Date(), PARAM_DATE, false),
        Lang: currentLanguage(this.globals),
      },
      accept: (data) => Array.isArray(data),
    });
    if (answer.outcome !== 'ok') throw new Error(`Push messages: ${answer.outcome}`);
    await this.change(key, (list) => withMessages(list, answer.data.filter(isInboxEntry)));
    return null;
  }

  /** Each language has an inbox of its own */
  private get listPushName(): string {
    return `listPush_${currentLanguage(this.globals)}`;
  }

  private async read(key: string): Promise<PushInboxEntry[]> {
    const list = await this.store.get<unknown>(key);
    return Array.isArray(list) ? list.filter(isInboxEntry) : [];
  }

  /** One change after the other: a fetch, a new message and a tap come together, and none may undo another */
  private change(key: string, update: (list: PushInboxEntry[]) => PushInboxEntry[]): Promise<void> {
    const change = this.lastChange.then(async () => {
      const list = oldestFirst(update(await this.read(key)));
      if (key === this.listPushName) this.globals.pushCounter = unreadIn(list);
      await this.store.set(key, list);
    });
    this.lastChange = change;
    return change;
  }

  private send<T>(path: string, options: RequestOptions<T>): Promise<Answer<T>> {
    return this.requests.send(this.globals.accountServicesUrl + path, {
      timeout: 'register',
      onlineOnly: false,
      ...options,
    });
  }
}
