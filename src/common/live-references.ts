import type { ModuleMenuEntry, PageLoader, ParamsOf } from './records';

/**
 * Interfaces of the live objects that pages reach through `GlobalVars`. They keep the code below the pages
 * from importing a page.
 */

/** The application's one navigation stack */
export interface Navigation {
  /** A page is opening, and further taps open nothing */
  readonly isOpening: boolean;
  /** Opens a page. `module` is its module key; without one the page belongs to the module that opened it. */
  push<P extends object>(page: PageLoader<P>, params?: ParamsOf<P>, module?: string): Promise<void>;
  /** Opens a page that would otherwise be hidden below an open modal */
  pushInSight(page: PageLoader): Promise<void>;
  pop(): Promise<void>;
  /** Shows a page as a modal and resolves when it has closed; undefined when it never opened */
  openModal<P extends object, T = unknown>(
    page: PageLoader<P>,
    params?: ParamsOf<P>,
  ): Promise<Closed<T> | undefined>;
}

/** The result of a closed modal */
export interface Closed<T> {
  data?: T;
}

export interface PopoverLook {
  cssClass: string;
  /** Label for screen readers */
  label: string;
}

/** Opens a popover beside the control that was tapped */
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
  /** All modules of the company, for the side menu; set by the homes */
  leftMenuModules?: ModuleMenuEntry[];
  /** Captions by module key, in the user's language */
  modulesDisplayName?: Record<string, string>;
  /** Finds a page by its name in the page table; null when there is none */
  findPage(name: string): PageLoader | null;
}

/** The functions of a home that the rest of the application uses */
export interface HomeView {
  /** The options that are used outside the homes */
  readonly options: { isUnderStatusBar?: boolean; menu?: { isForPhones?: boolean } };
  navCtrl: Navigation;
  modules: ModuleMenuEntry[];
  getTickerData(isFirstLoad?: boolean): void;
  /** Rebuilds side menu, quick menu and captions, and stores the general settings */
  buildMenus(): void;
  hideLeftMenu(): void;
  /** Opens the content that a push message announces */
  onReceiverPushMessage(payload: PushPayload): Promise<void>;
}

/** The page on screen, if it registers for updates from the rest of the application */
export interface ActivePage {
  moduleName?: string;
  reloadView?(): void;
  /** The page reloads when it is next entered */
  needReloadView?: boolean;
}

/** The data of a push message: the module and the item to open */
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

/** An open menu or viewer that other code can close */
export interface Closable {
  close(): unknown;
}

/** A screen with a sign-in */
export interface SignInScreen {
  /** Called after a sign-in outside the screen has ended, successful or not */
  loginSuccess?(): void;
}
