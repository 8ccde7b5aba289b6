import {
  Component,
  ElementRef,
  Injector,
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
import { breakMailAddresses, linkMailAddresses } from './mail-links';
import { hasOwnLine } from './own-line';
import { scopedStyle } from './scoped-style';

/** Loaded with the first text from outside: the first screen has none, and doesn't wait for it */
const cleaner = signal<((html: string) => DocumentFragment) | undefined>(undefined);

/** The elements of a text that came with the build */
function read(html: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = html;
  return template.content;
}

/** Pixels. A picture that is as wide as the text and no higher than this is a line between paragraphs. */
const THICKEST_LINE = 20;

let count = 0;

/**
 * A text with markup: `<app-markup [html]="release.Message" />`. Texts from outside are cleaned; `packaged` ones,
 * which came with the build, are shown as they are. Links with an address open in the system's browser, those to a
 * place in the same text ("#note") scroll there, and those of packaged texts to a file of the build ("assets/…") show
 * it. Links without one, or with "#", are the application's to follow:
 * `<app-markup packaged [html]="note" (follow)="goToSettings()" />`. With `linksMail` addresses in the text become links
 * to the mail application.
 */
@Component({
  selector: 'app-markup',
  template: '',
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;

      /* Whatever the text's own styles say, it stays inside its box */
      contain: content;
    }
  `,
  host: { '(click)': 'tapped($event)', '(keydown.enter)': 'tapped($event)' },
})
export class Markup implements OnInit {
  readonly html = input.required<string>();
  readonly packaged = input(false, { transform: (value: boolean | '') => value !== false });
  readonly linksMail = input(false, { transform: (value: boolean | '') => value !== false });
  /** Where the text came from: links and pictures without a host lie there */
  readonly base = input<string>();
  readonly follow = output<HTMLAnchorElement>();

  private readonly device = inject(Device);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Tells this text from all others on screen */
  private readonly ownClass = `text-${++count}`;

  constructor() {
    this.host.classList.add(this.ownClass);
    effect(() => {
      const content = this.packaged() ? read(this.html()) : cleaner()?.(this.html());
      if (content) this.host.replaceChildren(this.prepared(content));
    });
  }

  ngOnInit(): void {
    if (!this.packaged() && !cleaner())
      void import('./clean-html').then((file) => cleaner.set(file.cleanHtml));
  }

  /** Changes elements only: in a text that was cleaned and is changed after that, hidden markup could come free */
  private prepared(content: DocumentFragment): DocumentFragment {
    for (const style of content.querySelectorAll('style'))
      style.textContent = scopedStyle(style.textContent, this.ownClass);
    if (this.linksMail()) linkMailAddresses(content);
    breakMailAddresses(content);
    for (const link of content.querySelectorAll('a')) link.classList.toggle('own-line', hasOwnLine(link));
    for (const picture of content.querySelectorAll('img')) this.fit(picture);
    // The page's name is above them, whatever level a text begins with, and no level is left out
    const headings = [...content.querySelectorAll('h1, h2, h3, h4, h5, h6')];
    const levels = [...new Set(headings.map(({ tagName }) => tagName))].sort();
    for (const heading of headings)
      heading.setAttribute('aria-level', String(levels.indexOf(heading.tagName) + 2));
    // A wide table scrolls, the text around it doesn't
    for (const table of content.querySelectorAll('table')) {
      const frame = document.createElement('div');
      frame.className = 'wide';
      table.replaceWith(frame);
      frame.append(table);
    }
    // The browser takes a link for one only when it has an address
    for (const link of content.querySelectorAll('a:not([href], [name], [data-place])')) {
      link.setAttribute('role', 'link');
      link.setAttribute('tabindex', '0');
    }
    return content;
  }

  private fit(picture: HTMLImageElement): void {
    // Authors stretch a picture of one pixel to a line, which would become a square on a narrow screen
    const [width, height] = ['width', 'height'].map((name) => Number(picture.getAttribute(name)));
    if (width && height) picture.style.aspectRatio = `${width} / ${height}`;
    else if (height && height <= THICKEST_LINE) picture.style.height = `${height}px`;
    const source = picture.getAttribute('src');
    if (source) picture.setAttribute('src', this.withHost(source));
  }

  private withHost(address: string): string {
    const base = this.base();
    if (!base || /^[a-z][a-z\d+.-]*:/i.test(address)) return address;
    return parseUrl(address, new URL(base, document.baseURI).href)?.href ?? address;
  }

  protected tapped(event: Event): void {
    const link = (event.target as Element).closest<HTMLAnchorElement>('a, area');
    if (!link) return;
    event.preventDefault();
    const address = link.getAttribute('href')?.trim();
    if (!address || address === '#') this.follow.emit(link);
    else if (address.startsWith('#')) this.scrollTo(address.slice(1));
    else if (this.packaged() && address.startsWith('assets/')) void this.openFile(address, link.textContent);
    // Authors leave out how an address begins
    else openExternalLink(this.device, this.withHost(address.replace(/^(\/\/|(?=www\.))/i, 'https://')));
  }

  /** No browser outside the application can reach it */
  private async openFile(address: string, title: string): Promise<void> {
    const { DocumentOpener } = await import('../document-viewer/document-opener');
    await this.injector.get(DocumentOpener).openPackaged(address, title.trim());
  }

  /** Left to itself, the browser would load the application anew: the page's address is not the one of its base */
  private scrollTo(place: string): void {
    const name = CSS.escape(place);
    this.host
      .querySelector(`[data-place="${name}"], [id="${name}"], a[name="${name}"]`)
      ?.scrollIntoView({ behavior: 'smooth' });
  }
}
