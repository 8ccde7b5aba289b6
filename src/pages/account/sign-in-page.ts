import { Component, inject, input, type OnInit } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { SignInScreen } from '../../common/live-references';
import type { UserRecord } from '../../common/records';
import { emailValidator } from '../../common/validators';
import { AuthService } from '../../providers/auth-service';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { SignedInUser } from '../../providers/signed-in-user';
import { AccountService, isUser, type Refusal } from '../../services/account-service';
import { BlockCopyPasteDirective } from '../../widgets/block-copy-paste-directive';
import { FormField } from '../../widgets/form-field/form-field';
import { Icon } from '../../widgets/icons/icon';
import { veltClose, veltHelp, veltLock, veltMail, veltPerson } from '../../widgets/icons/icons';
import { OfflineNote } from '../../widgets/page-header/offline-note';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AccountScreen, isAccountScreen, pause } from './account-screen';

const help = () => import('./help-sign-in-page').then((file) => file.HelpSignInPage);

/** Sign-in with e-mail address and password. It opens as a page, in the first-run walkthrough as a modal. */
@Component({
  selector: 'page-setting-signin',
  imports: [
    BlockCopyPasteDirective,
    FormField,
    Icon,
    IonContent,
    IonFooter,
    IonSpinner,
    OfflineNote,
    PageHeader,
    ReactiveFormsModule,
  ],
  templateUrl: './sign-in-page.html',
  styleUrls: ['./account-screen.scss', './sign-in-page.scss'],
})
export class SignInPage extends AccountScreen implements SignInScreen, OnInit {
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'full-screen',
    label: getPhrase(globals, 'SignIn', 'Settings'),
    hasStack: true,
  });

  private readonly auth = inject(AuthService);
  private readonly service = inject(AccountService);
  private readonly user = inject(SignedInUser);
  protected readonly close: CloseModal<{ cancelSignin: boolean }> = modalCloser();

  /** A field, not an input: the framework sets `modal` itself on components in modals */
  protected readonly modal: boolean = false;

  /** Initial e-mail address after a password reset, since another user may have been signed in */
  readonly email = input('');

  protected readonly icons = { veltClose, veltHelp, veltLock, veltMail, veltPerson };
  protected isPasswordShown = false;
  private readonly hasSignedOut: boolean;
  protected readonly form: FormGroup<{ email: FormControl<string>; password: FormControl<string> }>;

  constructor() {
    super();
    const email = (this.auth.hasLoggedIn() && this.globals.user?.userName) || '';
    // Signs the user out, since somebody else may sign in now. Unsaved edits of lists wait for the same user.
    if (email) this.auth.logout();
    this.hasSignedOut = email !== '';
    this.form = new FormGroup({
      email: new FormControl(email, { nonNullable: true, validators: [Validators.required, emailValidator] }),
      password: new FormControl('', {
        nonNullable: true,
        validators: [Validators.required, Validators.minLength(6)],
      }),
    });
    this.globals.activeComponent = this;
  }

  ngOnInit(): void {
    if (this.email()) this.form.controls.email.setValue(this.email());
  }

  /** The user may have signed in on a page above this one */
  override ionViewDidEnter(): void {
    super.ionViewDidEnter();
    if (this.auth.hasLoggedIn()) void this.leave();
    // Below may lie the account of the user who is signed out now, or the form for a new password, which works once
    else if (this.hasSignedOut || this.email()) void this.removeAccountPages();
  }

  protected async onSignIn(): Promise<void> {
    const { email, password } = this.form.controls;
    if (this.isSending) return;
    if (email.invalid) this.messages = { ...this.messages, email: this.emailMessage(email) };
    else if (password.invalid) this.messages = { ...this.messages, password: this.passwordMessage(password) };
    else {
      const isCurrent = this.user.startSignIn();
      const answer = await this.send(async () =>
        this.service.login(email.value, await this.secretOf(password.value)),
      );
      if (!isCurrent()) return;
      if (isUser(answer)) this.signedIn(answer);
      else this.refused(answer);
    }
  }

  private signedIn(user: UserRecord): void {
    this.user.signIn(user);
    this.loginSuccess();
    // The user may have left this page and opened another sign-in page before the answer
    const { activeComponent } = this.globals;
    if (activeComponent !== this) activeComponent?.loginSuccess?.();
  }

  /** Also called after a provider's sign-in */
  loginSuccess(): void {
    if (!this.auth.hasLoggedIn()) return;
    void this.user.logVisit();
    if (this.isOnScreen) void this.leave();
  }

  private refused({ Message, error_description = '' }: Refusal): void {
    const minutes = Message && blockedFor(Message);
    const text = minutes
      ? this.text('BlockLogin').replace('@', () => this.helper.convertToArabic(minutes))
      : this.messageOf(Message || error_description);
    this.helper.createAlert(null, this.text('SignIn'), text);
  }

  /** Goes back to the page that asked for the sign-in */
  private async leave(): Promise<void> {
    if (this.globals.goToAccFromHome && this.helper.getPage('settings')) {
      // This page may still be opening, and until then no other page opens
      await this.pages.clearWay();
      // A message may have waited for the same, and would open no page while the settings do. "Back" from there
      // leads on to the settings.
      await pause(0);
      if (this.isOnScreen) this.helper.goToSettings();
      return;
    }
    if (this.modal) {
      await this.close();
      return;
    }
    await this.removeAccountPages();
    // The user may be on the way back already, and then `pop` would close the next page too
    await this.pages.removePage(SignInPage);
  }

  /** Removes all account pages below this one */
  private removeAccountPages(): Promise<void> {
    return this.pages.removePages(
      (page, place, pages) => isAccountScreen(page) && place < pages.lastIndexOf(SignInPage),
    );
  }

  protected forgotPassword = (): Promise<void> => this.open('forgotpassword');

  protected helpSignin = (): Promise<unknown> => this.pages.openModal(help);
}

/**
 * Minutes for which the sign-in is blocked after too many attempts: "15". The message contains JSON as a
 * text.
 */
function blockedFor(message: string): string | undefined {
  if (!message.includes('BLOCK_LOGIN')) return undefined;
  try {
    return String((JSON.parse(message) as { Duration: number }).Duration);
  } catch {
    return undefined;
  }
}
