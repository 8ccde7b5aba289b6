import {
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  viewChild,
  type AfterViewInit,
  type OnInit,
} from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  closeCircleOutline,
  contractOutline,
  ellipsisVertical,
  expandOutline,
  pause,
  play,
  playSkipBack,
  playSkipForward,
  timeOutline,
} from 'ionicons/icons';
import { GlobalVars } from '../../common/global-vars';
import { Documents, decoded, type DeviceDocument, type Download } from '../../data/documents';
import { LatestLoad } from '../../data/latest-load';
import { Device } from '../../device/device';
import { MediaHost, type SharedMedia } from '../../panels/media-host';
import { Connection } from '../../providers/connection';
import { PageStack } from '../../providers/page-stack';
import type { MediaRecord } from '../../services/media-service';
import { Icon } from '../../widgets/icons/icon';
import { veltAudio, veltDownload } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { Playback } from './playback';
import { SeekBar } from './seek-bar';

/** A film or audio file with its file name on the device and its web address */
export interface PlayerItem extends MediaRecord {
  /** "Results_0x8D29.mp4": the part after the last "_" is the tag of this version */
  FileName: string;
  URL: string;
  /** Where playback continues, in seconds */
  position?: number;
  downloaded?: boolean;
}

const downloadPopup = () => import('./media-popups').then((file) => file.MediaDownloadPopup);
const sharePopup = () => import('./media-popups').then((file) => file.MediaSharePopup);

/** Minutes and seconds, also above an hour: "62:05" */
const convertTime = (seconds: number): string =>
  [Math.floor(Math.round(seconds) / 60), Math.round(seconds) % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');

const MEGABYTE = 1_048_576;
const megabytes = (bytes: number): string => `${(bytes / MEGABYTE).toFixed(2)}MB`;

/** The file name without its version tag, which is the same for all versions of a file */
const withoutTag = (name: string): string => name.replace(/_[^_]*(?=\.[^.]*$)/, '');

/** Plays the recorded calls and films of a category. Downloaded files play from the device. */
@Component({
  selector: 'page-media-detail',
  imports: [Icon, IonButton, IonContent, IonIcon, IonSpinner, NgTemplateOutlet, NoData, PageHeader, SeekBar],
  templateUrl: './media-detail-page.html',
  styleUrl: './media-detail-page.scss',
})
export class MediaDetailPage extends MediaHost implements OnInit, AfterViewInit {
  readonly MediaList = input.required<PlayerItem[]>();
  readonly currentTabId = input.required<string>();
  readonly currentTabName = input('');
  readonly currentItem = input.required<PlayerItem>();

  protected readonly globals = inject(GlobalVars);
  private readonly connection = inject(Connection);
  private readonly device = inject(Device);
  private readonly documents = inject(Documents);
  private readonly pages = inject(PageStack);
  private readonly audio = viewChild.required<ElementRef<HTMLAudioElement>>('audio');
  private readonly video = viewChild.required<ElementRef<HTMLVideoElement>>('video');

  protected readonly playback = new Playback(this.connection);
  protected readonly time = convertTime;
  protected readonly icons = { veltAudio, veltDownload };
  private readonly latest = new LatestLoad();
  private currentIndex = 0;
  private wasToPlay = true;
  private isLeft = false;

  protected isFullScreen = false;
  /** Whether the controls above the picture are fading out */
  protected isFading = false;
  /** Whether the item is on the device; undefined until that has been checked */
  protected isStored?: boolean;
  protected justDownloaded = false;

  constructor() {
    super();
    addIcons({ closeCircleOutline, contractOutline, ellipsisVertical, expandOutline, pause, play });
    addIcons({ playSkipBack, playSkipForward, timeOutline });
    const leave = this.documents.follow((download) => void this.follow(download));
    inject(DestroyRef).onDestroy(() => {
      leave();
      this.latest.start();
      this.playback.unload();
    });
  }

  ngOnInit(): void {
    const index = this.MediaList().findIndex(({ FileName }) => FileName === this.currentItem().FileName);
    this.currentIndex = Math.max(0, index);
  }

  ngAfterViewInit(): void {
    this.playback.listen(this.audio().nativeElement);
    this.playback.listen(this.video().nativeElement);
    // Deferred: change detection doesn't allow new values while it renders the page
    void Promise.resolve().then(() => this.loadItem());
  }

  ionViewDidEnter(): void {
    if (!this.globals.isTablet) this.helper.unlockScreenOrientation();
    if (this.isLeft) this.playback.resume(this.wasToPlay);
    this.isLeft = false;
  }

  /** Only pauses: a page that is covered by another one is shown again */
  ionViewDidLeave(): void {
    if (!this.globals.isTablet) this.helper.lockScreenOrientation();
    this.keepPlace();
    this.wasToPlay = this.playback.suspend();
    this.isLeft = true;
    this.storeList();
  }

  protected done(): void {
    void this.pages.pop();
  }

  // The item
  protected get item(): PlayerItem {
    return this.MediaList()[this.currentIndex] ?? this.currentItem();
  }

  protected get isAudio(): boolean {
    return this.item.FileType === 'mp3';
  }

  protected get fileName(): string {
    return decoded(this.item.FileNameWithNoETag);
  }

  protected get hasPrevious(): boolean {
    return this.currentIndex > 0;
  }

  protected get hasNext(): boolean {
    return this.currentIndex < this.MediaList().length - 1;
  }

  protected step(by: 1 | -1): void {
    this.keepPlace();
    this.currentIndex += by;
    void this.loadItem();
  }

  private async loadItem(): Promise<void> {
    const isCurrent = this.latest.start();
    const { item, document } = this;
    this.playback.unload();
    this.isFullScreen = this.justDownloaded = false;
    this.isStored = undefined;
    const isStored = await this.documents.isHere(document);
    if (!isCurrent()) return;
    this.isStored = isStored;
    if (!isStored) await this.connection.ready();
    const address = isStored ? await this.documents.viewAddress(document) : item.URL;
    if (!isCurrent()) return;
    // The page was left during loading: playback begins when it is shown again
    if (this.isLeft) this.wasToPlay = true;
    const element = this.isAudio ? this.audio() : this.video();
    this.playback.load(element.nativeElement, address, !isStored, item.position, !this.isLeft);
  }

  private keepPlace(): void {
    if (this.playback.isFullyLoaded) this.item.position = this.playback.place;
  }

  private storeList(): void {
    try {
      localStorage.setItem(this.currentTabId(), JSON.stringify(this.MediaList()));
    } catch {
      // The device's storage is full: positions are kept in memory only
    }
  }

  // The picture
  protected zoom(): void {
    this.isFullScreen = !this.isFullScreen;
    this.showControl();
  }

  protected showControl(): void {
    this.isFading = false;
    setTimeout(() => (this.isFading = true), 100);
  }

  protected setCurrentTime(seconds: number): void {
    this.playback.seek(seconds);
    this.showControl();
  }

  // Download
  private get document(): DeviceDocument {
    return this.placeOf(this.item);
  }

  private placeOf = ({ URL: address, FileName: name }: PlayerItem): DeviceDocument => ({
    address,
    folder: `Media/${this.currentTabId()}`,
    name,
  });

  protected get download(): Download | undefined {
    return this.documents.runningDownload(this.document);
  }

  protected get canDownload(): boolean {
    return this.device.info.native && this.isStored === false;
  }

  protected get downloadMessage(): string {
    const { loaded = 0, total = 0 } = this.download ?? {};
    const [done, all] = [megabytes(loaded), total > 0 ? megabytes(total) : ''];
    if (!this.globals.isIOS) return all ? `${done} / ${all}` : done;
    const outOf = this.helper.getPhrase('OutOf', 'Media');
    return `${this.fileName} - ${all ? `${done} ${outOf} ${all}` : done}`;
  }

  /** Progress in whole percent; null while the file size is unknown */
  protected get percent(): number | null {
    const { loaded = 0, total = 0 } = this.download ?? {};
    return total > 0 ? Math.round((loaded / total) * 100) : null;
  }

  protected async showDownloadPopup(tap: Event): Promise<void> {
    const label = this.helper.getPhrase('Download', 'Media');
    if (!this.globals.isTablet) {
      if ((await this.helper.choose(this.fileName, [label])) === 0) await this.startDownload();
      return;
    }
    const params = { scope: this, filename: this.fileName };
    await this.pages.openPopover(downloadPopup, params, tap, { cssClass: 'velt-options-menu', label });
  }

  /** The download continues when the page is left */
  async startDownload(): Promise<void> {
    const { item, document } = this;
    if (!(await this.documents.download(document).done)) return;
    item.downloaded = true;
    this.storeList();
    await this.deleteOutdatedFile(document);
  }

  protected stopDownload(): void {
    this.download?.stop();
  }

  /** Deletes the previous version of a file after its new version was downloaded */
  private async deleteOutdatedFile({ folder, name }: DeviceDocument): Promise<void> {
    const others = (await this.documents.namesIn(folder)).filter((other) => other !== name);
    const outdated = others.find((other) => withoutTag(other) === withoutTag(name));
    if (outdated) await this.documents.remove({ address: '', folder, name: outdated }).catch(console.warn);
  }

  /**
   * After the download the player switches from the stream to the stored file, and keeps playing or paused
   */
  private async follow(download: Download): Promise<void> {
    if (download.state !== 'here' || !download.isOf(this.document)) return;
    const address = await this.documents.viewAddress(download.document);
    if (!download.isOf(this.document)) return;
    // The download ended before the stream had started
    if (this.isStored === undefined) return this.loadItem();
    this.isStored = this.justDownloaded = true;
    this.playback.continueFrom(address);
  }

  // Sharing
  protected showSharePopup(tap: Event): void {
    if (this.globals.isTablet) {
      const look = { cssClass: 'velt-options-menu', label: this.helper.getPhrase('Share', 'Media') };
      return void this.pages.openPopover(sharePopup, { scope: this }, tap, look);
    }
    const title = this.helper.getShareTitle(this.fileName);
    this.helper.showDynamicSharePopup<MediaDetailPage>(
      this,
      tap,
      title,
      this.ways.reverse(),
      this.helper.getPhrase('Cancel'),
    );
  }

  protected androidShowPopup(tap: Event): void {
    this.helper.openOptionsMenu<MediaDetailPage>(this, tap, [
      { label: this.helper.getPhrase('Share', 'Media'), event: 'androidShowSharePopup' },
    ]);
  }

  androidShowSharePopup(): void {
    this.helper.showDynamicSharePopup<MediaDetailPage>(
      this,
      undefined,
      this.helper.getShareTitle(this.companyName),
      this.ways,
    );
  }

  private get ways() {
    return this.helper.getDocumentShareButtons(['email', 'tweeter', 'facebook']);
  }

  protected override get sharedMedia(): SharedMedia {
    const { Date: date, URL: address } = this.item;
    const name = this.fileName;
    return { category: this.currentTabName(), date, name, address, linkText: name };
  }
}
