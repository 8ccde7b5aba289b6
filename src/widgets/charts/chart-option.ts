import type { EChartsCoreOption } from 'echarts/core';
import type { ChartPoint, ChartSeries, ChartSettings } from './chart-model';
import { groupStarts, labelPositions } from './groups';

/** Pixels that a label below the chart takes */
const LABEL_WIDTH = 64;

/** A chart's points as they are drawn: each series has one entry per column, several points as one where they are dense */
export interface Columns {
  /** `x` of the first point of each column */
  xs: number[];
  /** The largest number of points in one column */
  groupSize: number;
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
  const sizes = starts.map((start, index) => (starts[index + 1] ?? all.length) - start);
  return { xs, groupSize: Math.max(1, ...sizes), values: series.map((one) => valuesOf(one, xs)) };
}

/** The series of a chart mostly share their times; compared instruments may not */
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

function valuesOf({ kind, points }: ChartSeries, xs: number[]): Columns['values'][number] {
  let next = 0;
  return xs.map((_, column) => {
    const end = xs[column + 1] ?? Infinity;
    const group: ChartPoint[] = [];
    for (; next < points.length && points[next]![0] < end; next++) {
      if (points[next]![1] !== null) group.push(points[next]!);
    }
    if (group.length < 2) return group[0]?.slice(1) as number[] | undefined;
    const sum = group.reduce((total, [, value]) => total + value!, 0);
    return [kind === 'columns' ? sum : sum / group.length];
  });
}

export interface Look {
  muted: string;
  line: string;
  font: string;
}

/** Everything about the drawing, in the chart library's own words */
export function chartOption(
  series: readonly ChartSeries[],
  settings: ChartSettings,
  columns: Columns,
  width: number,
  look: Look,
): EChartsCoreOption {
  const { xLabel, yLabels, ySide = 'right', line } = settings;
  const { xs } = columns;
  const most = Math.floor(width / LABEL_WIDTH);
  const labelled = settings.labelsEveryPoint
    ? xs.map((_, at) => at)
    : labelPositions(xs, most, settings.weekStart);
  const [low, high] = rangeOf(series, columns);
  const text = { color: look.muted, fontFamily: look.font, fontSize: 11 };
  const front = series.find(({ isBehind }) => !isBehind);
  const hasColumns = series.some(({ kind }) => kind === 'columns' || kind === 'candles');
  // Room at the ground for what stands behind
  const ground = series.some(({ isBehind }) => isBehind) ? low - (high - low || high || 1) * 0.4 : undefined;

  return {
    animation: false,
    grid: {
      top: 8,
      bottom: xLabel ? 24 : 0,
      left: 0,
      right: 0,
      [ySide]: yLabels && front ? gutterOf([low, high].map(front.format)) : 0,
      // The library would draw all labels once only to find the room for them
      outerBoundsMode: 'none',
    },
    xAxis: {
      type: 'category',
      data: xs,
      boundaryGap: hasColumns,
      axisLine: { show: false },
      axisTick: { show: false },
      splitLine: {
        show: !!settings.xLines,
        interval: (at: number) => labelled.includes(at),
        lineStyle: { color: look.line },
      },
      axisLabel: {
        ...text,
        show: !!xLabel,
        // Without columns the first and the last point stand at the edges
        alignMinLabel: hasColumns ? undefined : 'left',
        alignMaxLabel: hasColumns ? undefined : 'right',
        interval: (at: number) => labelled.includes(at),
        formatter: (_: string, at: number) => {
          const before = labelled[labelled.indexOf(at) - 1];
          return xLabel?.(xs[at]!, before === undefined ? undefined : xs[before]) ?? '';
        },
      },
    },
    yAxis: [
      {
        type: 'value',
        scale: !hasColumns || front?.kind !== 'columns',
        min: settings.min ?? ground,
        max: settings.max ?? undefined,
        position: ySide,
        splitNumber: 4,
        splitLine: { show: !!settings.yLines, lineStyle: { color: look.line } },
        axisLine: { show: false },
        axisTick: { show: false },
        axisLabel: {
          ...text,
          show: !!yLabels,
          showMinLabel: ground === undefined,
          customValues: yLabels === 'ends' ? [settings.min ?? low, settings.max ?? high] : undefined,
          formatter: (value: number) =>
            ground !== undefined && value < low ? '' : (front?.format(value) ?? ''),
        },
      },
      { type: 'value', show: false, min: 0, max: ({ max }: { max: number }) => max * 4 || 1 },
    ],
    series: series.map((one, at) => ({
      ...drawnAs(one),
      yAxisIndex: one.isBehind ? 1 : 0,
      z: one.isBehind ? 2 : 1,
      silent: true,
      data: columns.values[at]!.map((value, column) => ({
        value: value === undefined ? '-' : value.length > 1 ? value : value[0],
        ...(one.colors?.[column] && { itemStyle: itemStyle(one.colors[column]) }),
      })),
      ...(one === front && line && { markLine: levelLine(line, text) }),
    })),
  };
}

/** The lowest and the highest value, those that stand behind left out */
function rangeOf(series: readonly ChartSeries[], { values }: Columns): [low: number, high: number] {
  const known = values.flatMap((one, at) =>
    series[at]!.isBehind ? [] : one.flatMap((value) => value ?? []),
  );
  return known.length ? [Math.min(...known), Math.max(...known)] : [0, 0];
}

/** Room for the longest of some labels, digits being as wide as each other */
const gutterOf = (labels: string[]): number => Math.max(...labels.map((label) => label.length)) * 7 + 10;

/** Rising or falling, a candle has one colour */
const itemStyle = (color: string) => ({ color, color0: color, borderColor: color, borderColor0: color });

const levelLine = ({ value, label, color }: NonNullable<ChartSettings['line']>, text: object) => ({
  silent: true,
  symbol: 'none',
  lineStyle: { color, type: 'dotted', width: 1 },
  label: { ...text, color, position: 'insideStartTop', formatter: label },
  data: [{ yAxis: value }],
});

function drawnAs({ kind, color, lineColor, fill = 0.5, isStacked, labels, format }: ChartSeries): object {
  if (kind === 'candles') return { type: 'candlestick', itemStyle: itemStyle(color) };
  if (kind === 'columns')
    return {
      type: 'bar',
      itemStyle: { color },
      barCategoryGap: '25%',
      stack: isStacked ? 'all' : undefined,
      label: labels && {
        show: true,
        ...labels,
        formatter: ({ value }: { value: unknown }) => (typeof value === 'number' ? format(value) : ''),
      },
    };
  return {
    type: 'line',
    symbol: 'none',
    color,
    connectNulls: true,
    lineStyle: { color: lineColor ?? color, width: 2 },
    areaStyle:
      kind === 'area'
        ? { color: areaColor(color, fill), opacity: fill === 'fade' ? 1 : fill, origin: 'start' }
        : undefined,
  };
}

const areaColor = (color: string, fill: number | 'fade') =>
  fill === 'fade'
    ? {
        type: 'linear',
        x: 0, y: 0, x2: 0, y2: 1,
        colorStops: [{ offset: 0, color }, { offset: 0.75, color: 'rgba(196, 196, 196, 0)' }],
      } // prettier-ignore
    : color;
