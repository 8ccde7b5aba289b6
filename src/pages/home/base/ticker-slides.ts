import type { GlobalVars } from '../../../common/global-vars';
import { dayChange } from '../../../common/helper/changes';
import { knownNumber } from '../../../common/helper/numbers';
import { byLanguage } from '../../../common/helper/phrases';
import { currencyName, decimalDigits, shownAmount, shownCode } from '../../../common/helper/shown-currency';
import { isTrading, marketName, marketOffset } from '../../../common/helper/trading';
import type { InstrumentConfig, TickerRow } from '../../../common/records';
import type { HomePrices } from './home-options';

/**
 * A price row with the currency that the user had chosen when it was loaded; "" for the instrument's own
 * currency
 */
export interface PricedRow {
  row: TickerRow;
  currency: string;
}

/** A price for display. Amounts are converted into the company's custom currency; missing ones are NaN. */
export interface TickerSlide {
  InstrumentId: number;
  Name: string;
  ticker: string;
  /** Name of the market in the user's language */
  marketName: string;
  /** Displayed name of the currency */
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
  /** Exchange-local date and time of the last price, as received */
  date?: string;
  /** UTC offset of the market: "GMT+04:00" */
  offset: string;
  marketStatus: 'open' | 'close';
  instrument: InstrumentConfig;
}

/**
 * Decimals for a change in percent: those of the currency, but at least two. Yen have none, and -0.32% must
 * not become 0%.
 */
export const percentDecimals = (ofCurrency: number): number => Math.max(2, ofCurrency);

/** One slide for each instrument with a price, in the configured order */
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
  { areUnconverted, derivesZeroClose }: HomePrices,
): TickerSlide {
  const currencyCode = currency || instrument.currencycode;
  const amount = (value: unknown) =>
    areUnconverted ? knownNumber(value) : shownAmount(globals, value, currencyCode);
  const { previous, change, percent } = dayChange(row, derivesZeroClose);
  return {
    InstrumentId: Number(row.InstrumentId),
    Name: byLanguage(globals, instrument.name) || instrument.name?.['en-gb'] || '',
    ticker: instrument.ticker ?? '',
    marketName: marketName(globals, instrument),
    Currency: currencyName(globals, areUnconverted ? currencyCode : shownCode(globals, currencyCode)),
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
    marketStatus: isTrading(globals, instrument) ? 'open' : 'close',
    instrument,
  };
}
