import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { priceTime } from '../../common/helper/trading';
import { FormatNumberPipe } from '../../widgets/format-number-pipe';
import { MarketDot } from '../../widgets/market-dot';
import { NoData } from '../../widgets/no-data/no-data';
import { Slides } from '../../widgets/slides/slides';
import { DisclaimerButton } from './base/disclaimer-button';
import { HomeTicker } from './base/home-ticker';
import type { TickerSlide } from './base/ticker-slides';
import { TickerChart } from './ticker-chart';

interface Figure {
  /** Phrase key */
  label: string;
  text: string;
}

/** One slide for each of the company's shares: price, figures of the day, state of the market */
@Component({
  selector: 'app-ticker-card',
  imports: [DisclaimerButton, FormatNumberPipe, MarketDot, NoData, Slides, TickerChart],
  templateUrl: './ticker-card.html',
  styleUrl: './ticker-card.scss',
})
export class TickerCard {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly ticker = inject(HomeTicker);

  protected activeSlide = 0;
  protected readonly isTablet = this.globals.isTablet;

  private get showsValueTraded(): boolean {
    return this.globals.configData?.common?.showTickerValueTraded === true;
  }

  protected figures(slide: TickerSlide): Figure[] {
    const price = (value: number) => this.helper.formatChange(value, { digits: slide.decimalDigits });
    return [
      { label: 'Open', text: price(slide.Open) },
      { label: 'High', text: price(slide.High) },
      { label: 'Low', text: price(slide.Low) },
      { label: 'Volume', text: this.helper.formatChange(slide.Volume, { digits: 0 }) },
      ...(this.showsValueTraded ? [{ label: 'ValueTraded', text: price(slide.ValueTraded) }] : []),
    ];
  }

  protected time = ({ date }: TickerSlide): string => priceTime(this.globals, date);

  protected offset = ({ offset }: TickerSlide): string =>
    offset && `(${this.helper.convertToArabic(offset)})`;

  protected change = ({ Change, decimalDigits: digits }: TickerSlide): string =>
    this.helper.formatChange(Change, { digits, plus: true });

  protected changePercent = ({ changePercent }: TickerSlide): string =>
    this.helper.formatChange(changePercent, { unit: '%', bareZero: true, brackets: true });
}
