import { Injectable, NgZone, inject } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { GlobalVars } from '../common/global-vars';
import { closeDialogs, hideAllLoading } from '../common/helper/dialogs';
import { closeMenus } from '../common/helper/sharing';
import type { Closed, Navigation, PopoverLook, Popovers } from '../common/live-references';
import type { PageLoader, ParamsOf } from '../common/records';
import { Device } from '../device/device';
import { ModuleKeys } from './module-keys';
import { PageFocus } from './page-focus';
import { ignoreSecondTaps } from './second-tap';
import { SystemBars } from './system-bars';

export interface ModalLook {
  /** Name for screen readers */
  label?: string;
  cssClass?: string;
  /** Whether a tap beside the modal closes it */
  backdropDismiss?: boolean;
  /** Whether pages that are opened from the modal appear within it */
  hasStack?: boolean;
  /** For modals that fill the screen: Android's back key closes the modal and leaves the page below open */
  closesAlone?: boolean;
}

/** Static fields of a page class: how the page opens, whichever caller opens it */
export interface PageClass {
  /** Fixed module key, whatever the caller says */
  moduleKey?: string;
  /** Look of pages that only open as modals */
  modalLook?(globals: GlobalVars): ModalLook;
}

/** A navigation stack: the application's own, or that of a modal */
interface Level {
  nav?: IonNav;
  navElement?: HTMLIonNavElement;
  modal?: HTMLIonModalElement;
  closesAlone?: boolean;
  /** The stack's visible page */
  page?: Element;
  /** The page that takes taps, until "Back" is tapped there */
  pageInPlace?: Element;
}

/** Milliseconds after which a new page has slid into place, and no second click of a double tap follows */
const IN_PLACE = 350;

/**
 * The application's navigation: a stack of pages, and the modals above it. Pages are pushed by their loader.
 * Parameters are set as `input()` fields before `ngOnInit`.
 */
@Injectable({ providedIn: 'root' })
export class PageStack implements Navigation, Popovers {
  private readonly globals = inject(GlobalVars);
  private readonly moduleKeys = inject(ModuleKeys);
  private readonly pageFocus = inject(PageFocus);
  private readonly systemBars = inject(SystemBars);
  private readonly links = inject(Device).links;
  private readonly modalController = inject(ModalController);
  private readonly popoverController = inject(PopoverController);
  private readonly zone = inject(NgZone);

  private readonly levels: [Level, ...Level[]] = [{}];
  private pushing?: Promise<unknown>;
  /** While a page is opening: the page from which it was opened, and the page that was tapped since */
  private choiceMadeOn?: Element;
  private tappedPage?: Element | null;
  private popping?: Promise<void>;
  /** Modals and popovers that are opening */
  private readonly opening = new Map<PageLoader, Promise<unknown>>();
  private readonly loaded = new WeakMap<PageLoader, PageClass & Awaited<ReturnType<PageLoader>>>();
  private readonly steps = new Map<Element, () => boolean>();

  constructor() {
    this.zone.runOutsideAngular(() => {
      ignoreSecondTaps();
      // In the capture phase, to run before the page's own handlers
      const listen = (event: string, handler: (target: Element) => void) =>
        document.addEventListener(event, ({ target }) => handler(target as Element), true);
      listen('click', (target) => (this.tappedPage = this.pushing && target.closest('.ion-page')));
      // Popovers raise these events too, but the page below stays the visible one
      const listenToPages = (event: string, handler: (page: Element) => void) =>
        listen(event, (target) => target.matches('.ion-page') && handler(target));
      listenToPages('ionViewWillEnter', (page) => {
        this.comesIntoSight(page);
        setTimeout(() => this.takesTaps(page), IN_PLACE);
      });
      listenToPages('ionViewDidEnter', (page) => this.entered(page));
    });
  }

  /** Called by the root view and by modals before the first page is created */
  attach(nav: IonNav, navElement: HTMLIonNavElement): void {
    const level = this.levelOf(navElement);
    Object.assign(level, { nav, navElement });
    this.moduleKeys.keepFor(navElement);
    this.guardBack(level, navElement);
    nav.ionNavWillChange.subscribe(hideAllLoading);
    // The user may cancel a swipe back half-way, and then the page stays
    nav.ionNavDidChange.subscribe(() => {
      void nav.getActive().then((view) => view?.element && this.comesIntoSight(view.element));
    });
  }

  /**
   * Opens a page above the visible one. Until it has opened, further taps on the old page are ignored. A tap
   * on the new page counts, and opens its page next. Navigation without a tap, for a push message for
   * example, calls `clearWay` first.
   */
  async push<P extends object>(page: PageLoader<P>, params?: ParamsOf<P>, module?: string): Promise<void> {
    const { nav, page: inSight } = this.stack;
    const isNewChoice = this.tappedPage === inSight && this.choiceMadeOn !== inSight;
    if (this.pushing && !isNewChoice) return;
    this.choiceMadeOn = inSight;
    const props = { ...params };
    if (module !== undefined) this.moduleKeys.want(props, module);
    const pushing = Promise.all([this.classOf(page), this.pushing?.catch(() => undefined)]).then(
      ([component]) => nav?.push(component, props),
    );
    this.pushing = pushing;
    try {
      await pushing;
    } finally {
      // Releases the closed page from memory
      if (this.pushing === pushing) this.pushing = this.choiceMadeOn = this.tappedPage = undefined;
    }
  }

  get isOpening(): boolean {
    return this.pushing !== undefined;
  }

  /**
   * Waits for running navigation and closes all dialogs, menus, modals and the in-app browser, so that the next
   * page opens in sight
   */
  async clearWay(): Promise<void> {
    await this.arrived();
    await Promise.allSettled(this.opening.values());
    this.links.closeInAppBrowser();
    await Promise.all([closeDialogs(), closeMenus(this.globals)]);
    await this.closeModals(this.levels);
  }

  /** Opens a page in sight: closes the side menu, which keeps pages aside, and the menus and modals above */
  async pushInSight(page: PageLoader): Promise<void> {
    await this.arrived();
    this.globals.homepage?.hideLeftMenu();
    await closeMenus(this.globals);
    await this.closeModals(this.levels.slice(this.levels.indexOf(this.stack) + 1));
    await this.push(page);
  }

  private async closeModals(levels: Level[]): Promise<void> {
    for (const { modal } of [...levels].reverse()) await modal?.dismiss({ isModalClose: true });
    // The page below can be tapped while the modals close
    await this.arrived();
  }

  /** Resolves when no page is opening any more */
  private async arrived(): Promise<void> {
    while (this.pushing) await this.pushing.catch(() => undefined);
  }

  /**
   * Registers a step back within a page, from a detail to its list for example. `step` returns whether it
   * went back, and then the page stays open. Returns the function that removes the step.
   */
  addStep(place: Element, step: () => boolean): () => void {
    this.steps.set(place, step);
    return () => void this.steps.delete(place);
  }

  /**
   * Wraps the framework's `pop`, which the "Back" button calls too. A page that is still opening is waited
   * for, since "Back" is meant for that page.
   */
  private guardBack(level: Level, navElement: HTMLIonNavElement): void {
    const pop = navElement.pop.bind(navElement);
    navElement.pop = async (options, ...more) => {
      await this.arrived();
      if ([...this.steps].some(([place, step]) => level.page?.contains(place) && step())) return true;
      // The framework ignores "Back" while the last page still slides away. On a page that takes taps it counts,
      // once. The first page has no "Back": the tap was meant for the page that slides away.
      const isFirst = level.page === navElement.firstElementChild;
      const counts = !this.popping && !isFirst && !!level.pageInPlace && level.pageInPlace === level.page;
      level.pageInPlace = undefined;
      return pop(counts ? { ...options, skipIfBusy: false } : options, ...more);
    };
  }

  /** Goes back one page. Further calls during the animation do nothing. */
  pop(): Promise<void> {
    this.popping ??= this.goBack().finally(() => (this.popping = undefined));
    return this.popping;
  }

  private async goBack(): Promise<void> {
    await this.arrived();
    const { nav } = this.stack;
    // The "Back" button may have been tapped just before
    if (await nav?.canGoBack()) await nav?.pop({ skipIfBusy: true });
  }

  /** Goes back one page within the modal on top. False when it has no pages of its own, or shows its first one. */
  async popInModal(): Promise<boolean> {
    const { modal, nav } = this.levels.at(-1)!;
    if (!modal || !nav) return false;
    await this.arrived();
    if (!(await nav.canGoBack())) return false;
    await closeMenus(this.globals);
    await this.pop();
    return true;
  }

  /** Whether the home is the only page. Modals above it don't count. */
  async isAtHome(): Promise<boolean> {
    await this.arrived();
    return !(await this.levels[0].nav?.canGoBack());
  }

  /** Whether the home is visible: no page or modal is above it or opening */
  async showsHome(): Promise<boolean> {
    return (await this.isAtHome()) && this.levels.length === 1 && this.opening.size === 0;
  }

  /** Closes everything above the home */
  async popToHome(): Promise<void> {
    await this.clearWay();
    if (!(await this.isAtHome())) await this.levels[0].nav?.popToRoot();
  }

  /** Classes of the pages in the top stack, the lowest first */
  async pages(): Promise<PageClass[]> {
    return (await viewsOf(this.stack)).map(({ component }) => component as PageClass);
  }

  /** Removes the topmost page of this class from the top stack. The lowest page stays. */
  removePage(page: PageClass): Promise<void> {
    return this.removePages((_, place, pages) => place === pages.lastIndexOf(page));
  }

  /**
   * Removes pages from the top stack, chosen as by `filter` from `pages()`. The lowest page stays. Other pages may
   * open, close or be removed meanwhile, which changes their places. The framework, which removes by place, would
   * then remove a wrong page, or none and ignore all later navigation. So a page's place is read just when it is
   * removed, with no `await` in between.
   */
  async removePages(
    isUnwanted: (page: PageClass, place: number, pages: PageClass[]) => boolean,
  ): Promise<void> {
    const { stack } = this;
    const { navElement } = stack;
    const views = await viewsOf(stack);
    const pages = views.map(({ component }) => component as PageClass);
    const unwanted = views
      .filter((_, place) => place > 0 && isUnwanted(pages[place]!, place, pages))
      .map(({ element }) => element);
    while (navElement) {
      const open = [...navElement.children];
      const place = open.findIndex((page) => unwanted.includes(page as HTMLElement));
      if (place < 0) return;
      // "Back" on a page that closes by itself would close the next page too
      if (place === open.length - 1) stack.pageInPlace = undefined;
      const changed = new Promise((resolve) =>
        navElement.addEventListener('ionNavDidChange', resolve, { once: true }),
      );
      if (!(await navElement.removeIndex(place, 1, { skipIfBusy: true }))) await changed;
    }
  }

  /**
   * Shows a page as a modal and resolves when it has closed. Resolves with undefined when a second tap opened
   * nothing.
   */
  async openModal<P extends object, T = unknown>(
    page: PageLoader<P>,
    params?: ParamsOf<P>,
    { module, ...wanted }: ModalLook & { module?: string } = {},
  ): Promise<Closed<T> | undefined> {
    const closed = await this.once(page, async () => {
      const component = await this.classOf(page);
      const { moduleKey, modalLook } = component;
      const { label, hasStack, closesAlone, ...look } = { ...modalLook?.(this.globals), ...wanted };
      const modal = await this.modalController.create({
        ...(hasStack
          ? {
              component: (await import('./modal-stack')).ModalStack,
              componentProps: { page: component, params },
            }
          : { component, componentProps: params }),
        backdropDismiss: false,
        htmlAttributes: label ? { 'aria-label': label } : undefined,
        ...look,
      });
      const level: Level = { modal, closesAlone };
      this.levels.push(level);
      // Subscribed before the modal shows, since it may close at once
      const closing = modal.onDidDismiss<T>().then(({ data }) => {
        this.levels.splice(this.levels.indexOf(level), 1);
        this.moduleKeys.show(this.levels.at(-1)?.page);
        void this.systemBars.suitLetters();
        return { data };
      });
      this.moduleKeys.show(undefined, module ?? moduleKey);
      await modal.present();
      // Wrapped in a record, so that `once` doesn't wait until the modal has closed
      return { closing };
    });
    return closed?.closing;
  }

  /** Shows a component beside the tapped element. A tap elsewhere closes it. */
  async openPopover<P extends object>(
    component: PageLoader<P>,
    params: ParamsOf<P>,
    anchor: Event | undefined,
    { cssClass, label }: PopoverLook,
  ): Promise<void> {
    await this.once(component, async () => {
      const popover = await this.popoverController.create({
        component: await this.classOf(component),
        componentProps: params,
        event: anchor,
        // On Android a popover opens at the start of the tapped element. The framework takes left for the
        // start.
        alignment: this.globals.isArabic && !this.globals.isIOS ? 'end' : undefined,
        cssClass,
        htmlAttributes: { role: 'dialog', 'aria-label': label },
      });
      this.globals.topPopoverModal = { close: () => popover.dismiss() };
      // When the device is turned, the framework leaves the popover where it was, often out of sight. A keyboard
      // changes the height alone.
      const width = innerWidth;
      const resized = () => innerWidth !== width && void popover.dismiss();
      window.addEventListener('resize', resized);
      void popover.onDidDismiss().then(() => window.removeEventListener('resize', resized));
      await popover.present();
    });
  }

  /** The page on top. Undefined while something else covers it, or is about to. */
  get pageInSight(): Element | undefined {
    const isLeaving = this.isOpening || this.opening.size > 0;
    const isCovered = isLeaving || document.querySelector('ion-popover, ion-action-sheet, ion-alert');
    return isCovered ? undefined : this.levels.at(-1)?.page;
  }

  /** Whether a form is on screen, whose input would be lost by going back */
  get showsForm(): boolean {
    return hasForm(this.levels.at(-1));
  }

  /** Whether the back key closes only the top modal: it fills the screen, or lies above a form */
  get isModalAlone(): boolean {
    const [below, top] = this.levels.slice(-2);
    return !!top?.modal && (!!top.closesAlone || hasForm(below));
  }

  /** Closes the modal on top; false when there is none */
  async dismissModal(data?: unknown): Promise<boolean> {
    return (await this.levels.at(-1)?.modal?.dismiss(data)) ?? false;
  }

  /** The stack in which pages open. A modal without a stack of its own leaves that to the stack below. */
  private get stack(): Level {
    return [...this.levels].reverse().find(({ nav }) => nav) ?? this.levels[0];
  }

  /** Known pages are cached here: after a tap, browsers load no script before they have drawn once more */
  private async classOf(page: PageLoader): Promise<PageClass & Awaited<ReturnType<PageLoader>>> {
    const component = this.loaded.get(page) ?? (await page());
    this.loaded.set(page, component);
    return component;
  }

  /** Whether a modal or popover with this content is opening: until it has slid into place, taps meet the page below */
  isComing = (page: PageLoader): boolean => this.opening.has(page);

  /** Ignores a second tap on the same entry while its page is opening */
  private async once<T>(page: PageLoader, open: () => Promise<T>): Promise<T | undefined> {
    if (this.opening.has(page)) return undefined;
    const presenting = open();
    this.opening.set(page, presenting);
    try {
      return await presenting;
    } finally {
      this.opening.delete(page);
    }
  }

  private levelOf(element: Element): Level {
    const modal = element.closest('ion-modal');
    return this.levels.find((level) => level.modal === modal) ?? this.levels[0];
  }

  private comesIntoSight(page: Element): void {
    this.moduleKeys.adopt(page);
    this.levelOf(page).page = page;
    this.moduleKeys.show(this.levels.at(-1)?.page);
  }

  /**
   * Accepts taps once the page is in place. The framework would wait for the animation's end, long after
   * that.
   */
  private takesTaps(page: Element): void {
    const level = this.levelOf(page);
    if (level.page !== page) return;
    level.pageInPlace = page;
    (page as HTMLElement).style.removeProperty('pointer-events');
  }

  private entered(page: Element): void {
    if (!page.closest('ion-modal')) this.globals.activePage = undefined;
    void this.systemBars.suitLetters();
    this.systemBars.suitColour();
    void this.pageFocus.pageEntered(page);
  }
}

/** The framework's records of a stack's pages, the lowest first */
async function viewsOf({ navElement }: Level) {
  const count = (await navElement?.getLength()) ?? 0;
  const views = await Promise.all(Array.from({ length: count }, (_, index) => navElement!.getByIndex(index)));
  return views.filter((view) => view !== undefined);
}

const hasForm = (level?: Level): boolean => !!level?.page?.querySelector('form');
