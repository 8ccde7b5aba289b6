import { createStore, del, set, values } from 'idb-keyval';
import type { KeptCalendarEntry, PhoneCalendar } from '../device';

/** What the phone's calendar lets the application do; a "failing" one is open but refuses every change */
export type CalendarAccess = 'given' | 'denied' | 'failing';

/** A calendar in the browser's database, for a desk and for the simulated phone. `note` hears of every request. */
export function storedCalendar(
  access: () => CalendarAccess,
  note: (what: string, details?: unknown) => void = () => undefined,
): PhoneCalendar {
  // Opened with the first request: the start needs no calendar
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
