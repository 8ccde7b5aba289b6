import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import { getQueryString } from '../../../common/helper/navigation';
import { readUserRecord, showSignInError } from '../../../common/helper/sign-in';
import { Device } from '../../../device/device';
import { AuthService } from '../../../providers/auth-service';
import { PageStack } from '../../../providers/page-stack';
import { SignedInUser } from '../../../providers/signed-in-user';

/** Links that open the application: a new password, and the way back from a provider's sign-in */
@Injectable({ providedIn: 'root' })
export class AppLinks {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly pages = inject(PageStack);
  private readonly user = inject(SignedInUser);
  /** The reset link that was tapped last */
  private resetLink = '';

  follow(): void {
    this.device.app.onLink((address) => void this.opened(address));
  }

  private async opened(address: string): Promise<void> {
    const link = address.toLowerCase();
    // Also offline: the page says so, and works as soon as the connection returns
    if (link.includes('//account/resetpassword/')) await this.resetPassword(address);
    else if (link.includes('externallogin') && this.globals.isOnline) await this.endSignIn(address, link);
  }

  /**
   * The e-mail address comes first and the code second, whatever they are called. The link tapped last counts: it may be
   * newer, or for another account.
   */
  private async resetPassword(address: string): Promise<void> {
    const [email, resetCode] = address
      .slice(address.indexOf('?') + 1)
      .split('&')
      .map(valueOf);
    const page = this.globals.root?.findPage('ChangePasswordPage');
    if (!address.includes('?') || !email || !resetCode || !page) return;
    // Until the page is left: a second tap on the link opens no second page
    const isOpen = this.globals.isOnDeepLinks;
    if (isOpen && address === this.resetLink) return;
    this.globals.isOnDeepLinks = true;
    this.resetLink = address;
    this.globals.homepage?.hideLeftMenu();
    await this.pages.clearWay();
    // The first link's page opens at once: an offer of the home would come up in between
    if (isOpen && (await this.pages.pages()).at(-1) === (await page())) await this.pages.pop();
    if (address !== this.resetLink) return;
    // Closing the earlier link's page has cleared the flag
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
    // What is open shows the lists of the user before, and may be about to change them
    if (this.user.isSomebodyElse(user)) await this.goHome();
    if (!isCurrent()) return;
    this.user.signIn(user);
    this.globals.activeComponent?.loginSuccess?.();
    await this.user.logVisit();
  }

  private async goHome(): Promise<void> {
    await this.pages.clearWay();
    await this.pages.popToHome();
  }

  private async askForEmail(address: string): Promise<void> {
    const page = this.globals.root?.findPage('AddEmailToAccountPage');
    if (!page) return;
    // As above: who it will be, only the user can tell
    if (this.auth.hasLoggedIn()) await this.goHome();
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

/** Undefined when the text is broken */
function valueOf(parameter: string): string | undefined {
  try {
    return decodeURIComponent(parameter.slice(parameter.indexOf('=') + 1));
  } catch {
    return undefined;
  }
}
