/** What a page tells the chart. Prices, volumes and figures alike are drawn over `x`: a time, or a year. */
export interface ChartSeries {
  /** "price": the style class of the series' entry in legend and bubble */
  id: string;
  name: string;
  kind: 'area' | 'line' | 'columns' | 'candles';
  color: string;
  /** In order of `x`. A candle has open, close, low and high; a missing value leaves a gap. */
  points: readonly ChartPoint[];
  format: (value: number) => string;
  /** Stands behind the others on a scale of its own, as volumes stand behind prices */
  isBehind?: boolean;
  /** Of an area's upper edge; `color` where there is none */
  lineColor?: string;
  lineWidth?: number;
  /** Of an area, from 0 to 1; "fade" runs out towards the ground */
  fill?: number | 'fade';
  /** Pixels from the top over which an area's full colour runs out, in place of `fill` */
  fadeHeight?: number;
  /** Marks the last point of a line or an area */
  hasDot?: boolean;
  /** Colour of a single column or candle, where it differs; of several drawn as one, it is given that one */
  colorOf?: (point: ChartPoint) => string | undefined;
  /** Columns of several series piled up, the first on top */
  isStacked?: boolean;
  /**
   * Values written at the columns, turned where they are wider than these. `areLevel`: never turned; the page gives the
   * chart the room that they need, see `widthOfLabels`.
   */
  labels?: { color: string; position: 'top' | 'inside'; areLevel?: boolean };
  /** Pixels that a candle is wide */
  candleWidth?: number;
}

export type ChartPoint = readonly [x: number, value: number | null, ...candle: number[]];

/** What lies under the finger */
export interface ChartTouch {
  /** Of the first point, where several are drawn as one */
  x: number;
  /** How many points are drawn as one in this chart; 1 when each stands for itself */
  groupSize: number;
  /** A value, or a candle's four, for each series */
  values: (readonly number[] | undefined)[];
}

export interface ChartBubble {
  title?: string;
  /** Of its edge */
  color?: string;
  rows: { id: string; name: string; color?: string; value: string }[];
}

export interface ChartSettings {
  /** Text below the chart, given where the labels beside it stand; without it there are none. May have two lines. */
  xLabel?: (x: number, before: number | undefined, after: number | undefined) => string;
  /** A label for every point, not only where an hour, a day or a month begins */
  labelsEveryPoint?: boolean;
  /** A label for every month, or for every so many; fewer where there is no room */
  labelsEveryMonth?: boolean | number;
  /** Where the one label stands that is darker than the others */
  strongLabel?: number;
  /** Time runs from right to left. Points are handed over rising all the same. */
  isReversed?: boolean;
  /** A vertical line at every label */
  xLines?: boolean;
  /** Values beside the chart, formatted by the first series; "ends": the lowest and the highest only */
  yLabels?: 'all' | 'ends';
  ySide?: 'left' | 'right';
  /** Values of what stands behind, on the other side */
  behindLabels?: boolean;
  /** How they read, where that differs from the series */
  yFormat?: (value: number) => string;
  /** Texts above the two columns of values */
  yName?: string;
  behindName?: string;
  /** Smallest step between two values beside the chart */
  yStep?: number;
  yLines?: boolean;
  /** The scale's ends; each follows the values when it is missing */
  min?: number | null;
  max?: number | null;
  /** Share of the height that the plot takes, from the top; all that the labels leave when it is missing */
  plotHeight?: number;
  /** A dashed line at one value, the previous close for example */
  line?: { value: number; label: string; color: string; width?: number; isNamedAtEnd?: boolean };
  /** Pixels that a point takes at least; closer ones are drawn as one. 0 keeps every point. */
  groupWidth?: number;
  /** First day of the week that a time lies in, Sunday being 0 */
  weekStart?: (time: number) => number;
  /** Above the chart; "pairs" stand below it, two to a row */
  legend?: boolean | 'pairs';
  /** Leaves an empty chart without "No data available." */
  isSilent?: boolean;
  /** What a touch shows; without it the chart doesn't react */
  bubble?: (touch: ChartTouch) => ChartBubble;
}
