import type { GlobalVars } from '../../common/global-vars';
import { MISSING, formatChange, toneOf, type ChangeForm } from '../../common/helper/changes';
import { currencyRate, knownNumber, numberStyle } from '../../common/helper/numbers';
import { getPhrase } from '../../common/helper/phrases';
import type { ShownCurrency } from '../../common/helper/shown-currency';
import type { Unit } from '../../common/records';
import type { Figure } from './figure-list';

/** What tells a row from the others of its list */
interface RowOptions {
  /** The row's style class; its phrase in lower case when not given */
  id?: string;
  /** Where its phrase stands, if not in the list's section */
  section?: string;
}

type NumberOptions = RowOptions & ChangeForm;

/** Phrases have a form for each unit: "MarketCap", "MarketCapBil" */
const UNITS: Record<Unit, { divisor: number; suffix: string }> = {
  billions: { divisor: 1e9, suffix: 'Bil' },
  millions: { divisor: 1e6, suffix: 'Mil' },
  thousands: { divisor: 1e3, suffix: 'Ths' },
};

/**
 * Makes the rows of a list of figures, each named by a phrase. What hasn't arrived, or what the service has left out,
 * reads "–"; a 0 that it has sent is 0.
 */
export class FigureRows {
  constructor(
    private readonly globals: GlobalVars,
    /** Where the phrases stand */
    private readonly section: string,
    /** What the amounts are in */
    private readonly currency?: ShownCurrency,
  ) {}

  text(key: string, value?: string | null, options: RowOptions = {}): Figure {
    const { id = key.toLowerCase(), section = this.section } = options;
    return { id, label: getPhrase(this.globals, key, section), value: value || MISSING };
  }

  number(key: string, value: unknown, options: NumberOptions = {}): Figure {
    const text = formatChange(value, numberStyle(this.globals), options);
    return { ...this.text(key, text, options), isNumber: true };
  }

  /** "1,234.50", with the decimals of the currency and as the company shows it */
  amount(key: string, value: unknown, options?: NumberOptions): Figure {
    const { code = '', decimalDigits: digits } = this.currency ?? {};
    const rate = currencyRate(this.globals.configData?.common?.customcurrency, code);
    return this.number(key, knownNumber(value) * rate, { digits, ...options });
  }

  /** An amount that names its currency */
  price(key: string, value: unknown): Figure {
    const figure = this.amount(key, value);
    return { ...figure, unit: figure.value === MISSING ? undefined : this.currency?.name };
  }

  /** "+1.50" for an amount that has risen, in the colour of a rise */
  change(key: string, value: unknown, options?: NumberOptions): Figure {
    return { ...this.amount(key, value, { plus: true, ...options }), tone: toneOf(value) };
  }

  /** "1.50%" in the colour of a rise */
  percent(key: string, value: unknown, options?: NumberOptions): Figure {
    return { ...this.number(key, value, { unit: '%', bareZero: true, ...options }), tone: toneOf(value) };
  }

  /** A large number in the unit that the company has chosen, which its caption names; whole without one */
  large(key: string, value: unknown, unit?: Unit, options?: NumberOptions): Figure {
    const { divisor = 1, suffix = '' } = (unit && UNITS[unit]) ?? {};
    const defaults = { id: key.toLowerCase(), digits: suffix ? 2 : 0 };
    return this.number(key + suffix, knownNumber(value) / divisor, { ...defaults, ...options });
  }

  /** What the amounts are in, marked when it is the user's choice */
  currencyName(): Figure {
    const mark = this.currency?.isChosen
      ? getPhrase(this.globals, 'CustomCurrencyLabel', this.section)
      : undefined;
    return { ...this.text('Currency', this.currency?.name), mark };
  }
}
