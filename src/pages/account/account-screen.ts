import { Directive, inject, input } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { GlobalVars } from '../../common/global-vars';
import { sha256Hex } from '../../common/helper/sha256';
import { Helper } from '../../helper/helper';
import { PageStack, type PageClass } from '../../providers/page-stack';

/** Base of the account pages. Error messages of a form stand below its fields, one at a time. */
@Directive()
export abstract class AccountScreen {
  static readonly moduleKey: string | undefined = 'profile';

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly pages = inject(PageStack);
  protected readonly text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  /** Set by callers to name themselves. Nothing depends on it. */
  readonly module = input<string>();

  /** Error messages by field name */
  protected messages: Record<string, string | undefined> = {};
  /** Blocks the form while its request is running */
  protected isSending = false;
  /** False once the page was left: late answers may still show an alert, but no longer navigate */
  protected isOnScreen = false;

  ionViewDidEnter(): void {
    this.isOnScreen = true;
  }

  ionViewDidLeave(): void {
    this.isOnScreen = false;
  }

  protected async send<T>(request: () => Promise<T>): Promise<T> {
    this.isSending = true;
    const answer = await request();
    this.isSending = false;
    return answer;
  }

  protected async open(name: string, params?: Record<string, unknown>): Promise<void> {
    const page = this.globals.root?.findPage(name);
    if (page) await this.pages.push(page, params);
  }

  /** Text for the service's error code. An unknown code gets the text for a failed connection. */
  protected messageOf = (code: string): string =>
    this.helper.getAuthMessage(code) || this.helper.getAuthMessage('SSLCERTIFICATE_NOT_SECURE');

  protected emailMessage = ({ value }: FormControl<string>): string =>
    this.text(value ? 'InvalidEmail' : 'EnterEmail');

  protected passwordMessage({ value }: FormControl<string>): string {
    if (!value) return this.text('EnterPassword');
    return this.text(
      this.globals.isUseMoreSecurityData ? 'InvalidPasswordWithMoreSecure' : 'InvalidPassword',
    );
  }

  /** The password as the data service expects it: hashed in the more secure mode */
  protected secretOf = async (password: string): Promise<string> =>
    this.globals.isUseMoreSecurityData ? sha256Hex(password) : password;
}

export const isAccountScreen = (page: PageClass): boolean =>
  (page as { prototype?: unknown }).prototype instanceof AccountScreen;

export const pause = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));
