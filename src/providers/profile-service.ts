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
import { Requests, dataOr, isPiece, isTokenRefused } from '../data/requests';
import { UserRecords } from '../data/user-records';
import { usersKeys } from '../data/stored-keys';
import { Device } from '../device/device';
import { Connection } from './connection';
import { SWITCHES, UserLists, type Save, type StoredLists } from './user-lists';

/** Some markets' tickers are numbers, and an instrument may have none. An id may come as a text. */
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
 * The signed-in user's watchlist and indices, held in `profileSettings` of the global state and on the device. An edit
 * shows at once, is kept on the device until the service has it, and goes there in its turn. It wins over every answer
 * that was asked for before it was saved.
 */
@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(UserRecords);
  private readonly store = inject(KeyValueStore);

  /** Of the user who has signed in last */
  private latest?: UserLists;
  /** Ends once the device's copy of them was looked for */
  private restored: Promise<void> = Promise.resolve();
  private reading?: Promise<unknown>;
  /** Saves go out one after the other, so that none undoes a later one */
  private lastSave: Promise<void> = Promise.resolve();
  /** Counts requests and ends of saves in the order in which they happen */
  private moment = 0;

  constructor() {
    inject(Connection).onReturn(() => this.goOn());
    inject(Device).app.onResume(() => this.goOn());
  }

  private get lists(): UserLists | undefined {
    return this.latest?.user === this.globals.user ? this.latest : undefined;
  }

  /** Whether the lists on hand are this user's, and not the empty ones from before the first answer */
  get hasLists(): boolean {
    return !!this.lists?.hasLists;
  }

  /** The device's copy may be old: with a connection it is for reading only */
  get canEdit(): boolean {
    return this.hasLists && (!!this.lists?.isAnswered || !this.globals.isOnline);
  }

  /** Whether the service is being asked */
  get isReading(): boolean {
    return !!this.reading && !!this.lists;
  }

  /** The session has ended: lists are neither read nor saved before the next sign-in */
  get mustSignIn(): boolean {
    return !!this.lists?.isRefused || userTokenHasExpired(this.globals);
  }

  isEnabled = (type: ListType): boolean => this.globals.profileSettings[SWITCHES[type]];

  /** For screens that show the lists: asks for what the service hasn't told lately, once for all of them */
  async renew(): Promise<void> {
    if (this.isReading) await this.reading;
    else if (!this.lists || this.lists.isOutdated) await this.getSetingsProfileData();
  }

  /** Renews the profile from the service. Until it answers, and where it can't be reached, the device's copy counts. */
  async getSetingsProfileData(): Promise<ProfileSettings | ServiceMessage | null> {
    const lists = this.begin();
    if (!lists) return null;
    const reading = this.read(lists);
    this.reading = reading;
    const answer = await reading;
    if (this.reading === reading) this.reading = undefined;
    return answer;
  }

  removeProfileData(): void {
    void this.records.remove(usersKeys.profile);
  }

  private begin(): UserLists | undefined {
    const { user, profileSettings } = this.globals;
    if (user && !this.lists) {
      this.latest = new UserLists(user, profileSettings);
      this.reading = undefined;
      this.restored = this.restore(this.latest);
    }
    return this.lists;
  }

  private async restore(lists: UserLists): Promise<void> {
    const stored = await this.records.get<StoredLists>(usersKeys.profile);
    if (stored && this.lists === lists && !lists.restore(stored)) this.removeProfileData();
  }

  private async read(lists: UserLists): Promise<ProfileSettings | ServiceMessage | null> {
    const { restored } = this;
    // What was changed before the sign-in, by this user or by another, must not be taken for newer than the answer
    if (!lists.isAnswered) await this.lastSave;
    if (this.lists !== lists || this.hasExpired()) return null;
    const asked = ++this.moment;
    const answer = await this.requests.send(`${this.globals.servicesUrl}profile/settings/`, {
      headers: bearer(lists.user),
      accept: isProfileAnswer,
    });
    await restored;
    const isLeft = this.lists !== lists;
    // The lists of a user who has signed out meanwhile are nobody else's business, but what waits still goes out
    if (isLeft && !(lists.next && answer.outcome === 'ok')) return null;
    lists.isRefused = isTokenRefused(answer);
    if (lists.isRefused) showConfirmLogin(this.globals);
    if (answer.outcome !== 'ok') return dataOr(answer, null) ?? (lists.hasLists ? lists.profile : null);

    const { watchlist, indices } = answer.data;
    lists.take(asked, {
      enableWatchlist: watchlist.enabled,
      watchlist: instruments(watchlist.watchlist),
      enableIndices: indices.enabled,
      indices: instruments(indices.indices),
    });
    if (!isLeft) this.reading = undefined;
    this.changed(lists);
    return isLeft ? null : lists.profile;
  }

  /** Repeats failed requests, and reads lists again that a tablet may have changed while the phone slept */
  private goOn(): void {
    if (!this.lists) return;
    if (!this.lists.isAnswered) return void this.getSetingsProfileData();
    this.send(this.lists);
    // News alone is no reason to ask for another sign-in
    if (!this.mustSignIn) void this.renew();
  }

  /** Leads to the sign-in. What is to be saved waits for the same user on the device. */
  private hasExpired(): boolean {
    const hasExpired = this.globals.isOnline && userTokenHasExpired(this.globals);
    if (hasExpired) showConfirmLogin(this.globals);
    return hasExpired;
  }

  /** Switches a list on or off */
  saveWatchlistSetting(type: ListType, enabled: boolean): void {
    const lists = this.begin();
    lists?.turn(type, enabled);
    if (lists) this.changed(lists);
  }

  /**
   * Puts another list in the place of the user's, unless that was never read. `before`: what it was made from, if that
   * was a while ago; what has come to the user's list since then stays.
   */
  saveWatchlistData(
    type: ListType,
    list: readonly ProfileInstrument[],
    before: readonly ProfileInstrument[] = this.globals.profileSettings[type],
  ): void {
    const { lists } = this;
    if (lists?.change(type, before, list)) this.changed(lists);
  }

  /** The walkthrough's suggestions bring the user's list along, which may not have been read otherwise */
  learnList(type: ListType, list: readonly ProfileInstrument[]): void {
    const lists = this.begin();
    if (!lists?.isAnswered) lists?.learn(type, list);
  }

  private changed(lists: UserLists): void {
    this.keep(lists);
    this.send(lists);
  }

  /** A list that was never read would come back from the device as an empty one */
  private keep(lists: UserLists): void {
    if (lists.hasLists && this.lists === lists) void this.records.set(usersKeys.profile, lists.stored);
  }

  /** Sends what waits. Lists that may have changed on another device are read first, which leads back here. */
  private send(lists: UserLists): void {
    if (!lists.next) return;
    if (lists.mustBeRead) {
      if (!this.isReading) void this.getSetingsProfileData();
    } else if (!lists.isSaving) {
      lists.isSaving = true;
      this.lastSave = this.lastSave.then(() => this.saveAll(lists));
    }
  }

  /** What waits when its user signs out still goes out, until the service no longer answers */
  private async saveAll(lists: UserLists): Promise<void> {
    let isAnswered = true;
    while (isAnswered && lists.next && !lists.mustBeRead) isAnswered = await this.save(lists, lists.next);
    lists.isSaving = false;
    // Slow ones may have taken so long that the rest is to be read again
    if (isAnswered && this.lists === lists) this.send(lists);
  }

  /** False without an answer */
  private async save(lists: UserLists, save: Save): Promise<boolean> {
    if (this.lists === lists && this.hasExpired()) return false;
    const answer = await this.requests.send(this.globals.servicesUrl + save.path, {
      method: 'POST',
      headers: { ...bearer(lists.user), 'Content-Type': 'application/x-www-form-urlencoded' },
      body: save.body,
      answer: 'text',
      accept: isPiece,
    });
    if (isTokenRefused(answer) && this.lists === lists) {
      lists.isRefused = true;
      showConfirmLogin(this.globals);
    }
    const isRefused = answer.outcome === 'failed' && 'body' in answer && !isTokenRefused(answer);
    if (answer.outcome !== 'ok' && !isRefused) {
      lists.doubt();
      return false;
    }
    const hasEnded = lists.endSave(save, ++this.moment, !isRefused);
    this.keep(lists);
    if (isRefused && hasEnded && this.lists === lists) {
      const text = getPhrase(this.globals, 'sslCertificateNotSecure', 'Settings');
      void createAlert(this.globals, null, '', text);
    }
    return true;
  }

  /** Each list is introduced once on a device */
  wasIntroduced = async (type: ListType): Promise<boolean> =>
    !!(await this.store.get<boolean>(usersKeys.introduced(type)));

  saveIntroductionStatus = (type: ListType): Promise<void> =>
    this.store.set(usersKeys.introduced(type), true);
}

/** The header of calls for a signed-in user */
export const bearer = ({ access_token }: UserRecord) => ({ Authorization: `Bearer ${access_token}` });

/** A list as the service sends it: there may be none, and what it holds may be padded or incomplete */
export const instruments = (list?: ListedInstrument[] | null): ProfileInstrument[] =>
  Array.isArray(list)
    ? list
        .filter((item?: Partial<ListedInstrument> | null) => item?.Id !== undefined && item.Id !== null)
        .map((item) => ({ ...item, Id: Number(item.Id), Ticker: String(item.Ticker ?? '').trim() }))
    : [];
