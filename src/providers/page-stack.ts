import { Injectable, inject } from '@angular/core';
import type { IonNav } from '@ionic/angular/ion-nav';
import { ModalController } from '@ionic/angular/modal-controller';
import type { Navigation } from '../common/live-references';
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
export class PageStack implements Navigation {
  private readonly modalController = inject(ModalController);
  private nav?: IonNav;
  private opening?: PageLoader;
  private readonly modals: HTMLIonModalElement[] = [];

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
    this.modals.push(modal);
    await modal.present();
    const { data } = await modal.onDidDismiss<T>();
    this.modals.splice(this.modals.indexOf(modal), 1);
    return data;
  }

  /** Closes the modal on top; false when there is none */
  async dismissModal(data?: unknown): Promise<boolean> {
    return (await this.modals.at(-1)?.dismiss(data)) ?? false;
  }

  get hasModal(): boolean {
    return this.modals.length > 0;
  }
}
