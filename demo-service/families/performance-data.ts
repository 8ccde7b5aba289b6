import { findInstrument, sharesIn, type Instrument } from '../instruments';
import { days, priceIn, type DayPrices } from '../market';
import { factsOf } from '../texts/instrument-facts';
import { isTrusted, noCredential, notFound, type Route } from '../router';

const DAY = 86_400_000;

const highest = (range: DayPrices[]): number => Math.max(...range.map(({ high }) => high));
const lowest = (range: DayPrices[]): number => Math.min(...range.map(({ low }) => low));
const change = (last: number, first: number): number => Number(((last / first - 1) * 100).toFixed(2));

/** Highs, lows and changes of an instrument's price, converted if `currency` isn't empty */
function performance(of: Instrument, language: string, currency: string) {
  const history = days(of);
  const last = history.at(-1)!;
  const since = (day: number) => history.filter((entry) => entry.day >= day);
  const [quarter, year] = [since(last.day - 91 * DAY), since(last.day - 364 * DAY)];
  const lastYearsEnd = history
    .filter(({ day }) => day < Date.UTC(new Date(last.day).getUTCFullYear(), 0))
    .at(-1);
  const facts = factsOf(of.id);
  const amount = (value: number) => priceIn(value, of, currency);
  const text = (texts: [string, string]) => texts[language.toLowerCase().startsWith('ar') ? 1 : 0];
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
    List: text(facts.list),
    Industry: text(facts.industry),
    IndustryGroup: text(facts.group),
    NumberOfShares: facts.shares,
    NumberOfUnlistedShares: facts.unlisted ?? 0,
  };
}

/** The company's instruments side by side, as its factsheet lists them */
function listing(id: number) {
  const of = findInstrument(id)!;
  const [previous, last] = days(of).slice(-2);
  return {
    Symbol: of.ticker,
    ISIN: factsOf(id).isin,
    Currency: of.currency,
    tLast: last!.close,
    tPrevClose: previous!.close,
    ChangePercentage: change(last!.close, previous!.close),
    Volume: last!.volume,
    NumberOfShares: factsOf(id).shares,
    NumberOfUnlistedShares: factsOf(id).unlisted ?? 0,
  };
}

export const performanceDataRoutes: Route[] = [
  [/^api\/v1\/performancedata\/[^/]+\/(\d+)\/([\w-]+)(?:\/(\w+)\/)?$/, (_, id = '', language = '', currency = '') => {
    const found = findInstrument(id);
    return found ? performance(found, language, currency) : notFound();
  }],
  [/^api\/v1\/performancedata\/([^/]+)\/[\w-]+$/, (request, company = '') =>
    isTrusted(request) ? sharesIn(company).map(listing) : noCredential()],
]; // prettier-ignore
