import { groupStarts, labelPositions } from './groups';

const at = (text: string) => new Date(text).getTime();
/** Adds days by date, since days have 23 or 25 hours when the clocks change */
const daysLater = (time: number, days: number) => {
  const date = new Date(time);
  return date.setDate(date.getDate() + days);
};

/** Trading days from Monday to Friday */
const days = (from: string, count: number) =>
  Array.from({ length: count * 2 }, (_, day) => daysLater(at(`${from}T00:00`), day))
    .filter((time) => ![0, 6].includes(new Date(time).getDay()))
    .slice(0, count);
const minutes = Array.from({ length: 300 }, (_, minute) => at('2026-03-05T10:00') + minute * 60_000);

const names = (xs: number[], positions: number[]) =>
  positions.map((position) => new Date(xs[position]!).toString().slice(0, 21));

it('draws a quarter of an hour, a week or a month as one, whichever comes nearest to the room', () => {
  expect(groupStarts(minutes, 300)).toHaveLength(300);
  expect(names(minutes, groupStarts(minutes, 21)).slice(0, 2)).toEqual([
    'Thu Mar 05 2026 10:00',
    'Thu Mar 05 2026 10:15',
  ]);
  const quarter = days('2026-03-04', 65);
  expect(names(quarter, groupStarts(quarter, 21)).slice(0, 3)).toEqual([
    'Wed Mar 04 2026 00:00',
    'Mon Mar 09 2026 00:00',
    'Mon Mar 16 2026 00:00',
  ]);
  // 65 days are nearer to the wanted 63 groups than 13 weeks
  expect(groupStarts(quarter, 63)).toHaveLength(65);
  const years = days('2021-03-04', 1300);
  expect(names(years, groupStarts(years, 60)).slice(0, 2)).toEqual([
    'Thu Mar 04 2021 00:00',
    'Thu Apr 01 2021 00:00',
  ]);
});

it('lets weeks begin where the market has them begin', () => {
  const xs = days('2026-03-02', 20);
  const fromWednesday = groupStarts(xs, 5, () => 3);
  expect(names(xs, fromWednesday).slice(0, 2)).toEqual(['Mon Mar 02 2026 00:00', 'Wed Mar 04 2026 00:00']);
});

it('labels where hours, days and months begin, the first point only where it is a beginning', () => {
  expect(names(minutes, labelPositions(minutes, 6))).toEqual(
    [10, 11, 12, 13, 14].map((hour) => `Thu Mar 05 2026 ${hour}:00`),
  );
  const twoDays = [...minutes, ...minutes.map((time) => daysLater(time, 1))];
  expect(names(twoDays, labelPositions(twoDays, 2))).toEqual([
    'Thu Mar 05 2026 10:00',
    'Fri Mar 06 2026 10:00',
  ]);
  const quarter = days('2026-03-04', 65);
  expect(names(quarter, labelPositions(quarter, 4))).toEqual([
    'Wed Apr 01 2026 00:00',
    'Fri May 01 2026 00:00',
    'Mon Jun 01 2026 00:00',
  ]);
  expect(labelPositions([], 4)).toEqual([]);
});
