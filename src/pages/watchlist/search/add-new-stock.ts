import { Component, DestroyRef, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { ellipsisVertical } from 'ionicons/icons';
import { currentLanguage } from '../../../common/helper/phrases';
import type { ProfileInstrument } from '../../../common/records';
import { LatestLoad } from '../../../data/latest-load';
import { whyMissing, type Missing } from '../../../data/list-of';
import { Device } from '../../../device/device';
import { PageStack } from '../../../providers/page-stack';
import { WatchlistService } from '../../../services/watchlist-service';
import { veltSearch } from '../../../widgets/icons/icons';
import { NoData } from '../../../widgets/no-data/no-data';
import { PageHeader } from '../../../widgets/page-header/page-header';
import { SearchLabels } from '../../../widgets/search-labels';
import { InstrumentChoice } from '../instrument-choice';
import { ListEditor } from '../list-editor';

/** Shorter texts would find everything */
const SHORTEST_TEXT = 3;
/** How long a finger rests before it counts as having typed the whole word */
const PAUSE = 300;
const HITS = 10;

/**
 * Finds instruments by name or ticker, and adds those that were ticked to the end of the list. What was ticked in one
 * search stays, above the hits of the next.
 */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'add-new-stock',
  imports: [
    InstrumentChoice,
    IonButton,
    IonContent,
    IonIcon,
    IonSearchbar,
    IonSpinner,
    IonToolbar,
    NoData,
    PageHeader,
    SearchLabels,
  ],
  templateUrl: './add-new-stock.html',
  styleUrls: ['../../../widgets/setting-rows/settings.scss', './add-new-stock.scss'],
})
export class AddNewStock extends ListEditor {
  private readonly service = inject(WatchlistService);
  private readonly pages = inject(PageStack);
  private readonly keyboard = inject(Device).keyboard;
  private readonly field = viewChild.required(IonSearchbar);

  protected readonly veltSearch = veltSearch;
  protected readonly isEnglish = currentLanguage(this.globals).startsWith('en');
  protected items: ProfileInstrument[] = [];
  /** Ticked among the hits of earlier searches */
  protected kept: ProfileInstrument[] = [];
  /** In the order in which they were ticked */
  protected selectedItems: ProfileInstrument[] = [];
  protected isLoading = false;
  /** Why the last search has found nothing */
  protected missing?: Missing;
  private readonly search = new LatestLoad();
  private waiting?: ReturnType<typeof setTimeout>;

  constructor() {
    super();
    addIcons({ 'edit-menu-stock': ellipsisVertical });
    // The field is at the top, and stays there: nothing has to be scrolled into sight
    const stopListening = this.keyboard.onChange((isOpen) => this.keyboard.setScroll(!isOpen));
    inject(DestroyRef).onDestroy(() => {
      clearTimeout(this.waiting);
      stopListening();
      this.keyboard.setScroll(true);
    });
  }

  ionViewDidEnter(): void {
    if (this.items.length === 0) void this.field().setFocus();
  }

  protected override dropEdits(): void {
    this.items = this.kept = this.selectedItems = [];
  }

  /** Android's field takes the place of the title until something is ticked */
  protected get isFieldInBar(): boolean {
    return !this.globals.isIOS && this.selectedItems.length === 0;
  }

  protected get title(): string {
    if (!this.globals.isIOS && this.selectedItems.length > 0) return String(this.selectedItems.length);
    return this.ownText('AddNewStocks', 'AddNewIndices').replace('...', ' ');
  }

  protected get reason(): Missing {
    return this.obstacle ? 'failed' : (this.missing ?? 'empty');
  }

  protected get instruction(): string {
    if (this.obstacle) return this.failure;
    if (this.reason !== 'empty') return '';
    if (this.missing) return this.text('NoResult');
    return this.ownText('SearchByStockTickerCode', 'SearchByTickerCode');
  }

  protected instantSearch(text: string): void {
    clearTimeout(this.waiting);
    const isCurrent = this.search.start();
    this.isLoading = false;
    this.missing = undefined;
    if (text.length < SHORTEST_TEXT) this.clearHits();
    else this.waiting = setTimeout(() => void this.find(text, isCurrent), PAUSE);
  }

  private async find(text: string, isCurrent: () => boolean): Promise<void> {
    this.clearHits();
    this.isLoading = true;
    const answer = await this.service.getSearchData(this.type(), text, HITS);
    if (!isCurrent()) return;
    this.isLoading = false;
    const hits = this.withoutFollowed(answer);
    if (hits.length === 0) this.missing = whyMissing(answer, this.globals.isOnline);
    const kept = new Set(this.kept.map(({ Id }) => Id));
    this.items = hits.filter(({ Id }) => !kept.has(Id));
  }

  private clearHits(): void {
    this.items = [];
    this.kept = this.selectedItems;
  }

  private withoutFollowed(items: ProfileInstrument[]): ProfileInstrument[] {
    const followed = new Set(this.globals.profileSettings[this.type()].map(({ Id }) => Id));
    return items.filter(({ Id }) => !followed.has(Id));
  }

  protected selectedShare(item: ProfileInstrument): void {
    const others = this.selectedItems.filter((other) => other !== item);
    this.selectedItems = others.length < this.selectedItems.length ? others : [...others, item];
  }

  protected openPopupMenu(tap: Event): void {
    this.helper.openOptionsMenu<AddNewStock>(this, tap, [
      { label: this.ownText('AddStocks', 'AddIndices'), event: 'closeModal' },
    ]);
  }

  /** Adds what is ticked, and goes back. After a second tap it is there already. */
  closeModal(): void {
    if (!this.isForOwner()) return;
    const added = this.withoutFollowed(this.selectedItems);
    const list = this.globals.profileSettings[this.type()];
    if (added.length > 0) this.profile.saveWatchlistData(this.type(), [...list, ...added]);
    void this.pages.pop();
  }

  /** The hits lie below the keyboard. They also scroll by themselves, back to the top, when a new search takes them away. */
  protected onScroll(): void {
    if (this.items.length > 0) this.keyboard.hide();
  }
}
