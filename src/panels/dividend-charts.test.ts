import { GlobalVars } from '../common/global-vars';
import type { DividendConfig } from '../common/records';
import type { DividendRecord } from '../services/dividend-service';
import { chartText } from '../widgets/charts/chart-text';
import { roundScale } from '../widgets/charts/round-scale';
import { dividendDigits } from './dividend-amounts';
import { dividendYields, dividendsPerShare } from './dividend-charts';

const globals = Object.assign(new GlobalVars(), {
  configData: {},
  phrasesData: { Dividend: { FNL: 'Final', INT: 'Interim' } },
});
const currency = { code: 'AED', name: 'Dirham', decimalDigits: 2, isConverted: false };
const row = (DividendType: string, y: number, Dividend: number | null): DividendRecord => ({
  DividendType,
  DateObj: { y },
  Dividend,
  DividendUnAdj: 2,
});
const optionsFor = (dividend: DividendConfig) => ({
  globals,
  currency,
  isReversed: false,
  instrument: { instrumentid: 1, name: {}, currencycode: 'AED', dividend },
});

it('piles up the latest years by type, each type with its first dividend of a year', () => {
  const rows = [
    row('FNL', 2016, 0.1), row('INT', 2017, 0.2), row('FNL', 2017, 0.3), row('FNL', 2018, 0.4),
    row('SPL', 2018, 9), row('INT', 2019, 0.5), row('FNL', 2019, 0.0725), row('FNL', 2019, 8),
  ]; // prettier-ignore
  const config = { dividendtypes: ['INT', 'FNL'], dividendchartperiods: 3, chartcolors: ['navy'] };
  const { series, settings } = dividendsPerShare(rows, optionsFor(config));
  expect(series.map(({ name, points }) => [name, ...points])).toEqual([
    ['Final (Dirham)', [2017, 0.3], [2018, 0.4], [2019, 0.0725]],
    ['Interim (Dirham)', [2017, 0.2], [2018, null], [2019, 0.5]],
  ]);
  expect(series[1]).toMatchObject({ color: 'navy', isStacked: true, labels: { position: 'inside' } });
  expect(series[0]!.format(0.0725)).toBe('0.0725');
  expect(settings.max).toBeCloseTo(0.5725);

  const single = dividendsPerShare(rows, optionsFor({ ...config, dividendtypes: ['FNL'] })).series;
  expect(single).toMatchObject([{ isStacked: false, labels: { color: '#000000', position: 'top' } }]);
  expect(dividendsPerShare(undefined, optionsFor(config)).series).toEqual([]);
  expect(dividendsPerShare(rows, optionsFor({})).series).toEqual([]);
});

it('puts each amount under its year, whichever order the service has', () => {
  const config = { dividendtypes: ['FNL', 'INT'], dividendchartperiods: 3 };
  const rows = [
    row('FNL', 2019, 0.1), row('FNL', 2020, 0.2), row('INT', 2017, 0.3), row('INT', 2018, 0.4), row('INT', 2020, 0.5),
  ]; // prettier-ignore
  const { series } = dividendsPerShare(rows, optionsFor(config));
  expect(Object.fromEntries(series.map(({ id, points }) => [id, points]))).toEqual({
    FNL: [[2018, null], [2019, 0.1], [2020, 0.2]],
    INT: [[2018, 0.4], [2019, null], [2020, 0.5]],
  }); // prettier-ignore
  const yields = [4, 3, 2, 1].map((YieldPer) => ({ DateObj: { y: 2016 + YieldPer }, YieldPer }));
  expect(dividendYields(yields, optionsFor(config)).series[0]!.points).toEqual([
    [2018, 2],
    [2019, 3],
    [2020, 4],
  ]);
});

it('leaves out a type that was last paid before the years in sight', () => {
  const rows = [row('SPL', 2015, 0.2), row('FNL', 2016, 0.1), row('FNL', 2017, 0.3)];
  const config = { dividendtypes: ['FNL', 'SPL'], dividendchartperiods: 2, chartcolors: ['gold', 'navy'] };
  const { series } = dividendsPerShare(rows, optionsFor(config));
  // The next type doesn't get the colour of the one that is left out
  expect(series).toMatchObject([{ id: 'FNL', color: 'navy' }]);
  expect(chartText(series, globals)).toContain('2016 0.10 – 2017 0.30');
});

it('says where a type begins that was not paid in the first year', () => {
  const rows = [row('INT', 2017, 0.2), row('FNL', 2016, 0.1), row('FNL', 2017, 0.3)];
  const { series } = dividendsPerShare(
    rows,
    optionsFor({ dividendtypes: ['FNL', 'INT'], dividendchartperiods: 2 }),
  );
  expect(chartText(series, globals)).not.toContain('0.00');
});

it.each([
  [5.6, ['0.0', '2.0', '4.0', '6.0']],
  [0.28, ['0.0', '0.1', '0.2', '0.3']],
  [0.2, ['0.00', '0.05', '0.10', '0.15', '0.20']],
  [0.011, ['0.000', '0.005', '0.010', '0.015']],
])('tells the steps of a scale up to %d%% apart', (YieldPer, texts) => {
  const { settings } = dividendYields(
    [{ DateObj: { y: 2026 }, YieldPer }],
    optionsFor({ dividendchartperiods: 3 }),
  );
  const { step } = roundScale(YieldPer);
  expect(texts.map((_, at) => settings.yFormat!(at * step))).toEqual(texts);
});

it('shows years with a yield only, each in the colour that belongs to its place in the answer', () => {
  const rows = [3.1, 0, 2.5, 4, -1, 2.256].map((YieldPer, at) => ({ DateObj: { y: 2015 + at }, YieldPer }));
  const yearcolors = ['c0', 'c1', 'c2', 'c3', 'c4', 'c5'];
  const { series } = dividendYields(rows, optionsFor({ dividendchartperiods: 3, yearcolors }));
  const [yields] = series;
  expect(yields!.points).toEqual([
    [2017, 2.5],
    [2018, 4],
    [2020, 2.256],
  ]);
  expect(yields!.points.map((point) => yields!.colorOf!(point))).toEqual(['c2', 'c3', 'c5']);
  expect(yields!.format(2.256)).toBe('2.26%');
});

it.each([
  ['an amount with its own decimals', 0.0725, 2, false, 4],
  ['a round amount', 1.5, 2, false, 2],
  ['yen', 22.5, 0, false, 1],
  ['an endless amount', 1 / 3, 2, false, 4],
  ['a converted amount', 1.2345, 2, true, 2],
  ['a few yen that were dirhams', 2.4669, 0, true, 2],
  ['many yen that were dirhams', 246.69, 0, true, 0],
  ['a small converted amount', 0.0191, 2, true, 4],
])('gives %s its decimals', (_, amount, decimalDigits, isConverted, digits) => {
  expect(dividendDigits(amount, { ...currency, decimalDigits, isConverted })).toBe(digits);
});
