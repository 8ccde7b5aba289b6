import { bandOf, gaugePosition, joinedName } from './rating-bands';

it.each([
  [1, 'Buy', 0],
  [1.8, 'Buy', 20],
  [1.81, 'Out', 20.25],
  [2.6, 'Out', 40],
  [3, 'Hold', 50],
  [3.4, 'Under', 60],
  [4.2, 'Sell', 80],
  [5, 'Sell', 100],
  [5.2, undefined, 0],
  [0.5, undefined, 0],
  [NaN, undefined, 0],
])('a rating of %f is in the band %s, at %f percent', (rating, band, position) => {
  expect(bandOf(rating)?.phrase).toBe(band);
  expect(gaugePosition(rating)).toBeCloseTo(position);
});

it('joins names that may break', () => {
  expect(['Out-perform', 'Hold', 'Ver-kaufen', 'Sell-'].map((name) => joinedName(name))).toEqual([
    'Outperform',
    'Hold',
    'Verkaufen',
    'Sell-',
  ]);
});
