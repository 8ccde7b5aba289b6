import type { GlobalVars } from '../common/global-vars';
import { decimalDigitsOf, knownNumber } from '../common/helper/numbers';
import { getPhrase } from '../common/helper/phrases';
import type { InstrumentConfig } from '../common/records';
import { section } from '../common/section';
import type { DividendRecord } from '../services/dividend-service';

/**
 * The currency of dividends. Only the service converts them, so the company's `customcurrency` doesn't apply.
 */
export interface DividendCurrency {
  code: string;
  name: string;
  decimalDigits: number;
  /** Whether amounts are converted from the currency in which the dividend was paid */
  isConverted: boolean;
}

/** The currency that the user has chosen, otherwise the instrument's own */
export function dividendCurrency(globals: GlobalVars, instrument?: InstrumentConfig): DividendCurrency {
  const { isDefault, value } = globals.generalSettings.currency;
  const own = instrument?.currencycode ?? '';
  const code = isDefault ? own : value;
  return {
    code,
    name: getPhrase(globals, code, 'CurrencyCode') || code,
    decimalDigits: decimalDigitsOf(globals.configData?.common?.currencies, code),
    isConverted: code !== own,
  };
}

/** The amount per share: adjusted for later splits, or as it was paid if the company's settings say so */
export function dividendAmount(
  globals: GlobalVars,
  { Dividend, DividendUnAdj }: Partial<DividendRecord> = {},
): number {
  const { usedividendunadj } = section<{ usedividendunadj?: boolean }>(globals, 'dividend') ?? {};
  return knownNumber(usedividendunadj ? DividendUnAdj : Dividend);
}

const MAX_DECIMALS = 4;
/** Significant digits of a converted amount: 2.47 yen, although prices in yen have no decimals */
const SIGNIFICANT_DIGITS = 3;

/**
 * Decimals of a dividend: as many as the amount has, at most four and at least those of its currency. A
 * converted amount has endless decimals, so it gets three significant digits.
 */
export function dividendDigits(amount: number, { decimalDigits, isConverted }: DividendCurrency): number {
  if (isConverted && Math.abs(amount) >= 1)
    return Math.max(decimalDigits, SIGNIFICANT_DIGITS - Math.trunc(Math.abs(amount)).toString().length);
  const decimals = amount.toFixed(MAX_DECIMALS).replace(/0+$/, '').split('.')[1]?.length ?? 0;
  return Math.max(decimals, decimalDigits);
}
