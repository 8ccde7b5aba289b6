import { barsOf } from './bars';

it.each([
  ['rising', [5, 10, 20], 'start', [90, 40, 15], true],
  ['falling, below zero', [-2, -8], 'end', [90, 15], false],
  ['mixed', [-4, 8], 'middle', [45, 20], true],
  ['all zero', [0, 0], 'end', [0, 0], true],
  ['small beside large', [1, 10], 'start', [90, 0], true],
  ['a single one', [7], 'start', [90], true],
  ['a missing one', [null, 4], 'start', [90, 0], true],
  ['none', [], 'end', [], true],
])('draws values that are %s', (_, values, zero, widths, hasRisen) => {
  const bars = barsOf(values.map((Value, at) => ({ Key: String(2020 + at), Value })));
  expect(bars).toMatchObject({ zero, hasRisen });
  expect(bars.rows.map(({ width }) => width)).toEqual(widths);
});
