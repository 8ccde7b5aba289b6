import { Component, inject, input, viewChild } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { knownNumber } from '../../common/helper/numbers';
import { getPhrase } from '../../common/helper/phrases';
import { section } from '../../common/section';
import { Helper } from '../../helper/helper';
import { FollowedTable, type Cells } from '../../panels/followed-table/followed-table';
import { HistoricalPriceService, type WatchlistPriceRow } from '../../services/historical-price-service';
import type { HistoricalPriceSettings } from './historical-price-settings';

/** Prices of the company's shares and of the user's watchlist on a past day */
@Component({
  selector: 'page-hp-watchlist',
  imports: [FollowedTable],
  providers: [HistoricalPriceService],
  template: `
    <app-followed-table
      name="hp-watchlist"
      type="watchlist"
      [days]="[{ key: 'Date', day: day() }]"
      [titles]="[phrase('Close'), phrase('Volume')]"
      [own]="instruments?.length ? instruments : undefined"
      [ask]="ask"
      [cells]="cells"
    />
  `,
})
export class HPWatchListPage {
  static readonly modalLook = (globals: GlobalVars) => ({
    label: getPhrase(globals, 'Watchlist'),
    hasStack: true,
  });

  /** "2026-03-05" */
  readonly day = input.required<string>();

  private readonly helper = inject(Helper);
  private readonly service = inject(HistoricalPriceService);
  private readonly table = viewChild(FollowedTable);
  protected readonly instruments = section<HistoricalPriceSettings>(inject(GlobalVars), 'historicalprice')
    ?.instruments;

  ionViewWillEnter(): void {
    this.table()?.enter();
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'InvestmentCalculator');

  protected ask = (ids: string) => this.service.getWatchListData(ids, this.helper.pathDate(this.day()));

  /** Price, volume and currency may be missing */
  protected cells = ({ Close, Volume, Currency }: WatchlistPriceRow): Cells => {
    const cell = (value: unknown, digits: number, unit?: string) =>
      Number.isNaN(knownNumber(value)) ? undefined : { text: this.helper.formatNumber(value, digits), unit };
    const unit = Currency ? this.helper.getCurrencyName(Currency) : '';
    return [cell(Close, this.helper.getDecimalDigits(Currency ?? ''), unit), cell(Volume, 0)];
  };
}
