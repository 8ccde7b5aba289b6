import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { companies, companyOf, picturesCompanyOf } from './companies';
import type { NewsLanguage } from './company-news';
import { figuresOf, type Period } from './figures';
import { pdf, type DocumentText } from './pdf';
import { storyOf } from './stories/story';
import { chapters } from './texts/chapters';
import { wordsIn } from './texts/german';
import { millions } from './texts/wording';
import { COVERS, PERIODS, type ReportKind } from './texts/reports';

/** A document of the report library. Its file is generated at the first request. */
export interface Report extends DocumentText {
  /** Code of the company whose library lists it, and the tab there */
  library: string;
  tab: string;
  language: NewsLanguage;
  /** Code of the company that published it, which is its folder in the file store */
  folder: string;
  name: string;
  /** Title on the cover */
  caption: string;
  year?: number;
  /** Name of the side menu picture on the first page */
  cover: string;
  /** Offered to new users for their first download */
  isOffered: boolean;
}

const LAST_YEAR = 2025;
const YEARS = Array.from({ length: 8 }, (_, index) => LAST_YEAR - index);
/** Periods of quarterly reports, newest first. The newest is the third quarter after the last full year. */
const QUARTERS = [LAST_YEAR + 1, ...YEARS]
  .flatMap((year) => (['fy', 'q3', 'h1', 'q1'] as const).map((period) => ({ year, period })))
  .slice(1, 1 + 4 * YEARS.length);

const isNewest = (year = LAST_YEAR, period?: Period): boolean =>
  period ? year > LAST_YEAR && period === 'q3' : year === LAST_YEAR;

const LANGUAGES: NewsLanguage[] = ['en', 'ar', 'de'];
const CODES: Record<NewsLanguage, string> = { en: 'ENG', ar: 'ARA', de: 'GER' };

function result(company: string, year: number, period: Period): string {
  const [now, before] = [figuresOf(company, year, period), figuresOf(company, year - 1, period)];
  const growth = Math.round((now.revenue / before.revenue - 1) * 100);
  const amount = (value: number) => millions(value, now.currency);
  return `Revenue rose by ${growth} per cent to ${amount(now.revenue)}. Net profit was ${amount(now.profit)}, after ${amount(before.profit)} the year before.`;
}

const picturesOf = (company: string): string =>
  path.join(import.meta.dirname, 'company', picturesCompanyOf(company), 'menu-images');

/** Covers take turns by year: those that a report wants, or all of the company's if one of them is missing */
function coverOf(company: string, year = 0, wanted: string[] = []): string {
  const names = readdirSync(picturesOf(company)).filter((name) => name !== 'thumbnails');
  const covers = wanted.every((name) => names.includes(name)) && wanted.length ? wanted : names;
  return covers[year % covers.length]!;
}

function edition(
  library: string,
  kind: ReportKind,
  language: NewsLanguage,
  { year, period }: { year?: number; period?: Period } = {},
): Report {
  const { tab, prefix = '', folder = library, covers } = kind;
  const paragraphs = storyOf(library).reports[kind.names.en] ?? kind.paragraphs;
  const time = [period && wordsIn(PERIODS[period], language), year].filter(Boolean);
  const words = period ? time : [wordsIn(kind.names, language), ...time];
  const company = companyOf(library).names.en;
  const title = [kind.names.en, period && PERIODS[period].en, year].filter(Boolean).join(' ');
  return {
    library,
    tab,
    language,
    folder,
    name: `${prefix}${words.join('_').replaceAll(' ', kind.keepsBlanks ? ' ' : '_')}_${CODES[language]}.pdf`,
    caption: wordsIn(kind.names, language),
    year,
    cover: coverOf(library, year, covers),
    isOffered: !!kind.isOffered && isNewest(year, period),
    header: `${company}  |  ${kind.names.en}`,
    title,
    paragraphs: [
      ...(year ? [result(library, year, period ?? 'fy')] : []),
      ...paragraphs,
      ...(year
        ? Object.values(
            chapters(
              library,
              figuresOf(library, year, period ?? 'fy'),
              figuresOf(library, year - 1, period ?? 'fy'),
            ),
          ).flat()
        : []),
    ],
  };
}

const reports: Report[] = [...companies.keys()].flatMap((library) => {
  const kinds = storyOf(library).library;
  return LANGUAGES.flatMap((language) => [
    ...YEARS.flatMap((year) =>
      kinds
        .filter(({ comes }) => comes === 'yearly')
        .map((kind) => edition(library, kind, language, { year })),
    ),
    ...QUARTERS.flatMap((time) =>
      kinds
        .filter(({ comes }) => comes === 'quarterly')
        .map((kind) => edition(library, kind, language, time)),
    ),
    ...kinds.filter(({ comes }) => !comes).map((kind) => edition(library, kind, language)),
  ]);
});

/** Reports of a company's library in a language */
export const reportsFor = (company: string, language: NewsLanguage): Report[] =>
  reports.filter((report) => report.library === company.toLowerCase() && report.language === language);

export const findReport = (company: string, file: string): Report | undefined =>
  reports.find(({ folder, name }) => folder === company.toLowerCase() && name === file);

const files = new Map<Report, Buffer>();

export function fileOf(report: Report): Buffer {
  const known = files.get(report);
  if (known) return known;
  const picture = readFileSync(path.join(picturesOf(report.library), report.cover, 'landscape.jpg'));
  const file = pdf({ ...report, picture });
  files.set(report, file);
  return file;
}

/** ETag of a file, which changes with the content */
export const tagOf = (content: Buffer | string): string =>
  `0x8D${createHash('sha1').update(content).digest('hex').slice(0, 13).toUpperCase()}`;

export const reportTag = ({ title, paragraphs, cover }: Report): string =>
  tagOf([title, ...paragraphs, cover].join('\n'));

const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** Thumbnail of the first page. An SVG drawing suits every requested size. */
export function thumbnailOf(report: Report, isLandscape: boolean): string {
  const [width, height] = isLandscape ? [90, 63] : [63, 90];
  const picture = readFileSync(
    path.join(picturesOf(report.library), 'thumbnails', `${report.cover}.jpg`),
  ).toString('base64');
  const [x, anchor] = report.language === 'ar' ? [width - 5, 'end'] : [5, 'start'];
  const band = isLandscape ? 34 : 55;
  const lines = wrapped(report.caption, isLandscape ? 19 : 12);
  const title = lines.map(
    (line, index) =>
      `<text x="${x}" y="${band + 10 + index * 7.5}" font-weight="700">${escaped(line)}</text>`,
  );
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width * 3}" height="${height * 3}" viewBox="0 0 ${width} ${height}" font-family="Helvetica, Arial, 'Noto Sans Arabic', sans-serif" font-size="6" fill="${COVERS.ink}" text-anchor="${anchor}">` +
    `<rect width="${width}" height="${height}" fill="#fff"/>` +
    `<svg width="${width}" height="${band}"><image href="data:image/jpeg;base64,${picture}" width="${width}" height="${band}" preserveAspectRatio="xMidYMid slice"/></svg>` +
    `${title.join('')}<text x="${x}" y="${height - 4}" font-size="5" fill="${COVERS.note}">${report.year ?? ''}</text></svg>`
  );
}

function wrapped(text: string, length: number): string[] {
  const lines = [''];
  // Allows line breaks within long German words, before their last part
  const words = text.replace(/-(?=\p{Lu})|(?<=\p{L}{8})(?=(bericht|präsentation)\b)/gu, '- ');
  for (const word of words.split(' ')) {
    const line = `${lines.at(-1)} ${word}`.trim();
    if (line.length > length && lines.at(-1)) lines.push(word);
    else lines[lines.length - 1] = line;
  }
  return lines.slice(0, 3);
}
