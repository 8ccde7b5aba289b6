import type { GlobalVars } from '../global-vars';
import type { CustomCurrency } from '../records';

export interface NumberStyle {
  decimal: string;
  thousand: string;
  /** Uses the digits U+0660 to U+0669 */
  easternArabic: boolean;
}

type StyleSettings = Pick<GlobalVars, 'generalSettings' | 'isArabic' | 'useEasternArabicNumbers'>;

export const numberStyle = (globals: StyleSettings): NumberStyle => ({
  decimal: globals.generalSettings.separator.decimal ?? ',',
  thousand: globals.generalSettings.separator.thousand ?? '.',
  easternArabic: globals.isArabic && globals.useEasternArabicNumbers,
});

/**
 * A number from the service. A missing number gives NaN, so that every result calculated from it is missing
 * too.
 */
export const knownNumber = (value: unknown): number =>
  typeof value === 'number' ? value : typeof value === 'string' && value.trim() ? Number(value) : NaN;

/** Converts a value to a number; 0 when it isn't one */
export function toNumber(value: unknown): number {
  const number = typeof value === 'number' ? value : Number(value ?? 0);
  return Number.isFinite(number) ? number : 0;
}

/**
 * Formats a number. It rounds the exact binary value, as `toFixed` does: 1.005 is stored slightly smaller and
 * gives 1.00. `Intl.NumberFormat` and Angular's pipe round differently. A small negative number that rounds
 * to zero keeps its sign.
 */
export function formatNumber(
  value: unknown,
  style: NumberStyle,
  digits: unknown = 2,
  parentheses = false,
): string {
  const number = toNumber(value);
  const decimals = Math.min(Math.abs(Math.trunc(Number(digits))), 100);
  const fixed = fixedText(Math.abs(number), Number.isNaN(decimals) ? 2 : decimals);
  const point = fixed.indexOf('.');

  let text = point < 0 ? '' : style.decimal + fixed.slice(point + 1);
  let end = point < 0 ? fixed.length : point;
  for (; end > 3; end -= 3) text = style.thousand + fixed.slice(end - 3, end) + text;
  text = fixed.slice(0, end) + text;

  if (number < 0) text = parentheses ? `(${text})` : `-${text}`;
  return style.easternArabic ? toEasternArabic(text) : text;
}

/** `toFixed` switches to exponents at 10^21 */
const fixedText = (number: number, decimals: number): string =>
  number < 1e21
    ? number.toFixed(decimals)
    : BigInt(number).toString() + (decimals ? `.${'0'.repeat(decimals)}` : '');

const ARABIC_DIGITS = '٠١٢٣٤٥٦٧٨٩';

/**
 * Replaces digits one by one, because every number on screen passes here and a regular expression takes
 * several times as long
 */
export function toEasternArabic(text: string): string {
  let result = '';
  for (let index = 0; index < text.length; index++) {
    const digit = text.charCodeAt(index) - 48;
    result += digit >= 0 && digit <= 9 ? ARABIC_DIGITS[digit]! : text[index]!;
  }
  return result;
}

const LEFT_TO_RIGHT = '\u200e';

/**
 * Eastern Arabic digits for text that runs from left to right, such as a telephone number or "Q3 2026".
 * Without the direction marks, blanks would reverse the order of the digit groups.
 */
export const inEasternArabicOrder = (text: string): string =>
  toEasternArabic(text.replace(/\d+/g, `${LEFT_TO_RIGHT}$&${LEFT_TO_RIGHT}`));

export const toWesternDigits = (text: string): string =>
  text.replace(/[٠-٩]/g, (digit) => String(ARABIC_DIGITS.indexOf(digit)));

export const decimalDigitsOf = (
  currencies: { code: string; decimaldigits: number }[] | undefined,
  code: string,
) => currencies?.find((currency) => currency.code === code)?.decimaldigits ?? 2;

/**
 * The factor for amounts in a currency. A company may replace one currency with another, such as GBP with
 * GBX.
 */
export const currencyRate = (custom: CustomCurrency | undefined, code: string): number =>
  custom && custom.source === code ? toNumber(custom.rate) : 1;

/** Formats a number with the user's settings */
export const numberText = (
  globals: StyleSettings,
  value: unknown,
  digits?: unknown,
  parentheses?: boolean,
): string => formatNumber(value, numberStyle(globals), digits, parentheses);

/** Converts the digits of a text to Eastern Arabic ones if the user's settings ask for them */
export function convertToArabic(globals: StyleSettings, value: string | number): string {
  const text = String(value);
  if (!numberStyle(globals).easternArabic) return text;
  // Text like "Q3 2026" runs from left to right
  return /[a-z]\d+ \d/i.test(text) ? inEasternArabicOrder(text) : toEasternArabic(text);
}
