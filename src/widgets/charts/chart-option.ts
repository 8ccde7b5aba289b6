import type { EChartsCoreOption } from 'echarts/core';
import type { ChartPoint, ChartSeries, ChartSettings } from './chart-model';
import { groupStarts, labelPositions } from './groups';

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

interface Text {
  color: string;
  fontFamily: string;
  fontSize: number;
}

/** Colours and type of the page that the chart stands on */
export interface Look extends Text {
  line: string;
}

/** Everything about the drawing, in the chart library's own words */
export function chartOption(
  series: readonly ChartSeries[],
  settings: ChartSettings,
  columns: Columns,
  width: number,
  { line: lineColor, ...text }: Look,
): EChartsCoreOption {
  const { xLabel, yLabels, ySide = 'right', line, behindLabels } = settings;
  const otherSide = ySide === 'right' ? 'left' : 'right';
  const hasColumns = series.some(({ kind }) => kind === 'columns' || kind === 'candles');
  const front = series.find(({ isBehind }) => !isBehind);
  const behind = series.find(({ isBehind }) => isBehind);
  const ends = rangeOf(series, columns, false);
  const [, most] = rangeOf(series, columns, true);

  return {
    animation: false,
    grid: {
      top: series.some(({ labels }) => labels?.position === 'top') ? 20 : 8,
      bottom: xLabel ? 24 : 0,
      [ySide]: yLabels && front ? gutterOf(ends.map(front.format)) : 0,
      [otherSide]: behindLabels && behind ? gutterOf([behind.format(most)]) : 0,
      // The library would draw all labels once only to find the room for them
      outerBoundsMode: 'none',
    },
    xAxis: {
      ...xAxis(settings, columns.xs, width, text),
      boundaryGap: hasColumns,
      splitLine: { show: !!settings.xLines, lineStyle: { color: lineColor } },
    },
    yAxis: [
      {
        ...frontAxis(settings, ends, text, front, !!behind),
        position: ySide,
        splitLine: { show: !!settings.yLines, lineStyle: { color: lineColor } },
      },
      { ...behindAxis(most, text, behindLabels ? behind : undefined), position: otherSide },
    ],
    series: series.map((one, at) => ({
      ...drawnAs(one, text),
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

const BARE = { axisLine: { show: false }, axisTick: { show: false } };

/** Columns in a row rather than a scale of time: nights and weekends leave no gaps */
function xAxis(settings: ChartSettings, xs: number[], width: number, text: Text) {
  const { xLabel, xLabelWidth = 64, labelsEveryPoint, weekStart } = settings;
  const labelled = labelsEveryPoint
    ? xs.map((_, at) => at)
    : labelPositions(xs, Math.floor(width / xLabelWidth), weekStart);
  const before = (at: number) => xs[labelled[labelled.indexOf(at) - 1] ?? -1];
  return {
    ...BARE,
    type: 'category',
    data: xs,
    axisLabel: {
      ...text,
      show: !!xLabel,
      interval: (at: number) => labelled.includes(at),
      // At the edges there is room on one side only
      ...(!labelsEveryPoint && { alignMinLabel: 'left', alignMaxLabel: 'right' }),
      formatter: (_: string, at: number) => xLabel?.(xs[at]!, before(at)) ?? '',
    },
  };
}

function frontAxis(
  { min, max, yLabels }: ChartSettings,
  [low, high]: Ends,
  text: Text,
  front?: ChartSeries,
  hasBehind = false,
) {
  // Room at the ground for what stands behind
  const ground = hasBehind ? low - (high - low || high || 1) * 0.4 : undefined;
  return {
    ...BARE,
    type: 'value',
    // Prices fill the height; columns stand on zero
    scale: front?.kind !== 'columns',
    min: min ?? ground,
    max: max ?? undefined,
    splitNumber: 4,
    axisLabel: {
      ...text,
      show: !!yLabels,
      showMinLabel: !hasBehind,
      customValues: yLabels === 'ends' ? [min ?? low, max ?? high] : undefined,
      formatter: (value: number) => (hasBehind && value < low ? '' : (front?.format(value) ?? '')),
    },
  };
}

/** What stands behind takes the lowest quarter */
const behindAxis = (most: number, text: Text, labelled?: ChartSeries) => ({
  ...BARE,
  type: 'value',
  min: 0,
  max: most * 4 || 1,
  splitLine: { show: false },
  axisLabel: { ...text, show: !!labelled, customValues: [0, most], formatter: labelled?.format },
});

type Ends = [low: number, high: number];

/** The lowest and the highest value of what stands in front, or behind */
function rangeOf(series: readonly ChartSeries[], { values }: Columns, isBehind: boolean): Ends {
  const known = values.flatMap((one, at) =>
    !!series[at]!.isBehind === isBehind ? one.flatMap((value) => value ?? []) : [],
  );
  return known.length ? [Math.min(...known), Math.max(...known)] : [0, 0];
}

/** Room for the longest of some labels, digits being as wide as each other */
const gutterOf = (labels: string[]): number => Math.max(...labels.map((label) => label.length)) * 7 + 10;

/** Rising or falling, a candle has one colour */
const itemStyle = (color: string) => ({ color, color0: color, borderColor: color, borderColor0: color });

const levelLine = ({ value, label, color }: NonNullable<ChartSettings['line']>, text: Text) => ({
  silent: true,
  symbol: 'none',
  lineStyle: { color, type: 'dotted', width: 1 },
  label: { ...text, color, position: 'insideStartTop', formatter: label },
  data: [{ yAxis: value }],
});

function drawnAs(series: ChartSeries, text: Text): object {
  const { kind, color, lineColor = color, fill = 0.5, isStacked, labels, format } = series;
  if (kind === 'candles') return { type: 'candlestick', itemStyle: itemStyle(color) };
  if (kind === 'columns')
    return {
      type: 'bar',
      itemStyle: { color },
      barCategoryGap: '25%',
      stack: isStacked ? 'all' : undefined,
      label: labels && {
        ...text,
        ...labels,
        show: true,
        formatter: ({ value }: { value: unknown }) => (typeof value === 'number' ? format(value) : ''),
      },
    };
  return {
    type: 'line',
    symbol: 'none',
    connectNulls: true,
    lineStyle: { color: lineColor, width: 2 },
    areaStyle: kind === 'area' ? areaStyle(color, fill) : undefined,
  };
}

const areaStyle = (color: string, fill: number | 'fade') =>
  fill === 'fade'
    ? {
        origin: 'start',
        color: {
          type: 'linear',
          x: 0, y: 0, x2: 0, y2: 1,
          colorStops: [{ offset: 0, color }, { offset: 0.75, color: 'rgba(196, 196, 196, 0)' }],
        },
      } // prettier-ignore
    : { origin: 'start', color, opacity: fill };
