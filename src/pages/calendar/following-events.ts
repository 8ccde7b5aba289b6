import { isServiceMessage } from '../../common/records';
import { NO_ANSWER } from '../../data/list-of';
import type { CalendarEvent } from '../../services/calendar-service';
import type { ListAnswer } from '../../widgets/paged-list/paged-list';

type Page = Promise<ListAnswer<CalendarEvent>>;

interface ListSoFar {
  shown: readonly CalendarEvent[];
  /** How many events have come, those without a date included */
  received: number;
}

/**
 * The next page of a list whose pages the service counts by number. An event that is removed or over meanwhile moves
 * all behind it by one place, across the border of the next page. Each page therefore begins with the last event of the
 * one before, and where that isn't found the place before is asked for again.
 */
export async function followingEvents(
  { shown, received }: ListSoFar,
  size: number,
  ask: (size: number, offset: number) => Page,
): Page {
  if (received === 0) return ask(size, 0);
  const known = new Set(shown.map(({ Id }) => Id));
  const last = received - 1;
  const page = await ask(size + 1, last);
  if (isServiceMessage(page) || page === NO_ANSWER) return page;
  if (page[0] && known.has(page[0].Id)) return page.slice(1);
  const offset = Math.max(0, last - size);
  const before = await ask(last - offset, offset);
  if (isServiceMessage(before) || before === NO_ANSWER) return before;
  return [...before, ...page].filter(({ Id }) => !known.has(Id));
}
