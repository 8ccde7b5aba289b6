import { readDate } from '../../common/helper/dates';
import type { CalendarEvent } from '../../services/calendar-service';
import type { ListGroup } from '../../widgets/paged-list/paged-list';

/** A month with its events, earliest first */
export interface MonthGroup {
  /** Year and month as a number: 202705 */
  key: number;
  year: number;
  /** 1 to 12 */
  month: number;
  name: string;
  events: CalendarEvent[];
}

/** Keeps the order of the groups */
export const monthsOf = (groups: readonly ListGroup<CalendarEvent>[]): MonthGroup[] =>
  groups.map(({ divider: name, data }) => {
    const date = readDate(data[0]!.EventDate)!;
    const [year, month] = [date.getFullYear(), date.getMonth() + 1];
    const events = [...data].sort((a, b) => a.EventDate.localeCompare(b.EventDate));
    return { key: year * 100 + month, year, month, name, events };
  });

/**
 * The month to open first: the current one, else the nearest month with events in this year (of two, the
 * later one), else the first group
 */
export function startMonth(months: readonly MonthGroup[], now: Date): MonthGroup | undefined {
  const distance = ({ month }: MonthGroup) => Math.abs(month - now.getMonth() - 1);
  const [nearest] = months
    .filter(({ year }) => year === now.getFullYear())
    .sort((a, b) => distance(a) - distance(b) || b.month - a.month);
  return nearest ?? months[0];
}
