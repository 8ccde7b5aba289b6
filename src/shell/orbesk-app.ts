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

/** Milliseconds that the home waits for texts and first prices */
const MAX_PRICE_WAIT = 150;

/**
 * Root component. It loads the configuration, sets the device flags, follows the connection, and opens the
 * company's home as the first page, with the side menu behind it. The home completes the start.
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
  /** True when the company's files can't be read; the app then shows only an error message */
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
    // Loads the home's code while the user's settings are still being read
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
    // Shows the home with texts and prices if they arrive in time, else without waiting for a slow service
    const isReady = Promise.all([this.startUp.wordsReady, prices]);
    await Promise.race([isReady, new Promise((resolve) => setTimeout(resolve, MAX_PRICE_WAIT))]);
    this.rootPage = await home;
  }

  /** False when a required file is missing */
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

  /** Off until the home is complete, since the gesture loads code of its own */
  protected get canSwipeBack(): boolean {
    return this.globals.configData?.home?.usedefaulttemplate === true && this.leftMenuModules !== undefined;
  }

  /** The class contains the picture's name, so that a company's style sheet can adapt the menu to it */
  protected get menuClass(): string {
    return `sidemenu-${this.globals.generalSettings.menuImage.name} swipeMenu`;
  }

  /** Runs before the home is created, which reads these flags */
  private prepareDevice(): void {
    // A tablet's app may start in a small window beside another one
    const size = this.device.info.tablet ? screen : { width: innerWidth, height: innerHeight };
    setDeviceFlags(this.globals, this.device, size);
    if (getIphoneModel(this.device.info) === 'iphonex') document.body.classList.add('iphonex');
    this.device.network.onChange((isOnline) => (this.globals.isOnline = isOnline));
    // At the start the home requests the messages, once its language and prices are there
    const whenStarted = (request: () => Promise<unknown>) => () => this.leftMenuModules && void request();
    this.device.app.onResume(whenStarted(this.helper.fetchPushMessages));
    document.addEventListener(
      'ionViewDidEnter',
      whenStarted(() => this.inbox.refreshInbox()),
      true,
    );
    // Closes the app on a rooted device, where other apps could read the user's data
    void this.device.app.isRooted().then(
      (isRooted) => isRooted && this.device.app.exit(),
      () => undefined,
    );
  }
}
