import type { ModuleMenuEntry, PageLoader, ParamsOf } from './records';

/**
 * The live objects that pages reach through `GlobalVars`, as small interfaces, so that nothing below
 * the pages imports a page.
 */

/** The application's one navigation stack */
export interface Navigation {
  /** A page is on its way, and a tap on anything else opens nothing */
  readonly isOpening: boolean;
  /** `module`: the key that the page counts as; without one it belongs to the module that opened it */
  push<P extends object>(page: PageLoader<P>, params?: ParamsOf<P>, module?: string): Promise<void>;
  /** The same for a page that would otherwise open unseen, below a modal */
  pushInSight(page: PageLoader): Promise<void>;
  pop(): Promise<void>;
  /** Shows a page as a modal and resolves once it has closed; with nothing when it never opened */
  openModal<P extends object, T = unknown>(
    page: PageLoader<P>,
    params?: ParamsOf<P>,
  ): Promise<Closed<T> | undefined>;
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
  openPopover<P extends object>(
    component: PageLoader<P>,
    params: ParamsOf<P>,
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

/** What every home offers to the rest of the application */
export interface HomeView {
  /** The others concern the homes alone */
  readonly options: { isUnderStatusBar?: boolean };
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
