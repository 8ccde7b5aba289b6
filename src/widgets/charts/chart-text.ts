import type { GlobalVars } from '../../common/global-vars';
import { dateFormat } from '../../common/helper/dates';
import { getPhrase } from '../../common/helper/phrases';
import type { ChartSeries } from './chart-model';

/** A chart in words: where each series begins and ends, and between which values it moves */
export const chartText = (series: readonly ChartSeries[], globals: GlobalVars): string =>
  series
    .filter(({ points, isBehind }) => points.length > 0 && !isBehind)
    .map((one) => seriesText(one, globals))
    .join('. ');

function seriesText({ name, points, format }: ChartSeries, globals: GlobalVars): string {
  const values = points.flatMap(([, ...all]) => all.filter((value) => value !== null));
  const [first, last] = [points[0]!, points.at(-1)!];
  const end = ([x, ...all]: typeof first) =>
    `${xText(x, last[0] - first[0], globals)} ${format(all.at(0) ?? 0)}`;
  const phrase = (key: string) => getPhrase(globals, key);
  return [
    `${name}: ${end(first)} – ${end(last)}`,
    `${phrase('Low')} ${format(Math.min(...values))}`,
    `${phrase('High')} ${format(Math.max(...values))}`,
  ].join(', ');
}

/** A time, by the clock within one day, or a year */
function xText(x: number, span: number, globals: GlobalVars): string {
  const { shortDateFormat, timeFormat } = globals.generalSettings;
  if (x < 10_000) return String(x);
  return dateFormat(globals, x, span < 86_400_000 ? timeFormat : shortDateFormat);
}
