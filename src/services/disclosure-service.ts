import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CachedRecords } from '../data/cached-records';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

/** One regulatory disclosure */
export interface DisclosureItem {
  Title: string;
  /** "2026-11-05T08:30:00", in local time */
  PublishDate: string;
  /** Markup; only one company's list shows it */
  Description?: string;
  /** Addresses of the documents */
  Links?: string[] | null;
  /** Set by the page: the date as displayed */
  DisplayDate?: string;
}

const isDisclosure = (row: unknown): row is DisclosureItem =>
  typeof (row as Partial<DisclosureItem> | null)?.Title === 'string';

/** The company's regulatory disclosures. Each page of the list is cached, so that it can be read offline. */
@Injectable()
export class DisclosureService {
  private readonly globals = inject(GlobalVars);
  /** Kept from the start: `currentModule` may have changed when the page loads again */
  private readonly module = this.globals.currentModule;
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /**
   * Loads up to three screens of `pagesize` rows, from the day `lastDate` ("20261105") back; "" for the
   * newest
   */
  async getDisclosureData(pagesize: number, lastDate: string, times = 1): Promise<DisclosureItem[]> {
    const { companyCode, servicesUrl, report, serviceCredential } = this.globals;
    const language = this.globals.generalSettings.language.value;
    const module = this.module.toLowerCase() === 'disclosures' ? [] : [this.module];
    const path = [companyCode, ...module, language, 3 * pagesize * times, lastDate].join('/');
    const answer = await this.records.load<DisclosureItem[]>({
      key: cacheKeys.disclosures(
        this.module,
        language.toLowerCase(),
        times > 1 ? `${lastDate}_${times}` : lastDate,
      ),
      timeToLive: report.storageTTL,
      staleWhen: { offline: true },
      accept: listOf(isDisclosure),
      request: (accept) =>
        this.requests.send(`${servicesUrl}regulatorydisclosures/${path}`, {
          accept,
          headers: { Authorization: `Basic ${serviceCredential}` },
        }),
    });
    return answer.outcome === 'ok' ? answer.data.filter(isDisclosure) : NO_ANSWER;
  }
}
