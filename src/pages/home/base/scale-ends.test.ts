import { scaleEnds } from './scale-ends';

it.each([
  [10.5, null, null],
  [10.2, null, null],
  [11, 10.2, 11.1],
  [10, 9.9, 10.8],
])('keeps a previous close of %d in sight', (previous, min, max) => {
  const ends = scaleEnds(
    [10.4, 10.2, 10.8].map((price, time) => [time, price]),
    previous,
  );
  expect(ends).toEqual({ min, max });
});
