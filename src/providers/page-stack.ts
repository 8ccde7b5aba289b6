import { Injectable, NgZone, inject } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { GlobalVars } from '../common/global-vars';
import { hideAllLoading } from '../common/helper/dialogs';
import { closeMenus } from '../common/helper/sharing';
import type { Closed, Navigation, PopoverLook, Popovers } from '../common/live-references';
import type { PageLoader, ParamsOf } from '../common/records';
import { ModuleKeys } from './module-keys';
import { PageFocus } from './page-focus';
import { SystemBars } from './system-bars';

export interface ModalLook {
  /** What a screen reader calls it */
  label?: string;
  cssClass?: string;
  /** Whether a tap beside the modal closes it */
  backdropDismiss?: boolean;
  /** Pages that are opened from the modal appear in it */
  hasStack?: boolean;
  /** A screen of its own: Android's back key closes it without the page below */
  closesAlone?: boolean;
}

/** What a page's class says of itself, so that nobody has to say it who opens the page */
export interface PageClass {
  /** The module key that it always has, wherever it was opened from */
  moduleKey?: string;
  /** How it is shown, for a page that is only ever a modal */
  modalLook?(globals: GlobalVars): ModalLook;
}

/** A stack of pages: the application's own, or what lies above it in a modal */
interface Level {
  nav?: IonNav;
  navElement?: HTMLIonNavElement;
  modal?: HTMLIonModalElement;
  closesAlone?: boolean;
  /** The page in sight */
  page?: Element;
}

/** Milliseconds after which a page that slides in stands in its place, and a double tap on the one before has ended */
const IN_PLACE = 350;

/**
 * The application's stack of pages, and the modals above it. Pages are pushed by their loader, and what a page
 * declares with `input()` arrives before its `ngOnInit`.
 */
@Injectable({ providedIn: 'root' })
export class PageStack implements Navigation, Popovers {
  private readonly globals = inject(GlobalVars);
  private readonly moduleKeys = inject(ModuleKeys);
  private readonly pageFocus = inject(PageFocus);
  private readonly systemBars = inject(SystemBars);
  private readonly modalController = inject(ModalController);
  private readonly popoverController = inject(PopoverController);
  private readonly zone = inject(NgZone);

  private readonly levels: [Level, ...Level[]] = [{}];
  private pushing?: Promise<unknown>;
  /** While a page is on its way: where it was chosen, and what was tapped since */
  private choiceMadeOn?: Element;
  private tappedPage?: Element | null;
  private popping?: Promise<void>;
  private opening?: PageLoader;
  private presenting?: Promise<unknown>;
  private readonly loaded = new WeakMap<PageLoader, PageClass & Awaited<ReturnType<PageLoader>>>();
  private readonly steps = new Map<Element, () => boolean>();

  constructor() {
    this.zone.runOutsideAngular(() => {
      // Before the page's own handlers
      const listen = (event: string, handler: (target: Element) => void) =>
        document.addEventListener(event, ({ target }) => handler(target as Element), true);
      listen('click', (target) => (this.tappedPage = this.pushing && target.closest('.ion-page')));
      listen('ionViewWillEnter', (page) => {
        this.comesIntoSight(page);
        setTimeout(() => this.takesTaps(page), IN_PLACE);
      });
      listen('ionViewDidEnter', (page) => this.entered(page));
    });
  }

  /** The root view and the modals hand over their navigation host, before it has a page */
  attach(nav: IonNav, navElement: HTMLIonNavElement): void {
    const level = this.levelOf(navElement);
    Object.assign(level, { nav, navElement });
    this.moduleKeys.keepFor(navElement);
    this.guardBack(level, navElement);
    nav.ionNavWillChange.subscribe(hideAllLoading);
    // A swipe back may be given up half-way: the page that was about to leave stays
    nav.ionNavDidChange.subscribe(() => {
      void nav.getActive().then((view) => view?.element && this.comesIntoSight(view.element));
    });
  }

  /**
   * Opens a page above the one on screen. Until it is there, a tap on the page that is left opens nothing: that choice
   * is made. A tap on the page that arrives is a new one, and opens its page next. What comes by itself, a push message
   * for example, asks for a free way first: `clearWay`.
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
      // A page that has gone isn't kept in memory
      if (this.pushing === pushing) this.pushing = this.choiceMadeOn = this.tappedPage = undefined;
    }
  }

  get isOpening(): boolean {
    return this.pushing !== undefined;
  }

  /**
   * Waits for what is on its way, and closes all menus and modals, so that what is opened next opens and is seen
   */
  async clearWay(): Promise<void> {
    await this.arrived();
    await this.presenting?.catch(() => undefined);
    await closeMenus(this.globals);
    await this.closeModals(this.levels);
  }

  /** For a page that the user has to see now: closes the modals that it would open below */
  async pushInSight(page: PageLoader): Promise<void> {
    await this.arrived();
    await this.closeModals(this.levels.slice(this.levels.indexOf(this.stack) + 1));
    await this.push(page);
  }

  private async closeModals(levels: Level[]): Promise<void> {
    for (const { modal } of [...levels].reverse()) await modal?.dismiss({ isModalClose: true });
    // What lies below can be tapped while they go
    await this.arrived();
  }

  /** The page that was chosen last is there */
  private async arrived(): Promise<void> {
    while (this.pushing) await this.pushing.catch(() => undefined);
  }

  /**
   * For a place with a way back of its own, from a detail to its list for example: `step` answers whether it went, and
   * then the page stays. Returns how to end it.
   */
  addStep(place: Element, step: () => boolean): () => void {
    this.steps.set(place, step);
    return () => void this.steps.delete(place);
  }

  /** Each way back leads through here, "Back" in a header too. Whoever goes back means the page tapped before. */
  private guardBack(level: Level, navElement: HTMLIonNavElement): void {
    const pop = navElement.pop.bind(navElement);
    navElement.pop = async (...options) => {
      await this.arrived();
      const hasStepped = [...this.steps].some(([place, step]) => level.page?.contains(place) && step());
      return hasStepped || pop(...options);
    };
  }

  /** Goes back one page, however often that is asked for while the page is on its way out */
  pop(): Promise<void> {
    this.popping ??= this.goBack().finally(() => (this.popping = undefined));
    return this.popping;
  }

  private async goBack(): Promise<void> {
    await this.arrived();
    const { nav } = this.stack;
    // "Back" in the header may have been tapped just before
    if (await nav?.canGoBack()) await nav?.pop({ skipIfBusy: true });
  }

  /** Whether there is nothing but the home, whatever modal lies above it */
  async isAtHome(): Promise<boolean> {
    await this.arrived();
    return !(await this.levels[0].nav?.canGoBack());
  }

  /** Whether there is nothing above the home either, nor on its way there */
  async showsHome(): Promise<boolean> {
    return (await this.isAtHome()) && this.levels.length === 1 && !this.opening;
  }

  async popToHome(): Promise<void> {
    if (!(await this.isAtHome())) await this.levels[0].nav?.popToRoot();
  }

  /** The classes of the pages in the stack on top, from its first page up */
  async pages(): Promise<PageClass[]> {
    const { navElement } = this.stack;
    const count = (await navElement?.getLength()) ?? 0;
    const views = await Promise.all(
      Array.from({ length: count }, (_, index) => navElement!.getByIndex(index)),
    );
    return views.map((view) => view!.component as PageClass);
  }

  /** Takes pages out of the stack on top, by their position in `pages()` */
  async remove(start: number, count: number): Promise<void> {
    const { nav } = this.stack;
    if (count > 0) await nav?.removeIndex(start, count);
  }

  /** Shows a page as a modal and resolves once it has closed; with nothing when it never opened, after a second tap */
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
      // Listened for from the start: a modal may close as soon as it is there
      const closing = modal.onDidDismiss<T>().then(({ data }) => {
        this.levels.splice(this.levels.indexOf(level), 1);
        this.moduleKeys.show(this.levels.at(-1)?.page);
        void this.systemBars.suitLetters();
        return { data };
      });
      this.moduleKeys.show(undefined, module ?? moduleKey);
      await modal.present();
      // In a record, since the modal shall be waited for by its caller, not by the next tap
      return { closing };
    });
    return closed?.closing;
  }

  /** Shows a component beside what was tapped; it closes by itself at a tap elsewhere */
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
        // On Android it opens at the start of what was tapped, which the framework takes for its left
        alignment: this.globals.isArabic && !this.globals.isIOS ? 'end' : undefined,
        cssClass,
        htmlAttributes: { role: 'dialog', 'aria-label': label },
      });
      this.globals.topPopoverModal = { close: () => popover.dismiss() };
      await popover.present();
    });
  }

  /** Whether there is something on screen to fill in, which going back would lose */
  get showsForm(): boolean {
    return hasForm(this.levels.at(-1));
  }

  /** Whether the modal on top closes without the page below it: a screen of its own, or anything above a form */
  get isModalAlone(): boolean {
    const [below, top] = this.levels.slice(-2);
    return !!top?.modal && (!!top.closesAlone || hasForm(below));
  }

  /** Closes the modal on top; false when there is none */
  async dismissModal(data?: unknown): Promise<boolean> {
    return (await this.levels.at(-1)?.modal?.dismiss(data)) ?? false;
  }

  /** Where pages open: a modal without a stack of its own leaves that to what lies below */
  private get stack(): Level {
    return [...this.levels].reverse().find(({ nav }) => nav) ?? this.levels[0];
  }

  /** A browser loads nothing after a tap before it has drawn once more, not even what it has: known pages are kept here */
  private async classOf(page: PageLoader): Promise<PageClass & Awaited<ReturnType<PageLoader>>> {
    const component = this.loaded.get(page) ?? (await page());
    this.loaded.set(page, component);
    return component;
  }

  /** A second tap on the same entry, before its page is there, opens nothing */
  private async once<T>(page: PageLoader, open: () => Promise<T>): Promise<T | undefined> {
    if (this.opening === page) return undefined;
    this.opening = page;
    const presenting = open();
    this.presenting = presenting;
    try {
      return await presenting;
    } finally {
      this.opening = undefined;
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

  /** The framework waits for the end of the animation, when the page has looked complete for long */
  private takesTaps(page: Element): void {
    if (this.levelOf(page).page === page) (page as HTMLElement).style.removeProperty('pointer-events');
  }

  private entered(page: Element): void {
    if (!page.closest('ion-modal')) this.globals.activePage = undefined;
    void this.systemBars.suitLetters();
    this.systemBars.suitColour();
    void this.pageFocus.pageEntered(page);
  }
}

const hasForm = (level?: Level): boolean => !!level?.page?.querySelector('form');
