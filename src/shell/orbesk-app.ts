import { Component, ElementRef, afterNextRender, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { GlobalVars } from '../common/global-vars';
import { Helper } from '../common/helper/helper';
import { getIphoneModel } from '../common/helper/iphone-model';
import type { RootView } from '../common/live-references';
import type { ModuleMenuEntry, PageLoader } from '../common/records';
import { Device } from '../device/device';
import { AppConfigService } from '../providers/app-config-service';
import { applyCompanySettings, mergeGeneralSettings } from '../providers/company-settings';
import { PageStack } from '../providers/page-stack';
import { PushManagerService } from '../providers/push-manager-service';
import { SideMenu } from '../providers/side-menu';
import { StartUp } from '../providers/start-up';
import { setDeviceFlags } from './device-flags';
import { appPages, homeOf } from './page-table';
import { SideMenuPanel } from './side-menu-panel';

/**
 * The root component: reads the configuration, tells phone from tablet, follows the connection, and makes the
 * company's home the bottom of the page stack, with the side menu behind it. The home does the rest of the start.
 */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav, SideMenuPanel],
  templateUrl: './orbesk-app.html',
  styleUrl: './orbesk-app.scss',
  host: { '[class.tablet]': 'globals.isTablet' },
})
export class OrbeskApp implements RootView {
  protected readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly startUp = inject(StartUp);
  private readonly pushMessages = inject(PushManagerService);
  protected readonly helper = inject(Helper);
  protected readonly menu = inject(SideMenu);
  readonly nav = inject(PageStack);
  private readonly navHost = viewChild.required(IonNav);
  private readonly stage = viewChild.required<ElementRef<HTMLElement>>('stage');

  rootPage?: Awaited<ReturnType<PageLoader>>;
  /** The company's files can't be read: there is nothing to show but this */
  hasNoData = false;
  leftMenuModules?: ModuleMenuEntry[];
  modulesDisplayName?: Record<string, string>;

  constructor() {
    this.globals.root = this;
    this.prepareDevice();
    void this.start();
    afterNextRender(() => {
      this.nav.attach(this.navHost());
      this.menu.follow(this.stage().nativeElement);
    });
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
    this.startUp.begin();
    this.rootPage = await homeOf(settings.home?.hometemplatename)();
  }

  protected get usesDefaultTemplate(): boolean {
    return this.globals.configData?.home?.usedefaulttemplate === true;
  }

  /** Homes with a menu of their own do without it */
  protected get hasSideMenu(): boolean {
    const { configData } = this.globals;
    return !!configData && (!Object.keys(configData.home ?? {}).length || this.usesDefaultTemplate);
  }

  /** A company's style sheet may dress the menu by its picture */
  protected get menuClass(): string {
    return `sidemenu-${this.globals.generalSettings.menuImage.name} swipeMenu`;
  }

  /** Done before any home exists, so that every home finds the flags set */
  private prepareDevice(): void {
    setDeviceFlags(this.globals, this.device, { width: innerWidth, height: innerHeight });
    if (getIphoneModel(this.device.info) === 'iphonex') document.body.classList.add('iphonex');
    this.device.network.onChange((online) => this.connectionChanged(online));
    this.device.app.onResume(() => void this.resumed());
    // Anybody could read the user's data on a device whose protection is broken
    void this.device.app.isRooted().then(
      (isRooted) => isRooted && this.device.app.exit(),
      () => undefined,
    );
  }

  private connectionChanged(online: boolean): void {
    this.globals.isOnline = online;
    this.helper.showConnection();
    if (!online || this.globals.currentModule !== 'home') return;
    this.globals.homepage?.getTickerData();
    void this.helper.fetchPushMessages();
  }

  /** Messages that came meanwhile show at once in the inbox, if that is what the user left open */
  private async resumed(): Promise<void> {
    await this.helper.fetchPushMessages();
    const { activePage } = this.globals;
    if (activePage?.moduleName === 'pushmanager') activePage.reloadView?.();
  }
}
