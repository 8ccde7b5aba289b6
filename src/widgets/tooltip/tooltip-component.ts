import { Component, DestroyRef, ElementRef, computed, inject, input, viewChild } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { placeBubble } from './place-bubble';

const trimmed = (text: string | null | undefined) => text?.trim() ?? '';

/**
 * A ticker symbol. A tap shows the instrument's full name for three seconds, in a bubble inside the element
 * with the id `parentRelativeID`.
 */
@Component({
  selector: 'app-tooltip',
  template: `
    <div
      #block
      class="div-tooltip {{ tooltipClass() }}"
      role="button"
      tabindex="0"
      [id]="'div-' + tooltipId()"
      [style.color]="tooltipColor()"
      [attr.aria-label]="label()"
      (click)="showTooltip()"
      (keydown.enter)="showTooltip()"
    >
      <span #ticker [id]="'span-ticker-' + tooltipId()"
        ><bdi>{{ tooltipTicker() }}</bdi></span
      >
      <span #name class="tooltipName" [id]="'span-name-' + tooltipId()"
        ><bdi>{{ tooltipName() }}</bdi></span
      >
    </div>
  `,
  styleUrl: './tooltip-component.scss',
})
export class TooltipComponent {
  readonly tooltipTicker = input('', { transform: trimmed });
  readonly tooltipName = input('', { transform: trimmed });
  readonly tooltipColor = input<string>();
  readonly tooltipId = input.required<string>();
  readonly tooltipClass = input('');
  readonly parentRelativeID = input.required<string>();
  /** Screen readers read the full name at once, without the bubble */
  protected readonly label = computed(() =>
    [...new Set([this.tooltipTicker(), this.tooltipName()])].join(', '),
  );

  private readonly globals = inject(GlobalVars);
  private readonly block = viewChild.required<ElementRef<HTMLElement>>('block');
  private readonly ticker = viewChild.required<ElementRef<HTMLElement>>('ticker');
  private readonly name = viewChild.required<ElementRef<HTMLElement>>('name');
  private hiding?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.hiding));
  }

  protected showTooltip(): void {
    const bubble = this.name().nativeElement;
    bubble.classList.add('tooltipName-active');
    bubble.style.translate = 'none';
    const box = bubble.getBoundingClientRect();
    const ticker = this.ticker().nativeElement.getBoundingClientRect();
    const { left: start, width } = this.block().nativeElement.getBoundingClientRect();
    const { left, top, isBelow, arrow } = placeBubble(
      { left: start, width, top: ticker.top, height: ticker.height },
      ticker,
      (document.getElementById(this.parentRelativeID()) ?? document.body).getBoundingClientRect(),
      box,
      this.globals.isArabic,
    );
    bubble.style.translate = `${left - box.left}px ${top - box.top}px`;
    bubble.style.setProperty('--arrow', `${arrow}px`);
    bubble.classList.toggle('tooltipNameArrowTop', isBelow);

    clearTimeout(this.hiding);
    this.hiding = setTimeout(
      () => bubble.classList.remove('tooltipName-active', 'tooltipNameArrowTop'),
      3000,
    );
  }
}
