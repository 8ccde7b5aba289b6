import { dayOn, partsOf, yesterday } from '../../common/days';

export interface Period {
  start: string;
  end: string;
}

/** The year up to yesterday */
export function usualPeriod(now = new Date()): Period {
  const end = yesterday(now);
  const [year, month, day] = partsOf(end);
  return { start: dayOn(new Date(year - 1, month - 1, day)), end };
}

/** A share can't be bought before it was traded, nor sold: on the day of its listing both days are that one */
export function sinceFirstTrade({ start, end }: Period, first: string | undefined): Period {
  if (!first || start >= first) return { start, end };
  if (end > first) return { start: first, end };
  return { start: first, end: first > yesterday() ? first : yesterday() };
}
