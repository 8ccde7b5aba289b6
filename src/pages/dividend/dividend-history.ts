import { Component, inject, input } from '@angular/core';
import { Helper } from '../../helper/helper';
import type { Missing } from '../../data/list-of';
import { NoData } from '../../widgets/no-data/no-data';
import { TileCaption } from '../../widgets/tile-caption/tile-caption';
import type { HistoryRow } from './history-rows';

/** Every dividend, one to a row, below titles that stay in sight */
@Component({
  selector: 'app-dividend-history',
  imports: [NoData, TileCaption],
  templateUrl: './dividend-history.html',
  styleUrl: './dividend-history.scss',
})
export class DividendHistory {
  /** Undefined while they are on their way */
  readonly rows = input.required<readonly HistoryRow[] | undefined>();
  /** Why there are none */
  readonly missing = input<Missing>('empty');
  protected readonly helper = inject(Helper);
  protected readonly blanks = Array.from({ length: 8 }, (_, index) => index);
}
