import {
  Component,
  DestroyRef,
  ElementRef,
  afterRenderEffect,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { byLanguage, getNamedPhrase } from '../../common/helper/phrases';
import type { ByLanguage } from '../../common/records';
import { withBreaks } from '../word-breaks';

/**
 * Tabs in a row that scrolls horizontally: `<app-scroll-tab [data]="shares" [currentId]="share.instrumentid"
 * (selectedTab)="show($event)" />`. Hidden if `data` has fewer than `fewest` entries. The page sets the
 * current tab.
 */
@Component({
  selector: 'app-scroll-tab',
  template: `
    @if (tabs().length >= fewest()) {
      <div class="strip {{ look() }}" role="group" [class.halves]="hasHalves()">
        @for (tab of tabs(); track $index) {
          <button
            type="button"
            dir="auto"
            [class.btn-active]="tab.id === currentId() + ''"
            [attr.aria-pressed]="tab.id === currentId() + ''"
            [disabled]="isDisabled()(tab.entry)"
            (click)="selectedTab.emit(tab.entry)"
          >
            <span>{{ hasHalves() ? withBreaks(caption(tab.entry)) : caption(tab.entry) }}</span>
          </button>
        }
      </div>
    }
  `,
  styleUrl: './scroll-tab-component.scss',
})
export class ScrollTabComponent<Entry extends object> {
  readonly data = input.required<readonly Entry[]>();
  readonly currentId = input.required<number | string | undefined>();
  /** The field with an entry's id */
  readonly idField = input<string>('instrumentid');
  /** The field with the caption: names by language, a phrase's key ("Report/Loading") or a text */
  readonly nameField = input<string>('name');
  readonly fewest = input(2);
  readonly isDisabled = input<(entry: Entry) => boolean>(() => false);
  /** Captions are texts, never keys of phrases, also if they contain a "/": "Board/Committees" */
  readonly plain = input(false, { transform: booleanAttribute });
  /** Underlined tabs are for parts of a page. Their colours are `--tab-color` and `--tab-active`. */
  readonly look = input<'pills' | 'underlined'>('pills');
  /** Two tabs of equal width, with long names on two lines */
  readonly hasHalves = input(false);
  readonly selectedTab = output<Entry>();

  private readonly globals = inject(GlobalVars);
  protected readonly withBreaks = withBreaks;
  protected readonly tabs = computed(() =>
    this.data().map((entry) => ({ entry, id: String(fieldOf(entry, this.idField())) })),
  );

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // A row that was wide enough for all tabs begins with the first one when it is narrow again. Pages below
    // another one have no width.
    const width = signal(0);
    const resizing = new ResizeObserver(() => host.clientWidth && width.set(host.clientWidth));
    resizing.observe(host);
    inject(DestroyRef).onDestroy(() => resizing.disconnect());
    // Scrolls the current tab into view. Only the row may scroll for this, not the page.
    afterRenderEffect(() => {
      width();
      this.currentId();
      this.tabs();
      const tab = host.querySelector<HTMLElement>('.btn-active');
      const strip = tab?.parentElement;
      if (!strip) return;
      const room = strip.clientWidth - tab.offsetWidth;
      const { direction, paddingInlineEnd } = getComputedStyle(tab);
      const edge = parseFloat(paddingInlineEnd);
      // In the middle, or from its beginning if the row is too short for the name
      const before = room > -2 * edge ? room / 2 : direction === 'rtl' ? room - edge : edge;
      strip.scrollLeft = tab.offsetLeft - before;
    });
  }

  /** Not cached, since the language may change while the page is below the settings */
  protected caption(entry: Entry): string {
    const name = fieldOf(entry, this.nameField());
    if (typeof name === 'string' && this.plain()) return name;
    if (typeof name === 'string') return getNamedPhrase(this.globals, name) ?? name;
    return byLanguage(this.globals, name as ByLanguage) ?? '';
  }
}

const fieldOf = (entry: object, field: string): unknown => (entry as Record<string, unknown>)[field];
