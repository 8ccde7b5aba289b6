import { Directive, computed } from '@angular/core';
import type { ListType } from '../../../common/records';
import { ListScreen } from '../list-screen';

/** In the walkthrough a list goes by the name that the service has for it: "WatchList", in just these letters */
@Directive()
export abstract class WelcomeScreen extends ListScreen {
  protected override readonly type = computed<ListType>(() =>
    this.module() === 'WatchList' ? 'watchlist' : 'indices',
  );
}
