import type { ChartSeries, ChartSettings } from './chart-model';
import { chartOption } from './chart-option';
import { columnsOf } from './columns';

const look = {
  color: '',
  strong: '',
  line: '',
  ground: '',
  fontFamily: '',
  fontSize: 11,
  widthOf: (text: string) => 7 * text.length,
};
const column = (id: string, points: ChartSeries['points'], more: Partial<ChartSeries> = {}): ChartSeries => ({
  id,
  name: id,
  kind: 'columns',
  color: 'teal',
  points,
  format: String,
  ...more,
});

interface Drawing {
  grid: { left: number; right: number; top: number; height: number };
  series: { data: { value: unknown; itemStyle?: { color?: string; borderRadius?: number[] } }[] }[];
  yAxis: { axisLabel: { customValues?: number[] } }[];
  xAxis: { data: number[]; axisLabel: { formatter(value: string, at: number): string } };
}

function drawing(series: ChartSeries[], settings: ChartSettings, width = 300) {
  const columns = columnsOf(series, settings, width);
  return chartOption(series, settings, columns, { width, height: 200 }, look) as never as Drawing;
}

it('leaves a colour with its point, whatever is missing beside it', () => {
  const colors: Record<number, string> = { 2024: 'red', 2026: 'blue' };
  const years = column(
    'yield',
    [
      [2023, 1],
      [2024, 2],
      [2025, null],
      [2026, 3],
    ],
    { colorOf: ([year]) => colors[year] },
  );
  const { data } = drawing([years], { groupWidth: 0 }).series[0]!;
  expect(data.map(({ itemStyle }) => itemStyle?.color)).toEqual([undefined, 'red', undefined, 'blue']);
});

it('rounds the top of each pile, which need not belong to the first series', () => {
  const [final, interim] = [
    column('final', [[2025, 2], [2026, null]], { isStacked: true }),
    column('interim', [[2025, 1], [2026, 1]], { isStacked: true }),
  ]; // prettier-ignore
  const { series } = drawing([final, interim], { groupWidth: 0 });
  const isRound = series.map(({ data }) => data.map(({ itemStyle }) => !!itemStyle?.borderRadius));
  expect(isRound).toEqual([
    [true, false],
    [false, true],
  ]);
});

it('turns the values of many columns where they are too wide, and leaves room around few', () => {
  const look = (
    count: number,
    value: number,
    width = 320,
    areLevel = false,
    unit = '',
    position: 'top' | 'inside' = 'inside',
  ) => {
    const years = column(
      'dividend',
      Array.from({ length: count }, (_, at) => [2017 + at, value]),
      {
        labels: { color: 'white', position, areLevel },
        format: (given) => `${given}${unit}`,
      },
    );
    const [one] = drawing([years], { groupWidth: 0 }, width).series as never as Look[];
    return [one!.barCategoryGap, one!.label.rotate];
  };
  interface Look {
    barCategoryGap: unknown;
    label: { rotate: number };
  }
  expect(look(5, 0.11)).toEqual(['33%', 0]);
  expect(look(10, 0.11)).toEqual([5, 0]);
  expect(look(10, 0.0725)).toEqual([5, 90]);
  // "1.26%" is wider than "1.263"
  expect(look(9, 1.263, 338)).toEqual([5, 0]);
  expect(look(9, 1.26, 338, false, '%')).toEqual([5, 90]);
  // Above its column a value may be wider than the column
  expect(look(5, 1.23, 300, false, '%')).toEqual(['33%', 90]);
  expect(look(5, 1.23, 300, false, '%', 'top')).toEqual(['33%', 0]);
  // With `areLevel` the labels are never rotated
  expect(look(10, 0.0725, 500, true)).toEqual(['33%', 0]);
});

it('leaves room below columns for their years, also if the values above stand upright', () => {
  const years = column(
    'yield',
    [2022, 2023, 2024, 2025, 2026].map((year) => [year, 1.23]),
    { labels: { color: 'black', position: 'top' }, format: (value) => `${value}%` },
  );
  const settings = { groupWidth: 0, labelsEveryPoint: true, xLabel: String, plotHeight: 0.8 };
  const { top, height } = drawing([years], settings, 220).grid;
  // The chart is 200 px high
  expect(200 - top - height).toBeGreaterThan(2 * look.fontSize);
  expect(drawing([{ ...years, labels: undefined }], settings, 220).grid.height).toBe(160);
});

it('names the lowest and the highest price, not the ends of a scale with room for the previous close', () => {
  const prices = column('price', [[1, 0.12], [2, 0.2]], { kind: 'line' }); // prettier-ignore
  const named = (value: number) => {
    const line = { value, label: '', color: '' };
    const { yAxis } = drawing([prices], { groupWidth: 0, yLabels: 'ends', min: -0.01, max: 0.3, line });
    return yAxis[0]?.axisLabel.customValues;
  };
  expect([0.01, 0.12, 0.25].map(named)).toEqual([
    [0.01, 0.2],
    [0.12, 0.2],
    [0.12, 0.25],
  ]);
});

it('leaves room beside the chart for 1,000 above 999', () => {
  const format = (value: number) => value.toLocaleString('en');
  const prices = column('price', [[1, 985], [2, 999]], { kind: 'line', format }); // prettier-ignore
  const { right } = drawing([prices], { groupWidth: 0, yLabels: 'all' }).grid;
  // The library leaves 8 px between chart and labels
  expect(right).toBeGreaterThanOrEqual(8 + look.widthOf('1,000'));
});

it('leaves no part of a value on a column that is too low for it', () => {
  const labels = { color: 'white', position: 'inside' as const };
  const years = (...values: (number | null)[]) =>
    values.map((value, at): [number, typeof value] => [2017 + at, value]);
  const seen = (series: ChartSeries[]) =>
    drawing(series, { groupWidth: 0 }, 120).series.map(({ data }) =>
      data.map((point) => (point as { label?: object }).label ?? 'inside'),
    );
  const above = expect.objectContaining({ position: 'top', color: look.strong }) as unknown;
  const yields = column('yield', years(9.8, 1.1, 5, 0, 4, 0.4), { labels, isStacked: true });
  expect(seen([yields])).toEqual([['inside', above, 'inside', above, 'inside', above]]);

  const final = column('final', years(0.4, 0.0525, 0.05), { labels, isStacked: true });
  const interim = column('interim', years(0.2, 0.0125, null), { labels, isStacked: true });
  expect(seen([final, interim])).toEqual([
    ['inside', { show: false }, above],
    ['inside', { show: false }, 'inside'],
  ]);
});

it('names every other year where they would run into each other, the latest always', () => {
  const years = column(
    'dividend',
    Array.from({ length: 8 }, (_, at) => [2019 + at, 1]),
  );
  const named = (width: number) => {
    const settings = { groupWidth: 0, labelsEveryPoint: true, xLabel: String };
    const { data, axisLabel } = drawing([years], settings, width).xAxis;
    return data.map((_, at) => axisLabel.formatter('', at)).filter(Boolean);
  };
  expect(named(320)).toHaveLength(8);
  expect(named(200)).toEqual(['2020', '2022', '2024', '2026']);
});

it('names each date of an intraday chart once', () => {
  const hours = [2, 3, 4].flatMap((day) => [10, 11, 12, 13, 14].map((hour) => new Date(2026, 2, day, hour)));
  const points = hours.map((time): [number, number] => [time.getTime(), 1]);
  const settings = { groupWidth: 0, xLabel: (x: number) => String(new Date(x).getDate()) };
  const { data, axisLabel } = drawing([column('price', points)], settings, 600).xAxis;
  expect(data.map((_, at) => axisLabel.formatter('', at)).filter(Boolean)).toEqual(['2', '3', '4']);
});

it('names a year where it begins, and not half-way where its beginning is cut off', () => {
  const days = Array.from({ length: 1096 }, (_, day) => new Date(2023, 11, 23 + day).getTime());
  const settings = { groupWidth: 0, xLabel: (x: number) => String(new Date(x).getFullYear()) };
  const points = days.map((time): [number, number] => [time, 1]);
  const { axisLabel } = drawing([column('price', points)], settings, 600).xAxis;
  const named = days.filter((_, at) => axisLabel.formatter('', at));
  expect(named).toEqual([2025, 2026].map((year) => new Date(year, 0).getTime()));
});

it('leaves out a last label that would be cut off, unless it fits below the labels of the other axis', () => {
  const days = Array.from({ length: 180 }, (_, day) => new Date(2026, 6, 10 + day).getTime());
  const points = days.map((time): [number, number] => [time, 1]);
  const xLabel = (x: number) => new Date(x).toLocaleString('en', { month: 'long' });
  const last = (yLabels?: 'all') => {
    const settings: ChartSettings = { groupWidth: 0, labelsEveryMonth: true, xLabel, yLabels };
    const { axisLabel } = drawing([column('price', points)], settings, 600).xAxis;
    return days
      .map((_, at) => axisLabel.formatter('', at))
      .filter(Boolean)
      .at(-1);
  };
  expect([last(), last('all')]).toEqual(['December', 'January']);
});

it('tells a label what stands beside it, and leaves out every second month without room', () => {
  const days = Array.from({ length: 200 }, (_, day) => new Date(2026, 6, 10 + day).getTime());
  const month = (x?: number) => (x === undefined ? '-' : new Date(x).getMonth() + 1);
  const settings: ChartSettings = {
    groupWidth: 0,
    labelsEveryMonth: true,
    xLabel: (x, before, after) => [before, x, after].map(month).join(' '),
  };
  const labels = (width: number) => {
    const { data, axisLabel } = drawing(
      [
        column(
          'volume',
          days.map((x) => [x, 1]),
        ),
      ],
      settings,
      width,
    ).xAxis;
    return data.map((_, at) => axisLabel.formatter('', at)).filter(Boolean);
  };
  expect(labels(400)).toEqual(['- 8 9', '8 9 10', '9 10 11', '10 11 12', '11 12 1', '12 1 -']);
  expect(labels(200)).toEqual(['- 8 10', '8 10 12', '10 12 -']);
  // The first label would begin outside the chart
  expect(labels(140)).toEqual(['- 11 -']);
});

it('leaves room for the first and the last year where they are wider than their columns', () => {
  const sides = (width: number, isReversed = false, count = 6) => {
    const years = column(
      'yield',
      Array.from({ length: count }, (_, at) => [2021 + at, 1]),
    );
    const settings = { groupWidth: 0, labelsEveryPoint: true, xLabel: String, isReversed };
    const { left, right } = drawing([years], settings, width).grid;
    return [left, right];
  };
  // The label takes 28 px, a column 50 or 20
  expect(sides(300)).toEqual([0, 0]);
  expect(sides(120)).toEqual([0, 5]);
  expect(sides(120, true)).toEqual([5, 0]);
  // Every other year is named, the first of seven too
  expect(sides(140, false, 7)).toEqual([5, 5]);
});

it('keeps Arabic dates and times in their direction, and other labels unchanged', () => {
  const labelled = (label: string) => {
    const settings = { groupWidth: 0, labelsEveryPoint: true, xLabel: () => label };
    return drawing([column('price', [[1, 1]])], settings).xAxis.axisLabel.formatter('', 0); // prettier-ignore
  };
  expect(['15\u200f/12', '2:00 م', 'يناير\n2026'].map(labelled)).toEqual([
    '\u202b15\u200f/12\u202c',
    '\u202b2:00 م\u202c',
    '\u202bيناير\u202c\n2026',
  ]);
  expect(['15/12', '٢٠٢٦*', '2:00 PM'].map(labelled)).toEqual(['15/12', '٢٠٢٦*', '2:00 PM']);
});
