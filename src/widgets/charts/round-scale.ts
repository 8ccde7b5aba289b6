/** Axis from zero with about four steps of round numbers */
export interface RoundScale {
  step: number;
  end: number;
  /** Decimals for the labels, so that neighbours don't look the same */
  decimals: number;
}

const STEPS = 4;

export function roundScale(most: number): RoundScale {
  if (!(most > 0 && most < Infinity)) return { step: 1, end: 1, decimals: 0 };
  const power = Math.floor(Math.log10(most / STEPS));
  const leading = most / STEPS / 10 ** power;
  const round = [1, 2, 5].find((one) => leading <= one * 1.2) ?? 10;
  // Removes rounding errors like 0.30000000000000004
  const exact = (value: number) => Number(value.toPrecision(12));
  const step = exact(round * 10 ** power);
  const end = exact(Math.ceil(exact(most / step)) * step);
  return { step, end, decimals: Math.max(0, -Math.floor(Math.log10(step))) };
}
