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

/** A share can't be bought before it was traded */
export function sinceFirstTrade({ start, end }: Period, first: string | undefined): Period {
  if (!first || start >= first) return { start, end };
  return { start: first, end: end <= first ? yesterday() : end };
}
