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
 * Removes rounding errors: 1000 buys 212.765957446808… shares at 4.70, of which the service sends 15 digits. At an
 * unchanged price the difference must be 0. The limit goes by the amount, so it fits all currencies.
 */
const withoutRoundingError = (difference: number, amount: number): number =>
  Math.abs(difference) < Math.abs(amount) * 1e-14 ? 0 : difference;
