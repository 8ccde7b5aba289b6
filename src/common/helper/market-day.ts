import { dayOn } from '../days';
import { MINUTE } from '../durations';
import type { GlobalVars } from '../global-vars';
import type { InstrumentConfig } from '../records';
import { utcOffset } from './market';
import { marketOffset } from './trading';

/**
 * Today's date in the time zone of an instrument's market, "2026-03-05"; in the device's time zone when the
 * market is unknown
 */
export function marketDay(
  globals: GlobalVars,
  instrument: Pick<InstrumentConfig, 'marketid' | 'baseutcoffset'> | undefined,
  now = Date.now(),
): string {
  const offset = instrument && marketOffset(globals, instrument);
  return offset
    ? new Date(now + utcOffset(offset) * MINUTE).toISOString().slice(0, 10)
    : dayOn(new Date(now));
}
