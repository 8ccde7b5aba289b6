import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { createAlert, hideLoading, showLoading, type LoadingPage } from '../common/helper/dialogs';
import { openExternalLink } from '../common/helper/navigation';
import { getPhrase } from '../common/helper/phrases';
import { isLoopback, readUserRecord, showSignInError } from '../common/helper/sign-in';
import type { SignInScreen } from '../common/live-references';
import { Device } from '../device/device';
import { AuthService } from './auth-service';
import { ProfileService } from './profile-service';
import { SignedInUser } from './signed-in-user';

const TITLES: Record<string, string | undefined> = { Google: 'SignInGGAccount', Facebook: 'SignInFBAccount' };

/**
 * Sign-in through an outside provider. In a browser tab, it ends with a link that opens the application. On
 * devices without such tabs, a browser inside the application opens, and is closed when it is redirected to
 * the device.
 */
@Injectable({ providedIn: 'root' })
export class BrowserSignIn implements LoadingPage {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly user = inject(SignedInUser);
  loading?: LoadingPage['loading'];

  async openBrowserTab(address = '', provider = '', page?: SignInScreen): Promise<void> {
    if (!address) await this.auth.markSignInStarted();
    const company = this.globals.companyCode.toLowerCase();
    const target = address || this.providerAddress('OAuthLogin', provider, `&companycode=${company}`);
    if (/^https?:/i.test(target) && (await this.device.links.openTab(target, this.color))) return;

    if (!address) await this.auth.takeStartedSignIn();
    if (page) await this.externalLoginWithInAppBrowser(provider, page);
    else openExternalLink(this.device, target);
  }

  private async externalLoginWithInAppBrowser(provider: string, page: SignInScreen): Promise<void> {
    const { links } = this.device;
    let [hasEnded, isClosed] = [false, false];
    const closed = () => {
      if (isClosed) return;
      isClosed = true;
      hideLoading(this);
      page.loginSuccess?.();
    };
    showLoading(this.globals, this);
    await links
      .openInAppBrowser(
        this.providerAddress('ExternalLogin', provider),
        { title: getPhrase(this.globals, TITLES[provider] ?? 'SignIn', 'Settings'), color: this.color },
        {
          pageStarted: (address) => {
            if (hasEnded || !isLoopback(address) || address.startsWith(this.serviceAddress)) return;
            hasEnded = true;
            void this.finish(address)
              .catch((error: unknown) => console.error('Sign-in:', error))
              .then(() => links.closeInAppBrowser());
          },
          pageLoaded: () => hideLoading(this),
          closed,
        },
      )
      .catch(() => {
        closed();
        const text = (key: string) => getPhrase(this.globals, key, 'Settings');
        void createAlert(this.globals, null, text('SignIn'), text('sslCertificateNotSecure'));
      });
  }

  /** Reads the address of the last redirect: it has the user's token, an error, or neither */
  private async finish(address: string): Promise<void> {
    const user = readUserRecord(address);
    if (user) {
      this.user.signIn(user);
      await this.profile.renew();
    } else if (/[?&]error=/i.test(address)) showSignInError(this.globals, address);
  }

  private providerAddress(page: string, provider: string, more = ''): string {
    const query = `provider=${provider}&response_type=token&client_id=OrbeskApp${more}`;
    return `${this.serviceAddress}Account/${page}?${query}`;
  }

  /**
   * In development the service runs on this device too, so its own pages don't count as the end of the
   * sign-in
   */
  private get serviceAddress(): string {
    return new URL(this.globals.externalServiceUrl, document.baseURI).href;
  }

  private get color(): string {
    return this.globals.baseData?.headercolor ?? '';
  }
}
