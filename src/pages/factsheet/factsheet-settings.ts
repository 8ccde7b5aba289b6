import type { ByLanguage, Unit } from '../../common/records';

/** The section "factsheet" of the company settings */
export interface FactsheetSettings {
  /** Keys of the sections by language value */
  moduleorder?: ByLanguage<string[] | null>;
  noofshares?: Unit;
  marketcap?: Unit;
  chart?: { pricechartcolor?: string; volumechartcolor?: string };
  keyfigures?: {
    /** Groups the figures by worksheet */
    datagrouping?: boolean;
    nogroupingheadertitle?: string | null;
    /** Maximum number of periods on tablets */
    maximumperiods?: number;
    showannual?: boolean;
  };
  usebracketfornegative?: boolean;
}
