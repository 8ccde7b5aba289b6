import { gainOf } from './gain';

const days = { StartDate: '2025-12-22T00:00:00', EndDate: '2026-12-22T00:00:00' };

it.each([
  ['has risen', 100, 9.5, 1200, [950, 250, 26.315789473684212]],
  ['has fallen', 100, 12, 900, [1200, -300, -25]],
  ['was bought by amount and has stayed', 1000 / 3.3, 3.3, 1000, [1000, 0, 0]],
  ['has stayed, with a price of four digits', 1000 / 12.21, 12.21, 1000, [1000, 0, 0]],
  ['has stayed, with a rounded number of shares', 212.765957446809, 4.7, 1000, [1000, 0, 0]],
  ['has gained a cent on billions', 1e9, 12, 12e9 + 0.01, [12e9, 0.01, 8.3e-11]],
  ['was worth nothing', 0, 12, 0, [0, 0, 0]],
])('reckons an investment that %s', (_, ShareBought, StartPrice, EndValue, expected) => {
  const { startValue, change, percent } = gainOf({
    ...days,
    ShareBought,
    StartPrice,
    EndPrice: 1,
    EndValue,
  });
  [startValue, change, percent].forEach((figure, at) => expect(figure).toBeCloseTo(expected[at]!, 5));
  expect(Math.sign(change)).toBe(Math.sign(expected[1]!));
});
