import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { isTrading, marketOffset, priceTime } from '../../common/helper/trading';
import type { InstrumentConfig } from '../../common/records';

/** Sent by the bond list: the one bond that the share graph shows, and how current its prices are */
export interface BondParams {
  module: 'bondgraph';
  instrumentId: number;
  isDelayTime: boolean;
  isEndOfDayPrice: boolean;
}

/** A bond's name, when its price was made, and what to know about such prices */
@Component({
  selector: 'app-bond-header',
  template: `
    <h2 dir="auto">{{ helper.getConfigValueByLang(bond().name) }}</h2>
    <p class="ticker-footer">
      <span class="ticker-date {{ marketStatus }}">
        <bdi>{{ time }}</bdi>
      </span>
      @if (params().isDelayTime) {
        <small class="ticker-desc">{{ helper.getPhrase('MessDataDelayed') }}</small>
      }
      @if (params().isEndOfDayPrice) {
        <small class="ticker-desc end-of-day">{{ helper.getPhrase('MessEndOfDayPrice') }}</small>
      }
    </p>
  `,
  styleUrl: './bond-header.scss',
})
export class BondHeader {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  readonly bond = input.required<InstrumentConfig>();
  readonly params = input.required<BondParams>();
  /** Exchange-local date and time of the price */
  readonly date = input<string>();

  protected get time(): string {
    const time = priceTime(this.globals, this.date());
    const offset = marketOffset(this.globals, this.bond());
    return time && offset ? `${time} (${this.helper.convertToArabic(offset)})` : time;
  }

  protected get marketStatus(): string {
    return isTrading(this.globals, this.bond()) ? 'open' : 'close';
  }
}
