import type { GlobalVars } from '../../common/global-vars';
import { formatChange } from '../../common/helper/changes';
import { convertToArabic, numberStyle } from '../../common/helper/numbers';
import { section } from '../../common/section';
import type { KeyFinancialSeries } from '../../services/key-financial-service';

/** A worksheet as a tab */
interface KeyFinancialTabConfig {
  /** With "annual" in it, the worksheet is one of the annual figures */
  name: string;
  /** Place of the worksheet among those of its list, from 0 */
  index: number;
  /** Phrase of the section "KeyFinancials" */
  displayname: string;
}

export interface KeyFinancialTab {
  id: number;
  name: string;
  isAnnual: boolean;
  /** Place of its worksheet in its list; without one it shows them all */
  index?: number;
  /** Names a phrase */
  displayName: string;
}

/** All that the company reports, whole */
export interface KeyFigures {
  annual: KeyFinancialSeries[];
  quarterly: KeyFinancialSeries[];
}

/** The company's worksheets, else one tab for quarters and one for years */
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

/** Worksheets are counted as they first appear; their figures needn't stand together */
export function figuresOf({ isAnnual, index }: KeyFinancialTab, figures: KeyFigures): KeyFinancialSeries[] {
  const list = isAnnual ? figures.annual : figures.quarterly;
  if (index === undefined) return list;
  const sheets = [...new Set(list.map(({ WorkSheetName }) => WorkSheetName))];
  return index in sheets ? list.filter(({ WorkSheetName }) => WorkSheetName === sheets[index]) : [];
}

/** A figure's latest value and its period; nothing for a figure that has none yet */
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
