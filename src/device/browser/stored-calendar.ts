import { createStore, del, set, values } from 'idb-keyval';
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
  const change = async (run: () => Promise<void>) => {
    if (access() !== 'given') throw new Error('The calendar takes no changes');
    await run();
  };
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
      }),
    remove: (id) =>
      change(async () => {
        note('remove entry', id);
        await del(id, store());
      }),
  };
}
