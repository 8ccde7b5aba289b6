import { Component, ElementRef, computed, inject, input, signal, type OnDestroy } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { GlobalVars } from '../../common/global-vars';
import { callPage } from '../../common/helper/call-page';
import type { ViewerKind } from '../../common/helper/documents';
import { getPhrase } from '../../common/helper/phrases';
import { closeMenus } from '../../common/helper/sharing';
import { showShareList } from '../../common/helper/sharing-menus';
import type { Closable } from '../../common/live-references';
import { Device } from '../../device/device';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { PageStack } from '../../providers/page-stack';
import { Icon } from '../icons/icon';
import { veltAudio, veltShare } from '../icons/icons';
import { NoData } from '../no-data/no-data';
import { PageHeader } from '../page-header/page-header';
import type { ViewerEvents } from './document-opener';
import { PdfDocument } from './pdf-document';
import { ZoomPicture } from './zoom-picture';

export interface ViewerOutcome {
  /** Name of the page's operation that shares the document after the viewer has closed */
  share?: string;
  /** The document could not be shown */
  hasFailed?: boolean;
}

/** Full-screen viewer for a document */
@Component({
  selector: 'app-document-viewer',
  imports: [IonButton, IonContent, Icon, IonSpinner, NoData, PageHeader, PdfDocument, ZoomPicture],
  templateUrl: './document-viewer.html',
  styleUrl: './document-viewer.scss',
})
export class DocumentViewer implements Closable, OnDestroy {
  protected readonly globals = inject(GlobalVars);
  protected readonly icons = { veltAudio, veltShare };
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly screen = inject(Device).screen;
  private readonly pages = inject(PageStack);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly dismiss: CloseModal<ViewerOutcome> = modalCloser();

  readonly address = input.required<string>();
  readonly kind = input.required<ViewerKind>();
  readonly heading = input('');
  /** The page that opened the document and shares it; `events` names its operations */
  readonly page = input<unknown>();
  readonly events = input<ViewerEvents>({});
  /** Aborted when the page below is left, which can happen while the viewer is still opening */
  readonly pageLeft = input<AbortSignal>();

  protected readonly hasFailed = signal(false);
  /** Whether the first page is rendered, which takes seconds for large documents */
  protected readonly isDrawn = signal(false);
  protected readonly frame = computed(() => this.sanitizer.bypassSecurityTrustResourceUrl(this.address()));
  protected readonly phrase = (key: string, section?: string) => getPhrase(this.globals, key, section);

  /** Press releases can be turned too: the orientation isn't locked when their attachment closes */
  private readonly isAboveRelease = this.globals.currentModule === 'pressreleases-detail';

  constructor() {
    this.globals.docView = this;
    // Phones can be turned while they show a document
    if (!this.globals.isTablet) this.screen.unlockOrientation();
  }

  /** The framework can't close a modal before this event */
  ionViewWillEnter(): void {
    if (this.pageLeft()?.aborted) this.leave();
    else this.pageLeft()?.addEventListener('abort', this.leave, { once: true });
  }

  ngOnDestroy(): void {
    this.pageLeft()?.removeEventListener('abort', this.leave);
    this.stopLoading();
    if (!this.globals.isTablet && !this.isAboveRelease) this.screen.lockOrientation('portrait');
    if (this.globals.docView === this) this.globals.docView = undefined;
  }

  /** A removed player would go on loading its film, and slow down all other requests */
  private stopLoading(): void {
    for (const player of this.host.querySelectorAll<HTMLMediaElement>('video, audio')) {
      player.removeAttribute('src');
      player.load();
    }
  }

  /** Closes the share menu too, which may be open when a push message arrives */
  async close(outcome: ViewerOutcome = {}): Promise<void> {
    await closeMenus(this.globals);
    await this.dismiss({ ...outcome, hasFailed: this.hasFailed() });
  }

  protected readonly leave = () => void this.close();

  protected showShareMenu(tap: Event): void {
    void showShareList(this.globals, this.pages, this, tap);
  }

  // Operations of the share menu. Mails open above the viewer; the other channels close it first.
  sendViaEmail(): void {
    if (this.globals.isOnline)
      callPage(this.page(), this.events().sendEmailEvent ?? 'shareAttachmentToEmail');
  }
  tweetThis = () => this.leaveTo(this.events().shareTweetEvent ?? 'shareAttachmentToTweet');
  sendViaWhatsApp = () => this.leaveTo(this.events().sendViaWhatsAppEvent ?? 'shareAttachmentToWhatApp');
  sendViaFB = () => this.leaveTo(this.events().sendViaFBEvent ?? 'shareAttachmentToFacebook');

  private leaveTo(share: string): void {
    if (this.globals.isOnline) void this.close({ share });
  }
}
