import type { GlobalVars } from '../../common/global-vars';
import { dateFormat } from '../../common/helper/dates';
import { convertToArabic } from '../../common/helper/numbers';
import { getPhrase } from '../../common/helper/phrases';
import type { ChartSeries } from './chart-model';

/** Description of a chart for screen readers: first, last, lowest and highest value of each series */
export const chartText = (series: readonly ChartSeries[], globals: GlobalVars): string =>
  series
    .filter(({ isBehind }) => !isBehind)
    .flatMap((one) => seriesText(one, globals) ?? [])
    .join('. ');

type Known = readonly [x: number, value: number, ...candle: number[]];

/** Undefined for a series without values. Leading and trailing gaps are ignored. */
function seriesText({ name, points, format }: ChartSeries, globals: GlobalVars): string | undefined {
  const known = points.filter((point): point is Known => point[1] !== null);
  const [first, last] = [known[0], known.at(-1)];
  if (!first || !last) return undefined;
  const values = known.flatMap(([, ...all]) => all);
  // Candles are described by their closing price, the second value
  const end = ([x, value, close = value]: typeof first) =>
    `${xText(x, last[0] - first[0], globals)} ${format(close)}`.trim();
  if (first === last) return `${name}: ${end(first)}`;
  const phrase = (key: string) => getPhrase(globals, key);
  return [
    `${name}: ${end(first)} – ${end(last)}`,
    `${phrase('Low')} ${format(Math.min(...values))}`,
    `${phrase('High')} ${format(Math.max(...values))}`,
  ].join(', ');
}

/** Text of an `x`: date, time of day if the chart spans one day, or year. Empty for a mere index. */
function xText(x: number, span: number, globals: GlobalVars): string {
  const { shortDateFormat, timeFormat } = globals.generalSettings;
  if (x < 10_000) return x < 1900 ? '' : convertToArabic(globals, x);
  // A single point at midnight is a day, not a time
  const isDay = span >= 86_400_000 || (span === 0 && new Date(x).setHours(0, 0, 0, 0) === x);
  return dateFormat(globals, x, isDay ? shortDateFormat : timeFormat);
}
