import type { GlobalVars } from '../../../common/global-vars';
import type { Helper } from '../../../helper/helper';
import { toNumber } from '../../../common/helper/numbers';
import { marketOffset, priceTime } from '../../../common/helper/trading';
import type { InstrumentConfig, TickerRow } from '../../../common/records';

/** A price row as the home shows it: the amounts in the currency that the company shows, ready to be formatted */
export interface TickerSlide {
  InstrumentId: number;
  Name: string;
  /** Name or code of the currency as shown */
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
  /** Exchange-local date and time of the last price */
  time: string;
  /** "(GMT+04:00)" */
  offset: string;
  marketStatus: 'open' | 'close';
  marketId?: number;
}

/**
 * One slide for each configured instrument that has a row, in the configured order. `chosen` is the currency that
 * the user had chosen when the rows were asked for; "" for each instrument's own.
 */
export function tickerSlides(
  rows: TickerRow[],
  chosen: string,
  globals: GlobalVars,
  helper: Helper,
): TickerSlide[] {
  return (globals.configData?.common?.instruments ?? []).flatMap((instrument) => {
    const row = rows.find(({ InstrumentId }) => Number(InstrumentId) === instrument.instrumentid);
    return row ? [tickerSlide(row, instrument, chosen || instrument.currencycode, globals, helper)] : [];
  });
}

function tickerSlide(
  row: TickerRow,
  instrument: InstrumentConfig,
  currencyCode: string,
  globals: GlobalVars,
  helper: Helper,
): TickerSlide {
  const shownCode = helper.getCurrencyDisplay(currencyCode);
  const amount = (value: unknown) => helper.getCurrencyDisplayValue(value, currencyCode);
  const [last, previous] = [toNumber(row.Last), toNumber(row.PrevClose)];
  const change = previous === 0 ? 0 : last - previous;
  const offset = marketOffset(globals, instrument);
  return {
    InstrumentId: Number(row.InstrumentId),
    Name: helper.getConfigValueByLang(instrument.name),
    Currency: helper.getCurrencyName(shownCode),
    currencyCode,
    decimalDigits: helper.getDecimalDigits(currencyCode),
    Last: amount(last),
    PrevClose: amount(previous),
    Change: amount(change),
    changePercent: previous === 0 ? 0 : (change / previous) * 100,
    Open: amount(row.Open),
    High: amount(row.High),
    Low: amount(row.Low),
    Volume: toNumber(row.Volume),
    ValueTraded: toNumber(row.ValueTraded),
    time: priceTime(globals, row.Date),
    offset: offset && `(${helper.convertToArabic(offset)})`,
    marketStatus: helper.getMarketStatus(instrument.marketid) ? 'open' : 'close',
    marketId: instrument.marketid,
  };
}
