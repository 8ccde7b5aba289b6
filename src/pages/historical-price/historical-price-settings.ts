import type { ShareTypeConfig } from '../../common/records';

export interface HistoricalPriceSettings {
  /** A tab each; without them the share types have one */
  instruments?: PastInstrumentConfig[];
  chartcolor?: string;
}

/** A tab of the historical prices */
export interface PastInstrumentConfig extends ShareTypeConfig {
  /** Tells two tabs of one instrument apart */
  index?: number | string;
  /** The first and the last day that can be chosen: "2021-06-30" */
  startdate?: string;
  enddate?: string;
}
