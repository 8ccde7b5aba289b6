import {
  companies,
  days,
  findInstrument,
  rate,
  roundPrice,
  type DayPrices,
  type Instrument,
} from '../market';
import { isTrusted, noCredential, notFound, type Route } from '../router';

const DAY = 86_400_000;

type Texts = [english: string, arabic: string];

interface Facts {
  isin: string;
  list: Texts;
  industry: Texts;
  group: Texts;
  shares: number;
  unlisted: number;
}

const noorvane = {
  industry: ['Renewable Electricity', 'الكهرباء المتجددة'] as Texts,
  group: ['Utilities', 'المرافق'] as Texts,
  shares: 3_250_000_000,
};
const bond: Omit<Facts, 'isin'> = {
  ...noorvane,
  list: ['International Debt', 'الدين الدولي'],
  shares: 0,
  unlisted: 0,
};

const FACTS: Record<number, Facts | undefined> = {
  40110: { ...noorvane, isin: 'AEN000711027', list: ['Main Market', 'السوق الرئيسي'], unlisted: 420_000_000 },
  40111: { ...noorvane, isin: 'US65556T1079', list: ['Main Market', 'السوق الرئيسي'], unlisted: 420_000_000 },
  60301: { ...bond, isin: 'XS2514073321' },
  60302: { ...bond, isin: 'XS2690817749' },
  3071: {
    isin: 'AEK000308019',
    list: ['Main Market', 'السوق الرئيسي'],
    industry: ['Diversified Holdings', 'شركات قابضة متنوعة'],
    group: ['Financial Services', 'الخدمات المالية'],
    shares: 1_120_000_000,
    unlisted: 0,
  },
};

const highest = (range: DayPrices[]): number => Math.max(...range.map(({ high }) => high));
const lowest = (range: DayPrices[]): number => Math.min(...range.map(({ low }) => low));
const change = (last: number, first: number): number => Number(((last / first - 1) * 100).toFixed(2));

/** What an instrument has done in the last months, in another currency when one is named */
function performance(of: Instrument, language: string, currency: string) {
  const history = days(of);
  const last = history.at(-1)!;
  const since = (day: number) => history.filter((entry) => entry.day >= day);
  const [quarter, year] = [since(last.day - 91 * DAY), since(last.day - 364 * DAY)];
  const lastYearsEnd = history
    .filter(({ day }) => day < Date.UTC(new Date(last.day).getUTCFullYear(), 0))
    .at(-1);
  const facts = FACTS[of.id];
  const amount = (value: number) => roundPrice(value * rate(of.currency, currency));
  const text = (texts?: Texts) => texts?.[language.toLowerCase().startsWith('ar') ? 1 : 0] ?? '';
  return {
    tLast: amount(last.close),
    tPrevClose: amount(history.at(-2)!.close),
    t3mHigh: amount(highest(quarter)),
    t3mLow: amount(lowest(quarter)),
    t52wHigh: amount(highest(year)),
    t52wLow: amount(lowest(year)),
    t52wChange: change(last.close, year[0]!.close),
    tYTD: change(last.close, lastYearsEnd?.close ?? last.close),
    Symbol: of.ticker,
    List: text(facts?.list),
    Industry: text(facts?.industry),
    IndustryGroup: text(facts?.group),
    NumberOfShares: facts?.shares ?? 0,
    NumberOfUnlistedShares: facts?.unlisted ?? 0,
  };
}

/** The company's instruments side by side, as its factsheet lists them */
function listing(id: number) {
  const of = findInstrument(id)!;
  const [previous, last] = days(of).slice(-2);
  return {
    Symbol: of.ticker,
    ISIN: FACTS[id]?.isin ?? '',
    Currency: of.currency,
    tLast: last!.close,
    tPrevClose: previous!.close,
    ChangePercentage: change(last!.close, previous!.close),
    Volume: last!.volume,
    NumberOfShares: FACTS[id]?.shares ?? 0,
    NumberOfUnlistedShares: FACTS[id]?.unlisted ?? 0,
  };
}

export const performanceDataRoutes: Route[] = [
  [/^api\/v1\/performancedata\/[^/]+\/(\d+)\/([\w-]+)(?:\/(\w+)\/)?$/, (_, id = '', language = '', currency = '') => {
    const found = findInstrument(id);
    return found ? performance(found, language, currency) : notFound();
  }],
  [/^api\/v1\/performancedata\/([^/]+)\/[\w-]+$/, (request, company = '') =>
    isTrusted(request) ? (companies[company.toLowerCase()]?.shares ?? []).map(listing) : noCredential()],
]; // prettier-ignore
