import type { SeriesPoint } from '../../../services/chart-series';

/** The ends of a price scale on which the previous close is in sight; null lets the scale follow the prices */
export function scaleEnds(
  points: SeriesPoint[],
  previousClose: number,
): { min: number | null; max: number | null } {
  const prices = points.map(([, price]) => price);
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  // Room for the label of the line, at any price level
  const beyond = (end: number) => Number((previousClose + (previousClose - end) / 10).toPrecision(12));
  if (previousClose > high) return { min: low, max: beyond(low) };
  if (previousClose < low) return { min: beyond(high), max: high };
  return { min: null, max: null };
}
