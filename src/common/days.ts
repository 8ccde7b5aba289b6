/**
 * Builds a day string like "2026-03-05". Such strings can be compared directly, and no time zone shifts them.
 * A day beyond the end of its month becomes the month's last day.
 */
export function dayOf(year: number, month: number, day: number): string {
  const inMonth = Math.min(day, daysIn(year, month));
  return [String(year).padStart(4, '0'), pad(month), pad(inMonth)].join('-');
}

export const partsOf = (day: string): [year: number, month: number, day: number] =>
  day.split('-').map(Number) as [number, number, number];

export const daysIn = (year: number, month: number): number => new Date(year, month, 0).getDate();

export function daysAfter(day: string, count: number): string {
  const [year, month, date] = partsOf(day);
  return dayOn(new Date(year, month - 1, date + count));
}

/** The day of a date in the device's time zone */
export const dayOn = (date: Date): string => dayOf(date.getFullYear(), date.getMonth() + 1, date.getDate());

const pad = (value: number): string => String(value).padStart(2, '0');
