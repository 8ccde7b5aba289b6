import type { Language } from '../companies';
import type { NewsLanguage } from '../company-news';
import { storyOf } from '../stories/story';
import { wordsIn } from './german';

const categories: { id: number; names: Record<Language, string> }[] = [
  { id: 1, names: { en: 'Results Calls', ar: 'مكالمات النتائج' } },
  { id: 2, names: { en: 'Interviews', ar: 'مقابلات' } },
  { id: 3, names: { en: 'Our Plants', ar: 'محطاتنا' } },
];

export interface Recording {
  category: number;
  /** Day, month, year */
  on: [number, number, number];
  /** A file of demo-service/media */
  recording: string;
  thumbnail?: string;
  title: Record<Language, string>;
  text: Record<Language, string>;
}

const RESULTS: [string, string, [number, number, number]][] = [
  ['Third quarter of 2026', 'الربع الثالث من 2026', [5, 11, 2026]],
  ['First half of 2026', 'النصف الأول من 2026', [6, 8, 2026]],
  ['First quarter of 2026', 'الربع الأول من 2026', [13, 5, 2026]],
  ['Full year 2025', 'السنة المالية 2025', [12, 2, 2026]],
  ['Third quarter of 2025', 'الربع الثالث من 2025', [5, 11, 2025]],
  ['First half of 2025', 'النصف الأول من 2025', [6, 8, 2025]],
];

/** Recorded calls, which every company has */
const calls = RESULTS.map(([en, ar, on], index): Recording => ({
  category: 1,
  on,
  recording: 'results-call.mp3',
  thumbnail: ['image-default.jpg', 'wind.jpg', 'dunes.jpg'][index % 3],
  title: { en, ar },
  text: {
    en: 'The management presents the results and answers the questions of analysts and shareholders.',
    ar: 'تعرض الإدارة النتائج وتجيب عن أسئلة المحللين والمساهمين.',
  },
}));

const recordingsOf = (company: string): Recording[] => [...calls, ...storyOf(company).media];

/** Categories in which a company has recordings */
export const categoriesOf = (company: string, language: NewsLanguage) =>
  categories
    .filter(({ id }) => recordingsOf(company).some(({ category }) => category === id))
    .map(({ id, names }) => ({ Id: id, Name: wordsIn(names, language) }));

/** A category's recordings as the service sends them, newest first */
export const mediaItems = (company: string, id: number, language: NewsLanguage) =>
  recordingsOf(company)
    .filter(({ category }) => category === id)
    .map(({ on: [day, month, year], recording, thumbnail = '', title, text }) => ({
      name: title.en.split(':')[0]!,
      recording,
      Year: year,
      Thumbnail: thumbnail,
      Title: wordsIn(title, language),
      Date: [String(day).padStart(2, '0'), String(month).padStart(2, '0'), year].join(
        language === 'de' ? '.' : '/',
      ),
      Desc: wordsIn(text, language),
    }));
