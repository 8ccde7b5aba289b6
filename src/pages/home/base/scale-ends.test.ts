import { scaleEnds } from './scale-ends';

it.each([
  [[10.4, 10.2, 10.8], 10.5, null, null],
  [[10.4, 10.2, 10.8], 10.2, null, null],
  [[10.4, 10.2, 10.8], 11, 10.2, 11.08],
  [[10.4, 10.2, 10.8], 10, 9.92, 10.8],
  // Prices near 0: the line still fills the chart, and the scale stays above 0
  [[1.284, 1.296], 1.279, 1.2773, 1.296],
  [[0.0009, 0.001], 0.0008, 0.00078, 0.001],
])('fits the prices %j and the previous close %d into one scale', (prices, previous, min, max) => {
  const points = prices.map((price, time): [number, number] => [time, price]);
  expect(scaleEnds(points, previous)).toEqual({ min, max });
});
