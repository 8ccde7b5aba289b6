import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { getExpiresDate } from '../common/helper/sign-in';
import type { UserRecord } from '../common/records';
import { LatestLoad } from '../data/latest-load';
import { Device } from '../device/device';
import { AuthService } from './auth-service';
import { GlobalService } from './global-service';
import { ProfileService } from './profile-service';

/** A user who is signed in: from the last run, or just now */
@Injectable({ providedIn: 'root' })
export class SignedInUser {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly service = inject(GlobalService);
  private readonly latest = new LatestLoad();

  /** Loads the lists of the last run's user and logs the visit, unless another sign-in or a sign-out came first */
  async restore(): Promise<void> {
    const user = await this.auth.restoreUser();
    if (!user || this.globals.user !== user) return;
    void this.profile.renew();
    await this.logVisit();
  }

  /**
   * To be called before a sign-in is sent. The last one counts: an answer that is no longer current signs nobody in,
   * and has nothing to say.
   */
  startSignIn(): () => boolean {
    return this.latest.start();
  }

  isSomebodyElse = ({ userName }: UserRecord): boolean =>
    this.auth.hasLoggedIn() && this.globals.user?.userName !== userName;

  /** Makes the data service's answer to a sign-in the user, and fetches what is theirs */
  signIn(answer: UserRecord): void {
    // Others that are still on their way come from before
    this.latest.start();
    // A provider's answer may come after somebody else has signed in, whose lists are not this user's
    if (this.isSomebodyElse(answer)) this.signOut();
    else if (this.auth.hasLoggedIn()) this.auth.logout();
    this.globals.user = { ...answer, expires_date: getExpiresDate(answer.expires_in) };
    this.auth.setUserData();
    void this.profile.getSetingsProfileData();
  }

  /** Nothing of the user stays on the device */
  signOut(): void {
    this.auth.logout();
    this.profile.removeProfileData();
  }

  /** Tells the service that the user is here */
  async logVisit(): Promise<void> {
    const UDID = await this.device.info.uniqueId().catch(() => '');
    this.service.accessLog({ UDID, CompanyCode: this.globals.companyCode });
  }
}
