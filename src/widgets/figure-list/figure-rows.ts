import type { GlobalVars } from '../../common/global-vars';
import { MISSING, formatChange, toneOf, type ChangeForm } from '../../common/helper/changes';
import { currencyRate, knownNumber, numberStyle } from '../../common/helper/numbers';
import { getPhrase } from '../../common/helper/phrases';
import type { ShownCurrency } from '../../common/helper/shown-currency';
import type { Unit } from '../../common/records';
import type { Figure } from './figure-list';

interface RowOptions {
  /** Style class of the row; by default the phrase's key in lower case */
  id?: string;
  /** Section of the language files with its phrase, if it isn't the list's */
  section?: string;
}

type NumberOptions = RowOptions & ChangeForm;

/** `suffix` is added to the phrase's key, since labels name the unit: "MarketCap", "MarketCapBil" */
const UNITS: Record<Unit, { divisor: number; suffix: string }> = {
  billions: { divisor: 1e9, suffix: 'Bil' },
  millions: { divisor: 1e6, suffix: 'Mil' },
  thousands: { divisor: 1e3, suffix: 'Ths' },
};

/**
 * Creates the rows of a figure list, each labelled by a phrase. A missing value reads "–"; a 0 from the
 * service reads "0".
 */
export class FigureRows {
  constructor(
    private readonly globals: GlobalVars,
    /** Section of the language files with the phrases */
    private readonly section: string,
    /** Currency of the amounts */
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

  /** "1,234.50", with the decimals of the currency and converted by the company's `customcurrency` */
  amount(key: string, value: unknown, options?: NumberOptions): Figure {
    const { code = '', decimalDigits: digits } = this.currency ?? {};
    const rate = currencyRate(this.globals.configData?.common?.customcurrency, code);
    return this.number(key, knownNumber(value) * rate, { digits, ...options });
  }

  /** An amount with the name of its currency */
  price(key: string, value: unknown): Figure {
    const figure = this.amount(key, value);
    return { ...figure, unit: figure.value === MISSING ? undefined : this.currency?.name };
  }

  /** A change with sign and colour: "+1.50" */
  change(key: string, value: unknown, options?: NumberOptions): Figure {
    return { ...this.amount(key, value, { plus: true, ...options }), tone: toneOf(value) };
  }

  /** A percentage with the colour of a rise or a fall: "1.50%" */
  percent(key: string, value: unknown, options?: NumberOptions): Figure {
    return { ...this.number(key, value, { unit: '%', bareZero: true, ...options }), tone: toneOf(value) };
  }

  /** A large number in the unit that the company has set and the label names; otherwise whole */
  large(key: string, value: unknown, unit?: Unit, options?: NumberOptions): Figure {
    const { divisor = 1, suffix = '' } = (unit && UNITS[unit]) ?? {};
    const defaults = { id: key.toLowerCase(), digits: suffix ? 2 : 0 };
    return this.number(key + suffix, knownNumber(value) / divisor, { ...defaults, ...options });
  }

  /** The currency of the amounts, with a note if the user has chosen it */
  currencyName(): Figure {
    const mark = this.currency?.isChosen
      ? getPhrase(this.globals, 'CustomCurrencyLabel', this.section)
      : undefined;
    return { ...this.text('Currency', this.currency?.name), mark };
  }
}
