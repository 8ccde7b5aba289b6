import type { GlobalVars } from '../../common/global-vars';
import { dayChange } from '../../common/helper/changes';
import { convertToArabic, knownNumber, toNumber } from '../../common/helper/numbers';
import { byLanguage, getPhrase } from '../../common/helper/phrases';
import { shownCurrency } from '../../common/helper/shown-currency';
import { marketName } from '../../common/helper/trading';
import type { InstrumentConfig, ShareGraphSettings, TickerRow } from '../../common/records';
import type { PerformanceRecord } from '../../services/performance-service';
import type { Figure } from '../../widgets/figure-list/figure-list';
import { FigureRows } from '../../widgets/figure-list/figure-rows';
import type { ShareGraphData } from './share-graph-data';

/** Formatted figures of an instrument */
export class ShareGraphFigures {
  private readonly isBond: boolean;
  private readonly isTablet: boolean;
  private readonly rows: FigureRows;
  private readonly row: Partial<TickerRow>;
  private readonly performance: PerformanceRecord;

  constructor(
    private readonly instrument: InstrumentConfig | undefined,
    /** The section "sharegraph" or "bondgraph" of the company settings */
    private readonly config: ShareGraphSettings,
    { isBond, ticker, performance }: Pick<ShareGraphData, 'isBond' | 'ticker' | 'performance'>,
    private readonly globals: GlobalVars,
  ) {
    this.isBond = isBond;
    this.isTablet = globals.isTablet;
    this.rows = new FigureRows(globals, 'ShareGraph', shownCurrency(globals, instrument, !isBond));
    this.row = ticker ?? {};
    this.performance = performance;
  }

  /** Latest price and change. Tablets also show the day's high, low and volume. */
  ticker(): Figure[] {
    const { rows } = this;
    const { Last, High, Low, Volume } = this.row;
    const { change, percent } = dayChange(this.row);
    const hasRange = this.isTablet && !this.isBond;
    return [
      rows.amount('Last', Last, { id: 'ticker-last' }),
      ...(hasRange
        ? [rows.amount('High', High, { id: 'ticker-high' }), rows.amount('Low', Low, { id: 'ticker-low' })]
        : []),
      rows.change('Change', change, { id: 'ticker-change' }),
      rows.percent('ChangePercent', percent, { id: 'ticker-changepercent' }),
      ...(hasRange ? [rows.number('Volume', Volume, { id: 'ticker-volume', digits: 0 })] : []),
    ];
  }

  shareData(): Figure[] {
    return [
      this.rows.currencyName(),
      this.rows.amount('PreviousClose', this.performance.tPrevClose, { id: 'previous-close' }),
      ...(this.isBond ? [] : this.range()),
      ...this.ownRows(),
    ];
  }

  marketData(): Figure[] {
    const { isBond, instrument, rows } = this;
    const { List, Industry, IndustryGroup } = this.performance;
    return [
      ...(this.isTablet ? [] : [rows.currencyName()]),
      rows.text('Market', marketName(this.globals, instrument)),
      ...(isBond
        ? []
        : [rows.text('Symbol', this.symbol()), rows.text('List', List), rows.text('Industry', Industry)]),
      ...(IndustryGroup ? [rows.text('IndustryGroup', IndustryGroup)] : []),
      ...(isBond ? [] : this.size()),
      ...(instrument?.isin ? [rows.text('IsinCode', instrument.isin, { id: 'isin' })] : []),
    ];
  }

  /** Highs, lows and changes of the last three and twelve months */
  private range(): Figure[] {
    const { rows } = this;
    const { t3mHigh, t3mLow, t52wHigh, t52wLow, t52wChange, tYTD } = this.performance;
    const section = 'ShareInformation';
    // The label already has a "%". Some companies want one beside the value too.
    const unit = this.config.showPercent && this.globals.isArabic ? ' %' : '';
    const form = { plus: this.config.ispositivenumber, unit, bareZero: false };
    return [
      ...(this.config.show3Monthhighlow
        ? [
            rows.amount('ThreeMonthHigh', t3mHigh, { id: 'w-high', section }),
            rows.amount('ThreeMonthLow', t3mLow, { id: 'w-low', section }),
          ]
        : []),
      rows.amount('WeeksHigh52', t52wHigh, { id: 'w-high' }),
      rows.amount('WeeksLow52', t52wLow, { id: 'w-low' }),
      rows.percent('WeeksPercent52', t52wChange, { id: 'w-change', ...form }),
      rows.percent('YTDPercent', tYTD, { id: 'ytd', ...form }),
    ];
  }

  /** Additional rows from the company settings, only for instruments with an ISIN */
  private ownRows(): Figure[] {
    const { globals, instrument } = this;
    if (!instrument?.isin) return [];
    return Object.entries(byLanguage(globals, instrument.customdata) ?? {}).map(([key, value]) => {
      const suffix = instrument[`suffix${key}`];
      const label =
        getPhrase(globals, key, 'ShareGraph') + (suffix ? ` ${byLanguage(globals, suffix) ?? ''}` : '');
      return { id: key, label, value, isMarkup: true };
    });
  }

  private size(): Figure[] {
    const { config, performance } = this;
    const shares = knownNumber(performance.NumberOfShares);
    // A missing number of unlisted shares counts as 0
    const all = shares + toNumber(performance.NumberOfUnlistedShares);
    return [
      this.rows.large('NoOfShares', shares, config.noofshares, { id: 'noshare' }),
      this.rows.large('MarketCap', all * knownNumber(this.row.Last), config.marketcap),
    ];
  }

  private symbol(): string {
    const symbol = this.performance.Symbol ?? '';
    const isConverted = this.globals.configData?.sharegraph?.useSymbolInArabic === true;
    return isConverted ? convertToArabic(this.globals, symbol) : symbol;
  }
}
