import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, type ServiceMessage } from '../common/records';
import { Device } from '../device/device';

/** How a request ended. Callers branch on `outcome`; nothing is thrown across a service's border. */
export type Answer<T> =
  | { outcome: 'ok'; data: T }
  /** The device is offline; nothing was sent */
  | { outcome: 'offline' }
  /** The host's certificate was refused; nothing was sent */
  | { outcome: 'refused' }
  /** Without a `status` the service didn't answer at all. `body` comes with an error status. */
  | { outcome: 'failed'; body?: unknown; status?: number };

/** The service no longer knows the user's token: the password was changed elsewhere, or the account deleted */
export const isTokenRefused = (answer: Answer<unknown>): boolean =>
  answer.outcome === 'failed' && answer.status === 401;

/** The service, or a proxy before it, can't answer just now: only then are statuses above 501 sent */
export const isBusy = (answer: Answer<unknown>): boolean =>
  answer.outcome === 'failed' && (answer.status ?? 0) > 501;

/**
 * The result that a data service returns: the data, a message when the certificate was refused, or
 * `otherwise` when the request failed
 */
export function dataOr<D, T = never>(answer: Answer<T>, otherwise: D): T | D | ServiceMessage {
  if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
  return answer.outcome === 'ok' ? answer.data : otherwise;
}

export interface RequestOptions<T> {
  method?: 'GET' | 'POST' | 'PUT';
  headers?: Record<string, string>;
  /** An object is sent as JSON, `URLSearchParams` as a form, a string unchanged */
  body?: object | string;
  /** "register" is the longer time-out, for registration, push and access-log calls */
  timeout?: 'request' | 'register';
  /**
   * Whether to retry after a failure, as often as the setting `retry` says. Off for calls that must not be
   * repeated.
   */
  retry?: boolean;
  /**
   * Whether the request needs a connection. Off for calls that are sent even when the device seems offline.
   */
  onlineOnly?: boolean;
  /**
   * Address whose certificate is checked in place of the request's own. For hosts without a pinned
   * certificate this is the data service's address.
   */
  certificateOf?: string;
  /** Whether the browser's cache may answer. By default it may, unless the answer belongs to a user. */
  mayBeCached?: boolean;
  answer?: 'json' | 'text';
  /** Checks the form of the answer. An unexpected answer counts as a failure and is never cached. */
  accept?: (data: unknown) => data is T;
}

const REGISTER_TIMEOUT = 30000;

/**
 * Sends all requests to the data service: online test, certificate check, time-out, retries. Never rejects.
 */
@Injectable({ providedIn: 'root' })
export class Requests {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private answered?: (address: string, answer: Answer<unknown>) => void;

  /** Calls the handler after each request, with its address and its last answer, unless the device is offline */
  onAnswer(handler: (address: string, answer: Answer<unknown>) => void): void {
    this.answered = handler;
  }

  async send<T>(address: string, options: RequestOptions<T> = {}): Promise<Answer<T>> {
    if (options.onlineOnly !== false && !this.globals.isOnline) return { outcome: 'offline' };
    const answer = await this.sendOnline(address, options);
    this.answered?.(address, answer);
    return answer;
  }

  private async sendOnline<T>(address: string, options: RequestOptions<T>): Promise<Answer<T>> {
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
   * Checks the certificate of the host, when the setting `sslCertificateCheck` is on. Undefined when the
   * check takes longer than a request may: the device's check has no time-out of its own.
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
    const limit = new IdleLimit(this.timeout(options));
    let text: string | undefined;
    try {
      const response = await fetch(address, {
        method: options.method ?? 'GET',
        headers: { ...contentType(options.body), ...options.headers },
        body: isPlain(options.body) ? options.body : JSON.stringify(options.body),
        cache: (options.mayBeCached ?? !isPersonal(address, options)) ? 'default' : 'no-store',
        signal: limit.signal,
      });
      if (isFromOtherHost(response, address)) throw new Error('led to another host');
      text = await limit.textOf(response);
      if (!response.ok) return { outcome: 'failed', body: parsed(text), status: response.status };
      const data: unknown = options.answer === 'text' ? text : JSON.parse(text);
      if (options.accept && !options.accept(data)) throw new Error('unexpected form');
      return { outcome: 'ok', data: data as T };
    } catch (error) {
      console.warn(`Request to ${withoutSecrets(address)}:`, error);
      // A whole HTML page is the sign-in page of a public network, not an answer
      return isFragment(text) ? { outcome: 'failed', status: 200 } : { outcome: 'failed' };
    }
  }
}

/**
 * Aborts a request when nothing has arrived for `limit` milliseconds. A long answer takes its time on a slow
 * line, and giving it up to ask again would only fill the line.
 */
class IdleLimit {
  private readonly control = new AbortController();
  readonly signal = this.control.signal;
  private latest?: AbortSignal;

  constructor(private readonly limit: number) {
    this.renew();
  }

  private renew(): void {
    const timeout = AbortSignal.timeout(this.limit);
    // eslint-disable-next-line no-restricted-syntax -- a listener would cause a rendering after each request
    timeout.onabort = () => {
      if (timeout === this.latest) this.control.abort(timeout.reason);
    };
    this.latest = timeout;
  }

  /**
   * Reads the answer. Each part of it begins the time-out anew. A copy is followed, since the browser's tools
   * often can't show an answer whose own stream was read.
   */
  textOf(response: Response): Promise<string> {
    const parts = new WritableStream<unknown>({ write: () => this.renew() });
    void response
      .clone()
      .body?.pipeTo(parts)
      .catch(() => undefined);
    return response.text();
  }
}

/**
 * Whether the request was redirected to another host, such as the sign-in page of a hotel's network. That
 * page isn't an answer, even with status 200.
 */
const isFromOtherHost = ({ redirected, url }: Response, address: string): boolean =>
  redirected && new URL(url).hostname !== new URL(address, document.baseURI).hostname;

/**
 * Accepts plain text and HTML fragments. The service never sends a whole HTML page, so a whole page comes
 * from somewhere else, such as a network's sign-in page.
 */
export const isFragment = (text: unknown): text is string =>
  typeof text === 'string' && !/^\s*<(!doctype|html)[\s>]/i.test(text.replace(/<!--.*?-->|<\?.*?\?>/gs, ''));

/**
 * Whether the answer belongs to a user. The browser's cache doesn't tell users apart: the next one would get
 * the former one's lists.
 */
const isPersonal = (address: string, { headers }: RequestOptions<unknown>): boolean =>
  !!headers?.['Authorization']?.startsWith('Bearer') || /\/account\//i.test(address);

/**
 * The address without query and account path, which hold e-mail addresses and keys that must not be logged
 */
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
