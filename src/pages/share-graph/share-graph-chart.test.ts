import { BarChart, LineChart } from 'echarts/charts';
import { GridComponent } from 'echarts/components';
import { init, setPlatformAPI, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import { GlobalVars } from '../../common/global-vars';
import type { InstrumentConfig } from '../../common/records';
import type { ChartSeries } from '../../widgets/charts/chart-model';
import { chartOption } from '../../widgets/charts/chart-option';
import { columnsOf } from '../../widgets/charts/columns';
import { shareGraphSeries, shareGraphSettings } from './share-graph-chart';

const globals = new GlobalVars();
globals.configData = {};
globals.phrasesData = {
  ShareGraph: { AVGPrice: 'AVGPrice', WeeklyVol: 'WeeklyVol', MonthlyVol: 'MonthlyVol' },
};
const series = ['price', 'volume'].map((id): ChartSeries => ({
  id,
  name: id,
  kind: 'line',
  color: '',
  points: [],
  format: String,
}));

function bubble(groupSize: number, day: string, { isDaily = false, sharegraph = {} } = {}) {
  const instrument = { sharegraph } as InstrumentConfig;
  const settings = shareGraphSettings(series, isDaily, instrument, { decimalDigits: 2 }, globals);
  const { title, rows } = settings.bubble!({ x: new Date(day).getTime(), groupSize, values: [[1], [2]] });
  return [title, ...rows.map(({ name }) => name)];
}

it.each([
  [1, 'price', 'volume'],
  [5, 'AVGPrice', 'WeeklyVol'],
  [23, 'AVGPrice', 'MonthlyVol'],
  [66, 'price', 'volume'],
])('names what %i days drawn as one stand for', (groupSize, price, volume) => {
  expect(bubble(groupSize, '2026-03-04T00:00')).toEqual(['04/03/2026', price, volume]);
});

it('calls minutes drawn as one neither a week nor a month', () => {
  expect(bubble(15, '2026-03-04T10:15', { isDaily: true })).toEqual(['04/03/2026 10:15', 'price', 'volume']);
});

it('dates a week to its first day, which was Sunday until the market changed', () => {
  const sharegraph = { firstdayofweek: 1, firstdayofweekdate: '2022-01-03' };
  expect(bubble(5, '2026-03-04T00:00', { sharegraph })[0]).toBe('02/03/2026');
  expect(bubble(5, '2021-03-03T00:00', { sharegraph })[0]).toBe('28/02/2021');
  expect(bubble(23, '2026-03-04T00:00', { sharegraph })[0]).toBe('04/03/2026');
});

/** Labels of the price axis */
function levels(prices: number[], decimalDigits: number, isBond = false): string[] {
  const points = prices.map((price, minute): [number, number] => [
    new Date(2026, 2, 4, 10, minute).getTime(),
    price,
  ]);
  const currency = { code: 'AED', name: 'Dirham', decimalDigits, isChosen: false };
  const drawn = shareGraphSeries({ close: points, volume: points }, {}, currency, isBond, globals);
  const settings = shareGraphSettings(drawn, true, undefined, currency, globals);
  const size = { width: 360, height: 200 };
  const text = { color: 'black', fontFamily: 'serif', fontSize: 11 };
  const look = { ...text, line: '', strong: '', ground: '', widthOf: ({ length }: string) => 7 * length };
  use([BarChart, LineChart, GridComponent, SVGRenderer]);
  setPlatformAPI({ measureText: (level) => ({ width: look.widthOf(level) }) });
  const chart = init(null, null, { renderer: 'svg', ssr: true, ...size });
  chart.setOption(chartOption(drawn, settings, columnsOf(drawn, settings, size.width), size, look));
  const texts = [...chart.renderToSVGString().matchAll(/<text[^>]*>([^<]+)/g)].map(([, level]) => level!);
  chart.dispose();
  return texts;
}

it.each([
  [[12.3, 12.31], 2],
  [[12.3, 12.35], 2],
  [[361, 362], 0],
])('names each level of a quiet day once: %j', (prices, decimalDigits) => {
  const found = levels(prices, decimalDigits);
  expect(found.length).toBeGreaterThan(1);
  expect(new Set(found).size).toBe(found.length);
});

it.each([
  [12.47, '12.47'],
  // The average of several such prices differs by a rounding error
  [0.05, '0.05'],
])('names a price that never changes: %d', (price, named) => {
  const prices = Array<number>(60).fill(price);
  expect(levels(prices, 2)).toEqual([named]);
  expect(levels(prices, 2, true)).toEqual([named]);
});
