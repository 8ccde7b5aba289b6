import { currentTime } from '../clock';
import type { Language } from '../companies';
import { languageOf } from '../company-news';
import { findInstrument, sharesIn } from '../instruments';
import { days, localText } from '../market';
import { isTrusted, noCredential, notFound, type Route } from '../router';
import { firms, ratingWords, type Firm } from '../texts/analyst-firms';

const DAY = 86_400_000;

/** Maximum age of ratings in days, by period */
const PERIODS: Record<string, number | undefined> = {
  latest: 240,
  '3 months': 91,
  '6 months': 182,
  '1 year': 365,
};

/** Columns of the history: a year ago, half a year ago, …, today */
const COLUMNS = [1, 2, 3, 4, 5, 6, 7];

const midnight = () => Math.floor(currentTime() / DAY) * DAY;
const daysAgo = (count: number) => localText(midnight() - count * DAY);
const ratedWithin = (age: number) => firms.filter(({ rated }) => rated <= age);

/** A firm's rating in a column; 0 when it had none */
const gradeOf = (firm: Firm, column: number) => Number(firm.grades[column - 1]);
const gradesIn = (column: number, of: Firm[]) => of.map((firm) => gradeOf(firm, column)).filter(Boolean);
const average = (values: number[]) =>
  values.length ? Number((values.reduce((sum, value) => sum + value, 0) / values.length).toFixed(2)) : '';

function history(of: Firm[]) {
  const row = (value: (grades: number[]) => number | '') =>
    Object.fromEntries(COLUMNS.map((column) => [`Period${column}`, value(gradesIn(column, of))]));
  const counts = [1, 2, 3, 4, 5].map((grade) =>
    row((grades) => grades.filter((entry) => entry === grade).length),
  );
  return [row(average), ...counts];
}

/** The better a firm rates the share, the higher its price target */
const target = (price: number, grade: number) => price * (1.28 - 0.07 * grade);

function overview(company: string, period: string) {
  const [share] = sharesIn(company);
  const age = PERIODS[period];
  if (!share || !age) return notFound();
  const price = days(findInstrument(share)!).at(-1)!.close;
  const counted = ratedWithin(age);
  const grades = gradesIn(COLUMNS.length, counted);
  return {
    overview: {
      LastPrice: price,
      AvgTarget: average(grades.map((grade) => target(price, grade))),
      AvgRating: average(grades),
    },
    detailRecommendation: [1, 2, 3, 4, 5].map((grade) => ({
      Count: grades.filter((entry) => entry === grade).length,
    })),
    fullRecommendations: history(counted),
    defaultdatafrom: daysAgo(age),
  };
}

const lastInput = () => daysAgo(Math.min(...firms.map(({ rated }) => rated)));

function analysts(firm: Firm, language: Language) {
  return firm.analysts.map((name, at) => {
    const [first = '', last = ''] = name.split(' ');
    return {
      FirstName: first,
      LastName: last,
      Email: `${first}.${last}@${firm.site}.example`.toLowerCase(),
      Phone: at ? '' : firm.phone,
      CoverStart: firm.since ?? '',
      CoverSector: language === 'ar' ? 'المرافق، الطاقة المتجددة' : 'Utilities, Renewables',
      CoverRegion: firm.since ? (language === 'ar' ? 'الخليج' : 'Gulf') : '',
      LastRated: daysAgo(firm.rated),
    };
  });
}

function analystCompanies(period: string, language: Language) {
  const age = PERIODS[period];
  if (!age) return notFound();
  return {
    Company: ratedWithin(age).map((firm) => ({
      Company: firm.name[language] ?? firm.name.en,
      Country: firm.country[language],
      Rating: (language === 'ar' && ratingWords[firm.rating]) || firm.rating,
      LastRatingValue: gradeOf(firm, COLUMNS.length) || 6,
      Participants: analysts(firm, language),
    })),
    LastDataInput: lastInput(),
  };
}

export const analystEstimateRoutes: Route[] = [
  [/^api\/v1\/analystestimate\/overview\/([^/]+)\/([^/]+)$/, (request, company = '', period = '') =>
    isTrusted(request) ? overview(company.toLowerCase(), period) : noCredential()],
  [/^api\/v1\/analystestimate\/analystcompany\/[^/]+\/([^/]+)\/([\w-]+)$/, (request, period = '', language = '') =>
    isTrusted(request) ? analystCompanies(period, languageOf(language)) : noCredential()],
  [/^api\/v1\/analystestimate\/lastupdated\/[^/]+\/$/, (request) =>
    isTrusted(request) ? lastInput() : noCredential()],
]; // prettier-ignore
