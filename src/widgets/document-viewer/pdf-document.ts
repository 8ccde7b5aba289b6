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
  private readonly container = viewChild.required<ElementRef<HTMLDivElement>>('container');
  private readonly ended = new AbortController();
  private readonly device = inject(Device);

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
    signal.addEventListener('abort', () => void loading.destroy().then(() => port.terminate()));

    const eventBus = new EventBus();
    const linkService = new PDFLinkService({ eventBus, externalLinkTarget: LinkTarget.BLANK });
    const viewer = new PDFViewer({
      container,
      eventBus,
      linkService,
      removePageBorders: true,
    });
    linkService.setViewer(viewer);
    // Releases the canvases of all rendered pages, which the library keeps otherwise (up to 240 MB). iPhones
    // limit the memory of all canvases, and free it late unless the canvas is emptied.
    signal.addEventListener('abort', () => {
      const canvases = [...container.querySelectorAll('canvas')];
      viewer.setDocument(null as never);
      for (const canvas of canvases) canvas.width = canvas.height = 0;
    });
    const document = await loading.promise;
    signal.throwIfAborted();
    eventBus.on('pagesinit', () => this.followWidth(viewer));
    eventBus.on('pagerendered', () => this.drawn.emit(), { once: true, signal });
    viewer.setDocument(document);
    linkService.setDocument(document);
    // Rejects when the first page can't be read
    await viewer.pagesPromise;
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
