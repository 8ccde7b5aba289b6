import type { KeyFinancialPoint } from '../../services/key-financial-service';

export interface Bar {
  point: KeyFinancialPoint;
  /** Length in percent of the available width */
  width: number;
  isNegative: boolean;
}

export interface Bars {
  /** The latest first */
  rows: Bar[];
  /** Position of the zero line. "start" is the left, in Arabic the right. */
  zero: 'start' | 'middle' | 'end';
  /** Whether the latest value is at least as high as the one before */
  hasRisen: boolean;
}

/** Bars of a key figure's history. The largest value takes 90% of its side, missing values count as 0. */
export function barsOf(points: readonly KeyFinancialPoint[]): Bars {
  const values = points.map(({ Value }) => Value ?? 0);
  const max = Math.max(0, ...values.map(Math.abs));
  const [hasGains, hasLosses] = [values.some((value) => value > 0), values.some((value) => value < 0)];
  const zero = hasGains && hasLosses ? 'middle' : hasGains ? 'start' : 'end';
  const share = zero === 'middle' ? 0.5 : 1;
  const rows = points.map((point, at) => ({
    point,
    width: max ? Math.max(0, (100 * Math.abs(values[at]!)) / max - 10) * share : 0,
    isNegative: values[at]! < 0,
  }));
  return { rows: rows.reverse(), zero, hasRisen: (values.at(-1) ?? 0) >= (values.at(-2) ?? -Infinity) };
}
