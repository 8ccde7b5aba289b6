import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage } from '../common/helper/phrases';
import { CERTIFICATE_REFUSED, type ServiceMessage, type UserRecord } from '../common/records';
import { Requests, type Answer, type RequestOptions } from '../data/requests';

/** A picture whose letters a person types, and the token that belongs to it */
export interface Captcha {
  /** A whole image address */
  imageBase64: string;
  token: string;
}

export interface Registration {
  firstName: string;
  lastName: string;
  email: string;
  /** In the more secure mode its digest, like every password below */
  password: string;
  captcha?: string;
  captchaToken?: string;
}

/** Why a sign-in has failed, as the token request says it */
interface TokenError {
  error: string;
  error_description: string;
}

const LOGIN_FAILED: TokenError = { error: 'invalid_grant', error_description: 'EMAIL_PASSWORD_NOT_MATCH' };

/** Why the service does not do what it was asked for: a code, or none that can be read */
export type Refusal = Partial<ServiceMessage & TokenError>;

/** An answer to a sign-in may be a refusal, whatever its status */
export const isUser = (answer: UserRecord | Refusal): answer is UserRecord =>
  !('Message' in answer && answer.Message) && 'access_token' in answer && !!answer.access_token;

const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data);

/**
 * What the account pages ask of the data service. A refusal comes back as a record with the service's code in
 * `Message`; a request without a readable answer gives the code whose text says that the connection failed.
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
   * A record without `Message` is a new account. The request is sent once: the account may exist although the answer was
   * lost, and a second one would be refused.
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

  /** Whether a registration in this run may have made the account without the app hearing of it */
  mayHaveCreated = (email: string): boolean => this.unanswered.has(email);

  /** The user, or a refusal: `isUser` tells */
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

  /** True once the mail is on its way */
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

  /** `code`: from the mailed link */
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

  /** Signs in with a provider that has told no e-mail address */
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

  /** For the user who is signed in at the moment of the call */
  deleteAccount(): Promise<Answer<string>> {
    const { user } = this.globals;
    return this.send('delete', {
      headers: user ? { Authorization: `Bearer ${user.access_token}` } : {},
      timeout: 'register',
      retry: false,
      answer: 'text',
    });
  }

  /** The sibling applications as relaxed JSON; "" when there is no answer */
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

/** What the service has said, also where it refuses with a success status */
function bodyOf(answer: Answer<unknown>): Refusal {
  const body = answer.outcome === 'ok' ? answer.data : answer.outcome === 'failed' && answer.body;
  return isRecord(body) ? body : {};
}

function refusalOf(answer: Answer<unknown>): ServiceMessage {
  const { Message, ...more } = bodyOf(answer);
  return Message && typeof Message === 'string' ? { ...more, Message } : CERTIFICATE_REFUSED;
}

/** The service may leave out what the user has typed */
const withName = (answer: Partial<UserRecord> & Refusal, typed: string): UserRecord | Refusal => ({
  ...answer,
  userName: answer.userName || typed,
});

/** "." and ".." would change the path, whether escaped or not */
const pathStep = (value: string): string => (/^\.{1,2}$/.test(value) ? '' : encodeURIComponent(value));
