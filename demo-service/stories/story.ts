import { companyOf, type Language } from '../companies';
import type { News, NewsLanguage } from '../company-news';
import type { Recording } from '../texts/media';
import type { ReportKind } from '../texts/reports';
import { anyCompany } from './any-company';
import { kestrow } from './kestrow';
import { kvt } from './kvt';
import { noorvane } from './noorvane';
import { tqv } from './tqv';
import { zuduz } from './zuduz';

/** What the releases of every company leave to its own business: "{run}" in them stands for one of these */
export type Word =
  'run' | 'quote' | 'pace' | 'summerTitle' | 'summer' | 'footprintTitle' | 'footprint' | 'investments';

/** Parts of longer documents, which begin with a title: "# Risks" */
export type ChapterName = 'strategy' | 'operations' | 'finances' | 'risks' | 'people';

/** A company's business, which its releases, events, reports and papers tell of in the same words */
export interface Story {
  /** In front of the "@" of its address for investors, as on its contact page */
  mailbox: string;
  /** Where its meetings take place */
  hall: Record<Language, string>;
  /** Where it meets investors together with others of its industry */
  forum: Record<Language, string>;
  words: Record<Word, Record<NewsLanguage, string>>;
  /** What only it has to tell, beside what every listed company publishes */
  news: News[];
  /** Interviews and films, beside its calls on results */
  media: Recording[];
  /** What it is there for, as its articles say */
  purpose: string;
  /** Parts of its revenue */
  activities: [name: string, part: number][];
  chapters: Record<ChapterName, string[]>;
  /** Values of the last year and of the one before, and what is said about them */
  sustainability: { rows: [name: string, now: number, before: number][]; text: string[] };
  library: ReportKind[];
  /** What its reports begin with, by their English names */
  reports: Record<string, string[] | undefined>;
}

/** What a company leaves out is told as any company would tell it */
export type OwnStory = Partial<Omit<Story, 'words' | 'chapters'>> & {
  words?: Partial<Story['words']>;
  chapters?: Partial<Story['chapters']>;
};

const STORIES: Record<string, OwnStory | undefined> = {
  'ae-noorvane': noorvane,
  'ae-kvt': kvt,
  'no-kestrow': kestrow,
  'om-zuduz': zuduz,
  'nl-tqv': tqv,
};

export function storyOf(company: string): Story {
  const own = STORIES[company] ?? {};
  return {
    ...anyCompany,
    ...own,
    words: { ...anyCompany.words, ...own.words },
    chapters: { ...anyCompany.chapters, ...own.chapters },
  };
}

/** "investors@kvt.example" */
export const mailOf = (company: string): string => `${storyOf(company).mailbox}@${companyOf(company).site}`;

/** A text with the company's own words in it; other "{names}" stay as they are */
export function told(text: string, company: string, language: NewsLanguage): string {
  const words: Partial<Record<string, Record<NewsLanguage, string>>> = storyOf(company).words;
  return text.replace(/\{(\w+)\}/g, (name, word: string) => words[word]?.[language] ?? name);
}
