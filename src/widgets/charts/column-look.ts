import type { ChartSeries } from './chart-model';
import type { Columns } from './columns';

/** Layout of columns with labels */
export interface ColumnLook {
  /** Gap between two columns: pixels, or a percentage of the room for a column */
  gap: number | string;
  /** Font sizes of the values and of the labels below */
  fontSize: number;
  xSize: number;
  /** Whether values are rotated, because they are wider than their columns */
  isTurned: boolean;
}

const FEW = 6;
const FEW_GAP = '33%';
const NARROW_GAP = 5;
/** Maximum width of a column in pixels */
export const WIDEST = 56;
/** Width of a digit in em */
const DIGIT = 0.58;
/** Characters of the longest label below: "2026*" */
const YEAR = 5;

/** What a percent sign needs more than a digit, in digits. Without it yields would touch their columns' edges. */
const PERCENT = 0.7;

/** Length of the longest text, in digits */
const longestOf = (texts: string[]): number =>
  Math.max(0, ...texts.map((text) => text.length + (text.endsWith('%') ? PERCENT : 0)));

/** Width in rem that a chart needs to show all values side by side in the smaller font */
export const widthOfLabels = ({ points, format }: Pick<ChartSeries, 'points' | 'format'>): number =>
  points.length *
  (Math.max(YEAR, longestOf(points.map(([, value]) => format(value ?? 0)))) * DIGIT * 0.6875 + 0.3);

/** Few columns get wide gaps, many columns get narrow gaps and smaller text */
export function columnLook(
  series: readonly ChartSeries[],
  { xs, values }: Columns,
  width: number,
  fontSize: number,
): ColumnLook | undefined {
  if (!series.some(({ labels }) => labels)) return undefined;
  const isFew = xs.length <= FEW;
  const room = width / xs.length;
  const longest = longestOf(
    series.flatMap(({ format }, at) => values[at]!.flatMap((value) => (value ? format(value[0]!) : []))),
  );
  if (series.some(({ labels }) => labels?.areLevel)) {
    const larger = (fontSize * 12) / 11;
    const size = Math.max(longest, YEAR) * DIGIT * larger + NARROW_GAP <= room ? larger : fontSize;
    return { gap: FEW_GAP, fontSize: size, xSize: size, isTurned: false };
  }
  const size = isFew ? (fontSize * 13) / 11 : fontSize;
  // A value above its column may be wider than the column
  const isAbove = series.some(({ labels }) => labels?.position === 'top');
  const most = isAbove ? room - NARROW_GAP : Math.min(WIDEST, isFew ? (room * 2) / 3 : room - NARROW_GAP);
  return {
    gap: isFew ? FEW_GAP : NARROW_GAP,
    fontSize: size,
    xSize: isFew ? size : (fontSize * 10) / 11,
    isTurned: longest * DIGIT * size > most,
  };
}
