import { readDate } from '../../common/helper/dates';
import type { GlobalVars } from '../../common/global-vars';
import { currentLanguage } from '../../common/helper/phrases';
import type { Helper } from '../../helper/helper';
import type { Missing } from '../../data/list-of';
import type { CalendarEvent } from '../../services/calendar-service';

/** Gives an event its date as lists show it, without a year where a heading has it */
export function dateEvent(
  helper: Helper,
  event: CalendarEvent,
  mask = helper.getDateFormatWithoutYear(),
): void {
  event.DisplayDate = helper.getEventDisplayDate(event, mask, true);
}

/** Dates an event and names its month; null when the date can't be read */
export function placeEvent(globals: GlobalVars, helper: Helper, event: CalendarEvent): string | null {
  const date = readDate(event.EventDate || 'none');
  if (!date) return null;
  dateEvent(helper, event);
  const month = helper.dateFormat(date, globals.generalSettings.yearMonthFormat);
  // Spanish writes its months small
  return currentLanguage(globals).startsWith('es') ? month.toLowerCase() : month;
}

/** What stands in place of the events */
export const missingText = (helper: Helper, reason: Missing | undefined, emptyText = ''): string =>
  reason === 'empty' ? emptyText : helper.getPhrase('sslCertificateNotSecure', 'Settings');
