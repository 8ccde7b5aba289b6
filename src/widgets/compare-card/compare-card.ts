import { Component, inject, output } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { ListType } from '../../common/records';
import { Icon } from '../icons/icon';
import { veltIndices, veltWatchlist } from '../icons/icons';

/** Where a page compares the company's shares with a list of the user's; not every company offers such lists */
@Component({
  selector: 'app-compare-card',
  imports: [Icon],
  template: `
    @if (globals.enabledProfile) {
      <section class="card cards-compare">
        <h2>{{ phrase('Compare') }}</h2>
        <div class="lists">
          @for (list of lists; track list.type) {
            <button
              type="button"
              class="button soft"
              [disabled]="!globals.isOnline"
              (click)="compare.emit(list.type)"
            >
              {{ phrase(list.name) }}<app-icon class="velt-icon" [svg]="list.icon" />
            </button>
          }
        </div>
      </section>
    }
  `,
  styleUrl: './compare-card.scss',
})
export class CompareCard {
  readonly compare = output<ListType>();

  protected readonly globals = inject(GlobalVars);
  protected readonly lists = [
    { type: 'watchlist', name: 'Watchlist', icon: veltWatchlist },
    { type: 'indices', name: 'Indices', icon: veltIndices },
  ] as const;
  protected phrase = (key: string): string => getPhrase(this.globals, key, 'ShareGraph');
}
