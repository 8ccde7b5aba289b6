import type { ListType, ProfileInstrument, ProfileSettings, UserRecord } from '../common/records';
import { editBetween, withEdit, type ListEdit } from './list-edits';

/** What the user edits */
export type Edited = Pick<ProfileSettings, 'enableWatchlist' | 'watchlist' | 'enableIndices' | 'indices'>;

export const SWITCHES = { watchlist: 'enableWatchlist', indices: 'enableIndices' } as const;
const LISTS = ['watchlist', 'indices'] as const;
const FIELDS = [...LISTS, ...Object.values(SWITCHES)];

/** What the service hasn't taken yet */
interface Edits extends Partial<Record<ListType, ListEdit>> {
  enableWatchlist?: boolean;
  enableIndices?: boolean;
}

/** The device's copy. It serves its user only. */
export interface StoredLists extends ProfileSettings {
  userName: string;
  edits: Edits;
}

/** One field as it goes to the service */
export interface Save {
  field: keyof Edited;
  path: string;
  body: string;
  /** What the service has once it has taken it */
  list?: ProfileInstrument[];
}

/** Milliseconds after which screens and a phone that wakes up ask for the lists again */
const OLD = 60_000;
/**
 * Milliseconds in which one edit follows the other without reading the list in between. After a pause another device may
 * have changed it, and a save replaces the whole list.
 */
const PAUSE = 2000;

/**
 * The lists of one user, from a sign-in to the next: as they are on screen, and what of them the service hasn't taken
 * yet. The service takes whole lists only. So that nothing is lost that was changed on another device, what was added
 * and removed here is kept as such, and done to the list that the service has by then.
 */
export class UserLists {
  /** Whether they are this user's, by the device or by the service, and not the empty ones from before */
  hasLists = false;
  /** Whether the service has told them in this run */
  isAnswered = false;
  /** The service has refused the user's token: edits wait for the next sign-in */
  isRefused = false;
  /** Whether saves are under way, or waiting for another user's */
  isSaving = false;
  private readonly edits: Edits = {};
  /** When the service had each list as it is here; nothing while that is in doubt */
  private readonly knownAt: Partial<Record<ListType, number>> = {};
  /** When each field's last save has ended, on the clock that counts requests */
  private readonly savedAt: Partial<Record<keyof Edited, number>> = {};

  /** `profile`: that of the global state, for as long as the user is signed in */
  constructor(
    readonly user: UserRecord,
    readonly profile: ProfileSettings,
  ) {}

  private isOlderThan = (age: number, type: ListType): boolean =>
    Math.abs(Date.now() - (this.knownAt[type] ?? 0)) > age;

  /** Whether the service has to be asked before a list is replaced there */
  get mustBeRead(): boolean {
    return LISTS.some((type) => this.edits[type] && this.isOlderThan(PAUSE, type));
  }

  get isOutdated(): boolean {
    return LISTS.some((type) => this.isOlderThan(OLD, type));
  }

  /** The device's copy, with what was not saved in the last run. Others' is refused, and a damaged one. */
  restore({ userName, edits, ...profile }: StoredLists): boolean {
    const isWhole = LISTS.every((type) => Array.isArray(profile[type]));
    if (userName !== this.user.userName || !isWhole) return false;
    // A slow device may tell it after the first edit, which it doesn't know
    const edited = FIELDS.filter((field) => this.edits[field] !== undefined);
    const own = Object.fromEntries(edited.map((field) => [field, this.profile[field]]));
    Object.assign(this.profile, profile, own);
    Object.assign(this.edits, { ...edits, ...this.edits });
    this.hasLists = true;
    return true;
  }

  get stored(): StoredLists {
    return { ...this.profile, userName: this.user.userName, edits: this.edits };
  }

  /** What the service has said. Edits stay, and win over what was asked for before they were saved. */
  take(asked: number, answer: Edited): void {
    const isNews = (field: keyof Edited) => (this.savedAt[field] ?? 0) < asked;
    for (const type of LISTS) {
      const enabled = SWITCHES[type];
      if (isNews(enabled)) this.profile[enabled] = this.edits[enabled] ?? answer[enabled];
      if (isNews(type)) this.learn(type, answer[type]);
    }
    this.hasLists = this.isAnswered = true;
  }

  /** What the service has said of one list */
  learn(type: ListType, list: readonly ProfileInstrument[]): void {
    const edit = this.edits[type];
    this.profile[type] = edit ? withEdit(list, edit) : [...list];
    this.knownAt[type] = Date.now();
  }

  turn(type: ListType, enabled: boolean): void {
    this.profile[SWITCHES[type]] = this.edits[SWITCHES[type]] = enabled;
  }

  /**
   * Does to a list what leads from `before` to `after`, and leaves alone what has come to it since `before`. Refuses
   * when the list was never read: it would replace the one that the service has.
   */
  change(type: ListType, before: readonly ProfileInstrument[], after: readonly ProfileInstrument[]): boolean {
    const change = editBetween(before, after);
    if (!change || !(this.hasLists || this.knownAt[type])) return false;
    const current = this.profile[type];
    this.profile[type] = withEdit(current, change);
    this.edits[type] = editBetween(current, this.profile[type], this.edits[type]);
    return true;
  }

  /** What is to be saved first */
  get next(): Save | undefined {
    const field = FIELDS.find((one) => this.edits[one] !== undefined);
    return field && this.saveOf(field);
  }

  private saveOf(field: keyof Edited): Save {
    if (field === 'watchlist' || field === 'indices') {
      const list = this.profile[field];
      const ids = list.map(({ Id }) => Id).join(',') || '""';
      return { field, path: field, body: `InstrumentIds=${ids}`, list };
    }
    const type = field === SWITCHES.watchlist ? 'watchlist' : 'indices';
    return { field, path: `profile/${type}status`, body: `Enabled=${this.profile[field]}` };
  }

  /** The service has answered a save. False when the user has gone on meanwhile, so that there is a next one. */
  endSave({ field, body, list }: Save, moment: number, isTaken: boolean): boolean {
    this.savedAt[field] = moment;
    if (isTaken && list && (field === 'watchlist' || field === 'indices')) {
      this.knownAt[field] = Date.now();
      // What it has taken isn't done again to a list that another device may have changed by then
      this.edits[field] = editBetween(list, this.profile[field]);
      return !this.edits[field];
    }
    if (this.saveOf(field).body !== body) return false;
    this.edits[field] = undefined;
    return true;
  }

  /** Nobody knows whether the last save has arrived, nor what else happens to the lists until the next one */
  doubt(): void {
    for (const type of LISTS) this.knownAt[type] = undefined;
  }
}
