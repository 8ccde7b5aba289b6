import type { GlobalVars } from '../../common/global-vars';
import { currencyRate, knownNumber } from '../../common/helper/numbers';
import type { ShownCurrency } from '../../common/helper/shown-currency';

/** An amount as the company shows its currency; null for one that the service lacks */
export function shownAmount(globals: GlobalVars, value: unknown, { code }: ShownCurrency): number | null {
  const amount = knownNumber(value) * currencyRate(globals.configData?.common?.customcurrency, code);
  return Number.isFinite(amount) ? amount : null;
}
