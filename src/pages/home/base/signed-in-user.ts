import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Device } from '../../../device/device';
import { AuthService } from '../../../providers/auth-service';
import { GlobalService } from '../../../providers/global-service';
import { ProfileService } from '../../../providers/profile-service';

/** A user who is signed in: from the last run, or just now through a provider */
@Injectable({ providedIn: 'root' })
export class SignedInUser {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly service = inject(GlobalService);

  async restore(): Promise<void> {
    const user = await this.auth.getUserData();
    if (!user) return;
    this.globals.user = user;
    await this.welcome();
  }

  /** Fetches the profile and tells the service of the visit */
  async welcome(): Promise<void> {
    void this.profile.getSetingsProfileData();
    const UDID = await this.device.info.uniqueId().catch(() => '');
    this.service.accessLog({ UDID, CompanyCode: this.globals.companyCode });
  }
}
