import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { pathDate } from '../common/helper/dates';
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

/** "20261031" for "20261101" */
const dayBefore = (day: string): string =>
  pathDate(new Date(Number(day.slice(0, 4)), Number(day.slice(4, 6)) - 1, Number(day.slice(6)) - 1));

/** The company's regulatory disclosures. Each page of the list is cached, so that it can be read offline. */
@Injectable()
export class DisclosureService {
  private readonly globals = inject(GlobalVars);
  /** Kept from the start: `currentModule` may have changed when the page loads again */
  private readonly module = this.globals.currentModule;
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  /**
   * Loads the disclosures after `shown`. The service pages by whole days: the answer begins with the last day
   * shown, so a day with many disclosures needs larger pages to bring at least one screen of new ones.
   */
  async getFollowing(shown: readonly DisclosureItem[], pagesize: number): Promise<DisclosureItem[]> {
    const days = shown.map(({ PublishDate }) => pathDate(PublishDate));
    const lastDay = days.filter(Boolean).at(-1) ?? '';
    const known = lastDay ? days.filter((day) => day === lastDay).length : 0;
    const answer = await this.getDisclosureData(pagesize, lastDay, 1 + Math.floor(known / (2 * pagesize)));
    // The service may limit its answers to less than that day. The list then goes on with the day before.
    const isStuck =
      answer.length >= pagesize &&
      answer.length <= known &&
      answer.every(({ PublishDate }) => pathDate(PublishDate) === lastDay);
    return isStuck ? this.getDisclosureData(pagesize, dayBefore(lastDay)) : answer;
  }

  /**
   * Loads up to three screens of `pagesize` rows, or `times` as many, from the day `lastDate` ("20261105")
   * back; "" for the newest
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
      isKeptOffline: true,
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
