import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CachedRecords } from '../data/cached-records';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests } from '../data/requests';
import { passingKeys } from '../data/stored-keys';

/** One regulatory disclosure */
export interface DisclosureItem {
  Title: string;
  /** "2026-11-05T08:30:00", read as local time */
  PublishDate: string;
  /** Markup; only one company's list uses it */
  Description?: string;
  /** Addresses of the documents */
  Links?: string[] | null;
  /** Written by the page */
  DisplayDate?: string;
}

const isDisclosure = (row: unknown): row is DisclosureItem =>
  typeof (row as Partial<DisclosureItem> | null)?.Title === 'string';

/** The company's regulatory disclosures, slice by slice; each is kept, so that a list once seen is there offline */
@Injectable()
export class DisclosureService {
  private readonly globals = inject(GlobalVars);
  /** The page's own; another one may be in sight when the page asks again */
  private readonly module = this.globals.currentModule;
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /** Up to three screens of `pagesize` rows from the day `lastDate` back, "20261105"; "" for the newest */
  async getDisclosureData(pagesize: number, lastDate: string): Promise<DisclosureItem[]> {
    const { companyCode, servicesUrl, report, serviceCredential } = this.globals;
    const language = this.globals.generalSettings.language.value;
    const module = this.module.toLowerCase() === 'disclosures' ? [] : [this.module];
    const path = [companyCode, ...module, language, 3 * pagesize, lastDate].join('/');
    const answer = await this.records.load<DisclosureItem[]>({
      key: passingKeys.disclosures(this.module, language.toLowerCase(), lastDate),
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
