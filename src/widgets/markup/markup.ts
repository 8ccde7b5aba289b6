import { Component, ElementRef, computed, inject, input, output, signal, type OnInit } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { openExternalLink } from '../../common/helper/navigation';
import { Device } from '../../device/device';

/** Loaded with the first text from outside: the first screen has none, and doesn't wait for it */
const cleaner = signal<((html: string) => string) | undefined>(undefined);

/** The browser takes a link for one only when it has an address */
const reachable = (html: string) => html.replaceAll('<a>', '<a role="link" tabindex="0">');

/** A wide table scrolls, the text around it doesn't */
const scrollable = (html: string) =>
  html.replace(/<table\b/g, '<div class="wide"><table').replaceAll('</table>', '</table></div>');

/** A style sheet in a text is for this text alone: without it "h1" or "button" would change every screen */
const scoped = (html: string) => html.replace(/(<style\b[^>]*>)([^]*?)(?=<\/style>)/g, '$1@scope{$2}');

/**
 * A text with markup: `<app-markup [html]="release.Message" />`. Texts from outside are cleaned; `packaged` ones,
 * which came with the build, are shown as they are. Links with an address open in the system's browser, those to a
 * place in the same text ("#note") scroll there. Links without one, or with "#", are the application's to follow:
 * `<app-markup packaged [html]="note" (follow)="goToSettings()" />`.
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
  host: { '[innerHTML]': 'trusted()', '(click)': 'tapped($event)', '(keydown.enter)': 'tapped($event)' },
})
export class Markup implements OnInit {
  readonly html = input.required<string>();
  readonly packaged = input(false, { transform: (value: boolean | '') => value !== false });
  readonly follow = output<HTMLAnchorElement>();

  private readonly sanitizer = inject(DomSanitizer);
  private readonly device = inject(Device);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly trusted = computed(() =>
    this.sanitizer.bypassSecurityTrustHtml(
      scrollable(this.packaged() ? reachable(this.html()) : scoped(cleaner()?.(this.html()) ?? '')),
    ),
  );

  ngOnInit(): void {
    if (!this.packaged() && !cleaner())
      void import('./clean-html').then((file) => cleaner.set(file.cleanHtml));
  }

  protected tapped(event: Event): void {
    const link = (event.target as Element).closest('a');
    if (!link) return;
    event.preventDefault();
    const address = link.getAttribute('href');
    if (!address || address === '#') this.follow.emit(link);
    else if (address.startsWith('#')) this.scrollTo(address.slice(1));
    else openExternalLink(this.device, address);
  }

  /** Left to itself, the browser would load the application anew: the page's address is not the one of its base */
  private scrollTo(place: string): void {
    const name = CSS.escape(place);
    this.host.querySelector(`[id="${name}"], a[name="${name}"]`)?.scrollIntoView({ behavior: 'smooth' });
  }
}
