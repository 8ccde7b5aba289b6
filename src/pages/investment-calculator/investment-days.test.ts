import { daysAfter } from '../../common/days';
import { tradedDays, usualPeriod } from './investment-days';

it('takes a year, over leap days too', () => {
  expect(usualPeriod('2026-12-22')).toEqual({ start: '2025-12-22', end: '2026-12-22' });
  expect(usualPeriod('2024-02-29')).toEqual({ start: '2023-03-01', end: '2024-02-29' });
  expect(daysAfter('2026-12-31', 1)).toBe('2027-01-01');
});

const last = '2026-12-22';

it.each([
  ['stays', undefined, ['2014-01-01', '2014-03-12'], ['2014-01-01', '2014-03-12']],
  ['begins with the first trade', '2014-02-01', ['2014-01-01', '2014-03-12'], ['2014-02-01', '2014-03-12']],
  ['is over before the first trade', '2014-03-12', ['2014-01-01', '2014-03-12'], ['2014-03-12', last]],
  ['has no past yet', '2026-12-23', ['2025-12-22', last], ['2026-12-23', '2026-12-23']],
  [
    'is left over from a share without a past',
    '2014-03-12',
    ['2026-12-23', '2026-12-23'],
    ['2025-12-22', last],
  ],
  ['ends later than the share has closed', '2014-03-12', ['2026-01-05', '2026-12-23'], ['2026-01-05', last]],
])('a period that %s', (_, first, [start, end], [from, to]) => {
  expect(tradedDays({ start: start!, end: end! }, first, last)).toEqual({ start: from, end: to });
});
