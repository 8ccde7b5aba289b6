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

/** Texts about a company's own business in the releases that all companies publish: "{run}" and the like */
export type Word =
  'run' | 'quote' | 'pace' | 'summerTitle' | 'summer' | 'footprintTitle' | 'footprint' | 'investments';

/** Chapters of longer documents. Each begins with a title: "# Risks" */
export type ChapterName = 'strategy' | 'operations' | 'finances' | 'risks' | 'people';

/** Texts about a company's business, shared by its releases, events, reports and other documents */
export interface Story {
  /** Mail address for investors up to the "@", as on its contact page */
  mailbox: string;
  /** Place of its meetings */
  hall: Record<Language, string>;
  /** A conference where companies of its industry meet investors */
  forum: Record<Language, string>;
  words: Record<Word, Record<NewsLanguage, string>>;
  /** News beside the releases that every company publishes */
  news: News[];
  /** Interviews and films, beside the recorded calls on results */
  media: Recording[];
  /** Purpose of the company, from its articles of association */
  purpose: string;
  /** Sources of its revenue, with their share from 0 to 1 */
  activities: [name: string, part: number][];
  chapters: Record<ChapterName, string[]>;
  /** Values of the last year and the one before, with an explanation */
  sustainability: { rows: [name: string, now: number, before: number][]; text: string[] };
  library: ReportKind[];
  /** First paragraphs of reports, by their English names */
  reports: Record<string, string[] | undefined>;
}

/** A company's own texts. `anyCompany` has those that it leaves out. */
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

/** Mail address for investors: "investors@kvt.example" */
export const mailOf = (company: string): string => `${storyOf(company).mailbox}@${companyOf(company).site}`;

/** Replaces placeholders like "{run}" by texts of the company's story. Other placeholders stay. */
export function fillCompanyWords(text: string, company: string, language: NewsLanguage): string {
  const words: Partial<Record<string, Record<NewsLanguage, string>>> = storyOf(company).words;
  return text.replace(/\{(\w+)\}/g, (name, word: string) => words[word]?.[language] ?? name);
}
