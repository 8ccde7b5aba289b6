import { dayOf, daysIn, partsOf } from '../../common/days';

export interface DayBounds {
  min?: string;
  max: string;
}

/** The numbers on each wheel; months from 1 to 12 */
export interface WheelDays {
  years: number[];
  months: number[];
  days: number[];
}

/** The nearest day between `min` and `max`. If `min` is later than `max`, the result is `min`. */
export function dayWithin(day: string, { min = '', max }: DayBounds): string {
  const latest = day > max ? max : day;
  return latest < min ? min : latest;
}

/** The years, months and days that can be chosen while `day` is selected */
export function wheelDays(day: string, bounds: DayBounds): WheelDays {
  const [year, month] = partsOf(day);
  const [lastYear] = partsOf(bounds.max);
  const first = bounds.min ?? dayOf(lastYear - 100, 1, 1);
  const from = partsOf(first);
  const to = partsOf(bounds.max < first ? first : bounds.max);
  const [inFirstYear, inLastYear] = [year === from[0], year === to[0]];
  return {
    years: range(from[0], to[0]),
    months: range(inFirstYear ? from[1] : 1, inLastYear ? to[1] : 12),
    days: range(
      inFirstYear && month === from[1] ? from[2] : 1,
      inLastYear && month === to[1] ? to[2] : daysIn(year, month),
    ),
  };
}

const range = (from: number, to: number): number[] =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);
