import { Directive, computed, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { ListType } from '../../common/records';
import { Helper } from '../../helper/helper';

/** What the screens of a list share: which of the two it is, and what that makes of their texts */
@Directive()
export abstract class ListScreen {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);

  /** The watchlist by its name, in any letter case; all else means the indices */
  readonly module = input('');
  protected readonly type = computed<ListType>(() =>
    this.module().toLowerCase() === 'watchlist' ? 'watchlist' : 'indices',
  );

  protected text = (key: string): string => this.helper.getPhrase(key, 'Settings');

  /** A text that each list has in words of its own */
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
