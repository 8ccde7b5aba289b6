import { companies, shareOf } from './companies';
import { figuresOf, type Figures, type Period } from './figures';
import { dividendsIn, type Dividend } from './dividends';
import { foreignShares, type ForeignShares } from './families/foreign-ownership';
import { findInstrument } from './instruments';
import { days, type DayPrices } from './market';
import { pdf } from './pdf';
import { Content, notFound } from './router';
import { mailOf } from './stories/story';
import { meetingPapers } from './texts/meeting-papers';
import { noticePapers } from './texts/notice-papers';
import { projectPapers } from './texts/project-papers';
import { resultsPapers } from './texts/results-papers';
import { dateText } from './texts/wording';
import { yearlyNews } from './texts/yearly-news';

/** The release, notice or event that a document belongs to */
export interface Occasion {
  /** Company code: "ae-noorvane" */
  company: string;
  day: Date;
  title: string;
  /** Its paragraphs, for documents that begin with them */
  text?: string[];
}

/** Data for the text of documents, from the same sources as the app's pages, so that all figures agree */
export interface Facts extends Required<Occasion> {
  /** Company name: "Noorvane Energy" */
  issuer: string;
  site: string;
  /** Mail address of the investor relations team */
  mail: string;
  /** Period of the latest results on that day */
  period: Period;
  /** Results of this period in three years, newest first */
  results: { year: number; figures: Figures }[];
  /** Final dividend for the year before the occasion */
  final: Dividend;
  /** Latest interim dividend that was announced */
  interim: Dividend;
  /** Prices of the share up to the day before */
  prices: DayPrices[];
  currency: string;
  foreign: ForeignShares;
}

/** Texts of documents, by file name without the year: "full year results" */
export type Papers = Record<string, ((facts: Facts) => string[]) | undefined>;

const papers: Papers = { ...resultsPapers, ...meetingPapers, ...noticePapers, ...projectPapers };

/** The latest results on a day. They are published with their press release. */
function latestResults(day: Date): { year: number; period: Period } {
  const year = day.getUTCFullYear();
  const published = yearlyNews
    .filter(({ period, on: [month, date] }) => period && Date.UTC(year, month - 1, date) <= day.getTime())
    .at(-1);
  const period = published?.period ?? 'q3';
  return { period, year: published && period !== 'fy' ? year : year - 1 };
}

function factsOf(occasion: Occasion): Facts | undefined {
  const company = companies.get(occasion.company);
  if (!company) return undefined;
  const shareId = shareOf(company.code);
  const { day } = occasion;
  const { year, period } = latestResults(day);
  const share = findInstrument(shareId)!;
  const thisYear = day.getUTCFullYear();
  // The interim dividend is announced with the results of the first half
  const isAnnounced = period === 'h1' || (period === 'q3' && year === thisYear);
  return {
    text: [],
    ...occasion,
    issuer: company.names.en,
    site: company.site,
    mail: mailOf(company.code),
    period,
    results: [year, year - 1, year - 2].map((each) => ({
      year: each,
      figures: figuresOf(company.code, each, period),
    })),
    final: dividendsIn(thisYear, shareId)[0]!,
    interim: dividendsIn(isAnnounced ? thisYear : thisYear - 1, shareId).at(-1)!,
    prices: days(share).filter(({ day: traded }) => traded < day.getTime()),
    currency: share.currency,
    foreign: foreignShares(occasion.company),
  };
}

/** The last chapter of every document */
const contact = ({ issuer, site, mail }: Facts): string[] => [
  '# Contact',
  `The investor relations team of ${issuer} answers questions on every working day: ${mail}. Further documents are kept for ten years on https://${site}/investors.`,
];

/** A PDF file by its name. It is in English, whatever the language of the release, notice or event. */
export function paper(name: string, occasion: Occasion): Content {
  const key = name
    .toLowerCase()
    .replace(/\.pdf$| \d{4}/g, '')
    .replaceAll('-', ' ');
  const facts = factsOf(occasion);
  const write = papers[key];
  if (!facts || !write) return notFound();
  const header = [facts.issuer, dateText(facts.day), name.replace(/\.pdf$/, '')].join(' · ');
  const paragraphs = [...write(facts), ...contact(facts)];
  return new Content('application/pdf', pdf({ header, title: facts.title, paragraphs }));
}
