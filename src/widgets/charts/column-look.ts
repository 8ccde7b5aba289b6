import type { ChartSeries } from './chart-model';
import type { Columns } from './columns';

/** How columns stand that have their values written on them */
export interface ColumnLook {
  /** Between two columns: pixels, or a share of the room that each has */
  gap: number | string;
  /** Of the values, and of the labels below */
  fontSize: number;
  xSize: number;
  /** The values are wider than their columns and read from below */
  isTurned: boolean;
}

const FEW = 6;
const NARROW_GAP = 5;
/** Width of a digit, in sizes of its font */
const DIGIT = 0.58;

/** Few columns have room around them, many stand close together and have smaller texts */
export function columnLook(
  series: readonly ChartSeries[],
  { xs, values }: Columns,
  width: number,
  fontSize: number,
): ColumnLook | undefined {
  if (!series.some(({ labels }) => labels)) return undefined;
  const isFew = xs.length <= FEW;
  const room = width / xs.length;
  const size = isFew ? (fontSize * 13) / 11 : fontSize;
  const longest = Math.max(
    0,
    ...series.flatMap(({ format }, at) => values[at]!.map((value) => (value ? format(value[0]!).length : 0))),
  );
  return {
    gap: isFew ? '33%' : NARROW_GAP,
    fontSize: size,
    xSize: isFew ? size : (fontSize * 10) / 11,
    isTurned: longest * DIGIT * size > (isFew ? (room * 2) / 3 : room - NARROW_GAP),
  };
}
