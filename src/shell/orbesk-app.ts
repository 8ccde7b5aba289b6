import { Component, afterNextRender, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { GlobalVars } from '../common/global-vars';
import { Helper } from '../common/helper/helper';
import type { RootView } from '../common/live-references';
import type { ModuleMenuEntry, PageLoader } from '../common/records';
import { Device } from '../device/device';
import { AppConfigService } from '../providers/app-config-service';
import { applyCompanySettings, mergeGeneralSettings } from '../providers/company-settings';
import { PageStack } from '../providers/page-stack';
import { setDeviceFlags } from './device-flags';
import { appPages, homeOf } from './page-table';

/**
 * The root component: reads the configuration, tells phone from tablet, follows the connection, and makes the
 * company's home the bottom of the page stack. The home does the rest of the start.
 */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav],
  templateUrl: './orbesk-app.html',
  styleUrl: './orbesk-app.scss',
})
export class OrbeskApp implements RootView {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly helper = inject(Helper);
  readonly nav = inject(PageStack);
  private readonly navHost = viewChild.required(IonNav);

  rootPage?: Awaited<ReturnType<PageLoader>>;
  /** The company's files can't be read: there is nothing to show but this */
  hasNoData = false;
  isOnline = true;
  enabledProfile = true;
  menuSide: 'left' | 'right' = 'left';
  menuClass = 'sidemenu-';
  leftMenuModules?: ModuleMenuEntry[];
  modulesDisplayName?: Record<string, string>;
  userText?: string;
  settingsText?: string;

  constructor() {
    this.globals.root = this;
    this.prepareDevice();
    void this.start();
    afterNextRender(() => this.nav.attach(this.navHost()));
  }

  findPage = (name: string): PageLoader | null => appPages[name] ?? null;

  async start(): Promise<void> {
    const [base, settings, stored] = await Promise.all([
      this.config.getBaseData(),
      this.config.getAppConfigData(),
      this.config.getGeneralSettingsData(),
      this.config.getDefaultSettings(),
    ]);
    this.hasNoData = !base?.companycode || !settings;
    if (!base?.companycode || !settings) return;

    this.globals.baseData = base;
    this.globals.companyCode = base.companycode;
    this.globals.apiKey = base.apikey;
    applyCompanySettings(this.globals, settings);
    if (stored) mergeGeneralSettings(this.globals, stored);
    else this.config.setGeneralSettingsData();
    this.rootPage = await homeOf(settings.home?.hometemplatename)();
  }

  /** Done before any home exists, so that every home finds the flags set */
  private prepareDevice(): void {
    setDeviceFlags(this.globals, this.device, { width: innerWidth, height: innerHeight });
    this.isOnline = this.globals.isOnline;
    this.device.network.onChange((online) => this.connectionChanged(online));
  }

  private connectionChanged(online: boolean): void {
    this.isOnline = this.globals.isOnline = online;
    this.helper.checkAppStatus();
    if (online && this.globals.currentModule === 'home') this.globals.homepage?.getTickerData();
  }
}
