import { Component, inject, input, type OnInit } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import type { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { getPhrase } from '../../common/helper/phrases';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { SignedInUser } from '../../providers/signed-in-user';
import { AccountService, isUser } from '../../services/account-service';
import { FormField } from '../../widgets/form-field/form-field';
import { Icon } from '../../widgets/icons/icon';
import { veltClose, veltPerson } from '../../widgets/icons/icons';
import { AccountScreen } from './account-screen';

/** E-mail address. The name may be quoted, and the host may be an IP address in brackets. */
const EMAIL =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$/i;

/** Asks for the e-mail address when a provider's sign-in has returned none */
@Component({
  selector: 'page-add-email-to-account',
  imports: [FormField, Icon, IonContent, ReactiveFormsModule],
  templateUrl: './add-email-to-account-page.html',
  styleUrl: './account-screen.scss',
})
export class AddEmailToAccountPage extends AccountScreen implements LoadingPage, OnInit {
  /** Keeps the module key of the page below */
  static override readonly moduleKey = undefined;
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'full-screen',
    label: getPhrase(globals, 'UpdateInformation', 'Settings'),
  });

  private readonly service = inject(AccountService);
  private readonly user = inject(SignedInUser);
  protected readonly close: CloseModal<{ cancelSignin: boolean }> = modalCloser();
  loading?: LoadingPage['loading'];

  readonly firstname = input('');
  readonly lastname = input('');
  readonly loginprovider = input('');
  readonly providerkey = input('');

  protected readonly icons = { veltClose, veltPerson };
  protected readonly form = new FormGroup({
    firstName: new FormControl({ value: '', disabled: true }, { nonNullable: true }),
    lastName: new FormControl({ value: '', disabled: true }, { nonNullable: true }),
    email: new FormControl('', { nonNullable: true }),
  });

  ngOnInit(): void {
    this.form.patchValue({ firstName: this.firstname(), lastName: this.lastname() });
  }

  protected async externalLogin(): Promise<void> {
    const email = this.form.controls.email.value;
    if (this.isSending) return;
    this.messages = { email: EMAIL.test(email) ? '' : this.text('EnterEmail') };
    if (this.messages['email']) return;

    this.helper.showLoading(this);
    const isCurrent = this.user.startSignIn();
    const answer = await this.send(() =>
      this.service.externalLogin(
        email,
        this.firstname(),
        this.lastname(),
        this.loginprovider(),
        this.providerkey(),
      ),
    );
    this.helper.hideLoading(this);
    if (!isCurrent()) return void this.close();
    if (!isUser(answer)) return this.helper.createAlert(null, '', this.messageOf(answer.Message));
    this.user.signIn(answer);
    await this.close();
  }
}
