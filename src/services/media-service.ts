import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { CERTIFICATE_REFUSED, type ServiceMessage } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { NO_ANSWER } from '../data/list-of';
import { Requests } from '../data/requests';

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

/** Lists that are asked for anew each time, and kept for the time without a connection */
@Injectable()
export class MediaService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly store = inject(KeyValueStore);
  /** The last answer for each list, which serves again when the next request fails */
  private readonly held = new Map<string, string>();

  loadCategory(): Promise<MediaCategory[] | ServiceMessage> {
    const { companyCode, generalSettings } = this.globals;
    return this.load(`cat/${companyCode}/${generalSettings.language.value}`, 'mediaCategoryIDList');
  }

  loadItemByCategory(category: number | string): Promise<MediaRecord[] | ServiceMessage> {
    const { companyCode, generalSettings } = this.globals;
    const path = `${companyCode}/${encodeURIComponent(category)}/${generalSettings.language.value}`;
    return this.load(path, `media${category}List`);
  }

  /** Offline the last list, however old */
  private async load(path: string, key: string): Promise<never[] | ServiceMessage> {
    const address = `${this.globals.servicesUrl}media/${path}`;
    // As text: an answer that can't be read isn't asked for again
    const answer = await this.requests.send<string>(address, { answer: 'text' });
    if (answer.outcome === 'refused') return CERTIFICATE_REFUSED;
    if (answer.outcome === 'offline') return listIn(await this.store.get<string>(key)) ?? NO_ANSWER;
    if (answer.outcome === 'failed' || !listIn(answer.data)) return listIn(this.held.get(key)) ?? NO_ANSWER;
    this.held.set(key, answer.data);
    void this.store.set(key, answer.data);
    return listIn(answer.data) ?? NO_ANSWER;
  }
}

/** The entries are taken as they come */
function listIn(text = ''): never[] | undefined {
  try {
    const list: unknown = JSON.parse(text);
    return Array.isArray(list) ? (list as never[]) : undefined;
  } catch {
    return undefined;
  }
}
