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

/** The least width with room for two sides: tablets have narrow windows too */
const ROOM_FOR_BOTH = 620;

/**
 * A list with its detail beside it, each scrolling by itself. It stands alone in the page's `ion-content`:
 *
 *     <app-split-view [isSplit]="globals.isIpad" listWidth="360px" [detailName]="title">
 *       the list, which stands alone where `isSplit` is off
 *       <ng-template #aboveList>a search field, which doesn't scroll</ng-template>
 *       <ng-template #detail><app-event /></ng-template>
 *     </app-split-view>
 *
 * A narrow window shows one side at a time: the list, the detail after `showDetail()`, and with "Back" the list again.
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
  /** Whether the device has room for both */
  readonly isSplit = input.required<boolean>();
  readonly listWidth = input('40%');
  /** What a screen reader calls the detail's side */
  readonly detailName = input.required<string>();
  /** What the two sides are about: another one is seen from its beginning */
  readonly listOf = input<unknown>();
  readonly detailOf = input<unknown>();
  private readonly width = signal(Infinity);
  /** Whether there is room for one side only */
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

  /** To be called when the user has chosen what the detail is about */
  showDetail(): void {
    this.isDetailChosen.set(true);
  }

  private backToList(): boolean {
    const isAlone = this.isNarrow() && this.isDetailChosen();
    this.isDetailChosen.set(false);
    return isAlone;
  }
}

/** Not at first: a new page stands at its beginning, and scrolling there would lay it out once more */
function afterEachChange(of: Signal<unknown>, action: () => void): void {
  let isFirst = true;
  afterRenderEffect(() => {
    of();
    if (!isFirst) untracked(action);
    isFirst = false;
  });
}
