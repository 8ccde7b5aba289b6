import type { ChartSeries } from './chart-model';
import { columnsOf } from './columns';

const time = (day: number) => new Date(2026, 2, day).getTime();
const one = (kind: ChartSeries['kind'], ...points: [number, number | null][]): ChartSeries => ({
  id: kind,
  name: kind,
  kind,
  color: '#000',
  points,
  format: String,
});

it('averages prices and sums up volumes of the points that it draws as one', () => {
  const points = [2, 3, 4, 5, 6, 9, 10].map((day): [number, number] => [time(day), day]);
  const { xs, groupSizes, values } = columnsOf([one('area', ...points), one('columns', ...points)], {}, 30);
  expect(xs).toEqual([time(2), time(9)]);
  expect(groupSizes).toEqual([5, 5]);
  expect(values).toEqual([
    [[4], [9.5]],
    [[20], [19]],
  ]);
});

it('tells a single day from a group that has just begun', () => {
  const price = one('area', ...[6, 9, 10, 11, 12, 13, 16].map((day): [number, number] => [time(day), day]));
  expect(columnsOf([price], {}, 45).groupSizes).toEqual([1, 5, 1]);
  const begun = { ...price, points: [...price.points, [time(17), 17] as const] };
  expect(columnsOf([price, one('line', [time(17), 17])], {}, 45).groupSizes).toEqual([1, 5, 1]);
  expect(columnsOf([begun], {}, 45).groupSizes).toEqual([1, 5, 5]);
});

it('puts series with different days side by side, with gaps where one has no value', () => {
  const { xs, values } = columnsOf(
    [one('line', [time(2), 1], [time(4), 3]), one('line', [time(3), 2], [time(4), null])],
    { groupWidth: 0 },
    300,
  );
  expect(xs).toEqual([time(2), time(3), time(4)]);
  expect(values).toEqual([
    [[1], undefined, [3]],
    [undefined, [2], undefined],
  ]);
});

it('draws several candles as one, which opens with the first and closes with the last', () => {
  const candles: ChartSeries = {
    ...one('candles'),
    points: [
      [time(2), 10, 11, 9, 12],
      [time(3), 11, 14, 10, 15],
      [time(4), 14, 13, 8, 14],
      [time(9), 5, 6, 4, 7],
    ],
  };
  const { values } = columnsOf([candles], {}, 30);
  expect(values).toEqual([
    [
      [10, 13, 8, 15],
      [5, 6, 4, 7],
    ],
  ]);
});
