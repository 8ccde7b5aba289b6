import {
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  NgZone,
  effect,
  inject,
  input,
  output,
  signal,
  type OnInit,
} from '@angular/core';
import { openExternalLink } from '../../common/helper/navigation';
import { parseUrl } from '../../common/parse-url';
import { Device } from '../../device/device';
import { fadeEdges } from '../fading-edges';
import { rememberPlace } from '../paged-list/keep-in-place';
import { fitToScreen } from './fit-to-screen';
import { breakMailAddresses, linkMailAddresses } from './mail-links';
import { hasOwnLine } from './own-line';
import { scopedStyle } from './scoped-style';

/** The sanitiser, loaded with the first text from outside, since the first screen doesn't need it */
const cleaner = signal<((html: string) => DocumentFragment) | undefined>(undefined);

/** Pages whose texts are on their way can call this, so that the sanitiser loads beside them */
export async function loadCleaner(): Promise<void> {
  if (!cleaner()) cleaner.set((await import('./clean-html')).cleanHtml);
}

/** Parses a text of the build, which needs no sanitising */
function read(html: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = html;
  return template.content;
}

const LAYOUT = /^(position|float|margin|padding|text-indent|transform|width|height|m(in|ax)-)/;

/** The styles that fit a text to the screen win over its style sheets, but not over `!important` in an element */
function withoutPriority(style: CSSStyleDeclaration): void {
  for (const name of style) {
    const value = style.getPropertyValue(name);
    if (value && LAYOUT.test(name)) style.setProperty(name, value);
  }
}

/** Pixels. A picture without a width in pixels, and no higher than this, is a line between paragraphs. */
const THICKEST_LINE = 20;

let count = 0;

/**
 * Shows HTML: `<app-markup [html]="release.Message" />`. Texts from outside are sanitised; `packaged` texts,
 * which are part of the build, are not. With `linksMail`, mail addresses become links. A tap on a link
 * depends on its address:
 *
 * - a web address opens the system's browser, "#note" scrolls to that place in the text
 * - "assets/…" in a packaged text opens a file of the build in the viewer
 * - no address, or "#", fires `follow`: `<app-markup packaged [html]="note" (follow)="goToSettings()" />`
 */
@Component({
  selector: 'app-markup',
  template: '',
  styles: `
    :host {
      display: block;
      overflow-wrap: break-word;

      /* Keeps the text inside its box, whatever its own styles say. Lines that can't wrap scroll. */
      contain: content;
      overflow: auto hidden;
    }
  `,
  host: { '(click)': 'tapped($event)', '(keydown.enter)': 'tapped($event)' },
})
export class Markup implements OnInit {
  readonly html = input.required<string>();
  readonly packaged = input(false, { transform: (value: boolean | '') => value !== false });
  readonly linksMail = input(false, { transform: (value: boolean | '') => value !== false });
  /** Address of the text, for links and pictures with a relative address */
  readonly base = input<string>();
  readonly follow = output<HTMLAnchorElement>();

  private readonly device = inject(Device);
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Whether the page leaves the text's direction to this component */
  private readonly findsDirection = !this.host.hasAttribute('dir');
  /** Unique class that limits the text's own styles to this element */
  private readonly ownClass = `text-${++count}`;
  private fittedWidth = 0;
  private fittedLetters = '';
  private nextFit = 0;

  constructor() {
    this.host.classList.add(this.ownClass);
    effect(() => {
      const content = this.packaged() ? read(this.html()) : cleaner()?.(this.html());
      if (!content) return;
      this.host.replaceChildren(this.prepared(content));
      this.fit();
    });
    const resizing = new ResizeObserver(() => this.resized());
    resizing.observe(this.host);
    inject(DestroyRef).onDestroy(() => resizing.disconnect());
  }

  ngOnInit(): void {
    if (!this.packaged()) void loadCleaner();
  }

  private fit(): void {
    fitToScreen(this.host);
    this.fittedWidth = this.host.clientWidth;
    this.fittedLetters = getComputedStyle(this.host).fontSize;
  }

  private resized(): void {
    const { clientWidth } = this.host;
    // The page below another one has no width
    if (clientWidth === 0) return;
    const hasOtherLetters = getComputedStyle(this.host).fontSize !== this.fittedLetters;
    // A scrollbar that comes and goes with the layout would change it for ever
    if (hasOtherLetters || Math.abs(clientWidth - this.fittedWidth) >= 20) this.fitAgain();
  }

  /** Fits the text to the screen in the next frame. The first of `parts` that is in sight stays there. */
  private fitAgain(parts = [...this.host.querySelectorAll('*')]): void {
    cancelAnimationFrame(this.nextFit);
    this.nextFit = requestAnimationFrame(() => {
      const { style } = this.host;
      // A phone that is turned and doesn't keep the place itself has scrolled as far as before, in the former width
      if (this.fittedWidth && !CSS.supports('overflow-anchor', 'auto')) style.width = `${this.fittedWidth}px`;
      const returnToPlace = rememberPlace(parts);
      style.width = '';
      this.fit();
      returnToPlace();
    });
  }

  /** Changes DOM nodes only. Changing the sanitised HTML as a string could activate hidden markup. */
  private prepared(content: DocumentFragment): DocumentFragment {
    if (this.findsDirection) this.setDirection(content.textContent ?? '');
    for (const { style } of content.querySelectorAll<HTMLElement>('[style*="!"]')) withoutPriority(style);
    for (const style of content.querySelectorAll('style'))
      style.textContent = scopedStyle(style.textContent, this.ownClass);
    if (this.linksMail()) linkMailAddresses(content);
    breakMailAddresses(content);
    for (const link of content.querySelectorAll('a')) link.classList.toggle('own-line', hasOwnLine(link));
    for (const picture of content.querySelectorAll('img')) this.preparePicture(picture);
    for (const section of content.querySelectorAll('details'))
      section.addEventListener('toggle', () => this.fitAgain([section]));
    // Heading levels for screen readers: from 2 on, since the page's title has level 1, and without gaps
    const headings = [...content.querySelectorAll('h1, h2, h3, h4, h5, h6')];
    const levels = [...new Set(headings.map(({ tagName }) => tagName))].sort();
    for (const heading of headings)
      heading.setAttribute('aria-level', String(levels.indexOf(heading.tagName) + 2));
    // Wide tables, also those drawn with letters, scroll horizontally inside their own frame
    for (const table of content.querySelectorAll<HTMLElement>('table, pre')) {
      const frame = document.createElement('div');
      frame.className = 'wide';
      // An Arabic table begins at its right end
      frame.dir = table.dir;
      // The frame would cut off what stands out
      const { marginLeft, marginRight } = table.style;
      if (/-/.test(marginLeft + marginRight)) table.style.marginInline = '0';
      table.replaceWith(frame);
      frame.append(table);
      fadeEdges(frame, this.zone);
    }
    // Without `href` browsers don't treat an element as a link: it needs a role and the keyboard focus
    for (const link of content.querySelectorAll('a:not([href], [name], [data-place])')) {
      link.setAttribute('role', 'link');
      link.setAttribute('tabindex', '0');
    }
    return content;
  }

  /**
   * In the Arabic application, a text in another language runs from left to right. `dir="auto"` would go by
   * the first letter, which in an Arabic text may belong to a Latin name.
   */
  private setDirection(text: string): void {
    if (/\p{Script=Latin}/u.test(text) && !/\p{Script=Arabic}/u.test(text)) this.host.dir = 'ltr';
    else this.host.removeAttribute('dir');
  }

  private preparePicture(picture: HTMLImageElement): void {
    // Authors stretch a picture of one pixel to a line. Scaled down it would become a square.
    const [width, height] = ['width', 'height'].map((name) => Number(picture.getAttribute(name)));
    if (width && height) picture.style.aspectRatio = `${width} / ${height}`;
    else if (height && height <= THICKEST_LINE) picture.style.height = `${height}px`;
    // Takes its place beside the text when it has loaded
    else picture.addEventListener('load', () => this.fitAgain());
    const source = picture.getAttribute('src');
    if (source) picture.setAttribute('src', this.absoluteAddress(source));
  }

  private absoluteAddress(address: string): string {
    const base = this.base();
    if (!base || /^[a-z][a-z\d+.-]*:/i.test(address)) return address;
    return parseUrl(address, new URL(base, document.baseURI).href)?.href ?? address;
  }

  protected tapped(event: Event): void {
    const link = (event.target as Element).closest<HTMLAnchorElement>('a, area, math[href], math [href]');
    if (!link) return;
    event.preventDefault();
    const address = link.getAttribute('href')?.trim();
    if (!address || address === '#') this.follow.emit(link);
    else if (address.startsWith('#')) this.scrollTo(address.slice(1));
    else if (this.packaged() && address.startsWith('assets/')) void this.openFile(address, link.textContent);
    // Adds "https://" if the author has left it out: "www.example.com"
    else
      openExternalLink(this.device, this.absoluteAddress(address.replace(/^(\/\/|(?=www\.))/i, 'https://')));
  }

  /** Opens in the built-in viewer, since other applications can't access files of the build */
  private async openFile(address: string, title: string): Promise<void> {
    const { DocumentOpener } = await import('../document-viewer/document-opener');
    await this.injector.get(DocumentOpener).openPackaged(address, title.trim());
  }

  /** Scrolls by script: with the page's `<base>`, the browser would reload the application for "#note" */
  private scrollTo(place: string): void {
    const name = CSS.escape(place);
    this.host
      .querySelector(`[data-place="${name}"], [id="${name}"], a[name="${name}"]`)
      ?.scrollIntoView({ behavior: 'smooth' });
  }
}
