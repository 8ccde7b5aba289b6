import type { GlobalVars } from './global-vars';
import type { InstrumentConfig, ShareTypeConfig } from './records';

type Settings = Pick<GlobalVars, 'configData'>;

/** Finds one of the company's own shares by its id, which may be a number or a string */
export const ownShare = (
  { configData }: Settings,
  id: number | string | undefined,
): InstrumentConfig | undefined =>
  configData?.common?.instruments?.find(({ instrumentid }) => String(instrumentid) === String(id));

/**
 * The shares to choose from on pages about a single share: the company's `sharetypes`, else all its
 * instruments
 */
export function shareTypes({ configData }: Settings): ShareTypeConfig[] {
  const { sharetypes, instruments = [] } = configData?.common ?? {};
  return sharetypes?.length ? sharetypes : instruments;
}
