import type { GlobalVars } from '../global-vars';
import type { InstrumentConfig } from '../records';
import { currencyRate, decimalDigitsOf, knownNumber } from './numbers';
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

type Settings = Pick<GlobalVars, 'configData'>;

/** The code that the company shows for a currency; a share may lack one */
export function shownCode({ configData }: Settings, code = ''): string {
  const custom = configData?.common?.customcurrency;
  return custom?.source === code ? custom.destination : code;
}

/** An amount in the currency `code` as the company shows it; NaN for a missing one */
export const shownAmount = ({ configData }: Settings, value: unknown, code: string): number =>
  knownNumber(value) * currencyRate(configData?.common?.customcurrency, code);

export const currencyName = (globals: GlobalVars, code: string): string =>
  getPhrase(globals, code, 'CurrencyCode') || code;

export const decimalDigits = ({ configData }: Settings, code: string): number =>
  decimalDigitsOf(configData?.common?.currencies, code);

/** The currency that the user chose, else the instrument's own, which amounts that aren't converted always have */
export function shownCurrency(
  globals: GlobalVars,
  instrument?: InstrumentConfig,
  isConverted = true,
): ShownCurrency {
  const { isDefault, value } = globals.generalSettings.currency;
  const isChosen = isConverted && !isDefault;
  const code = isChosen ? value : (instrument?.currencycode ?? '');
  return {
    code,
    name: currencyName(globals, shownCode(globals, code)),
    decimalDigits: decimalDigits(globals, code),
    isChosen,
  };
}
