import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, type ServiceMessage } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER, listIn } from '../data/list-of';
import { Requests } from '../data/requests';
import { passingKeys } from '../data/stored-keys';

export interface MediaCategory {
  Id: number | string;
  Name: string;
}

/** A recorded call or a film */
export interface MediaRecord {
  Year: number | string;
  /** Its address */
  FileName: string;
  /** Its name for readers, with escapes */
  FileNameWithNoETag: string;
  /** "mp3" for sound; anything else is a film */
  FileType: string;
  /** A file of the company's; "" for the usual picture */
  Thumbnail: string;
  Title: string;
  /** As it is shown */
  Date: string;
  Desc: string;
}

const isCategory = (entry: unknown): entry is MediaCategory =>
  ['number', 'string'].includes(typeof (entry as Partial<MediaCategory> | null)?.Id);
/** Without an address there is nothing to play */
const isItem = (entry: unknown): entry is MediaRecord => {
  const { FileName } = (entry ?? {}) as Partial<MediaRecord>;
  return typeof FileName === 'string' && FileName !== '';
};

/** Lists that are asked for anew each time, and kept for the time without a connection */
@Injectable()
export class MediaService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);
  /** The last answer for each list, which serves again when the next request fails */
  private readonly held = new Map<string, { text: string; cameAt: number }>();

  loadCategory(): Promise<MediaCategory[] | ServiceMessage> {
    const { companyCode, generalSettings } = this.globals;
    return this.load(
      `cat/${companyCode}/${generalSettings.language.value}`,
      passingKeys.mediaCategories,
      isCategory,
    );
  }

  loadItemByCategory(category: number | string): Promise<MediaRecord[] | ServiceMessage> {
    const { companyCode, generalSettings } = this.globals;
    const path = `${companyCode}/${encodeURIComponent(category)}/${generalSettings.language.value}`;
    return this.load(path, passingKeys.media(category), isItem);
  }

  /** When the service has sent the category's list that serves now; 0 for the device's copy, which may be of any age */
  answeredAt = (category: number | string): number => this.held.get(passingKeys.media(category))?.cameAt ?? 0;

  /** Offline the last list, however old. Entries that can't be used are left out. */
  private async load<T>(
    path: string,
    key: string,
    isEntry: (entry: unknown) => entry is T,
  ): Promise<T[] | ServiceMessage> {
    const usable = (text: unknown): T[] => listIn(text)?.filter(isEntry) ?? NO_ANSWER;
    const address = `${this.globals.servicesUrl}media/${path}`;
    // As text: an answer that can't be read isn't asked for again
    const answer = await this.requests.send<string>(address, { answer: 'text' });
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    if (answer.outcome === 'offline') return usable(await this.store.get(key));
    if (answer.outcome === 'failed' || !listIn(answer.data)) return usable(this.held.get(key)?.text);
    this.held.set(key, { text: answer.data, cameAt: Date.now() });
    void this.store.set(key, answer.data);
    return usable(answer.data);
  }
}
