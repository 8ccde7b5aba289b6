import { Component, inject, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import type { AlertPage, LoadingPage } from '../../common/helper/dialogs';
import { confirmPassValidator, passwordValidatorMoreSecure } from '../../common/validators';
import { AccountService } from '../../services/account-service';
import { FormField } from '../../widgets/form-field/form-field';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AccountScreen, pause } from './account-screen';

const PAUSE = 500;

/** Sets a new password. Opened by the link in a mail. */
@Component({
  selector: 'page-setting-changepassword',
  imports: [FormField, IonContent, PageHeader, ReactiveFormsModule],
  template: `
    <ion-header [pageTitle]="text('ResetPassword')"></ion-header>
    <ion-content>
      <section class="card" [inert]="isSending">
        @if (resetPassData()?.email; as email) {
          <p class="account">
            <bdi>{{ email }}</bdi>
          </p>
        }
        <form [formGroup]="passwords" (ngSubmit)="onChangePassword()">
          @if (isChanged) {
            <p class="note">{{ text('PleaseLoginAcc') }}</p>
          } @else {
            <app-form-field
              type="password"
              autocomplete="new-password"
              [label]="text('NewPassword')"
              [control]="passwords.controls.Password"
              [(message)]="messages['Password']"
            />
            <app-form-field
              type="password"
              autocomplete="new-password"
              [label]="text('ConfirmNewPassword')"
              [control]="passwords.controls.ConfirmPassword"
              [(message)]="messages['ConfirmPassword']"
            />
          }
          <button type="submit" class="button">{{ text(isChanged ? 'SignIn' : 'ResetPassword') }}</button>
        </form>
      </section>
    </ion-content>
  `,
  styleUrl: './account-screen.scss',
  styles: `
    .account {
      margin: 0 0 var(--space-3);
      overflow-wrap: anywhere;
    }

    form {
      margin: 0;
    }
  `,
})
export class ChangePasswordPage extends AccountScreen implements LoadingPage {
  private readonly service = inject(AccountService);
  loading?: LoadingPage['loading'];

  /** Parameters of the link */
  readonly resetPassData = input<{ email?: string; resetCode?: string }>();
  protected readonly passwords = new FormGroup(
    {
      Password: new FormControl('', {
        nonNullable: true,
        validators: [
          Validators.required,
          this.globals.isUseMoreSecurityData ? passwordValidatorMoreSecure : Validators.minLength(6),
        ],
      }),
      ConfirmPassword: new FormControl('', {
        nonNullable: true,
        validators: [Validators.required, Validators.minLength(6)],
      }),
    },
    confirmPassValidator,
  );
  /**
   * The link is used up, so the page leads to the sign-in in place of the form. The dialog above it does so too, but
   * a push message may close that.
   */
  protected isChanged = false;

  /**
   * Sets the flag again after a page above was closed, so that a second tap on the link opens no second page
   */
  override ionViewDidEnter(): void {
    super.ionViewDidEnter();
    this.globals.isOnDeepLinks = true;
  }

  /** Lets the next link open this page again */
  override ionViewDidLeave(): void {
    super.ionViewDidLeave();
    this.globals.isOnDeepLinks = false;
  }

  protected async onChangePassword(): Promise<void> {
    const { Password } = this.passwords.controls;
    if (this.isSending) return;
    if (this.isChanged) return this.goToSignIn();
    if (Password.invalid) this.messages = { ...this.messages, Password: this.passwordMessage(Password) };
    else if (this.passwords.invalid)
      this.messages = { ...this.messages, ConfirmPassword: this.text('PasswordNotMatch') };
    // Blocked until the request has ended, since a link works only once
    else await this.send(() => this.change(Password.value));
  }

  private async change(password: string): Promise<void> {
    const { email, resetCode } = this.resetPassData() ?? {};
    this.helper.showLoading(this);
    const isChanged = await this.service.changePassword(await this.secretOf(password), email, resetCode);
    this.helper.hideLoading(this);
    if (isChanged === undefined) return this.show(null, 'sslCertificateNotSecure');
    if (!isChanged) return this.show(null, 'ResetPasswordFailed');
    await pause(PAUSE);
    this.isChanged = true;
    this.passwords.reset();
    this.show({ closeAlert: () => void pause(PAUSE).then(() => this.goToSignIn()) }, 'PleaseLoginAcc');
  }

  private async goToSignIn(): Promise<void> {
    const { email } = this.resetPassData() ?? {};
    if (this.isOnScreen) await this.open('signin', { module: 'createaccount', email });
  }

  private show(page: AlertPage | null, phrase: string): void {
    this.helper.createAlert(page, this.text('ResetPassword'), this.text(phrase));
  }
}
