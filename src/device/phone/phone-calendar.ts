import { registerPlugin } from '@capacitor/core';
import type {
  CalendarEvent,
  CapacitorCalendarPlugin,
  CreateEventOptions,
} from '@ebarooni/capacitor-calendar';
import type { KeptCalendarEntry, NewCalendarEntry, PhoneCalendar } from '../device';

/** The native part of the plugin. Registering it directly leaves out the plugin's web part. */
const Calendar = registerPlugin<CapacitorCalendarPlugin>('CapacitorCalendar');

export const phoneCalendar = (ios: boolean): PhoneCalendar => ({
  // Full access, since without reading the application can't find its own entries and would add them again
  requestAccess: async () => (await Calendar.requestFullCalendarAccess()).result === 'granted',
  hasAccess: async () => {
    const { readCalendar, writeCalendar } = (await Calendar.checkAllPermissions()).result;
    return readCalendar === 'granted' && writeCalendar === 'granted';
  },
  list: async (from, to) => {
    const found = new Map<string, KeptCalendarEntry>();
    for (const range of periods(from, to)) {
      const { result } = await Calendar.listEventsInRange(range);
      for (const event of result) found.set(`${event.id} ${event.startDate}`, keptEntry(event, ios));
    }
    return [...found.values()];
  },
  create: async (entry) => {
    await Calendar.createEvent(eventOptions(entry));
  },
  remove: (id) => Calendar.deleteEvent({ id }),
});

/**
 * Splits a range into periods of three years, because iOS lists four years at most and silently drops the
 * rest
 */
export function periods(from: Date, to: Date): { from: number; to: number }[] {
  const end = new Date(from);
  end.setFullYear(end.getFullYear() + 3);
  if (end >= to) return [{ from: from.getTime(), to: to.getTime() }];
  return [{ from: from.getTime(), to: end.getTime() }, ...periods(end, to)];
}

const nextDay = (date: Date, days = 1): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

/**
 * An entry in the plugin's format, where an all-day entry ends on its last day, not at the midnight after it
 */
export function eventOptions(entry: NewCalendarEntry): CreateEventOptions {
  const { title, location, notes, start, end, isAllDay, link, reminder } = entry;
  return {
    title,
    location,
    description: notes,
    startDate: start.getTime(),
    endDate: (isAllDay ? nextDay(end, -1) : end).getTime(),
    isAllDay,
    ...(link && { url: link }),
    // Minutes relative to the start, so a reminder before it is negative
    ...(reminder !== undefined && { alerts: [-reminder] }),
  };
}

type Listed = Pick<
  CalendarEvent,
  'id' | 'title' | 'location' | 'description' | 'startDate' | 'endDate' | 'isAllDay'
>;

/**
 * An entry from the plugin's format. Android returns all-day entries from midnight to midnight in UTC; iOS
 * returns them in the phone's time zone, up to the last second.
 */
export function keptEntry(event: Listed, ios: boolean): KeptCalendarEntry {
  const [start, end] = [new Date(event.startDate), new Date(event.endDate)];
  const { id, title, location, description, isAllDay } = event;
  const entry = { id, title, location: location ?? '', notes: description ?? '', start, end };
  if (!isAllDay) return entry;
  return ios
    ? { ...entry, start: nextDay(start, 0), end: nextDay(end) }
    : { ...entry, start: sameDayHere(start), end: sameDayHere(end) };
}

const sameDayHere = (date: Date): Date =>
  new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
