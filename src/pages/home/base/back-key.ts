import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { closeDialog } from '../../../common/helper/dialogs';
import { closeMenus } from '../../../common/helper/sharing';
import { Helper } from '../../../helper/helper';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { SideMenu } from '../../../providers/side-menu';
import type { HomeOptions } from './home-options';

/** Handles Android's back key in place of the framework */
@Injectable({ providedIn: 'root' })
export class BackKey {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly device = inject(Device);
  private readonly pages = inject(PageStack);
  private readonly sideMenu = inject(SideMenu);
  /** Pending while the dialog "leave the app?" is open */
  question?: Promise<void>;

  register(options: HomeOptions): void {
    this.device.app.onBackButton(() => void this.pressed(options));
  }

  /**
   * Closes overlays (menus and modals) and goes back one page in the same press. The page stays when the
   * press has closed a dialog or an overlay that closes on its own.
   */
  private async pressed({ keepsOverlays }: HomeOptions): Promise<void> {
    if (closeDialog() || (await this.closedAlone())) return;
    const isAtHome = await this.pages.isAtHome();
    if (!isAtHome || !keepsOverlays) void this.closeOverlays();
    if (!isAtHome) await this.pages.pop();
    else if (this.sideMenu.isOpen) this.sideMenu.close();
    else this.question ??= this.askToExit();
  }

  /**
   * Closes what doesn't take the page below with it: documents, date wheels, pages within a modal, and
   * everything above a form
   */
  private async closedAlone(): Promise<boolean> {
    if (this.pages.showsForm && (await closeMenus(this.globals))) return true;
    if (await this.pages.popInModal()) return true;
    return this.pages.isModalAlone && this.closeOverlays();
  }

  private async closeOverlays(): Promise<boolean> {
    await closeMenus(this.globals);
    return this.pages.dismissModal({ isModalClose: true });
  }

  private async askToExit(): Promise<void> {
    try {
      const { alertController } = await import('../../../common/helper/overlays');
      const alert = await alertController.create({
        message: this.helper.getPhrase('ConfirmExitApp'),
        cssClass: this.globals.isArabic ? 'rtlAlert' : '',
        buttons: [
          { text: this.helper.getPhrase('Yes'), handler: () => this.device.app.exit() },
          { text: this.helper.getPhrase('No'), role: 'cancel' },
        ],
      });
      await alert.present();
      await alert.onDidDismiss();
    } finally {
      this.question = undefined;
    }
  }
}
