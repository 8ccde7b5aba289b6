import { Component } from '@angular/core';
import type { CompareRow } from '../../services/watchlist-service';
import { NoData } from '../../widgets/no-data/no-data';
import { TooltipComponent } from '../../widgets/tooltip/tooltip-component';
import { ComparedRows } from './compared-rows';

/** Latest price and change of each instrument. The colour of its box shows the direction. */
@Component({
  selector: 'page-compare',
  imports: [NoData, TooltipComponent],
  templateUrl: './compare-page.html',
  styleUrl: './compare-page.scss',
})
export class ComparePage extends ComparedRows<CompareRow> {
  protected ask = this.service.getCompareData;

  protected look = ({ ChangePro }: CompareRow): string =>
    this.lookOf(ChangePro, ['up', 'up neutral', 'down']);

  protected priceOf = ({ Price, Currency }: CompareRow): string =>
    this.helper.formatChange(Price, { digits: this.helper.getDecimalDigits(Currency) });

  /** Percentages have two decimals at least, also for currencies without decimals such as yen */
  protected changeOf({ ChangePro, Currency }: CompareRow): string {
    const digits = Math.max(2, this.helper.getDecimalDigits(Currency));
    return this.helper.formatChange(ChangePro, { digits, plus: true, unit: '%', brackets: true });
  }
}
