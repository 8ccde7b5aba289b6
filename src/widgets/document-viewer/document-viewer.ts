import { Component, computed, inject, input, signal, type OnDestroy } from '@angular/core';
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
  /** The operation of the page that shares the document now that the viewer is gone */
  share?: string;
  /** The document could not be shown */
  hasFailed?: boolean;
}

/** A document on the whole screen, below a bar in the company's colour */
@Component({
  selector: 'app-document-viewer',
  imports: [IonButton, IonContent, Icon, IonSpinner, NoData, PageHeader, PdfDocument, ZoomPicture],
  templateUrl: './document-viewer.html',
  styleUrl: './document-viewer.scss',
})
export class DocumentViewer implements Closable, OnDestroy {
  protected readonly globals = inject(GlobalVars);
  protected readonly icons = { veltAudio, veltShare };
  private readonly screen = inject(Device).screen;
  private readonly pages = inject(PageStack);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly dismiss: CloseModal<ViewerOutcome> = modalCloser();

  readonly address = input.required<string>();
  readonly kind = input.required<ViewerKind>();
  readonly heading = input('');
  /** Who opened the document and can share it, and what its operations are called */
  readonly page = input<unknown>();
  readonly events = input<ViewerEvents>({});
  /** Aborted when the page below is left, which a quick finger can do while the viewer is on its way */
  readonly left = input<AbortSignal>();

  protected readonly hasFailed = signal(false);
  /** Large documents take seconds for their first page */
  protected readonly isDrawn = signal(false);
  protected readonly frame = computed(() => this.sanitizer.bypassSecurityTrustResourceUrl(this.address()));
  protected readonly phrase = (key: string, section?: string) => getPhrase(this.globals, key, section);

  /** A release may be turned itself, and stays as it is held when its attachment closes */
  private readonly isAboveRelease = this.globals.currentModule === 'pressreleases-detail';

  constructor() {
    this.globals.docView = this;
    // Phones turn freely while they show a document
    if (!this.globals.isTablet) this.screen.unlockOrientation();
  }

  /** Before that it can't be closed */
  ionViewWillEnter(): void {
    if (this.left()?.aborted) this.leave();
    else this.left()?.addEventListener('abort', this.leave, { once: true });
  }

  ngOnDestroy(): void {
    this.left()?.removeEventListener('abort', this.leave);

    if (!this.globals.isTablet && !this.isAboveRelease) this.screen.lockOrientation('portrait');
    if (this.globals.docView === this) this.globals.docView = undefined;
  }

  /** With its share menu: a push message may arrive while that is open */
  async close(outcome: ViewerOutcome = {}): Promise<void> {
    await closeMenus(this.globals);
    await this.dismiss({ ...outcome, hasFailed: this.hasFailed() });
  }

  protected readonly leave = () => void this.close();

  protected showShareMenu(tap: Event): void {
    void showShareList(this.globals, this.pages, this, tap);
  }

  // What the share menu calls, while there is a connection. A mail is written above the document, the others need
  // the viewer gone.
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
