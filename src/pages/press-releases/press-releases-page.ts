import { NgTemplateOutlet } from '@angular/common';
import { Component, Injector, afterNextRender, inject, viewChild, type OnInit } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { GlobalVars } from '../../common/global-vars';
import { placeRow, rowsPerScreen, type ListGroup } from '../../common/grouped-list';
import type { LoadingPage } from '../../common/helper/dialogs';
import { currentLanguage } from '../../common/helper/phrases';
import { Helper } from '../../helper/helper';
import { isServiceMessage, type PageLoader } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { PressReleasesDetailComponent } from '../../panels/press-releases-detail/press-releases-detail-component';
import { PageStack } from '../../providers/page-stack';
import {
  PressReleasesService,
  releaseDate,
  type PressReleaseItem,
} from '../../services/press-releases-service';
import { veltAttachment, veltPriceUp, veltSearch } from '../../widgets/icons/icons';

const detailPage: PageLoader = () =>
  import('./press-releases-detail-page').then((file) => file.PressReleasesDetailPage);

/**
 * The company's press releases by month, with a search. The module key says which releases: a company may have
 * several lists. An iPad shows the releases beside the list, other devices on a page of their own.
 */
@Component({
  selector: 'page-pressreleases',
  imports: [
    IonBackButton,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    IonSearchbar,
    IonTitle,
    IonToolbar,
    NgTemplateOutlet,
    PressReleasesDetailComponent,
  ],
  providers: [PressReleasesService],
  templateUrl: './press-releases-page.html',
  styleUrl: './press-releases-page.scss',
})
export class PressReleasesPage implements OnInit, LoadingPage {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly service = inject(PressReleasesService);
  private readonly pages = inject(PageStack);
  private readonly injector = inject(Injector);
  private readonly latest = new LatestLoad();
  private readonly prComponent = viewChild(PressReleasesDetailComponent);
  private readonly searchInput = viewChild(IonSearchbar);

  loading?: LoadingPage['loading'];
  isOnline = this.globals.isOnline;
  private readonly currentModuleName = this.globals.currentModule;
  protected readonly headerTitle =
    this.helper.getDisplayModuleName(this.currentModuleName) || this.helper.getPhrase('PressReleases');
  private readonly pagesize = rowsPerScreen();

  protected prData: ListGroup<PressReleaseItem>[] = [];
  /** The release last opened; on an iPad the one beside the list */
  protected currentPRItem?: PressReleaseItem;
  protected enabledLoadMore = true;
  protected showMessNoData = false;
  protected searchKeyword = '';
  /** Android's search field lies over the title until it is closed */
  protected isSearchOpen = false;
  private loadmore?: IonInfiniteScroll;

  constructor() {
    addIcons({ veltAttachment, veltPriceUp, veltSearch });
  }

  ngOnInit(): void {
    this.helper.showLoading(this);
    void this.getPRData();
  }

  /** Also after a release on a page of its own, which has a module key of its own */
  ionViewDidEnter(): void {
    this.globals.currentModule = this.currentModuleName;
    this.globals.activePage = this;
    this.helper.checkAppStatus();
    this.helper.setConfigForIphoneX();
  }

  /** The spinner at the end of the list stays until its releases are there */
  protected loadMoreData(trigger: IonInfiniteScroll): void {
    this.loadmore = trigger;
    void this.getPRData();
  }

  private async getPRData(): Promise<void> {
    const isCurrent = this.latest.start();
    const shown = this.prData.at(-1)?.data ?? [];
    const last = shown.at(-1)?.DateNumeric ?? 0;
    const sameDay = shown.filter(({ DateNumeric }) => DateNumeric === last);
    const answer = await this.service.getPRData(
      this.globals.companyCode,
      this.pagesize,
      last,
      sameDay.map(({ Id }) => Id).join(','),
      this.searchKeyword,
    );
    if (!isCurrent()) return;

    this.helper.hideLoading(this);
    if (isServiceMessage(answer))
      this.helper.createAlert(this, '', this.helper.getAuthMessage(answer.Message));
    const releases = Array.isArray(answer) ? answer : [];
    for (const release of releases) this.place(release);
    this.showMessNoData = this.prData.length === 0;
    this.enabledLoadMore = this.showMessNoData || releases.length >= this.pagesize;
    void this.loadmore?.complete();
    this.loadmore = undefined;

    const first = this.prData[0]?.data[0];
    if (this.globals.isIpad && !this.currentPRItem && first) this.getPRDetail(first);
  }

  private place(release: PressReleaseItem): void {
    const date = releaseDate(release);
    const month = this.helper.dateFormat(date, this.globals.generalSettings.yearMonthFormat);
    // Spanish writes its months small
    const isSpanish = currentLanguage(this.globals).startsWith('es');
    release.DisplayDate = this.helper.dateFormat(date, this.helper.getDateFormatWithoutYear());
    placeRow(this.prData, isSpanish ? month.toLowerCase() : month, release);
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

  /** Leaving the field is what starts a search */
  protected onEnter(field: EventTarget | null, text: string): void {
    (field as HTMLElement).blur();
    if (!text) this.isSearchOpen = false;
  }

  protected onCancel(field: IonSearchbar): void {
    // It loses the focus as it goes, and would search for the words in it
    field.value = '';
    this.isSearchOpen = false;
    this.onSearch('');
  }

  protected onSearch(text: string): void {
    if (text === this.searchKeyword || !this.isOnline) return;
    this.searchKeyword = text;
    this.prData = [];
    this.currentPRItem = undefined;
    this.showMessNoData = false;
    this.prComponent()?.hideContent();
    this.helper.showLoading(this, this.globals.isIpad ? 'loading-left' : undefined);
    void this.getPRData();
  }
}
