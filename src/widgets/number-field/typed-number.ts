import { toWesternDigits, type NumberStyle } from '../../common/helper/numbers';
import {
  bare,
  group,
  plainNumber,
  regroup,
  type Deletion,
  type NumberRules,
  type TypedText,
} from './grouped-number';

/** What a field shows, and the plain number that it means: "1234.5", or nothing */
export interface ShownNumber extends TypedText {
  value: string;
}

/**
 * A number while it is typed, in the separators of any language. "1.5" and "1.234" begin alike: only the digits behind a
 * separator tell decimals from thousands. Until then it stays on screen as it was typed.
 */
export class TypedNumber {
  /** `keys` are what was typed, without the separators that the field adds */
  constructor(private keys = '') {}

  /** `isWhole`: all of the text is new, pasted for example */
  change(
    before: string,
    now: TypedText,
    rules: NumberRules,
    { deletion, isWhole }: { deletion: Deletion; isWhole?: boolean },
  ): ShownNumber {
    const keys = isWhole ? cleaned(now.text, rules.style) : this.keysAfter(before, now, rules);
    if (keys !== undefined) return this.show(keys, rules) ?? this.show(this.keys, rules)!;
    const { text, cursor } = this.edit(before, now, rules, deletion);
    return { ...this.show(bare(text, rules.style), rules)!, cursor };
  }

  /** Undefined for a change in the middle of the text */
  private keysAfter(before: string, now: TypedText, rules: NumberRules): string | undefined {
    const { whole, fraction } = readNumber(this.keys, rules)!;
    if (now.cursor < now.text.length) return undefined;
    if (now.text === before.slice(0, -1)) {
      // Decimals that have no room in the field go with the last one that has
      const hidden = Math.max(0, (fraction?.length ?? 0) - rules.decimals);
      return this.keys.slice(0, -1 - hidden);
    }
    if (!now.text.startsWith(before)) return undefined;
    const added = cleaned(now.text.slice(before.length), rules.style);
    if (!rules.decimals) return this.keys + added.replace(/[.,]/g, '');
    // One digit more than in "1.234" groups the number anew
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

  /** An open separator stays the decimal sign, and so does one that is put before the last digits */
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

/** Arabic keyboards have separators of their own */
const cleaned = (text: string, { decimal }: NumberStyle): string =>
  toWesternDigits(text)
    .replace(/[\s٬'’]/g, '')
    .replaceAll('٫', decimal)
    .replaceAll('،', ',');

interface Reading {
  whole: string;
  fraction?: string;
  /** A decimal sign that becomes one of thousands when three digits follow */
  open?: string;
}

/** Undefined for a text that is no number */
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
  // The user's own decimal sign, typed twice, parts thousands
  const open = last === style.decimal ? style.thousand : last;
  return { whole: first + groups.join(''), fraction, ...(isOpen && { open }) };
}
