import type { GlobalVars } from '../../../common/global-vars';
import { dayChange } from '../../../common/helper/changes';
import { isMarketOpen } from '../../../common/helper/market';
import { knownNumber } from '../../../common/helper/numbers';
import { byLanguage } from '../../../common/helper/phrases';
import { currencyName, decimalDigits, shownAmount, shownCode } from '../../../common/helper/shown-currency';
import { findMarket, marketName, marketOffset } from '../../../common/helper/trading';
import type { InstrumentConfig, TickerRow } from '../../../common/records';
import type { HomePrices } from './home-options';

/** A row of the service, and the currency that the user had chosen when it came; "" for the instrument's own */
export interface PricedRow {
  row: TickerRow;
  currency: string;
}

/** A price row as a home shows it: the amounts in the currency that the company shows, NaN for a missing one */
export interface TickerSlide {
  InstrumentId: number;
  Name: string;
  ticker: string;
  /** Where it is traded, in the user's language */
  marketName: string;
  /** Name of the currency as shown */
  Currency: string;
  /** Code of the currency that the service's amounts are in */
  currencyCode: string;
  decimalDigits: number;
  Last: number;
  PrevClose: number;
  Change: number;
  changePercent: number;
  Open: number;
  High: number;
  Low: number;
  Volume: number;
  ValueTraded: number;
  /** Exchange-local date and time of the last price, as the service has written them */
  date?: string;
  /** "GMT+04:00" */
  offset: string;
  marketStatus: 'open' | 'close';
  marketId?: number;
}

/** A change in percent has the decimals of its currency, but a fall of 0.32% is none of 0% because it is in yen */
export const percentDecimals = (ofCurrency: number): number => Math.max(2, ofCurrency);

/** One slide for each instrument that has a row, in the configured order */
export function tickerSlides(
  rows: PricedRow[],
  instruments: InstrumentConfig[],
  globals: GlobalVars,
  prices: HomePrices = {},
): TickerSlide[] {
  return instruments.flatMap((instrument) => {
    const priced = rows.find(({ row }) => Number(row.InstrumentId) === instrument.instrumentid);
    return priced ? [tickerSlide(priced, instrument, globals, prices)] : [];
  });
}

function tickerSlide(
  { row, currency }: PricedRow,
  instrument: InstrumentConfig,
  globals: GlobalVars,
  { arePlain, derivesZeroClose }: HomePrices,
): TickerSlide {
  const currencyCode = currency || instrument.currencycode;
  const amount = (value: unknown) =>
    arePlain ? knownNumber(value) : shownAmount(globals, value, currencyCode);
  const { previous, change, percent } = dayChange(row, derivesZeroClose);
  return {
    InstrumentId: Number(row.InstrumentId),
    Name: byLanguage(globals, instrument.name) || instrument.name?.['en-gb'] || '',
    ticker: instrument.ticker ?? '',
    marketName: marketName(globals, instrument),
    Currency: currencyName(globals, arePlain ? currencyCode : shownCode(globals, currencyCode)),
    currencyCode,
    decimalDigits: decimalDigits(globals, currencyCode),
    Last: amount(row.Last),
    PrevClose: amount(previous),
    Change: amount(change),
    changePercent: percent,
    Open: amount(row.Open),
    High: amount(row.High),
    Low: amount(row.Low),
    Volume: knownNumber(row.Volume),
    ValueTraded: amount(row.ValueTraded),
    date: row.Date,
    offset: marketOffset(globals, instrument),
    marketStatus: isMarketOpen(findMarket(globals, instrument.marketid)) ? 'open' : 'close',
    marketId: instrument.marketid,
  };
}
