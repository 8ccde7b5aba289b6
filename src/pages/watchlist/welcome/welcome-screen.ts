import { Directive, computed } from '@angular/core';
import type { ListType } from '../../../common/records';
import { ListScreen } from '../list-screen';

/** The walkthrough names lists as the service does: "WatchList", with this capital L */
@Directive()
export abstract class WelcomeScreen extends ListScreen {
  protected override readonly type = computed<ListType>(() =>
    this.module() === 'WatchList' ? 'watchlist' : 'indices',
  );
}
