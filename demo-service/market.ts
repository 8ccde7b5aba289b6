import { listings, muscat, otherMarkets } from './listings';

/**
 * A market made up from a fixed seed: every instrument has one price for every minute of every trading day since it
 * was listed, the same at each start, moving on up to this minute.
 */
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
  /** Its first trading day, where that isn't the first of 2019 */
  listed?: number;
  decimals?: number;
}

export interface Market {
  id: number;
  name: string;
  /** Minutes from UTC */
  offset: number;
  /** Minutes of the day, market-local */
  open: number;
  close: number;
}

const abuDhabi: Market = { id: 24, name: 'Abu Dhabi', offset: 240, open: 600, close: 900 };
const london: Market = { id: 7, name: 'London', offset: 0, open: 480, close: 990 };
const oslo: Market = { id: 11, name: 'Oslo', offset: 60, open: 540, close: 980 };
const amsterdam: Market = { id: 14, name: 'Amsterdam', offset: 60, open: 540, close: 1050 };
export const markets = [abuDhabi, london, oslo, amsterdam, ...otherMarkets];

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

export const instruments: Instrument[] = [
  instrument(
    40110,
    'NRV',
    'Noorvane Energy',
    'AED',
    abuDhabi,
    [1.644, 0.11, 0.24],
    2_400_000,
    Date.UTC(2014, 2, 12),
  ),
  instrument(
    40111,
    'NRVG',
    'Noorvane Energy GDR',
    'USD',
    london,
    [12.127, 0.11, 0.25],
    310_000,
    Date.UTC(2015, 1, 3),
  ),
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
  ...listings.map(({ id, market, listing: [ticker, name, currency, road, volume, listed] }) => {
    const place = markets.find((entry) => String(entry.id) === market)!;
    return instrument(id, ticker, name, currency, place, road, volume, listed);
  }),
];

/** Instruments of each company, and the indices that its market is known by */
export const companies: Record<string, { shares: number[]; indices: number[] } | undefined> = {
  'ae-noorvane': { shares: [40110, 40111], indices: [50201, 50202] },
  'ae-kvt': { shares: [3071], indices: [] },
  'no-kestrow': { shares: [7310], indices: [] },
  'nl-tqv': { shares: [5120], indices: [] },
  'om-zuduz': { shares: [5401, 5402], indices: [] },
};

export const findInstrument = (id: number | string): Instrument | undefined =>
  instruments.find((entry) => entry.id === Number(id));

/** Units of a currency for one US dollar */
const RATES: Record<string, number> = {
  USD: 1, AED: 3.6725, EUR: 0.92, GBP: 0.79, JPY: 151, SAR: 3.75, OMR: 0.3845, KRW: 1370, CHF: 0.88, SEK: 10.6,
  NOK: 10.8, DKK: 6.87, ISK: 138, RUB: 92, CNY: 7.2, TWD: 32, VND: 25300, INR: 83.5, QAR: 3.64, KWD: 0.307,
}; // prettier-ignore

export const currencies = Object.keys(RATES);

export const rate = (from: string, to: string): number => (to ? (RATES[to] ?? 1) / (RATES[from] ?? 1) : 1);

const DAY = 86_400_000;
const FIRST_DAY = Date.UTC(2019, 0, 1);

/** Evenly spread between 0 and 1, always the same for the same arguments */
export function chance(...seed: number[]): number {
  let hash = 0x9e3779b9;
  for (const part of seed) {
    hash = Math.imul(hash ^ part, 0x85ebca6b);
    hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
    hash ^= hash >>> 16;
  }
  return (hash >>> 0) / 2 ** 32;
}

/** Normally spread around 0 */
const drift = (...seed: number[]): number =>
  Math.sqrt(-2 * Math.log(chance(...seed, 1) || 1e-9)) * Math.cos(2 * Math.PI * chance(...seed, 2));

/** The market's own clock, to be read through the UTC getters */
export const marketNow = (market: Market, now = Date.now()): Date => new Date(now + market.offset * 60_000);

const isTradingDay = (day: number): boolean => ![0, 6].includes(new Date(day).getUTCDay());

export interface DayPrices {
  /** Midnight of the day, to be read through the UTC getters */
  day: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
}

const histories = new Map<number, DayPrices[]>();

/** All trading days up to today, oldest first. Today is there once the market has opened, as far as it has come. */
export function days(of: Instrument): DayPrices[] {
  const history = histories.get(of.id) ?? [];
  histories.set(of.id, history);
  const local = marketNow(of.market);
  const today = Math.floor(local.getTime() / DAY) * DAY;

  let day = history.length ? history.at(-1)!.day + DAY : (of.listed ?? FIRST_DAY);
  for (; day < today; day += DAY)
    if (isTradingDay(day)) history.push(tradingDay(of, day, history.at(-1)?.close));
  const minute = local.getUTCHours() * 60 + local.getUTCMinutes();
  if (!isTradingDay(today) || minute < of.market.open) return history;
  return [...history, tradingDay(of, today, history.at(-1)?.close, minute)];
}

function tradingDay(of: Instrument, day: number, previous = of.start, until = of.market.close): DayPrices {
  const isOver = until >= of.market.close;
  // What lies between two steps matters only while the day goes on
  const path = isOver ? minutePrices(of, day, previous) : everyMinute(of, day, previous, until);
  const prices = path.map(([, price]) => price);
  return {
    day,
    open: prices[0]!,
    high: Math.max(...prices),
    low: Math.min(...prices),
    close: prices.at(-1)!,
    volume: path.reduce((sum, [, , volume]) => sum + volume, 0),
  };
}

const STEP = 5;

/** Minute of the day, price and volume, every few minutes from the open to the close */
function minutePrices(of: Instrument, day: number, previous: number): [number, number, number][] {
  const { open, close } = of.market;
  const steps = (close - open) / STEP;
  const trend = of.growth / 250 + (of.volatility / Math.sqrt(250)) * drift(of.id, day / DAY);
  const points: [number, number, number][] = [];
  // Some days are busy, and days of large moves more than others
  const crowdOfDay = Math.exp(0.3 * drift(of.id, day / DAY, -1)) * (0.75 + 25 * Math.abs(trend));
  let noise = 0;
  for (let step = 0; step <= steps; step++) {
    noise += (drift(of.id, day / DAY, step) * of.volatility) / Math.sqrt(250 * steps) / 2;
    const price = previous * Math.exp((trend * (step + 2)) / (steps + 2) + noise * (1 - step / steps / 2));
    // Most is traded at the open and at the close
    const crowd = 0.6 + 1.6 * Math.abs(step / steps - 0.5) + chance(of.id, day / DAY, step, 3);
    points.push([
      open + step * STEP,
      roundPrice(price),
      Math.round((of.volume / steps) * crowd * crowdOfDay * 0.7),
    ]);
  }
  return points;
}

/** The same road with a price for every minute; what was traded between two steps is spread over them */
function everyMinute(of: Instrument, day: number, previous: number, until: number) {
  const [first, ...steps] = minutePrices(of, day, previous);
  const path = [first!];
  for (const [end, price, volume] of steps) {
    const before = path.at(-1)![1];
    for (let passed = 1; passed <= STEP; passed++) {
      const between = roundPrice(before + ((price - before) * passed) / STEP);
      const share = Math.floor((volume * passed) / STEP) - Math.floor((volume * (passed - 1)) / STEP);
      path.push([end - STEP + passed, between, share]);
    }
  }
  return path.filter(([minute]) => minute <= until);
}

export const roundPrice = (price: number): number => Number(price.toFixed(price > 1000 ? 2 : 3));

/** "20260305" as the market's midnight, to be read through the UTC getters */
export const dayOf = (text: string): number =>
  Date.UTC(Number(text.slice(0, 4)), Number(text.slice(4, 6)) - 1, Number(text.slice(6, 8)));

/** "2026-03-05T14:05:00" */
export const localText = (day: number, minute = 0): string =>
  new Date(day + minute * 60_000).toISOString().slice(0, 19);

/** The prices of one day, minute by minute, as far as the day has come */
export function minutes(of: Instrument, day: number): { date: string; price: number; volume: number }[] {
  const history = days(of);
  const index = history.findIndex((entry) => entry.day === day);
  if (index < 0) return [];
  const passed = Math.floor((marketNow(of.market).getTime() - day) / 60_000);
  return everyMinute(of, day, history[index - 1]?.close ?? of.start, passed).map(
    ([minute, price, volume]) => ({ date: localText(day, minute), price, volume }),
  );
}
