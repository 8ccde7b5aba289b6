import { findInstrument, type Instrument } from '../instruments';
import { dayOf, days, localText, marketNow, priceIn, type DayPrices } from '../market';
import type { Route } from '../router';

const DAY = 86_400_000;

/** Trading days before today */
function pastDays(of: Instrument): DayPrices[] {
  const today = Math.floor(marketNow(of.market).getTime() / DAY) * DAY;
  return days(of).filter(({ day }) => day < today);
}

/** The last close of each year. `from` and `to` may lie in the middle of a year. */
function annual(id: string, currency = '', from = 0, to = Infinity) {
  const of = findInstrument(id);
  const years = new Map<number, object>();
  for (const { day, close } of of ? pastDays(of) : []) {
    if (day < from || day > to) continue;
    const Year = new Date(day).getUTCFullYear();
    const ClosePrice = priceIn(close, of!, currency);
    years.set(Year, { Year, ClosePrice, Date: localText(day) });
  }
  return [...years.values()];
}

/** Five trading days around the requested one; none if it lies before the instrument's first trading day */
function around(id: string, text: string, currency = '') {
  const of = findInstrument(id);
  const history = of ? pastDays(of) : [];
  const at = history.filter(({ day }) => day <= dayOf(text)).length - 1;
  if (!of || at < 0) return [];
  const start = Math.max(0, Math.min(at - 2, history.length - 5));
  const amount = (price: number) => priceIn(price, of, currency);
  return history.slice(start, start + 5).map(({ day, open, high, low, close, volume }) => ({
    Date: localText(day),
    Open: amount(open),
    High: amount(high),
    Low: amount(low),
    Close: amount(close),
    Volume: volume,
  }));
}

/** Closing prices on a day, null for instruments that weren't traded yet */
const ofDay = (ids: string, text: string, currency = '') =>
  ids.split(',').flatMap((id) => {
    const of = findInstrument(id);
    if (!of) return [];
    const found = pastDays(of)
      .filter(({ day }) => day <= dayOf(text))
      .at(-1);
    return {
      InstrumentId: of.id,
      Ticker: of.ticker.padEnd(10),
      Close: found ? priceIn(found.close, of, currency) : null,
      Volume: found && of.volume ? found.volume : null,
      Currency: currency || of.currency,
    };
  });

export const historicalPriceRoutes: Route[] = [
  [/^api\/v1\/historicalprice\/firsttradedate\/([\d,]+)$/, (_, ids = '') =>
    ids.split(',').flatMap((id) => {
      const found = findInstrument(id);
      return found ? { InstrumentId: found.id, FirstTradeDate: localText(days(found)[0]!.day) } : [];
    })],
  [/^api\/v1\/historicalprice\/annual\/from\/(\d+)\/(\d{8})(?:\/(\w+)\/)?$/, (_, id = '', from = '', currency) =>
    annual(id, currency, dayOf(from))],
  [/^api\/v1\/historicalprice\/annual\/to\/(\d+)\/(\d{8})(?:\/(\w+)\/)?$/, (_, id = '', to = '', currency) =>
    annual(id, currency, 0, dayOf(to))],
  [/^api\/v1\/historicalprice\/annual\/(\d+)(?:\/(\w+)\/)?$/, (_, id = '', currency) => annual(id, currency)],
  [/^api\/v1\/historicalprice\/(\d+)\/(\d{8})(?:\/(\w+)\/)?$/, (_, id = '', day = '', currency) =>
    around(id, day, currency)],
  [/^api\/v1\/watchlist\/historicalprice\/([\d,]+)\/(\d{8})(?:\/(\w+)\/)?$/, (_, ids = '', day = '', currency) =>
    ofDay(ids, day, currency)],
]; // prettier-ignore
