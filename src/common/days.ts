/** Days are texts like "2026-03-05": they compare as they are, and no time zone moves them */
export function dayOf(year: number, month: number, day: number): string {
  // A month that is too short has its last day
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

/** By the device's calendar */
export const dayOn = (date: Date): string => dayOf(date.getFullYear(), date.getMonth() + 1, date.getDate());

const pad = (value: number): string => String(value).padStart(2, '0');
