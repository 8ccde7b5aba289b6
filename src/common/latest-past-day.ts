import { daysAfter } from './days';
import type { GlobalVars } from './global-vars';
import { marketDay } from './helper/market-day';
import { ownShare } from './own-shares';

/**
 * The latest day whose prices are history: yesterday on the exchange, not on the device. In the evening in America that
 * is today. An instrument that isn't one of the company's shares goes by the first of them.
 */
export function latestPastDay(globals: GlobalVars, instrumentId: number | undefined): string {
  const share = ownShare(globals, instrumentId) ?? globals.configData?.common?.instruments?.[0];
  return daysAfter(marketDay(globals, share), -1);
}
