import type { ICalResult } from '../../services/ical-service';

/** Value of the shares at the start, and how it has changed */
export interface Gain {
  startValue: number;
  change: number;
  percent: number;
}

export function gainOf({ ShareBought, StartPrice, EndValue }: ICalResult): Gain {
  const startValue = ShareBought * StartPrice;
  const change = withoutRoundingError(EndValue - startValue, startValue);
  return { startValue, change, percent: startValue ? (change / startValue) * 100 : 0 };
}

/**
 * Removes rounding errors: 1000 buys 303.0303… shares at 3.30, whose value is 999.9999999999999. At an unchanged
 * price the difference must be 0.
 */
const withoutRoundingError = (difference: number, amount: number): number =>
  Math.abs(difference) < Math.abs(amount) * Number.EPSILON * 10 ? 0 : difference;
