import type { KeyFinancialPoint, KeyFinancialSeries } from '../../services/key-financial-service';

export interface KeyFigureRow {
  series: KeyFinancialSeries;
  /** Under the periods, the latest first; nothing where the series has none */
  cells: (KeyFinancialPoint | undefined)[];
}

export interface KeyFigureTable {
  /** The latest first */
  periods: string[];
  groups: { title: string; rows: KeyFigureRow[] }[];
}

/** The year first, whichever way it is written: "2025", "Q3 2026", "31/12/2025", "2025-12-31" */
const numbersOf = (period: string): number[] => {
  const numbers = (period.match(/\d+/g) ?? []).map(Number);
  return numbers[0]! > 31 ? numbers : numbers.reverse();
};

/** As far as their numbers tell; "Mar 2026" has but its year */
function isLater(one: string, other: string): boolean {
  const [ones, others] = [numbersOf(one), numbersOf(other)];
  const place = ones.findIndex((number, at) => number !== others[at]);
  return ones[place]! > others[place]!;
}

/**
 * The periods of all series, the latest first. Their order is that of the series, whatever companies call a quarter or
 * a half-year; their numbers tell where those stand that have no neighbour in common with the others. The longest series
 * comes first: a segment that ended in spring has nothing in common with one that began in summer, both have with it.
 */
function periodsOf(list: KeyFinancialSeries[]): string[] {
  const periods: string[] = [];
  for (const { Data } of [...list].sort((one, other) => other.Data.length - one.Data.length)) {
    let next = 0;
    for (const { Key } of [...Data].reverse()) {
      let at = periods.indexOf(Key);
      if (at < 0) {
        at = next;
        while (isLater(periods[at] ?? '', Key)) at++;
        periods.splice(at, 0, Key);
      }
      next = at + 1;
    }
  }
  return periods;
}

const newestFirst = (points: KeyFinancialPoint[], most: number): KeyFinancialPoint[] =>
  points.slice(-most).reverse();

/**
 * Each value below its own period, of which there are `most` at most. What has none of the latest periods keeps its
 * order, and its cells tell their own. `titleOf` tells the group of a series.
 */
export function keyFigureTable(
  list: KeyFinancialSeries[],
  most: number,
  titleOf: (series: KeyFinancialSeries) => string,
): KeyFigureTable {
  if (!(most > 0)) most = 0;
  const periods = periodsOf(list).slice(0, most);

  const groups = new Map<string, KeyFigureRow[]>();
  for (const series of list) {
    const aligned = periods.map((period) => series.Data.find(({ Key }) => Key === period));
    const cells = aligned.some(Boolean) || !most ? aligned : newestFirst(series.Data, most);
    const title = titleOf(series);
    groups.set(title, [...(groups.get(title) ?? []), { series, cells }]);
  }
  return { periods, groups: [...groups].map(([title, rows]) => ({ title, rows })) };
}
