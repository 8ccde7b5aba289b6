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
  const markets = globals.marketsTimezone ?? globals.configData?.common?.markets ?? [];
  const market = markets.find(({ id }) => Number(id) === Number(instrument.marketid));
  return market?.baseutcoffset ?? instrument.baseutcoffset ?? '';
}

const findMarket = ({ configData }: GlobalVars, { marketid }: InstrumentConfig): MarketConfig | undefined =>
  configData?.common?.markets?.find(({ id }) => id === marketid);

export const marketName = (globals: GlobalVars, instrument?: InstrumentConfig): string =>
  instrument
    ? (byLanguage(globals, findMarket(globals, instrument)?.name) ?? instrument.marketname ?? '')
    : '';

/** An instrument on a market that isn't configured may bring that market's hours itself; else it counts as open */
export const isTrading = (globals: GlobalVars, instrument: InstrumentConfig): boolean =>
  isMarketOpen(findMarket(globals, instrument) ?? (instrument.marketname ? instrument : undefined));
