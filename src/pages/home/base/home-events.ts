import { ApplicationRef, Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import type { PushPayload } from '../../../common/live-references';
import { drawsCharts } from '../../../common/modules';
import { Device } from '../../../device/device';
import { AppConfigService } from '../../../providers/app-config-service';
import { Connection } from '../../../providers/connection';
import { SignedInUser } from '../../../providers/signed-in-user';
import { warmUpCharts } from '../../../widgets/charts/warm-up';
import { AppLinks } from './app-links';
import { BackKey } from './back-key';
import { FirstDownload } from './first-download';
import { FirstRun } from './first-run';
import type { HomeOptions } from './home-options';
import { MenuBackground } from './menu-background';
import { PushRouting } from './push-routing';

/**
 * Milliseconds on the home before the chart library is warmed up. Users who only glance at the price don't
 * need it.
 */
const WARM_UP_DELAY = 3000;

/** Handles events of the whole app, once the prices are being loaded */
@Injectable({ providedIn: 'root' })
export class HomeEvents {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly application = inject(ApplicationRef);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly connection = inject(Connection);
  private readonly backKey = inject(BackKey);
  private readonly firstDownload = inject(FirstDownload);
  private readonly firstRun = inject(FirstRun);
  private readonly links = inject(AppLinks);
  private readonly menuBackground = inject(MenuBackground);
  private readonly pushRouting = inject(PushRouting);
  private readonly user = inject(SignedInUser);
  /**
   * After a return to the home there is no warm-up: the user may be on the way to the next page, or has seen
   * a chart
   */
  private wasLeft = false;

  async begin(options: HomeOptions): Promise<void> {
    if (this.device.info.native && !this.device.info.ios) this.backKey.register(options);
    this.connection.onReturn(() => this.refreshHome());
    void this.firstRun.offer(options);
    void this.menuBackground.refresh();
    this.registerPush(options);
    // Restores the last user first, since a link may sign in another one
    await this.user.restore();
    this.links.follow();
    const modules = this.globals.configData?.common?.modules ?? {};
    if (Object.keys(modules).some((key) => drawsCharts(key) && this.helper.getPage(key))) void this.warmUp();
  }

  /** Opens the page for a push message */
  openPushMessage = (payload: PushPayload, options: HomeOptions): Promise<void> =>
    this.pushRouting.open(payload, options);

  /** Offers or continues the download of the reports in the new language */
  languageChanged = (): Promise<void> => this.firstDownload.offer();

  /** Called when the home is shown again */
  entered({ renewsPush }: HomeOptions): Promise<void> {
    this.wasLeft = true;
    if (renewsPush) this.helper.checkPushPermission(true);
    return this.menuBackground.refresh();
  }

  private refreshHome(): void {
    if (document.hidden || this.globals.currentModule !== 'home') return;
    this.globals.homepage?.getTickerData();
    void this.helper.fetchPushMessages();
  }

  private async warmUp(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, WARM_UP_DELAY));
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
