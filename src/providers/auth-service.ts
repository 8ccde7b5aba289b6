import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { UserRecord } from '../common/records';
import { UserRecords } from '../data/user-records';

const USER = 'user';

/** The signed-in user, held in `user` of the global state and on the device */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly globals = inject(GlobalVars);
  private readonly records = inject(UserRecords);

  hasLoggedIn(): boolean {
    return !!this.globals.user?.userName;
  }

  /** The name to show; for a signed-in user only */
  getUserName(): string {
    const { firstName, lastName, userName = '' } = this.globals.user ?? {};
    return firstName || lastName ? `${firstName ?? ''} ${lastName ?? ''}` : userName;
  }

  /** The user of the last run; null when nobody was signed in */
  getUserData(): Promise<UserRecord | null> {
    return this.records.get<UserRecord>(USER);
  }

  setUserData(): void {
    if (this.globals.user) void this.records.set(USER, this.globals.user);
  }
}
