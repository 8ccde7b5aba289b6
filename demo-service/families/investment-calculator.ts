import { dividendsOf } from '../dividends';
import { findInstrument, type Instrument } from '../instruments';
import { dayOf, days, localText, priceIn, type DayPrices } from '../market';
import { notFound, type Route } from '../router';

/** The prices of a day, or of the last trading day before it */
const closeOn = (of: Instrument, day: number): DayPrices =>
  days(of)
    .filter((entry) => entry.day <= day)
    .at(-1) ?? days(of)[0]!;

/** The number of shares that one share becomes if each dividend buys new shares on its ex-dividend date */
const withDividends = (of: Instrument, from: number, to: number): number =>
  dividendsOf(of.id)
    .filter(({ exDay }) => exDay.getTime() > from && exDay.getTime() <= to)
    .reduce((shares, { exDay, adjusted }) => shares * (1 + adjusted / closeOn(of, exDay.getTime()).close), 1);

function calculation(mode: string, id: string, value: string, period: string[], reinvested: boolean, currency = '') {
  const of = findInstrument(id);
  if (!of) return notFound();
  const [start, end] = period.map((day) => closeOn(of, dayOf(day)));
  const [startPrice, endPrice] = [start, end].map((day) => priceIn(day!.close, of, currency)) as [number, number];
  const shares = mode === 'byshares' ? Number(value) : Number(value) / startPrice;
  const grown = reinvested ? withDividends(of, start!.day, end!.day) : 1;
  return {
    ShareBought: shares,
    StartPrice: startPrice,
    EndPrice: endPrice,
    EndValue: shares * grown * endPrice,
    StartDate: localText(start!.day),
    EndDate: localText(end!.day),
  };
} // prettier-ignore

/** Price changes between two days, highest first; null for instruments that weren't traded at the start */
const comparison = (ids: string, from: string, to: string, currency = '') =>
  ids
    .split(',')
    .flatMap((id) => {
      const of = findInstrument(id);
      if (!of) return [];
      const [start, end] = [closeOn(of, dayOf(from)), closeOn(of, dayOf(to))];
      const isKnown = start.day <= dayOf(from);
      return {
        InstrumentId: of.id,
        Ticker: of.ticker.padEnd(10),
        Name: of.name,
        Change: isKnown ? priceIn(end.close, of, currency) - priceIn(start.close, of, currency) : null,
        ChangePro: isKnown ? (end.close / start.close - 1) * 100 : null,
        Currency: currency || of.currency,
      };
    })
    .sort((one, other) => (other.ChangePro ?? -Infinity) - (one.ChangePro ?? -Infinity));

export const investmentCalculatorRoutes: Route[] = [
  [/^api\/v1\/investmentcalculator\/(byamount|byshares)\/(\d+)\/([\d.]+)\/(\d{8})\/(\d{8})\/(true|false)(?:\/(\w+))?$/,
    (_, mode = '', id = '', value = '', from = '', to = '', reinvested, currency) =>
      calculation(mode, id, value, [from, to], reinvested === 'true', currency)],
  [/^api\/v1\/watchlist\/([\d,]+)\/(\d{8})\/(\d{8})(?:\/(\w+))?$/, (_, ids = '', from = '', to = '', currency) =>
    comparison(ids, from, to, currency)],
  [/^api\/v1\/indices\/([\d,]+)\/(\d{8})\/(\d{8})$/, (_, ids = '', from = '', to = '') =>
    comparison(ids, from, to)],
]; // prettier-ignore
