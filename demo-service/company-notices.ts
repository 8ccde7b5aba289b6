import { currentTime } from './clock';
import { workday } from './company-news';
import { notices } from './texts/notices';

/** Template of a regulatory disclosure, with placeholders like "{year}" in its titles */
export interface Notice {
  /** Month and day */
  on: [number, number];
  /** Modules with the topic in their key list only these disclosures: "disclosures_FinancialStatements" */
  topic?: string;
  en: string;
  ar: string;
  files: string[];
}

export interface Disclosure extends Notice {
  /** Day and hour of publication: "2026-11-05T08" */
  id: string;
  year: number;
  /** Day and time of publication */
  day: Date;
}

/** Disclosures of a little more than two years, newest first. Several on one day are an hour apart. */
export function disclosuresOf(now = new Date(currentTime())): Disclosure[] {
  const from = Date.UTC(now.getUTCFullYear() - 2, now.getUTCMonth() - 2, now.getUTCDate());
  const taken = new Set<number>();
  const disclosures: Disclosure[] = [];
  for (let year = now.getUTCFullYear(); year >= now.getUTCFullYear() - 3; year--) {
    for (const notice of notices) {
      const day = workday(year, notice.on);
      if (day.getTime() <= from || day > now) continue;
      day.setUTCHours(8, 30);
      while (taken.has(day.getTime())) day.setUTCHours(day.getUTCHours() + 1);
      taken.add(day.getTime());
      disclosures.push({ ...notice, id: day.toISOString().slice(0, 13), year, day });
    }
  }
  return disclosures.sort((a, b) => b.day.getTime() - a.day.getTime());
}
