import type { GlobalVars } from '../../common/global-vars';
import { dateFormat, withoutYear } from '../../common/helper/dates';
import { formatNumber, numberStyle } from '../../common/helper/numbers';
import { currentLanguage, getPhrase } from '../../common/helper/phrases';
import { shownAmount, type ShownCurrency } from '../../common/helper/shown-currency';
import { getDate } from '../../services/chart-series';
import type { DayPriceRow } from '../../services/historical-price-service';
import type { ChartPoint, ChartSeries, ChartSettings } from '../../widgets/charts/chart-model';

const RISEN = '#7ED321';
const FALLEN = '#AD2233';

/** A day that closes at its opening price counts as fallen */
const colorOf = ([, open, close]: ChartPoint): string => (close! > open! ? RISEN : FALLEN);

/** Candle chart of the trading days around the chosen one, whose label is bold */
export function dayCandles(
  rows: DayPriceRow[],
  shown: DayPriceRow,
  currency: ShownCurrency,
  globals: GlobalVars,
): { series: ChartSeries[]; settings: ChartSettings } {
  const points = rows.flatMap(({ Date, Open, Close, Low, High }): ChartPoint[] => {
    const prices = [Open, Close, Low, High].map((price) => shownAmount(globals, price, currency.code));
    return prices.some(Number.isNaN)
      ? []
      : [[getDate(Date), ...(prices as [number, number, number, number])]];
  });
  const series: ChartSeries = {
    id: 'days',
    name: getPhrase(globals, 'FiveDayPatterns', 'HistoricalPrice'),
    kind: 'candles',
    color: FALLEN,
    colorOf,
    candleWidth: globals.isTablet ? 28 : 24,
    points,
    format: (value) => formatNumber(value, numberStyle(globals), currency.decimalDigits),
  };
  const mask = withoutYear(globals.generalSettings.shortDateFormat.toLowerCase(), currentLanguage(globals));
  return {
    series: [series],
    settings: {
      groupWidth: 0,
      labelsEveryPoint: true,
      strongLabel: getDate(shown.Date),
      xLabel: (day) => dateFormat(globals, day, mask),
      bubble: ({ x, values: [candle] }) => {
        const [open, close, low, high] = candle ?? [];
        const prices = { Open: open, Close: close, High: high, Low: low };
        return {
          color: candle && colorOf([x, ...candle] as unknown as ChartPoint),
          rows: Object.entries(prices).map(([key, price]) => ({
            id: key.toLowerCase(),
            name: getPhrase(globals, key),
            value: series.format(price ?? 0),
          })),
        };
      },
    },
  };
}
