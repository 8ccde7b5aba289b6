import { chance } from './chance';
import { companies, nameIn, type Company, type ListedInstrument } from './companies';
import { rate } from './currencies';
import { listings, muscat, otherMarkets, type PriceModel } from './listings';

export interface Instrument {
  id: number;
  ticker: string;
  name: string;
  currency: string;
  market: Market;
  /** Price on its first day, expected yearly growth and yearly volatility */
  start: number;
  growth: number;
  volatility: number;
  /** Shares traded on an ordinary day */
  volume: number;
  /** First trading day, if it isn't 1 January 2019 */
  listed?: number;
  /** For a depositary receipt: the shares of another instrument behind it, which determine its price */
  standsFor?: { id: number; shares: number };
}

export interface Market {
  id: number;
  name: string;
  /** Offset from UTC in minutes, or the name of a time zone with daylight saving time */
  clock: number | string;
  /** Minute of the day in local time: 600 for 10:00 */
  open: number;
  close: number;
}

const abuDhabi: Market = { id: 24, name: 'Abu Dhabi', clock: 240, open: 600, close: 900 };
const london: Market = { id: 7, name: 'London', clock: 'Europe/London', open: 480, close: 990 };
const oslo: Market = { id: 11, name: 'Oslo', clock: 'Europe/Oslo', open: 540, close: 980 };
const amsterdam: Market = { id: 14, name: 'Amsterdam', clock: 'Europe/Amsterdam', open: 540, close: 1050 };
const knownMarkets = [abuDhabi, london, oslo, amsterdam, ...otherMarkets];

const instrument = (
  id: number,
  ticker: string,
  name: string,
  currency: string,
  market: Market,
  [start, growth, volatility]: [number, number, number],
  volume: number,
  listed?: number,
): Instrument => ({ id, ticker, name, currency, market, start, growth, volatility, volume, listed });

const known: Instrument[] = [
  instrument(
    40110,
    'NRV',
    'Noorvane Energy',
    'AED',
    abuDhabi,
    [4.996, 0.11, 0.24],
    2_400_000,
    Date.UTC(2017, 2, 14),
  ),
  {
    ...instrument(
      40111,
      'NRVG',
      'Noorvane Energy GDR',
      'USD',
      london,
      [18.96, 0.11, 0.25],
      310_000,
      Date.UTC(2018, 9, 16),
    ),
    standsFor: { id: 40110, shares: 10 },
  },
  instrument(3071, 'KVT', 'KVT Holding', 'AED', abuDhabi, [3.1, 0.06, 0.2], 1_100_000),
  instrument(7310, 'KSTW', 'Kestrow', 'NOK', oslo, [62, 0.07, 0.26], 640_000),
  instrument(5120, 'TQV', 'TQV Locks', 'EUR', amsterdam, [18.6, 0.05, 0.19], 210_000),
  instrument(5401, 'ZDUZ', 'ZUDUZ', 'OMR', muscat, [0.62, 0.05, 0.2], 900_000),
  instrument(5402, 'ZDUP', 'ZUDUZ Preference Shares', 'OMR', muscat, [0.98, 0.01, 0.08], 60_000),
  instrument(5490, 'BRNT', 'Brent Crude Oil', 'USD', london, [98, 0.02, 0.1], 0),
  instrument(50201, 'GU30', 'Gulf Utilities 30', 'AED', abuDhabi, [3210, 0.05, 0.14], 0),
  instrument(50202, 'ADG', 'Abu Dhabi General', 'AED', abuDhabi, [7080, 0.04, 0.13], 0),
  instrument(60301, 'NRVS27', 'Noorvane Green Sukuk 2027', 'USD', london, [99.2, 0.002, 0.02], 900),
  instrument(60302, 'NRVC30', 'Noorvane Convertible 2030', 'EUR', london, [101.4, 0.004, 0.05], 400),
  ...listings.map(({ id, market, listing: [ticker, name, currency, model, volume, listed] }) => {
    const place = knownMarkets.find((entry) => String(entry.id) === market)!;
    return instrument(id, ticker, name, currency, place, model, volume, listed);
  }),
];

/** Minute of the day: 630 for "10:30:00" */
const minuteOf = (text = '', otherwise: number): number => {
  const [, hours, minutes] = /^(\d+):(\d+)/.exec(text) ?? [];
  return hours ? Number(hours) * 60 + Number(minutes) : otherwise;
};

/** Offset from UTC in minutes: 240 for "GMT+04:00" */
function offsetOf(text = ''): number {
  const [, sign, hours, minutes] = /([+-])(\d+):(\d+)/.exec(text) ?? [];
  return (sign === '-' ? -1 : 1) * (Number(hours ?? 0) * 60 + Number(minutes ?? 0));
}

const all = [...companies.values()];

/** All markets, including those that only a company's settings define */
export const markets: Market[] = [...knownMarkets];
for (const { id, name, opentimelocal, closetimelocal, baseutcoffset } of all.flatMap((one) => one.markets)) {
  if (markets.some((market) => market.id === id)) continue;
  const [open, close] = [minuteOf(opentimelocal, 600), minuteOf(closetimelocal, 960)];
  markets.push({ id, name: nameIn(name, 'en'), clock: offsetOf(baseutcoffset), open, close });
}

type Kind = 'shares' | 'indices' | 'others';

/** Range of ordinary prices in dollars, by kind of instrument */
const PRICES: Record<Kind, [lowest: number, highest: number]> = {
  shares: [1, 8],
  indices: [900, 6000],
  others: [95, 105],
};

/** An instrument that only a company's settings define. Its id is the seed of its price and growth. */
function newcomer(listed: ListedInstrument, kind: Kind, company: Company): Instrument {
  const { instrumentid: id, ticker = `I${id}`, name, currencycode = 'USD', marketid } = listed;
  const [lowest, highest] = PRICES[kind];
  const market = markets.find((entry) => entry.id === (marketid ?? company.markets[0]?.id)) ?? abuDhabi;
  const price = lowest * (highest / lowest) ** chance(id, 11);
  const model: PriceModel =
    kind === 'others'
      ? [price, 0.002, 0.03]
      : [price * (kind === 'shares' ? rate('USD', currencycode) : 1), 0.02 + 0.08 * chance(id, 12), 0.22];
  const volume = kind === 'shares' ? Math.round(300_000 + 2_000_000 * chance(id, 13)) : 0;
  return instrument(id, ticker, nameIn(name, 'en') || ticker, currencycode, market, model, volume);
}

export const instruments: Instrument[] = [...known];
for (const company of all)
  for (const kind of ['shares', 'indices', 'others'] as const)
    for (const listed of company[kind])
      if (!findInstrument(listed.instrumentid)) instruments.push(newcomer(listed, kind, company));

export function findInstrument(id: number | string): Instrument | undefined {
  return instruments.find((entry) => entry.id === Number(id));
}

const idsOf = (company: string, kind: Kind): number[] =>
  companies.get(company.toLowerCase())?.[kind].map(({ instrumentid }) => instrumentid) ?? [];

export const sharesIn = (company: string): number[] => idsOf(company, 'shares');
export const indicesIn = (company: string): number[] => idsOf(company, 'indices');
