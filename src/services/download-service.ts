import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { currentLanguage, languagesOf } from '../common/helper/phrases';
import { section } from '../common/section';
import { KeyValueStore } from '../data/key-value-store';
import { listIn } from '../data/list-of';
import { Requests } from '../data/requests';
import { usersKeys } from '../data/stored-keys';

/** A report that the first download brings to the device */
export interface DownloadQueueItem {
  FileName: string;
  ETag: string;
  /** Megabytes */
  FileSize: number;
  /** The company whose report it is: the file store has a folder for each */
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

/** What a company offers for download in one go after the installation, and what of it is still to fetch */
@Injectable({ providedIn: 'root' })
export class DownloadService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);

  /** The reports in the service's order; none without a usable answer */
  async getDownloadData(): Promise<DownloadQueueItem[]> {
    const answer = await this.requests.send(this.address('download'), { accept: isReportList });
    if (answer.outcome !== 'ok') return [];
    const items = Object.values(answer.data.report).flat().filter(isItem);
    return items.map((item) => ({ ...item, Type: 'report' }));
  }

  /** Megabytes of the whole set; null when the service doesn't say, undefined when it can't be asked */
  async getStartDownloadLength(): Promise<number | null | undefined> {
    const answer = await this.requests.send(this.address('download/totalsize'), { accept: isSize });
    if (answer.outcome === 'offline') return undefined;
    return answer.outcome === 'ok' ? parseFloat(String(answer.data)) : null;
  }

  /** What is still to fetch. An empty queue: all is here, or the user declined. Null: nobody has asked yet. */
  async getDownloadQueue(language = this.getLangDownload()): Promise<DownloadQueueItem[] | null> {
    const queue = parsedQueue(await this.store.get(usersKeys.downloadQueue(language)));
    if (queue) return queue;
    // Earlier versions had one queue for all languages
    const old = parsedQueue(await this.store.get(usersKeys.oldDownloadQueue));
    if (old) {
      await this.setDownloadQueue(old, language);
      await this.store.remove(usersKeys.oldDownloadQueue);
    }
    return old;
  }

  setDownloadQueue(queue: DownloadQueueItem[], language = this.getLangDownload()): Promise<void> {
    return this.store.set(usersKeys.downloadQueue(language), JSON.stringify(queue));
  }

  /** Names the stored queue: languages without a first download of their own share the English one */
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
