import type { TickerRow } from '../records';
import { formatNumber, knownNumber, type NumberStyle } from './numbers';

/** Shown for a figure that hasn't loaded, or that the service left out */
export const MISSING = '–';

/** The format of a change: "+1.25", "(1.25%)", "5 %" */
export interface ChangeForm {
  /** Decimals, 2 when not given */
  digits?: number;
  /** Puts "+" before a rise; "from-zero" puts it before 0 too */
  plus?: boolean | 'from-zero';
  /** Text after the number: "%", " %", " AED" */
  unit?: string;
  /** Leaves out the unit after 0 */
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

/** Style classes for a rise and for a fall */
const TONES = {
  full: ['possitive-text icon-plus', 'negative-text icon-minus'],
  color: ['possitive-text', 'negative-text'],
  arrow: ['icon-plus', 'icon-minus'],
  background: ['possitive-bg', 'negative-bg'],
  pill: ['possitive-text possitive-soft', 'negative-text negative-soft'],
} as const;

/**
 * The style classes for colour and arrow of a change, or one of the two; "" when the change is 0 or missing
 */
export function toneOf(change: unknown, part: keyof typeof TONES = 'full'): string {
  const number = knownNumber(change);
  const [risen, fallen] = TONES[part];
  return number > 0 ? risen : number < 0 ? fallen : '';
}

/** The change of a price since the previous close; NaN when it is unknown */
export interface DayChange {
  previous: number;
  change: number;
  /** In percent */
  percent: number;
}

/**
 * A previous close of 0 means a newly listed share, whose change is 0. `derivesZero` calculates the close
 * from the change instead.
 */
export function dayChange(row: Partial<TickerRow>, derivesZero = false): DayChange {
  const previous = previousClose(row, derivesZero);
  if (previous === 0) return { previous, change: 0, percent: 0 };
  const change = knownNumber(row.Last) - previous;
  return { previous, change, percent: (change / previous) * 100 };
}

/** The previous close, calculated from the change when the service leaves it out */
function previousClose({ Last, PrevClose, Change }: Partial<TickerRow>, derivesZero: boolean): number {
  const known = knownNumber(PrevClose);
  // Without a change, 0 means a newly listed share here too
  const isKept = known !== 0 || !derivesZero || knownNumber(Change) === 0;
  if (Number.isFinite(known) && isKept) return known;
  // Rounds off the floating-point error of the subtraction: 11.520000000000001
  return Number((knownNumber(Last) - knownNumber(Change)).toPrecision(12));
}
