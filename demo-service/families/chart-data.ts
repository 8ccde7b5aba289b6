import { findInstrument, sharesIn, type Instrument } from '../instruments';
import { dayOf, days, localText, marketNow, minutes, priceIn } from '../market';
import { isTrusted, noCredential, type DemoRequest, type Route } from '../router';

interface ChartPoint {
  Date: string;
  Close: number;
  Volume: number;
}

const converted = (points: ChartPoint[], of: Instrument, currency = ''): ChartPoint[] =>
  points.map((point) => ({ ...point, Close: priceIn(point.Close, of, currency) }));

/**
 * Closing prices from one day to another. The last day is left out, since the app joins ranges. A range that
 * ends today contains today's latest price too.
 */
function history(of: Instrument, from: string, to: string): ChartPoint[] {
  const [first, end] = [dayOf(from), dayOf(to)];
  const isOpenEnd = end >= Math.floor(marketNow(of.market).getTime() / 86_400_000) * 86_400_000;
  return days(of)
    .filter(({ day }) => day >= first && (day < end || isOpenEnd))
    .map(({ day, close, volume }) => ({ Date: localText(day).slice(0, 10), Close: close, Volume: volume }));
}

const ofDay = (of: Instrument, day: number): ChartPoint[] =>
  minutes(of, day).map(({ date, price, volume }) => ({ Date: date, Close: price, Volume: volume }));

/** Prices of the last trading days for every minute, today included */
const lastDays = (of: Instrument, count: number): ChartPoint[] =>
  days(of)
    .slice(-count)
    .flatMap(({ day }) => ofDay(of, day));

/** Prices of a whole trading day at time "000000", else all prices since that minute */
function since(of: Instrument, day: string, time: string): ChartPoint[] {
  if (time === '000000') return ofDay(of, dayOf(day));
  const last = localText(dayOf(day), Number(time.slice(0, 2)) * 60 + Number(time.slice(2, 4)));
  return lastDays(of, 2).filter(({ Date: date }) => date > last);
}

/** Prices without volumes: a plain list for one instrument, lists with ids for several */
function compared(ids: string, rows: (of: Instrument) => ChartPoint[]): unknown {
  const lists = ids.split(',').flatMap((id) => {
    const found = findInstrument(id);
    return found
      ? [{ InstrumentId: found.id, Data: rows(found).map(({ Date, Close }) => ({ Date, Close })) }]
      : [];
  });
  return ids.includes(',') ? lists : (lists[0]?.Data ?? []);
}

const one = (id: string, currency: string, rows: (of: Instrument) => ChartPoint[]): ChartPoint[] => {
  const found = findInstrument(id);
  return found ? converted(rows(found), found, currency) : [];
};

/** A year's closing prices of the company's shares, or changes in percent if they trade on several markets */
function factsheet(request: DemoRequest, company: string, currency: string): unknown {
  if (!isTrusted(request)) return noCredential();
  const shares = sharesIn(company).map((id) => findInstrument(id)!);
  const isOneMarket = shares.every(({ market }) => market === shares[0]!.market);
  return shares.map((found) => {
    const year = localText(marketNow(found.market).getTime() - 365 * 86_400_000).slice(0, 10);
    const points = history(found, year.replaceAll('-', ''), '99991231');
    return {
      Instrument: found.id,
      Symbol: found.ticker,
      Currency: currency || found.currency,
      ChartData: isOneMarket ? converted(points, found, currency) : changes(points),
    };
  });
}

const changes = (points: ChartPoint[]): ChartPoint[] =>
  points.map((point) => ({
    ...point,
    Close: Number(((point.Close / points[0]!.Close - 1) * 100).toFixed(3)),
  }));

export const chartDataRoutes: Route[] = [
  [/^api\/v1\/chartdata\/1d\/(\d+)\/(\d{8})T(\d{6})(?:\/(\w*))?$/, (_, id = '', day = '', time = '', currency = '') =>
    one(id, currency, (of) => since(of, day, time))],
  [/^api\/v1\/chartdata\/1d\/(\d+)(?:\/(\w*))?$/, (_, id = '', currency = '') =>
    one(id, currency, (of) => lastDays(of, 1))],
  [/^api\/v1\/chartdata\/daily\/(\d+)\/(\d+)(?:\/(\w*))?$/, (_, count = '', id = '', currency = '') =>
    one(id, currency, (of) => lastDays(of, Number(count)))],
  [/^api\/v1\/chartdata\/compare\/1d\/([\d,]+)(?:\/(\d{8})T000000)?$/, (_, ids = '', day = '') =>
    compared(ids, (of) => (day ? ofDay(of, dayOf(day)) : lastDays(of, 1)))],
  [/^api\/v1\/chartdata\/compare\/(?:(?:watchlist|shares)\/)?([\d,]+)\/(\d{8})\/(\d{8})$/, (_, ids = '', from = '', to = '') =>
    compared(ids, (of) => history(of, from, to))],
  [/^api\/v1\/chartdata\/(\d+)\/(\d{8})\/(\d{8})(?:\/(\w*))?$/, (_, id = '', from = '', to = '', currency = '') =>
    one(id, currency, (of) => history(of, from, to))],
  [/^api\/v1\/chartdata\/([^/]+)\/(\w*)$/, (request, company = '', currency = '') =>
    factsheet(request, company, currency)],
]; // prettier-ignore
