import type { GlobalVars } from '../common/global-vars';
import { convertToArabic, formatNumber, numberStyle, toNumber } from '../common/helper/numbers';
import { getPhrase } from '../common/helper/phrases';
import type { DividendConfig, InstrumentConfig } from '../common/records';
import type { AnnualYieldRecord, DividendRecord } from '../services/dividend-service';
import type { ChartPoint, ChartSeries, ChartSettings } from '../widgets/charts/chart-model';
import { roundScale } from '../widgets/charts/round-scale';
import { withBreaks } from '../widgets/word-breaks';
import { dividendAmount, dividendDigits, type DividendCurrency } from './dividend-amounts';

/** Colour of dividend types for which the company's settings have none */
const UNNAMED = '#84949a';

export interface DividendChart {
  series: ChartSeries[];
  settings: ChartSettings;
}

interface ChartOptions {
  globals: GlobalVars;
  instrument: InstrumentConfig;
  /** Currency of the amounts */
  currency: DividendCurrency;
  /** Shows the latest year at the left */
  isReversed: boolean;
}

/** Dividends per share, with a column for each year. Several dividend types are stacked. */
export function dividendsPerShare(rows: DividendRecord[] = [], options: ChartOptions): DividendChart {
  const { globals, instrument, currency } = options;
  const { dividendtypes = [], dividendchartperiods = 0, chartcolors = [] } = instrument.dividend ?? {};
  const shown = byYear(rows).filter(({ DividendType }) => dividendtypes.includes(DividendType));
  const years = latest(new Set(shown.map(({ DateObj }) => DateObj.y)), dividendchartperiods);
  const types = years.length > 0 ? [...new Set(shown.map(({ DividendType }) => DividendType))] : [];

  const all = types.map((type, at): ChartSeries => {
    const ofType = shown.filter(({ DividendType }) => DividendType === type);
    const points = years.map((year): ChartPoint => {
      const row = ofType.find(({ DateObj }) => DateObj.y === year);
      const amount = dividendAmount(globals, row);
      return [year, Number.isFinite(amount) ? amount : null];
    });
    return {
      ...columns(type, instrument.dividend, points),
      name: withBreaks(`${getPhrase(globals, type, 'Dividend')} (${currency.name})`),
      color: chartcolors[at % chartcolors.length] ?? UNNAMED,
      format: (value) => formatNumber(value, numberStyle(globals), dividendDigits(value, currency)),
    };
  });
  // Leaves out types without a payment in the years on the chart
  const series = all.filter(({ points }) => points.some(([, amount]) => amount !== null));
  const piles = years.map((_, at) => series.reduce((sum, { points }) => sum + (points[at]![1] ?? 0), 0));
  return { series, settings: { ...settingsFor(options), legend: 'pairs', max: Math.max(...piles) } };
}

/** Dividend yield by year, in percent of the price. Years without a yield are left out. */
export function dividendYields(rows: AnnualYieldRecord[] = [], options: ChartOptions): DividendChart {
  const { globals, instrument, currency } = options;
  const { dividendchartperiods = 0, yearcolors, yieldchartcolor = '' } = instrument.dividend ?? {};
  const points = byYear(rows).flatMap(({ DateObj, YieldPer }, at) =>
    toNumber(YieldPer) > 0 ? { point: [DateObj.y, toNumber(YieldPer)] as const, at } : [],
  );
  const shown = latest(points, dividendchartperiods);
  const colors = new Map(shown.map(({ point, at }) => [point[0], yearcolors?.[at % yearcolors.length]]));
  const text = (value: number, digits: number) => formatNumber(value, numberStyle(globals), digits);
  const series: ChartSeries = {
    ...columns(
      'yield',
      instrument.dividend,
      shown.map(({ point }) => point),
    ),
    name: getPhrase(globals, 'FactsheetAdiHeader', 'Dividend'),
    color: yieldchartcolor,
    colorOf: ([year]) => colors.get(year),
    format: (value) => `${text(value, Math.max(2, currency.decimalDigits))}%`,
  };
  const { decimals } = roundScale(Math.max(0, ...shown.map(({ point }) => point[1])));
  const yFormat = (value: number) => text(value, Math.max(1, decimals));
  return { series: [series], settings: { ...settingsFor(options), yFormat } };
}

/** Sorts by year, since some services group dividends by type */
const byYear = <T extends { DateObj: { y: number } }>(rows: T[]): T[] =>
  [...rows].sort((one, other) => one.DateObj.y - other.DateObj.y);

/** The last `count` entries of a list that begins with the oldest */
const latest = <T>(entries: Iterable<T>, count: number): T[] => (count > 0 ? [...entries].slice(-count) : []);

function columns(
  id: string,
  { dividendtypes = [], chartlabelcolor }: DividendConfig = {},
  points: ChartPoint[],
) {
  const isStacked = dividendtypes.length > 1;
  return {
    id,
    kind: 'columns' as const,
    points,
    isStacked,
    labels: {
      color: chartlabelcolor ?? (isStacked ? '#ffffff' : '#000000'),
      position: isStacked ? ('inside' as const) : ('top' as const),
    },
  };
}

const settingsFor = ({ globals, isReversed }: ChartOptions): ChartSettings => ({
  groupWidth: 0,
  labelsEveryPoint: true,
  xLabel: (year) => convertToArabic(globals, year),
  isReversed,
});
