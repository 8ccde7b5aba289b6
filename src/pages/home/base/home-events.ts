import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import type { PushPayload } from '../../../common/live-references';
import { Device } from '../../../device/device';
import { AuthService } from '../../../providers/auth-service';
import { GlobalService } from '../../../providers/global-service';
import { ProfileService } from '../../../providers/profile-service';
import { BackKey } from './back-key';
import { FirstDownload } from './first-download';
import { FirstRun } from './first-run';
import type { HomeOptions } from './home-base';
import { MenuBackground } from './menu-background';
import { PushRouting } from './push-routing';

/** What a home does for the application as a whole, once the prices are on their way */
@Injectable({ providedIn: 'root' })
export class HomeEvents {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly service = inject(GlobalService);
  private readonly backKey = inject(BackKey);
  private readonly firstDownload = inject(FirstDownload);
  private readonly firstRun = inject(FirstRun);
  private readonly menuBackground = inject(MenuBackground);
  private readonly pushRouting = inject(PushRouting);

  /** Opens what a push message is about */
  openPushMessage = (payload: PushPayload, options: HomeOptions): Promise<void> =>
    this.pushRouting.open(payload, options);

  /** What is left of another language's reports, or the offer to fetch them */
  languageChanged = (): Promise<void> => this.firstDownload.offer();

  /** The home is on screen again */
  entered = (): Promise<void> => this.menuBackground.refresh();

  async begin(): Promise<void> {
    if (this.device.info.native && !this.device.info.ios) this.backKey.register();
    void this.firstRun.offer();
    void this.menuBackground.refresh();
    await this.restoreUser();
  }

  private async restoreUser(): Promise<void> {
    const user = await this.auth.getUserData();
    if (!user) return;
    this.globals.user = user;
    void this.profile.getSetingsProfileData();
    await this.logAccess();
  }

  private async logAccess(): Promise<void> {
    const id = await this.device.info.uniqueId().catch(() => '');
    this.service.accessLog({ UDID: id, CompanyCode: this.globals.companyCode });
  }
}
