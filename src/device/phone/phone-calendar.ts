import { registerPlugin } from '@capacitor/core';
import type {
  CalendarEvent,
  CapacitorCalendarPlugin,
  CreateEventOptions,
} from '@ebarooni/capacitor-calendar';
import type { KeptCalendarEntry, NewCalendarEntry, PhoneCalendar } from '../device';

/** The native half of the plugin; a phone needs nothing of its web half */
const Calendar = registerPlugin<CapacitorCalendarPlugin>('CapacitorCalendar');

export const phoneCalendar = (ios: boolean): PhoneCalendar => ({
  // Whoever may write but not read would add everything again each time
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

/** iOS lists four years at once, and leaves out what lies beyond */
export function periods(from: Date, to: Date): { from: number; to: number }[] {
  const end = new Date(from);
  end.setFullYear(end.getFullYear() + 3);
  if (end >= to) return [{ from: from.getTime(), to: to.getTime() }];
  return [{ from: from.getTime(), to: end.getTime() }, ...periods(end, to)];
}

const nextDay = (date: Date, days = 1): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

/** For the plugin whole days end with the last of them, not with the midnight after it */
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
    // Relative to the start
    ...(reminder !== undefined && { alerts: [-reminder] }),
  };
}

type Listed = Pick<
  CalendarEvent,
  'id' | 'title' | 'location' | 'description' | 'startDate' | 'endDate' | 'isAllDay'
>;

/** Android gives whole days from midnight to midnight in UTC, iOS by the phone's clock and up to their last second */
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
