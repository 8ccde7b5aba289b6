import { toWesternDigits, type NumberStyle } from '../../common/helper/numbers';
import { regroup, type Deletion, type NumberRules, type TypedText } from './grouped-number';

/**
 * What is typed into a field for numbers, in separators of any language. "1.5" and "1.234" begin alike: only the digits
 * behind a separator tell whether it parts decimals or thousands. The keys are kept until then.
 */
export class TypedNumber {
  private keys?: string;

  /** `isWhole`: all of the text is new, pasted for example */
  change(
    before: string,
    now: TypedText,
    rules: NumberRules,
    { deletion, isWhole }: { deletion: Deletion; isWhole?: boolean },
  ): TypedText {
    const former = this.keys;
    this.keys = undefined;
    const isAppended = rules.decimals > 0 && now.text.startsWith(before);
    const keys = isWhole ? now.text : isAppended ? (former ?? before) + now.text.slice(before.length) : '';
    if (!keys || now.cursor < now.text.length) return regroup(before, now, rules, deletion);

    const number = inOwnSeparators(keys, rules.style);
    const after = number
      ? regroup(before, { text: number.text, cursor: number.text.length }, rules, 'none')
      : { text: before, cursor: before.length };
    // Of "1.234,56" English refuses the 4 until the comma shows that it belongs to thousands
    const isTaken = !!number && (after.text !== before || /\d$/.test(number.text));
    this.keys = !isTaken ? former : number.hasDecimals ? keys : undefined;
    return after;
  }
}

/**
 * A separator is the decimal sign unless three digits follow; so is one that differs from those before it. Undefined
 * for what is no number.
 */
function inOwnSeparators(
  keys: string,
  { decimal }: NumberStyle,
): { text: string; hasDecimals: boolean } | undefined {
  const text = toWesternDigits(keys)
    .replace(/[\s٬'’]/g, '')
    .replaceAll('٫', decimal);
  const [last, ...others] = (text.match(/[.,]/g) ?? []).reverse();
  const at = last ? text.lastIndexOf(last) : text.length;
  const isLone = !!last && !others.includes(last) && (others.length > 0 || last === decimal);
  const hasDecimals = !!last && (text.length - at <= 3 || isLone);
  const whole = text.slice(0, hasDecimals ? at : at + 4);
  if (!/^\d*([.,]\d{3})*$/.test(whole)) return undefined;
  const digits = text.slice(0, at).replace(/[.,]/g, '');
  return { text: digits + (hasDecimals ? decimal : '') + text.slice(at + 1), hasDecimals };
}
