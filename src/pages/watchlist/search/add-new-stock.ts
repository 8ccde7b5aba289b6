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
import { askAgain } from '../../../providers/recovery';
import { WatchlistService } from '../../../services/watchlist-service';
import { veltSearch } from '../../../widgets/icons/icons';
import { NoData } from '../../../widgets/no-data/no-data';
import { PageHeader } from '../../../widgets/page-header/page-header';
import { SearchLabels } from '../../../widgets/search-labels';
import { InstrumentChoice } from '../instrument-choice';
import { ListEditor } from '../list-editor';

/** Characters from which on the search starts: shorter texts would match too much */
const SHORTEST_TEXT = 3;
/** Milliseconds without input before the search starts */
const PAUSE = 300;
const HITS = 10;

/**
 * Search for instruments by name or ticker. Ticked results are added to the end of the list. They stay ticked
 * during further searches, above the new results.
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
  /** Whether the last search found anything, which may be ticked already */
  protected hasFound = false;
  /** Ticked results of earlier searches */
  protected kept: ProfileInstrument[] = [];
  /** In the order of ticking */
  protected selectedItems: ProfileInstrument[] = [];
  protected isLoading = false;
  /** Why the last search found nothing */
  protected missing?: Missing;
  private readonly search = new LatestLoad();
  private waiting?: ReturnType<typeof setTimeout>;

  constructor() {
    super();
    addIcons({ 'edit-menu-stock': ellipsisVertical });
    askAgain(
      () => this.missing !== undefined && this.missing !== 'empty',
      () => this.find(this.field().value ?? '', this.search.start()),
    );
    // Stops the system from scrolling the page for the keyboard, since the search field is at the top anyway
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
    this.selectedItems = [];
    this.clearHits();
  }

  /** On Android the search field replaces the title until something is ticked */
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
    this.hasFound = hits.length > 0;
    this.missing = this.hasFound ? undefined : whyMissing(answer, this.globals.isOnline);
    const kept = new Set(this.kept.map(({ Id }) => Id));
    this.items = hits.filter(({ Id }) => !kept.has(Id));
  }

  private clearHits(): void {
    this.items = [];
    this.hasFound = false;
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

  /** Adds the ticked instruments and goes back. After a second tap, they are in the list already. */
  closeModal(): void {
    if (!this.isForOwner()) return;
    const added = this.withoutFollowed(this.selectedItems);
    const list = this.globals.profileSettings[this.type()];
    if (added.length > 0) this.profile.saveWatchlistData(this.type(), [...list, ...added]);
    void this.pages.pop();
  }

  /**
   * Hides the keyboard when the user scrolls the results. Removing results also scrolls, and then the
   * keyboard stays.
   */
  protected onScroll(): void {
    if (this.items.length > 0) this.keyboard.hide();
  }
}
