import { WINDOWS_TO_IANA_MAP } from 'windows-iana';
import type { GlobalVars } from '../global-vars';
import type { MarketConfig } from '../records';
import { readDate } from './dates';
import { momentAt, type EventDates } from './event-dates';
import { findMarket } from './trading';

/**
 * The data service sends the times of events by the company's clock and without a zone. Only the calendar may import
 * this file: the names of all time zones come with it.
 */

type Company = Pick<GlobalVars, 'configData' | 'marketsTimezone'>;

/** The company's clock is that of the market of its first share */
function clockOf(company: Company): Pick<MarketConfig, 'timezoneid' | 'baseutcoffset'> | undefined {
  const share = company.configData?.common?.instruments?.[0];
  return share && (findMarket(company, share.marketid) ?? share);
}

/**
 * How far the company's clock is from UTC when it shows `time`: "GMT+04:00" for "2027-04-21T16:00:00". Undefined where
 * nothing tells it, and for a time that can't be read or names a zone itself.
 */
export function companyOffset(company: Company, time: string): string | undefined {
  if (!/^\d{4}-\d\d-\d\dT[\d:.]+$/.test(time) || !readDate(time)) return undefined;
  const clock = clockOf(company);
  const zone = clock?.timezoneid && zoneOf(clock.timezoneid);
  if (!zone) return clock?.baseutcoffset;
  // The first offset may be that of the other side of a change of clocks
  const nearby = momentAt(time, offsetIn(zone, momentAt(time)));
  return offsetIn(zone, nearby);
}

/** The moment at which the company's clock shows `time`; null for one that can't be read */
function companyMoment(company: Company, time: string): Date | null {
  const offset = companyOffset(company, time);
  return offset === undefined ? readDate(time) : momentAt(time, offset);
}

/** From start to end; whole days from midnight to the midnight after the last one */
export interface EventTimes {
  start: Date;
  end: Date;
  isAllDay: boolean;
}

const HOUR = 3_600_000;

/**
 * When an event takes place. An hour is a moment by the company's clock, whole days are the same days everywhere. Null
 * when its dates can't be read.
 */
export function eventTimes(company: Company, event: EventDates): EventTimes | null {
  const { EventDate, EventEndDate, DateType, IsAllDayEvent } = event;
  // No date would be today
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

/** Days are counted on the calendar: clocks change */
export const daysLater = (date: Date, days: number): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

const zones = new Map<string, Intl.DateTimeFormat | undefined>();

/** A time zone by its name on Windows, "Arabian Standard Time"; undefined for one that nobody knows */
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
    // An old phone doesn't know every zone
    return undefined;
  }
}

/** "GMT+04:00", also for Greenwich: "GMT+00:00" */
function offsetIn(zone: Intl.DateTimeFormat, moment: Date): string {
  const offset = /GMT[+-][\d:]+/.exec(zone.format(moment));
  return offset?.[0] ?? 'GMT+00:00';
}
