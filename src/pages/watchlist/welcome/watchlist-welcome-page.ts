import { Component, DestroyRef, inject, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import type { LoadingPage } from '../../../common/helper/dialogs';
import type { ProfileInstrument } from '../../../common/records';
import { NO_ANSWER, whyMissing, type Missing } from '../../../data/list-of';
import { modalCloser } from '../../../providers/modal-closer';
import { PageStack } from '../../../providers/page-stack';
import { ProfileService } from '../../../providers/profile-service';
import { WelcomeWatchlistService, type WelcomeModule } from '../../../services/welcome-watchlist-service';
import { NoData } from '../../../widgets/no-data/no-data';
import { InstrumentChoice } from '../instrument-choice';
import { WelcomeScreen } from './welcome-screen';

const followedPage = () =>
  import('./selected-watchlist-indices-page').then((file) => file.SelectedWatchListIndicesPage);

/**
 * The walkthrough's last step: suggests instruments for a list, and opens the comparison with the chosen ones
 */
@Component({
  selector: 'page-watchlist-introduce',
  imports: [InstrumentChoice, IonContent, IonFooter, NoData],
  templateUrl: './watchlist-welcome-page.html',
  styleUrls: ['../../../widgets/setting-rows/settings.scss', './watchlist-welcome-page.scss'],
})
export class WatchlistWelcomePage extends WelcomeScreen implements OnInit, LoadingPage {
  static readonly modalLook = () => ({ cssClass: 'full-screen', label: 'OrbeskApp', hasStack: true });

  private readonly profile = inject(ProfileService);
  private readonly service = inject(WelcomeWatchlistService);
  private readonly pages = inject(PageStack);
  private readonly close = modalCloser();
  loading?: LoadingPage['loading'];

  protected suggested: ProfileInstrument[] = [];
  /** Why there are no suggestions */
  protected missing?: Missing;
  /** The user's current list */
  protected selectedData: ProfileInstrument[] = [];
  protected readonly ticked = new Set<ProfileInstrument['Id']>();
  private isLeaving = false;

  constructor() {
    super();
    inject(DestroyRef).onDestroy(() => this.helper.hideLoading(this));
  }

  protected walkthroughText = (key: string): string => this.helper.getPhrase(key, 'Walkthrough');

  ngOnInit(): void {
    void this.getWatchlistIndices();
  }

  private async getWatchlistIndices(): Promise<void> {
    this.helper.showLoading(this);
    const answer = await this.service.getWatchlistIndices(this.module() as WelcomeModule);
    this.helper.hideLoading(this);
    if (this.isLeaving) return;
    if (!answer?.suggested.length) this.missing = whyMissing(answer ?? NO_ANSWER, this.globals.isOnline);
    if (!answer) return;
    this.suggested = answer.suggested;
    this.selectedData = answer.followed;
    // If the list is empty, all suggestions are ticked
    if (this.selectedData.length === 0) for (const { Id } of this.suggested) this.ticked.add(Id);
  }

  protected get seeAllText(): string {
    return this.walkthroughText('SelectedDataText').replace(
      '<NumberofIndices>',
      String(this.selectedData.length),
    );
  }

  protected updateItem({ Id }: ProfileInstrument): void {
    if (!this.ticked.delete(Id)) this.ticked.add(Id);
  }

  protected seeAll(): void {
    void this.pages.push(followedPage, { module: this.module(), data: this.selectedData });
  }

  protected async submitConfig(): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    this.helper.hideLoading(this);
    this.save();
    const compare = this.globals.root?.findPage('CompareTab');
    const activeId = this.globals.configData?.common?.instruments?.[0]?.instrumentid;
    if (compare) await this.pages.openModal(compare, { params: { type: this.type(), activeId } });
    await this.close();
  }

  /** Without suggestions, the list isn't saved: it was never loaded and would be overwritten */
  private save(): void {
    const type = this.type();
    const chosen = this.suggested.filter(({ Id }) => this.ticked.has(Id));
    const list = [...new Map([...this.selectedData, ...chosen].map((item) => [item.Id, item])).values()];
    if (list.length > 0) {
      this.profile.applyLoadedList(type, this.selectedData);
      this.profile.saveWatchlistData(type, list, this.selectedData);
    }
    // An empty watchlist isn't switched on, since there is nothing to compare. Indices are. The device stores
    // both at once.
    if (list.length > 0 || type === 'indices') this.profile.saveWatchlistSetting(type, true);
  }
}
