import { Component, inject, input, output } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { ListType } from '../../common/records';
import { Icon } from '../icons/icon';
import { veltIndices, veltWatchlist } from '../icons/icons';

/**
 * Buttons to compare the company's shares with the user's watchlist or indices, if the company offers these
 */
@Component({
  selector: 'app-compare-card',
  imports: [Icon],
  template: `
    @if (globals.enabledProfile) {
      <section class="card cards-compare" [class.row]="types().length === 1">
        <h2>{{ phrase('Compare') }}</h2>
        <div class="lists">
          @for (type of types(); track type) {
            <button
              type="button"
              class="button soft"
              [disabled]="!globals.isOnline"
              (click)="compare.emit(type)"
            >
              {{ phrase(lists[type].name) }}<app-icon class="velt-icon" [svg]="lists[type].icon" />
            </button>
          }
        </div>
      </section>
    }
  `,
  styleUrl: './compare-card.scss',
})
export class CompareCard {
  readonly types = input<readonly ListType[]>(['watchlist', 'indices']);
  /** Section of the language files with its phrases */
  readonly section = input('ShareGraph');
  readonly compare = output<ListType>();

  protected readonly globals = inject(GlobalVars);
  protected readonly lists = {
    watchlist: { name: 'Watchlist', icon: veltWatchlist },
    indices: { name: 'Indices', icon: veltIndices },
  };
  protected phrase = (key: string): string => getPhrase(this.globals, key, this.section());
}
