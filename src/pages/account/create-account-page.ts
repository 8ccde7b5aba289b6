import { Component, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators, type ValidatorFn } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import {
  confirmPassValidator,
  emailValidator,
  notBlankValidator,
  passwordValidator,
  passwordValidatorMoreSecure,
} from '../../common/validators';
import { AccountService, type Captcha } from '../../services/account-service';
import { FormField } from '../../widgets/form-field/form-field';
import { Icon } from '../../widgets/icons/icon';
import { veltAlert, veltCheck } from '../../widgets/icons/icons';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AccountScreen, pause } from './account-screen';

/** Error codes after which the service needs a new captcha */
const CAPTCHA_CODES = ['CAPTCHA_EXPIRED', 'INVALID_INPUT_STRING', 'INVALID_CAPTCHA_DATA'];

const LONGEST_NAME = 64;

const field = (...validators: ValidatorFn[]) =>
  new FormControl('', { nonNullable: true, validators: [Validators.required, ...validators] });

/** Registration. The more secure mode adds a captcha and requires a stronger password. */
@Component({
  selector: 'page-setting-createaccount',
  imports: [FormField, Icon, IonContent, IonSpinner, PageHeader, ReactiveFormsModule],
  templateUrl: './create-account-page.html',
  styleUrls: ['./account-screen.scss', './create-account-page.scss'],
})
export class CreateAccountPage extends AccountScreen {
  private readonly service = inject(AccountService);

  protected readonly isSecure = this.globals.isUseMoreSecurityData;
  protected readonly icons = { veltAlert, veltCheck };
  protected readonly longestName = LONGEST_NAME;
  protected readonly fields = {
    FirstName: field(notBlankValidator, Validators.maxLength(LONGEST_NAME)),
    LastName: field(notBlankValidator, Validators.maxLength(LONGEST_NAME)),
    Email: field(emailValidator),
    Password: this.isSecure
      ? field(passwordValidatorMoreSecure)
      : field(Validators.minLength(6), passwordValidator),
    ConfirmPassword: field(Validators.minLength(6)),
    Captcha: field(),
  };
  private readonly passwords = new FormGroup(
    { Password: this.fields.Password, ConfirmPassword: this.fields.ConfirmPassword },
    confirmPassValidator,
  );
  protected readonly acceptTerms = new FormControl(false, { nonNullable: true });
  protected readonly form = new FormGroup({
    FirstName: this.fields.FirstName,
    LastName: this.fields.LastName,
    Email: this.fields.Email,
    Passwords: this.passwords,
    AcceptTerms: this.acceptTerms,
  });
  protected captcha?: Partial<Captcha>;
  protected readonly agreement = this.text('ReadAndAcceptTerms')
    .replace('{0}', () => `<a href="#termcondition">${this.text('TermsAndConditions')}</a>`)
    .replace('{1}', () => `<a href="#policy">${this.text('PrivacyPolicy')}</a>`);

  constructor() {
    super();
    void this.fetchCaptcha();
  }

  protected async onCreateAccount(): Promise<void> {
    if (this.isSending) return;
    const refused = this.firstRefusal();
    if (refused) this.messages = { ...this.messages, ...refused };
    else await this.send(() => this.register());
  }

  /** The first invalid field from the top, with its error message */
  private firstRefusal(): Record<string, string> | undefined {
    const { FirstName, LastName, Email, Password, Captcha } = this.fields;
    if (FirstName.invalid) return { FirstName: this.text('EnterFirstName') };
    if (LastName.invalid) return { LastName: this.text('EnterLastName') };
    if (Email.invalid) return { Email: this.emailMessage(Email) };
    if (Password.invalid) return { Password: this.passwordMessage(Password) };
    if (this.passwords.invalid) return { ConfirmPassword: this.text('PasswordNotMatch') };
    if (this.isSecure && Captcha.invalid) {
      // The picture may be missing because its request has failed
      if (!this.captcha?.imageBase64) void this.fetchCaptcha();
      return { Captcha: this.text('CaptchaError') };
    }
    return this.acceptTerms.value ? undefined : { AcceptTerms: this.text('NotAcceptTerms') };
  }

  private async register(isSecondTry = false): Promise<void> {
    const { FirstName, LastName, Email, Password, Captcha } = this.fields;
    const { Message, Duration } = await this.service.createAccount({
      firstName: FirstName.value,
      lastName: LastName.value,
      email: Email.value,
      password: await this.secretOf(Password.value),
      captcha: this.isSecure ? Captcha.value : undefined,
      captchaToken: this.captcha?.token,
    });
    if (!Message) {
      this.leadToSignIn(this.text('AccountCreated'));
    } else if (Message === 'EMAIL_ALREADY_TAKEN' && this.service.mayHaveCreated(Email.value)) {
      this.leadToSignIn(this.messageOf(Message));
    } else if (Message === 'BLOCK_REGISTRATION') {
      const text = this.helper
        .getAuthMessage(Message)
        .replace('@', () => this.helper.convertToArabic(String(Duration)));
      this.helper.createAlert(null, '', text);
    } else if (!CAPTCHA_CODES.includes(Message)) {
      this.messages = { ...this.messages, Email: this.messageOf(Message) };
    } else await this.renewCaptcha(isSecondTry);
  }

  /**
   * Requests a new captcha. Without a visible one, the registration is repeated once, since the user can't do
   * anything about it.
   */
  private async renewCaptcha(isSecondTry: boolean): Promise<void> {
    if (!this.isSecure && isSecondTry) {
      this.messages = { ...this.messages, Email: this.messageOf('') };
      return;
    }
    await this.fetchCaptcha();
    if (!this.isSecure) return this.register(true);
    this.messages = { ...this.messages, Email: '', Captcha: this.text('CaptchaError') };
  }

  private async fetchCaptcha(): Promise<void> {
    const answer = await this.service.getCaptcha();
    this.captcha = 'Message' in answer ? undefined : answer;
  }

  private leadToSignIn(reason: string): void {
    const account = { closeAlert: () => void this.goToSignIn() };
    this.helper.createAlert(account, reason, this.text('PleaseLoginAcc'));
  }

  private async goToSignIn(): Promise<void> {
    await pause(1000);
    // Not if somebody has signed in meanwhile, through a provider's link for example
    if (this.isOnScreen && !this.globals.user) await this.open('signin', { module: 'createaccount' });
  }

  /** The text is the label of the tick box, but its links open the legal texts */
  protected async showTerm(tap: Event): Promise<void> {
    const link = (tap.target as Element).closest('a');
    const page = this.globals.root?.findPage('TermConditionPage');
    if (!link || !page) return;
    tap.preventDefault();
    const tabSelected = link.getAttribute('href')?.slice(1);
    const closed = await this.pages.openModal<object, { agree?: boolean }>(page, { tabSelected });
    if (!closed?.data?.agree) return;
    this.acceptTerms.setValue(true);
    this.termsChanged();
  }

  protected termsChanged(): void {
    if (this.acceptTerms.value) this.messages = { ...this.messages, AcceptTerms: '' };
  }
}
