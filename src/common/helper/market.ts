import type { MarketConfig } from '../records';

export type MarketHours = Partial<
  Pick<MarketConfig, 'baseutcoffset' | 'businessdaystot' | 'opentimelocal' | 'closetimelocal'>
>;

/** Minutes from "GMT+05:30"; 0 for "GMT" alone */
export function utcOffset(text = ''): number {
  const [, sign, hours, minutes] = /GMT([+-])(\d{1,2}):(\d{2})/.exec(text) ?? [];
  return sign ? (sign === '-' ? -1 : 1) * (Number(hours) * 60 + Number(minutes)) : 0;
}

const minutesOfDay = (time: string): number => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
};

/** Whether a market trades at this moment, by its own clock. It knows no holidays; an unknown market counts as open. */
export function isMarketOpen(market: MarketHours | null | undefined, now = new Date()): boolean {
  if (!market) return true;
  // Read through the UTC getters, this is the market's wall clock whatever zone the device is in
  const local = new Date(now.getTime() + utcOffset(market.baseutcoffset) * 60000);
  if (market.businessdaystot !== undefined && market.businessdaystot !== null) {
    const restDays = market.businessdaystot ? [5, 6] : [6, 0];
    if (restDays.includes(local.getUTCDay())) return false;
  }
  if (!market.opentimelocal || !market.closetimelocal) return true;
  const minute = local.getUTCHours() * 60 + local.getUTCMinutes();
  return minutesOfDay(market.opentimelocal) <= minute && minute <= minutesOfDay(market.closetimelocal);
}
