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
import {
  Requests,
  dataOr,
  isBusy,
  isFragment,
  isTokenRefused,
  type Answer,
  type RequestOptions,
} from '../data/requests';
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

/** Services may send 1 and 0 for true and false */
type Switch = boolean | 0 | 1;

interface ProfileAnswer {
  watchlist: { enabled: Switch; watchlist: ListedInstrument[] | null };
  indices: { enabled: Switch; indices: ListedInstrument[] | null };
}

const isSwitch = (value: unknown): value is Switch =>
  typeof value === 'boolean' || value === 0 || value === 1;

const isProfileAnswer = (data: unknown): data is ProfileAnswer => {
  const { watchlist, indices } = (data ?? {}) as Partial<ProfileAnswer>;
  return isSwitch(watchlist?.enabled) && isSwitch(indices?.enabled);
};

/**
 * The signed-in user's watchlist and indices. They are in `profileSettings` of the global state and cached on
 * the device. An edit shows at once, is stored on the device, and is sent to the service after earlier edits.
 *
 * Each user has a queue of requests, which goes on after a sign-out and after another sign-in of the same
 * user. So a save never overwrites a later one, and no answer is older than the last save.
 */
@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(UserRecords);
  private readonly store = inject(KeyValueStore);

  /** Lists of the user who signed in last */
  private latest?: UserLists;
  /** Lists that the device keeps a copy of, until somebody else signs in or the user deletes it */
  private copied?: UserLists;
  /** Lists whose requests are running, of former users too */
  private readonly busy = new Set<UserLists>();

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
    return !!this.lists?.reading;
  }

  /** The session has ended: lists are neither requested nor saved before the next sign-in */
  get mustSignIn(): boolean {
    return !!this.lists?.isRefused || userTokenHasExpired(this.globals);
  }

  isEnabled = (type: ListType): boolean => this.globals.profileSettings[SWITCHES[type]];

  /** For screens that show the lists: requests them again unless they are recent */
  async renew(): Promise<void> {
    const lists = this.ensureLists();
    if (lists?.reading || lists?.isOutdated) await this.getSetingsProfileData();
  }

  /**
   * Requests the profile; all callers share one request. The device's copy serves until the answer comes, and
   * offline.
   */
  async getSetingsProfileData(): Promise<ProfileSettings | ServiceMessage | null> {
    const lists = this.ensureLists();
    if (!lists) return null;
    const reading = (lists.reading ??= this.queue(lists, () => this.read(lists)));
    const answer = await reading;
    if (lists.reading === reading) lists.reading = undefined;
    if (!lists.mustBeRead) this.sendEdits(lists);
    return this.lists === lists ? answer : null;
  }

  removeProfileData(): void {
    this.copied = undefined;
    void this.records.remove(userKeys.profile);
  }

  /** After an account was deleted: a new one may get the same address, and begins without its lists and edits */
  forget(user?: UserRecord): void {
    const { latest } = this;
    if (!latest || latest.user !== user) return;
    this.latest = undefined;
    this.busy.delete(latest);
  }

  private ensureLists(): UserLists | undefined {
    const { user, profileSettings } = this.globals;
    if (user && !this.lists) {
      const known = [this.latest, ...this.busy].find((lists) => lists?.isOf(user.userName));
      this.latest = this.copied = known ?? new UserLists(user, profileSettings);
      if (known) {
        known.signIn(user, profileSettings);
        this.storeCopy(known);
      } else this.latest.restored = this.restore(this.latest);
    }
    return this.lists;
  }

  private async restore(lists: UserLists): Promise<void> {
    const stored = await this.records.get<StoredLists>(userKeys.profile);
    if (stored && !lists.restore(stored) && this.lists === lists) void this.records.remove(userKeys.profile);
  }

  /** Starts the request when the user's earlier ones have ended */
  private queue<T>(lists: UserLists, request: () => Promise<T>): Promise<T> {
    const answer = lists.last.then(request);
    lists.last = answer;
    this.busy.add(lists);
    void answer.then(() => lists.last === answer && this.busy.delete(lists));
    return answer;
  }

  private async read(lists: UserLists): Promise<ProfileSettings | ServiceMessage | null> {
    // After a sign-out, the lists are only needed to send edits that still wait
    if (this.lists !== lists && !lists.next) return null;
    const answer = await this.request(lists, 'profile/settings/', { accept: isProfileAnswer });
    await lists.restored;
    if (answer.outcome !== 'ok') return dataOr(answer, null) ?? (lists.hasLists ? lists.profile : null);

    const { watchlist, indices } = answer.data;
    lists.applyAnswer({
      enableWatchlist: !!watchlist.enabled,
      watchlist: instruments(watchlist.watchlist),
      enableIndices: !!indices.enabled,
      indices: instruments(indices.indices),
    });
    this.storeCopy(lists);
    return lists.profile;
  }

  /**
   * Sends a request with the user's token. When it has ended, the user is asked to sign in again. Unsaved
   * edits wait for that.
   */
  private async request<T>(lists: UserLists, path: string, options: RequestOptions<T>): Promise<Answer<T>> {
    const { user } = lists;
    const hasExpired = this.globals.isOnline && userTokenHasExpired({ user });
    const answer: Answer<T> = hasExpired
      ? { outcome: 'failed', status: 401 }
      : await this.requests.send(this.globals.servicesUrl + path, {
          ...options,
          headers: { ...bearer(user), ...options.headers },
        });
    // The user may have signed in again meanwhile
    if (lists.user !== user) return answer;
    lists.isRefused = !hasExpired && isTokenRefused(answer);
    if (isTokenRefused(answer) && this.lists === lists) showConfirmLogin(this.globals);
    return answer;
  }

  /** Repeats failed requests, and requests lists again that another device may have changed meanwhile */
  private catchUp(): void {
    // Refreshing the lists is no reason to ask for another sign-in
    if (this.lists && !(this.lists.isAnswered && this.mustSignIn)) void this.renew();
    if (this.latest) this.sendEdits(this.latest);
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
    this.sendEdits(lists);
  }

  /** Stores the lists on the device, unless they were never loaded: they would come back as empty ones */
  private storeCopy(lists: UserLists): void {
    if (lists.hasLists && this.copied === lists) void this.records.set(userKeys.profile, lists.stored);
  }

  /**
   * Sends all edits of a user, also after a sign-out, until a request fails. During a request for the lists,
   * its end calls this again.
   */
  private sendEdits(lists: UserLists): void {
    const isHopeless = lists.isRefused && this.lists !== lists;
    if (!lists.next || lists.isSending || lists.reading || isHopeless) return;
    lists.isSending = true;
    void this.queue(lists, async () => {
      for (let goesOn = true; goesOn && lists.next;) goesOn = await this.sendNext(lists, lists.next);
      lists.isSending = false;
    });
  }

  /**
   * Saves an edit, or first requests lists that another device may have changed. False when the service gave
   * no answer.
   */
  private async sendNext(lists: UserLists, save: Save): Promise<boolean> {
    if (lists.mustBeRead) {
      await this.read(lists);
      return !lists.mustBeRead;
    }
    const answer = await this.request(lists, save.path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: save.body,
      answer: 'text',
      accept: isFragment,
    });
    const isRefused =
      answer.outcome === 'failed' && 'body' in answer && !isTokenRefused(answer) && !isBusy(answer);
    if (answer.outcome !== 'ok') {
      lists.invalidate();
      if (!isRefused) return false;
    }
    const hasEnded = lists.endSave(save, !isRefused);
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
