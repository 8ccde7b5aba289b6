import { daysAfter } from './days';
import type { GlobalVars } from './global-vars';
import { marketDay } from './helper/market-day';
import { ownShare } from './own-shares';

/**
 * The latest day with historical prices: yesterday in the exchange's time zone, which may be today on the
 * device. An instrument that isn't one of the company's shares uses the market of the first share.
 */
export function latestPastDay(globals: GlobalVars, instrumentId: number | undefined): string {
  const share = ownShare(globals, instrumentId) ?? globals.configData?.common?.instruments?.[0];
  return daysAfter(marketDay(globals, share), -1);
}
