import { isServiceMessage } from '../../common/records';
import { NO_ANSWER } from '../../data/list-of';
import type { CalendarEvent } from '../../services/calendar-service';
import type { ListAnswer } from '../../widgets/paged-list/paged-list';

type Page = Promise<ListAnswer<CalendarEvent>>;

interface ListSoFar {
  shown: readonly CalendarEvent[];
  /** Number of events received, including those without a date */
  received: number;
}

/**
 * Loads the next page of a list that the service pages by offset. When an event is removed between two
 * requests, all later events move up, and one would be skipped at the page border. Each request therefore
 * starts with the last known event. If that event has moved, the page before is loaded again.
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
