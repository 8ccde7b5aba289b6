import type { ChartPoint, ChartSeries, ChartSettings } from './chart-model';
import { groupStarts } from './groups';

/** Points of a chart grouped into columns: each series has one entry per column */
export interface Columns {
  /** `x` of the first point of each column */
  xs: number[];
  /**
   * For each column 1 if it has a single point, else the largest number of points in one column: a month that
   * has just begun isn't a week
   */
  groupSizes: number[];
  values: (readonly number[] | undefined)[][];
}

export function columnsOf(
  series: readonly ChartSeries[],
  { groupWidth = 15, weekStart }: ChartSettings,
  width: number,
): Columns {
  const all = everyX(series);
  const starts = groupStarts(all, groupWidth ? width / groupWidth : all.length, weekStart);
  const xs = starts.map((start) => all[start]!);
  const groups = series.map((one) => groupsOf(one, xs));
  const sizes = xs.map((_, column) => Math.max(1, ...groups.map((one) => one[column]!.length)));
  const largest = Math.max(1, ...sizes);
  return {
    xs,
    groupSizes: sizes.map((size) => (size > 1 ? largest : 1)),
    values: series.map(({ kind }, at) => groups[at]!.map((group) => valueOf(kind, group))),
  };
}

/** All `x` of a chart. Its series usually have the same ones, but compared instruments may differ. */
function everyX(series: readonly ChartSeries[]): number[] {
  const [first, ...others] = series;
  const xs = (first?.points ?? []).map(([x]) => x);
  const isShared = others.every(
    ({ points }) =>
      points.length === 0 || (points.length === xs.length && points.every(([x], at) => x === xs[at])),
  );
  if (isShared && xs.length > 0) return xs;
  return [...new Set(series.flatMap(({ points }) => points.map(([x]) => x)))].sort((a, b) => a - b);
}

/** The points of a series in each column, without gaps */
function groupsOf({ points }: ChartSeries, xs: number[]): ChartPoint[][] {
  let next = 0;
  return xs.map((_, column) => {
    const end = xs[column + 1] ?? Infinity;
    const group: ChartPoint[] = [];
    for (; next < points.length && points[next]![0] < end; next++) {
      if (points[next]![1] !== null) group.push(points[next]!);
    }
    return group;
  });
}

function valueOf(kind: ChartSeries['kind'], group: ChartPoint[]): readonly number[] | undefined {
  if (group.length < 2) return group[0]?.slice(1) as number[] | undefined;
  if (kind === 'candles') return candleOf(group as Candle[]);
  const sum = group.reduce((total, [, value]) => total + value!, 0);
  return [kind === 'columns' ? sum : sum / group.length];
}

type Candle = readonly [x: number, open: number, close: number, low: number, high: number];

/** Merges candles: first open, last close, lowest low and highest high */
const candleOf = (days: Candle[]): number[] => [
  days[0]![1],
  days.at(-1)![2],
  Math.min(...days.map(([, , , low]) => low)),
  Math.max(...days.map(([, , , , high]) => high)),
];
