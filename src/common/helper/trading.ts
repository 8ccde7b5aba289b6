import type { GlobalVars } from '../global-vars';
import type { InstrumentConfig, MarketConfig } from '../records';
import { dayAndTime, type DateValue } from './dates';
import { isMarketOpen, type MarketHours } from './market';
import { byLanguage } from './phrases';
import { inReadingOrder } from './text-direction';

type Markets = Pick<GlobalVars, 'configData' | 'marketsTimezone'>;
type MarketId = number | string | undefined;

/**
 * Date and time of a price in the exchange's time zone. Empty when they can't be read, so that the price
 * still shows.
 */
export function priceTime(globals: GlobalVars, value: DateValue): string {
  const { shortDateFormat, timeFormat } = globals.generalSettings;
  return inReadingOrder(globals, dayAndTime(globals, value, shortDateFormat, timeFormat));
}

/**
 * The UTC offset of an instrument's market, "GMT+04:00". The service's list comes first, since the packaged
 * one has no daylight saving.
 */
export const marketOffset = (
  globals: Markets,
  { marketid, baseutcoffset }: Pick<InstrumentConfig, 'marketid' | 'baseutcoffset'>,
): string => lookUp(globals, marketid).offset ?? baseutcoffset ?? '';

/** A configured market with its present UTC offset */
export function findMarket(globals: Markets, marketid: MarketId): MarketConfig | undefined {
  const { market, offset } = lookUp(globals, marketid);
  return market && { ...market, baseutcoffset: offset };
}

function lookUp({ configData, marketsTimezone }: Markets, marketid: MarketId) {
  const isMarket = ({ id }: { id: number | string }) => String(id) === String(marketid);
  const market = configData?.common?.markets?.find(isMarket);
  return { market, offset: marketsTimezone?.find(isMarket)?.baseutcoffset ?? market?.baseutcoffset };
}

export const marketName = (globals: GlobalVars, instrument?: InstrumentConfig): string =>
  instrument
    ? (byLanguage(globals, findMarket(globals, instrument.marketid)?.name) ?? instrument.marketname ?? '')
    : '';

/**
 * The hours of an instrument's market, with its present UTC offset. An instrument on an unconfigured market may
 * bring them itself.
 */
export function marketHours(globals: Markets, instrument: InstrumentConfig): MarketHours | undefined {
  const market = findMarket(globals, instrument.marketid);
  if (market || !instrument.marketname) return market;
  return { ...instrument, baseutcoffset: marketOffset(globals, instrument) };
}

/** Whether an instrument's market trades now; one that nobody knows counts as open */
export const isTrading = (globals: Markets, instrument: InstrumentConfig): boolean =>
  isMarketOpen(marketHours(globals, instrument));
