import type { ChartSeries } from './chart-model';
import type { ColumnLook } from './column-look';
import type { Columns } from './columns';

/** Measures for deciding whether a value fits into its column */
export interface ValueRoom {
  look: ColumnLook;
  /** Height of a value's column in pixels */
  heightOf(value: number): number;
  /** Width of a text in pixels */
  lengthOf(text: string, fontSize: number): number;
  /** Colour of values outside their column */
  dark: string;
}

const PADDING = 4;

/** Label above a column. Rotated text begins at the column and runs upwards. */
export const onTop = (isTurned: boolean): object => ({
  position: 'top',
  ...(isTurned && { align: 'left', verticalAlign: 'middle' }),
});

/**
 * Label of a value that doesn't fit into its column: it moves above a single column, and is hidden in a
 * stack. Undefined if the value fits.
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
  if (needed + PADDING <= heightOf(value)) return undefined;
  const isAlone = values.every((one, other) => other === at || !one[column]?.[0]);
  return { label: isAlone ? { ...onTop(look.isTurned), color: dark } : { show: false } };
}
