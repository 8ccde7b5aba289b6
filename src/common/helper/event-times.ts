import { WINDOWS_TO_IANA_MAP } from 'windows-iana';
import { HOUR } from '../durations';
import type { GlobalVars } from '../global-vars';
import type { MarketConfig } from '../records';
import { readDate } from './dates';
import { momentAt, type EventDates } from './event-dates';
import { findMarket, marketOffset } from './trading';

/**
 * Converts event times, which the data service sends in the company's time zone without naming it. Only the
 * calendar may import this file, because it brings a list of all time zones with it.
 */

type Company = Pick<GlobalVars, 'configData' | 'marketsTimezone'>;

/** The company's time zone is that of the market of its first share */
function clockOf(company: Company): Pick<MarketConfig, 'timezoneid' | 'baseutcoffset'> | undefined {
  const share = company.configData?.common?.instruments?.[0];
  if (!share) return undefined;
  const { timezoneid } = findMarket(company, share.marketid) ?? share;
  return { timezoneid, baseutcoffset: marketOffset(company, share) || undefined };
}

/**
 * The company's UTC offset at a local time: "GMT+04:00" for "2027-04-21T16:00:00". Undefined when the
 * company's settings have no time zone, and for a time that can't be read or has a time zone of its own.
 */
export function companyOffset(company: Company, time: string): string | undefined {
  if (!/^\d{4}-\d\d-\d\dT[\d:.]+$/.test(time) || !readDate(time)) return undefined;
  const clock = clockOf(company);
  const zone = clock?.timezoneid && zoneOf(clock.timezoneid);
  if (!zone) return clock?.baseutcoffset;
  // The first offset may be wrong near a daylight-saving change, so it is looked up again for the corrected
  // moment
  const nearby = momentAt(time, offsetIn(zone, momentAt(time)));
  return offsetIn(zone, nearby);
}

/** Converts a local time of the company to a date; null when it can't be read */
function companyMoment(company: Company, time: string): Date | null {
  const offset = companyOffset(company, time);
  return offset === undefined ? readDate(time) : momentAt(time, offset);
}

/** Start and end of an event. All-day events run from midnight to the midnight after their last day. */
export interface EventTimes {
  start: Date;
  end: Date;
  isAllDay: boolean;
}

/**
 * Start and end of an event. Times are converted from the company's time zone; all-day events are on the same
 * calendar day everywhere. Null when the dates can't be read.
 */
export function eventTimes(company: Company, event: EventDates): EventTimes | null {
  const { EventDate, EventEndDate, DateType, IsAllDayEvent } = event;
  // `readDate` would take an empty date for now
  if (!EventDate) return null;
  const isAllDay = Number(DateType) !== 1 || IsAllDayEvent === true;
  const read = (time: string) => (isAllDay ? readDate(time.split('T')[0]) : companyMoment(company, time));
  const start = read(EventDate);
  if (!start) return null;
  const given = EventEndDate ? read(EventEndDate) : null;
  const last = given && given > start ? given : start;
  if (isAllDay) return { start, end: daysLater(last, 1), isAllDay };
  return { start, end: last > start ? last : new Date(start.getTime() + HOUR), isAllDay };
}

/** Adds calendar days, since a day with a daylight-saving change doesn't have 24 hours */
export const daysLater = (date: Date, days: number): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

const zones = new Map<string, Intl.DateTimeFormat | undefined>();

/** A time zone by its Windows name, "Arabian Standard Time"; undefined when it is unknown */
export function zoneOf(name: string): Intl.DateTimeFormat | undefined {
  if (!zones.has(name)) {
    const found = WINDOWS_TO_IANA_MAP.find(({ windowsName }) => windowsName === name);
    zones.set(name, openZone(found?.iana[0] ?? name));
  }
  return zones.get(name);
}

function openZone(timeZone: string): Intl.DateTimeFormat | undefined {
  try {
    return new Intl.DateTimeFormat('en', { timeZone, timeZoneName: 'longOffset' });
  } catch {
    // Old phones lack some time zones
    return undefined;
  }
}

/**
 * The UTC offset of a time zone at a moment, "GMT+04:00". `Intl` writes UTC as "GMT" alone, which becomes
 * "GMT+00:00".
 */
function offsetIn(zone: Intl.DateTimeFormat, moment: Date): string {
  const offset = /GMT[+-][\d:]+/.exec(zone.format(moment));
  return offset?.[0] ?? 'GMT+00:00';
}
