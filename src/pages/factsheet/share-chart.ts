import type { GlobalVars } from '../../common/global-vars';
import { dateFormat } from '../../common/helper/dates';
import { numberText } from '../../common/helper/numbers';
import { byLanguage, getPhrase } from '../../common/helper/phrases';
import { currencyName, decimalDigits } from '../../common/helper/shown-currency';
import { section } from '../../common/section';
import type { ChartSeries as Prices, SeriesPoint } from '../../services/chart-series';
import type { FactsheetChart } from '../../services/chart-service';
import type { ChartSeries, ChartSettings } from '../../widgets/charts/chart-model';
import type { FactsheetSettings } from './factsheet-settings';

const LINES = ['#000000', '#4A90E2', '#7ED321', '#FF7F0E', '#FF6275'];

interface ShareChart {
  series: ChartSeries[];
  settings: ChartSettings;
}

/** A single share is drawn with its price and volume, several shares as lines to compare */
export function shareChart(records: FactsheetChart[], globals: GlobalVars): ShareChart {
  const [first] = records;
  if (!first) return { series: [], settings: {} };
  const common: ChartSettings = {
    yLabels: 'all',
    ySide: 'right',
    labelsEveryMonth: true,
    xLabel: monthLabel(globals),
  };
  const currency = globals.generalSettings.currency.value || (first.Currency ?? '');
  const digits = decimalDigits(globals, currency);
  const price = (value: number) => numberText(globals, value, digits);
  if (records.length > 1) return comparison(records, common, { digits, price }, globals);

  const { close, volume } = first.convertedData as Prices;
  const { pricechartcolor = '#7EBFEA', volumechartcolor = '#4572A7' } =
    section<FactsheetSettings>(globals, 'factsheet')?.chart ?? {};
  const { areaChartOpacity, lineChartColor } = globals.configData?.sharegraph ?? {};
  const volumeName = getPhrase(globals, 'Volume', 'HistoricalPrice');
  return {
    series: [
      {
        id: 'price',
        name: getPhrase(globals, 'Price', 'ShareGraph'),
        kind: 'area',
        color: pricechartcolor,
        fill: areaChartOpacity || 0.5,
        lineColor: lineChartColor || '#fff',
        points: close,
        format: price,
      },
      {
        id: 'volume',
        name: volumeName,
        kind: 'columns',
        color: volumechartcolor,
        points: volume,
        format: (value) => shortVolume(globals, value),
        isBehind: true,
      },
    ],
    settings: {
      ...common,
      groupWidth: 15,
      behindLabels: true,
      yStep: 10 ** -digits,
      yName: currencyName(globals, currency),
      behindName: volumeName,
    },
  };
}

/** Lines of several shares: prices if all are traded on one market, otherwise changes in percent */
function comparison(
  records: FactsheetChart[],
  common: ChartSettings,
  { digits, price }: { digits: number; price: (value: number) => string },
  globals: GlobalVars,
): ShareChart {
  const { instruments = [], markets = [] } = globals.configData?.common ?? {};
  const isOneMarket = instruments.every(({ marketid }) => marketid === instruments[0]!.marketid);
  // A market may trade one share in two currencies
  const currencies = new Set(
    records.map(({ Currency }) => globals.generalSettings.currency.value || Currency),
  );
  const nameOf = ({ Instrument, Symbol = '' }: FactsheetChart) => {
    const found = instruments.find(({ instrumentid }) => String(instrumentid) === String(Instrument));
    const code = markets.find(({ id }) => id === found?.marketid)?.marketcode;
    return byLanguage(globals, found?.factsheetlegend) ?? (code ? `${Symbol} (${code})` : Symbol);
  };
  const percent = (value: number, decimals = 2) => `${numberText(globals, value, decimals)}%`;
  return {
    series: records.map((record, at) => ({
      id: String(record.Instrument),
      name: nameOf(record),
      kind: 'line',
      color: LINES[at % LINES.length]!,
      lineWidth: 1.5,
      points: record.convertedData as SeriesPoint[],
      format: isOneMarket ? price : (value) => percent(value),
    })),
    settings: {
      ...common,
      groupWidth: 0,
      legend: true,
      yLines: true,
      ...(isOneMarket
        ? { yName: [...currencies].filter(Boolean).join(' / '), yStep: 10 ** -digits }
        : { yFormat: (value) => percent(value, 0), yStep: 1 }),
    },
  };
}

/** Adds the year to the first month of a year, and to the first label if the next one is in another year */
const monthLabel =
  (globals: GlobalVars): ChartSettings['xLabel'] =>
  (time, before, after) => {
    const year = (of?: number) => (of === undefined ? undefined : new Date(of).getFullYear());
    const month = dateFormat(globals, new Date(time), 'mmm');
    const isNewYear = year(time) !== year(before ?? after);
    return isNewYear ? `${month}\n${dateFormat(globals, new Date(time), 'yyyy')}` : month;
  };

const SUFFIXES = ['', 'k', 'M', 'B'];

/** "2M" for 2400000 */
export function shortVolume(globals: GlobalVars, volume: number): string {
  // The logarithm of 1000, divided by 3, comes out just below 1
  const power = volume < 1 ? 0 : Math.min(Math.floor(Math.log10(volume) / 3 + 1e-9), SUFFIXES.length - 1);
  return `${numberText(globals, volume / 1000 ** power, 0)}${SUFFIXES[power]}`;
}
