import { dayOn } from '../days';
import type { GlobalVars } from '../global-vars';
import type { InstrumentConfig } from '../records';
import { utcOffset } from './market';
import { marketOffset } from './trading';

/** Today by the calendar of an instrument's market: "2026-03-05". Without a market it is the device's. */
export function marketDay(
  globals: GlobalVars,
  instrument: InstrumentConfig | undefined,
  now = Date.now(),
): string {
  const offset = instrument && marketOffset(globals, instrument);
  return offset
    ? new Date(now + utcOffset(offset) * 60_000).toISOString().slice(0, 10)
    : dayOn(new Date(now));
}
