import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { CERTIFICATE_REFUSED, type ServiceMessage, type UserRecord } from '../common/records';
import { Requests, isBusy, isFragment, type Answer, type RequestOptions } from '../data/requests';

/** A picture of letters that the user has to type, and the token that the service knows it by */
export interface Captcha {
  /** Data address of the picture: "data:image/png;base64,…" */
  imageBase64: string;
  token: string;
}

export interface Registration {
  firstName: string;
  lastName: string;
  email: string;
  /** Plain text, or its digest in the more secure mode. All passwords below are sent in the same way. */
  password: string;
  captcha?: string;
  captchaToken?: string;
}

/** Error body of a failed token request */
interface TokenError {
  error: string;
  error_description: string;
}

const LOGIN_FAILED: TokenError = { error: 'invalid_grant', error_description: 'EMAIL_PASSWORD_NOT_MATCH' };

/** Error body of a refused request. It has no code when the body can't be read. */
export type Refusal = Partial<ServiceMessage & TokenError>;

/** Tells a signed-in user from a refusal, which may also come with status 200 */
export const isUser = (answer: UserRecord | Refusal): answer is UserRecord =>
  !('Message' in answer && answer.Message) && 'access_token' in answer && !!answer.access_token;

const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data);

/**
 * Account requests: registration, sign-in, passwords. A refusal is returned as a record with the service's
 * error code in `Message`. Without a readable answer it is `CERTIFICATE_REFUSED`, whose text says that the
 * connection failed.
 */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  /** E-mail addresses of registrations that have succeeded, or had no answer */
  private readonly created = new Set<string>();
  /** Codes of reset links whose request had no answer, so that the link may be used up */
  private readonly unansweredCodes = new Set<string>();

  async getCaptcha(): Promise<Partial<Captcha> | ServiceMessage> {
    const answer = await this.send(`captcha/${this.globals.companyCode}`, { accept: isRecord });
    return answer.outcome === 'ok' ? answer.data : refusalOf(answer);
  }

  /**
   * Registers a user. An answer without `Message` means success. There is no retry: the account may exist
   * although the answer was lost, and a second request would be refused.
   */
  async createAccount(registration: Registration): Promise<Partial<ServiceMessage>> {
    const hasCaptcha = registration.captcha !== undefined;
    const answer = await this.send(hasCaptcha ? 'registerwithcaptcha' : 'register', {
      method: 'POST',
      body: { ...registration, AppName: this.appName, companyCode: this.globals.companyCode },
      timeout: 'register',
      retry: false,
      accept: isRecord,
    });
    const result = answer.outcome === 'ok' ? answer.data : refusalOf(answer);
    if (!result.Message || result === CERTIFICATE_REFUSED) this.created.add(registration.email);
    return result;
  }

  /** Whether a registration since the start of the app has created the account, or may have without an answer */
  mayHaveCreated = (email: string): boolean => this.created.has(email);

  /** Returns the user or a refusal; `isUser` tells them apart */
  async login(userName: string, password: string): Promise<UserRecord | Refusal> {
    const answer = await this.askForToken(userName, password);
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    return answer.outcome === 'ok' ? withName(answer.data, userName) : LOGIN_FAILED;
  }

  private askForToken(userName: string, password: string): Promise<Answer<Record<string, unknown>>> {
    const { serviceBaseUrl } = this.globals;
    return this.requests.send(`${serviceBaseUrl.replace('ksa', '')}token`, {
      method: 'POST',
      body: new URLSearchParams({ grant_type: 'password', username: userName, password }),
      retry: false,
      onlineOnly: false,
      accept: isRecord,
    });
  }

  /** Requests a mail with a link for a new password; true when the service has accepted the request */
  async forgotPassword(email: string): Promise<true | Refusal> {
    const answer = await this.send('forgotpassword', {
      method: 'POST',
      body: new URLSearchParams({
        Email: email,
        CompanyCode: this.globals.companyCode,
        AppName: this.appName,
        MoreSecure: String(this.globals.isUseMoreSecurityData),
        Language: currentLanguage(this.globals),
      }),
      answer: 'text',
      accept: isFragment,
    });
    if (answer.outcome === 'ok') return true;
    const { error } = bodyOf(answer);
    return error ? { error } : refusalOf(answer);
  }

  /**
   * Sets a new password. `code` comes from the mailed link. Undefined while nobody knows whether it was set: the
   * answer may get lost after the service has done its work, and the link, which works once, is refused from then
   * on. So after a refusal that follows a lost answer, a sign-in tells whether the password was set. Other refusals
   * need none, since the service blocks users after some wrong passwords.
   */
  async changePassword(password: string, email = '', code = ''): Promise<boolean | undefined> {
    const isFromLink = email !== '' && code !== '';
    const answer = await this.send('ResetPassword', {
      method: 'POST',
      body: new URLSearchParams({
        ...(isFromLink && { Email: email }),
        Password: password,
        ...(isFromLink && { Code: code }),
        ConfirmPassword: password,
      }),
      retry: false,
      answer: 'text',
      accept: isFragment,
    });
    if (answer.outcome === 'ok') return true;
    if (isLost(answer)) {
      if (isFromLink) this.unansweredCodes.add(code);
      return undefined;
    }
    if (!this.unansweredCodes.has(code)) return false;
    const isSet = await this.isPassword(email, password);
    if (isSet !== undefined) this.unansweredCodes.delete(code);
    return isSet;
  }

  /** Undefined without an answer, and while the service blocks the user's sign-in */
  private async isPassword(email: string, password: string): Promise<boolean | undefined> {
    const answer = await this.askForToken(email, password);
    const isBlocked = String(bodyOf(answer).Message).includes('BLOCK_LOGIN');
    if (isBlocked || isLost(answer) || answer.outcome === 'refused') return undefined;
    return answer.outcome === 'ok' && isUser(answer.data);
  }

  /** Signs in with another provider's account, whose e-mail address the user has typed */
  async externalLogin(
    email: string,
    firstName: string,
    lastName: string,
    provider: string,
    providerKey: string,
  ): Promise<UserRecord | ServiceMessage> {
    const steps = [email, firstName, lastName, provider, providerKey].map(pathStep).join('/');
    const answer = await this.requests.send(`${this.globals.servicesUrl}account/externalsignin/${steps}`, {
      onlineOnly: false,
      accept: isRecord,
    });
    const user = answer.outcome === 'ok' && withName(answer.data, email);
    return user && isUser(user) ? user : refusalOf(answer);
  }

  /** Deletes the account of the user who is signed in at the moment of the call */
  deleteAccount(): Promise<Answer<string>> {
    const { user } = this.globals;
    return this.send('delete', {
      headers: user ? { Authorization: `Bearer ${user.access_token}` } : {},
      timeout: 'register',
      retry: false,
      answer: 'text',
      accept: isFragment,
    });
  }

  /** Other apps that accept the same account, as JSON5 text; "" without an answer */
  async getHelpSigninContent(): Promise<string> {
    const answer = await this.requests.send<string>(`${this.globals.servicesUrl}home/favoriteapps`, {
      onlineOnly: false,
      answer: 'text',
    });
    return answer.outcome === 'ok' ? answer.data.replace('"', '').replace('"', '') : '';
  }

  private get appName(): string {
    return this.globals.configData?.common?.appname?.['en-gb'] ?? '';
  }

  private send<T>(path: string, options: RequestOptions<T>): Promise<Answer<T>> {
    return this.requests.send(`${this.globals.externalServiceUrl}account/${path}`, {
      onlineOnly: false,
      ...options,
    });
  }
}

/** Whether the service may have done its work without the app getting its answer */
const isLost = (answer: Answer<unknown>): boolean =>
  isBusy(answer) || (answer.outcome === 'failed' && answer.status === undefined);

/** The record in an answer. A refusal may also come with a success status. */
function bodyOf(answer: Answer<unknown>): Refusal {
  const body = answer.outcome === 'ok' ? answer.data : answer.outcome === 'failed' && answer.body;
  return isRecord(body) ? body : {};
}

function refusalOf(answer: Answer<unknown>): ServiceMessage {
  const { Message, ...more } = bodyOf(answer);
  return Message && typeof Message === 'string' ? { ...more, Message } : CERTIFICATE_REFUSED;
}

/** The service may leave out the user name, so the typed one fills in */
const withName = (answer: Partial<UserRecord> & Refusal, typed: string): UserRecord | Refusal => ({
  ...answer,
  userName: answer.userName || typed,
});

/** "." and ".." would lead to another path, even escaped */
const pathStep = (value: string): string => (/^\.{1,2}$/.test(value) ? '' : encodeURIComponent(value));
