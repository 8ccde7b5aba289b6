import { Directive, inject, input } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { GlobalVars } from '../../common/global-vars';
import { sha256Hex } from '../../common/helper/sha256';
import { Helper } from '../../helper/helper';
import { PageStack, type PageClass } from '../../providers/page-stack';

/** What the pages around a user's account share. Messages of their forms stand below the fields, one at a time. */
@Directive()
export abstract class AccountScreen {
  static readonly moduleKey: string | undefined = 'profile';

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly pages = inject(PageStack);
  protected readonly text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  /** Who has opened the page: callers say so, and nothing depends on it */
  readonly module = input<string>();

  /** Field to message */
  protected messages: Record<string, string | undefined> = {};
  /** While its request runs, a form sends nothing more */
  protected isSending = false;
  /** Answers and pauses that end later still say what they have to say, but open and close no page */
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

  /** What a refusal's code means; a code that says nothing counts as no answer */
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

  /** A password as the data service gets it */
  protected secretOf = async (password: string): Promise<string> =>
    this.globals.isUseMoreSecurityData ? sha256Hex(password) : password;
}

export const isAccountScreen = (page: PageClass): boolean =>
  (page as { prototype?: unknown }).prototype instanceof AccountScreen;

export const pause = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));
