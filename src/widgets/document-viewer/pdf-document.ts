import {
  Component,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  input,
  output,
  viewChild,
  type OnDestroy,
} from '@angular/core';
// The viewer component takes the library from where this import leaves it: the order matters
import * as pdf from 'pdfjs-dist/legacy/build/pdf.mjs';
import { EventBus, LinkTarget, PDFLinkService, PDFViewer } from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';

/** Character maps, fonts and picture decoders that some files count on; fetched when one needs them */
const ASSETS = {
  cMapUrl: 'assets/pdf/cmaps/',
  standardFontDataUrl: 'assets/pdf/fonts/',
  wasmUrl: 'assets/pdf/wasm/',
};

/**
 * The pages of a PDF one below the other, as wide as the screen and larger between two fingers. Web views on phones
 * show no more than the first page, or nothing.
 */
@Component({
  selector: 'app-pdf-document',
  template: '<div #container class="container" tabindex="0"><div class="pdfViewer"></div></div>',
  styleUrl: './pdf-document.scss',
  encapsulation: ViewEncapsulation.None,
})
export class PdfDocument implements OnDestroy {
  readonly address = input.required<string>();
  /** The first page is there */
  readonly drawn = output();
  readonly failed = output();
  private readonly container = viewChild.required<ElementRef<HTMLDivElement>>('container');
  private readonly ended = new AbortController();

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
    // The library holds the pictures of all drawn pages until its viewer is told to let go of the document
    signal.addEventListener('abort', () => viewer.setDocument(null as never));
    const document = await loading.promise;
    signal.throwIfAborted();
    eventBus.on('pagesinit', () => this.followWidth(viewer));
    eventBus.on('pagerendered', () => this.drawn.emit(), { once: true, signal });
    viewer.setDocument(document);
    linkService.setDocument(document);
  }

  /** The pages keep to the width on screen, and grow beyond it under two fingers */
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
        scale = Math.max(smallest, (scale * now) / before);
        // Drawn sharp again once the fingers rest
        viewer.updateScale({ scaleFactor: scale / viewer.currentScale, drawingDelay: 300, origin });
      },
    };
    new pdf.TouchManager(pinching as never);
  }
}
