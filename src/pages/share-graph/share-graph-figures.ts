import type { GlobalVars } from '../../common/global-vars';
import type { Helper } from '../../helper/helper';
import { toNumber } from '../../common/helper/numbers';
import { marketName } from '../../common/helper/trading';
import type { ShownCurrency } from '../../common/helper/shown-currency';
import type { InstrumentConfig, ShareGraphSettings, TickerRow, Unit } from '../../common/records';
import type { PerformanceRecord } from '../../services/performance-service';
import { toneOf, type Figure } from '../../widgets/figure-list/figure-list';
import type { ShareGraphData } from './share-graph-data';

const UNITS: Record<Unit, { divisor: number; key: string }> = {
  billions: { divisor: 1e9, key: 'Bil' },
  millions: { divisor: 1e6, key: 'Mil' },
  thousands: { divisor: 1e3, key: 'Ths' },
};

/** The figures of one instrument, ready to be read */
export class ShareGraphFigures {
  private readonly isBond: boolean;
  private readonly isTablet: boolean;
  private readonly currency: ShownCurrency;
  private readonly row: TickerRow | undefined;
  private readonly performance: PerformanceRecord;

  constructor(
    private readonly instrument: InstrumentConfig | undefined,
    /** The section "sharegraph" or "bondgraph" of the company settings */
    private readonly config: ShareGraphSettings,
    { isBond, ticker, performance }: Pick<ShareGraphData, 'isBond' | 'ticker' | 'performance'>,
    private readonly globals: GlobalVars,
    private readonly helper: Helper,
  ) {
    this.isBond = isBond;
    this.isTablet = globals.isTablet;
    this.currency = helper.getShownCurrency(instrument, !isBond);
    this.row = ticker;
    this.performance = performance;
  }

  /** The latest price and its change, on tablets the day's range and volume too */
  ticker(): Figure[] {
    const { row, currency } = this;
    const [last, previous] = [toNumber(row?.Last), toNumber(row?.PrevClose)];
    const change = last - previous;
    const percent = previous === 0 ? 0 : (change / previous) * 100;
    const hasRange = this.isTablet && !this.isBond;
    return [
      this.price('ticker-last', 'Last', last),
      ...(hasRange
        ? [this.price('ticker-high', 'High', row?.High), this.price('ticker-low', 'Low', row?.Low)]
        : []),
      {
        ...this.price('ticker-change', 'Change', change),
        value: (change > 0 ? '+' : '') + this.amount(change, currency),
        tone: toneOf(change),
      },
      {
        ...this.text('ticker-changepercent', 'ChangePercent'),
        value: this.helper.formatNumber(percent) + (percent === 0 ? '' : '%'),
        tone: toneOf(percent),
      },
      ...(hasRange ? [this.text('ticker-volume', 'Volume', this.helper.formatNumber(row?.Volume, 0))] : []),
    ];
  }

  shareData(): Figure[] {
    return [
      this.currencyRow(),
      this.price('previous-close', 'PreviousClose', this.performance.tPrevClose),
      ...(this.isBond ? [] : this.range()),
      ...this.ownRows(),
    ];
  }

  marketData(): Figure[] {
    const { isBond, instrument } = this;
    const { List, Industry, IndustryGroup } = this.performance;
    return [
      ...(this.isTablet ? [] : [this.currencyRow()]),
      this.text('market', 'Market', marketName(this.globals, instrument)),
      ...(isBond
        ? []
        : [
            this.text('symbol', 'Symbol', this.symbol()),
            this.text('list', 'List', List),
            this.text('industry', 'Industry', Industry),
          ]),
      ...(IndustryGroup ? [this.text('industrygroup', 'IndustryGroup', IndustryGroup)] : []),
      ...(isBond ? [] : this.size()),
      ...(instrument?.isin ? [this.text('isin', 'IsinCode', instrument.isin)] : []),
    ];
  }

  /** Highs, lows and changes of the last months */
  private range(): Figure[] {
    const { t3mHigh, t3mLow, t52wHigh, t52wLow, t52wChange, tYTD } = this.performance;
    const quarter = (key: string) => this.helper.getPhrase(key, 'ShareInformation');
    return [
      ...(this.config.show3Monthhighlow
        ? [
            { ...this.price('w-high', '', t3mHigh), label: quarter('ThreeMonthHigh') },
            { ...this.price('w-low', '', t3mLow), label: quarter('ThreeMonthLow') },
          ]
        : []),
      this.price('w-high', 'WeeksHigh52', t52wHigh),
      this.price('w-low', 'WeeksLow52', t52wLow),
      this.change('w-change', 'WeeksPercent52', t52wChange),
      this.change('ytd', 'YTDPercent', tYTD),
    ];
  }

  /** Rows of the company's own, for instruments with an ISIN code only */
  private ownRows(): Figure[] {
    const { instrument } = this;
    if (!instrument?.isin || !instrument.customdata) return [];
    const { getConfigValueByLang, getPhrase } = this.helper;
    const rows = getConfigValueByLang<Record<string, string>>(instrument.customdata);
    return Object.entries(rows).map(([key, value]) => {
      const suffix = instrument[`suffix${key}`];
      const label = getPhrase(key, 'ShareGraph') + (suffix ? ` ${getConfigValueByLang(suffix)}` : '');
      return { id: key, label, value, isMarkup: true };
    });
  }

  private size(): Figure[] {
    const { config, performance } = this;
    const shares = toNumber(performance.NumberOfShares);
    const all = shares + toNumber(performance.NumberOfUnlistedShares);
    return [
      this.large('noshare', 'NoOfShares', shares, config.noofshares),
      this.large('marketcap', 'MarketCap', all * toNumber(this.row?.Last), config.marketcap),
    ];
  }

  private large(id: string, key: string, value: number, unit?: Unit): Figure {
    const known = unit && UNITS[unit];
    const text = this.helper.formatNumber(value / (known?.divisor ?? 1), known ? 2 : 0);
    return this.text(id, key + (known?.key ?? ''), text);
  }

  private currencyRow(): Figure {
    const isChosen = !this.isBond && !this.globals.generalSettings.currency.isDefault;
    const mark = isChosen ? this.helper.getPhrase('CustomCurrencyLabel', 'ShareGraph') : '';
    return { ...this.text('currency', 'Currency', this.currency.name), mark };
  }

  private symbol(): string {
    const { Symbol = '' } = this.performance;
    const isConverted = this.helper.getConfigData('sharegraph', 'useSymbolInArabic') === true;
    return isConverted ? this.helper.convertToArabic(Symbol) : Symbol;
  }

  /** A change in percent; the sign is in the label already, except where the company wants it here too */
  private change(id: string, key: string, value: unknown): Figure {
    const number = toNumber(value);
    const plus = this.config.ispositivenumber && number > 0 ? '+' : '';
    const percent = this.config.showPercent && this.globals.isArabic ? ' %' : '';
    return { ...this.text(id, key, plus + this.helper.formatNumber(number) + percent), tone: toneOf(number) };
  }

  private price = (id: string, key: string, value: unknown): Figure =>
    this.text(id, key, this.amount(value, this.currency));

  private amount = (value: unknown, { code, decimalDigits }: ShownCurrency): string =>
    this.helper.formatNumber(this.helper.getCurrencyDisplayValue(value, code), decimalDigits);

  private text = (id: string, key: string, value = ''): Figure => ({
    id,
    label: this.helper.getPhrase(key, 'ShareGraph'),
    value,
  });
}
