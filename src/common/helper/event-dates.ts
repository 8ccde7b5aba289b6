import { MINUTE } from '../durations';
import type { GlobalVars } from '../global-vars';
import type { ByLanguage } from '../records';
import { section } from '../section';
import { dateFormat, dayAndTime, readDate, sameDay, withoutYear } from './dates';
import { utcOffset } from './market';
import { convertToArabic } from './numbers';
import { byLanguage, currentLanguage, getPhrase } from './phrases';
import { inReadingOrder, isolated } from './text-direction';

/** The dates of a calendar event from the service, "2026-03-05T14:00:00", in the company's time zone */
export interface EventDates {
  EventDate: string;
  EventEndDate?: string | null;
  /** 1 for a known day, any other value for some time in a period */
  DateType: number | string;
  IsAllDayEvent?: boolean;
  /** The company's UTC offset at the event's start, "GMT+04:00"; the calendar service adds it */
  UtcOffset?: string;
}

export interface CalendarSettings {
  /** Languages that have events: "en-gb,ar-ae" */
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

/** Converts a local time with this UTC offset to a date */
export const momentAt = (time: string, offset?: string): Date =>
  new Date(Date.parse(`${time}Z`) - utcOffset(offset) * MINUTE);

/**
 * An event's date as text; "" when its date or time can't be read. `longRange` is the long form for lists.
 * When the phone and the company have different UTC offsets, the company's is shown after the time.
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

/**
 * An event's date for sharing: with year and UTC offset, because it may be read later and in another time
 * zone. HTML tags of the company's templates are removed.
 */
export const sharedEventDate = (globals: GlobalVars, event: EventDates): string =>
  eventDate(globals, event, {
    mask: globals.generalSettings.shortDateFormat,
    offset: event.UtcOffset,
  }).replace(/<[^>]*>/g, '');

interface DateStyle {
  mask: string;
  longRange?: boolean;
  /** UTC offset to show after the time */
  offset?: string;
}

const eventDate = (globals: GlobalVars, event: EventDates, style: DateStyle): string =>
  inReadingOrder(globals, datesOf(globals, event, style));

function datesOf(globals: GlobalVars, event: EventDates, { mask, longRange, offset }: DateStyle): string {
  const start = dayOf(event.EventDate);
  if (!start) return '';
  const end = dayOf(event.EventEndDate) ?? start;
  const { shortDateFormat, yearMonthFormat } = globals.generalSettings;
  const { format, fulldateformat = shortDateFormat } = section<CalendarSettings>(globals, 'calendar') ?? {};
  const own = byLanguage(globals, format);
  if (own) return fromTemplate(globals, own, start, end, event.IsAllDayEvent === true);

  const write = (as: string) => {
    const [first, last] = [start, end].map((date) => dateFormat(globals, date, as));
    return end > start ? `${first} - ${last}` : first!;
  };
  if (Number(event.DateType) === 1) {
    if (event.IsAllDayEvent) return `${write(mask)} ${getPhrase(globals, 'AllDay', 'Calendar')}`;
    const time = timeText(globals, event, mask);
    return time && offset ? `${time} ${offsetText(globals, offset)}` : time;
  }
  return end > start ? write(longRange ? fulldateformat : mask) : write(yearMonthFormat);
}

/**
 * Day and time in the company's time zone. They are formatted as UTC, because the phone's own time zone may
 * skip that hour when daylight saving begins.
 */
function timeText(globals: GlobalVars, { EventDate, UtcOffset }: EventDates, mask: string): string {
  const { timeFormat } = globals.generalSettings;
  return UtcOffset
    ? dayAndTime(globals, `${EventDate}Z`, `UTC:${mask}`, `UTC:${timeFormat}`)
    : dayAndTime(globals, EventDate, mask, timeFormat);
}

/** The UTC offset in brackets, "(GMT+04:00)" */
const offsetText = (globals: GlobalVars, offset: string): string =>
  isolated(globals, `(${convertToArabic(globals, offset)})`);

/** The date in the company's own template for the language */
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

/** The short date mask without the year, for days whose year is shown elsewhere */
export const shortDateWithoutYear = (globals: GlobalVars, mask = ''): string =>
  withoutYear(mask || globals.generalSettings.shortDateFormat.toLowerCase(), currentLanguage(globals));
