import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { createAlert } from '../common/helper/dialogs';
import { getPhrase } from '../common/helper/phrases';
import { showConfirmLogin, userTokenHasExpired } from '../common/helper/sign-in';
import type {
  ListType,
  ProfileInstrument,
  ProfileSettings,
  ServiceMessage,
  UserRecord,
} from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { Requests, dataOr, isFragment, isTokenRefused } from '../data/requests';
import { UserRecords } from '../data/user-records';
import { userKeys } from '../data/stored-keys';
import { Device } from '../device/device';
import { Connection } from './connection';
import { SWITCHES, UserLists, type Save, type StoredLists } from './user-lists';

/** An instrument as the service sends it. The id may be a text, and the ticker a number or missing. */
type ListedInstrument = Omit<ProfileInstrument, 'Id' | 'Ticker'> & {
  Id: number | string;
  Ticker?: string | number | null;
};

interface ProfileAnswer {
  watchlist: { enabled: boolean; watchlist: ListedInstrument[] | null };
  indices: { enabled: boolean; indices: ListedInstrument[] | null };
}

const isProfileAnswer = (data: unknown): data is ProfileAnswer => {
  const { watchlist, indices } = (data ?? {}) as Partial<ProfileAnswer>;
  return typeof watchlist?.enabled === 'boolean' && typeof indices?.enabled === 'boolean';
};

/**
 * The signed-in user's watchlist and indices. They are in `profileSettings` of the global state and cached on
 * the device. An edit shows at once, is stored on the device, and is sent to the service after earlier edits.
 * It wins over answers to requests that were sent before it was saved.
 */
@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(UserRecords);
  private readonly store = inject(KeyValueStore);

  /** Lists of the user who signed in last */
  private latest?: UserLists;
  /** Resolves when the device's copy has been read */
  private restored: Promise<void> = Promise.resolve();
  private reading?: Promise<unknown>;
  /** The same user's request from before the sign-in, whose answer sends the last edits */
  private earlier?: Promise<unknown>;
  /** Saves are sent one after the other, so that an earlier one doesn't overwrite a later one */
  private lastSave: Promise<void> = Promise.resolve();
  /** Logical clock: orders the starts of requests and the ends of saves */
  private moment = 0;

  constructor() {
    inject(Connection).onReturn(() => this.catchUp());
    inject(Device).app.onResume(() => this.catchUp());
  }

  private get lists(): UserLists | undefined {
    return this.latest?.user === this.globals.user ? this.latest : undefined;
  }

  /** Whether the user's lists are loaded. Before that, the lists are empty. */
  get hasLists(): boolean {
    return !!this.lists?.hasLists;
  }

  /** The device's copy may be old, so it can't be edited while the device is online */
  get canEdit(): boolean {
    return this.hasLists && (!!this.lists?.isAnswered || !this.globals.isOnline);
  }

  /** Whether the lists are being requested */
  get isReading(): boolean {
    return !!this.reading && !!this.lists;
  }

  /** The session has ended: lists are neither requested nor saved before the next sign-in */
  get mustSignIn(): boolean {
    return !!this.lists?.isRefused || userTokenHasExpired(this.globals);
  }

  isEnabled = (type: ListType): boolean => this.globals.profileSettings[SWITCHES[type]];

  /**
   * For screens that show the lists: requests them again unless they are recent. All callers share one
   * request.
   */
  async renew(): Promise<void> {
    if (this.isReading) await this.reading;
    else if (!this.lists || this.lists.isOutdated) await this.getSetingsProfileData();
  }

  /** Requests the profile. The device's copy serves until the answer comes, and offline. */
  async getSetingsProfileData(): Promise<ProfileSettings | ServiceMessage | null> {
    const lists = this.ensureLists();
    if (!lists) return null;
    const reading = this.read(lists);
    this.reading = reading;
    const answer = await reading;
    if (this.reading === reading) this.reading = undefined;
    return answer;
  }

  removeProfileData(): void {
    void this.records.remove(userKeys.profile);
  }

  private ensureLists(): UserLists | undefined {
    const { user, profileSettings } = this.globals;
    if (user && !this.lists) {
      const isWaiting = this.latest?.next && this.latest.isOf(user.userName);
      this.earlier = isWaiting ? this.reading : undefined;
      this.latest = new UserLists(user, profileSettings);
      this.reading = undefined;
      this.restored = this.restore(this.latest);
    }
    return this.lists;
  }

  private async restore(lists: UserLists): Promise<void> {
    const stored = await this.records.get<StoredLists>(userKeys.profile);
    if (stored && this.lists === lists && !lists.restore(stored)) this.removeProfileData();
  }

  private async read(lists: UserLists): Promise<ProfileSettings | ServiceMessage | null> {
    const { restored, earlier } = this;
    // Waits for saves from before the sign-in, or this request could read the lists without them
    if (!lists.isAnswered) {
      await earlier;
      for (let last; last !== this.lastSave;) await (last = this.lastSave);
    }
    if (this.lists === lists ? this.hasExpired() : !lists.next) return null;
    const asked = ++this.moment;
    const answer = await this.requests.send(`${this.globals.servicesUrl}profile/settings/`, {
      headers: bearer(lists.user),
      accept: isProfileAnswer,
    });
    await restored;
    const isLeft = this.lists !== lists;
    // After a sign-out, the answer isn't shown. It is only needed to send edits that still wait.
    if (isLeft && !(lists.next && answer.outcome === 'ok')) return null;
    lists.isRefused = isTokenRefused(answer);
    if (lists.isRefused) showConfirmLogin(this.globals);
    if (answer.outcome !== 'ok') return dataOr(answer, null) ?? (lists.hasLists ? lists.profile : null);

    const { watchlist, indices } = answer.data;
    lists.applyAnswer(asked, {
      enableWatchlist: watchlist.enabled,
      watchlist: instruments(watchlist.watchlist),
      enableIndices: indices.enabled,
      indices: instruments(indices.indices),
    });
    if (!isLeft) this.reading = undefined;
    this.storeAndSend(lists);
    return isLeft ? null : lists.profile;
  }

  /** Repeats failed requests, and requests lists again that another device may have changed meanwhile */
  private catchUp(): void {
    if (!this.lists) return;
    if (!this.lists.isAnswered) return void this.getSetingsProfileData();
    this.send(this.lists);
    // Refreshing the lists is no reason to ask for another sign-in
    if (!this.mustSignIn) void this.renew();
  }

  /**
   * Asks for another sign-in when the token has expired. Unsaved edits wait on the device for the same user.
   */
  private hasExpired(): boolean {
    const hasExpired = this.globals.isOnline && userTokenHasExpired(this.globals);
    if (hasExpired) showConfirmLogin(this.globals);
    return hasExpired;
  }

  saveWatchlistSetting(type: ListType, enabled: boolean): void {
    const lists = this.ensureLists();
    lists?.setEnabled(type, enabled);
    if (lists) this.storeAndSend(lists);
  }

  /**
   * Replaces a list, unless it was never loaded. `before` is the list that the user began to edit, if that
   * was a while ago. Entries added to the user's list since then stay.
   */
  saveWatchlistData(
    type: ListType,
    list: readonly ProfileInstrument[],
    before: readonly ProfileInstrument[] = this.globals.profileSettings[type],
  ): void {
    const { lists } = this;
    if (lists?.change(type, before, list)) this.storeAndSend(lists);
  }

  /** Takes over the user's list from the walkthrough's suggestions, when it isn't loaded yet */
  applyLoadedList(type: ListType, list: readonly ProfileInstrument[]): void {
    const lists = this.ensureLists();
    if (!lists?.isAnswered) lists?.applyList(type, list);
  }

  private storeAndSend(lists: UserLists): void {
    this.storeCopy(lists);
    this.send(lists);
  }

  /** Stores the lists on the device, unless they were never loaded: they would come back as empty ones */
  private storeCopy(lists: UserLists): void {
    if (lists.hasLists && this.lists === lists) void this.records.set(userKeys.profile, lists.stored);
  }

  /**
   * Sends the next edit. Lists that another device may have changed are requested first; their answer calls
   * this again.
   */
  private send(lists: UserLists): void {
    if (!lists.next) return;
    if (lists.mustBeRead) {
      if (this.lists !== lists) this.readOnceMore(lists);
      else if (!this.isReading) void this.getSetingsProfileData();
    } else if (!lists.isSaving) {
      lists.isSaving = true;
      this.lastSave = this.lastSave.then(() => this.saveAll(lists));
    }
  }

  /** Sends all edits, also after their user has signed out, until a request fails */
  private async saveAll(lists: UserLists): Promise<void> {
    let isAnswered = true;
    while (isAnswered && lists.next && !lists.mustBeRead) isAnswered = await this.save(lists, lists.next);
    lists.isSaving = false;
    // After slow saves, the other list may have to be requested again
    if (isAnswered) this.send(lists);
  }

  /** For edits of a user who has signed out. A new sign-in waits for them, as for saves. */
  private readOnceMore(lists: UserLists): void {
    if (!lists.isAnswered) return;
    this.lastSave = this.lastSave.then(async () => {
      await this.read(lists);
    });
  }

  /** False when the service gave no answer */
  private async save(lists: UserLists, save: Save): Promise<boolean> {
    if (this.lists === lists && this.hasExpired()) return false;
    const answer = await this.requests.send(this.globals.servicesUrl + save.path, {
      method: 'POST',
      headers: { ...bearer(lists.user), 'Content-Type': 'application/x-www-form-urlencoded' },
      body: save.body,
      answer: 'text',
      accept: isFragment,
    });
    if (isTokenRefused(answer) && this.lists === lists) {
      lists.isRefused = true;
      showConfirmLogin(this.globals);
    }
    const isRefused = answer.outcome === 'failed' && 'body' in answer && !isTokenRefused(answer);
    if (answer.outcome !== 'ok' && !isRefused) {
      lists.invalidate();
      return false;
    }
    const hasEnded = lists.endSave(save, ++this.moment, !isRefused);
    this.storeCopy(lists);
    if (isRefused && hasEnded && this.lists === lists) {
      const text = getPhrase(this.globals, 'sslCertificateNotSecure', 'Settings');
      void createAlert(this.globals, null, '', text);
    }
    return true;
  }

  /** Whether the introduction to a list has been shown on this device */
  wasIntroduced = async (type: ListType): Promise<boolean> =>
    !!(await this.store.get<boolean>(userKeys.introduced(type)));

  saveIntroductionStatus = (type: ListType): Promise<void> => this.store.set(userKeys.introduced(type), true);
}

/** Authorization header for requests of a signed-in user */
export const bearer = ({ access_token }: UserRecord) => ({ Authorization: `Bearer ${access_token}` });

/** Cleans the service's list, which may be missing, padded or incomplete */
export const instruments = (list?: ListedInstrument[] | null): ProfileInstrument[] =>
  Array.isArray(list)
    ? list
        .filter((item?: Partial<ListedInstrument> | null) => item?.Id !== undefined && item.Id !== null)
        .map((item) => ({ ...item, Id: Number(item.Id), Ticker: String(item.Ticker ?? '').trim() }))
    : [];
