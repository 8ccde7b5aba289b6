import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import { getQueryString } from '../../../common/helper/navigation';
import { readUserRecord, showSignInError } from '../../../common/helper/sign-in';
import { Device } from '../../../device/device';
import { AuthService } from '../../../providers/auth-service';
import { PageStack } from '../../../providers/page-stack';
import { SignedInUser } from '../../../providers/signed-in-user';

/** Handles links that open the app: password resets, and the return from a sign-in provider's page */
@Injectable({ providedIn: 'root' })
export class AppLinks {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly pages = inject(PageStack);
  private readonly user = inject(SignedInUser);
  /** The last reset link tapped */
  private resetLink = '';

  follow(): void {
    this.device.app.onLink((address) => void this.opened(address));
  }

  private async opened(address: string): Promise<void> {
    const link = address.toLowerCase();
    // Also opened offline: the page shows that there is no connection, and works once it returns
    if (link.includes('//account/resetpassword/')) await this.resetPassword(address);
    else if (link.includes('externallogin') && this.globals.isOnline) await this.endSignIn(address, link);
  }

  /**
   * Opens the page for a new password. The link's first parameter is the e-mail address and the second the
   * code; their names vary. A new link replaces an open one, since it may be newer or for another account.
   */
  private async resetPassword(address: string): Promise<void> {
    const [email, resetCode] = address
      .slice(address.indexOf('?') + 1)
      .split('&')
      .map(valueOf);
    const page = this.globals.root?.findPage('ChangePasswordPage');
    if (!address.includes('?') || !email || !resetCode || !page) return;
    // The flag is set until the page closes, so a second tap on the same link doesn't open a second page
    const isOpen = this.globals.isOnDeepLinks;
    if (isOpen && address === this.resetLink) return;
    this.globals.isOnDeepLinks = true;
    this.resetLink = address;
    this.globals.homepage?.hideLeftMenu();
    await this.pages.clearWay();
    // Replaces the page of the earlier link. Returning to the home in between would let it show its start-up
    // dialogs.
    if (isOpen && (await this.pages.pages()).at(-1) === (await page())) {
      await this.pages.pop();
      // The page below may have been tapped meanwhile, and nothing else opens while its page does
      await this.pages.clearWay();
    }
    if (address !== this.resetLink) return;
    // Closing the earlier page has cleared the flag
    this.globals.isOnDeepLinks = true;
    await this.pages.push(page, { resetPassData: { email, resetCode } });
  }

  private async endSignIn(address: string, link: string): Promise<void> {
    this.device.links.closeTab();
    if (!(await this.auth.takeStartedSignIn())) return;
    if (link.includes('success')) await this.signIn(address);
    else if (link.includes('email_not_provided')) await this.askForEmail(address);
    else showSignInError(this.globals, address);
  }

  private async signIn(address: string): Promise<void> {
    const user = readUserRecord(address);
    if (!user) {
      const message = this.helper.getAuthMessage('INVALID_ACCESS_TOKEN');
      return this.helper.createAlert(null, this.helper.getPhrase('SignIn', 'Settings'), message);
    }
    const isCurrent = this.user.startSignIn();
    // Open pages show the previous user's lists, and might save changes to them
    if (this.user.isSomebodyElse(user)) await this.pages.popToHome();
    if (!isCurrent()) return;
    this.user.signIn(user);
    this.globals.activeComponent?.loginSuccess?.();
    await this.user.logVisit();
  }

  private async askForEmail(address: string): Promise<void> {
    const page = this.globals.root?.findPage('AddEmailToAccountPage');
    if (!page) return;
    // Closes the previous user's pages here too, since another user may sign in
    if (this.auth.hasLoggedIn()) await this.pages.popToHome();
    const read = (name: string) => getQueryString(address, name);
    await this.pages.openModal(page, {
      firstname: read('firstName'),
      lastname: read('lastName'),
      loginprovider: read('loginProvider'),
      providerkey: read('providerKey'),
    });
    this.globals.activeComponent?.loginSuccess?.();
  }
}

/** The decoded value of a parameter; undefined when it can't be decoded */
function valueOf(parameter: string): string | undefined {
  try {
    return decodeURIComponent(parameter.slice(parameter.indexOf('=') + 1));
  } catch {
    return undefined;
  }
}
