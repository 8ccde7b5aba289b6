import { scaleEnds } from './scale-ends';

it.each([
  [[10.4, 10.2, 10.8], 10.5, null, null],
  [[10.4, 10.4], 10.4, null, null],
  [[10.4, 10.2, 10.8], 11, 10.2, 11.1],
  [[10.4, 10.2, 10.8], 10, 9.9, 10.8],
  // The previous close is the lowest or the highest price, or almost
  [[10.4, 10.2, 10.8], 10.2, 10.125, 10.8],
  [[10.4, 10.2, 10.8], 10.8, 10.2, 10.875],
  [[10.4, 10.2, 10.8], 10.24, 10.17, 10.8],
  // Prices near 0: the line still fills the chart, and the scale stays above 0
  [[1.284, 1.296], 1.279, 1.276875, 1.296],
  [[0.0009, 0.001], 0.0008, 0.000775, 0.001],
])('fits the prices %j and the previous close %d into one scale', (prices, previous, min, max) => {
  const points = prices.map((price, time): [number, number] => [time, price]);
  expect(scaleEnds(points, previous)).toEqual({ min, max });
});
