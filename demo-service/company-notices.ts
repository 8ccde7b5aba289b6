import { workday } from './company-news';
import { notices } from './texts/notices';

/** A regulatory disclosure as it is written, "{names}" in its titles */
export interface Notice {
  /** Month and day */
  on: [number, number];
  /** The part of the module's key after "disclosures_" that lists only these */
  topic?: string;
  en: string;
  ar: string;
  files: string[];
}

export interface Disclosure extends Notice {
  id: string;
  year: number;
  day: Date;
}

/** The disclosures of a little more than two years, newest first and never two on a day */
export function disclosuresOf(now = new Date()): Disclosure[] {
  const from = Date.UTC(now.getUTCFullYear() - 2, now.getUTCMonth() - 2, now.getUTCDate());
  const taken = new Set<number>();
  const disclosures: Disclosure[] = [];
  for (let year = now.getUTCFullYear(); year >= now.getUTCFullYear() - 3; year--) {
    for (const notice of notices) {
      const day = workday(year, notice.on);
      while (taken.has(day.getTime())) day.setUTCDate(day.getUTCDate() + 1);
      if (day.getTime() <= from || day > now) continue;
      taken.add(day.getTime());
      disclosures.push({ ...notice, id: day.toISOString().slice(0, 10), year, day });
    }
  }
  return disclosures.sort((a, b) => b.day.getTime() - a.day.getTime());
}
