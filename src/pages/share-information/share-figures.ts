import type { GlobalVars } from '../../common/global-vars';
import type { Helper } from '../../helper/helper';
import type { ShareTypeConfig } from '../../common/records';
import type { PerformanceRecord } from '../../services/performance-service';
import type { Figure } from '../../widgets/figure-list/figure-list';
import { FigureRows } from '../../widgets/figure-list/figure-rows';

/** The one company that shows how its market classes it */
const SHOWS_CLASSIFICATION = 'sa-3071';

/** What a share is, in the company's own words, and what it has done in the last months */
export function shareFigures(
  { instrumentid }: ShareTypeConfig,
  performance: PerformanceRecord,
  globals: GlobalVars,
  helper: Helper,
): { marketInfo: Figure[]; performanceInfo: Figure[] } {
  const { common, shareinformation = [], sharegraph } = globals.configData ?? {};
  const isShare = (entry: { instrumentid: number }) => String(entry.instrumentid) === String(instrumentid);
  const info = shareinformation.find(isShare);
  const currency = helper.getShownCurrency(common?.instruments?.find(isShare));
  const rows = new FigureRows(globals, 'ShareInformation', currency);
  const section = 'ShareGraph';

  const symbol = info?.symbol ?? '';
  const { List, Industry, IndustryGroup } = performance;
  return {
    marketInfo: [
      rows.currencyName(),
      rows.text('Market', info && helper.getConfigValueByLang(info.marketname)),
      rows.text('IsinCode', info?.isin),
      rows.text('Symbol', sharegraph?.useSymbolInArabic ? helper.convertToArabic(symbol) : symbol),
      ...(globals.companyCode === SHOWS_CLASSIFICATION
        ? [
            rows.text('List', List, { section }),
            rows.text('Industry', Industry, { section }),
            rows.text('IndustryGroup', IndustryGroup, { section }),
          ]
        : []),
    ],
    performanceInfo: [
      rows.percent('YTDPercent', performance.tYTD),
      rows.amount('WeeksHigh52', performance.t52wHigh, { section }),
      rows.amount('WeeksLow52', performance.t52wLow, { section }),
      rows.percent('WeeksPercent52', performance.t52wChange),
      rows.amount('ThreeMonthHigh', performance.t3mHigh),
      rows.amount('ThreeMonthLow', performance.t3mLow),
    ],
  };
}
