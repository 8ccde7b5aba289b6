import type { GlobalVars } from '../global-vars';
import type { InstrumentConfig } from '../records';
import { currencyRate, decimalDigitsOf, knownNumber } from './numbers';
import { getPhrase } from './phrases';

/** The currency of an instrument's amounts */
export interface ShownCurrency {
  /** Currency code of the service's amounts, used for conversion and decimals */
  code: string;
  /** Name as the company shows it */
  name: string;
  decimalDigits: number;
  /** Whether the user has chosen this currency instead of the instrument's own */
  isChosen: boolean;
}

type Settings = Pick<GlobalVars, 'configData'>;

/** The currency code that is shown, which a company may replace with its own */
export function shownCode({ configData }: Settings, code = ''): string {
  const custom = configData?.common?.customcurrency;
  return custom?.source === code ? custom.destination : code;
}

/** An amount after the company's currency replacement; NaN when it is missing */
export const shownAmount = ({ configData }: Settings, value: unknown, code: string): number =>
  knownNumber(value) * currencyRate(configData?.common?.customcurrency, code);

export const currencyName = (globals: GlobalVars, code: string): string =>
  getPhrase(globals, code, 'CurrencyCode') || code;

export const decimalDigits = ({ configData }: Settings, code: string): number =>
  decimalDigitsOf(configData?.common?.currencies, code);

/**
 * The currency chosen by the user, else the instrument's own. Amounts that aren't converted always have the
 * instrument's own.
 */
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
