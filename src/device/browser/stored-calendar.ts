import { createStore, del, get, set, values } from 'idb-keyval';
import type { KeptCalendarEntry, PhoneCalendar } from '../device';

/**
 * The application's access to the phone's calendar. With "failing" the calendar can be read, but every change
 * fails.
 */
export type CalendarAccess = 'given' | 'denied' | 'failing';

/**
 * A calendar in the browser's database, for desktop browsers and the simulated phone. `note` records every
 * call.
 */
export function storedCalendar(
  access: () => CalendarAccess,
  note: (what: string, details?: unknown) => void = () => undefined,
): PhoneCalendar {
  // Opened on the first call, since the start of the application needs no calendar
  let opened: ReturnType<typeof createStore> | undefined;
  const store = () => (opened ??= createStore('phone-calendar', 'entries'));
  const hasAccess = () => Promise.resolve(access() !== 'denied');
  const change = <T>(run: () => Promise<T>): Promise<T> =>
    access() === 'given' ? run() : Promise.reject(new Error('The calendar takes no changes'));
  return {
    requestAccess: () => {
      note('calendar permission');
      return hasAccess();
    },
    hasAccess,
    list: async (from, to) => {
      note('list calendar', { from, to });
      if (!(await hasAccess())) throw new Error('The calendar is closed');
      const entries = await values<KeptCalendarEntry>(store());
      return entries.filter(({ start, end }) => start < to && end > from);
    },
    create: (entry) =>
      change(async () => {
        note('create entry', entry);
        const id = `${Date.now()} ${Math.random()}`;
        await set(id, { ...entry, id }, store());
        return id;
      }),
    update: (id, fields) =>
      change(async () => {
        note('update entry', { id, ...fields });
        const entry = await get<KeptCalendarEntry>(id, store());
        if (!entry) throw new Error('The entry is gone');
        await set(id, { ...entry, ...fields }, store());
      }),
    remove: (id) =>
      change(async () => {
        note('remove entry', id);
        await del(id, store());
      }),
  };
}
