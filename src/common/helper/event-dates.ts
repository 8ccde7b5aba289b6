import type { GlobalVars } from '../global-vars';
import type { ByLanguage } from '../records';
import { section } from '../section';
import { dateFormat, dateText, readDate, sameDay, withoutYear } from './dates';
import { utcOffset } from './market';
import { convertToArabic } from './numbers';
import { byLanguage, currentLanguage, getPhrase } from './phrases';

/** When a calendar event takes place, as the service says it: "2026-03-05T14:00:00", by the company's clock */
export interface EventDates {
  EventDate: string;
  EventEndDate?: string | null;
  /** 1: on a known day; any other value: some time in a period */
  DateType: number | string;
  IsAllDayEvent?: boolean;
  /** How far the company's clock is from UTC at its start, "GMT+04:00"; added by the calendar service */
  UtcOffset?: string;
}

export interface CalendarSettings {
  /** In which there are events: "en-gb,ar-ae" */
  languages?: string;
  fulldateformat?: string;
  format?: ByLanguage<CalendarFormat>;
}

export interface CalendarFormat {
  DayMonthYearFormat: string;
  TimeFormat: string;
  /** Templates with "{StartDate}" and "{EndDate}" */
  AllDaySameDate: string;
  AllDayDiffDate: string;
}

const dayOf = (text?: string | null): Date | null => (text ? readDate(text.split('T')[0]) : null);

/** The moment at which a clock with this offset from UTC shows a time */
export const momentAt = (time: string, offset?: string): Date =>
  new Date(Date.parse(`${time}Z`) - utcOffset(offset) * 60_000);

/**
 * The date text of an event, "" when its date or its time can't be read. Lists show the long form, details the short
 * one. Where the phone's clock differs from the company's, the time says which one it means.
 */
export function getEventDisplayDate(
  globals: GlobalVars,
  event: EventDates,
  mask: string,
  longRange = false,
): string {
  const { EventDate, UtcOffset } = event;
  const isHere = UtcOffset && -momentAt(EventDate, UtcOffset).getTimezoneOffset() === utcOffset(UtcOffset);
  return eventDate(globals, event, { mask, longRange, offset: isHere ? undefined : UtcOffset });
}

/** The date text for other people, who may read it next year and anywhere. Templates may hold markup. */
export const sharedEventDate = (globals: GlobalVars, event: EventDates): string =>
  eventDate(globals, event, {
    mask: globals.generalSettings.shortDateFormat,
    offset: event.UtcOffset,
  }).replace(/<[^>]*>/g, '');

interface DateStyle {
  mask: string;
  longRange?: boolean;
  /** Stands behind the time */
  offset?: string;
}

function eventDate(globals: GlobalVars, event: EventDates, { mask, longRange, offset }: DateStyle): string {
  const start = dayOf(event.EventDate);
  if (!start) return '';
  const end = dayOf(event.EventEndDate) ?? start;
  const { shortDateFormat, yearMonthFormat, timeFormat } = globals.generalSettings;
  const { format, fulldateformat = shortDateFormat } = section<CalendarSettings>(globals, 'calendar') ?? {};
  const own = byLanguage(globals, format);
  if (own) return fromTemplate(globals, own, start, end, event.IsAllDayEvent === true);

  const write = (as: string) => {
    const [first, last] = [start, end].map((date) => dateFormat(globals, date, as));
    return end > start ? `${first} - ${last}` : first!;
  };
  if (Number(event.DateType) === 1) {
    if (event.IsAllDayEvent) return `${write(mask)} ${getPhrase(globals, 'AllDay', 'Calendar')}`;
    const time = timeText(globals, event, `${mask} ${timeFormat}`);
    return time && offset ? `${time} ${offsetText(globals, offset)}` : time;
  }
  return end > start ? write(longRange ? fulldateformat : mask) : write(yearMonthFormat);
}

/** The company's clock as it is. The phone's may leave out the very hour, in the night when it changes. */
const timeText = (globals: GlobalVars, { EventDate, UtcOffset }: EventDates, mask: string): string =>
  UtcOffset ? dateText(globals, `${EventDate}Z`, `UTC:${mask}`) : dateText(globals, EventDate, mask);

/** "(GMT+04:00)". Within Arabic words it keeps its own direction. */
function offsetText(globals: GlobalVars, offset: string): string {
  const text = `(${convertToArabic(globals, offset)})`;
  return globals.isArabic ? `\u2068${text}\u2069` : text;
}

/** A company may have templates of its own for each language */
function fromTemplate(
  globals: GlobalVars,
  format: CalendarFormat,
  start: Date,
  end: Date,
  isAllDay: boolean,
): string {
  const write = (date: Date) => dateFormat(globals, date, format.DayMonthYearFormat.toLowerCase());
  const template = isAllDay && sameDay(start, end) ? format.AllDaySameDate : format.AllDayDiffDate;
  return template.replace('{StartDate}', () => write(start)).replace('{EndDate}', () => write(end));
}

/** For days whose year stands elsewhere */
export const shortDateWithoutYear = (globals: GlobalVars, mask = ''): string =>
  withoutYear(mask || globals.generalSettings.shortDateFormat.toLowerCase(), currentLanguage(globals));
