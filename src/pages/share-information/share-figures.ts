import type { GlobalVars } from '../../common/global-vars';
import type { Helper } from '../../helper/helper';
import { toNumber } from '../../common/helper/numbers';
import type { ShareTypeConfig } from '../../common/records';
import type { PerformanceRecord } from '../../services/performance-service';
import { toneOf, type Figure } from '../../widgets/figure-list/figure-list';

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

  const text = (key: string, value = '', section = 'ShareInformation'): Figure => ({
    id: key.toLowerCase(),
    label: helper.getPhrase(key, section),
    value,
  });
  const price = (key: string, value: unknown, section?: string): Figure =>
    text(
      key,
      helper.formatNumber(helper.getCurrencyDisplayValue(value, currency.code), currency.decimalDigits),
      section,
    );
  const percent = (key: string, value: unknown): Figure => ({
    ...text(key, helper.formatNumber(value) + (value === '' || Number(value) === 0 ? '' : '%')),
    tone: toneOf(toNumber(value)),
  });

  const isChosen = !globals.generalSettings.currency.isDefault;
  const symbol = info?.symbol ?? '';
  const { List, Industry, IndustryGroup } = performance;
  return {
    marketInfo: [
      {
        ...text('Currency', currency.name),
        mark: isChosen ? helper.getPhrase('CustomCurrencyLabel', 'ShareInformation') : '',
      },
      text('Market', info && helper.getConfigValueByLang(info.marketname)),
      text('IsinCode', info?.isin),
      text('Symbol', sharegraph?.useSymbolInArabic ? helper.convertToArabic(symbol) : symbol),
      ...(globals.companyCode === SHOWS_CLASSIFICATION
        ? [
            text('List', List, 'ShareGraph'),
            text('Industry', Industry, 'ShareGraph'),
            text('IndustryGroup', IndustryGroup, 'ShareGraph'),
          ]
        : []),
    ],
    performanceInfo: [
      percent('YTDPercent', performance.tYTD),
      price('WeeksHigh52', performance.t52wHigh, 'ShareGraph'),
      price('WeeksLow52', performance.t52wLow, 'ShareGraph'),
      percent('WeeksPercent52', performance.t52wChange),
      price('ThreeMonthHigh', performance.t3mHigh),
      price('ThreeMonthLow', performance.t3mLow),
    ],
  };
}
