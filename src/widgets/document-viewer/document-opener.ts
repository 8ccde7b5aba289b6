import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { callPage } from '../../common/helper/call-page';
import { hideLoading, showLoading, type LoadingPage } from '../../common/helper/dialogs';
import {
  ANDROID_WITH_PRIVATE_FILES,
  extensionOf,
  getMimeType,
  viewerKind,
  type ViewerKind,
} from '../../common/helper/documents';
import { openExternalLink } from '../../common/helper/navigation';
import { Documents, type DeviceDocument, type Download } from '../../data/documents';
import { Device } from '../../device/device';
import { PageStack } from '../../providers/page-stack';
import { tellOfFailure, watchForFailure } from '../progress-bar/failed-download';
import type { ProgressBar, ProgressOutcome } from '../progress-bar/progress-bar';
import type { DocumentViewer, ViewerOutcome } from './document-viewer';

/** Names of the page's operations that the viewer calls instead of the default ones */
export interface ViewerEvents<Operation extends string = string> {
  backEvent?: Operation;
  sendEmailEvent?: Operation;
  shareTweetEvent?: Operation;
  sendViaWhatsAppEvent?: Operation;
  sendViaFBEvent?: Operation;
}

export interface OpenOptions<Operation extends string = string> {
  title: string;
  /** Uses the built-in viewer on Android too */
  forceViewer?: boolean;
  /** Opens the stored copy also on Androids that would open the browser */
  opensStored?: boolean;
  events?: ViewerEvents<Operation>;
  /** Offers to move a running download to the background */
  showFooter?: boolean;
  /** Aborted when the user leaves the page with the document, which then doesn't open above another page */
  pageLeft?: AbortSignal;
}

const progressBar = () => import('../progress-bar/progress-bar').then((file) => file.ProgressBar);
const documentViewer = () => import('./document-viewer').then((file) => file.DocumentViewer);

/** Downloads documents and opens them: in the viewer, another application or the browser */
@Injectable({ providedIn: 'root' })
export class DocumentOpener {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly documents = inject(Documents);
  private readonly pages = inject(PageStack);
  /** Options of the document that was chosen last */
  private latest?: OpenOptions;

  /** Opens an address directly, and a document from the device after its download */
  async open(page: unknown, source: DeviceDocument | string, options: OpenOptions): Promise<void> {
    const address = typeof source === 'string' ? source : source.address;
    // Desktop browsers store no documents
    const stored = typeof source !== 'string' && this.device.info.native ? source : undefined;
    // While a document or a download's progress slides over the page, a second tap still meets the page
    if (stored && (this.pages.isComing(progressBar) || this.pages.isComing(documentViewer))) return;
    if (options.pageLeft?.aborted) return;
    this.latest = options;
    // A web page that is still loading would open above this document
    this.device.links.closeInAppBrowser();
    if (stored && !(await this.isAvailable(stored, options))) return;
    if (!options.pageLeft?.aborted) await this.show(page, address, stored, options);
  }

  /** Opens a file of the build. It can't be shared, since its address works inside the application only. */
  async openPackaged(address: string, title: string): Promise<void> {
    const { href, pathname } = new URL(address, document.baseURI);
    const kind = viewerKind(pathname);
    if (kind) await this.view(undefined, href, kind, { title });
  }

  /**
   * Downloads a document that isn't stored, or may have changed since. After a failed download the stored
   * copy serves. No update is needed if the browser shows the document from the service anyway.
   */
  private async isAvailable(source: DeviceDocument, options: OpenOptions): Promise<boolean> {
    const isHere = await this.documents.isIntact(source);
    const isRenewed = source.isRenewed && this.globals.isOnline && this.showsStored(options);
    if (isHere && !isRenewed) return true;
    if (!this.globals.isOnline) {
      void tellOfFailure(this.globals);
      return false;
    }
    const download = this.documents.download(source);
    if (!isHere) watchForFailure(this.globals, download);
    // On a line that carries nothing the stored copy opens, long before the system gives the download up
    else setTimeout(() => download.loaded === 0 && download.stop(), this.globals.requestTimeout);
    const isComplete = await this.waitFor(download, options);
    return isComplete || (isComplete === false && isHere);
  }

  /** Whether the stored copy is shown. Newer Androids use the browser, which can't read stored files. */
  private showsStored({ forceViewer, opensStored }: OpenOptions): boolean {
    const { androidLevel = 0 } = this.device.info;
    return androidLevel < ANDROID_WITH_PRIVATE_FILES || !!forceViewer || !!opensStored;
  }

  /** Whether the download succeeded; undefined if the user cancelled it or moved it to the background */
  private async waitFor(download: Download, options: OpenOptions): Promise<boolean | undefined> {
    // A document that arrives at once needs no progress. Until then, the next tap may choose another one.
    const late = new Promise<'late'>((resolve) => setTimeout(resolve, 400, 'late'));
    const isComplete = await Promise.race([download.done, late]);
    if (this.latest !== options || options.pageLeft?.aborted) return undefined;
    if (isComplete !== 'late') return isComplete;
    const { title, showFooter = false } = options;
    const params = { download, title, showFooter };
    const look = { cssClass: 'sheet', label: title };
    const outcome = await this.pages.openModal<ProgressBar, ProgressOutcome>(progressBar, params, look);
    const hasArrived = outcome?.data?.complete;
    // A message may have opened its document above the progress
    if (hasArrived !== undefined) this.latest = options;
    return hasArrived;
  }

  private async show(
    page: unknown,
    address: string,
    stored: DeviceDocument | undefined,
    options: OpenOptions,
  ): Promise<void> {
    const url = new URL(address, document.baseURI);
    const isPdf = stored && (await this.documents.isPdf(stored));
    const kind = isPdf ? 'pdf' : viewerKind(stored?.name ?? url.pathname);
    const isWeb = ['https:', 'http:'].includes(url.protocol);
    if (kind && (stored || isWeb) && (this.globals.isIOS || options.forceViewer)) {
      const source = stored ? await this.documents.viewAddress(stored) : url.href;
      // On a slow phone, the user may have tapped another document while this one was read
      if (this.latest !== options) return;
      if (kind === 'page' && isWeb && this.globals.isOnline) return this.browse(page, url.href, options);
      return this.view(page, source, kind, options, stored);
    }
    if (stored && (this.showsStored(options) || !this.globals.isOnline)) {
      const mimeType = getMimeType(isPdf ? 'pdf' : extensionOf(stored.name));
      const opening = this.documents.openWithSystem(stored, mimeType);
      // No application on the device opens this type of file
      return opening.catch(() => openExternalLink(this.device, url.href));
    }
    openExternalLink(this.device, url.href);
  }

  /** Opens a web page in a separate web view, since its scripts must not reach the phone's plugins */
  private async browse(page: unknown, address: string, options: OpenOptions): Promise<void> {
    const { title, events = {}, pageLeft } = options;
    if (pageLeft?.aborted) return;
    const { links } = this.device;
    const look = { title, color: this.globals.baseData?.headercolor ?? '' };
    const spinner: LoadingPage = {};
    const giveUp = () => links.closeInAppBrowser();
    // Only while it loads. After that the user closes it, and the next web page may have been opened elsewhere.
    pageLeft?.addEventListener('abort', giveUp);
    showLoading(this.globals, spinner);
    await links
      .openInAppBrowser(address, look, {
        pageStarted: () => undefined,
        pageLoaded: () => hideLoading(spinner),
        closed: () => {
          hideLoading(spinner);
          callPage(page, events.backEvent ?? 'onBackFromDocView');
        },
      })
      .catch(() => {
        hideLoading(spinner);
        openExternalLink(this.device, address);
      })
      .finally(() => pageLeft?.removeEventListener('abort', giveUp));
  }

  private async view(
    page: unknown,
    address: string,
    kind: ViewerKind,
    options: OpenOptions,
    stored?: DeviceDocument,
  ): Promise<void> {
    const { title, events = {}, pageLeft } = options;
    const params = { address, kind, heading: title, page, events, pageLeft };
    const look = { cssClass: 'full-screen', label: title, closesAlone: true };
    const outcome = await this.pages.openModal<DocumentViewer, ViewerOutcome>(documentViewer, params, look);
    // The file may be damaged: without it the next tap downloads it again
    if (stored && outcome?.data?.hasFailed && this.globals.isOnline) await this.documents.remove(stored);
    // No outcome: this was the second tap of two, which opened no viewer
    if (outcome) callPage(page, outcome.data?.share ?? events.backEvent ?? 'onBackFromDocView');
  }
}
