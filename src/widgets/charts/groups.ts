/**
 * Groups dense points by calendar units, so that a column stands for a quarter of an hour, a week or a month.
 * This type returns the first day of the week at a given time, 0 for Sunday.
 */
export type WeekStart = (time: number) => number;

const monday: WeekStart = () => 1;

type UnitStart = (time: number, weekStart: WeekStart) => number;

const minutes =
  (step: number): UnitStart =>
  (time) => {
    const date = new Date(time);
    return date.setHours(date.getHours(), Math.floor(date.getMinutes() / step) * step, 0, 0);
  };
const hours =
  (step: number): UnitStart =>
  (time) => {
    const date = new Date(time);
    return date.setHours(Math.floor(date.getHours() / step) * step, 0, 0, 0);
  };
const week: UnitStart = (time, weekStart) => {
  const date = new Date(time);
  date.setHours(0, 0, 0, 0);
  return date.setDate(date.getDate() - ((date.getDay() - weekStart(time) + 7) % 7));
};
const months =
  (step: number): UnitStart =>
  (time) => {
    const date = new Date(time);
    const count = date.getFullYear() * 12 + date.getMonth();
    return new Date(0, count - (count % step) - 1900 * 12).getTime();
  };

const UNITS: UnitStart[] = [
  ...[1, 2, 5, 10, 15, 30].map(minutes),
  ...[1, 2, 6, 24].map(hours),
  week,
  ...[1, 3, 6, 12, 24, 60].map(months),
];

/** Indices at which a new unit begins. Undefined if there are more than `most`. */
function beginnings(
  xs: readonly number[],
  unit: UnitStart,
  most: number,
  weekStart: WeekStart,
): number[] | undefined {
  const found: number[] = [];
  let current: number | undefined;
  for (let index = 0; index < xs.length; index++) {
    const start = unit(xs[index]!, weekStart);
    if (start === current) continue;
    if (found.length === most) return undefined;
    current = start;
    found.push(index);
  }
  return found;
}

/**
 * Indices in `xs` at which a group begins. Chooses the calendar unit whose number of groups is nearest to
 * `wanted`.
 */
export function groupStarts(xs: readonly number[], wanted: number, weekStart = monday): number[] {
  let finer = xs.map((_, index) => index);
  if (xs.length <= wanted) return finer;
  for (const unit of UNITS) {
    const starts = beginnings(xs, unit, xs.length, weekStart)!;
    // Compares by ratio: twice as many groups are as far off as half as many
    if (starts.length <= wanted) return finer.length * starts.length < wanted ** 2 ? finer : starts;
    finer = starts;
  }
  return finer;
}

/** Indices at which a unit begins. The first point only counts if it lies at the beginning of its unit. */
function unitStarts(
  xs: readonly number[],
  unit: UnitStart,
  most: number,
  weekStart: WeekStart,
): number[] | undefined {
  // One more than needed, since the first may be removed
  const [first, ...others] = beginnings(xs, unit, most + 1, weekStart) ?? [];
  if (first === undefined) return undefined;
  // The first point may lie in the middle of a month. A trading day begins hours after midnight, so the first
  // point is compared with the others and not with the exact beginning of the unit.
  const lateness = (position: number) => xs[position]! - unit(xs[position]!, weekStart);
  const isBeginning = others.length === 0 || lateness(first) <= Math.max(...others.map(lateness));
  return isBeginning ? [first, ...others] : others;
}

/** Indices for labels: beginnings of hours, days, months or years, at most `most` of them */
export function labelPositions(xs: readonly number[], most: number, weekStart = monday): number[] {
  for (const unit of UNITS) {
    const positions = unitStarts(xs, unit, most, weekStart);
    if (positions && positions.length <= most) return positions;
  }
  return [];
}

/** Indices at which months begin: every `apart`th month, or fewer to keep to `most` */
export function monthPositions(xs: readonly number[], most: number, apart = 1): number[] {
  const all = unitStarts(xs, months(1), xs.length, monday) ?? [];
  const step = Math.max(apart, Math.ceil(all.length / Math.max(most, 1)));
  return all.filter((_, index) => index % step === 0);
}
