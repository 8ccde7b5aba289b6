import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { SignInScreen } from '../../common/live-references';
import { AuthService } from '../../providers/auth-service';
import { Icon } from '../../widgets/icons/icon';
import { veltApple, veltFacebook, veltForward, veltGoogle } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { PageHeader } from '../../widgets/page-header/page-header';
import { AccountScreen } from './account-screen';

/** Ways to sign in or register */
@Component({
  selector: 'page-setting-account',
  imports: [Icon, IonContent, Markup, PageHeader],
  templateUrl: './account-page.html',
  styleUrls: ['./account-screen.scss', './account-list.scss'],
})
export class AccountPage extends AccountScreen implements SignInScreen {
  private readonly auth = inject(AuthService);

  /** Sign-in through Google, Facebook and Apple is not offered */
  protected readonly enableSocialLogin: boolean = false;
  protected readonly veltForward = veltForward;
  protected readonly providers = [
    { name: 'Facebook', text: this.text('SignInFBAccount'), icon: veltFacebook },
    { name: 'Google', text: this.text('SignInGGAccount'), icon: veltGoogle },
    ...(this.globals.isIOS && this.globals.enableAppleSignIn
      ? [{ name: 'Apple', text: 'Sign in with Apple', icon: veltApple }]
      : []),
  ];

  override ionViewDidEnter(): void {
    super.ionViewDidEnter();
    this.globals.activeComponent = this;
    // The answer to a sign-in may have come while another page was above this one
    this.loginSuccess();
  }

  protected externalLogin = (provider: string): void => this.helper.openBrowserTab('', provider, this);

  /** Called when a sign-in has ended, successful or not. The page may be covered or closed by then. */
  loginSuccess(): void {
    if (this.auth.hasLoggedIn()) void this.pages.removePage(AccountPage);
  }
}
