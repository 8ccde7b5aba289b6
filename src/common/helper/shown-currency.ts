import type { GlobalVars } from '../global-vars';
import type { InstrumentConfig } from '../records';
import { decimalDigitsOf } from './numbers';
import { getPhrase } from './phrases';

/** The currency of an instrument's amounts */
export interface ShownCurrency {
  /** What the service's amounts are in; conversion and decimals go by it */
  code: string;
  /** What the company calls it */
  name: string;
  decimalDigits: number;
  /** The user has chosen it in place of the instrument's own */
  isChosen: boolean;
}

/** The currency that the user chose, else the instrument's own, which amounts that aren't converted always have */
export function shownCurrency(
  globals: GlobalVars,
  instrument?: InstrumentConfig,
  isConverted = true,
): ShownCurrency {
  const { isDefault, value } = globals.generalSettings.currency;
  const { currencies, customcurrency } = globals.configData?.common ?? {};
  const isChosen = isConverted && !isDefault;
  const code = isChosen ? value : (instrument?.currencycode ?? '');
  const shown = customcurrency?.source === code ? customcurrency.destination : code;
  return {
    code,
    name: getPhrase(globals, shown, 'CurrencyCode') || shown,
    decimalDigits: decimalDigitsOf(currencies, code),
    isChosen,
  };
}
