import { pathDate } from '../../src/common/helper/dates';
import { eventTimes } from '../../src/common/helper/event-times';
import type { CommonSettings } from '../../src/common/records';
import { currentTime } from '../clock';
import { companyOf } from '../companies';
import {
  eventsOf,
  eventTypesOf,
  findEnglishEvent,
  findEvent,
  typeId,
  type CompanyEvent,
} from '../company-events';
import { newsLanguageOf } from '../company-news';
import { paper } from '../company-papers';
import { plain } from '../release-text';
import { Content, notFound, serviceBase, type DemoRequest, type Route } from '../router';
import { dateText, tableRow } from '../texts/wording';

const attachments = ({ Id, files }: CompanyEvent, request: DemoRequest) =>
  files.map((FileName) => ({
    FileName,
    Location: `${serviceBase(request)}files/calendar-attachments/${Id}/${encodeURIComponent(FileName)}`,
  }));

/** An event as the service sends it. Only Kestrow's lists contain the attachments. */
function row(event: CompanyEvent, request: DemoRequest) {
  const { files: _files, type: _type, ...told } = event;
  const brings = request.path.includes('/no-kestrow/');
  return brings ? { ...told, EventAttachments: attachments(event, request) } : told;
}

const timesOf = (company: string, event: CompanyEvent) => {
  const { shares: instruments, markets } = companyOf(company);
  return eventTimes({ configData: { common: { instruments, markets } as CommonSettings } }, event)!;
};

const all = (company: string, language: string) => eventsOf(company.toLowerCase(), newsLanguageOf(language));
/** Events that haven't ended */
const upcoming = (company: string, language: string) => {
  const now = new Date(currentTime());
  return all(company, language).filter((event) => timesOf(company.toLowerCase(), event).end > now);
};
const past = (company: string, language: string) => {
  const ahead = new Set(upcoming(company, language).map(({ Id }) => Id));
  return all(company, language)
    .filter(({ Id }) => !ahead.has(Id))
    .reverse();
};
const ofType = (company: string, language: string, type: string) =>
  all(company, language)
    .filter((event) => !Number(type) || typeId(event) === Number(type))
    .reverse();

/** Start of an event, the cursor for the next page of a list: "20270421T160000" */
const cursorOf = ({ EventDate }: CompanyEvent): string => EventDate.replace(/[-:]/g, '');

/** iCalendar file of an event. Times are in UTC, so that they are right in every time zone. */
function calendarFile(company: string, event: CompanyEvent): Content {
  const { start, end, isAllDay } = timesOf(company, event);
  const utc = (date: Date) => date.toISOString().replace(/[-:]|\.\d+/g, '');
  const time = (date: Date) => (isAllDay ? `;VALUE=DATE:${pathDate(date)}` : `:${utc(date)}`);
  const text = (value: string) => value.replace(/[\\,;]/g, '\\$&');
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Demo service//Financial calendar//EN',
    'BEGIN:VEVENT',
    `UID:${event.Id}@demo.example`,
    `DTSTAMP:${utc(new Date(currentTime()))}`,
    `DTSTART${time(start)}`,
    `DTEND${time(end)}`,
    `SUMMARY:${text(event.Title)}`,
    `LOCATION:${text(event.Location)}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ];
  return new Content('text/calendar; charset=utf-8', lines.join('\r\n'));
}

function attachment(id: string, name: string): Content {
  const { company, event } = findEnglishEvent(Number(id));
  if (!company || !event?.files.includes(name)) return notFound();
  const [date = '', time = ''] = event.EventDate.split('T');
  const day = new Date(`${date}T00:00:00Z`);
  const text = [
    tableRow('Date', `${dateText(day)}, ${time.slice(0, 5)}`),
    tableRow('Place', event.Location),
    ...plain(event.Text),
  ];
  return paper(name, { company, day, title: event.Title, text });
}

export const calendarRoutes: Route[] = [
  [/^api\/v1\/fincalendar\/eventtype\/([^/]+)\/([\w-]+)$/, (_, company = '', language = '') =>
    eventTypesOf(company.toLowerCase(), newsLanguageOf(language))],
  [/^api\/v1\/fincalendar\/firsteventid\/([^/]+)\/([\w-]+)(?:\/(\d+))?$/, (_, company = '', language = '', type = '') =>
    ofType(company, language, type).at(-1)?.Id ?? 0],
  [/^api\/v1\/fincalendar\/attachments\/(\d+)$/, (request, id) => {
    const event = findEvent(Number(id));
    return event ? attachments(event, request) : [];
  }],
  [/^api\/v1\/fincalendar\/event\/[^/]+\/(\d+)$/, (request, id) => {
    const event = findEvent(Number(id));
    return event ? row(event, request) : notFound();
  }],
  [/^api\/v1\/fincalendar\/file\/([^/]+)\/[\w-]+\/(\d+)$/, (_, company = '', id = '') => {
    const event = findEvent(Number(id));
    return event ? calendarFile(company.toLowerCase(), event) : notFound();
  }],
  [/^api\/v1\/fincalendar\/past\/([^/]+)\/([\w-]+)\/(\d+)\/(\d+)\/[\d,]*$/, (request, company = '', language = '', size = '', offset = '') =>
    past(company, language).slice(Number(offset), Number(offset) + Number(size)).map((event) => row(event, request))],
  [/^api\/v1\/fincalendar\/([^/]+)\/([\w-]+)$/, (request, company = '', language = '') =>
    upcoming(company, language).map((event) => row(event, request))],
  [/^api\/v1\/fincalendar\/([^/]+)\/([\w-]+)\/(\d+)\/(\d+)$/, (request, company = '', language = '', type = '', size = '') =>
    ofType(company, language, type).slice(0, Number(size)).map((event) => row(event, request))],
  [/^api\/v1\/fincalendar\/([^/]+)\/([\w-]+)\/(\d+)\/(\d+)\/[\d,]*$/, (request, company = '', language = '', size = '', offset = '') =>
    upcoming(company, language).slice(Number(offset), Number(offset) + Number(size)).map((event) => row(event, request))],
  [/^api\/v1\/fincalendar\/([^/]+)\/([\w-]+)\/(\d+)\/(\d+)\/(\d{8}T\d{6})\/([\d,]*)$/, (request, company = '', language = '', type = '', size = '', cursor = '', known = '') =>
    ofType(company, language, type)
      .filter((event) => cursorOf(event) <= cursor && !known.split(',').includes(String(event.Id)))
      .slice(0, Number(size))
      .map((event) => row(event, request))],
  [/^files\/calendar-attachments\/(\d+)\/(.+)$/, (_, id = '', name = '') => attachment(id, name)],
]; // prettier-ignore
