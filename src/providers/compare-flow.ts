import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ListType } from '../common/records';
import { AuthService } from './auth-service';
import { PageStack } from './page-stack';
import { ProfileService } from './profile-service';

interface Comparison {
  list: ListType;
  open: () => unknown;
  /** Opens again whenever the page comes back, not only after the sign-in */
  returns?: boolean;
}

/**
 * Comparing takes a user whose list is switched on. Who isn't there yet gets to the list's page first, and once both
 * are done, the way back opens the comparison. Each page has its own:
 *
 *     this.flow.compare({ list: 'watchlist', open: () => … })
 *     ionViewDidEnter() { this.flow.comeBack(); }
 */
@Injectable()
export class CompareFlow {
  private readonly globals = inject(GlobalVars);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly pages = inject(PageStack);
  private wanted?: Comparison;

  async compare(comparison: Comparison): Promise<void> {
    const isReady = this.canCompare(comparison);
    const page = this.globals.root?.findPage('WatchlistIndicesPage');
    if (page && !isReady) await this.pages.push(page, { module: comparison.list });
    // Not before: of two quick taps the first opens its page, and is the last to arrive here
    this.wanted = comparison;
    if (isReady) this.comeBack();
  }

  /** Opens what the user wanted before the way to the list's page */
  comeBack(): void {
    const { wanted } = this;
    if (!wanted?.returns) this.wanted = undefined;
    if (wanted && this.canCompare(wanted)) wanted.open();
  }

  private canCompare = ({ list }: Comparison): boolean =>
    this.auth.hasLoggedIn() && this.profile.isEnabled(list);
}
