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
import { Requests, dataOr } from '../data/requests';
import { UserRecords } from '../data/user-records';

const PROFILE = 'profilesettings';

/** Some markets' tickers are numbers, and an instrument may have none */
type ListedInstrument = Omit<ProfileInstrument, 'Ticker'> & { Ticker?: string | number | null };

interface ProfileAnswer {
  watchlist: { enabled: boolean; watchlist: ListedInstrument[] | null };
  indices: { enabled: boolean; indices: ListedInstrument[] | null };
}

const isProfileAnswer = (data: unknown): data is ProfileAnswer => {
  const { watchlist, indices } = (data ?? {}) as Partial<ProfileAnswer>;
  return typeof watchlist?.enabled === 'boolean' && typeof indices?.enabled === 'boolean';
};

/** What the user edits */
type Edited = Pick<ProfileSettings, 'enableWatchlist' | 'watchlist' | 'enableIndices' | 'indices'>;

const SWITCHES = { watchlist: 'enableWatchlist', indices: 'enableIndices' } as const;

/**
 * The signed-in user's watchlist and indices, held in `profileSettings` of the global state and on the device. An edit
 * shows at once and goes to the service in its turn; it wins over every answer that was asked for before it was saved.
 */
@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(UserRecords);
  private readonly store = inject(KeyValueStore);

  private readFor?: UserRecord;
  /** Saves go out one after the other, so that none undoes a later one */
  private lastSave: Promise<void> = Promise.resolve();
  /** Counts requests and ends of saves in the order in which they happen */
  private moment = 0;
  private readonly savedAt: Partial<Record<string, number>> = {};
  private readonly latestEdit: Partial<Record<string, symbol>> = {};

  /** Whether the lists on hand are this user's, and not the empty ones from before the first answer */
  get hasLists(): boolean {
    return !!this.globals.user && this.readFor === this.globals.user;
  }

  isEnabled = (type: ListType): boolean => this.globals.profileSettings[SWITCHES[type]];

  /** Renews the profile from the service, or from the device where the service can't be reached */
  async getSetingsProfileData(): Promise<ProfileSettings | ServiceMessage | null> {
    const { user } = this.globals;
    // What was changed before the sign-in, by this user or by another, must not be taken for newer than the answer
    if (!this.hasLists) await this.lastSave;
    if (this.globals.user !== user) return null;
    const { isOnline, servicesUrl } = this.globals;
    const asked = ++this.moment;
    if (!isOnline) return this.getProfileDataFromStorage(asked);
    if (!user) return null;
    if (userTokenHasExpired(this.globals)) {
      showConfirmLogin(this.globals);
      return null;
    }
    const answer = await this.requests.send(`${servicesUrl}profile/settings/`, {
      headers: bearer(user),
      accept: isProfileAnswer,
    });
    // The lists of a user who has signed out meanwhile are nobody else's business
    if (this.globals.user !== user) return null;
    if (answer.outcome !== 'ok') return dataOr(answer, null) ?? this.getProfileDataFromStorage(asked);

    const { watchlist, indices } = answer.data;
    this.take(asked, {
      enableWatchlist: watchlist.enabled,
      watchlist: instruments(watchlist.watchlist),
      enableIndices: indices.enabled,
      indices: instruments(indices.indices),
    });
    void this.keep();
    return this.globals.profileSettings;
  }

  removeProfileData(): void {
    void this.records.remove(PROFILE);
  }

  private async getProfileDataFromStorage(asked: number): Promise<ProfileSettings | null> {
    const { user } = this.globals;
    const stored = await this.records.get<ProfileSettings>(PROFILE);
    if (!stored || this.globals.user !== user) return null;
    this.take(asked, stored);
    return this.globals.profileSettings;
  }

  private take(asked: number, profile: Edited): void {
    const isNews = ([field]: [string, unknown]) => (this.savedAt[field] ?? 0) < asked;
    Object.assign(this.globals.profileSettings, Object.fromEntries(Object.entries(profile).filter(isNews)));
    this.readFor = this.globals.user;
  }

  /** Switches a list on or off */
  saveWatchlistSetting(type: ListType, enabled: boolean): void {
    this.edit({ [SWITCHES[type]]: enabled }, `profile/${type}status`, `Enabled=${enabled}`);
    void this.keep();
  }

  /** Puts another list in the place of the user's */
  saveWatchlistData(type: ListType, list: readonly ProfileInstrument[]): void {
    const ids = list.map(({ Id }) => Id).join(',') || '""';
    this.edit({ [type]: [...list] }, type, `InstrumentIds=${ids}`);
  }

  /** A list that was never read would come back from the device as an empty one */
  private async keep(): Promise<void> {
    if (this.hasLists) await this.records.set(PROFILE, this.globals.profileSettings);
  }

  private edit(change: Partial<Edited>, path: string, body: string): void {
    const { user, servicesUrl, profileSettings } = this.globals;
    if (!user) return;
    Object.assign(profileSettings, change);
    const [field] = Object.keys(change) as [string];
    const edit = (this.latestEdit[field] = Symbol(field));
    this.savedAt[field] = Infinity;

    this.lastSave = this.lastSave.then(async () => {
      const { outcome } = await this.requests.send(servicesUrl + path, {
        method: 'POST',
        headers: { ...bearer(user), 'Content-Type': 'application/x-www-form-urlencoded' },
        body,
        answer: 'text',
      });
      if (this.latestEdit[field] === edit) this.savedAt[field] = ++this.moment;
      if (this.globals.user !== user) return;
      if (outcome === 'ok') await this.keep();
      else
        void createAlert(
          this.globals,
          this,
          '',
          getPhrase(this.globals, 'sslCertificateNotSecure', 'Settings'),
        );
    });
  }

  /** Each list is introduced once on a device */
  wasIntroduced = async (type: ListType): Promise<boolean> =>
    !!(await this.store.get<boolean>(`__introduction_${type}`));

  saveIntroductionStatus = (type: ListType): Promise<void> => this.store.set(`__introduction_${type}`, true);
}

/** The header of calls for a signed-in user */
export const bearer = ({ access_token }: UserRecord) => ({ Authorization: `Bearer ${access_token}` });

/** A list as the service sends it: there may be none, and what it holds may be padded or incomplete */
export const instruments = (list?: ListedInstrument[] | null): ProfileInstrument[] =>
  Array.isArray(list)
    ? list
        .filter((item?: Partial<ListedInstrument> | null) => item?.Id !== undefined)
        .map((item) => ({ ...item, Ticker: String(item.Ticker ?? '').trim() }))
    : [];
