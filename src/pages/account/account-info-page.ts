import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isTokenRefused } from '../../data/requests';
import { ProfileService } from '../../providers/profile-service';
import { SignedInUser } from '../../providers/signed-in-user';
import { AccountService } from '../../services/account-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AccountScreen } from './account-screen';

/** The signed-in user, with buttons to sign out and to delete the account */
@Component({
  selector: 'page-setting-accountinfo',
  imports: [IonContent, PageHeader],
  template: `
    <ion-header [pageTitle]="text('Account')"></ion-header>
    <ion-content>
      <div class="card list">
        @for (line of lines; track $index) {
          <p>
            <bdi>{{ line }}</bdi>
          </p>
        }
      </div>
      <div class="card actions">
        <button type="button" class="button" (click)="onSignOut()">{{ text('SignOut') }}</button>
        <button type="button" class="button soft" (click)="onDeleteAccount()">
          {{ text('DeleteAccount') }}
        </button>
      </div>
    </ion-content>
  `,
  styleUrls: ['./account-screen.scss', './account-list.scss'],
  styles: `
    .actions {
      display: grid;
      gap: var(--space-3);
      padding: 0;
      background: none;
      box-shadow: none;
    }
  `,
})
export class AccountInfoPage extends AccountScreen {
  /** Keeps the module key of the page below, so that signing out works offline */
  static override readonly moduleKey = undefined;

  private readonly service = inject(AccountService);
  private readonly profile = inject(ProfileService);
  private readonly user = inject(SignedInUser);
  /** Users of a provider's sign-in may have no name */
  protected readonly lines = [
    this.globals.user?.firstName,
    this.globals.user?.lastName,
    this.globals.user?.userName,
  ].filter(Boolean);

  protected async onSignOut(): Promise<void> {
    this.user.signOut();
    // `pop` does nothing while a page above still slides away
    await this.pages.removePage(AccountInfoPage);
  }

  protected onDeleteAccount(): void {
    const [title, text, ok] = ['DeleteAccountTitle', 'DeleteAccountConfirm', 'DeleteAccount'].map(this.text);
    this.helper.createConfirm(this, title!, text!, this.helper.getPhrase('Cancel'), ok!);
  }

  /**
   * Called when the user has confirmed. The request is built before the sign-out, which deletes the token.
   */
  async closeConfirm(): Promise<void> {
    const { user } = this.globals;
    const deleting = this.service.deleteAccount();
    this.user.signOut();
    await this.pages.popToHome();
    const answer = await deleting;
    if (answer.outcome === 'ok') this.profile.forget(user);
    // The account still exists, and deleting it takes another sign-in. Not after a new sign-in, which this
    // would end.
    else if (isTokenRefused(answer) && !this.globals.user) this.helper.showConfirmLogin();
    else this.helper.createAlert(null, this.text('DeleteAccount'), this.messageOf(''));
  }
}
