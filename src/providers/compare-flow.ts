import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import type { ListType } from '../common/records';
import { LatestLoad } from '../data/latest-load';
import { AuthService } from './auth-service';
import { PageStack } from './page-stack';
import { ProfileService } from './profile-service';

interface Comparison {
  list: ListType;
  open: () => unknown;
  /** Reopens the comparison each time the page is entered, not only after the sign-in */
  returns?: boolean;
}

/**
 * Opens a comparison. It needs a signed-in user whose list is switched on. Otherwise the list's page opens
 * first, and the comparison follows when the user comes back from there. Each page has a flow of its own:
 *
 *     this.flow.compare({ list: 'watchlist', open: () => … })
 *     ionViewDidEnter() { this.flow.openWanted(); }
 */
@Injectable()
export class CompareFlow {
  private readonly globals = inject(GlobalVars);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly pages = inject(PageStack);
  private readonly latest = new LatestLoad();
  private wanted?: Comparison;

  async compare(comparison: Comparison): Promise<void> {
    const isReady = this.canCompare(comparison);
    const page = this.globals.root?.findPage('WatchlistIndicesPage');
    if (page && !isReady) await this.pages.push(page, { module: comparison.list });
    // Set after the navigation: of two quick taps, the first opens its page and arrives here last
    this.wanted = comparison;
    if (isReady) this.openWanted();
  }

  /** Opens the comparison that the user asked for before the list's page */
  openWanted(): void {
    const { wanted } = this;
    const isCurrent = this.latest.start();
    if (!wanted?.returns) this.wanted = undefined;
    if (!wanted) return;
    if (this.canCompare(wanted)) wanted.open();
    else if (this.profile.isReading) void this.openLater(wanted, isCurrent);
  }

  /** After a sign-in, the user may be back before the lists have loaded. The comparison only opens on this visit. */
  private async openLater(wanted: Comparison, isCurrent: () => boolean): Promise<void> {
    const { pageInSight } = this.pages;
    await this.profile.getSetingsProfileData();
    const isHere = isCurrent() && !!pageInSight && pageInSight === this.pages.pageInSight;
    if (isHere && this.canCompare(wanted)) wanted.open();
  }

  private canCompare = ({ list }: Comparison): boolean =>
    this.auth.hasLoggedIn() && this.profile.isEnabled(list);
}
