import { chance } from './chance';
import { currentTime } from './clock';
import { decimalsOf, rate } from './currencies';
import { findInstrument, type Instrument, type Market } from './instruments';

/**
 * A price rounded to the decimals of its currency. Converted to an `other` one it isn't rounded, so that its
 * changes in percent stay the same.
 */
export const priceIn = (price: number, { currency }: Pick<Instrument, 'currency'>, other = ''): number =>
  other ? price * rate(currency, other) : Number(price.toFixed(decimalsOf(currency)));

const DAY = 86_400_000;
const FIRST_DAY = Date.UTC(2019, 0, 1);

/** Random number from a seed, normally distributed around 0 */
const normalRandom = (...seed: number[]): number =>
  Math.sqrt(-2 * Math.log(chance(...seed, 1) || 1e-9)) * Math.cos(2 * Math.PI * chance(...seed, 2));

/** A market's offset from UTC at a moment, in minutes */
export function offsetAt({ clock }: Market, now = currentTime()): number {
  if (typeof clock === 'number') return clock;
  const local = new Date(now).toLocaleString('sv-SE', { timeZone: clock });
  return Math.round((Date.parse(`${local.replace(' ', 'T')}Z`) - now) / 60_000);
}

/** Local time of a market. Read it with the UTC getters. */
export const marketNow = (market: Market, now = currentTime()): Date =>
  new Date(now + offsetAt(market, now) * 60_000);

const isTradingDay = (day: number): boolean => ![0, 6].includes(new Date(day).getUTCDay());

export interface DayPrices {
  /** Midnight of the day in local time. Read it with the UTC getters. */
  day: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
  /** The close before it is rounded to the currency's decimals. The next day continues from it. */
  exact: number;
}

/**
 * Cache of past trading days by instrument id. Prices are generated from a fixed seed, so they are the same
 * at each start: one for every minute of every trading day since the instrument was listed, up to now.
 */
const histories = new Map<number, DayPrices[]>();

/** The trading days before a day, oldest first */
function daysBefore(of: Instrument, today: number): DayPrices[] {
  const history = histories.get(of.id) ?? [];
  histories.set(of.id, history);
  let day = history.length ? history.at(-1)!.day + DAY : (of.listed ?? FIRST_DAY);
  for (; day < today; day += DAY)
    if (isTradingDay(day)) history.push(tradingDay(of, day, history.at(-1)?.exact));
  return history;
}

/** Midnight of the current day in local time. Read it with the UTC getters. */
const todayAt = (market: Market): number => Math.floor(marketNow(market).getTime() / DAY) * DAY;

/** All trading days, oldest first. Once the market has opened, today is the last, with its prices so far. */
export function days(of: Instrument): DayPrices[] {
  const today = todayAt(of.market);
  const history = daysBefore(of, today);
  const minute = Math.floor((marketNow(of.market).getTime() - today) / 60_000);
  if (!isTradingDay(today) || minute < of.market.open) return history;
  return [...history, tradingDay(of, today, history.at(-1)?.exact, minute)];
}

function tradingDay(of: Instrument, day: number, previous = of.start, until = of.market.close): DayPrices {
  const isOver = until >= of.market.close;
  // A finished day needs no price for every minute: the steps give the same high, low and volume
  const path = isOver ? minutePrices(of, day, previous) : everyMinute(of, day, previous, until);
  const prices = path.map(([, price]) => priceIn(price, of));
  return {
    day,
    open: prices[0]!,
    high: Math.max(...prices),
    low: Math.min(...prices),
    close: prices.at(-1)!,
    volume: path.reduce((sum, [, , volume]) => sum + volume, 0),
    exact: path.at(-1)![1],
  };
}

/** Value of the shares behind a depositary receipt at the end of a day, in the receipt's currency */
function worthOf({ currency, standsFor }: Instrument, day: number): number | undefined {
  const share = findInstrument(standsFor?.id ?? 0);
  if (!share) return undefined;
  const history = daysBefore(share, todayAt(share.market));
  const found = history.filter((entry) => entry.day <= day).at(-1);
  const close = day > history.at(-1)!.day ? tradingDay(share, day, found?.exact) : found;
  return (close?.exact ?? share.start) * standsFor!.shares * rate(share.currency, currency);
}

const STEP = 5;

/** Minute of the day, price and volume, for every fifth minute from open to close */
function minutePrices(of: Instrument, day: number, previous: number): [number, number, number][] {
  const { open, close } = of.market;
  const steps = (close - open) / STEP;
  const worth = worthOf(of, day);
  const trend = worth
    ? Math.log(worth / previous)
    : of.growth / 250 + (of.volatility / Math.sqrt(250)) * normalRandom(of.id, day / DAY);
  const points: [number, number, number][] = [];
  // The volume varies from day to day, and is higher on days with large price changes
  const dayFactor = Math.exp(0.3 * normalRandom(of.id, day / DAY, -1)) * (0.75 + 25 * Math.abs(trend));
  let noise = 0;
  for (let step = 0; step <= steps; step++) {
    noise += (normalRandom(of.id, day / DAY, step) * of.volatility) / Math.sqrt(250 * steps) / 2;
    const price = previous * Math.exp((trend * (step + 2)) / (steps + 2) + noise * (1 - step / steps / 2));
    // The volume is highest at the open and at the close
    const stepFactor = 0.6 + 1.6 * Math.abs(step / steps - 0.5) + chance(of.id, day / DAY, step, 3);
    points.push([
      open + step * STEP,
      roundPrice(price),
      Math.round((of.volume / steps) * stepFactor * dayFactor * 0.7),
    ]);
  }
  return points;
}

/** The same prices interpolated for every minute, with the volume of a step spread over its minutes */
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

/** Rounds to more decimals than prices are shown with, so that errors don't add up over the years */
const roundPrice = (price: number): number => Number(price.toFixed(price > 1000 ? 2 : 3));

/** Midnight of "20260305" in local time. Read it with the UTC getters. */
export const dayOf = (text: string): number =>
  Date.UTC(Number(text.slice(0, 4)), Number(text.slice(4, 6)) - 1, Number(text.slice(6, 8)));

/** Date and minute as text: "2026-03-05T14:05:00" */
export const localText = (day: number, minute = 0): string =>
  new Date(day + minute * 60_000).toISOString().slice(0, 19);

/** The prices of one day for every minute, up to now */
export function minutes(of: Instrument, day: number): { date: string; price: number; volume: number }[] {
  const history = days(of);
  const index = history.findIndex((entry) => entry.day === day);
  if (index < 0) return [];
  const passed = Math.floor((marketNow(of.market).getTime() - day) / 60_000);
  return everyMinute(of, day, history[index - 1]?.exact ?? of.start, passed).map(
    ([minute, price, volume]) => ({ date: localText(day, minute), price: priceIn(price, of), volume }),
  );
}
