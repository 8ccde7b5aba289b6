import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  TemplateRef,
  afterNextRender,
  afterRenderEffect,
  computed,
  contentChild,
  inject,
  input,
  signal,
  untracked,
  type Signal,
} from '@angular/core';
import { PageStack } from '../../providers/page-stack';

/** Minimum width in pixels for two columns, since tablets can have narrow windows */
const ROOM_FOR_BOTH = 620;

/**
 * A list with the detail beside it. Both scroll separately. It has to be the only element in `ion-content`:
 *
 *     <app-split-view [isSplit]="globals.isIpad" listWidth="360px" [detailName]="title">
 *       the list, which takes the whole width if `isSplit` is off
 *       <ng-template #aboveList>a search field, which doesn't scroll</ng-template>
 *       <ng-template #detail><app-event /></ng-template>
 *     </app-split-view>
 *
 * A narrow window shows one column at a time: the list, the detail after `showDetail()`, and the list after
 * "Back" or `showList()`.
 */
@Component({
  selector: 'app-split-view',
  imports: [NgTemplateOutlet],
  template: `
    @if (isSplit()) {
      <div
        class="list"
        [style.width]="isNarrow() ? null : listWidth()"
        [hidden]="isNarrow() && isDetailChosen()"
      >
        <ng-container *ngTemplateOutlet="aboveList()" />
        <!-- The class says to the framework which element scrolls -->
        <div class="scroll ion-content-scroll-host"><ng-container *ngTemplateOutlet="list" /></div>
      </div>
      <section
        class="detail"
        tabindex="0"
        [attr.aria-label]="detailName()"
        [hidden]="isNarrow() && !isDetailChosen()"
      >
        <ng-container *ngTemplateOutlet="detail()" />
      </section>
    } @else {
      <ng-container *ngTemplateOutlet="list" />
    }
    <ng-template #list><ng-content /></ng-template>
  `,
  styleUrl: './split-view.scss',
  host: { '[class.split]': 'isSplit()', '[class.narrow]': 'isNarrow()' },
})
export class SplitView {
  /** Whether the device shows both columns */
  readonly isSplit = input.required<boolean>();
  readonly listWidth = input('40%');
  /** Label of the detail column for screen readers */
  readonly detailName = input.required<string>();
  /** The contents of the two columns: a new value scrolls its column to the top */
  readonly listOf = input<unknown>();
  readonly detailOf = input<unknown>();
  private readonly width = signal(Infinity);
  /** Whether there is room for one column only */
  readonly isNarrow = computed(() => this.isSplit() && this.width() < ROOM_FOR_BOTH);
  protected readonly isDetailChosen = signal(false);
  protected readonly aboveList = contentChild<TemplateRef<unknown>>('aboveList');
  protected readonly detail = contentChild.required<TemplateRef<unknown>>('detail');

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const resizing = new ResizeObserver(() => this.width.set(host.clientWidth || Infinity));
    const endStep = inject(PageStack).addStep(host, () => this.backToList());
    inject(DestroyRef).onDestroy(() => {
      resizing.disconnect();
      endStep();
    });
    afterNextRender(() => {
      host.closest('ion-content')!.scrollY = !this.isSplit();
      resizing.observe(host);
    });
    afterEachChange(this.listOf, () => {
      if (this.isSplit()) host.querySelector('.scroll')?.scrollTo(0, 0);
      else void host.closest('ion-content')?.scrollToTop(0);
    });
    afterEachChange(this.detailOf, () => host.querySelector('.detail')?.scrollTo(0, 0));
  }

  /** To be called when the user has opened an entry of the list */
  showDetail(): void {
    this.isDetailChosen.set(true);
  }

  /** To be called when the detail is replaced by one that the user hasn't chosen, in another tab for example */
  showList(): void {
    this.isDetailChosen.set(false);
  }

  private backToList(): boolean {
    const isAlone = this.isNarrow() && this.isDetailChosen();
    this.isDetailChosen.set(false);
    return isAlone;
  }
}

/** Not for the first value: a new page is at its top already, and scrolling would cost another layout */
function afterEachChange(of: Signal<unknown>, action: () => void): void {
  let isFirst = true;
  afterRenderEffect(() => {
    of();
    if (!isFirst) untracked(action);
    isFirst = false;
  });
}
