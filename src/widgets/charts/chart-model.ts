/** A series of a chart: prices, volumes or other figures over `x`, which is a time or a year */
export interface ChartSeries {
  /** Style class of the series in legend and bubble: "price" */
  id: string;
  name: string;
  kind: 'area' | 'line' | 'columns' | 'candles';
  color: string;
  /** Sorted by `x`. A candle has open, close, low and high. Null leaves a gap. */
  points: readonly ChartPoint[];
  format: (value: number) => string;
  /** Drawn behind the others with an axis of its own, like volumes behind prices */
  isBehind?: boolean;
  /** Colour of an area's upper edge, `color` by default */
  lineColor?: string;
  lineWidth?: number;
  /** Opacity of an area, from 0 to 1. "fade" is a gradient that ends at the bottom. */
  fill?: number | 'fade';
  /** Height in pixels over which an area's colour fades out from the top. Replaces `fill`. */
  fadeHeight?: number;
  /** Draws a dot at the last point of a line or an area */
  hasDot?: boolean;
  /** Colour of a single column or candle, if it differs. Grouped points are passed as one. */
  colorOf?: (point: ChartPoint) => string | undefined;
  /** Stacks the columns of several series, the first on top */
  isStacked?: boolean;
  /**
   * Values written on or above the columns. They are rotated if they are wider than a column, but not with
   * `areLevel`: the page then makes the chart wide enough, see `widthOfLabels`.
   */
  labels?: { color: string; position: 'top' | 'inside'; areLevel?: boolean };
  /** Width of a candle in pixels */
  candleWidth?: number;
}

export type ChartPoint = readonly [x: number, value: number | null, ...candle: number[]];

/** Values under the finger */
export interface ChartTouch {
  /** `x` of the column. For a group of points this is the first one. */
  x: number;
  /** Number of points that are grouped into a column, 1 for a single point. See `Columns`. */
  groupSize: number;
  /** For each series its value, or the four values of a candle */
  values: (readonly number[] | undefined)[];
}

export interface ChartBubble {
  title?: string;
  /** Colour of the border */
  color?: string;
  rows: { id: string; name: string; color?: string; value: string }[];
}

export interface ChartSettings {
  /**
   * Label below the chart. Gets `x` of its neighbours too, may have two lines. Without this function there
   * are no labels.
   */
  xLabel?: (x: number, before: number | undefined, after: number | undefined) => string;
  /** Labels every point, not only the beginnings of hours, days or months */
  labelsEveryPoint?: boolean;
  /** Labels every month, or every second with 2, and so on. Fewer if there is no room. */
  labelsEveryMonth?: boolean | number;
  /** `x` of the label that is emphasised */
  strongLabel?: number;
  /** Draws time from right to left. The points stay sorted by rising `x`. */
  isReversed?: boolean;
  /** Draws a vertical line at every label */
  xLines?: boolean;
  /** Labels of the value axis, formatted by the first series. "ends": lowest and highest value only. */
  yLabels?: 'all' | 'ends';
  ySide?: 'left' | 'right';
  /** Labels for the series behind, on the other side */
  behindLabels?: boolean;
  /** Format of these labels, if it differs from the series */
  yFormat?: (value: number) => string;
  /** Titles of the two value axes */
  yName?: string;
  behindName?: string;
  /** Smallest step between two labels of the value axis */
  yStep?: number;
  yLines?: boolean;
  /** Ends of the value axis. By default they follow the values. */
  min?: number | null;
  max?: number | null;
  /** Height of the plot as a share of the chart's height. By default it takes all room above the labels. */
  plotHeight?: number;
  /** Dashed line at a value, for example the previous close */
  line?: { value: number; label: string; color: string; width?: number; isNamedAtEnd?: boolean };
  /** Minimum distance of points in pixels. Closer points are grouped into one, 0 turns that off. */
  groupWidth?: number;
  /** First day of the week at a given time, 0 for Sunday */
  weekStart?: (time: number) => number;
  /** True shows the legend above the chart, "pairs" below it in two columns */
  legend?: boolean | 'pairs';
  /** Hides "No data available." in an empty chart */
  isSilent?: boolean;
  /** Content of the bubble. Without this function the chart doesn't react to touch and keys. */
  bubble?: (touch: ChartTouch) => ChartBubble;
}
