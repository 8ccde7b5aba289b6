import { toWesternDigits, type NumberStyle } from '../../common/helper/numbers';
import {
  ungrouped,
  group,
  plainNumber,
  regroup,
  type Deletion,
  type NumberRules,
  type TypedText,
} from './grouped-number';

/** The text of a field with its value as a plain number: "1234.5", or "" */
export interface ShownNumber extends TypedText {
  value: string;
}

/**
 * A number while the user types it, with the separators of any language. After "1." it is open whether
 * decimals follow ("1.5") or thousands ("1.234"). Until that is clear, the separator stays on screen as
 * typed.
 */
export class TypedNumber {
  /** `keys` are the typed characters, without the separators that the field has added */
  constructor(private keys = '') {}

  /** `isWhole`: the whole text was replaced, for example by pasting */
  change(
    before: string,
    typed: TypedText,
    rules: NumberRules,
    { deletion, isWhole }: { deletion: Deletion; isWhole?: boolean },
  ): ShownNumber {
    const now = { ...typed, text: inNormalWidth(typed.text) };
    const keys = isWhole ? cleaned(now.text, rules.style) : this.keysAfter(before, now, rules);
    if (keys !== undefined) return this.show(keys, rules) ?? this.show(this.keys, rules)!;
    const { text, cursor } = this.edit(before, now, rules, deletion);
    return { ...this.show(ungrouped(text, rules.style), rules)!, cursor };
  }

  /** The typed characters after an edit at the end of the text; undefined for an edit in the middle */
  private keysAfter(before: string, now: TypedText, rules: NumberRules): string | undefined {
    const { whole, fraction } = readNumber(this.keys, rules)!;
    if (now.cursor < now.text.length) return undefined;
    if (now.text === before.slice(0, -1)) {
      // Decimals beyond the maximum aren't visible: delete them with the last visible one
      const hidden = Math.max(0, (fraction?.length ?? 0) - rules.decimals);
      return this.keys.slice(0, -1 - hidden);
    }
    if (!now.text.startsWith(before)) return undefined;
    const added = cleaned(now.text.slice(before.length), rules.style);
    if (!rules.decimals) return this.keys + added.replace(/[.,]/g, '');
    // A further digit after "1.234" groups the number again: "12.345"
    return (fraction === undefined && /^\d/.test(added) ? whole : this.keys) + added;
  }

  private show(keys: string, rules: NumberRules): ShownNumber | undefined {
    const { decimal } = rules.style;
    const reading = readNumber(keys, rules);
    if (!reading) return undefined;
    const { whole, fraction, open } = reading;
    const number = whole + (fraction === undefined ? '' : decimal + fraction.slice(0, rules.decimals));
    const text = group(number, rules)?.text;
    if (text === undefined || text.length > rules.maxLength) return undefined;
    this.keys = keys.replace(/^0+(?=\d)/, '');
    return {
      text: open ? text.replace(decimal, open) : text,
      cursor: text.length,
      value: plainNumber(text, rules.style) ?? '',
    };
  }

  /** In the middle, an undecided separator or one before the last digits becomes the decimal sign */
  private edit(before: string, now: TypedText, rules: NumberRules, deletion: Deletion): TypedText {
    const { decimal } = rules.style;
    const withDecimal = (text: string, at: number) =>
      /[.,]/.test(text[at] ?? '') ? text.slice(0, at) + decimal + text.slice(at + 1) : text;
    const { open } = readNumber(this.keys, rules)!;
    const [former, grown] = [open ? before.lastIndexOf(open) : -1, now.text.length - before.length];
    let text = withDecimal(now.text, now.cursor <= former + grown ? former + grown : former);
    const isShort = new RegExp(`^\\d{0,${rules.decimals}}$`).test(toWesternDigits(text.slice(now.cursor)));
    if (grown > 0 && isShort) text = withDecimal(text, now.cursor - 1);
    return regroup(withDecimal(before, former), { ...now, text }, rules, deletion);
  }
}

/** Replaces the wide digits and separators of East Asian keyboards: "１２．５" */
const inNormalWidth = (text: string): string =>
  text
    .replace(/[０-９．，]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0))
    .replaceAll('。', '.');

/** Replaces digits and separators of Arabic keyboards, and removes blanks and apostrophes */
const cleaned = (text: string, { decimal }: NumberStyle): string =>
  toWesternDigits(text)
    .replace(/[\s٬'’]/g, '')
    .replaceAll('٫', decimal)
    .replaceAll('،', ',');

interface Reading {
  whole: string;
  fraction?: string;
  /** The undecided separator: a decimal sign that becomes a group separator when three digits follow */
  open?: string;
}

/** Undefined if the text isn't a number */
function readNumber(text: string, { style, decimals }: NumberRules): Reading | undefined {
  if (!/^[\d.,]*$/.test(text)) return undefined;
  const [first = '', ...groups] = text.split(/[.,]/);
  const signs = text.replace(/\d/g, '');
  const last = signs.at(-1);
  if (!last) return { whole: text };

  const isOwn = signs === style.decimal && decimals > 0;
  const isDecimal = isOwn || !/^[1-9]\d{0,2}$/.test(first) || new Set(signs).size > 1;
  const fraction = isDecimal || groups.at(-1)!.length !== 3 ? groups.pop() : undefined;
  if (groups.some(({ length }) => length !== 3) || (groups.length > 0 && first.length > 3)) return undefined;
  const isOpen = !isDecimal && fraction !== undefined && fraction.length < 3;
  // Typed twice, the user's own decimal sign is a group separator
  const open = last === style.decimal ? style.thousand : last;
  return { whole: first + groups.join(''), fraction, ...(isOpen && { open }) };
}
