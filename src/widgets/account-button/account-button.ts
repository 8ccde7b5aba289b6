import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { accountPage, goToAccount } from '../../common/helper/navigation';
import { getPhrase } from '../../common/helper/phrases';
import { AuthService } from '../../providers/auth-service';
import { Icon } from '../icons/icon';
import { iosVeltAccount, mdVeltAccount } from '../icons/icons';

/** Shows the user's name, or "Log In". Hidden if the company offers no accounts. */
@Component({
  selector: 'app-account-button',
  imports: [Icon],
  template: `
    @if (globals.enabledProfile && hasPage) {
      <button type="button" class="btn-authenticate" [disabled]="!globals.isOnline" (click)="goToAccount()">
        <span dir="auto">{{ name }}</span>
        <app-icon [svg]="globals.isIOS ? icons.iosVeltAccount : icons.mdVeltAccount" />
      </button>
    }
  `,
  styleUrl: './account-button.scss',
})
export class AccountButton {
  protected readonly globals = inject(GlobalVars);
  protected readonly icons = { iosVeltAccount, mdVeltAccount };
  private readonly auth = inject(AuthService);
  protected readonly goToAccount = (): void => void goToAccount(this.globals);

  protected get name(): string {
    return this.auth.hasLoggedIn() ? this.auth.getUserName() : getPhrase(this.globals, 'Login');
  }

  protected get hasPage(): boolean {
    return accountPage(this.globals) !== null;
  }
}
