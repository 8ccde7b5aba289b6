import type { GlobalVars } from '../../common/global-vars';
import { dateText } from '../../common/helper/dates';
import { convertToArabic, formatNumber, numberStyle } from '../../common/helper/numbers';
import { shownAmount, type ShownCurrency } from '../../common/helper/shown-currency';
import { section } from '../../common/section';
import type { AnnualCloseRecord } from '../../services/historical-price-service';
import type { ChartSeries, ChartSettings } from '../../widgets/charts/chart-model';
import { widthOfLabels } from '../../widgets/charts/column-look';
import type { HistoricalPriceSettings } from './historical-price-settings';

export interface AnnualColumns {
  series: ChartSeries[];
  settings: ChartSettings;
  /** Width in rem at which all values are readable */
  width: number;
}

/** Chart of the closing price of each year. The last column is the latest trading day. */
export function annualColumns(
  closes: AnnualCloseRecord[],
  currency: ShownCurrency,
  globals: GlobalVars,
): AnnualColumns {
  const series: ChartSeries = {
    id: 'close',
    name: currency.name,
    kind: 'columns',
    color: section<HistoricalPriceSettings>(globals, 'historicalprice')?.chartcolor ?? '#AEBBC4',
    points: closes.map(({ Year, ClosePrice }) => {
      const close = shownAmount(globals, ClosePrice, currency.code);
      // Years without a price leave a gap
      return [Year, Number.isNaN(close) ? null : close];
    }),
    format: (value) => formatNumber(value, numberStyle(globals), currency.decimalDigits),
    labels: { color: '#17252a', position: 'top', areLevel: true },
  };
  const last = closes.at(-1)?.Year;
  return {
    series: closes.length > 0 ? [series] : [],
    settings: {
      groupWidth: 0,
      labelsEveryPoint: true,
      xLabel: (year) => convertToArabic(globals, year) + (year === last ? '*' : ''),
      bubble: ({ x, values: [value] }) => ({
        title: dateText(
          globals,
          closes.find(({ Year }) => Year === x)?.Date,
          globals.generalSettings.shortDateFormat,
        ),
        rows: value ? [{ id: 'close', name: `${series.format(value[0]!)} ${currency.name}`, value: '' }] : [],
      }),
    },
    width: widthOfLabels(series),
  };
}
