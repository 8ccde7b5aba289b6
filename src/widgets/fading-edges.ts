import { DestroyRef, Directive, ElementRef, afterNextRender, inject, input } from '@angular/core';

/**
 * Fades the edges of a row that scrolls horizontally, where it has more content: `<div class="scroll"
 * appFadingEdges>`. With `appFadingEdges="end"` only the end fades, for rows with a fixed first column.
 */
@Directive({ selector: '[appFadingEdges]', host: { class: 'fading-edges', '(scroll)': 'updateEdges()' } })
export class FadingEdges {
  readonly edges = input<'' | 'end'>('', { alias: 'appFadingEdges' });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const resizing = new ResizeObserver(() => this.updateEdges());
      for (const element of [this.host, ...this.host.children]) resizing.observe(element);
      destroyed.onDestroy(() => resizing.disconnect());
    });
  }

  protected updateEdges(): void {
    const { clientWidth, scrollWidth, scrollLeft, classList } = this.host;
    const isFromRight = getComputedStyle(this.host).direction === 'rtl';
    // Negative in right-to-left rows
    const passed = Math.abs(scrollLeft);
    const after = scrollWidth - clientWidth - passed > 1;
    const before = passed > 1 && this.edges() !== 'end';
    classList.toggle('more-left', isFromRight ? after : before);
    classList.toggle('more-right', isFromRight ? before : after);
  }
}
