import { MINUTE } from '../common/durations';
import type {
  ListType,
  ProfileInstrument,
  ProfileSettings,
  ServiceMessage,
  UserRecord,
} from '../common/records';
import { editBetween, withEdit, type ListEdit } from './list-edits';

/** Fields that the user can edit */
export type Edited = Pick<ProfileSettings, 'enableWatchlist' | 'watchlist' | 'enableIndices' | 'indices'>;

export const SWITCHES = { watchlist: 'enableWatchlist', indices: 'enableIndices' } as const;
const LISTS = ['watchlist', 'indices'] as const;
const FIELDS = [...LISTS, ...Object.values(SWITCHES)];

/** Edits that the service hasn't saved yet */
interface Edits extends Partial<Record<ListType, ListEdit>> {
  enableWatchlist?: boolean;
  enableIndices?: boolean;
}

/** Copy on the device, which only its own user gets */
export interface StoredLists extends ProfileSettings {
  userName: string;
  edits: Edits;
}

/** Request that saves one field */
export interface Save {
  field: keyof Edited;
  path: string;
  body: string;
  /** The list that the service has after the request */
  list?: ProfileInstrument[];
}

/** Milliseconds after which screens and a resumed application request the lists again */
const OLD = MINUTE;
/**
 * Milliseconds in which the next edit is saved without requesting the list first. After that, another device
 * may have changed the list, and a save would overwrite the change.
 */
const PAUSE = 2000;

/**
 * The lists of one user: as they are on screen, with the edits that the service hasn't saved yet. The service
 * only takes whole lists. So edits are stored as differences, and applied to the service's latest list before
 * each save. Changes from other devices stay.
 */
export class UserLists {
  /** Whether the lists are loaded, from the device or from the service */
  hasLists = false;
  /** Whether the service has sent them in this run */
  isAnswered = false;
  /** The service has refused the user's token: edits wait for the next sign-in */
  isRefused = false;
  /** Resolves when the device's copy has been read */
  restored: Promise<void> = Promise.resolve();
  /** The request of this sign-in for the lists, while it waits or runs */
  reading?: Promise<ProfileSettings | ServiceMessage | null>;
  /** Whether edits are being sent, or wait for another request of this user */
  isSending = false;
  /** The user's last request */
  last: Promise<unknown> = Promise.resolve();
  private readonly edits: Edits = {};
  /** Time at which each list was last the same here and at the service; undefined when unsure */
  private readonly knownAt: Partial<Record<ListType, number>> = {};

  /** `profile`: the record in the global state, which the screens show */
  constructor(
    public user: UserRecord,
    public profile: ProfileSettings,
  ) {}

  /** The same user has signed in again, and the global state has a new record */
  signIn(user: UserRecord, profile: ProfileSettings): void {
    this.user = user;
    this.profile = Object.assign(profile, this.profile);
    this.isRefused = false;
    this.reading = undefined;
  }

  private isOlderThan = (age: number, type: ListType): boolean =>
    Math.abs(Date.now() - (this.knownAt[type] ?? 0)) > age;

  /** Whether the lists have to be requested before the next save */
  get mustBeRead(): boolean {
    return LISTS.some((type) => this.edits[type] && this.isOlderThan(PAUSE, type));
  }

  get isOutdated(): boolean {
    return LISTS.some((type) => this.isOlderThan(OLD, type));
  }

  /** Users may type their address in other capitals the next time */
  isOf = (userName?: string): boolean => userName?.toLowerCase() === this.user.userName.toLowerCase();

  /** Loads the device's copy with its unsaved edits. False for another user's copy or a damaged one. */
  restore({ userName, edits, ...profile }: StoredLists): boolean {
    const isWhole = LISTS.every((type) => Array.isArray(profile[type]));
    if (!this.isOf(userName) || !isWhole) return false;
    // On a slow device the user may have edited a field before the copy is read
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

  /** Applies the service's answer. Unsaved edits stay. */
  applyAnswer(answer: Edited): void {
    for (const type of LISTS) {
      const enabled = SWITCHES[type];
      this.profile[enabled] = this.edits[enabled] ?? answer[enabled];
      this.applyList(type, answer[type]);
    }
    this.hasLists = this.isAnswered = true;
  }

  /** Applies the service's version of one list */
  applyList(type: ListType, list: readonly ProfileInstrument[]): void {
    const edit = this.edits[type];
    this.profile[type] = edit ? withEdit(list, edit) : [...list];
    this.knownAt[type] = Date.now();
  }

  setEnabled(type: ListType, enabled: boolean): void {
    this.profile[SWITCHES[type]] = this.edits[SWITCHES[type]] = enabled;
  }

  /**
   * Applies the difference between `before` and `after` to the current list, so that entries added since
   * `before` stay. False when the list was never loaded: the save would replace the service's list.
   */
  change(type: ListType, before: readonly ProfileInstrument[], after: readonly ProfileInstrument[]): boolean {
    const change = editBetween(before, after);
    if (!change || !(this.hasLists || this.knownAt[type])) return false;
    const current = this.profile[type];
    this.profile[type] = withEdit(current, change);
    this.edits[type] = editBetween(current, this.profile[type], this.edits[type]);
    return true;
  }

  /** The next request to send */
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

  /**
   * To be called when the service has answered a save. False when the user has edited the field again
   * meanwhile.
   */
  endSave({ field, body, list }: Save, isTaken: boolean): boolean {
    if (isTaken && list && (field === 'watchlist' || field === 'indices')) {
      this.knownAt[field] = Date.now();
      // Saved edits are removed, or they would be applied again to a list that another device has changed
      this.edits[field] = editBetween(list, this.profile[field]);
      return !this.edits[field];
    }
    if (this.saveOf(field).body !== body) return false;
    this.edits[field] = undefined;
    return true;
  }

  /** After a failed save, the lists at the service are unknown, or lack what it has refused */
  invalidate(): void {
    for (const type of LISTS) this.knownAt[type] = undefined;
  }
}
