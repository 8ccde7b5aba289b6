import type { GlobalVars } from '../common/global-vars';
import { decimalDigitsOf, knownNumber } from '../common/helper/numbers';
import { getPhrase } from '../common/helper/phrases';
import type { InstrumentConfig } from '../common/records';
import { section } from '../common/section';
import type { DividendRecord } from '../services/dividend-service';

/** What dividends are in. The service alone converts them, so the company's `customcurrency` doesn't rename them. */
export interface DividendCurrency {
  code: string;
  name: string;
  decimalDigits: number;
  /** Not what was paid */
  isConverted: boolean;
}

/** The user's currency, else the instrument's own */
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

/** What a dividend comes to; as it was paid where the company wants that, else for a share of today */
export function dividendAmount(
  globals: GlobalVars,
  { Dividend, DividendUnAdj }: Partial<DividendRecord> = {},
): number {
  const { usedividendunadj } = section<{ usedividendunadj?: boolean }>(globals, 'dividend') ?? {};
  return knownNumber(usedividendunadj ? DividendUnAdj : Dividend);
}

const MOST = 4;
/** Digits that tell one converted amount from the next: 2.47 yen, where whole ones would do for a price */
const TELLING = 3;

/**
 * Decimals of a dividend: as many as the amount has, up to four, and never fewer than its currency's. A converted one
 * has endless ones, of which no more count than tell it from others.
 */
export function dividendDigits(amount: number, { decimalDigits, isConverted }: DividendCurrency): number {
  if (isConverted && Math.abs(amount) >= 1)
    return Math.max(decimalDigits, TELLING - Math.trunc(Math.abs(amount)).toString().length);
  const decimals = amount.toFixed(MOST).replace(/0+$/, '').split('.')[1]?.length ?? 0;
  return Math.max(decimals, decimalDigits);
}
