import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { GlobalVars } from '../../common/global-vars';
import { accountPage, goToAccount } from '../../common/helper/navigation';
import { getPhrase } from '../../common/helper/phrases';
import { AuthService } from '../../providers/auth-service';
import { iosVeltAccount, mdVeltAccount } from '../icons/icons';

/** The signed-in user's name, or the invitation to sign in; only where the company offers accounts */
@Component({
  selector: 'app-account-button',
  imports: [IonIcon],
  template: `
    @if (globals.enabledProfile && hasPage) {
      <button type="button" class="btn-authenticate" [disabled]="!globals.isOnline" (click)="goToAccount()">
        <span dir="auto">{{ name }}</span>
        <ion-icon class="velt-icon" ios="ios-velt-account" md="md-velt-account" aria-hidden="true" />
      </button>
    }
  `,
  styleUrl: './account-button.scss',
})
export class AccountButton {
  protected readonly globals = inject(GlobalVars);
  private readonly auth = inject(AuthService);
  protected readonly goToAccount = (): void => void goToAccount(this.globals);

  constructor() {
    addIcons({ iosVeltAccount, mdVeltAccount });
  }

  protected get name(): string {
    return this.auth.hasLoggedIn() ? this.auth.getUserName() : getPhrase(this.globals, 'Login');
  }

  protected get hasPage(): boolean {
    return accountPage(this.globals) !== null;
  }
}
