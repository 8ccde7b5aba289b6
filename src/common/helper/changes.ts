import type { TickerRow } from '../records';
import { formatNumber, knownNumber, type NumberStyle } from './numbers';

/** Stands for a figure that hasn't arrived, or that the service has left out */
export const MISSING = '–';

/** How a figure reads: "+1.25", "(1.25%)", "5 %" */
export interface ChangeForm {
  /** Decimals, 2 when not given */
  digits?: number;
  /** A "+" before what has risen; "from-zero" puts it before 0 too */
  plus?: boolean | 'from-zero';
  /** What follows the number: "%", " %", " AED" */
  unit?: string;
  /** 0 stands without its unit */
  bareZero?: boolean;
  brackets?: boolean;
}

/** A change as text. Its sign follows the exact value: a small rise that rounds to zero is "+0.00". */
export function formatChange(value: unknown, style: NumberStyle, form: ChangeForm = {}): string {
  const number = knownNumber(value);
  if (!Number.isFinite(number)) return MISSING;
  const hasPlus = form.plus && (number > 0 || (number === 0 && form.plus === 'from-zero'));
  const unit = form.bareZero && number === 0 ? '' : (form.unit ?? '');
  const text = (hasPlus ? '+' : '') + formatNumber(number, style, form.digits) + unit;
  return form.brackets ? `(${text})` : text;
}

/** The style classes of what has risen, and of what has fallen */
const TONES = {
  full: ['possitive-text icon-plus', 'negative-text icon-minus'],
  color: ['possitive-text', 'negative-text'],
  arrow: ['icon-plus', 'icon-minus'],
  background: ['possitive-bg', 'negative-bg'],
  pill: ['possitive-text possitive-soft', 'negative-text negative-soft'],
} as const;

/** Colour and arrow of a change, or one of the two; "" for one of 0 and for a missing one */
export function toneOf(change: unknown, part: keyof typeof TONES = 'full'): string {
  const number = knownNumber(change);
  const [risen, fallen] = TONES[part];
  return number > 0 ? risen : number < 0 ? fallen : '';
}

/** What a price has done since the previous close; NaN where nobody can say */
export interface DayChange {
  previous: number;
  change: number;
  /** In percent */
  percent: number;
}

/** A share that was just listed has a previous close of 0, and hasn't changed */
export function dayChange(row: Partial<TickerRow>, derivesZero = false): DayChange {
  const previous = previousClose(row, derivesZero);
  if (previous === 0) return { previous, change: 0, percent: 0 };
  const change = knownNumber(row.Last) - previous;
  return { previous, change, percent: (change / previous) * 100 };
}

/** Where the service leaves it out, the change tells it */
function previousClose({ Last, PrevClose, Change }: Partial<TickerRow>, derivesZero: boolean): number {
  const known = knownNumber(PrevClose);
  if (Number.isFinite(known) && (known !== 0 || !derivesZero)) return known;
  // Without the tail that the subtraction leaves: 11.520000000000001
  return Number((knownNumber(Last) - knownNumber(Change)).toPrecision(12));
}
