import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ServiceMessage } from '../common/records';
import { Requests, dataOr } from '../data/requests';

/** A signed-in user's visit, for the data service's log */
export interface AccessLogRecord {
  /** The device's unique identifier */
  UDID: string;
  CompanyCode: string;
}

/** Requests that belong to no page */
@Injectable({ providedIn: 'root' })
export class GlobalService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);

  /** The application's version in the store, null when it isn't known */
  async getAppStoreVersion(): Promise<string | ServiceMessage | null> {
    const { servicesUrl, companyCode } = this.globals;
    const answer = await this.requests.send(`${servicesUrl}setting/version/${companyCode.toLowerCase()}`, {
      accept: (data) => typeof data === 'string',
    });
    return dataOr(answer, null);
  }

  /** Is sent in the background, also when the device seems offline. A failure is ignored. */
  accessLog(body: AccessLogRecord, token?: string | null): void {
    const bearer = this.globals.user?.access_token || token;
    void this.requests.send(`${this.globals.servicesUrl}home/AccessLog`, {
      method: 'POST',
      headers: bearer ? { Authorization: `Bearer ${bearer}` } : {},
      body,
      timeout: 'register',
      onlineOnly: false,
      answer: 'text',
    });
  }
}
