import type { CalendarEvent } from '../../services/calendar-service';
import { followingEvents } from './following-events';

/** Loads a list of 30 events in pages of 10, and changes it on the server after the first page */
async function scroll(change: (events: CalendarEvent[]) => void) {
  const events = Array.from({ length: 30 }, (_, Id) => ({ Id }) as CalendarEvent);
  const ask = vi.fn((size: number, offset: number) => Promise.resolve(events.slice(offset, offset + size)));
  const shown: CalendarEvent[] = [];
  let received = 0;
  for (;;) {
    const page = (await followingEvents({ shown, received }, 10, ask)) as CalendarEvent[];
    // Lists skip events that they already have
    shown.push(...page.filter((event) => !shown.includes(event)));
    if (received === 0) change(events);
    received += page.length;
    if (page.length < 10) return { ids: shown.map(({ Id }) => Id), requests: ask.mock.calls.length };
  }
}

const all = Array.from({ length: 30 }, (_, Id) => Id);

it('has every event once, with one request for each page', async () => {
  expect(await scroll(() => undefined)).toEqual({ ids: all, requests: 4 });
});

it.each<[string, (events: CalendarEvent[]) => void, number[]]>([
  ['one is removed', (events) => events.splice(3, 1), all],
  ['the last one on screen is removed', (events) => events.splice(9, 1), all],
  ['several are removed', (events) => events.splice(0, 8), all],
  ['one is added', (events) => events.unshift({ Id: 99 } as CalendarEvent), all],
  ['all that follow are removed', (events) => events.splice(8), all.slice(0, 10)],
])('skips no event when %s meanwhile', async (_, change, ids) => {
  expect((await scroll(change)).ids).toEqual(ids);
});
