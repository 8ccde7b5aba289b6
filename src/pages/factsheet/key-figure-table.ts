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

/** "2025" and "Q3 2026" as numbers that can be compared; a whole year comes after its parts */
function rankOf(period: string): number {
  const year = /\d{4}/.exec(period)?.[0];
  if (!year) return NaN;
  return Number(year + (/\d/.exec(period.replace(year, ''))?.[0] ?? '9'));
}

const newestFirst = (points: KeyFinancialPoint[], most: number): KeyFinancialPoint[] =>
  points.slice(-most).reverse();

/**
 * Each value below its own period, of which there are `most` at most. What has none of the latest periods, or names
 * them in its own way, keeps its order. `titleOf` tells the group of a series.
 */
export function keyFigureTable(
  list: KeyFinancialSeries[],
  most: number,
  titleOf: (series: KeyFinancialSeries) => string,
): KeyFigureTable {
  if (!(most > 0)) most = 0;
  const known = [...new Set(list.flatMap(({ Data }) => Data.map(({ Key }) => Key)))].filter(rankOf);
  const latest = known.sort((one, other) => rankOf(other) - rankOf(one)).slice(0, most);
  const own = most ? newestFirst(list[0]?.Data ?? [], most).map(({ Key }) => Key) : [];
  const periods = latest.length > 0 ? latest : own;

  const groups = new Map<string, KeyFigureRow[]>();
  for (const series of list) {
    const aligned = periods.map((period) => series.Data.find(({ Key }) => Key === period));
    const cells = aligned.some(Boolean) || !most ? aligned : newestFirst(series.Data, most);
    const title = titleOf(series);
    groups.set(title, [...(groups.get(title) ?? []), { series, cells }]);
  }
  return { periods, groups: [...groups].map(([title, rows]) => ({ title, rows })) };
}
