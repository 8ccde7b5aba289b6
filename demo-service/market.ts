import { chance } from './chance';
import { decimalsOf, rate } from './currencies';
import { findInstrument, type Instrument, type Market } from './instruments';

/** A price as it is told, in another currency when one is named */
export const priceIn = (price: number, { currency }: Pick<Instrument, 'currency'>, other = ''): number =>
  Number((price * rate(currency, other)).toFixed(decimalsOf(other || currency)));

const DAY = 86_400_000;
const FIRST_DAY = Date.UTC(2019, 0, 1);

/** Normally spread around 0 */
const drift = (...seed: number[]): number =>
  Math.sqrt(-2 * Math.log(chance(...seed, 1) || 1e-9)) * Math.cos(2 * Math.PI * chance(...seed, 2));

/** Minutes between UTC and a market's clock at a moment */
export function offsetAt({ clock }: Market, now = Date.now()): number {
  if (typeof clock === 'number') return clock;
  const local = new Date(now).toLocaleString('sv-SE', { timeZone: clock });
  return Math.round((Date.parse(`${local.replace(' ', 'T')}Z`) - now) / 60_000);
}

/** The market's own clock, to be read through the UTC getters */
export const marketNow = (market: Market, now = Date.now()): Date =>
  new Date(now + offsetAt(market, now) * 60_000);

const isTradingDay = (day: number): boolean => ![0, 6].includes(new Date(day).getUTCDay());

export interface DayPrices {
  /** Midnight of the day, to be read through the UTC getters */
  day: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
  /** The close before it was rounded to the currency's decimals: from here the next day goes on */
  exact: number;
}

/**
 * A market made up from a fixed seed: every instrument has one price for every minute of every trading day since it
 * was listed, the same at each start, moving on up to this minute.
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

/** Midnight, to be read through the UTC getters */
const todayAt = (market: Market): number => Math.floor(marketNow(market).getTime() / DAY) * DAY;

/** All trading days up to today, oldest first. Today is there once the market has opened, as far as it has come. */
export function days(of: Instrument): DayPrices[] {
  const today = todayAt(of.market);
  const history = daysBefore(of, today);
  const minute = Math.floor((marketNow(of.market).getTime() - today) / 60_000);
  if (!isTradingDay(today) || minute < of.market.open) return history;
  return [...history, tradingDay(of, today, history.at(-1)?.exact, minute)];
}

function tradingDay(of: Instrument, day: number, previous = of.start, until = of.market.close): DayPrices {
  const isOver = until >= of.market.close;
  // What lies between two steps matters only while the day goes on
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

/** What the shares behind a receipt are worth at the end of a day, in the receipt's currency */
function worthOf({ currency, standsFor }: Instrument, day: number): number | undefined {
  const share = findInstrument(standsFor?.id ?? 0);
  if (!share) return undefined;
  const history = daysBefore(share, todayAt(share.market));
  const found = history.filter((entry) => entry.day <= day).at(-1);
  const close = day > history.at(-1)!.day ? tradingDay(share, day, found?.exact) : found;
  return (close?.exact ?? share.start) * standsFor!.shares * rate(share.currency, currency);
}

const STEP = 5;

/** Minute of the day, price and volume, every few minutes from the open to the close */
function minutePrices(of: Instrument, day: number, previous: number): [number, number, number][] {
  const { open, close } = of.market;
  const steps = (close - open) / STEP;
  const worth = worthOf(of, day);
  const trend = worth
    ? Math.log(worth / previous)
    : of.growth / 250 + (of.volatility / Math.sqrt(250)) * drift(of.id, day / DAY);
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

/** Finer than prices are told, so that a long road doesn't depend on their decimals */
const roundPrice = (price: number): number => Number(price.toFixed(price > 1000 ? 2 : 3));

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
  return everyMinute(of, day, history[index - 1]?.exact ?? of.start, passed).map(
    ([minute, price, volume]) => ({ date: localText(day, minute), price: priceIn(price, of), volume }),
  );
}
