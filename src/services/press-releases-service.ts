import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, isServiceMessage, type ServiceMessage } from '../common/records';
import type { CachedRecord } from '../data/cached-records';
import { KeyValueStore } from '../data/key-value-store';
import { LatestLoad } from '../data/latest-load';
import { NO_ANSWER } from '../data/list-of';
import { Requests, dataOr, type Answer } from '../data/requests';
import { isStale, noteAnnouncement } from '../data/staleness';
import { cacheKeys } from '../data/stored-keys';

/** A press release in a list */
export interface PressReleaseItem {
  Id: number;
  Title: string;
  /** Starts with the date as a number (20261105); newer releases have larger values */
  DateNumeric: number;
  /** Change of the share price on that day, in percent */
  PriceChange: number;
  Attachment: boolean;
  /** Address on an external news feed. The release's text is then loaded from there. */
  prLink?: string;
  // Set by the pages: dates as displayed
  DisplayDate?: string;
  FullDisplayDate?: string;
}

export interface ReleaseAttachment {
  atId: number | string;
  /** File name or complete address */
  atFileName: string;
}

export interface ShareChange {
  Ticker: string;
  /** Percent */
  ChangePro: number;
}

export interface PressReleaseDetail extends Partial<PressReleaseItem> {
  /** Text as markup; some companies' services name the field `message` */
  Message?: string;
  message?: string;
  Attachments?: ReleaseAttachment[];
  OwnShares1DChange?: ShareChange[];
}

/** Position in the list: date of the last release shown, and the ids already shown for that date */
interface Cursor {
  lastDateNumeric: number;
  removeIds: string;
}

/** The release's day, as local midnight */
export function releaseDate({ DateNumeric }: Pick<PressReleaseItem, 'DateNumeric'>): Date {
  const [, year, month, day] = /^(\d{4})(\d\d)(\d\d)/.exec(String(DateNumeric)) ?? [];
  return new Date(Number(year), Number(month) - 1, Number(day));
}

/** The id may come from a push message, so only whole numbers are put into an address */
const isId = (id: number | string): boolean => /^\d+$/.test(String(id));

const isDated = (row: Partial<PressReleaseItem> | null): boolean => /^\d{8}/.test(String(row?.DateNumeric));

const isRelease = (row: unknown): row is PressReleaseItem => {
  const release = row as Partial<PressReleaseItem> | null;
  return isId(release?.Id ?? '') && isDated(release);
};

/** The valid releases; undefined when the answer is no list */
const releasesOf = (data: unknown): PressReleaseItem[] | undefined =>
  Array.isArray(data) ? data.filter(isRelease) : undefined;

/** The releases after a cursor, in the given order */
function following(releases: PressReleaseItem[], { lastDateNumeric, removeIds }: Cursor): PressReleaseItem[] {
  const known = removeIds.split(',');
  return releases.filter(
    ({ Id, DateNumeric }) =>
      (lastDateNumeric === 0 || DateNumeric <= lastDateNumeric) && !known.includes(String(Id)),
  );
}

/** Searches and single releases are requested even when the device seems offline */
const ALSO_OFFLINE = { onlineOnly: false };

/**
 * The company's press releases, page by page. Each request loads three pages. The rest is cached on the
 * device, that of a search in memory only. Every page has its own instance.
 */
@Injectable()
export class PressReleasesService {
  private readonly globals = inject(GlobalVars);
  /** Kept from the start: `currentModule` may have changed when the page loads again */
  private readonly module = this.globals.currentModule;
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** Copies of the releases that the list shows, by id */
  private readonly shown = new Map<string, PressReleaseItem>();
  /** Results of the latest search that aren't shown yet */
  private searchData: PressReleaseItem[] = [];
  /** Whether the service has more results: its last answer had as many rows as requested */
  private searchHasMore = false;
  private readonly latestSearch = new LatestLoad();

  isPressReleasesModule(): boolean {
    return this.module.startsWith('pressreleases');
  }

  /** Loads the releases after the last one shown: one page, or up to three when a request was needed */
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
    const key = cacheKeys.releases(this.module, companycode, this.language.toLowerCase(), lastDateNumeric);
    const record = await this.store.get<CachedRecord<unknown>>(key);
    const next = following(releasesOf(record?.data) ?? [], cursor);
    // Offline, stored releases of any age are used, in the same portions as after a request
    if (!this.globals.isOnline && next.length > 0)
      return this.show(lastDateNumeric === 0 ? next.slice(0, pagesize) : next);
    const isFresh = record && !isStale(record, pressreleases.storageTTL);
    if (isFresh && next.length >= pagesize) return this.show(next.slice(0, pagesize));

    const answer = await this.requests.send(address);
    if (answer.outcome !== 'ok') return dataOr(answer, NO_ANSWER);
    const releases = releasesOf(answer.data) ?? NO_ANSWER;
    if (releases.length === 0) return releases;
    // The answer lacks the day's releases that are shown already. They are stored too, since the next list may
    // reach this day with fewer of them: a new release moves the others down.
    const others = removeIds.split(',').flatMap((id) => this.shown.get(id) ?? []);
    void this.store.set(key, { cacheTime: Date.now(), data: [...others, ...releases] });
    return this.show(lastDateNumeric === 0 ? releases.slice(0, pagesize) : releases);
  }

  private show(releases: PressReleaseItem[]): PressReleaseItem[] {
    for (const release of releases) this.shown.set(String(release.Id), { ...release });
    return releases;
  }

  private async searchPRData(
    companycode: string,
    pagesize: number,
    cursor: Cursor,
    keyword: string,
  ): Promise<PressReleaseItem[] | ServiceMessage> {
    // The list ends at a page that isn't full. Unusable rows may have left less than a full page, so more are
    // loaded first, unless the service has no more.
    const least = this.searchHasMore ? pagesize : 1;
    if (cursor.lastDateNumeric > 0 && this.searchData.length >= least)
      return this.searchData.splice(0, pagesize);

    const isDefault = this.module === 'pressreleases';
    // "." and ".." at the end of the address would lead to another path
    if (!isDefault && /^\.{1,2}$/.test(keyword)) return [];
    const words = (isDefault ? '?keyword=' : '/') + encodeURIComponent(keyword);
    const address = this.listAddress(companycode, pagesize, cursor, isDefault ? ['a'] : []);
    const isCurrent = this.latestSearch.start();
    const answer = await this.requests.send(address + words, ALSO_OFFLINE);
    if (answer.outcome !== 'ok') return dataOr(answer, NO_ANSWER);
    const found = releasesOf(answer.data) ?? [];
    if (isCurrent()) {
      this.searchData = found.slice(pagesize);
      this.searchHasMore = Array.isArray(answer.data) && answer.data.length >= 3 * pagesize;
    }
    return isServiceMessage(answer.data) ? answer.data : found.slice(0, pagesize);
  }

  /**
   * Text, attachments and price changes of the shares `ids`. With `feed`, the release is loaded from that
   * news feed.
   */
  async getPRDetail(id: number | string, ids = '', feed = ''): Promise<PressReleaseDetail | null> {
    // External feeds don't have the pinned certificate, so the data service's certificate is checked instead
    if (feed) {
      const certificateOf = this.globals.serviceBaseUrl;
      return detailOf(await this.requests.send(feed, { ...ALSO_OFFLINE, certificateOf }));
    }
    if (!isId(id)) return null;
    return detailOf(await this.requests.send(this.address(id, ...(ids ? [ids] : [])), ALSO_OFFLINE));
  }

  /** Also returns title and date, for a release opened from a push message, of which only the id is known */
  async getFullPRDetail(id: number | string, ids: string): Promise<PressReleaseDetail | null> {
    if (!isId(id)) return null;
    const detail = detailOf(await this.requests.send(this.address('full', id, ids), ALSO_OFFLINE));
    if (detail === CERTIFICATE_REFUSED) return detail;
    if (!isDated(detail)) return null;
    noteAnnouncement();
    return detail;
  }

  /** Releases between two dates, given as "20261105" */
  async getPressReleasesByDate(from: string, to: string): Promise<PressReleaseItem[] | ServiceMessage> {
    const address = this.address(this.globals.companyCode, this.language, from, to);
    const answer = await this.requests.send(address, ALSO_OFFLINE);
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
