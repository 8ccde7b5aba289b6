import type { GlobalVars } from '../../common/global-vars';
import { formatChange } from '../../common/helper/changes';
import { convertToArabic, numberStyle } from '../../common/helper/numbers';
import { section } from '../../common/section';
import type { KeyFinancialSeries } from '../../services/key-financial-service';

/** Settings of a tab, which shows one worksheet */
interface KeyFinancialTabConfig {
  /** A name with "annual" in it stands for annual figures, any other for quarterly ones */
  name: string;
  /** Index of the worksheet in the annual or quarterly list, from 0 */
  index: number;
  /** Key of a phrase in the section "KeyFinancials" */
  displayname: string;
}

export interface KeyFinancialTab {
  id: number;
  name: string;
  isAnnual: boolean;
  /** Index of its worksheet. Undefined shows all worksheets. */
  index?: number;
  /** Key of a phrase */
  displayName: string;
}

/** All key figures of the company */
export interface KeyFigures {
  annual: KeyFinancialSeries[];
  quarterly: KeyFinancialSeries[];
}

/** The configured tabs, or one for quarters and one for years */
export function keyFigureTabs(globals: Pick<GlobalVars, 'configData'>): KeyFinancialTab[] {
  const configured = section<{ tabs?: KeyFinancialTabConfig[] }>(globals, 'keyfinancials')?.tabs ?? [];
  if (configured.length === 0) {
    return [
      { id: 1, name: 'quarterly', isAnnual: false, displayName: 'KeyFinancials/Quarterly' },
      { id: 2, name: 'annual', isAnnual: true, displayName: 'KeyFinancials/Annual' },
    ];
  }
  return configured.map(({ name, index, displayname }, at) => ({
    id: at + 1,
    name,
    isAnnual: name.includes('annual'),
    index,
    displayName: `KeyFinancials/${displayname}`,
  }));
}

/**
 * The figures of a tab. Worksheets are numbered by first appearance, and their figures may be scattered over
 * the list.
 */
export function figuresOf({ isAnnual, index }: KeyFinancialTab, figures: KeyFigures): KeyFinancialSeries[] {
  const list = isAnnual ? figures.annual : figures.quarterly;
  if (index === undefined) return list;
  const sheets = [...new Set(list.map(({ WorkSheetName }) => WorkSheetName))];
  return index in sheets ? list.filter(({ WorkSheetName }) => WorkSheetName === sheets[index]) : [];
}

/** Latest value and period of a figure. Undefined if it has no values. */
export function latestOf(globals: GlobalVars, { Data, DecimalPlaces }: KeyFinancialSeries) {
  const point = Data.at(-1);
  return (
    point && {
      period: convertToArabic(globals, point.Key),
      value: valueText(globals, point.Value, DecimalPlaces),
    }
  );
}

export const valueText = (globals: GlobalVars, value: number | null, digits?: number): string =>
  formatChange(value, numberStyle(globals), { digits });
