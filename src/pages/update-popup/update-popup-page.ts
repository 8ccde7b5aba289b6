import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { getPhrase } from '../../common/helper/phrases';
import { modalCloser } from '../../providers/modal-closer';

/** Announces a new version and opens the app store */
@Component({
  selector: 'page-updatepopup',
  template: `
    <img
      #picture
      src="assets/img/update-popup-icon.png"
      alt=""
      width="480"
      height="360"
      (load)="picture.classList.add('in-company-colour')"
    />
    <h1 class="title">{{ helper.getPhrase('UpdatePopupTitle') }}</h1>
    <p class="description">{{ helper.getPhrase('UpdatePopupDes') }}</p>
    <div class="command-box">
      <button type="button" class="button go-settings-button" (click)="goToStore()">
        {{ helper.getPhrase('UpdatePopupButtonText') }}
      </button>
      <button type="button" class="close-button" (click)="closePopup()">
        {{ helper.getPhrase('UpdatePopupCloseButtonText') }}
      </button>
    </div>
  `,
  styleUrl: '../../widgets/offer.scss',
})
export class UpdatePopupPage {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'dialog',
    label: getPhrase(globals, 'UpdatePopupTitle'),
  });

  private readonly globals = inject(GlobalVars);
  protected readonly closePopup = modalCloser();
  protected readonly helper = inject(Helper);

  protected goToStore(): void {
    const id = this.globals.configData?.storelink?.android;
    if (id) {
      const page = new URL('/store/apps/details', this.globals.androidStoreUrl);
      page.searchParams.set('id', id);
      this.helper.openExternalLink(page.href);
    }
    void this.closePopup();
  }
}
