import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { closeDialog } from '../../../common/helper/dialogs';
import { closeMenus } from '../../../common/helper/sharing';
import { Helper } from '../../../helper/helper';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { SideMenu } from '../../../providers/side-menu';
import type { HomeOptions } from './home-options';

/** Android's back key, in place of the framework's own handling */
@Injectable({ providedIn: 'root' })
export class BackKey {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly device = inject(Device);
  private readonly pages = inject(PageStack);
  private readonly sideMenu = inject(SideMenu);
  /** Whether to leave the application, for as long as that is asked */
  question?: Promise<void>;

  register(options: HomeOptions): void {
    this.device.app.onBackButton(() => void this.pressed(options));
  }

  /**
   * Whatever lies above the page closes, and the page itself goes back in the same press. A dialog keeps its page, since
   * the key has answered it, and so does what closes alone.
   */
  private async pressed({ keepsOverlays }: HomeOptions): Promise<void> {
    if (closeDialog() || (await this.closedAlone())) return;
    const isAtHome = await this.pages.isAtHome();
    if (!isAtHome || !keepsOverlays) void this.closeOverlays();
    if (!isAtHome) await this.pages.pop();
    else if (this.sideMenu.isOpen) this.sideMenu.close();
    else this.question ??= this.askToExit();
  }

  /** Documents and date wheels, with a menu above them, and whatever lies above a form */
  private async closedAlone(): Promise<boolean> {
    if (this.pages.showsForm && (await closeMenus(this.globals))) return true;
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
