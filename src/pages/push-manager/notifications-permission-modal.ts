import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { AppConfigService } from '../../providers/app-config-service';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';

/** Asks whether the user wants push messages, in English only. Returns the answer as dismiss data. */
@Component({
  selector: 'page-notifications-permission-confirm',
  template: `
    <img src="./assets/icon/notification-permission-bell.svg" alt="" width="106" height="106" />
    <h1>Would you like to be notified?</h1>
    <p>We will keep you updated from the latest reports, news and announcement from our company.</p>
    <button type="button" class="button" (click)="close({ userGrantPermission: true })">
      Allow notifications
    </button>
    <button type="button" (click)="close({ userGrantPermission: false })">Close</button>
  `,
  styleUrl: '../../widgets/offer.scss',
  host: { dir: 'ltr', lang: 'en' },
})
export class NotificationsPermissionModal {
  static readonly modalLook = () => ({ cssClass: 'dialog', label: 'Would you like to be notified?' });

  protected readonly close: CloseModal<{ userGrantPermission: boolean }> = modalCloser();

  constructor() {
    inject(GlobalVars).generalSettings.isOpenAppFirstTime = false;
    inject(AppConfigService).setGeneralSettingsData();
  }
}
