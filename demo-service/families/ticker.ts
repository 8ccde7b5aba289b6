import { rate } from '../currencies';
import { findInstrument, indicesIn, instruments, markets, sharesIn, type Instrument } from '../instruments';
import { days, localText, marketNow, offsetAt, priceIn } from '../market';
import { notFound, type Route } from '../router';

/** The latest price of an instrument, converted if `currency` isn't empty */
export function tickerRow(of: Instrument, currency = '') {
  const history = days(of);
  const [previous, last] = [history.at(-2)!, history.at(-1)!];
  const amount = (value: number) => priceIn(value, of, currency);
  const local = marketNow(of.market);
  const minute = Math.min(local.getUTCHours() * 60 + local.getUTCMinutes(), of.market.close);
  const isToday = Math.floor(local.getTime() / 86_400_000) * 86_400_000 === last.day;
  return {
    InstrumentId: of.id,
    Last: amount(last.close),
    PrevClose: amount(previous.close),
    Change: amount(last.close - previous.close),
    ChangePercentage: Number(((last.close / previous.close - 1) * 100).toFixed(2)),
    Open: amount(last.open),
    High: amount(last.high),
    Low: amount(last.low),
    Volume: last.volume,
    ValueTraded: Math.round(last.volume * last.close * rate(of.currency, currency)),
    Date: localText(last.day, isToday ? minute : of.market.close),
  };
}

const rows = (ids: number[], currency = '') =>
  instruments.filter(({ id }) => ids.includes(id)).map((entry) => tickerRow(entry, currency));

/** Offset from UTC as text: "GMT-05:00" */
function offsetText(minutes: number): string {
  const parts = [Math.abs(minutes) / 60, Math.abs(minutes) % 60];
  return `GMT${minutes < 0 ? '-' : '+'}${parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')}`;
}

export const tickerRoutes: Route[] = [
  [/^api\/v1\/ticker\/indices\/([^/]+)\/(?:(\w+)\/)?$/, (_, company = '', currency) =>
    rows(indicesIn(company), currency)],
  [/^api\/v1\/ticker\/multiple\/([\d,]+)\/$/, (_, ids = '') => rows(ids.split(',').map(Number))],
  [/^api\/v1\/ticker\/(\d+)\/(?:(\w+)\/)?$/, (_, id = '', currency) => {
    const found = findInstrument(id);
    return found ? tickerRow(found, currency) : notFound();
  }],
  [/^api\/v1\/ticker\/([^/]+)\/(?:(\w+)\/)?$/, (_, company = '', currency) =>
    rows(sharesIn(company), currency)],
  [/^api\/v1\/setting\/markettimezone\/[^/]+$/, () =>
    markets.map((market) => ({ id: market.id, baseutcoffset: offsetText(offsetAt(market)) }))],
]; // prettier-ignore
