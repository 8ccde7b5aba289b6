import { toEasternArabic, toWesternDigits, type NumberStyle } from '../../common/helper/numbers';

export interface NumberRules {
  style: NumberStyle;
  /** How many the user may type */
  decimals: number;
  /** Characters, separators among them */
  maxLength: number;
}

export interface TypedText {
  text: string;
  cursor: number;
}

/** Which way the user deletes; on-screen keyboards that compose don't tell whether they do */
export type Deletion = 'backwards' | 'forwards' | 'none';

/**
 * What a field shows after the user has changed its text: grouped anew, the cursor at its digit. What would not be a
 * number any more changes nothing. It goes by the texts as far as it can, since on-screen keyboards tell no keys.
 */
export function regroup(
  before: string,
  now: TypedText,
  rules: NumberRules,
  deletion: Deletion = 'backwards',
): TypedText {
  const { style, maxLength } = rules;
  let number = bare(now.text, style);
  let at = bare(now.text.slice(0, now.cursor), style).length;
  if (deletion !== 'none' && now.text.length < before.length && number === bare(before, style)) {
    // Only a separator went, which would come back: its neighbour goes in its place
    if (deletion === 'backwards') at = Math.max(0, at - 1);
    number = number.slice(0, at) + number.slice(at + 1);
  }
  const grouped = group(number, rules);
  if (grouped === undefined || grouped.text.length > maxLength) {
    return { text: before, cursor: Math.max(0, now.cursor - Math.max(0, now.text.length - before.length)) };
  }
  return { text: grouped.text, cursor: positionOf(at + grouped.added, grouped.text, style) };
}

/** "1234.5" for "1.234,5"; undefined for what is no number */
export function plainNumber(text: string, style: NumberStyle): string | undefined {
  const plain = bare(text, style).replace(style.decimal, '.').replace(/\.$/, '');
  return /^\d+(\.\d+)?$/.test(plain) ? plain : undefined;
}

/** The text of "1234.5" in the user's separators */
export const numberText = (plain: string, rules: NumberRules): string =>
  group(plain.replace('.', rules.style.decimal), rules)?.text ?? '';

/** Arabic keyboards have separators of their own, which nobody else uses for anything */
export const bare = (text: string, { thousand, decimal }: NumberStyle): string =>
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

/** Behind as many characters as there are, separators of groups not counted */
function positionOf(count: number, text: string, { thousand }: NumberStyle): number {
  let position = 0;
  for (let seen = 0; seen < count && position < text.length; position++) {
    if (text[position] !== thousand) seen++;
  }
  return position;
}
