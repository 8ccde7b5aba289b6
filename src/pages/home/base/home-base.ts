import { Directive, Injector, inject, type OnInit } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import type { HomeView, PushPayload } from '../../../common/live-references';
import type { ModuleMenuEntry } from '../../../common/records';
import { painted } from '../../../common/painted';
import { SettingsWatch } from '../../../common/settings-watch';
import { Device } from '../../../device/device';
import { AppConfigService } from '../../../providers/app-config-service';
import { PageStack } from '../../../providers/page-stack';
import { PushManagerService } from '../../../providers/push-manager-service';
import { SideMenu } from '../../../providers/side-menu';
import { StartUp } from '../../../providers/start-up';
import { HomeIndices } from './home-indices';
import type { HomeOptions } from './home-options';
import { HomeTicker } from './home-ticker';
import { defaultQuickMenu, quickMenu, sideMenuEntries } from './menu-entries';

/** Milliseconds that the rest of the home waits for the first prices */
const MAX_PRICE_WAIT = 1000;

/** Services of which each home has its own instances */
export const HOME_SERVICES = [HomeTicker, HomeIndices];

/**
 * Common base of all homes. It finishes the app's start, handles events of the whole app (links, push
 * messages, the back key), and applies changed settings when the home is shown again. The home stays at the
 * bottom of the page stack.
 */
@Directive()
export abstract class HomeBase implements HomeView, OnInit {
  static readonly moduleKey = 'home';

  abstract readonly options: HomeOptions;
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly ticker = inject(HomeTicker);
  protected readonly sideMenu = inject(SideMenu);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly startUp = inject(StartUp);
  private readonly inbox = inject(PushManagerService);
  private readonly injector = inject(Injector);
  readonly navCtrl = inject(PageStack);

  modules: ModuleMenuEntry[] = [];
  /** True once the prices are shown or late: then the rest of the screen loads */
  protected hasPrices = false;
  private readonly settings = new SettingsWatch(this.globals);
  private wasLeft = false;

  constructor() {
    this.globals.homepage = this;
  }

  ngOnInit(): void {
    void this.run();
  }

  private async run(): Promise<void> {
    this.ticker.options = this.options.prices ?? {};
    const prices = this.ticker.load(true);
    await this.startUp.wordsReady;
    // Takes the initial settings as the baseline, so that they don't count as changes
    this.settings.changes();
    this.ticker.start();
    this.device.app.onResume(() => this.ticker.refreshIfOutdated());
    this.device.screen.hideSplash();
    await Promise.race([prices, new Promise((resolve) => setTimeout(resolve, MAX_PRICE_WAIT))]);
    await painted();
    this.buildMenus();
    this.hasPrices = true;
    void this.inbox.refreshInbox();
    void this.ticker.renewOffsets();
    await (await this.events()).begin(this.options);
  }

  /** Links, back key, push messages and start-up dialogs load in a chunk of their own, after the prices */
  private async events() {
    const { HomeEvents } = await import('./home-events');
    return this.injector.get(HomeEvents);
  }

  ionViewWillEnter(): void {
    // At the first display the start loads everything, in a language that a slow phone may tell just now
    if (!this.wasLeft) return;
    const { language, currency, separators } = this.settings.changes();
    if (language) {
      this.buildMenus();
      if (this.options.offersDownloadByLanguage)
        void this.events().then((events) => events.languageChanged());
    }
    if (language || currency) this.ticker.reload();
    else if (separators) this.ticker.redraw();
    this.globals.goToAccFromHome = false;
  }

  ionViewDidEnter(): void {
    this.sideMenu.isEnabled = true;
    if (!this.wasLeft) return;
    this.ticker.start();
    this.ticker.refreshIfOutdated();
    void this.events().then((events) => events.entered(this.options));
  }

  ionViewDidLeave(): void {
    this.wasLeft = true;
    this.ticker.stop();
    this.sideMenu.isEnabled = false;
  }

  protected get companyName(): string {
    return this.helper.getCompanyName();
  }

  getTickerData(isFirstLoad = false): void {
    this.ticker.loadOnce(isFirstLoad);
    void this.ticker.renewOffsets(true);
  }

  hideLeftMenu(): void {
    this.sideMenu.close();
  }

  async onReceiverPushMessage(payload: PushPayload): Promise<void> {
    await (await this.events()).openPushMessage(payload, this.options);
  }

  /** Call this again after a change of the language or the quick menu */
  buildMenus(): void {
    const { globals, helper } = this;
    const modules = globals.configData?.common?.modules ?? {};
    const entries = sideMenuEntries(globals, this.options.menu);
    globals.pushManager = !!modules['pushmanager'];
    globals.generalSettings.quickMenu.defaultOrder = defaultQuickMenu(globals, this.options.menu);
    this.modules = quickMenu(globals, entries);
    if (globals.root) globals.root.leftMenuModules = entries;
    const keys = [...Object.keys(modules), ...entries.map(({ moduleName }) => moduleName)];
    const names = keys.map((key) => [key, helper.getDisplayModuleName(key)]);
    if (globals.root) globals.root.modulesDisplayName = Object.fromEntries(names) as Record<string, string>;
    this.config.setGeneralSettingsData();
  }
}
