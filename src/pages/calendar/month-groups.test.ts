import type { CalendarEvent } from '../../services/calendar-service';
import { monthsOf, startMonth } from './month-groups';

const groups = (...months: string[]) =>
  monthsOf(
    months.map((month) => ({
      divider: month,
      data: ['20T10:00:00', '03T00:00:00'].map((day) => ({ EventDate: `${month}-${day}` }) as CalendarEvent),
    })),
  );

it('puts the events of a month in their order', () => {
  const [may] = groups('2027-05');
  expect(may).toMatchObject({ key: 202705, year: 2027, month: 5, name: '2027-05' });
  expect(may!.events.map(({ EventDate }) => EventDate)).toEqual([
    '2027-05-03T00:00:00',
    '2027-05-20T10:00:00',
  ]);
});

it.each([
  [['2027-03', '2027-04', '2027-05'], 202704],
  [['2027-05', '2027-06'], 202705],
  [['2027-02', '2027-06'], 202706],
  [['2027-03', '2027-06', '2026-04'], 202703],
  [['2028-02', '2028-04'], 202802],
  [[], undefined],
])('opens %j in April 2027 with %s', (months, expected) => {
  expect(startMonth(groups(...months), new Date(2027, 3, 9))?.key).toBe(expected);
});
