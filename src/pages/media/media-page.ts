import { Component, DestroyRef, ElementRef, Injector, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { playCircleOutline } from 'ionicons/icons';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { getServiceLanguage } from '../../common/helper/phrases';
import type { PushPayload } from '../../common/live-references';
import { isServiceMessage } from '../../common/records';
import { section } from '../../common/section';
import { LatestLoad } from '../../data/latest-load';
import { whyMissing, type Missing } from '../../data/list-of';
import { MediaHost, type SharedMedia } from '../../panels/media-host';
import { Connection } from '../../providers/connection';
import { askAgain, renewWhenOld } from '../../providers/recovery';
import { MediaService, type MediaCategory, type MediaRecord } from '../../services/media-service';
import { Icon } from '../../widgets/icons/icon';
import { veltAudio } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { keepInPlace } from '../../widgets/paged-list/keep-in-place';
import { tellOfFailure } from '../../widgets/progress-bar/failed-download';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';

interface YearGroup {
  year: number | string;
  data: MediaRecord[];
}

/** The company's recorded calls and films by category and year */
@Component({
  selector: 'page-media',
  imports: [Icon, IonContent, IonIcon, NoData, PageHeader, ScrollTabComponent],
  providers: [MediaService],
  templateUrl: './media-page.html',
  styleUrl: './media-page.scss',
})
export class MediaPage extends MediaHost implements LoadingPage, OnInit {
  readonly pushData = input<Partial<PushPayload>>();

  protected readonly globals = inject(GlobalVars);
  private readonly connection = inject(Connection);
  private readonly service = inject(MediaService);
  private readonly latest = new LatestLoad();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  protected readonly language = getServiceLanguage(this.globals, 'media');
  protected readonly icons = { veltAudio };

  loading?: LoadingPage['loading'];
  protected tab: MediaCategory[] = [];
  protected currentTabId?: number | string;
  protected allData: YearGroup[] = [];
  protected missing?: Missing;
  /** When the list on screen was loaded, in milliseconds since the epoch */
  private answeredAt?: number;
  private currentItem?: MediaRecord;

  constructor() {
    super();
    addIcons({ playCircleOutline });
    askAgain(
      () => this.missing !== undefined,
      () => this.loadData(this.currentTabId),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.renew(),
    );
    inject(DestroyRef).onDestroy(() => this.latest.start());
  }

  ngOnInit(): void {
    this.helper.offerPushMessages(this.globals.currentModule);
    void this.loadData();
  }

  private async loadData(wanted?: number | string): Promise<void> {
    const isCurrent = this.begin();
    const categories = await this.service.loadCategory();
    if (!isCurrent()) return;
    if (isServiceMessage(categories) || categories.length === 0) {
      this.end(whyMissing(categories, this.globals.isOnline));
      return;
    }
    this.tab = categories;
    // A push message may name a category. Offline it may be missing, since only opened categories are stored.
    const named = this.globals.isOnline ? this.pushData()?.TabId : undefined;
    await this.showCategory(wanted ?? named ?? categories[0]!.Id);
  }

  protected goToTab({ Id }: MediaCategory): void {
    if (String(Id) !== String(this.currentTabId) || this.missing) void this.showCategory(Id, true);
  }

  /** Shows a message for a refused certificate only if the user has tapped the category */
  private async showCategory(id: number | string, isChosen = false): Promise<void> {
    const isCurrent = this.begin();
    this.currentTabId = id;
    const items = await this.service.loadItemByCategory(id);
    if (!isCurrent()) return;
    if (isServiceMessage(items) || items.length === 0) {
      if (isChosen) this.helper.announceMessage(items);
      this.end(whyMissing(items, this.globals.isOnline));
      return;
    }
    this.allData = this.processData(items);
    this.answeredAt = this.service.answeredAt(id);
    this.end();
  }

  /** Replaces the list only once the new one has loaded. Unchanged items keep their elements on screen. */
  private async renew(): Promise<void> {
    const isCurrent = this.latest.start();
    const categories = await this.service.loadCategory();
    const items = await this.service.loadItemByCategory(this.currentTabId!);
    if (!isCurrent() || isServiceMessage(categories) || isServiceMessage(items)) return;
    if (categories.length === 0 || items.length === 0) return;
    const shown = this.allData.flatMap(({ data }) => data);
    const former = new Map(shown.map((item) => [JSON.stringify(item), item]));
    this.tab = categories;
    this.answeredAt = this.service.answeredAt(this.currentTabId!);
    keepInPlace(this.host, this.injector);
    this.allData = this.processData(items.map((item) => former.get(JSON.stringify(item)) ?? item));
  }

  private begin(): () => boolean {
    this.allData = [];
    this.answeredAt = undefined;
    this.helper.showLoading(this);
    this.missing = undefined;
    return this.latest.start();
  }

  private end(missing?: Missing): void {
    this.helper.hideLoading(this);
    this.missing = missing;
  }

  /** Groups items by year, in the order of the service */
  private processData(items: MediaRecord[]): YearGroup[] {
    const years = [...new Set(items.map(({ Year }) => Year))];
    return years.map((year) => ({ year, data: items.filter(({ Year }) => Year === year) }));
  }

  protected pictureOf({ Thumbnail }: MediaRecord): string {
    const { serviceBaseUrl, companyCode } = this.globals;
    const picture = Thumbnail ? `${companyCode}/thumbnail/${Thumbnail}` : 'thumbnail/default.png';
    return `${serviceBaseUrl}company/${picture}`;
  }

  /** Hides the broken-picture icon. A picture that failed offline loads again with the connection. */
  protected async waitForPicture({ target }: Event): Promise<void> {
    const picture = target as HTMLImageElement;
    picture.hidden = true;
    if (this.connection.isThere) return;
    await this.connection.ready();
    const { src } = picture;
    picture.hidden = false;
    picture.src = src;
  }

  protected play(tap: Event, item: MediaRecord): void {
    if (!this.globals.isOnline) return void tellOfFailure(this.globals);
    this.currentItem = item;
    const { openinbrowser } = section<{ openinbrowser?: boolean }>(this.globals, 'media') ?? {};
    if (this.globals.isIOS || !openinbrowser) {
      const options = { title: item.Title, forceViewer: true };
      return void this.helper.openDocument(this, item.FileName, options);
    }
    this.helper.openOptionsMenu<MediaPage>(this, tap, [
      { label: this.helper.getPhrase('Open', 'Report'), event: 'openBrowserTab' },
      { label: this.helper.getPhrase('Share', 'Media'), event: 'onShareAndroid' },
    ]);
  }

  openBrowserTab(): void {
    if (this.currentItem) this.helper.openBrowserTab(this.currentItem.FileName);
  }

  onShareAndroid(): void {
    const title = this.helper.getShareTitle(this.currentItem?.Title);
    this.helper.showDynamicSharePopup<MediaPage>(
      this,
      undefined,
      title,
      this.helper.getDocumentShareButtons(),
    );
  }

  protected override get sharedMedia(): SharedMedia | undefined {
    if (!this.currentItem) return undefined;
    const { Date: date, Title: name, FileName: address } = this.currentItem;
    const category = this.tab.find(({ Id }) => String(Id) === String(this.currentTabId))?.Name;
    return { category, date, name, address };
  }
}
