import type { ICalResult } from '../../services/ical-service';

/** What was paid for the shares, and what has become of it since */
export interface Gain {
  startValue: number;
  change: number;
  percent: number;
}

export function gainOf({ ShareBought, StartPrice, EndValue }: ICalResult): Gain {
  const startValue = ShareBought * StartPrice;
  const change = withoutTail(EndValue - startValue, startValue);
  return { startValue, change, percent: startValue ? (change / startValue) * 100 : 0 };
}

/** 1000 buys 303.0303… shares at 3.30, which come to 999.9999999999999: a price that stayed would have risen */
const withoutTail = (difference: number, amount: number): number =>
  Math.abs(difference) < Math.abs(amount) * Number.EPSILON * 10 ? 0 : difference;
