import { dayOf, partsOf } from '../../widgets/date-wheel/wheel-days';

export interface Period {
  start: string;
  end: string;
}

export const daysAfter = (day: string, count: number): string => {
  const [year, month, date] = partsOf(day);
  return textOf(new Date(year, month - 1, date + count));
};

/** By the device's calendar */
export const yesterday = (now = new Date()): string =>
  textOf(new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1));

/** The year up to yesterday */
export function usualPeriod(now = new Date()): Period {
  const end = yesterday(now);
  const [year, month, day] = partsOf(end);
  return { start: textOf(new Date(year - 1, month - 1, day)), end };
}

/** A share can't be bought before it was traded */
export function sinceFirstTrade({ start, end }: Period, first: string | undefined): Period {
  if (!first || start >= first) return { start, end };
  return { start: first, end: end <= first ? yesterday() : end };
}

const textOf = (date: Date): string => dayOf(date.getFullYear(), date.getMonth() + 1, date.getDate());
