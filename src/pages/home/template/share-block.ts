import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { dateText } from '../../../common/helper/dates';
import { inReadingOrder } from '../../../common/helper/text-direction';
import { Helper } from '../../../helper/helper';
import { FormatNumberPipe } from '../../../widgets/format-number-pipe';
import { HomeTicker } from '../base/home-ticker';
import { percentDecimals, type TickerSlide } from '../base/ticker-slides';
import { DayLine } from './day-line';

/** Display options for shares, set by the home */
export interface ShareLook {
  /** Shows symbol and market instead of the share's name */
  hasSymbol?: boolean;
  /**
   * Decimals of the change in percent: a number, or "chosen" for the user's setting. By default they follow
   * the currency.
   */
  percentDigits?: number | 'chosen';
  /** Shows a "+" before 0 too */
  plusFromZero?: boolean;
  /** Mask for the time of the price; by default the user's short date and the 24-hour time */
  timeMask?: string;
  fadeEnd?: number;
  /** Adds the instrument's id to the id of its chart element */
  hasManyCharts?: boolean;
}

/** A share with its price, its change and a small chart of the day */
@Component({
  selector: 'app-share-block',
  imports: [DayLine, FormatNumberPipe],
  templateUrl: './share-block.html',
  styleUrl: './share-block.scss',
})
export class ShareBlock {
  /** When missing, placeholders reserve the space */
  readonly slide = input<TickerSlide>();
  readonly look = input.required<ShareLook>();
  readonly isActive = input(true);

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly ticker = inject(HomeTicker);

  protected title({ Name, ticker, marketName }: TickerSlide): string {
    // In Arabic the symbol stands at the right, before its market
    return this.look().hasSymbol && ticker
      ? inReadingOrder(this.globals, ticker + (marketName && ` (${marketName})`))
      : Name;
  }

  protected tone = ({ Change }: TickerSlide): string =>
    Change > 0 ? 'positive-data' : Change < 0 ? 'negative-data' : 'neutral-data';

  /**
   * Change as amount and as percentage. They are separate texts: in a joined one, Arabic layout would move
   * the second sign.
   */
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
    return inReadingOrder(this.globals, dateText(this.globals, date, mask));
  }

  protected chartId = ({ InstrumentId }: TickerSlide): string =>
    this.look().hasManyCharts ? `mini-charts-${InstrumentId}` : 'mini-charts';
}
