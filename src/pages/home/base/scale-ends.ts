import type { SeriesPoint } from '../../../services/chart-series';

/** The ends of a price scale on which the previous close is in sight; null lets the scale follow the prices */
export function scaleEnds(
  points: SeriesPoint[],
  previousClose: number,
): { min: number | null; max: number | null } {
  const prices = points.map(([, price]) => price);
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  if (previousClose > high) return { min: low, max: previousClose + 0.1 };
  if (previousClose < low) return { min: previousClose - 0.1, max: high };
  return { min: null, max: null };
}
