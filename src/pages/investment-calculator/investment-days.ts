import { dayOn, partsOf } from '../../common/days';

export interface Period {
  start: string;
  end: string;
}

/** A year, up to a day */
export function usualPeriod(end: string): Period {
  const [year, month, day] = partsOf(end);
  return { start: dayOn(new Date(year - 1, month - 1, day)), end };
}

/**
 * Moves days that lie before the first trade of a share, or after its latest. One that was listed today has no past
 * yet: both days are its first.
 */
export function tradedDays(period: Period, first = '', last: string): Period {
  if (first > last) return { start: first, end: first };
  // Left over from a younger share
  const { start, end } = period.start >= last ? usualPeriod(last) : period;
  const from = start < first ? first : start;
  return { start: from, end: end > from && end <= last ? end : last };
}
