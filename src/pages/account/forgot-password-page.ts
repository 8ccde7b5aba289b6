import { Component, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import type { AlertPage, LoadingPage } from '../../common/helper/dialogs';
import { emailValidator } from '../../common/validators';
import { AccountService } from '../../services/account-service';
import { FormField } from '../../widgets/form-field/form-field';
import { Icon } from '../../widgets/icons/icon';
import { veltPerson } from '../../widgets/icons/icons';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AccountScreen, pause } from './account-screen';

/** Requests the mail with the link to a new password */
@Component({
  selector: 'page-setting-forgotpassword',
  imports: [FormField, Icon, IonContent, PageHeader, ReactiveFormsModule],
  template: `
    <ion-header [pageTitle]="text('ForgotPassword')"></ion-header>
    <ion-content>
      <section class="card" [inert]="isSending">
        <div class="heading">
          <span class="chip"><app-icon [svg]="veltPerson" /></span>
          <h2>{{ text('ForgotPassword') }}</h2>
        </div>
        <p class="note">{{ text('ForgotPasswordDescription') }}</p>
        <form [formGroup]="form" (ngSubmit)="onResetPassword()">
          <app-form-field
            type="email"
            autocomplete="email"
            [label]="text('EmailAddress')"
            [control]="email"
            [(message)]="messages['email']"
          />
          <button type="submit" class="button">{{ text('ResetPassword') }}</button>
        </form>
      </section>
    </ion-content>
  `,
  styleUrl: './account-screen.scss',
})
export class ForgotPasswordPage extends AccountScreen implements LoadingPage {
  private readonly service = inject(AccountService);
  loading?: LoadingPage['loading'];

  protected readonly veltPerson = veltPerson;
  protected readonly email = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, emailValidator],
  });
  protected readonly form = new FormGroup({ email: this.email });

  protected async onResetPassword(): Promise<void> {
    if (this.isSending) return;
    if (this.email.invalid) {
      this.messages = { email: this.emailMessage(this.email) };
      return;
    }
    await this.send(() => this.askForMail(this.email.value));
  }

  private async askForMail(email: string): Promise<void> {
    this.helper.showLoading(this);
    const answer = await this.service.forgotPassword(email);
    this.helper.hideLoading(this);
    if (answer === true) await this.showSuccess(email);
    else this.show(null, this.messageOf(answer.Message ?? ''));
  }

  private async showSuccess(email: string): Promise<void> {
    await pause(800);
    const sent = { closeAlert: () => this.isOnScreen && void this.pages.pop() };
    this.show(
      sent,
      this.text('ResetPasswordMess').replace('[email]', () => email),
    );
  }

  private show(page: AlertPage | null, text: string): void {
    this.helper.createAlert(page, this.text('ForgotPassword'), text);
  }
}
