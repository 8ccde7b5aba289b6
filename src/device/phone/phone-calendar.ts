import { registerPlugin } from '@capacitor/core';
import type {
  CalendarEvent,
  CapacitorCalendarPlugin,
  CreateEventOptions,
  ModifyEventOptions,
} from '@ebarooni/capacitor-calendar';
import type { KeptCalendarEntry, NewCalendarEntry, PhoneCalendar } from '../device';

/** The native part of the plugin. Registering it directly leaves out the plugin's web part. */
const Calendar = registerPlugin<CapacitorCalendarPlugin>('CapacitorCalendar');

const modifyEvent = Calendar.modifyEvent as (options: ModifyEventOptions, done: Done) => Promise<unknown>;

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
    const calendarId = ios ? undefined : await shownCalendar();
    const options = { ...eventOptions(entry), title: entry.title, ...(calendarId && { calendarId }) };
    return (await Calendar.createEvent(options)).id ?? '';
  },
  update: (id, change) => answered((done) => modifyEvent({ ...eventOptions(change), id }, done)),
  remove: (id) => Calendar.deleteEvent({ id }),
});

/**
 * The first account's own calendar that the user has not hidden. By default Android's entries would go into a
 * hidden one too. Without one, the default serves: other calendars that are shown may refuse entries.
 */
async function shownCalendar(): Promise<string | undefined> {
  const { result } = await Calendar.listCalendars();
  return result.find(({ visible, accountName, ownerAccount }) => visible && ownerAccount === accountName)?.id;
}

type Done = (data: unknown, error?: Error) => void;

/**
 * Waits until the phone has made a change. Android answers through the callback alone: the promise resolves at
 * once, with the callback's id, and says nothing of a failure. iOS answers through the promise.
 */
export const answered = (call: (done: Done) => Promise<unknown>): Promise<void> =>
  new Promise((resolve, reject) => {
    const done: Done = (_, error) => (error ? reject(error) : resolve());
    call(done).then((id) => typeof id === 'string' || resolve(), reject);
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
 * Fields of an entry in the plugin's format, where an all-day entry ends on its last day, not at the midnight
 * after it
 */
export function eventOptions(entry: Partial<NewCalendarEntry>): Partial<CreateEventOptions> {
  const { title, location, notes, start, end, isAllDay, link, reminders } = entry;
  const options = {
    title,
    location,
    description: notes,
    startDate: start?.getTime(),
    endDate: (isAllDay && end ? nextDay(end, -1) : end)?.getTime(),
    isAllDay,
    url: link || undefined,
    // Minutes relative to the start, so a reminder before it is negative
    alerts: reminders?.map((minutes) => -minutes),
  };
  return Object.fromEntries(Object.entries(options).filter(([, value]) => value !== undefined));
}

type Listed = Pick<
  CalendarEvent,
  | 'id'
  | 'title'
  | 'location'
  | 'description'
  | 'url'
  | 'startDate'
  | 'endDate'
  | 'isAllDay'
  | 'isPartOfSeries'
  | 'alerts'
>;

/**
 * An entry from the plugin's format. Android returns all-day entries from midnight to midnight in UTC; iOS
 * returns them in the phone's time zone, up to the last second.
 */
export function keptEntry(event: Listed, ios: boolean): KeptCalendarEntry {
  const [start, end] = [new Date(event.startDate), new Date(event.endDate)];
  const { id, title, location, description, url, isAllDay, isPartOfSeries: repeats, alerts } = event;
  const texts = { title, location: location ?? '', notes: description ?? '', link: url ?? '' };
  const reminders = alerts.map((minutes) => -minutes);
  const entry = { id, ...texts, start, end, isAllDay, repeats, reminders };
  if (!isAllDay) return entry;
  return ios
    ? { ...entry, start: nextDay(start, 0), end: nextDay(end) }
    : { ...entry, start: sameDayHere(start), end: sameDayHere(end) };
}

const sameDayHere = (date: Date): Date =>
  new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
