import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { CalendarSettings, EventDates } from '../common/helper/event-dates';
import { companyOffset } from '../common/helper/event-times';
import { getTextLanguage } from '../common/helper/phrases';
import { parseUrl } from '../common/parse-url';
import type { ServiceMessage } from '../common/records';
import { section } from '../common/section';
import { CachedRecords } from '../data/cached-records';
import { decoded } from '../data/documents';
import { NO_ANSWER, listOf } from '../data/list-of';
import { Requests, dataOr, type Answer, type RequestOptions } from '../data/requests';
import { cacheKeys } from '../data/stored-keys';

export interface CalendarEventType {
  ID: number;
  Name: string;
}

/** A file of an event; `Location` is its address */
export interface CalendarAttachment {
  FileName: string;
  Location: string;
}

/** An event of the financial calendar */
export interface CalendarEvent extends EventDates {
  Id: number;
  Title: string;
  /** Name of the event type */
  EventType?: string;
  /** Venue */
  Location?: string | null;
  /** Markup */
  Text?: string | null;
  LinkUrl?: string | null;
  LinkDescription?: string | null;
  /** When absent, `getEventAttachment` loads them */
  EventAttachments?: CalendarAttachment[] | null;
  /** Set by the event lists: the date as displayed, which may hold markup */
  DisplayDate?: string;
}

export type EventTab = 'upcoming' | 'past';

type Events = CalendarEvent[] | ServiceMessage;

const isRecord = (data: unknown): data is object =>
  typeof data === 'object' && data !== null && !Array.isArray(data);
const isType = (row: unknown): row is CalendarEventType => isRecord(row) && 'ID' in row;

/**
 * Skips files without a name or a web address. File names are unescaped for display. Addresses are escaped,
 * since a blank would end the link in a shared message.
 */
const attachmentsIn = (rows: unknown[]): CalendarAttachment[] =>
  rows.flatMap((row) => {
    const { FileName, Location } = (isRecord(row) ? row : {}) as Partial<CalendarAttachment>;
    const address = parseUrl(Location ?? '')?.href ?? '';
    const isUsable = typeof FileName === 'string' && /^https?:/.test(address);
    return isUsable ? { FileName: decoded(FileName), Location: address } : [];
  });

/** Adds the missing scheme to links such as "www.company.com/agm" */
function webAddress(text: string): string {
  const address = text.trim();
  return address === '' || /^[a-z][a-z\d+-]*:/i.test(address) ? address : `https://${address}`;
}

/** Editors send "<p>&nbsp;</p>" for an empty text. Pictures count as content. */
const isBlank = (markup: string): boolean =>
  markup.replace(/<(?!(?:img|svg|video|audio)\b)[^>]*>|&nbsp;|&#160;|\s/gi, '') === '';

/** Drops an event's unusable fields. An unreadable date becomes "", and the pages leave out such events. */
function eventOf(globals: GlobalVars, row: unknown): CalendarEvent {
  const event = (isRecord(row) ? row : {}) as CalendarEvent;
  const { EventAttachments, LinkUrl, Text } = event;
  const EventDate = typeof event.EventDate === 'string' ? event.EventDate : '';
  return {
    ...event,
    EventDate,
    UtcOffset: companyOffset(globals, EventDate),
    EventAttachments: Array.isArray(EventAttachments) ? attachmentsIn(EventAttachments) : undefined,
    LinkUrl: typeof LinkUrl === 'string' ? webAddress(LinkUrl) : undefined,
    Text: typeof Text === 'string' && !isBlank(Text) ? Text : undefined,
  };
}

/** The rows of an answer; `NO_ANSWER` after a failure, so that callers can tell it from an empty list */
function rowsOf<T>(answer: Answer<unknown>, read: (rows: unknown[]) => T[]): T[] | ServiceMessage {
  if (answer.outcome !== 'ok') return dataOr(answer, NO_ANSWER);
  return Array.isArray(answer.data) ? read(answer.data) : NO_ANSWER;
}

/** Language of the events' texts, for screen readers */
export const eventLanguage = (globals: GlobalVars): string =>
  getTextLanguage(globals, section<CalendarSettings>(globals, 'calendar')?.languages);

/** The company's financial calendar. Every screen has its own instance. */
@Injectable()
export class CalendarService {
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly records = inject(CachedRecords);

  async getEventTypes(): Promise<CalendarEventType[] | ServiceMessage> {
    const answer = await this.records.load<CalendarEventType[]>({
      key: cacheKeys.eventTypes(this.language.toLowerCase()),
      timeToLive: this.globals.calendar.storageTTL,
      isKeptOffline: true,
      accept: listOf(isType),
      keep: (types) => types.length > 0,
      request: (accept) => this.ask(['eventtype', ...this.company], { accept }),
    });
    return rowsOf(answer, (rows) => rows.filter(isType));
  }

  /**
   * Loads one page of events. For an event type (`ID` 0: all types) the latest events come first, and `index`
   * is a cursor ("20270421T160000") with the `ids` already loaded for that moment. For a tab, `index` is the
   * number of events before the page.
   */
  async getEventData(
    type: CalendarEventType | EventTab,
    pagesize: number,
    index: number | string = 0,
    ids: number | string = 0,
  ): Promise<Events> {
    if (typeof type === 'object') {
      const cursor = index ? [index, ids] : [];
      return this.events([...this.company, type.ID, pagesize, ...cursor]);
    }
    const past = type === 'past' ? [type] : [];
    return this.events([...past, ...this.company, pagesize, index === -1 ? 0 : index, ids]);
  }

  /** Loads all upcoming events, or the page of past events after the one at `index` */
  getAllEventData(tab: EventTab, pagesize: number, index = -1, ids = 0): Promise<Events> {
    const steps = tab === 'past' ? [tab, ...this.company, pagesize, index + 1, ids] : this.company;
    return this.events(steps, { retry: false });
  }

  getAllUpcomingData(): Promise<Events> {
    return this.events(this.company);
  }

  async getEventAttachment(id: number): Promise<CalendarAttachment[] | ServiceMessage> {
    return rowsOf(await this.ask(['attachments', id]), attachmentsIn);
  }

  /** Id of the last event in the list of a type; 0 when there is none or the request failed */
  async getFirstEventId(type = 0): Promise<number | ServiceMessage> {
    const answer = await this.records.loadMany<number>({
      key: cacheKeys.firstEvents(this.language.toLowerCase()),
      id: type,
      accept: (data): data is number => typeof data === 'number',
      request: (accept) =>
        this.ask(['firsteventid', ...this.company, ...(type > 0 ? [type] : [])], { accept }),
    });
    return dataOr(answer, 0);
  }

  /** The id may come from a push message, so only whole numbers are put into the address */
  async getEventById(id: number | string): Promise<CalendarEvent | ServiceMessage | null> {
    if (!/^\d+$/.test(String(id))) return null;
    const steps = ['event', this.globals.companyCode, id];
    const answer = await this.ask(steps, { onlineOnly: false });
    if (answer.outcome !== 'ok') return dataOr(answer, null);
    const event = eventOf(this.globals, answer.data);
    return event.EventDate ? { ...event, Id: Number(id) } : null;
  }

  /** Address of the event as a file for calendar apps */
  fileAddress = (id: number): string =>
    new URL(this.address(['file', ...this.company, id]), document.baseURI).href;

  private get language(): string {
    return this.globals.generalSettings.language.value;
  }

  private get company(): string[] {
    return [this.globals.companyCode, this.language];
  }

  private async events(steps: Step[], options: RequestOptions<unknown> = {}): Promise<Events> {
    // Faulty rows stay in, since the next page is requested by the number of rows received
    return rowsOf(await this.ask(steps, options), (rows) => rows.map((row) => eventOf(this.globals, row)));
  }

  private ask<T = unknown>(steps: Step[], options?: RequestOptions<T>): Promise<Answer<T>> {
    return this.requests.send(this.address(steps), options);
  }

  private address = (steps: Step[]): string => `${this.globals.servicesUrl}fincalendar/${steps.join('/')}`;
}

type Step = string | number;
