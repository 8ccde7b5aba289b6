import { Injectable, inject } from '@angular/core';
import { HOUR } from '../common/durations';
import { GlobalVars } from '../common/global-vars';
import { closeUserDialogs } from '../common/helper/dialogs';
import type { UserRecord } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { UserRecords } from '../data/user-records';
import { cacheKeys, userKeys } from '../data/stored-keys';

/** The signed-in user, held in `user` of the global state and on the device */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly globals = inject(GlobalVars);
  private readonly records = inject(UserRecords);
  private readonly store = inject(KeyValueStore);
  private usedSignIn?: number;
  private restoring?: Promise<UserRecord | null>;

  hasLoggedIn(): boolean {
    return !!this.globals.user?.userName;
  }

  /** The name to show; for a signed-in user only */
  getUserName(): string {
    const { firstName, lastName, userName = '' } = this.globals.user ?? {};
    return firstName || lastName ? `${firstName ?? ''} ${lastName ?? ''}` : userName;
  }

  /**
   * Signs in the user of the last run. Null when there was none, or after another sign-in. Further calls
   * return the same result.
   */
  restoreUser(): Promise<UserRecord | null> {
    this.restoring ??= this.getUserData().then((user) => {
      if (!user || this.hasLoggedIn()) return null;
      return (this.globals.user = user);
    });
    return this.restoring;
  }

  /** The user of the last run; null when nobody was signed in */
  getUserData(): Promise<UserRecord | null> {
    return this.records.get<UserRecord>(userKeys.user);
  }

  setUserData(): void {
    if (!this.globals.user) return;
    void this.records.set(userKeys.user, this.globals.user);
    this.store.markUsed();
  }

  /**
   * Signs out, and takes the lists off the screen. Their copy on the device waits for the same user's next
   * sign-in, unless `removeProfileData` deletes it.
   */
  logout(): void {
    this.globals.user = undefined;
    closeUserDialogs();
    void this.records.remove(userKeys.user);
    this.globals.profileSettings = {
      enableWatchlist: false,
      watchlist: [],
      enableIndices: false,
      indices: [],
      emailAlert: 0,
    };
  }

  /** To be called before a provider's sign-in page opens outside the application */
  markSignInStarted(): Promise<void> {
    return this.store.set(cacheKeys.startedSignIn, Date.now());
  }

  /**
   * Whether the user has started a provider's sign-in within the last hour, which no link has ended yet.
   * Other applications can send such links too. Without this check, a link could sign the user in to a
   * stranger's account.
   */
  async takeStartedSignIn(): Promise<boolean> {
    const started = await this.store.get<number>(cacheKeys.startedSignIn);
    // A link may arrive twice at the same moment, after a double tap for example
    if (!started || started === this.usedSignIn) return false;
    this.usedSignIn = started;
    await this.store.remove(cacheKeys.startedSignIn);
    const age = Date.now() - started;
    // The age is negative after the clock was set back
    return age >= 0 && age < HOUR;
  }
}
