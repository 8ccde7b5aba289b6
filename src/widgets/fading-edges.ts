import { DestroyRef, Directive, ElementRef, afterNextRender, inject, input } from '@angular/core';

/**
 * Fades the edges of a row that scrolls horizontally, where it has more content: `<div class="scroll"
 * appFadingEdges>`. With `appFadingEdges="end"` only the end fades, for rows with a fixed first column.
 */
@Directive({ selector: '[appFadingEdges]', host: { '(scroll)': 'updateEdges()' } })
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
    fadeEdges(this.host, this.edges() === 'end');
  }
}

/** Fades the edges at which a row is cut off, so that a cut figure doesn't pass for a whole one */
export function fadeEdges(row: HTMLElement, endOnly = false): void {
  const { clientWidth, scrollWidth, scrollLeft, style, classList } = row;
  // A table may hold a whole text, for which phones would keep a mask as large as the text
  classList.toggle('fading-edges', scrollWidth > clientWidth);
  const isFromRight = getComputedStyle(row).direction === 'rtl';
  // Negative in right-to-left rows
  const passed = Math.abs(scrollLeft);
  const after = scrollWidth - clientWidth - passed;
  const before = endOnly ? 0 : passed;
  // Narrower where little is hidden, or a chart's first column would look broken
  const width = (hidden: number) => `${Math.min(32, 2 * Math.max(0, hidden))}px`;
  style.setProperty('--left', width(isFromRight ? after : before));
  style.setProperty('--right', width(isFromRight ? before : after));
}
