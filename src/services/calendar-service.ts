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
import { passingKeys } from '../data/stored-keys';

export interface CalendarEventType {
  ID: number;
  Name: string;
}

/** A file of an event; `Location` is its address */
export interface CalendarAttachment {
  FileName: string;
  Location: string;
}

/** What investors may put into their calendar */
export interface CalendarEvent extends EventDates {
  Id: number;
  Title: string;
  /** The name of its type */
  EventType?: string;
  /** Where it takes place */
  Location?: string | null;
  /** Markup */
  Text?: string | null;
  LinkUrl?: string | null;
  LinkDescription?: string | null;
  /** Absent: ask for them */
  EventAttachments?: CalendarAttachment[] | null;
  /** Written by the lists: the date as they show it, which may hold markup */
  DisplayDate?: string;
}

export type EventTab = 'upcoming' | 'past';

type Events = CalendarEvent[] | ServiceMessage;

const isRecord = (data: unknown): data is object =>
  typeof data === 'object' && data !== null && !Array.isArray(data);
const isType = (row: unknown): row is CalendarEventType => isRecord(row) && 'ID' in row;

/** Those with a name and an address. A name reads without escapes; an address needs them, or messages cut it short. */
const attachmentsIn = (rows: unknown[]): CalendarAttachment[] =>
  rows.flatMap((row) => {
    const { FileName, Location } = (isRecord(row) ? row : {}) as Partial<CalendarAttachment>;
    const address = parseUrl(Location ?? '')?.href ?? '';
    const isUsable = typeof FileName === 'string' && /^https?:/.test(address);
    return isUsable ? { FileName: decoded(FileName), Location: address } : [];
  });

/** "www.company.com/agm" leads nowhere without its scheme */
function webAddress(text: string): string {
  const address = text.trim();
  return address === '' || /^[a-z][a-z\d+-]*:/i.test(address) ? address : `https://${address}`;
}

/** An event with what of it can be used. Whoever shows events leaves out those without a date. */
function eventOf(globals: GlobalVars, row: unknown): CalendarEvent {
  const event = (isRecord(row) ? row : {}) as CalendarEvent;
  const { EventAttachments, LinkUrl } = event;
  const EventDate = typeof event.EventDate === 'string' ? event.EventDate : '';
  return {
    ...event,
    EventDate,
    UtcOffset: companyOffset(globals, EventDate),
    EventAttachments: Array.isArray(EventAttachments) ? attachmentsIn(EventAttachments) : undefined,
    LinkUrl: typeof LinkUrl === 'string' ? webAddress(LinkUrl) : undefined,
  };
}

/** What an answer's list has; failures are told from answers without rows */
function rowsOf<T>(answer: Answer<unknown>, read: (rows: unknown[]) => T[]): T[] | ServiceMessage {
  if (answer.outcome !== 'ok') return dataOr(answer, NO_ANSWER);
  return Array.isArray(answer.data) ? read(answer.data) : NO_ANSWER;
}

/** The language that events come in, for screen readers */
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
      key: passingKeys.eventTypes(this.language.toLowerCase()),
      timeToLive: this.globals.calendar.storageTTL,
      staleWhen: { offline: true },
      accept: listOf(isType),
      keep: (types) => types.length > 0,
      request: (accept) => this.ask(['eventtype', ...this.company], { accept }),
    });
    return rowsOf(answer, (rows) => rows.filter(isType));
  }

  /**
   * A page of one type's events (`ID` 0: all of them), latest first, after a cursor ("20270421T160000" and the ids
   * known of that moment); or a page of those that are ahead or past, after `index` others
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

  /** All events that are ahead, or the page of past ones that follows the one at `index` */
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

  /** The event that ends the list of a type; 0 when there is none or it can't be asked for */
  async getFirstEventId(type = 0): Promise<number | ServiceMessage> {
    const answer = await this.records.loadMany<number>({
      key: passingKeys.firstEvents(this.language.toLowerCase()),
      id: type,
      accept: (data): data is number => typeof data === 'number',
      request: (accept) =>
        this.ask(['firsteventid', ...this.company, ...(type > 0 ? [type] : [])], { accept }),
    });
    return dataOr(answer, 0);
  }

  /** The id may come with a push message: nothing but a whole number becomes part of an address */
  async getEventById(id: number | string): Promise<CalendarEvent | ServiceMessage | null> {
    if (!/^\d+$/.test(String(id))) return null;
    const steps = ['event', this.globals.companyCode, id];
    const answer = await this.ask(steps, { onlineOnly: false });
    if (answer.outcome !== 'ok') return dataOr(answer, null);
    const event = eventOf(this.globals, answer.data);
    return event.EventDate ? { ...event, Id: Number(id) } : null;
  }

  /** Where an event lies as a file that calendar applications take */
  fileAddress = (id: number): string =>
    new URL(this.address(['file', ...this.company, id]), document.baseURI).href;

  private get language(): string {
    return this.globals.generalSettings.language.value;
  }

  private get company(): string[] {
    return [this.globals.companyCode, this.language];
  }

  private async events(steps: Step[], options: RequestOptions<unknown> = {}): Promise<Events> {
    // Pages are counted by what has come, faulty rows too
    return rowsOf(await this.ask(steps, options), (rows) => rows.map((row) => eventOf(this.globals, row)));
  }

  private ask<T = unknown>(steps: Step[], options?: RequestOptions<T>): Promise<Answer<T>> {
    return this.requests.send(this.address(steps), options);
  }

  private address = (steps: Step[]): string => `${this.globals.servicesUrl}fincalendar/${steps.join('/')}`;
}

type Step = string | number;
