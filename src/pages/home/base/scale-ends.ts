import type { SeriesPoint } from '../../../services/chart-series';

/**
 * Limits of a price scale that includes the previous close, with room for its label above or below the
 * prices. Null leaves them to the chart.
 */
export function scaleEnds(
  points: SeriesPoint[],
  previousClose: number,
): { min: number | null; max: number | null } {
  const prices = points.map(([, price]) => price);
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  // An eighth of the distance to the other end is enough for the label, at any price level
  const beyond = (end: number) => Number((previousClose + (previousClose - end) / 8).toPrecision(12));
  if (beyond(low) > high) return { min: low, max: beyond(low) };
  if (beyond(high) < low) return { min: beyond(high), max: high };
  return { min: null, max: null };
}
