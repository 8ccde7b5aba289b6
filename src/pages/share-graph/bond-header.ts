import { Component, inject, input } from '@angular/core';
import { Helper } from '../../helper/helper';
import type { InstrumentConfig } from '../../common/records';
import { PriceTime } from './price-time';

/** Parameters for opening a bond in the share graph, and whether its prices are delayed */
export interface BondParams {
  module: 'bondgraph';
  instrumentId: number;
  isDelayTime: boolean;
  isEndOfDayPrice: boolean;
}

/** Name of a bond, time of its price, and notes on delayed or closing prices */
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
  /** Date and time of the price, in local time of the exchange */
  readonly date = input<string>();
}
