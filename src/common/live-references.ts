import type { ModuleMenuEntry, PageLoader } from './records';

/**
 * The live objects that pages reach through `GlobalVars`, as small interfaces, so that nothing below
 * the pages imports a page.
 */

/** The application's one navigation stack */
export interface Navigation {
  /** `module`: the key that the page counts as; without one it belongs to the module that opened it */
  push(page: PageLoader, params?: Record<string, unknown>, module?: string): Promise<void>;
  pop(): Promise<void>;
  /** Shows a page as a modal and resolves once it has closed; with nothing when it never opened */
  openModal<T = unknown>(page: PageLoader, params?: Record<string, unknown>): Promise<Closed<T> | undefined>;
}

/** How a modal has closed */
export interface Closed<T> {
  data?: T;
}

export interface PopoverLook {
  cssClass: string;
  /** What a screen reader calls it */
  label: string;
}

/** Opens something small beside what was tapped */
export interface Popovers {
  openPopover(
    component: PageLoader,
    params: Record<string, unknown>,
    anchor: Event | undefined,
    look: PopoverLook,
  ): Promise<void>;
}

/** The root component */
export interface RootView {
  nav: Navigation;
  /** Every module of the company, for the side menu; written by the homes */
  leftMenuModules?: ModuleMenuEntry[];
  /** Module key to caption, in the user's language */
  modulesDisplayName?: Record<string, string>;
  /** Page-table name to page; null when the table has no such row */
  findPage(name: string): PageLoader | null;
}

/** What tells the homes apart; the rest of a start is the same for all of them */
export interface HomeOptions {
  /** Page-table name of the page that shows a calendar event from a push message */
  calendarDetail: 'detail-calendar' | 'detail-calendar25';
  /**
   * When the home registers for messages at its start: "offered" also switches the company's push modules on and asks
   * whether messages may come; "wanted" means only where the company has such modules
   */
  push: 'offered' | 'wanted' | 'always' | 'never';
  /** Registers again whenever the home comes into sight, if messages may come */
  renewsPush?: boolean;
  /** Offers the first download again, or goes on with it, when the user has changed the language */
  offersDownloadByLanguage?: boolean;
  /** Asks for the update once per start when the shop has another version */
  offersUpdate?: boolean;
  /** Beside a notch the status bar lies over the page */
  isUnderStatusBar?: boolean;
  /** At home the back key asks whether to leave, whatever lies above the page */
  keepsOverlays?: boolean;
  prices?: HomePrices;
  menu?: HomeMenu;
}

/** How a home's prices come and read */
export interface HomePrices {
  /** The home has none */
  areMissing?: boolean;
  /** They are fetched, but the home doesn't show them: a new language or currency needs no others */
  areUnseen?: boolean;
  /** Renewed every half minute, whatever the markets do. What an answer leaves out keeps its price. */
  areSteady?: boolean;
  /** As the service sends them, without the company's own currency */
  arePlain?: boolean;
  /** A previous close of 0 is worked out from the change, like a missing one */
  derivesZeroClose?: boolean;
  /** Further instruments of the company's choice, below its own */
  hasExtras?: boolean;
}

/** How a home's list of modules is built */
export interface HomeMenu {
  /** Without groups every module stands for itself */
  isFlat?: boolean;
  /** A later module of a group adds its own items; otherwise it takes the group over */
  addsMembers?: boolean;
  /** Items are called as the company has written them; otherwise by the phrase of that name */
  hasWrittenNames?: boolean;
  /** Tiles go by the flag for phones on tablets too */
  isForPhones?: boolean;
}

/** What every home offers to the rest of the application */
export interface HomeView {
  readonly options: HomeOptions;
  navCtrl: Navigation;
  modules: ModuleMenuEntry[];
  getTickerData(isFirstLoad?: boolean): void;
  /** Makes side menu, quick menu and captions anew, and stores the general settings */
  buildMenus(): void;
  hideLeftMenu(): void;
  /** Opens what a push message is about */
  onReceiverPushMessage(payload: PushPayload): Promise<void>;
}

/** The page on screen, if it wants to hear from the rest of the application */
export interface ActivePage {
  moduleName?: string;
  reloadView?(): void;
  /** The page reloads when it is next entered */
  needReloadView?: boolean;
}

/** What a push message carries: the module and the item to open */
export interface PushPayload {
  module: string;
  MsgId?: number | string;
  Id?: number | string;
  TabId?: string;
  FileName?: string;
  ETag?: string;
  Title?: string;
  Date?: string;
}

/** Something on screen that can be closed from elsewhere */
export interface Closable {
  close(): unknown;
}

/** A screen that a user can sign in on */
export interface SignInScreen {
  /** Called when a sign-in outside the screen has ended, whatever came of it */
  loginSuccess?(): void;
}
