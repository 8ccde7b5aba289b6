import type { GlobalVars } from './global-vars';
import type { InstrumentConfig, ShareTypeConfig } from './records';

type Settings = Pick<GlobalVars, 'configData'>;

/** One of the company's own, by an id that may have arrived as a text */
export const ownShare = (
  { configData }: Settings,
  id: number | string | undefined,
): InstrumentConfig | undefined =>
  configData?.common?.instruments?.find(({ instrumentid }) => String(instrumentid) === String(id));

/** What a user chooses from where a page is about one share: its types where the company has named them */
export function shareTypes({ configData }: Settings): ShareTypeConfig[] {
  const { sharetypes, instruments = [] } = configData?.common ?? {};
  return sharetypes?.length ? sharetypes : instruments;
}
