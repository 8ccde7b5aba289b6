import type { GlobalVars } from '../../common/global-vars';
import { companyWays } from '../../common/company-ways';
import { convertToArabic } from '../../common/helper/numbers';
import { byLanguage } from '../../common/helper/phrases';
import { shownCurrency } from '../../common/helper/shown-currency';
import type { ByLanguage, ShareTypeConfig } from '../../common/records';
import { section } from '../../common/section';
import type { PerformanceRecord } from '../../services/performance-service';
import type { Figure } from '../../widgets/figure-list/figure-list';
import { FigureRows } from '../../widgets/figure-list/figure-rows';

/** Settings of a share for the share information page */
interface ShareInfoConfig {
  instrumentid: number;
  symbol: string;
  isin: string;
  marketname: ByLanguage;
}

/** Figures of a share: facts from the company settings, and its performance over the last months */
export function shareFigures(
  { instrumentid }: ShareTypeConfig,
  performance: PerformanceRecord,
  globals: GlobalVars,
): { marketInfo: Figure[]; performanceInfo: Figure[] } {
  const { common, sharegraph } = globals.configData ?? {};
  const isShare = (entry: { instrumentid: number }) => String(entry.instrumentid) === String(instrumentid);
  const info = section<ShareInfoConfig[]>(globals, 'shareinformation')?.find(isShare);
  const currency = shownCurrency(globals, common?.instruments?.find(isShare));
  const rows = new FigureRows(globals, 'ShareInformation', currency);

  const fromShareGraph = { section: 'ShareGraph' };
  const symbol = info?.symbol ?? '';
  const { List, Industry, IndustryGroup } = performance;
  return {
    marketInfo: [
      rows.currencyName(),
      rows.text('Market', info && byLanguage(globals, info.marketname)),
      rows.text('IsinCode', info?.isin),
      rows.text('Symbol', sharegraph?.useSymbolInArabic ? convertToArabic(globals, symbol) : symbol),
      ...(companyWays(globals).showsClassification
        ? [
            rows.text('List', List, fromShareGraph),
            rows.text('Industry', Industry, fromShareGraph),
            rows.text('IndustryGroup', IndustryGroup, fromShareGraph),
          ]
        : []),
    ],
    performanceInfo: [
      rows.percent('YTDPercent', performance.tYTD),
      rows.amount('WeeksHigh52', performance.t52wHigh, fromShareGraph),
      rows.amount('WeeksLow52', performance.t52wLow, fromShareGraph),
      rows.percent('WeeksPercent52', performance.t52wChange),
      rows.amount('ThreeMonthHigh', performance.t3mHigh),
      rows.amount('ThreeMonthLow', performance.t3mLow),
    ],
  };
}
