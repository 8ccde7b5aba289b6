import type { ByLanguage, Unit } from '../../common/records';

/** What a company shows on its factsheet, and how */
export interface FactsheetSettings {
  /** Keys of the sections by language value */
  moduleorder?: ByLanguage<string[] | null>;
  noofshares?: Unit;
  marketcap?: Unit;
  chart?: { pricechartcolor?: string; volumechartcolor?: string };
  keyfigures?: {
    /** A group for each worksheet, else one for all */
    datagrouping?: boolean;
    nogroupingheadertitle?: string | null;
    /** Periods on tablets */
    maximumperiods?: number;
    showannual?: boolean;
  };
  usebracketfornegative?: boolean;
}
