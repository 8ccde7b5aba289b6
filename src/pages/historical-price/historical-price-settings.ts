import type { ShareTypeConfig } from '../../common/records';

export interface HistoricalPriceSettings {
  /** Tabs of the page. Without this list the share types are used. */
  instruments?: PastInstrumentConfig[];
  chartcolor?: string;
}

/** A tab of the historical prices */
export interface PastInstrumentConfig extends ShareTypeConfig {
  /** Distinguishes two tabs with the same instrument */
  index?: number | string;
  /** The first and the last day that can be chosen: "2021-06-30" */
  startdate?: string;
  enddate?: string;
}
