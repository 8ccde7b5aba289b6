import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage, languagesOf } from '../common/helper/phrases';
import { section } from '../common/section';
import { KeyValueStore } from '../data/key-value-store';
import { listIn } from '../data/list-of';
import { Requests } from '../data/requests';
import { userKeys } from '../data/stored-keys';

/** A report in the queue of the first download */
export interface DownloadQueueItem {
  FileName: string;
  ETag: string;
  /** Megabytes */
  FileSize: number;
  /** Code of the company that the report belongs to, and of its folder in the file store */
  Folder: string;
  Type: 'report';
}

type ReportList = { report: Record<string, unknown> };

const isReportList = (data: unknown): data is ReportList =>
  typeof (data as ReportList | null)?.report === 'object' && (data as ReportList).report !== null;

const isSize = (data: unknown): data is number | string =>
  (typeof data === 'number' || typeof data === 'string') && parseFloat(String(data)) >= 0;

const isItem = (item: unknown): item is DownloadQueueItem => {
  const { FileName, ETag, Folder } = (item ?? {}) as Partial<DownloadQueueItem>;
  return [FileName, ETag, Folder].every((text) => typeof text === 'string');
};

/**
 * Reports that a company offers as one download after the installation, and the queue of those still to
 * download
 */
@Injectable({ providedIn: 'root' })
export class DownloadService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** Reports in the service's order; an empty list without a usable answer */
  async getDownloadData(): Promise<DownloadQueueItem[]> {
    const answer = await this.requests.send(this.address('download'), { accept: isReportList });
    if (answer.outcome !== 'ok') return [];
    const items = Object.values(answer.data.report).flat().filter(isItem);
    return items.map((item) => ({ ...item, Type: 'report' }));
  }

  /** Total size in megabytes; null when the service doesn't tell it, undefined while offline */
  async getStartDownloadLength(): Promise<number | null | undefined> {
    const answer = await this.requests.send(this.address('download/totalsize'), { accept: isSize });
    if (answer.outcome === 'offline') return undefined;
    return answer.outcome === 'ok' ? parseFloat(String(answer.data)) : null;
  }

  /**
   * Reports still to download. Empty: all are downloaded, or the user declined. Null: the user wasn't asked
   * yet.
   */
  async getDownloadQueue(language = this.getLangDownload()): Promise<DownloadQueueItem[] | null> {
    const queue = parsedQueue(await this.store.get(userKeys.downloadQueue(language)));
    if (queue) return queue;
    // Earlier versions had one queue for all languages
    const old = parsedQueue(await this.store.get(userKeys.oldDownloadQueue));
    if (old) {
      await this.setDownloadQueue(old, language);
      await this.store.remove(userKeys.oldDownloadQueue);
    }
    return old;
  }

  setDownloadQueue(queue: DownloadQueueItem[], language = this.getLangDownload()): Promise<void> {
    return this.store.set(userKeys.downloadQueue(language), JSON.stringify(queue));
  }

  /** Language of the stored queue. Languages without reports of their own share the English queue. */
  getLangDownload(): string {
    const { languages } = section<{ languages?: string | null }>(this.globals, 'firstdownload') ?? {};
    const language = currentLanguage(this.globals);
    return languagesOf(languages).includes(language) ? language : 'en-gb';
  }

  private address(path: string): string {
    const { servicesUrl, companyCode, generalSettings } = this.globals;
    return `${servicesUrl}${path}/${companyCode}/${generalSettings.language.value}`;
  }
}

const parsedQueue = (text: unknown): DownloadQueueItem[] | null => listIn(text)?.filter(isItem) ?? null;
