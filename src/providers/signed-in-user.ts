import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { getExpiresDate } from '../common/helper/sign-in';
import type { UserRecord } from '../common/records';
import { LatestLoad } from '../data/latest-load';
import { Device } from '../device/device';
import { AuthService } from './auth-service';
import { GlobalService } from './global-service';
import { ProfileService } from './profile-service';

/** Signs users in and out, and restores the user of the last run */
@Injectable({ providedIn: 'root' })
export class SignedInUser {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly service = inject(GlobalService);
  private readonly latest = new LatestLoad();

  /**
   * Signs in the user of the last run, unless somebody has signed in or out meanwhile. Loads their lists and
   * logs the visit.
   */
  async restore(): Promise<void> {
    const user = await this.auth.restoreUser();
    if (!user || this.globals.user !== user) return;
    // The company may have switched accounts off since the last run
    if (this.globals.enabledProfile) void this.profile.renew();
    await this.logVisit();
  }

  /**
   * To be called before a sign-in request. Returns whether this sign-in is still the latest one; answers to
   * earlier ones are ignored.
   */
  startSignIn(): () => boolean {
    return this.latest.start();
  }

  isSomebodyElse = ({ userName }: UserRecord): boolean =>
    this.auth.hasLoggedIn() && this.globals.user?.userName.toLowerCase() !== userName.toLowerCase();

  /** Signs in the user of the service's answer, and loads their lists */
  signIn(answer: UserRecord): void {
    // Cancels sign-ins that are still running
    this.latest.start();
    // A provider may answer after somebody else has signed in, whose lists must not reach this user
    if (this.isSomebodyElse(answer)) this.signOut();
    else if (this.auth.hasLoggedIn()) this.auth.logout();
    this.globals.user = { ...answer, expires_date: getExpiresDate(answer.expires_in) };
    this.auth.setUserData();
    void this.profile.getSetingsProfileData();
  }

  /** Signs out and deletes the user's records from the device */
  signOut(): void {
    this.auth.logout();
    this.profile.removeProfileData();
  }

  /** Logs the user's visit at the data service */
  async logVisit(): Promise<void> {
    const UDID = await this.device.info.uniqueId().catch(() => '');
    this.service.accessLog({ UDID, CompanyCode: this.globals.companyCode });
  }
}
