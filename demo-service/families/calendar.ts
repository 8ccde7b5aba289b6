import {
  eventsOf,
  eventTypesOf,
  findEnglishEvent,
  findEvent,
  typeId,
  type CompanyEvent,
} from '../company-events';
import { languageOf } from '../company-news';
import { paper } from '../company-papers';
import { plain } from '../release-text';
import { Content, notFound, serviceBase, type DemoRequest, type Route } from '../router';
import { dateText, tableRow } from '../texts/wording';

const attachments = ({ Id, files }: CompanyEvent, request: DemoRequest) =>
  files.map((FileName) => ({
    FileName,
    Location: `${serviceBase(request)}files/calendar-attachments/${Id}/${encodeURIComponent(FileName)}`,
  }));

/** What the service sends of an event; only one company's lists bring the attachments along */
function row(event: CompanyEvent, request: DemoRequest) {
  const { files: _files, type: _type, ...told } = event;
  const brings = request.path.includes('/no-kestrow/');
  return brings ? { ...told, EventAttachments: attachments(event, request) } : told;
}

/** "2027-04-21T16:00:00", by the clock that the events go by too */
function now(): string {
  const date = new Date();
  date.setMinutes(date.getMinutes() - date.getTimezoneOffset());
  return date.toISOString().slice(0, 19);
}

const all = (company: string, language: string) => eventsOf(company.toLowerCase(), languageOf(language));
/** One that takes whole days lies ahead until the last of them is over */
const upcoming = (company: string, language: string) =>
  all(company, language).filter(({ EventDate, EventEndDate, IsAllDayEvent }) => {
    const since = IsAllDayEvent ? now().slice(0, 10) : now();
    return [EventDate, EventEndDate].some((date) => date >= since);
  });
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

/** "20270421T160000" */
const cursorOf = ({ EventDate }: CompanyEvent): string => EventDate.replace(/[-:]/g, '');

/** As a calendar application takes it */
function calendarFile(event: CompanyEvent): Content {
  const time = (text: string) => text.replace(/[-:]/g, '');
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Demo service//Financial calendar//EN',
    'BEGIN:VEVENT',
    `UID:${event.Id}@demo.example`,
    `DTSTAMP:${time(event.EventDate)}Z`,
    `DTSTART:${time(event.EventDate)}`,
    `DTEND:${time(event.EventEndDate)}`,
    `SUMMARY:${event.Title}`,
    `LOCATION:${event.Location}`,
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
    eventTypesOf(company.toLowerCase(), languageOf(language))],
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
  [/^api\/v1\/fincalendar\/file\/[^/]+\/[\w-]+\/(\d+)$/, (_, id) => {
    const event = findEvent(Number(id));
    return event ? calendarFile(event) : notFound();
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
