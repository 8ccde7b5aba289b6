import { dayOn } from '../common/days';
import { knownNumber, toNumber } from '../common/helper/numbers';

/** One row of the chart answers. Numbers may arrive as text. */
export interface ChartPoint {
  /** Exchange-local, "2026-03-05" or "2026-03-05T14:07:00" */
  Date: string;
  Close: number | string;
  Volume?: number | string;
}

/** Time in milliseconds, and value */
export type SeriesPoint = [time: number, value: number];

export interface ChartSeries {
  close: SeriesPoint[];
  volume: SeriesPoint[];
  /** True when prices for a part of the period are missing */
  isIncomplete?: boolean;
}

/** Change in percent since the first point, which is 0 */
export type PercentSeries = SeriesPoint[];

export const isChartPoint = (row: unknown): row is ChartPoint => {
  const { Date: date, Close } = (row ?? {}) as Partial<ChartPoint>;
  return /^\d{4}-\d\d-\d\d/.test(String(date)) && Number.isFinite(knownNumber(Close));
};

/**
 * Reads an exchange-local time as if it were local time, so that charts show the exchange's times in every
 * time zone. `new Date(text)` won't do: it reads a date without a time as midnight UTC.
 */
export function getDate(text: string): number {
  const digit = (at: number, length = 2) => Number(text.slice(at, at + length)) || 0;
  return new Date(digit(0, 4), digit(5) - 1, digit(8), digit(11), digit(14), digit(17)).getTime();
}

export const dayOf = (point: ChartPoint): string => point.Date.slice(0, 10);

export const chartSeries = (points: ChartPoint[], isIncomplete?: boolean): ChartSeries => {
  const series: ChartSeries = { close: [], volume: [], isIncomplete };
  for (const { Date, Close, Volume } of points) {
    const time = getDate(Date);
    series.close.push([time, toNumber(Close)]);
    series.volume.push([time, toNumber(Volume)]);
  }
  return series;
};

export function percentSeries(points: ChartPoint[]): PercentSeries {
  const first = toNumber(points[0]?.Close);
  return points.map(({ Date, Close }) => [
    getDate(Date),
    first === 0 ? 0 : (100 * (toNumber(Close) - first)) / first,
  ]);
}

/** Whether a chart ends before the day of a price, "2026-03-05T14:07:00" by the exchange's clock */
export function endsBefore(points: readonly SeriesPoint[], date?: string | null): boolean {
  const last = points.at(-1);
  return !!last && dayOn(new Date(last[0])) < (date ?? '').slice(0, 10);
}

/** The points of the last `count` trading days */
export function lastDays(points: ChartPoint[], count: number): ChartPoint[] {
  const days = new Set(points.map(dayOf));
  const dropped = new Set([...days].slice(0, Math.max(0, days.size - count)));
  return points.filter((point) => !dropped.has(dayOf(point)));
}
