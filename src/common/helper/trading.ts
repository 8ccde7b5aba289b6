import type { GlobalVars } from '../global-vars';
import type { InstrumentConfig, MarketConfig } from '../records';
import { dateText } from './dates';
import { isMarketOpen } from './market';
import { byLanguage } from './phrases';

/** Exchange-local date and time of a price. Empty for one that can't be read: the price is still worth showing. */
export function priceTime(globals: GlobalVars, value: string | undefined): string {
  const { shortDateFormat, timeFormat } = globals.generalSettings;
  return `${dateText(globals, value, shortDateFormat)} ${dateText(globals, value, timeFormat)}`.trim();
}

/** "GMT+04:00". The service knows daylight-saving changes, the packaged market list doesn't. */
export function marketOffset(globals: GlobalVars, instrument: InstrumentConfig): string {
  const { marketsTimezone, configData } = globals;
  const isMarket = ({ id }: { id: number | string }) => Number(id) === Number(instrument.marketid);
  const market = marketsTimezone?.find(isMarket) ?? configData?.common?.markets?.find(isMarket);
  return market?.baseutcoffset ?? instrument.baseutcoffset ?? '';
}

/** A configured market by its present clock */
export function findMarket(
  { configData, marketsTimezone }: Pick<GlobalVars, 'configData' | 'marketsTimezone'>,
  marketid: number | string | undefined,
): MarketConfig | undefined {
  const isMarket = ({ id }: { id: number | string }) => String(id) === String(marketid);
  const market = configData?.common?.markets?.find(isMarket);
  const baseutcoffset = marketsTimezone?.find(isMarket)?.baseutcoffset ?? market?.baseutcoffset;
  return market && { ...market, baseutcoffset };
}

export const marketName = (globals: GlobalVars, instrument?: InstrumentConfig): string =>
  instrument
    ? (byLanguage(globals, findMarket(globals, instrument.marketid)?.name) ?? instrument.marketname ?? '')
    : '';

/** An instrument on a market that isn't configured may bring that market's hours itself; else it counts as open */
export const isTrading = (globals: GlobalVars, instrument: InstrumentConfig): boolean =>
  isMarketOpen(findMarket(globals, instrument.marketid) ?? (instrument.marketname ? instrument : undefined));
