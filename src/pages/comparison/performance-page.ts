import { Component } from '@angular/core';
import type { PerformanceChangeRow } from '../../services/watchlist-service';
import { NoData } from '../../widgets/no-data/no-data';
import { TooltipComponent } from '../../widgets/tooltip/tooltip-component';
import { ComparedRows } from './compared-rows';

/** Each instrument's change over three months, a year and since the year's start */
@Component({
  selector: 'page-performance',
  imports: [NoData, TooltipComponent],
  templateUrl: './performance-page.html',
  styleUrl: './performance-page.scss',
  host: { role: 'table' },
})
export class PerformancePage extends ComparedRows<PerformanceChangeRow> {
  protected ask = this.service.getPerformanceData;
  protected readonly columns = ['3m', '52W', 'YTD'];

  protected changes = ({ Change3M, Change52W, ChangeYTD }: PerformanceChangeRow) =>
    [Change3M, Change52W, ChangeYTD].map((change) => ({
      text: this.helper.formatChange(change, { plus: true, unit: '%' }),
      tone: this.lookOf(change, ['possitive-bg', 'possitive-bg neutral-bg', 'negative-bg']),
    }));
}
