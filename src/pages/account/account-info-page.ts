import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isTokenRefused } from '../../data/requests';
import { SignedInUser } from '../../providers/signed-in-user';
import { AccountService } from '../../services/account-service';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AccountScreen } from './account-screen';

/** Who is signed in, with the ways to sign out and to delete the account */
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
  /** That of the page below stays: signing out needs no connection */
  static override readonly moduleKey = undefined;

  private readonly service = inject(AccountService);
  private readonly user = inject(SignedInUser);
  /** Who signed in with a provider may have no name here */
  protected readonly lines = [
    this.globals.user?.firstName,
    this.globals.user?.lastName,
    this.globals.user?.userName,
  ].filter(Boolean);

  protected async onSignOut(): Promise<void> {
    this.user.signOut();
    await this.pages.pop();
  }

  protected onDeleteAccount(): void {
    const [title, text, ok] = ['DeleteAccountTitle', 'DeleteAccountConfirm', 'DeleteAccount'].map(this.text);
    this.helper.createConfirm(this, title!, text!, this.helper.getPhrase('Cancel'), ok!);
  }

  /** The user has confirmed. The request takes the token along, which is gone in the next line. */
  async closeConfirm(): Promise<void> {
    const deleting = this.service.deleteAccount();
    this.user.signOut();
    await this.pages.popToHome();
    const answer = await deleting;
    // The account is still there, and takes another sign-in to delete. That would sign out anybody who is here by now.
    if (isTokenRefused(answer) && !this.globals.user) this.helper.showConfirmLogin();
    else if (answer.outcome !== 'ok') this.helper.createAlert(null, '', this.messageOf(''));
  }
}
