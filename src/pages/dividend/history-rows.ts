import type { GlobalVars } from '../../common/global-vars';
import { MISSING } from '../../common/helper/changes';
import { dateFormat, dateText, readDate } from '../../common/helper/dates';
import { formatNumber, numberStyle } from '../../common/helper/numbers';
import { currentLanguage, getPhrase } from '../../common/helper/phrases';
import { listOf } from '../../common/helper/punctuation';
import type { InstrumentConfig } from '../../common/records';
import { dividendAmount, dividendDigits, type DividendCurrency } from '../../panels/dividend-amounts';
import type { DividendHistoryRecord } from '../../services/dividend-service';

/** A row of the table */
export interface HistoryRow {
  year: string;
  amount: string;
  /** Undefined if there is no amount */
  currency?: string;
  exDate: string;
  payDate: string;
  type: string;
}

interface HistoryOptions {
  globals: GlobalVars;
  instrument: InstrumentConfig;
  currency: DividendCurrency;
}

/** Sorted by year and ex-date, latest first, and by type for dividends of the same day */
export function historyRows(records: DividendHistoryRecord[], options: HistoryOptions): HistoryRow[] {
  const { globals } = options;
  const typeOf = ({ DividendType }: DividendHistoryRecord) => getPhrase(globals, DividendType, 'Dividend');
  // Rows without a valid date come last in their year
  const dayOf = ({ ExDate }: DividendHistoryRecord) => (ExDate && readDate(ExDate) ? ExDate : '');
  return [...records]
    .sort(
      (one, other) =>
        other.DateObj.y - one.DateObj.y ||
        compare(dayOf(other), dayOf(one)) ||
        compare(typeOf(one), typeOf(other)),
    )
    .map((record) => rowOf(record, typeOf(record), options));
}

/** Compares by character codes, since the values are codes and not words */
const compare = (one: string, other: string): number => Number(one > other) - Number(one < other);

function rowOf(
  record: DividendHistoryRecord,
  type: string,
  { globals, instrument, currency }: HistoryOptions,
): HistoryRow {
  const { DateObj, ExDate, PayDate, corporateActions } = record;
  const amount = dividendAmount(globals, record);
  const isKnown = Number.isFinite(amount);
  const action = instrument.dividend?.showCorporateActions && corporateActions;
  const { shortDateFormat } = globals.generalSettings;
  return {
    // Formatted as a date, so that the year has the same digits as the dates beside it
    year: dateFormat(globals, new Date(DateObj.y, 0), 'yyyy'),
    amount: isKnown ? formatNumber(amount, numberStyle(globals), dividendDigits(amount, currency)) : MISSING,
    // Japanese currency names are one long word that doesn't fit into a column
    currency: isKnown
      ? currentLanguage(globals).startsWith('ja')
        ? currency.code
        : currency.name
      : undefined,
    exDate: dateText(globals, ExDate, shortDateFormat),
    payDate: dateText(globals, PayDate, shortDateFormat),
    type: action ? listOf(globals, [type, getPhrase(globals, action, 'Dividend')]) : type,
  };
}
