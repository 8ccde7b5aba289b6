import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { CERTIFICATE_REFUSED, type ServiceMessage, type UserRecord } from '../common/records';
import { Requests, type Answer, type RequestOptions } from '../data/requests';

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
  /** E-mail addresses of registrations that had no answer */
  private readonly unanswered = new Set<string>();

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
    if (answer.outcome === 'ok') return answer.data;
    const refusal = refusalOf(answer);
    if (refusal === CERTIFICATE_REFUSED) this.unanswered.add(registration.email);
    return refusal;
  }

  /** True when a registration since the start of the app got no answer, so that the account may exist */
  mayHaveCreated = (email: string): boolean => this.unanswered.has(email);

  /** Returns the user or a refusal; `isUser` tells them apart */
  async login(userName: string, password: string): Promise<UserRecord | Refusal> {
    const { serviceBaseUrl } = this.globals;
    const answer = await this.requests.send(`${serviceBaseUrl.replace('ksa', '')}token`, {
      method: 'POST',
      body: new URLSearchParams({ grant_type: 'password', username: userName, password }),
      retry: false,
      onlineOnly: false,
      accept: isRecord,
    });
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    return answer.outcome === 'ok' ? withName(answer.data, userName) : LOGIN_FAILED;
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
    });
    if (answer.outcome === 'ok') return true;
    const { error } = bodyOf(answer);
    return error ? { error } : refusalOf(answer);
  }

  /** `code` comes from the mailed link */
  async changePassword(password: string, email = '', code = ''): Promise<boolean> {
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
    });
    return answer.outcome === 'ok';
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
