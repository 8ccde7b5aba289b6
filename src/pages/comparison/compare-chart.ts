import type { GlobalVars } from '../../common/global-vars';
import { dateFormat } from '../../common/helper/dates';
import { numberText } from '../../common/helper/numbers';
import { labelBefore } from '../../common/helper/punctuation';
import type { ChartSeries, ChartSettings } from '../../widgets/charts/chart-model';
import type { ChosenLine } from './chosen-lines';

/** Periods in months, as the chart service counts them. 1 stands for one trading day. */
export const DAY = 1;
export const PERIODS = [
  { name: '1d', value: DAY },
  { name: '3m', value: 3 },
  { name: '6m', value: 6 },
  { name: '1y', value: 12 },
  { name: '3y', value: 36 },
];
const YEARS = 36;

export const compareSeries = (lines: readonly ChosenLine[], globals: GlobalVars): ChartSeries[] =>
  lines.map(({ id, ticker, color, points }) => ({
    id,
    name: ticker,
    kind: 'line',
    color,
    lineWidth: 1,
    points,
    format: (value) => `${numberText(globals, value, 2)} %`,
  }));

export function compareSettings(
  series: readonly ChartSeries[],
  period: number,
  globals: GlobalVars,
): ChartSettings {
  const { longDateFormat, monthDayFormat, timeFormat } = globals.generalSettings;
  const isDay = period === DAY;
  const xMask = isDay ? timeFormat : period === YEARS ? 'yyyy' : monthDayFormat;
  return {
    // Points aren't grouped: with averages, lines wouldn't begin at 0 %
    groupWidth: 0,
    xLines: true,
    xLabel: (x) => dateFormat(globals, x, xMask),
    labelsEveryMonth: isDay || period === YEARS ? undefined : period / 3,
    yLabels: 'all',
    yFormat: (value) => `${numberText(globals, value, isDay ? 2 : 0)} %`,
    yStep: isDay ? 0.01 : 1,
    bubble: ({ x, values }) => ({
      title: dateFormat(globals, x, isDay ? `${longDateFormat}, ${timeFormat}` : longDateFormat),
      rows: series.flatMap(({ id, name, color, format }, at) => {
        const value = values[at]?.[0];
        const label = labelBefore(globals, name).trim();
        return value === undefined ? [] : [{ id, name: label, color, value: format(value) }];
      }),
    }),
  };
}
