import { NgTemplateOutlet } from '@angular/common';
import { Component, Injector, afterNextRender, inject, viewChild, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { GlobalVars } from '../../common/global-vars';
import { currentLanguage, getServiceLanguage } from '../../common/helper/phrases';
import { isForInputMethod } from '../../common/input-method';
import { Helper } from '../../helper/helper';
import { PressReleasesDetailComponent } from '../../panels/press-releases-detail/press-releases-detail-component';
import { PageStack } from '../../providers/page-stack';
import { askAgain } from '../../providers/recovery';
import {
  PressReleasesService,
  releaseDate,
  type PressReleaseItem,
} from '../../services/press-releases-service';
import { Icon } from '../../widgets/icons/icon';
import { veltAttachment, veltPriceUp, veltSearch } from '../../widgets/icons/icons';
import { GroupedList } from '../../widgets/paged-list/grouped-list';
import {
  PagedList,
  rowsPerScreen,
  type LatestOf,
  type ListAnswer,
} from '../../widgets/paged-list/paged-list';
import { SearchLabels } from '../../widgets/search-labels';
import { SplitView } from '../../widgets/split-view/split-view';
import { PageHeader } from '../../widgets/page-header/page-header';

const detailPage = () => import('./press-releases-detail-page').then((file) => file.PressReleasesDetailPage);

/**
 * The company's press releases by month, with a search. A company may have several lists, told apart by the
 * module key. iPads show the open release beside the list, other devices on a page of its own.
 */
@Component({
  selector: 'page-pressreleases',
  imports: [
    PageHeader,
    GroupedList,
    IonButton,
    IonContent,
    Icon,
    IonSearchbar,
    IonToolbar,
    NgTemplateOutlet,
    PressReleasesDetailComponent,
    SearchLabels,
    SplitView,
  ],
  providers: [PressReleasesService],
  templateUrl: './press-releases-page.html',
  styleUrl: './press-releases-page.scss',
})
export class PressReleasesPage implements OnInit {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly icons = { veltAttachment, veltPriceUp, veltSearch };
  private readonly service = inject(PressReleasesService);
  private readonly pages = inject(PageStack);
  private readonly injector = inject(Injector);
  private readonly prComponent = viewChild(PressReleasesDetailComponent);
  private readonly splitView = viewChild(SplitView);
  private readonly searchInput = viewChild(IonSearchbar);

  protected readonly headerTitle =
    this.helper.getDisplayModuleName(this.globals.currentModule) || this.helper.getPhrase('PressReleases');
  protected readonly language = getServiceLanguage(this.globals, this.globals.currentModule);
  private readonly pagesize = rowsPerScreen();

  protected readonly releases = new PagedList<PressReleaseItem>({
    load: (shown) => this.getPRData(shown),
    place: (release) => this.place(release),
    idOf: ({ Id }) => Id,
    isLast: ({ length }) => length < this.pagesize,
    received: (answer) => this.received(answer),
    renewed: (latestOf) => this.renewDetail(latestOf),
  });
  /** The last opened release; on iPads the one beside the list */
  protected currentPRItem?: PressReleaseItem;
  protected searchKeyword = '';
  /**
   * The keyword that the user has entered. Offline the search waits for the connection and the list stays.
   */
  private wantedKeyword = '';
  /** Android: whether the search field covers the title */
  protected isSearchOpen = false;

  constructor() {
    askAgain(
      () => this.wantedKeyword !== this.searchKeyword,
      () => this.onSearch(this.wantedKeyword),
    );
  }

  ngOnInit(): void {
    void this.releases.start();
  }

  private getPRData(shown: readonly PressReleaseItem[]): Promise<ListAnswer<PressReleaseItem>> {
    const last = shown.at(-1)?.DateNumeric ?? 0;
    const sameDay = shown.filter(({ DateNumeric }) => DateNumeric === last);
    return this.service.getPRData(
      this.globals.companyCode,
      this.pagesize,
      last,
      sameDay.map(({ Id }) => Id).join(','),
      this.searchKeyword,
    );
  }

  private place(release: PressReleaseItem): string {
    const date = releaseDate(release);
    const month = this.helper.dateFormat(date, this.globals.generalSettings.yearMonthFormat);
    // Month names are in lower case in Spanish
    const isSpanish = currentLanguage(this.globals).startsWith('es');
    release.DisplayDate = this.helper.dateFormat(date, this.helper.getDateFormatWithoutYear());
    return isSpanish ? month.toLowerCase() : month;
  }

  private received(answer: ListAnswer<PressReleaseItem>): void {
    this.helper.announceMessage(answer);
    const [first] = this.releases.rows;
    if (this.globals.isIpad && !this.currentPRItem && first) this.getPRDetail(first);
  }

  /** The release beside the list may have been corrected or withdrawn */
  private renewDetail(latestOf: LatestOf<PressReleaseItem>): void {
    const shown = this.currentPRItem;
    if (!this.globals.isIpad || !shown) return;
    const release = latestOf(shown);
    if (release?.Id === shown.Id) {
      this.currentPRItem = release;
      this.prComponent()?.renew(release);
    } else {
      this.closeDetail();
      if (release) this.getPRDetail(release);
    }
  }

  private closeDetail(): void {
    this.currentPRItem = undefined;
    this.prComponent()?.hideContent();
    this.splitView()?.showList();
  }

  protected getPRDetail(release: PressReleaseItem): void {
    const { isIpad } = this.globals;
    if (isIpad && this.currentPRItem?.Id === release.Id) return;
    this.currentPRItem = release;
    if (isIpad) this.prComponent()?.getPrDetailData(release);
    else void this.pages.push(detailPage, { headerTitle: this.headerTitle, prData: release });
  }

  protected showSearchInput(): void {
    this.isSearchOpen = true;
    const focus = async () => (await this.searchInput()?.getInputElement())?.focus();
    afterNextRender(() => void focus(), { injector: this.injector });
  }

  /** Enter takes the focus off the field, which starts the search (`ionBlur`) */
  protected onEnter(key: Event, text: string): void {
    if (isForInputMethod(key)) return;
    (key.target as HTMLElement).blur();
    if (!text) this.isSearchOpen = false;
  }

  protected onCancel(field: IonSearchbar): void {
    // Empties the field first: it loses the focus when it closes, which would start a search
    field.value = '';
    this.isSearchOpen = false;
    this.onSearch('');
  }

  protected onSearch(text: string): void {
    this.wantedKeyword = text;
    if (text === this.searchKeyword || !this.globals.isOnline) return;
    this.searchKeyword = text;
    this.closeDetail();
    // Deferred: a tap on a release takes the focus off the field first, and needs the old list
    setTimeout(() => void this.releases.start());
  }
}
