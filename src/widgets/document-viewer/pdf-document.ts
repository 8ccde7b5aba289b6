import {
  Component,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  inject,
  input,
  output,
  viewChild,
  type OnDestroy,
} from '@angular/core';
// Keep this import first: it sets the global variable from which `pdf_viewer.mjs` takes the library
import * as pdf from 'pdfjs-dist/legacy/build/pdf.mjs';
import { EventBus, LinkTarget, PDFLinkService, PDFViewer } from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';
import { GlobalVars } from '../../common/global-vars';
import { askPassword, closeDialogs } from '../../common/helper/dialogs';
import { openExternalLink } from '../../common/helper/navigation';
import { Device } from '../../device/device';

/** Character maps, fonts and image decoders, loaded only for files that need them */
const ASSETS = {
  cMapUrl: 'assets/pdf/cmaps/',
  standardFontDataUrl: 'assets/pdf/fonts/',
  wasmUrl: 'assets/pdf/wasm/',
};

/**
 * The pages of a PDF in a column, as wide as the screen, with pinch to zoom. Web views on phones can't do
 * this: they show the first page only, or nothing.
 */
@Component({
  selector: 'app-pdf-document',
  template: '<div #container class="container" tabindex="0"><div class="pdfViewer"></div></div>',
  styleUrl: './pdf-document.scss',
  encapsulation: ViewEncapsulation.None,
  host: { '(click)': 'tapped($event)' },
})
export class PdfDocument implements OnDestroy {
  readonly address = input.required<string>();
  /** The first page is rendered */
  readonly drawn = output();
  readonly failed = output();
  /** The user doesn't have the password of a locked file */
  readonly cancelled = output();
  private readonly container = viewChild.required<ElementRef<HTMLDivElement>>('container');
  private readonly ended = new AbortController();
  private readonly device = inject(Device);
  private readonly globals = inject(GlobalVars);

  constructor() {
    afterNextRender(() => {
      this.show().catch((error: unknown) => {
        if (this.ended.signal.aborted) return;
        console.error(error);
        this.failed.emit();
      });
    });
  }

  ngOnDestroy(): void {
    this.ended.abort();
  }

  /**
   * Opens outside links in the system's browser. Android would load an address of the application's own
   * origin, such as a downloaded file, in place of the application and let its scripts call the plugins.
   */
  protected tapped(event: Event): void {
    const link = (event.target as Element).closest<HTMLAnchorElement>('a[target]');
    if (!link) return;
    event.preventDefault();
    openExternalLink(this.device, link.href);
  }

  private async show(): Promise<void> {
    const { signal } = this.ended;
    const container = this.container().nativeElement;
    const port = new Worker(new URL('./pdf-worker', import.meta.url), { type: 'module' });
    const worker = pdf.PDFWorker.create({ port });
    const loading = pdf.getDocument({ url: this.address(), worker, ...ASSETS });
    // Called again after a wrong password
    loading.onPassword = (unlock: (password: string) => void) => void this.askPassword(unlock);
    signal.addEventListener('abort', () => void loading.destroy().then(() => port.terminate()));

    const eventBus = new EventBus();
    const linkService = new PDFLinkService({
      // Its own, on which nothing happens: after a link the library waits there until the page is drawn, which may be
      // after a later pinch, and then moves the focus and with it the page. `focusTarget` does that at once.
      eventBus: new EventBus(),
      externalLinkTarget: LinkTarget.BLANK,
      // Links in the file may zoom for a large screen: pages would be half as wide as this one, or twice
      ignoreDestinationZoom: true,
    });
    const viewer = new PDFViewer({
      container,
      eventBus,
      linkService,
      removePageBorders: true,
      // Forms can't be filled in: this viewer saves nothing, so all that was typed would be lost
      annotationMode: pdf.AnnotationMode.ENABLE,
    });
    linkService.setViewer(viewer);
    focusTarget(linkService, viewer);
    // Releases the canvases of all rendered pages, which the library keeps otherwise (up to 240 MB). iPhones
    // limit the memory of all canvases, and free it late unless the canvas is emptied.
    signal.addEventListener('abort', () => {
      const canvases = [...container.querySelectorAll('canvas')];
      viewer.setDocument(null as never);
      for (const canvas of canvases) canvas.width = canvas.height = 0;
    });
    const document = await loading.promise;
    await equalWidths(document, viewer);
    signal.throwIfAborted();
    eventBus.on('pagesinit', () => this.followWidth(viewer));
    eventBus.on('pagerendered', () => this.drawn.emit(), { once: true, signal });
    viewer.setDocument(document);
    linkService.setDocument(document);
    // Rejects when the first page can't be read
    await viewer.pagesPromise;
  }

  private async askPassword(unlock: (password: string) => void): Promise<void> {
    const { signal } = this.ended;
    if (signal.aborted) return;
    const close = () => void closeDialogs();
    // The dialog may open while the viewer closes
    signal.addEventListener('abort', close);
    const password = await askPassword(this.globals);
    signal.removeEventListener('abort', close);
    if (signal.aborted) return;
    if (password === undefined) this.cancelled.emit();
    else unlock(password);
  }

  /** Fits the pages to the width of the screen, also after it was turned. A pinch zooms in from there. */
  private followWidth(viewer: PDFViewer): void {
    const { signal } = this.ended;
    const container = this.container().nativeElement;
    let [smallest, scale] = [1, 1];
    const resizing = new ResizeObserver(() => {
      viewer.currentScaleValue = 'page-width';
      smallest = scale = viewer.currentScale;
    });
    resizing.observe(container);
    signal.addEventListener('abort', () => resizing.disconnect());

    const pinching = {
      container,
      signal,
      onPinching: (origin: [number, number], before: number, now: number) => {
        // The library's limit. A larger number would leave the next pinches without effect.
        scale = Math.min(10, Math.max(smallest, (scale * now) / before));
        // Renders the pages in the new size 300 ms after the last move
        viewer.updateScale({ scaleFactor: scale / viewer.currentScale, drawingDelay: 300, origin });
      },
    };
    new pdf.TouchManager(pinching as never);
  }
}

/** After a link within the file, keys and screen readers go on from the page that it leads to */
function focusTarget(links: PDFLinkService, viewer: PDFViewer): void {
  const goTo = links.goToDestination.bind(links);
  links.goToDestination = async (place) => {
    await goTo(place);
    const page = viewer.getPageView(viewer.currentPageNumber - 1) as { div: HTMLElement } | undefined;
    if (!page) return;
    page.div.tabIndex = -1;
    page.div.focus({ preventScroll: true });
  };
}

/**
 * Makes all pages as wide as the first one. The library has one scale for all pages, so the screen would show
 * half of each double page after a cover. A page's own scale is its `userUnit`.
 */
async function equalWidths(document: pdf.PDFDocumentProxy, viewer: PDFViewer): Promise<void> {
  const getPage = document.getPage.bind(document);
  const widthOf = (page: pdf.PDFPageProxy) => page.getViewport({ scale: 1 }).width;
  const width = widthOf(await getPage(1));
  document.getPage = async (number) => {
    const page = await getPage(number);
    const value = (page.userUnit * width) / widthOf(page);
    return Object.defineProperty(page, 'userUnit', { value, configurable: true });
  };
  // Links to a page without a place on it: the library takes the height of the page for one with the unit 1
  const scrollTo = viewer.scrollPageIntoView.bind(viewer);
  viewer.scrollPageIntoView = ({ destArray, ...page }) =>
    scrollTo(destArray?.[3] === null ? page : { ...page, destArray });
}
