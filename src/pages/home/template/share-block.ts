import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { dateText } from '../../../common/helper/dates';
import { Helper } from '../../../helper/helper';
import { FormatNumberPipe } from '../../../widgets/format-number-pipe';
import { HomeTicker } from '../base/home-ticker';
import { percentDecimals, type TickerSlide } from '../base/ticker-slides';
import { DayLine } from './day-line';

/** How a home shows its shares */
export interface ShareLook {
  /** A share is called by its symbol and market, or by its name */
  hasSymbol?: boolean;
  /** Decimals of the change in percent: a number, or those of the user's settings; the currency's when missing */
  percentDigits?: number | 'chosen';
  /** A "+" stands before 0 too */
  plusFromZero?: boolean;
  /** Of the price's time; the user's short date and 24 hours when missing */
  timeMask?: string;
  fadeEnd?: number;
  /** Each share's chart is found by the id of its instrument */
  hasManyCharts?: boolean;
}

/** A share with its price, how it has changed, and the line of its day */
@Component({
  selector: 'app-share-block',
  imports: [DayLine, FormatNumberPipe],
  templateUrl: './share-block.html',
  styleUrl: './share-block.scss',
})
export class ShareBlock {
  /** Without one it keeps the room for it */
  readonly slide = input<TickerSlide>();
  readonly look = input.required<ShareLook>();
  readonly isActive = input(true);

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly ticker = inject(HomeTicker);

  protected title({ Name, ticker, marketName }: TickerSlide): string {
    return this.look().hasSymbol ? ticker + (marketName && ` (${marketName})`) : Name;
  }

  protected tone = ({ Change }: TickerSlide): string =>
    Change > 0 ? 'positive-data' : Change < 0 ? 'negative-data' : 'neutral-data';

  /** Amount and percentage: each a text of its own, or the sign of the second ends up behind it in Arabic */
  protected changes({ Change, changePercent, decimalDigits }: TickerSlide): string[] {
    const { percentDigits = percentDecimals(decimalDigits), plusFromZero } = this.look();
    const plus = plusFromZero ? 'from-zero' : true;
    const digits = percentDigits === 'chosen' ? this.globals.generalSettings.decimalDigits : percentDigits;
    return [
      this.helper.formatChange(Change, { digits: decimalDigits, plus }),
      this.helper.formatChange(changePercent, { digits, plus, unit: '%', brackets: true }),
    ];
  }

  protected time({ date }: TickerSlide): string {
    const mask = this.look().timeMask ?? `${this.globals.generalSettings.shortDateFormat} HH:MM`;
    return dateText(this.globals, date, mask);
  }

  protected chartId = ({ InstrumentId }: TickerSlide): string =>
    this.look().hasManyCharts ? `mini-charts-${InstrumentId}` : 'mini-charts';
}
