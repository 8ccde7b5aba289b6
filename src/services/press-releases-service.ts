import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, isServiceMessage, type ServiceMessage } from '../common/records';
import type { CachedRecord } from '../data/cached-records';
import { KeyValueStore } from '../data/key-value-store';
import { LatestLoad } from '../data/latest-load';
import { NO_ANSWER } from '../data/list-of';
import { Requests, dataOr, type Answer } from '../data/requests';
import { isStale, noteAnnouncement } from '../data/staleness';
import { passingKeys } from '../data/stored-keys';

/** One release as lists show it */
export interface PressReleaseItem {
  Id: number;
  Title: string;
  /** Begins with the date, 20261105; newer releases have larger values */
  DateNumeric: number;
  /** How the share's price changed that day, in percent */
  PriceChange: number;
  Attachment: boolean;
  /** Where the release lies on an outside news feed, which then also holds its text */
  prLink?: string;
  // Written by the screens
  DisplayDate?: string;
  FullDisplayDate?: string;
}

export interface ReleaseAttachment {
  atId: number | string;
  /** A name, or a whole address */
  atFileName: string;
}

export interface ShareChange {
  Ticker: string;
  /** Percent */
  ChangePro: number;
}

export interface PressReleaseDetail extends Partial<PressReleaseItem> {
  /** The text as markup; some companies' services call it `message` */
  Message?: string;
  message?: string;
  Attachments?: ReleaseAttachment[];
  OwnShares1DChange?: ShareChange[];
}

/** What of the company's releases a page shows already: its last date, and the ids that it has of that date */
interface Cursor {
  lastDateNumeric: number;
  removeIds: string;
}

/** Midnight of the release's day, by the device's clock */
export function releaseDate({ DateNumeric }: Pick<PressReleaseItem, 'DateNumeric'>): Date {
  const [, year, month, day] = /^(\d{4})(\d\d)(\d\d)/.exec(String(DateNumeric)) ?? [];
  return new Date(Number(year), Number(month) - 1, Number(day));
}

/** A release's id may come with a push message: nothing but a number becomes part of an address */
const isId = (id: number | string): boolean => /^\d+$/.test(String(id));

const isDated = (row: Partial<PressReleaseItem> | null): boolean => /^\d{8}/.test(String(row?.DateNumeric));

const isRelease = (row: unknown): row is PressReleaseItem => {
  const release = row as Partial<PressReleaseItem> | null;
  return isId(release?.Id ?? '') && isDated(release);
};

/** Undefined when the answer is no list */
const releasesOf = (data: unknown): PressReleaseItem[] | undefined =>
  Array.isArray(data) ? data.filter(isRelease) : undefined;

/** The releases that follow a cursor, in their order */
function following(releases: PressReleaseItem[], { lastDateNumeric, removeIds }: Cursor): PressReleaseItem[] {
  const known = removeIds.split(',');
  return releases.filter(
    ({ Id, DateNumeric }) =>
      (lastDateNumeric === 0 || DateNumeric <= lastDateNumeric) && !known.includes(String(Id)),
  );
}

/** Searches and single releases are asked for whatever the network says */
const ALWAYS = { onlineOnly: false };

/**
 * The company's press releases, page by page. A request brings three pages: what isn't shown at once is kept on the
 * device, or in memory when it was searched for. Every screen has its own instance.
 */
@Injectable()
export class PressReleasesService {
  private readonly globals = inject(GlobalVars);
  /** The page's own; another one may be in sight when the page asks again */
  private readonly module = this.globals.currentModule;
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** What the latest search has found and not shown yet */
  private searchData: PressReleaseItem[] = [];
  /** Whether the service has more: it has sent as many rows as it was asked for */
  private searchGoesOn = false;
  private readonly latestSearch = new LatestLoad();

  isPressReleasesModule(): boolean {
    return this.module.startsWith('pressreleases');
  }

  /** The releases that follow the last one shown: a page of them, or more when they had to be fetched */
  async getPRData(
    companycode: string,
    pagesize: number,
    lastDateNumeric = 0,
    removeIds = '',
    keyword = '',
  ): Promise<PressReleaseItem[] | ServiceMessage> {
    if (!this.isPressReleasesModule()) return [];
    const cursor = { lastDateNumeric, removeIds };
    if (keyword.trim()) return this.searchPRData(companycode, pagesize, cursor, keyword.trim());

    const { pressreleases } = this.globals;
    const address = this.listAddress(companycode, pagesize, cursor);
    const key = passingKeys.releases(this.module, companycode, this.language.toLowerCase(), lastDateNumeric);
    const record = await this.store.get<CachedRecord<unknown>>(key);
    const held = releasesOf(record?.data) ?? [];
    const next = following(held, cursor);
    // Without a connection a stored page serves whatever its age, cut as it was when it came
    if (!this.globals.isOnline && next.length > 0)
      return lastDateNumeric === 0 ? next.slice(0, pagesize) : next;
    const isFresh = record && !isStale(record, pressreleases.storageTTL);
    if (isFresh && next.length >= pagesize) return next.slice(0, pagesize);

    const answer = await this.requests.send(address);
    if (answer.outcome !== 'ok') return dataOr(answer, NO_ANSWER);
    const releases = releasesOf(answer.data) ?? NO_ANSWER;
    if (releases.length === 0) return releases;
    // What followed the cursor is in the answer again
    const others = lastDateNumeric === 0 ? [] : held.filter((release) => !next.includes(release));
    void this.store.set(key, { cacheTime: Date.now(), data: [...others, ...releases] });
    return lastDateNumeric === 0 ? releases.slice(0, pagesize) : releases;
  }

  private async searchPRData(
    companycode: string,
    pagesize: number,
    cursor: Cursor,
    keyword: string,
  ): Promise<PressReleaseItem[] | ServiceMessage> {
    // A short page ends the list, so there is none before the last: unusable rows may have left less than a whole one
    const least = this.searchGoesOn ? pagesize : 1;
    if (cursor.lastDateNumeric > 0 && this.searchData.length >= least)
      return this.searchData.splice(0, pagesize);

    const isDefault = this.module === 'pressreleases';
    // As the last step of an address these would lead out of it
    if (!isDefault && /^\.{1,2}$/.test(keyword)) return [];
    const words = (isDefault ? '?keyword=' : '/') + encodeURIComponent(keyword);
    const address = this.listAddress(companycode, pagesize, cursor, isDefault ? ['a'] : []);
    const isCurrent = this.latestSearch.start();
    const answer = await this.requests.send(address + words, ALWAYS);
    if (answer.outcome !== 'ok') return dataOr(answer, NO_ANSWER);
    const found = releasesOf(answer.data) ?? [];
    if (isCurrent()) {
      this.searchData = found.slice(pagesize);
      this.searchGoesOn = Array.isArray(answer.data) && answer.data.length >= 3 * pagesize;
    }
    return isServiceMessage(answer.data) ? answer.data : found.slice(0, pagesize);
  }

  /** A release's text, attachments and effect on the shares `ids`; from its news feed when that is given */
  async getPRDetail(id: number | string, ids = '', feed = ''): Promise<PressReleaseDetail | null> {
    // Feeds lie on hosts that have no certificate of ours: the data service proves itself for them
    if (feed) {
      const certificateOf = this.globals.serviceBaseUrl;
      return detailOf(await this.requests.send(feed, { ...ALWAYS, certificateOf }));
    }
    if (!isId(id)) return null;
    return detailOf(await this.requests.send(this.address(id, ...(ids ? [ids] : [])), ALWAYS));
  }

  /** The same with title and date, for a release of which only the id is known: a message has told of it */
  async getFullPRDetail(id: number | string, ids: string): Promise<PressReleaseDetail | null> {
    if (!isId(id)) return null;
    const detail = detailOf(await this.requests.send(this.address('full', id, ids), ALWAYS));
    if (detail === CERTIFICATE_REFUSED) return detail;
    if (!isDated(detail)) return null;
    noteAnnouncement();
    return detail;
  }

  /** The releases from one date to another, both "20261105" */
  async getPressReleasesByDate(from: string, to: string): Promise<PressReleaseItem[] | ServiceMessage> {
    const address = this.address(this.globals.companyCode, this.language, from, to);
    const answer = await this.requests.send(address, ALWAYS);
    return answer.outcome === 'ok' ? (releasesOf(answer.data) ?? []) : dataOr(answer, []);
  }

  private get language(): string {
    return this.globals.generalSettings.language.value;
  }

  private listAddress(companycode: string, pagesize: number, cursor: Cursor, mark: string[] = []): string {
    return this.address(
      companycode,
      ...(this.module === 'pressreleases' ? [] : [this.module]),
      this.language,
      3 * pagesize,
      ...mark,
      cursor.lastDateNumeric,
      ...(cursor.removeIds ? [cursor.removeIds] : []),
    );
  }

  private address(...steps: (string | number)[]): string {
    return `${this.globals.servicesUrl}pressreleases/${steps.join('/')}`;
  }
}

const isAttachment = (entry: unknown): entry is ReleaseAttachment =>
  typeof (entry as Partial<ReleaseAttachment> | null)?.atFileName === 'string';
const isShareChange = (entry: unknown): entry is ShareChange =>
  typeof (entry as Partial<ShareChange> | null)?.Ticker === 'string';

function detailOf(answer: Answer<unknown>): PressReleaseDetail | null {
  if (answer.outcome !== 'ok') return dataOr(answer, null);
  if (typeof answer.data !== 'object' || !answer.data) return null;
  const { Attachments, OwnShares1DChange, ...detail } = answer.data as Record<string, unknown>;
  return {
    ...detail,
    Attachments: Array.isArray(Attachments) ? Attachments.filter(isAttachment) : [],
    OwnShares1DChange: Array.isArray(OwnShares1DChange) ? OwnShares1DChange.filter(isShareChange) : [],
  };
}
