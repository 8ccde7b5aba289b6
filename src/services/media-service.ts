import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, type ServiceMessage } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER, listIn } from '../data/list-of';
import { Requests } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

export interface MediaCategory {
  Id: number | string;
  Name: string;
}

/** An audio recording or a video */
export interface MediaRecord {
  Year: number | string;
  /** Address of the file */
  FileName: string;
  /** File name for display, URL-encoded */
  FileNameWithNoETag: string;
  /** "mp3" for audio; all other types are videos */
  FileType: string;
  /** Picture among the company's files; "" for the default picture */
  Thumbnail: string;
  Title: string;
  /** Formatted for display */
  Date?: string | null;
  Desc: string;
}

const isCategory = (entry: unknown): entry is MediaCategory =>
  ['number', 'string'].includes(typeof (entry as Partial<MediaCategory> | null)?.Id);
/** An entry without an address can't be played */
const isItem = (entry: unknown): entry is MediaRecord => {
  const { FileName } = (entry ?? {}) as Partial<MediaRecord>;
  return typeof FileName === 'string' && FileName !== '';
};

/** Media categories and their entries. Each load sends a request; the stored copies serve offline. */
@Injectable()
export class MediaService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);
  /** Last answer for each list, the fallback when the next request fails */
  private readonly lastAnswers = new Map<string, { text: string; receivedAt: number }>();

  loadCategory(): Promise<MediaCategory[] | ServiceMessage> {
    const { companyCode, generalSettings } = this.globals;
    return this.load(
      `cat/${companyCode}/${generalSettings.language.value}`,
      cacheKeys.mediaCategories,
      isCategory,
    );
  }

  loadItemByCategory(category: number | string): Promise<MediaRecord[] | ServiceMessage> {
    const { companyCode, generalSettings } = this.globals;
    const path = `${companyCode}/${encodeURIComponent(category)}/${generalSettings.language.value}`;
    return this.load(path, cacheKeys.media(category), isItem);
  }

  /** Time of the answer behind a category's current list; 0 for the stored copy, whose age is unknown */
  answeredAt = (category: number | string): number =>
    this.lastAnswers.get(cacheKeys.media(category))?.receivedAt ?? 0;

  /** Offline it returns the stored list of any age. Unusable entries are left out. */
  private async load<T>(
    path: string,
    key: string,
    isEntry: (entry: unknown) => entry is T,
  ): Promise<T[] | ServiceMessage> {
    const usable = (text: unknown): T[] => listIn(text)?.filter(isEntry) ?? NO_ANSWER;
    const address = `${this.globals.servicesUrl}media/${path}`;
    // Requested as text, since an unreadable JSON answer would cause a retry
    const answer = await this.requests.send<string>(address, { answer: 'text' });
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    if (answer.outcome === 'offline') return usable(await this.store.get(key));
    if (answer.outcome === 'failed' || !listIn(answer.data)) return usable(this.lastAnswers.get(key)?.text);
    this.lastAnswers.set(key, { text: answer.data, receivedAt: Date.now() });
    void this.store.set(key, answer.data);
    return usable(answer.data);
  }
}
