import { dateFormat, readDate } from '../../common/helper/dates';
import { getEventDisplayDate, shortDateWithoutYear } from '../../common/helper/event-dates';
import type { GlobalVars } from '../../common/global-vars';
import { currentLanguage, getPhrase } from '../../common/helper/phrases';
import type { Missing } from '../../data/list-of';
import type { CalendarEvent } from '../../services/calendar-service';

/** Gives an event its date as lists show it, without a year where a heading has it */
export function dateEvent(
  globals: GlobalVars,
  event: CalendarEvent,
  mask = shortDateWithoutYear(globals),
): void {
  event.DisplayDate = getEventDisplayDate(globals, event, mask, true);
}

/** Dates an event and names its month; null when the date can't be read */
export function placeEvent(globals: GlobalVars, event: CalendarEvent): string | null {
  const date = readDate(event.EventDate || 'none');
  if (!date) return null;
  dateEvent(globals, event);
  const month = dateFormat(globals, date, globals.generalSettings.yearMonthFormat);
  // Spanish writes its months small
  return currentLanguage(globals).startsWith('es') ? month.toLowerCase() : month;
}

/** What stands in place of the events */
export const missingText = (globals: GlobalVars, reason: Missing | undefined, emptyText = ''): string =>
  reason === 'empty' ? emptyText : getPhrase(globals, 'sslCertificateNotSecure', 'Settings');
