import { daysAfter, yesterday } from '../../common/days';
import { sinceFirstTrade, usualPeriod } from './investment-days';

it('begins with the year up to yesterday, over leap days too', () => {
  expect(usualPeriod(new Date(2026, 11, 23))).toEqual({ start: '2025-12-22', end: '2026-12-22' });
  expect(usualPeriod(new Date(2024, 2, 1))).toEqual({ start: '2023-03-01', end: '2024-02-29' });
  expect(daysAfter('2026-12-31', 1)).toBe('2027-01-01');
});

it('moves days that lie before the first trade', () => {
  const period = { start: '2014-01-01', end: '2014-03-12' };
  expect(sinceFirstTrade(period, undefined)).toEqual(period);
  expect(sinceFirstTrade(period, '2013-01-01')).toEqual(period);
  expect(sinceFirstTrade(period, '2014-02-01')).toEqual({ start: '2014-02-01', end: '2014-03-12' });
  expect(sinceFirstTrade(period, '2014-03-12')).toEqual({ start: '2014-03-12', end: yesterday() });
  const today = daysAfter(yesterday(), 1);
  expect(sinceFirstTrade(period, today)).toEqual({ start: today, end: today });
});
