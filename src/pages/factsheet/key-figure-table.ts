import type { KeyFinancialPoint, KeyFinancialSeries } from '../../services/key-financial-service';

export interface KeyFigureRow {
  series: KeyFinancialSeries;
  /** One cell for each period. Undefined if the series has no value for it. */
  cells: (KeyFinancialPoint | undefined)[];
}

export interface KeyFigureTable {
  /** The latest first */
  periods: string[];
  groups: { title: string; rows: KeyFigureRow[] }[];
}

/** Numbers of a period, the year first: "2025", "Q3 2026", "31/12/2025", "2025-12-31" */
const numbersOf = (period: string): number[] => {
  const numbers = (period.match(/\d+/g) ?? []).map(Number);
  return numbers[0]! > 31 ? numbers : numbers.reverse();
};

/** Compares periods by their numbers. Month names aren't read: "Mar 2026" and "Jun 2026" count as equal. */
function isLater(one: string, other: string): boolean {
  const [ones, others] = [numbersOf(one), numbersOf(other)];
  const place = ones.findIndex((number, at) => number !== others[at]);
  return ones[place]! > others[place]!;
}

/**
 * Merges the periods of all series, latest first. The order comes from the series themselves, since companies
 * name quarters and half-years in many ways. Numbers decide only between periods that never occur in the same
 * series. The longest series comes first, because it has the most periods in common with the others.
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
 * Puts each value below its period, for the latest `most` periods. A series without a value in any of them
 * shows its own latest values, and each cell then names its period. `titleOf` returns the title of the group
 * of a series.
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
