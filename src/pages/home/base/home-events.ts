import { ApplicationRef, Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import type { PushPayload } from '../../../common/live-references';
import { drawsCharts } from '../../../common/modules';
import { Device } from '../../../device/device';
import { AppConfigService } from '../../../providers/app-config-service';
import { SignedInUser } from '../../../providers/signed-in-user';
import { warmUpCharts } from '../../../widgets/charts/warm-up';
import { AppLinks } from './app-links';
import { BackKey } from './back-key';
import { FirstDownload } from './first-download';
import { FirstRun } from './first-run';
import type { HomeOptions } from './home-options';
import { MenuBackground } from './menu-background';
import { PushRouting } from './push-routing';

/** Milliseconds for a look at the price: most who open a chart read longer, and the others needn't pay for one */
const GLANCE = 3000;

/** What a home does for the application as a whole, once the prices are on their way */
@Injectable({ providedIn: 'root' })
export class HomeEvents {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly application = inject(ApplicationRef);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly backKey = inject(BackKey);
  private readonly firstDownload = inject(FirstDownload);
  private readonly firstRun = inject(FirstRun);
  private readonly links = inject(AppLinks);
  private readonly menuBackground = inject(MenuBackground);
  private readonly pushRouting = inject(PushRouting);
  private readonly user = inject(SignedInUser);
  /** Whoever comes back may be on the way to the next page, or has seen a chart already */
  private wasLeft = false;

  async begin(options: HomeOptions): Promise<void> {
    if (this.device.info.native && !this.device.info.ios) this.backKey.register(options);
    void this.firstRun.offer(options);
    void this.menuBackground.refresh();
    this.registerPush(options);
    // A link may sign in somebody else than the user of the last run
    await this.user.restore();
    this.links.follow();
    const modules = this.globals.configData?.common?.modules ?? {};
    if (Object.keys(modules).some((key) => drawsCharts(key) && this.helper.getPage(key))) void this.warmUp();
  }

  /** Opens what a push message is about */
  openPushMessage = (payload: PushPayload, options: HomeOptions): Promise<void> =>
    this.pushRouting.open(payload, options);

  /** What is left of another language's reports, or the offer to fetch them */
  languageChanged = (): Promise<void> => this.firstDownload.offer();

  /** The home is on screen again */
  entered({ renewsPush }: HomeOptions): Promise<void> {
    this.wasLeft = true;
    if (renewsPush) this.helper.checkPushPermission(true);
    return this.menuBackground.refresh();
  }

  private async warmUp(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, GLANCE));
    if (this.globals.currentModule === 'home' && !this.wasLeft) await warmUpCharts(this.application);
  }

  private registerPush({ push }: HomeOptions): void {
    const { configData, generalSettings } = this.globals;
    const { enabledpushmodules: enabled = [], pushmodules = [] } = configData?.common ?? {};
    if (push === 'never') return;
    if (!this.device.info.native || push !== 'offered' || enabled.length === 0) {
      if (pushmodules.length > 0 || push === 'always') this.helper.callregisterPushNotificationsFunction();
      return;
    }
    if (Object.keys(generalSettings.pushNotifications).length === 0)
      generalSettings.pushNotifications = Object.fromEntries(enabled.map((module) => [module, true]));
    this.config.setGeneralSettingsData();
    // The first start asks for permission. After a refusal only the notification settings ask again.
    this.helper.checkPushPermission(generalSettings.firstRegisterNotification);
  }
}
