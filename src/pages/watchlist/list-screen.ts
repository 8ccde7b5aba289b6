import { Directive, computed, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { ListType } from '../../common/records';
import { Helper } from '../../helper/helper';

/** Base of all screens of a list: tells watchlist and indices apart, and has their texts */
@Directive()
export abstract class ListScreen {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);

  /** "watchlist" in any letter case; everything else means the indices */
  readonly module = input('');
  protected readonly type = computed<ListType>(() =>
    this.module().toLowerCase() === 'watchlist' ? 'watchlist' : 'indices',
  );

  protected text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  /** Picks the phrase for this list */
  protected ownText = (watchlist: string, indices: string): string =>
    this.text(this.type() === 'watchlist' ? watchlist : indices);

  /** "Watchlist", "Indices" */
  protected get listName(): string {
    return this.helper.getPhrase(this.type() === 'watchlist' ? 'Watchlist' : 'indices', 'ShareGraph');
  }

  /** "Watchlist Stocks", "Indices" */
  protected get entriesName(): string {
    return this.type() === 'watchlist' ? this.text('WatchlistStock') : this.listName;
  }
}
