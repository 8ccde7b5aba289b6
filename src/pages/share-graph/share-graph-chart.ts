import type { GlobalVars } from '../../common/global-vars';
import { dateFormat, dayAndTime, readDate } from '../../common/helper/dates';
import { numberText } from '../../common/helper/numbers';
import { getPhrase } from '../../common/helper/phrases';
import { shownAmount, type ShownCurrency } from '../../common/helper/shown-currency';
import type { InstrumentConfig, ShareGraphSettings } from '../../common/records';
import type { ChartSeries as Prices } from '../../services/chart-series';
import type { ChartBubble, ChartSeries, ChartSettings, ChartTouch } from '../../widgets/charts/chart-model';

/** Price as an area and volume as columns behind it. Bonds have no volume. */
export function shareGraphSeries(
  { close, volume }: Prices,
  config: ShareGraphSettings,
  currency: ShownCurrency,
  isBond: boolean,
  globals: GlobalVars,
): ChartSeries[] {
  const phrase = (key: string) => getPhrase(globals, key, 'ShareGraph');
  const price: ChartSeries = {
    id: 'price',
    name: phrase('Price'),
    kind: 'area',
    color: config.pricechartcolor ?? '#7EBFEA',
    lineColor: '#fff',
    points: close.map(([time, value]) => [time, shownAmount(globals, value, currency.code)]),
    format: (value) => numberText(globals, value, currency.decimalDigits),
  };
  const traded: ChartSeries = {
    id: 'volume',
    name: phrase('Volume'),
    kind: 'columns',
    color: config.volumechartcolor ?? '#4572A7',
    points: volume,
    format: (value) => numberText(globals, value, 0),
    isBehind: true,
  };
  return isBond ? [price] : [price, traded];
}

/** Settings of the chart, with the bubble that shows the values under the finger */
export function shareGraphSettings(
  series: readonly ChartSeries[],
  isDailyPeriod: boolean,
  instrument: InstrumentConfig | undefined,
  { decimalDigits }: Pick<ShownCurrency, 'decimalDigits'>,
  globals: GlobalVars,
): ChartSettings {
  const { shortDateFormat, timeFormat } = globals.generalSettings;
  const weekStart = weekStartOf(instrument);
  const phrase = (key: string) => getPhrase(globals, key, 'ShareGraph');

  /** Date in the bubble. A column of a week shows the week's first day, if the company has configured one. */
  const title = ({ x, groupSize }: ChartTouch) => {
    const date = new Date(x);
    if (isDailyPeriod) return dayAndTime(globals, date, shortDateFormat, timeFormat);
    if (weekStart && isWeek(groupSize))
      date.setDate(date.getDate() - ((date.getDay() - weekStart(x) + 7) % 7));
    return dateFormat(globals, date, shortDateFormat);
  };

  const bubble = (touch: ChartTouch): ChartBubble => {
    const groupSize = isDailyPeriod ? 1 : touch.groupSize;
    const names: Record<string, string> = isWeek(groupSize)
      ? { price: phrase('AVGPrice'), volume: phrase('WeeklyVol') }
      : isMonth(groupSize)
        ? { price: phrase('AVGPrice'), volume: phrase('MonthlyVol') }
        : {};
    const rows = series.flatMap(({ id, name, color, format }, at) => {
      const value = touch.values[at]?.[0];
      return value === undefined ? [] : [{ id, name: names[id] ?? name, color, value: format(value) }];
    });
    return { title: title(touch), rows };
  };

  // On a day with small price changes the axis would otherwise repeat labels: 12.30, 12.30, 12.31
  return { legend: true, yLabels: 'all', yStep: 10 ** -decimalDigits, weekStart, bubble };
}

/** Whether a column stands for a week or a month, by its number of trading days */
const isWeek = (groupSize: number): boolean => groupSize >= 2 && groupSize <= 7;
const isMonth = (groupSize: number): boolean => groupSize >= 8 && groupSize <= 29;

/** First day of the week. Some markets have changed theirs: before that day, weeks began on Sunday. */
function weekStartOf(instrument: InstrumentConfig | undefined): ChartSettings['weekStart'] {
  const { firstdayofweek, firstdayofweekdate } = instrument?.sharegraph ?? {};
  if (!Number.isInteger(firstdayofweek)) return undefined;
  const changed = firstdayofweekdate ? (readDate(firstdayofweekdate)?.getTime() ?? 0) : 0;
  return (time) => (time < changed ? 0 : firstdayofweek!);
}
