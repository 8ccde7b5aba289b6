import type { EChartsCoreOption } from 'echarts/core';
import type { ChartSeries, ChartSettings } from './chart-model';
import type { Columns } from './columns';
import { columnLook } from './column-look';
import { lowValueLook } from './column-values';
import { labelPositions, monthPositions } from './groups';
import { roundScale } from './round-scale';
import { DOT, drawnAs, pointLook, type Text } from './series-look';

/** Colours and type of the page that the chart stands on */
export interface Look extends Text {
  line: string;
  strong: string;
  ground: string;
  /** Pixels that a text takes */
  widthOf(text: string): number;
}

/** Everything about the drawing, in the chart library's own words */
export function chartOption(
  series: readonly ChartSeries[],
  settings: ChartSettings,
  columns: Columns,
  { width, height }: { width: number; height: number },
  { line: lineColor, strong, ground, widthOf, ...text }: Look,
): EChartsCoreOption {
  const { xLabel, yLabels, ySide = 'right', line, behindLabels, plotHeight } = settings;
  const otherSide = ySide === 'right' ? 'left' : 'right';
  const hasColumns = series.some(({ kind }) => kind === 'columns' || kind === 'candles');
  const front = series.find(({ isBehind }) => !isBehind);
  const behind = series.find(({ isBehind }) => isBehind);
  const ends = rangeOf(series, columns, false);
  const [, most] = rangeOf(series, columns, true);
  // The scale may end in a number that has a digit more
  const gutterOf = (texts: string[]) => Math.max(...texts.map(widthOf)) + widthOf('0') + 10;
  const dotRoom = series.some(({ hasDot }) => hasDot) ? DOT / 2 + 1 : 0;
  const yFormat = settings.yFormat ?? front?.format ?? String;
  const gutter = yLabels && front ? gutterOf(ends.map(yFormat)) : dotRoom;
  const otherGutter = behindLabels && behind ? gutterOf([behind.format(most)]) : dotRoom;
  const look = columnLook(series, columns, width - gutter, text.fontSize);
  const lengthOf = (one: string, fontSize = text.fontSize) => (widthOf(one) * fontSize) / text.fontSize;
  const labels = xLabels(settings, columns.xs, width - gutter - otherGutter, (one) =>
    lengthOf(one, look?.xSize),
  );
  const lines = Math.max(1, ...[...labels.values()].map((label) => label.split('\n').length));

  const above = series.find(({ labels }) => labels?.position === 'top');
  const top = !above ? 8 : look?.isTurned ? lengthOf(above.format(ends[1]), look.fontSize) + 12 : 20;
  const bottom = xLabel ? 10 + lines * text.fontSize * 1.3 : 0;
  const plot = plotHeight ? plotHeight * height : height - top - bottom;
  // Only columns that carry values need to know how high they will be
  const scale = look && front ? roundScale(ends[1]) : undefined;
  const end = settings.max ?? scale?.end ?? 1;
  const room = look && { look, lengthOf, dark: strong, heightOf: (value: number) => (value / end) * plot };

  return {
    animation: false,
    grid: {
      top,
      ...(plotHeight ? { height: plot } : { bottom }),
      [ySide]: gutter,
      [otherSide]: otherGutter,
      // The library would draw all labels once only to find the room for them
      outerBoundsMode: 'none',
    },
    xAxis: {
      ...xAxis(settings, columns.xs, labels, { ...text, fontSize: look?.xSize ?? text.fontSize }, strong),
      boundaryGap: hasColumns,
      // The library would draw one at both edges too, where no label stands
      splitLine: {
        show: !!settings.xLines,
        showMinLine: false,
        showMaxLine: false,
        lineStyle: { color: lineColor },
      },
    },
    yAxis: [
      {
        ...frontAxis(settings, ends, text, front, !!behind),
        ...(scale && { max: end, interval: scale.step }),
        position: ySide,
        splitLine: { show: !!settings.yLines, lineStyle: { color: lineColor } },
      },
      { ...behindAxis(most, text, behindLabels ? behind : undefined), position: otherSide },
    ],
    series: series.map((one, at) => ({
      ...drawnAs(one, text, ground, look),
      yAxisIndex: one.isBehind ? 1 : 0,
      z: one.isBehind ? 2 : 1,
      silent: true,
      data: columns.values[at]!.map((value, column) => {
        const drawn = value === undefined ? '-' : value.length > 1 ? value : value[0];
        const own = pointLook(one, columns, at, column, ground);
        const label = room && lowValueLook(one, columns, at, column, room);
        // Points that all look alike are drawn faster as plain numbers
        return own || label ? { value: drawn, ...own, ...label } : drawn;
      }),
      ...(one === front && line && { markLine: levelLine(line, { ...text, ground }, columns.values[at]!) }),
    })),
  };
}

const BARE = { axisLine: { show: false }, axisTick: { show: false } };

const BETWEEN_LABELS = 6;
const BETWEEN_YEARS = 2;
/** As wide as most that stands below a chart */
const DATE = 'Mar 2026';

/** The texts below a plot of that width, by the position of their column */
function xLabels(
  { xLabel, labelsEveryPoint, labelsEveryMonth, weekStart }: ChartSettings,
  xs: number[],
  width: number,
  widthOf: Look['widthOf'],
): Map<number, string> {
  if (!xLabel) return new Map();
  const textsOf = (shown: number[]) =>
    shown.map((at, index) => xLabel(xs[at]!, xs[shown[index - 1] ?? -1], xs[shown[index + 1] ?? -1]));
  const widest = (shown: number[]) =>
    Math.max(...textsOf(shown).flatMap((label) => label.split('\n').map(widthOf)));
  const monthsApart = (apart: number) => {
    const most = width / (widest(monthPositions(xs, xs.length)) + BETWEEN_LABELS);
    return monthPositions(xs, Math.floor(most), apart);
  };
  const candidates = labelsEveryPoint
    ? everyPosition(xs.length, Math.ceil((widest([xs.length - 1]) + BETWEEN_YEARS) / (width / xs.length)))
    : labelsEveryMonth
      ? monthsApart(Number(labelsEveryMonth))
      : labelPositions(xs, Math.min(Math.floor(width / (widthOf(DATE) + BETWEEN_LABELS)), 6), weekStart);
  const texts = textsOf(candidates);
  // Morning and afternoon may begin on the same date, and two halves in the same year
  const positions = candidates.filter((_, index) => !!labelsEveryPoint || texts[index] !== texts[index - 1]);
  // A label begins at the chart's edge where the first point has one; close to the edge it would be cut off
  const [first = 0] = positions;
  const isCut = !labelsEveryPoint && first > 0 && (first * width) / xs.length < widest([first]) / 2;
  const shown = isCut ? positions.slice(1) : positions;

  return new Map(textsOf(shown).map((label, index) => [shown[index]!, label]));
}

/** Every so many, the latest among them */
const everyPosition = (count: number, step: number): number[] =>
  Array.from({ length: count }, (_, at) => at).filter((at) => (count - 1 - at) % step === 0);

/** Columns in a row rather than a scale of time: nights and weekends leave no gaps */
function xAxis(
  { isReversed, labelsEveryPoint, strongLabel }: ChartSettings,
  xs: number[],
  labels: Map<number, string>,
  text: Text,
  strong: string,
) {
  const [start, end] = isReversed ? ['right', 'left'] : ['left', 'right'];
  return {
    ...BARE,
    type: 'category',
    inverse: !!isReversed,
    data: xs.map((x) =>
      x === strongLabel ? { value: x, textStyle: { color: strong, fontWeight: 600 } } : x,
    ),
    axisLabel: {
      ...text,
      show: labels.size > 0,
      interval: (at: number) => labels.has(at),
      // At the edges there is room on one side only
      ...(!labelsEveryPoint && { alignMinLabel: start, alignMaxLabel: end }),
      formatter: (_: string, at: number) => labels.get(at) ?? '',
    },
  };
}

function frontAxis(
  { min, max, yLabels, yStep, xLabel, yFormat }: ChartSettings,
  [low, high]: Ends,
  text: Text,
  front?: ChartSeries,
  hasBehind = false,
) {
  // Room at the ground for what stands behind. The library refuses the tail that a subtraction leaves: 12.280000000000001
  const ground = hasBehind ? Number((low - (high - low || high || 1) * 0.4).toPrecision(12)) : undefined;
  return {
    ...BARE,
    type: 'value',
    // Prices fill the height; columns stand on zero
    scale: front?.kind !== 'columns',
    min: min ?? ground,
    max: max ?? undefined,
    splitNumber: 4,
    minInterval: yStep,
    axisLabel: {
      ...text,
      show: !!yLabels,
      showMinLabel: !hasBehind,
      // Without texts below the plot there is no room for its lower half
      verticalAlignMinLabel: xLabel ? undefined : 'bottom',
      customValues: yLabels === 'ends' ? [min ?? low, max ?? high] : undefined,
      formatter: (value: number) =>
        hasBehind && value < low ? '' : ((yFormat ?? front?.format)?.(value) ?? ''),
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

/** Its label keeps out of the way of the prices: at the end where they are further away, and on the other side */
function levelLine(
  { value, label, color, width = 1, isNamedAtEnd }: NonNullable<ChartSettings['line']>,
  { ground, ...text }: Pick<Look, 'ground'> & Text,
  prices: Columns['values'][number],
) {
  const [[first = value] = [], [last = value] = []] = [prices.at(0), prices.at(-1)];
  const isAtEnd = isNamedAtEnd ?? Math.abs(last - value) > Math.abs(first - value);
  const position = `inside${isAtEnd ? 'End' : 'Start'}${(isAtEnd ? last : first) < value ? 'Top' : 'Bottom'}`;
  return {
    silent: true,
    symbol: 'none',
    // The library would draw 1.284 at 1.28
    precision: -1,
    lineStyle: { color, type: [4, 3], width },
    label: { ...text, position, formatter: label, backgroundColor: ground, padding: [1, 3], borderRadius: 2 },
    data: [{ yAxis: value }],
  };
}
