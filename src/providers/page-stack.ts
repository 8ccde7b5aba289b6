import { Injectable, inject } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { GlobalVars } from '../common/global-vars';
import { createOffileMess } from '../common/helper/connection';
import { hideAllLoading } from '../common/helper/dialogs';
import type { Navigation, PopoverLook, Popovers } from '../common/live-references';
import type { PageLoader } from '../common/records';

export interface ModalLook {
  /** What a screen reader calls it */
  label?: string;
  cssClass?: string;
  /** Whether a tap beside the modal closes it */
  backdropDismiss?: boolean;
}

/** A page that is only ever a modal knows itself how it is shown, so that nobody has to say it who opens it */
interface ModalPage {
  modalLook?(globals: GlobalVars): ModalLook;
}

/**
 * The application's one stack of pages, and the modals above it. Pages are pushed by their loader, and what a
 * page declares with `input()` arrives before its `ngOnInit`.
 */
@Injectable({ providedIn: 'root' })
export class PageStack implements Navigation, Popovers {
  private readonly globals = inject(GlobalVars);
  private readonly modalController = inject(ModalController);
  private readonly popoverController = inject(PopoverController);
  private nav?: IonNav;
  private opening?: PageLoader;
  private readonly modals: { page: PageLoader; element: HTMLIonModalElement }[] = [];

  /** The root view hands over its navigation host */
  attach(nav: IonNav): void {
    this.nav = nav;
    nav.ionNavWillChange.subscribe(hideAllLoading);
  }

  /** A page is on its way; one that only now comes into sight below it is no longer the user's choice */
  isPushing = false;

  async push(page: PageLoader, params: Record<string, unknown> = {}): Promise<void> {
    await this.once(page, async () => {
      this.isPushing = true;
      try {
        await this.nav?.push(await page(), params);
      } finally {
        this.isPushing = false;
      }
    });
  }

  async pop(): Promise<void> {
    if (await this.nav?.canGoBack()) await this.nav?.pop();
  }

  /** Shows a page as a modal and resolves with its dismiss data once it has closed */
  async openModal<T = unknown>(
    page: PageLoader,
    params: Record<string, unknown> = {},
    wanted: ModalLook = {},
  ): Promise<T | undefined> {
    const modal = await this.once(page, async () => {
      const component = await page();
      const { label, ...look } = { ...(component as ModalPage).modalLook?.(this.globals), ...wanted };
      const element = await this.modalController.create({
        component,
        componentProps: params,
        backdropDismiss: false,
        htmlAttributes: label ? { 'aria-label': label } : undefined,
        ...look,
      });
      const entry = { page, element };
      this.modals.push(entry);
      // Listened for from the start: a modal may close as soon as it is there
      const closed = element.onDidDismiss<T>();
      await element.present();
      return { entry, closed };
    });
    if (!modal) return undefined;
    const { data } = await modal.closed;
    this.modals.splice(this.modals.indexOf(modal.entry), 1);
    // A connection that was lost meanwhile has been told on the modal only
    if (!this.globals.isOnline) createOffileMess(this.globals.currentModule);
    return data;
  }

  /** Shows a component beside what was tapped; it closes by itself at a tap elsewhere */
  async openPopover(
    component: PageLoader,
    params: Record<string, unknown>,
    anchor: Event | undefined,
    { cssClass, label }: PopoverLook,
  ): Promise<void> {
    await this.once(component, async () => {
      const popover = await this.popoverController.create({
        component: await component(),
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

  /** Closes the modal on top; false when there is none */
  async dismissModal(data?: unknown): Promise<boolean> {
    return (await this.modals.at(-1)?.element.dismiss(data)) ?? false;
  }

  /** Closes the modal that shows this page, wherever it lies */
  async closeModal(page: PageLoader): Promise<void> {
    await this.modals.find((modal) => modal.page === page)?.element.dismiss();
  }

  get hasModal(): boolean {
    return this.modals.length > 0;
  }

  /** A second tap on the same entry, before its page is there, opens nothing */
  private async once<T>(page: PageLoader, open: () => Promise<T>): Promise<T | undefined> {
    if (this.opening === page) return undefined;
    this.opening = page;
    try {
      return await open();
    } finally {
      this.opening = undefined;
    }
  }
}
