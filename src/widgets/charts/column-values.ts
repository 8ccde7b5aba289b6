import type { ChartSeries } from './chart-model';
import type { ColumnLook } from './column-look';
import type { Columns } from './columns';

/** What decides whether a value fits into its column */
export interface ValueRoom {
  look: ColumnLook;
  /** Pixels that a value's column is high */
  heightOf(value: number): number;
  /** Pixels that a text is long in letters of that size */
  lengthOf(text: string, fontSize: number): number;
  /** Of values that stand on the page's ground */
  dark: string;
}

const AROUND = 4;

/** A turned text that stands on its column begins there and runs upwards */
export const onTop = (isTurned: boolean): object => ({
  position: 'top',
  ...(isTurned && { align: 'left', verticalAlign: 'middle' }),
});

/**
 * A value that is longer than its column is high would lose digits: above a single column it is whole, in a pile it is
 * left out. Undefined for one that fits.
 */
export function lowValueLook(
  { labels, format }: ChartSeries,
  { values }: Columns,
  at: number,
  column: number,
  { look, heightOf, lengthOf, dark }: ValueRoom,
): object | undefined {
  const value = values[at]![column]?.[0];
  if (labels?.position !== 'inside' || value === undefined) return undefined;
  const needed = look.isTurned ? lengthOf(format(value), look.fontSize) : look.fontSize;
  if (needed + AROUND <= heightOf(value)) return undefined;
  const isAlone = values.every((one, other) => other === at || !one[column]?.[0]);
  return { label: isAlone ? { ...onTop(look.isTurned), color: dark } : { show: false } };
}
