import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { AppConfigService } from '../../providers/app-config-service';
import { PageStack } from '../../providers/page-stack';
import { PageHeader } from '../../widgets/page-header/page-header';
import { SwitchList, type Switch } from '../../widgets/setting-rows/switch-list';

/** A switch for each module that sends push messages */
@Component({
  selector: 'page-setting-notifications',
  imports: [IonButton, IonContent, PageHeader, SwitchList],
  templateUrl: './notifications-page.html',
  styleUrl: '../../widgets/setting-rows/settings.scss',
})
export class NotificationsPage {
  static readonly moduleKey = 'notification';

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly config = inject(AppConfigService);
  private readonly pages = inject(PageStack);

  private readonly pushModules = this.globals.configData?.common?.pushmodules ?? [];
  /** Current state of the switches, stored by "Done" */
  private readonly pushState: Record<string, boolean> = {};
  protected hideBtnDone = true;

  constructor() {
    // Switches that are off get an entry too, so that stored and current state can be compared
    for (const module of this.pushModules) this.pushState[module] = this.stored[module] ||= false;
  }

  protected text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  protected get switches(): Switch[] {
    return Object.entries(this.pushState).map(([key, isOn]) => ({
      key,
      label: this.helper.getDisplayModuleName(key),
      isOn,
    }));
  }

  protected onChange(module: string, isOn: boolean): void {
    this.pushState[module] = isOn;
    this.hideBtnDone = JSON.stringify(this.stored) === JSON.stringify(this.pushState);
  }

  protected onCancel(): void {
    void this.pages.pop();
  }

  protected onDone(): void {
    if (!this.globals.isNativeMode) return;
    const isMore = this.pushModules.some((module) => this.pushState[module] && !this.stored[module]);
    Object.assign(this.stored, this.pushState);
    this.config.setGeneralSettingsData();
    this.hideBtnDone = true;
    // A refused permission only matters when messages were switched on
    this.helper.checkPushPermission(!isMore);
    void this.pages.pop();
  }

  private get stored(): Record<string, boolean> {
    return this.globals.generalSettings.pushNotifications;
  }
}
