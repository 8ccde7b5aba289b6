import { Component, ElementRef, afterNextRender, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { GlobalVars } from '../common/global-vars';
import { Helper } from '../helper/helper';
import { getIphoneModel } from '../common/helper/iphone-model';
import type { RootView } from '../common/live-references';
import type {
  BaseData,
  CompanySettings,
  GeneralSettings,
  ModuleMenuEntry,
  PageLoader,
} from '../common/records';
import { Device } from '../device/device';
import { AppConfigService } from '../providers/app-config-service';
import { applyCompanySettings, mergeGeneralSettings } from '../providers/company-settings';
import { PageStack } from '../providers/page-stack';
import { PushManagerService } from '../providers/push-manager-service';
import { SideMenu } from '../providers/side-menu';
import { StartUp } from '../providers/start-up';
import { TickerService } from '../services/ticker-service';
import { setDeviceFlags } from './device-flags';
import { appPages, homeOf, showsPrices } from './page-table';
import { SideMenuPanel } from './side-menu-panel';

/** Milliseconds for which the home waits for its first prices */
const PATIENCE = 150;

/**
 * The root component: reads the configuration, tells phone from tablet, follows the connection, and makes the
 * company's home the bottom of the page stack, with the side menu behind it. The home does the rest of the start.
 */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav, SideMenuPanel],
  templateUrl: './orbesk-app.html',
  styleUrl: './orbesk-app.scss',
  host: { '[class.tablet]': 'globals.isTablet', '(document:keydown.escape)': 'menu.close()' },
})
export class OrbeskApp implements RootView {
  protected readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly startUp = inject(StartUp);
  private readonly inbox = inject(PushManagerService);
  private readonly prices = inject(TickerService);
  protected readonly helper = inject(Helper);
  protected readonly menu = inject(SideMenu);
  readonly nav = inject(PageStack);
  private readonly navHost = viewChild.required(IonNav);
  private readonly navElement = viewChild.required<IonNav, ElementRef<HTMLIonNavElement>>(IonNav, {
    read: ElementRef,
  });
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
      this.nav.attach(this.navHost(), this.navElement().nativeElement);
      this.menu.follow(this.stage().nativeElement);
    });
  }

  findPage = (name: string): PageLoader | null => appPages[name] ?? null;

  async start(): Promise<void> {
    const [base, settings] = [this.config.getBaseData(), this.config.getAppConfigData()];
    void base.then((record) => record && this.startUp.openStores(record.companycode));
    // The home's code gets ready while the user's settings are still being read
    const home = settings.then((record) => homeOf(record?.home?.hometemplatename)());
    const [stored] = await Promise.all([
      this.config.getGeneralSettingsData(),
      this.config.getDefaultSettings(),
    ]);
    this.hasNoData = !this.apply(await base, await settings, stored);
    if (this.hasNoData) return this.device.screen.hideSplash();
    this.startUp.learnWords();
    const hasPrices = showsPrices(this.globals.configData?.home?.hometemplatename);
    const prices = hasPrices && this.startUp.storesReady.then(() => this.prices.beginFirstLoad());
    // With words and prices at hand the home comes up complete; it doesn't wait for a service that is slow
    const isReady = Promise.all([this.startUp.wordsReady, prices]);
    await Promise.race([isReady, new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
    this.rootPage = await home;
  }

  /** False when a file is missing that nothing works without */
  private apply(
    base: BaseData | null,
    settings: CompanySettings | null,
    stored: Partial<GeneralSettings> | null,
  ): boolean {
    if (!base?.companycode || !settings) return false;
    this.globals.baseData = base;
    this.globals.companyCode = base.companycode;
    this.globals.apiKey = base.apikey;
    applyCompanySettings(this.globals, settings);
    if (stored) mergeGeneralSettings(this.globals, stored);
    return true;
  }

  /** Nobody goes back before the home is complete, and the gesture has code of its own to load */
  protected get canSwipeBack(): boolean {
    return this.globals.configData?.home?.usedefaulttemplate === true && this.leftMenuModules !== undefined;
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
    this.device.app.onResume(() => void this.helper.fetchPushMessages());
    document.addEventListener('ionViewDidEnter', () => void this.inbox.refreshInbox(), true);
    // Anybody could read the user's data on a device whose protection is broken
    void this.device.app.isRooted().then(
      (isRooted) => isRooted && this.device.app.exit(),
      () => undefined,
    );
  }

  private connectionChanged(online: boolean): void {
    this.globals.isOnline = online;
    if (!online || this.globals.currentModule !== 'home') return;
    this.globals.homepage?.getTickerData();
    void this.helper.fetchPushMessages();
  }
}
