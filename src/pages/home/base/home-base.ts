import { Directive, Injector, inject, type OnInit } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import type { HomeView, PushPayload } from '../../../common/live-references';
import type { ModuleMenuEntry } from '../../../common/records';
import { Device } from '../../../device/device';
import { AppConfigService } from '../../../providers/app-config-service';
import { PageStack } from '../../../providers/page-stack';
import { SideMenu } from '../../../providers/side-menu';
import { StartUp } from '../../../providers/start-up';
import { TickerService } from '../../../services/ticker-service';
import { HomeIndices } from './home-indices';
import { HomeTicker } from './home-ticker';
import { defaultQuickMenu, quickMenu, sideMenuEntries } from './menu-entries';

/** What tells the homes apart; the rest of a start is the same for all of them */
export interface HomeOptions {
  /** Page-table name of the page that shows a calendar event from a push message */
  calendarDetail: 'detail-calendar' | 'detail-calendar25';
  /** Switches the company's push modules on at the first start, and asks whether messages may come */
  offersPush: boolean;
  /** Offers the first download again, or goes on with it, when the user has changed the language */
  offersDownloadByLanguage: boolean;
}

/** Milliseconds for which everything else waits for the first price */
const PATIENCE = 1000;

/** The services that each home has for itself */
export const HOME_SERVICES = [HomeTicker, HomeIndices];

/**
 * What every home does besides its own screen: it finishes the start of the application, handles what concerns the
 * application as a whole, and takes up what the settings pages have changed when it is shown again. The home lies
 * at the bottom of the page stack for the whole run.
 */
@Directive()
export abstract class HomeBase implements HomeView, OnInit {
  protected abstract readonly options: HomeOptions;
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly ticker = inject(HomeTicker);
  protected readonly sideMenu = inject(SideMenu);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly startUp = inject(StartUp);
  private readonly tickerService = inject(TickerService);
  private readonly injector = inject(Injector);
  readonly navCtrl = inject(PageStack);

  modules: ModuleMenuEntry[] = [];
  /** The rest of the screen loads after the prices, or without them where the service is slow */
  protected hasPrices = false;
  private wasLeft = false;

  constructor() {
    this.globals.homepage = this;
  }

  ngOnInit(): void {
    void this.run();
  }

  private async run(): Promise<void> {
    const prices = this.ticker.load(true);
    await this.startUp.wordsReady;
    this.ticker.start();
    this.helper.setConfigForIphoneX();
    this.device.screen.hideSplash();
    this.helper.checkAppStatus();
    await Promise.race([prices, new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
    this.buildMenus();
    this.hasPrices = true;
    // The markets' offsets stand beside the prices' times
    void this.tickerService.getMarketsTimezone().then(() => this.ticker.redraw());
    await (await this.events()).begin(this.options);
  }

  /** Links, keys, messages and first-run screens: in a chunk of their own, for which no price has to wait */
  private async events() {
    const { HomeEvents } = await import('./home-events');
    return this.injector.get(HomeEvents);
  }

  ionViewWillEnter(): void {
    const { globals } = this;
    if (globals.changedLanguage) {
      this.nameModules();
      if (this.options.offersDownloadByLanguage)
        void this.events().then((events) => events.languageChanged());
    }
    if (globals.changedLanguage || globals.changedCurrency) this.ticker.reload();
    else if (globals.changedDecimalSeparator) this.ticker.redraw();
    globals.changedLanguage = globals.changedCurrency = globals.changedDecimalSeparator = false;
    globals.isChangeLayout = globals.goToAccFromHome = false;
  }

  ionViewDidEnter(): void {
    // A quick tap may have opened a module while the home was still coming back
    if (!this.navCtrl.isPushing) this.globals.currentModule = 'home';
    this.globals.activeWatchlistComponent = undefined;
    this.sideMenu.isEnabled = true;
    // What a first look needs is the start's to bring, and on its way
    if (!this.wasLeft) return;
    this.ticker.start();
    this.helper.checkAppStatus();
    if (this.ticker.slides.length === 0) void this.ticker.load();
    void this.events().then((events) => events.entered());
  }

  ionViewDidLeave(): void {
    this.wasLeft = true;
    this.ticker.stop();
    this.sideMenu.isEnabled = false;
  }

  getTickerData(isFirstLoad = false): void {
    void this.ticker.load(isFirstLoad);
  }

  hideLeftMenu(): void {
    this.sideMenu.close();
  }

  onReceiverPushMessage(payload: PushPayload): void {
    void this.events().then((events) => events.openPushMessage(payload, this.options));
  }

  private buildMenus(): void {
    const { globals, helper } = this;
    const entries = sideMenuEntries(globals, helper);
    globals.pushManager = !!globals.configData?.common?.modules?.['pushmanager'];
    globals.generalSettings.quickMenu.defaultOrder = defaultQuickMenu(globals, helper);
    this.modules = quickMenu(globals, helper, entries);
    if (globals.root) globals.root.leftMenuModules = entries;
    this.nameModules();
    this.config.setGeneralSettingsData();
  }

  /** Captions follow the language without building the menus anew */
  private nameModules(): void {
    const { root, configData } = this.globals;
    const keys = [
      ...Object.keys(configData?.common?.modules ?? {}),
      ...(root?.leftMenuModules ?? []).map(({ moduleName }) => moduleName),
    ];
    const names = keys.map((key) => [key, this.helper.getDisplayModuleName(key)]);
    if (root) root.modulesDisplayName = Object.fromEntries(names) as Record<string, string>;
  }
}
