import { dayOf } from '../../common/days';
import { dayWithin, wheelDays } from './wheel-days';

const bounds = { min: '2014-03-12', max: '2026-12-22' };

it('offers no day before the first and none after the last', () => {
  expect(wheelDays('2014-03-20', bounds)).toMatchObject({ months: [3, 4, 5, 6, 7, 8, 9, 10, 11, 12] });
  expect(wheelDays('2014-03-20', bounds).days[0]).toBe(12);
  expect(wheelDays('2026-12-01', bounds).days.at(-1)).toBe(22);
  expect(wheelDays('2024-02-01', bounds).days).toHaveLength(29);
  expect(wheelDays('2024-02-01', bounds).years).toHaveLength(13);
  expect(wheelDays('2024-02-01', { max: '2026-12-22' }).years[0]).toBe(1926);
});

it.each([
  ['a day that a month lacks', dayOf(2026, 2, 31), '2026-02-28'],
  ['a day too early', dayOf(2014, 1, 31), '2014-03-12'],
  ['a day too late', dayOf(2026, 12, 31), '2026-12-22'],
])('turns %s into the nearest one', (_, day, nearest) => {
  expect(dayWithin(day, bounds)).toBe(nearest);
});

it('has one day left where the bounds have crossed, as for a share that is new', () => {
  const crossed = { min: '2026-12-22', max: '2026-12-21' };
  const day = dayWithin('2025-12-22', crossed);
  expect(day).toBe('2026-12-22');
  expect(wheelDays(day, crossed)).toEqual({ years: [2026], months: [12], days: [22] });
});
