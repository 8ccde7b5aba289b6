import { currentTime } from './clock';
import { companies, companyIndex, type Language } from './companies';
import type { Period } from './figures';
import { findInstrument } from './instruments';
import { days } from './market';
import { storyOf } from './stories/story';
import { yearlyNews } from './texts/yearly-news';

/** Releases, events and other sample data exist in German too */
export type NewsLanguage = Language | 'de';

/** Template of a press release: title and paragraphs, with markup and placeholders like "{revenue}" */
export interface News extends Record<NewsLanguage, [title: string, ...paragraphs: string[]]> {
  /** Month and day */
  on: [number, number];
  /** For news that appears every third year: the year modulo 3 */
  cycle?: number;
  topic: 'results' | 'projects' | 'shareholders';
  /** The period whose results it reports */
  period?: Period;
  /** Published on the exchange's news feed, which also holds its text */
  isOnFeed?: boolean;
  files?: string[];
}

/** A release in one language. Each language has an id of its own. */
export interface Release extends News {
  id: number;
  company: string;
  language: NewsLanguage;
  year: number;
  /** Day as a number: 20261105 */
  date: number;
}

const newsOf = (company: string): News[] =>
  companies.has(company) ? [...yearlyNews, ...storyOf(company).news] : [];

export const languageOf = (value: string): Language => (value.toLowerCase().startsWith('ar') ? 'ar' : 'en');
export const newsLanguageOf = (value: string): NewsLanguage =>
  value.toLowerCase().startsWith('de') ? 'de' : languageOf(value);

/** Release ids begin with this number. Devices store them, so German, added later, lies above the others. */
function editionOf(company: string, language: NewsLanguage): number {
  const index = companyIndex(company);
  return { en: index * 2 + 1, ar: index * 2 + 2, de: index + 101 }[language];
}

const YEARS = 3;

/** The date, or the Monday after it at a weekend. Read it with the UTC getters. */
export function workday(year: number, [month, day]: [number, number]): Date {
  const date = new Date(Date.UTC(year, month - 1, day));
  date.setUTCDate(day + ([1, 0, 0, 0, 0, 0, 2][date.getUTCDay()] ?? 0));
  return date;
}

/** The last workday before a date. Read it with the UTC getters. */
export function dayBefore(year: number, on: [number, number]): Date {
  const date = workday(year, on);
  date.setUTCDate(date.getUTCDate() - (date.getUTCDay() === 1 ? 3 : 1));
  return date;
}

/** A company's releases of the last three years, newest first */
export function releasesOf(company: string, language: NewsLanguage): Release[] {
  const now = new Date(currentTime());
  const thisYear = now.getUTCFullYear();
  const from = Date.UTC(thisYear - YEARS, now.getUTCMonth(), now.getUTCDate());
  const edition = editionOf(company, language);
  const releases: Release[] = [];
  for (let year = thisYear - YEARS; year <= thisYear; year++) {
    newsOf(company).forEach((news, index) => {
      const day = workday(year, news.on);
      if (news.cycle !== undefined && news.cycle !== year % 3) return;
      if (day.getTime() <= from || day > now) return;
      const date = Number(day.toISOString().slice(0, 10).replaceAll('-', ''));
      const id = edition * 1_000_000 + year * 100 + index;
      const files = news.files?.map((name) =>
        name.replace('{year}', String(year)).replace('{last}', String(year - 1)),
      );
      releases.push({ ...news, files, id, company, language, year, date });
    });
  }
  return releases.sort((a, b) => b.date - a.date || a.id - b.id);
}

export const findRelease = (id: number): Release | undefined =>
  [...companies.keys()]
    .flatMap((company) => (['en', 'ar', 'de'] as const).flatMap((language) => releasesOf(company, language)))
    .find((release) => release.id === id);

/** Change of a share's price on a day (20261105), in percent */
export function changeOn(share: number, date: number): number {
  const instrument = findInstrument(share);
  const history = instrument ? days(instrument) : [];
  const at = Date.UTC(Math.floor(date / 10000), (Math.floor(date / 100) % 100) - 1, date % 100);
  const index = history.findIndex(({ day }) => day === at);
  return index > 0 ? Number(((history[index]!.close / history[index - 1]!.close - 1) * 100).toFixed(2)) : 0;
}
