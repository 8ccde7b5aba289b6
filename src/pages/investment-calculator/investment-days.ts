import { dayOn, partsOf } from '../../common/days';

export interface Period {
  start: string;
  end: string;
}

/** The year before a day */
export function usualPeriod(end: string): Period {
  const [year, month, day] = partsOf(end);
  return { start: dayOn(new Date(year - 1, month - 1, day)), end };
}

/**
 * Moves a period so that it lies between the first and the latest trading day of a share. For a share that
 * was listed today, start and end are both its first day.
 */
export function tradedDays(period: Period, first = '', last: string): Period {
  if (first > last) return { start: first, end: first };
  // The user may have chosen this period for a share that was listed later
  const { start, end } = period.start >= last ? usualPeriod(last) : period;
  const from = start < first ? first : start;
  return { start: from, end: end > from && end <= last ? end : last };
}
