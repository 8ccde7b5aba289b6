import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { isTrading, marketOffset, priceTime } from '../../common/helper/trading';
import type { InstrumentConfig } from '../../common/records';
import { MarketDot } from '../../widgets/market-dot';

/** Time of a price, and a dot that tells whether its market is open. Notes can be added as content. */
@Component({
  selector: 'app-price-time',
  imports: [MarketDot],
  template: `
    <span class="ticker-date">
      @if (time) {
        <app-market-dot [isOpen]="isTrading" />
        <bdi>{{ time }}</bdi>
        @if (offset) {
          &ngsp;<bdi>({{ offset }})</bdi>
        }
      }
    </span>
    <ng-content />
  `,
  styleUrl: './price-time.scss',
})
export class PriceTime {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  readonly instrument = input.required<InstrumentConfig>();
  /** Date and time of the price, in local time of the exchange */
  readonly date = input<string>();

  protected get time(): string {
    return priceTime(this.globals, this.date());
  }

  protected get offset(): string {
    return this.helper.convertToArabic(marketOffset(this.globals, this.instrument()));
  }

  protected get isTrading(): boolean {
    return isTrading(this.globals, this.instrument());
  }
}
