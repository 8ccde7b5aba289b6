import type { EChartsCoreOption } from 'echarts/core';
import type { ChartSeries, ChartSettings } from './chart-model';
import type { Columns } from './columns';
import { columnLook } from './column-look';
import { lowValueLook } from './column-values';
import { labelPositions, monthPositions } from './groups';
import { roundScale } from './round-scale';
import { DOT, drawnAs, pointLook, type Text } from './series-look';

/** Colours and font of the page around the chart */
export interface Look extends Text {
  line: string;
  strong: string;
  ground: string;
  /** Width of a text in pixels */
  widthOf(text: string): number;
}

/** Translates series and settings into the options of the chart library */
export function chartOption(
  series: readonly ChartSeries[],
  settings: ChartSettings,
  columns: Columns,
  size: { width: number; height: number },
  look: Look,
): EChartsCoreOption {
  const { line: lineColor, strong, ground, widthOf: _, ...text } = look;
  const { ySide = 'right', line, behindLabels } = settings;
  const otherSide = ySide === 'right' ? 'left' : 'right';
  const hasColumns = series.some(({ kind }) => kind === 'columns' || kind === 'candles');
  const front = series.find(({ isBehind }) => !isBehind);
  const behind = series.find(({ isBehind }) => isBehind);
  const { grid, ends, most, labels, steps, scale, columnText, room } = measure(
    series,
    settings,
    columns,
    size,
    look,
  );

  return {
    animation: false,
    grid: {
      ...grid,
      // By default the library draws all labels twice, first to measure them
      outerBoundsMode: 'none',
    },
    xAxis: {
      ...xAxis(
        settings,
        columns.xs,
        labels,
        { ...text, fontSize: columnText?.xSize ?? text.fontSize },
        strong,
      ),
      boundaryGap: hasColumns,
      // By default the library draws lines at both edges too, where there are no labels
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
        splitNumber: steps,
        ...(scale && { max: settings.max ?? scale.end, interval: scale.step }),
        position: ySide,
        splitLine: { show: !!settings.yLines, lineStyle: { color: lineColor } },
      },
      { ...behindAxis(most, text, behindLabels ? behind : undefined), position: otherSide },
    ],
    series: series.map((one, at) => ({
      ...drawnAs(one, text, ground, columnText),
      yAxisIndex: one.isBehind ? 1 : 0,
      z: one.isBehind ? 2 : 1,
      silent: true,
      data: columns.values[at]!.map((value, column) => {
        const drawn = value === undefined ? '-' : value.length > 1 ? value : value[0];
        const own = pointLook(one, columns, at, column, ground);
        const label = room && lowValueLook(one, columns, at, column, room);
        // Plain numbers are drawn faster than objects
        return own || label ? { value: drawn, ...own, ...label } : drawn;
      }),
      ...(one === front && line && { markLine: levelLine(line, { ...text, ground }, columns.values[at]!) }),
    })),
  };
}

/** Places the plot: its margins leave room for the labels, whose width depends on their texts */
function measure(
  series: readonly ChartSeries[],
  settings: ChartSettings,
  columns: Columns,
  { width, height }: { width: number; height: number },
  { strong, widthOf, fontSize }: Look,
) {
  const { xLabel, yLabels, ySide = 'right', behindLabels, plotHeight } = settings;
  const front = series.find(({ isBehind }) => !isBehind);
  const behind = series.find(({ isBehind }) => isBehind);
  const ends = rangeOf(series, columns, false);
  const [, most] = rangeOf(series, columns, true);
  // The axis may end in a number with one more digit
  const gutterOf = (texts: string[]) => Math.max(...texts.map(widthOf)) + widthOf('0') + 10;
  const dotRoom = series.some(({ hasDot }) => hasDot) ? DOT / 2 + 1 : 0;
  const yFormat = settings.yFormat ?? front?.format ?? String;
  // That number may have one more separator too: 1,000 above 999
  const beyond = yFormat(settings.max ?? 2 * ends[1] - ends[0]);
  const gutter = yLabels && front ? Math.max(gutterOf(ends.map(yFormat)), widthOf(beyond) + 9) : dotRoom;
  const otherGutter = behindLabels && behind ? gutterOf([behind.format(most)]) : dotRoom;

  const columnText = columnLook(series, columns, width - gutter, fontSize);
  const lengthOf = (one: string, size = fontSize) => (widthOf(one) * size) / fontSize;
  const xLength = (one: string) => lengthOf(one, columnText?.xSize);
  const plotWidth = width - gutter - otherGutter;
  const sides =
    ySide === 'right' ? { right: gutter, left: otherGutter } : { left: gutter, right: otherGutter };
  const firstSide = settings.isReversed ? 'right' : 'left';
  const lastSide = settings.isReversed ? 'left' : 'right';
  const labels = xLabels(settings, columns.xs, plotWidth, sides[lastSide], xLength);
  // A label wider than its column would be cut off at an end of the chart
  const overhang = (label = '') => (xLength(label) - plotWidth / columns.xs.length) / 2 + 1;
  if (settings.labelsEveryPoint) {
    sides[firstSide] = Math.max(sides[firstSide], overhang(labels.get(0)));
    sides[lastSide] = Math.max(sides[lastSide], overhang(labels.get(columns.xs.length - 1)));
  }

  const above = series.find((one) => one.labels?.position === 'top');
  const turned = above && columnText?.isTurned && lengthOf(above.format(ends[1]), columnText.fontSize) + 12;
  // Room for the values above the columns, or for the upper half of the axis' highest label
  const top = above ? turned || Math.max(20, (columnText?.fontSize ?? 0) + 7) : Math.max(8, fontSize / 2);
  const lines = Math.max(1, ...[...labels.values()].map((label) => label.split('\n').length));
  const bottom = xLabel ? 10 + lines * fontSize * 1.3 : 0;
  const plot = Math.min(height - top - bottom, (plotHeight ?? 1) * height);
  // Fewer steps where large letters need the room. The library may draw half as many more than it is told.
  const steps = Math.max(1, Math.min(4, Math.floor(plot / (fontSize * 1.7))));

  // Only columns with labels need their height, to know whether the label fits
  const scale = columnText && front ? roundScale(ends[1]) : undefined;
  const end = settings.max ?? scale?.end ?? 1;
  const heightOf = (value: number) => (value / end) * plot;
  const room = columnText && { look: columnText, lengthOf, dark: strong, heightOf };
  return {
    grid: { top, ...(plotHeight ? { height: plot } : { bottom }), ...sides },
    ends,
    most,
    labels,
    steps,
    scale,
    columnText,
    room,
  };
}

const BARE = { axisLine: { show: false }, axisTick: { show: false } };

const BETWEEN_LABELS = 6;
const BETWEEN_YEARS = 2;
/** Typical label, for measuring */
const DATE = 'Mar 2026';

/** Labels below the chart, by column index. The last one may reach into the gutter beside the chart. */
function xLabels(
  { xLabel, labelsEveryPoint, labelsEveryMonth, weekStart }: ChartSettings,
  xs: number[],
  width: number,
  gutter: number,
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
  // Removes repeated labels: two half-days have the same date
  const positions = candidates.filter((_, index) => !!labelsEveryPoint || texts[index] !== texts[index - 1]);
  // The label of the first column is aligned to the edge. Labels close to the edge are centred and would be
  // cut off.
  const [first = 0] = positions;
  const isCut = !labelsEveryPoint && first > 0 && (first * width) / xs.length < widest([first]) / 2;
  const last = positions.at(-1) ?? 0;
  const after = xs.length - 1 - last;
  const room = (after * width) / xs.length + gutter;
  const isEndCut = !labelsEveryPoint && after > 0 && room < widest([last]) / 2;
  const shown = positions.slice(isCut ? 1 : 0, isEndCut ? -1 : undefined);

  return new Map(textsOf(shown).map((label, index) => [shown[index]!, label]));
}

/** Every `step`th index, counted back from the last */
const everyPosition = (count: number, step: number): number[] =>
  Array.from({ length: count }, (_, at) => at).filter((at) => (count - 1 - at) % step === 0);

/** A category axis, not a time axis, so that nights and weekends leave no gaps */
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
      // Labels at the edges can't be centred. Some letters reach beyond their place, like the hook of "J".
      ...(!labelsEveryPoint && {
        alignMinLabel: start,
        alignMaxLabel: end,
        padding: [0, text.fontSize / 8],
      }),
      formatter: (_: string, at: number) => inItsDirection(labels.get(at) ?? ''),
    },
  };
}

/** Lines with an Arabic letter or the mark for right to left, which dates have between their digits */
const ARABIC_LINES = /.*[\u0620-\u064a\u200f].*/g;

/**
 * A canvas writes from left to right. Without marks around them, Arabic dates like "15/12" read "1512/". The
 * newer marks U+2068 and U+2069 don't help: WebKit's canvas ignores them, and Chromium 111 to 113 write the
 * words between them backwards.
 */
const inItsDirection = (label: string): string => label.replace(ARABIC_LINES, '\u202b$&\u202c');

function frontAxis(
  { min, max, line, yLabels, yStep, xLabel, yFormat }: ChartSettings,
  [low, high]: Ends,
  text: Text,
  front?: ChartSeries,
  hasBehind = false,
) {
  // A price that never changes is named itself, since the round numbers around it may be far away
  const isFlat = front?.kind !== 'columns' && low === high;
  const marked = line?.value ?? low;
  // Leaves room at the bottom for the series behind
  const ground = hasBehind ? exact(low - (isFlat ? high || 1 : high - low) * 0.4) : undefined;
  return {
    ...BARE,
    type: 'value',
    // The axis of columns starts at zero, that of prices at the lowest price
    scale: front?.kind !== 'columns',
    min: min ?? ground,
    max: max ?? undefined,
    minInterval: yStep,
    axisLabel: {
      ...text,
      show: !!yLabels,
      showMinLabel: !hasBehind || isFlat,
      // Without labels below the chart the lower half of this label would be cut off
      verticalAlignMinLabel: xLabel || hasBehind || isFlat ? undefined : 'bottom',
      // The scale may reach further than its lowest and highest price, up to numbers that no price had
      customValues:
        yLabels === 'ends' ? [Math.min(low, marked), Math.max(high, marked)] : isFlat ? [low] : undefined,
      formatter: (value: number) =>
        hasBehind && value < low ? '' : ((yFormat ?? front?.format)?.(value) ?? ''),
    },
  };
}

/** Axis of the series behind, which takes the lowest quarter */
const behindAxis = (most: number, text: Text, labelled?: ChartSeries) => ({
  ...BARE,
  type: 'value',
  min: 0,
  max: most * 4 || 1,
  splitLine: { show: false },
  axisLabel: { ...text, show: !!labelled, customValues: [0, most], formatter: labelled?.format },
});

type Ends = [low: number, high: number];

/** Removes rounding errors like 12.280000000000001. The library rejects them as ends of an axis. */
const exact = (value: number): number => Number(value.toPrecision(12));

/** Lowest and highest value of the series in front, or of those behind */
function rangeOf(series: readonly ChartSeries[], { values }: Columns, isBehind: boolean): Ends {
  const known = values.flatMap((one, at) =>
    !!series[at]!.isBehind === isBehind ? one.flatMap((value) => value ?? []) : [],
  );
  // Averages of equal prices differ by rounding errors
  return known.length ? [exact(Math.min(...known)), exact(Math.max(...known))] : [0, 0];
}

/**
 * Dashed line at a value. Its label stands at the end where the prices are further away, on the side away
 * from them.
 */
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
    // By default the library rounds to two decimals: 1.284 would be drawn at 1.28
    precision: -1,
    lineStyle: { color, type: [4, 3], width },
    label: { ...text, position, formatter: label, backgroundColor: ground, padding: [1, 3], borderRadius: 2 },
    data: [{ yAxis: value }],
  };
}
