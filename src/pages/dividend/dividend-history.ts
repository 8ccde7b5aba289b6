import { Component, inject, input } from '@angular/core';
import { Helper } from '../../helper/helper';
import type { Missing } from '../../data/list-of';
import { NoData } from '../../widgets/no-data/no-data';
import { TileCaption } from '../../widgets/tile-caption/tile-caption';
import type { HistoryRow } from './history-rows';

/** Table of all dividends, with a fixed header row */
@Component({
  selector: 'app-dividend-history',
  imports: [NoData, TileCaption],
  templateUrl: './dividend-history.html',
  styleUrl: './dividend-history.scss',
})
export class DividendHistory {
  /** Undefined while loading */
  readonly rows = input.required<readonly HistoryRow[] | undefined>();
  /** Reason for an empty table */
  readonly missing = input<Missing>('empty');
  protected readonly helper = inject(Helper);
  protected readonly blanks = Array.from({ length: 8 }, (_, index) => index);
}
