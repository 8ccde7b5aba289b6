import type { GlobalVars } from '../global-vars';
import type { ByLanguage } from '../records';
import { section } from '../section';
import { dateFormat, dateText, readDate, sameDay, withoutYear } from './dates';
import { byLanguage, currentLanguage, getPhrase } from './phrases';

/** When a calendar event takes place, as the service says it: "2026-03-05T14:00:00" */
export interface EventDates {
  EventDate: string;
  EventEndDate?: string | null;
  /** 1: on a known day; any other value: some time in a period */
  DateType: number | string;
  IsAllDayEvent?: boolean;
}

export interface CalendarSettings {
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

/** The date text of an event, "" when its date or its time can't be read. Lists show the long form, details the short one. */
export function getEventDisplayDate(
  globals: GlobalVars,
  event: EventDates,
  mask: string,
  longRange = false,
): string {
  const start = dayOf(event.EventDate);
  if (!start) return '';
  const end = dayOf(event.EventEndDate) ?? start;
  const { shortDateFormat, yearMonthFormat, timeFormat } = globals.generalSettings;
  const { format, fulldateformat = shortDateFormat } = section<CalendarSettings>(globals, 'calendar') ?? {};
  const own = byLanguage(globals, format);
  if (own) return fromTemplate(globals, own, start, end, event.IsAllDayEvent === true);

  const write = (date: Date, as: string) => dateFormat(globals, date, as);
  if (Number(event.DateType) === 1) {
    if (event.IsAllDayEvent) return `${write(start, mask)} ${getPhrase(globals, 'AllDay', 'Calendar')}`;
    return dateText(globals, event.EventDate, `${mask} ${timeFormat}`);
  }
  const rangeMask = longRange ? fulldateformat : mask;
  if (end > start) return `${write(start, rangeMask)} - ${write(end, rangeMask)}`;
  return write(start, yearMonthFormat);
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
