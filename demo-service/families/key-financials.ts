import { currentTime } from '../clock';
import { companies } from '../companies';
import { newsLanguageOf, type NewsLanguage } from '../company-news';
import { figuresOf, type Figures, type Period } from '../figures';
import { isTrusted, noCredential, type Route } from '../router';
import { balances, operationsOf, results, type KeyFigure } from '../texts/key-figures';
import { wordsIn } from '../texts/german';
import { arabicCurrency } from '../texts/wording';

const YEARS = 5;
const QUARTERS = 8;
const PERIODS: Period[] = ['q1', 'h1', 'q3', 'fy'];

/** A company without quarterly figures */
const YEARLY = 'ae-kvt';

interface Reported {
  key: string;
  year: number;
  /** Results since January */
  figures: Figures;
  /** The part of `figures` that belongs to earlier quarters */
  before?: Figures;
}

/** Periods that ended before this day are published, which takes six weeks */
const lastReported = () => new Date(currentTime() - 43 * 86_400_000);

function years(company: string): Reported[] {
  const last = lastReported().getUTCFullYear() - 1;
  return Array.from({ length: YEARS }, (_, at) => last - YEARS + 1 + at).map((year) => ({
    key: String(year),
    year,
    figures: figuresOf(company, year, 'fy'),
  }));
}

function quarters(company: string): Reported[] {
  const now = lastReported();
  const end = now.getUTCFullYear() * 4 + Math.floor(now.getUTCMonth() / 3);
  return Array.from({ length: QUARTERS }, (_, at) => end - QUARTERS + at).map((count) => {
    const [year, quarter] = [Math.floor(count / 4), count % 4];
    const figures = figuresOf(company, year, PERIODS[quarter]!);
    const before = quarter ? figuresOf(company, year, PERIODS[quarter - 1]!) : undefined;
    return { key: `Q${quarter + 1} ${year}`, year: count, figures, before };
  });
}

function series(sheet: string, figure: KeyFigure, periods: Reported[], language: NewsLanguage) {
  const { currency } = periods[0]!.figures;
  const million = {
    en: `${currency} million`,
    ar: `مليون ${arabicCurrency(currency)}`,
    de: `Mio. ${currency}`,
  };
  const { unit, value, decimals = 0, since = 0, notes = [] } = figure;
  const amount = (of: Figures, year: number) => {
    const exact = value!(of, year);
    return exact && Number(exact.toFixed(decimals));
  };
  return {
    WorkSheetName: sheet,
    SerieName: wordsIn(figure, language),
    Data: periods
      .filter(({ year }) => value && year >= since)
      .map(({ key, year, figures, before }) => {
        const sinceJanuary = amount(figures, year);
        // Subtracts rounded sums, so that the quarters add up to the year
        const former = before ? (amount(before, year) ?? 0) : 0;
        return { Key: key, Value: sinceJanuary && sinceJanuary - former };
      }),
    DecimalPlaces: decimals,
    Unit: unit ? wordsIn({ en: unit[0], ar: unit[1] }, language) : million[language],
    ...(notes && { Notes: notes.map((note) => wordsIn(note, language)) }),
  };
}

const SHEETS = {
  en: { finances: 'Financial figures', operations: 'Operations' },
  ar: { finances: 'البيانات المالية', operations: 'البيانات التشغيلية' },
  de: { finances: 'Finanzkennzahlen', operations: 'Betrieb' },
};

/** Key figures of a company. Those of a worksheet don't stand together, which the app has to cope with. */
function keyFigures(code: string, text: string, isAnnual: boolean) {
  const company = code.toLowerCase();
  const language = newsLanguageOf(text);
  const sheets = SHEETS[language];
  if (!companies.has(company)) return [];
  if (!isAnnual && company === YEARLY) return [];
  if (!isAnnual) return results.map((figure) => series(sheets.finances, figure, quarters(company), language));
  const [first, ...others] = operationsOf(company);
  const sheet = (name: string, figures: KeyFigure[]) =>
    figures.map((figure) => series(name, figure, years(company), language));
  return [
    ...sheet(sheets.finances, results),
    ...sheet(sheets.operations, first ? [first] : []),
    ...sheet(sheets.finances, balances),
    ...sheet(sheets.operations, others),
  ];
}

const notes = {
  'en-gb': {
    Annual: '<p>Audited figures under IFRS for the financial year that ended on 31 December.</p>',
    Quarterly: '<p>Unaudited figures under IFRS. Each quarter stands for itself.</p>',
  },
  'ar-ae': {
    Annual: '<p>أرقام مدققة وفق المعايير الدولية لإعداد التقارير المالية للسنة المالية المنتهية في 31 ديسمبر.</p>',
    Quarterly: '<p>أرقام غير مدققة وفق المعايير الدولية لإعداد التقارير المالية، كل ربع على حدة.</p>',
  },
  'de-de': {
    Annual: '<p>Geprüfte Zahlen nach IFRS für das Geschäftsjahr, das am 31. Dezember endete.</p>',
    Quarterly: '<p>Ungeprüfte Zahlen nach IFRS. Jedes Quartal steht für sich.</p>',
  },
}; // prettier-ignore

export const keyFinancialRoutes: Route[] = [
  [/^api\/v1\/keyfinancials\/Notes\/[^/]+\/[\w-]+\/[01]$/, () => notes],
  [/^api\/v1\/keyfinancials\/([^/]+)\/([\w-]+)\/([01])$/, (_, company = '', language = '', period) =>
    keyFigures(company, language, period === '0')],
  [/^api\/v1\/factsheet\/([^/]+)\/([\w-]+)\/([01])$/, (request, company = '', language = '', period) =>
    isTrusted(request) ? keyFigures(company, language, period === '0') : noCredential()],
]; // prettier-ignore
