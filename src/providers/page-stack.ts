import { Injectable, inject } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import type { Closable, Navigation, PopoverLook, Popovers } from '../common/live-references';
import type { PageLoader } from '../common/records';

export interface ModalLook {
  cssClass?: string;
  /** Whether a tap beside the modal closes it */
  backdropDismiss?: boolean;
}

/**
 * The application's one stack of pages, and the modals above it. Pages are pushed by their loader, and what a
 * page declares with `input()` arrives before its `ngOnInit`.
 */
@Injectable({ providedIn: 'root' })
export class PageStack implements Navigation, Popovers {
  private readonly modalController = inject(ModalController);
  private readonly popoverController = inject(PopoverController);
  private nav?: IonNav;
  private opening?: PageLoader;
  private readonly modals: { page: PageLoader; element: HTMLIonModalElement }[] = [];

  /** The root view hands over its navigation host */
  attach(nav: IonNav): void {
    this.nav = nav;
  }

  /** A second tap on the same entry, before its page is there, opens nothing */
  async push(page: PageLoader, params: Record<string, unknown> = {}): Promise<void> {
    if (this.opening === page) return;
    this.opening = page;
    try {
      await this.nav?.push(await page(), params);
    } finally {
      this.opening = undefined;
    }
  }

  async pop(): Promise<void> {
    if (await this.nav?.canGoBack()) await this.nav?.pop();
  }

  /** Takes a page out of the stack, the root being 0, without showing the ones between */
  async removeAt(index: number): Promise<void> {
    await this.nav?.removeIndex(index);
  }

  /** How many pages lie on the stack, the home included */
  async length(): Promise<number> {
    return (await this.nav?.getLength()) ?? 0;
  }

  /** Shows a page as a modal and resolves with its dismiss data once it has closed */
  async openModal<T = unknown>(
    page: PageLoader,
    params: Record<string, unknown> = {},
    look: ModalLook = {},
  ): Promise<T | undefined> {
    const modal = await this.modalController.create({
      component: await page(),
      componentProps: params,
      backdropDismiss: false,
      ...look,
    });
    const entry = { page, element: modal };
    this.modals.push(entry);
    await modal.present();
    const { data } = await modal.onDidDismiss<T>();
    this.modals.splice(this.modals.indexOf(entry), 1);
    return data;
  }

  /** Shows a component beside what was tapped; it closes by itself at a tap elsewhere */
  async openPopover(
    component: PageLoader,
    params: Record<string, unknown>,
    anchor: Event | undefined,
    { cssClass, label }: PopoverLook,
  ): Promise<Closable | undefined> {
    if (this.opening === component) return undefined;
    this.opening = component;
    try {
      const popover = await this.popoverController.create({
        component: await component(),
        componentProps: params,
        event: anchor,
        cssClass,
        htmlAttributes: { role: 'dialog', 'aria-label': label },
      });
      await popover.present();
      return { close: () => popover.dismiss() };
    } finally {
      this.opening = undefined;
    }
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
}
