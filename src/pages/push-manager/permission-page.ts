import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import { Helper } from '../../helper/helper';
import { AppConfigService } from '../../providers/app-config-service';
import { modalCloser } from '../../providers/modal-closer';

/** Asks once whether a module may send messages */
@Component({
  selector: 'page-permissions',
  template: `
    <img
      #picture
      src="assets/img/permissions/alert.png"
      alt=""
      width="720"
      height="540"
      (load)="picture.classList.add('in-company-colour')"
    />
    <h1>{{ text('PermissionHeader') }}</h1>
    <p>{{ text('PermissionDescription') }}</p>
    <button type="button" class="button enable" (click)="enablePermissionEvent()">
      {{ text('EnablePermissionButton') }}
    </button>
    <button type="button" (click)="closeModalEvent()">
      {{ text('PermissionNeverMind') }}
    </button>
  `,
  styleUrl: '../../widgets/offer.scss',
  styles: `
    /* Capital letters are wide: the longest word has to fit on narrow screens */
    .enable {
      font-size: min(var(--text-md), 4.6vw);
      text-transform: uppercase;
    }
  `,
})
export class PermissionPage {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'dialog',
    label: getPhrase(globals, 'PermissionHeader', 'PermissionModal'),
  });

  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly config = inject(AppConfigService);
  private readonly close = modalCloser();

  readonly module = input.required<string>();
  protected readonly text = (key: string): string => this.helper.getPhrase(key, 'PermissionModal');

  protected enablePermissionEvent(): void {
    this.globals.generalSettings.pushNotifications[this.module()] = true;
    // After an earlier refusal, this leads to the phone's settings
    this.helper.checkPushPermission();
    this.closeModalEvent();
  }

  protected closeModalEvent(): void {
    this.globals.generalSettings.disablenotifypermissionmodule[this.module()] = true;
    this.config.setGeneralSettingsData();
    void this.close();
  }
}
