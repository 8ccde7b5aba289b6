import { dateFormat, readDate } from '../../common/helper/dates';
import { getEventDisplayDate, shortDateWithoutYear } from '../../common/helper/event-dates';
import type { GlobalVars } from '../../common/global-vars';
import { currentLanguage, getPhrase } from '../../common/helper/phrases';
import type { Missing } from '../../data/list-of';
import type { CalendarEvent } from '../../services/calendar-service';

/** Sets the displayed date, without the year when a heading shows it */
export function dateEvent(
  globals: GlobalVars,
  event: CalendarEvent,
  mask = shortDateWithoutYear(globals),
): void {
  event.DisplayDate = getEventDisplayDate(globals, event, mask, true);
}

/** Sets the displayed date and returns the month heading; null when the date can't be read */
export function placeEvent(globals: GlobalVars, event: CalendarEvent): string | null {
  const date = readDate(event.EventDate || 'none');
  if (!date) return null;
  dateEvent(globals, event);
  const month = dateFormat(globals, date, globals.generalSettings.yearMonthFormat);
  // Spanish month names are in lower case
  return currentLanguage(globals).startsWith('es') ? month.toLowerCase() : month;
}

/** Text for a list without events */
export const missingText = (globals: GlobalVars, reason: Missing | undefined, emptyText = ''): string =>
  reason === 'empty' ? emptyText : getPhrase(globals, 'sslCertificateNotSecure', 'Settings');
