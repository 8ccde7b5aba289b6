import { toEasternArabic, toWesternDigits, type NumberStyle } from '../../common/helper/numbers';

export interface NumberRules {
  style: NumberStyle;
  /** Maximum number of decimals */
  decimals: number;
  /** Maximum number of characters, including separators */
  maxLength: number;
}

export interface TypedText {
  text: string;
  cursor: number;
}

/** Direction of a deletion. On-screen keyboards with text composition don't report deletions. */
export type Deletion = 'backwards' | 'forwards' | 'none';

/**
 * The text and cursor of a field after an edit, with the digits grouped again. An edit that gives no valid
 * number is undone. It compares the texts before and after, since on-screen keyboards don't report keys.
 */
export function regroup(
  before: string,
  now: TypedText,
  rules: NumberRules,
  deletion: Deletion = 'backwards',
): TypedText {
  const { style, maxLength } = rules;
  let number = ungrouped(now.text, style);
  let at = ungrouped(now.text.slice(0, now.cursor), style).length;
  if (deletion !== 'none' && now.text.length < before.length && number === ungrouped(before, style)) {
    // Only a separator was deleted, which grouping would add again: delete the digit beside it instead
    if (deletion === 'backwards') at = Math.max(0, at - 1);
    number = number.slice(0, at) + number.slice(at + 1);
  }
  const grouped = group(number, rules);
  if (grouped === undefined || grouped.text.length > maxLength) {
    return { text: before, cursor: Math.max(0, now.cursor - Math.max(0, now.text.length - before.length)) };
  }
  return { text: grouped.text, cursor: positionOf(at + grouped.added, grouped.text, style) };
}

/** Parses a text in the user's separators: "1.234,5" gives "1234.5". Undefined if it isn't a number. */
export function plainNumber(text: string, style: NumberStyle): string | undefined {
  const plain = ungrouped(text, style).replace(style.decimal, '.').replace(/\.$/, '');
  return /^\d+(\.\d+)?$/.test(plain) ? plain : undefined;
}

/** Formats "1234.5" in the user's separators: "1.234,5" */
export const numberText = (plain: string, rules: NumberRules): string =>
  group(plain.replace('.', rules.style.decimal), rules)?.text ?? '';

/** Removes grouping. Also understands the separators of Arabic keyboards ("٬" and "٫"). */
export const ungrouped = (text: string, { thousand, decimal }: NumberStyle): string =>
  toWesternDigits(text).replaceAll(thousand, '').replace(/[\s٬]/g, '').replaceAll('٫', decimal);

export function group(number: string, { style, decimals }: NumberRules) {
  const [digits = '', fraction, ...others] = number.split(style.decimal);
  const isNumber = /^\d*$/.test(digits + (fraction ?? ''));
  if (!isNumber || others.length > 0 || (fraction !== undefined && !decimals)) return undefined;
  if ((fraction?.length ?? 0) > decimals) return undefined;
  const whole = digits.replace(/^0+(?=\d)/, '') || (fraction === undefined ? '' : '0');
  const text =
    whole.replace(/\B(?=(\d{3})+$)/g, style.thousand) +
    (fraction === undefined ? '' : style.decimal + fraction);
  return { text: style.easternArabic ? toEasternArabic(text) : text, added: whole.length - digits.length };
}

/** The cursor position after `count` characters, not counting group separators */
function positionOf(count: number, text: string, { thousand }: NumberStyle): number {
  let position = 0;
  for (let seen = 0; seen < count && position < text.length; position++) {
    if (text[position] !== thousand) seen++;
  }
  return position;
}
