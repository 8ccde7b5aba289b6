import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  ElementRef,
  TemplateRef,
  afterNextRender,
  afterRenderEffect,
  contentChild,
  inject,
  input,
} from '@angular/core';

/**
 * A list with its detail beside it, each scrolling by itself. It stands alone in the page's `ion-content`:
 *
 *     <app-split-view [isSplit]="globals.isIpad" listWidth="360px" [detailName]="title">
 *       the list, which stands alone where `isSplit` is off
 *       <ng-template #aboveList>a search field, which doesn't scroll</ng-template>
 *       <ng-template #detail><app-event /></ng-template>
 *     </app-split-view>
 */
@Component({
  selector: 'app-split-view',
  imports: [NgTemplateOutlet],
  template: `
    @if (isSplit()) {
      <div class="list" [style.width]="listWidth()">
        <ng-container *ngTemplateOutlet="aboveList()" />
        <!-- The class says to the framework which element scrolls -->
        <div class="scroll ion-content-scroll-host"><ng-container *ngTemplateOutlet="list" /></div>
      </div>
      <section class="detail" tabindex="0" [attr.aria-label]="detailName()">
        <ng-container *ngTemplateOutlet="detail()" />
      </section>
    } @else {
      <ng-container *ngTemplateOutlet="list" />
    }
    <ng-template #list><ng-content /></ng-template>
  `,
  styleUrl: './split-view.scss',
  host: { '[class.split]': 'isSplit()' },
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
  protected readonly aboveList = contentChild<TemplateRef<unknown>>('aboveList');
  protected readonly detail = contentChild.required<TemplateRef<unknown>>('detail');

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => (host.closest('ion-content')!.scrollY = !this.isSplit()));
    afterRenderEffect(() => {
      this.listOf();
      if (this.isSplit()) host.querySelector('.scroll')?.scrollTo(0, 0);
      else void host.closest('ion-content')?.scrollToTop(0);
    });
    afterRenderEffect(() => {
      this.detailOf();
      host.querySelector('.detail')?.scrollTo(0, 0);
    });
  }
}
