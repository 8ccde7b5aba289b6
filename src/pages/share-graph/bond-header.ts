import { Component, inject, input } from '@angular/core';
import { Helper } from '../../helper/helper';
import type { InstrumentConfig } from '../../common/records';
import { PriceTime } from './price-time';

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
  imports: [PriceTime],
  template: `
    <h2 dir="auto">{{ helper.getConfigValueByLang(bond().name) }}</h2>
    <app-price-time class="ticker-footer" [instrument]="bond()" [date]="date()">
      @if (params().isDelayTime) {
        <small class="ticker-desc">{{ helper.getPhrase('MessDataDelayed') }}</small>
      }
      @if (params().isEndOfDayPrice) {
        <small class="ticker-desc end-of-day">{{ helper.getPhrase('MessEndOfDayPrice') }}</small>
      }
    </app-price-time>
  `,
  styleUrl: './bond-header.scss',
})
export class BondHeader {
  protected readonly helper = inject(Helper);
  readonly bond = input.required<InstrumentConfig>();
  readonly params = input.required<BondParams>();
  /** Exchange-local date and time of the price */
  readonly date = input<string>();
}
