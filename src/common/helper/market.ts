import { DAY, MINUTE } from '../durations';
import type { MarketConfig } from '../records';

export type MarketHours = Partial<
  Pick<MarketConfig, 'baseutcoffset' | 'businessdaystot' | 'opentimelocal' | 'closetimelocal'>
>;

/** Parses a UTC offset like "GMT+05:30" to minutes; 0 for "GMT" alone */
export function utcOffset(text = ''): number {
  const [, sign, hours, minutes] = /GMT([+-])(\d{1,2}):(\d{2})/.exec(text) ?? [];
  return sign ? (sign === '-' ? -1 : 1) * (Number(hours) * 60 + Number(minutes)) : 0;
}

const minutesOfDay = (time: string): number => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
};

/** The last time at which a market closed; undefined for a market without closing time */
export function lastClose(market: MarketHours, now = Date.now()): number | undefined {
  if (!market.closetimelocal) return undefined;
  const offset = utcOffset(market.baseutcoffset) * MINUTE;
  const today = Math.floor((now + offset) / DAY) * DAY;
  const restDays = restDaysOf(market);
  for (let day = today; day > today - 7 * DAY; day -= DAY) {
    // The market still trades during its closing minute
    const close = day + (minutesOfDay(market.closetimelocal) + 1) * MINUTE - offset;
    if (close <= now && !restDays.includes(new Date(day).getUTCDay())) return close;
  }
  return undefined;
}

const restDaysOf = ({ businessdaystot }: MarketHours): number[] =>
  typeof businessdaystot !== 'boolean' ? [] : businessdaystot ? [5, 6] : [6, 0];

/** Whether a market trades now. Holidays are unknown; an unknown market counts as open. */
export function isMarketOpen(market: MarketHours | null | undefined, now = new Date()): boolean {
  if (!market) return true;
  // Shifted by the market's offset, so that the UTC getters return the market's local time
  const local = new Date(now.getTime() + utcOffset(market.baseutcoffset) * MINUTE);
  if (restDaysOf(market).includes(local.getUTCDay())) return false;
  if (!market.opentimelocal || !market.closetimelocal) return true;
  const minute = local.getUTCHours() * 60 + local.getUTCMinutes();
  return minutesOfDay(market.opentimelocal) <= minute && minute <= minutesOfDay(market.closetimelocal);
}
