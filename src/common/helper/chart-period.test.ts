import { getDefaultChartPeriod, isDailyPeriod, periodCodes } from './chart-period';

it.each([
  ['1d', '1d', true],
  ['5d', '5d', true],
  ['3m', 3, false],
  ['1y', 12, false],
  ['3y', 36, false],
  ['max', 'max', false],
])('reads the chart period %s', (code, period, isDaily) => {
  expect(getDefaultChartPeriod(code)).toBe(period);
  expect(isDailyPeriod(period)).toBe(isDaily);
});

it.each(['1d, 3M,', ['1d', '3M']])('reads the periods of a company from %j', (setting) => {
  expect(periodCodes(setting)).toEqual(['1d', '3m']);
});
