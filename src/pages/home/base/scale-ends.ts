import type { SeriesPoint } from '../../../services/chart-series';

/** Limits of a price scale that includes the previous close. Null leaves them to the chart. */
export function scaleEnds(
  points: SeriesPoint[],
  previousClose: number,
): { min: number | null; max: number | null } {
  const prices = points.map(([, price]) => price);
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  // Adds a tenth of the distance as space for the line's label, which suits any price level
  const beyond = (end: number) => Number((previousClose + (previousClose - end) / 10).toPrecision(12));
  if (previousClose > high) return { min: low, max: beyond(low) };
  if (previousClose < low) return { min: beyond(high), max: high };
  return { min: null, max: null };
}
