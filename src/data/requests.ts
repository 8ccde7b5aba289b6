import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, type ServiceMessage } from '../common/records';
import { Device } from '../device/device';

/** How a request ended. Callers branch on `outcome`; nothing is thrown across a service's border. */
export type Answer<T> =
  | { outcome: 'ok'; data: T }
  /** Nothing was sent */
  | { outcome: 'offline' }
  /** The host's certificate was refused; nothing was sent */
  | { outcome: 'refused' }
  /** `body` and `status`: what the service said, where it answered with an error status */
  | { outcome: 'failed'; body?: unknown; status?: number };

/** The service no longer knows the user's token: the password was changed elsewhere, or the account deleted */
export const isTokenRefused = (answer: Answer<unknown>): boolean =>
  answer.outcome === 'failed' && answer.status === 401;

/**
 * What a service hands to its callers: the data, a message where the certificate was refused, `otherwise` where there
 * is no answer
 */
export function dataOr<D, T = never>(answer: Answer<T>, otherwise: D): T | D | ServiceMessage {
  if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
  return answer.outcome === 'ok' ? answer.data : otherwise;
}

export interface RequestOptions<T> {
  method?: 'GET' | 'POST' | 'PUT';
  headers?: Record<string, string>;
  /** A record is sent as JSON, `URLSearchParams` as a form, a text as it is */
  body?: object | string;
  /** "register": the longer time-out of registration, push and access-log calls */
  timeout?: 'request' | 'register';
  /** Sent again after a failure, `retry` times; off for calls that are sent once */
  retry?: boolean;
  /** Off for calls that go out whatever the network says */
  onlineOnly?: boolean;
  /** The data service's address, where a request goes to another host that has no certificate of ours */
  certificateOf?: string;
  answer?: 'json' | 'text';
  /** Whether the answer has the expected form; any other counts as a failure and is never stored */
  accept?: (data: unknown) => data is T;
}

const REGISTER_TIMEOUT = 30000;

/** The one road to the data service: online test, certificate check, time-out, retries. Never rejects. */
@Injectable({ providedIn: 'root' })
export class Requests {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);

  async send<T>(address: string, options: RequestOptions<T> = {}): Promise<Answer<T>> {
    if (options.onlineOnly !== false && !this.globals.isOnline) return { outcome: 'offline' };
    const isTrusted = await this.isTrusted(options.certificateOf ?? address, this.timeout(options));
    if (isTrusted === undefined) return { outcome: 'failed' };
    if (!isTrusted) return { outcome: 'refused' };

    const attempts = options.retry === false ? 1 : 1 + (Number(this.globals.retry) || 0);
    let answer: Answer<T> = { outcome: 'failed' };
    for (let attempt = 0; attempt < attempts && answer.outcome !== 'ok'; attempt++) {
      answer = await this.attempt(address, options);
    }
    return answer;
  }

  /**
   * With the certificate check on, every host is checked that a request really goes to. Undefined when that takes longer
   * than a request may: the device's check knows no time-out of its own.
   */
  async isTrusted(address: string, timeout = this.timeout()): Promise<boolean | undefined> {
    if (!this.globals.sslCertificateCheck) return true;
    const host = new URL(address, document.baseURI).origin + '/';
    const check = this.device.certificates.check(host, this.globals.sslFingerprint).catch(() => false);
    return new Promise((resolve) => {
      const timer = setTimeout(() => resolve(undefined), timeout);
      void check.then((isTrusted) => {
        clearTimeout(timer);
        resolve(isTrusted);
      });
    });
  }

  private timeout({ timeout }: { timeout?: 'request' | 'register' } = {}): number {
    const { requestTimeout, requestRegisterTimeout = REGISTER_TIMEOUT } = this.globals;
    return timeout === 'register' ? requestRegisterTimeout : requestTimeout;
  }

  private async attempt<T>(address: string, options: RequestOptions<T>): Promise<Answer<T>> {
    try {
      const response = await fetch(address, {
        method: options.method ?? 'GET',
        headers: { ...contentType(options.body), ...options.headers },
        body: isPlain(options.body) ? options.body : JSON.stringify(options.body),
        signal: AbortSignal.timeout(this.timeout(options)),
      });
      if (isElsewhere(response, address)) throw new Error('led to another host');
      const text = await response.text();
      if (!response.ok) return { outcome: 'failed', body: parsed(text), status: response.status };
      const data: unknown = options.answer === 'text' ? text : JSON.parse(text);
      if (options.accept && !options.accept(data)) throw new Error('unexpected form');
      return { outcome: 'ok', data: data as T };
    } catch (error) {
      console.warn(`Request to ${withoutSecrets(address)}:`, error);
      return { outcome: 'failed' };
    }
  }
}

/** Led to another host, as by a hotel's sign-in page: what that says is no answer, whatever its status */
const isElsewhere = ({ redirected, url }: Response, address: string): boolean =>
  redirected && new URL(url).hostname !== new URL(address, document.baseURI).hostname;

/** The service answers with texts and pieces of pages. A whole page is somebody else's, whatever its status. */
export const isPiece = (text: unknown): text is string =>
  typeof text === 'string' && !/^\s*<(!doctype|html)[\s>]/i.test(text.replace(/<!--.*?-->|<\?.*?\?>/gs, ''));

/** Accounts carry e-mail addresses and keys in their paths */
const withoutSecrets = (address: string): string =>
  address.replace(/\?.*/s, '').replace(/\/account\/.*/is, '/account/…');

const isPlain = (body?: object | string): body is URLSearchParams | string =>
  typeof body === 'string' || body instanceof URLSearchParams;

function contentType(body?: object | string): Record<string, string> {
  return body && !isPlain(body) ? { 'Content-Type': 'application/json' } : {};
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
