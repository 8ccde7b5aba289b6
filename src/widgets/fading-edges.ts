import { DestroyRef, Directive, ElementRef, NgZone, afterNextRender, inject, input } from '@angular/core';

/**
 * Fades the edges of a row that scrolls horizontally, where it has more content: `<div class="scroll"
 * appFadingEdges>`. With `appFadingEdges="end"` only the end fades, for rows with a fixed first column.
 */
@Directive({ selector: '[appFadingEdges]' })
export class FadingEdges {
  readonly edges = input<'' | 'end'>('', { alias: 'appFadingEdges' });

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const zone = inject(NgZone);
    const destroyed = inject(DestroyRef);
    afterNextRender(() => destroyed.onDestroy(fadeEdges(row, zone, this.edges() === 'end')));
  }
}

/**
 * Fades the edges at which a row is cut off, so that a cut figure doesn't pass for a whole one. Returns a
 * function that stops it.
 */
export function fadeEdges(row: HTMLElement, zone: NgZone, endOnly = false): () => void {
  const update = () => {
    const { clientWidth, scrollWidth, scrollLeft, style, classList } = row;
    // A table may hold a whole text, for which phones would keep a mask as large as the text
    classList.toggle('fading-edges', scrollWidth > clientWidth);
    const isFromRight = getComputedStyle(row).direction === 'rtl';
    // Negative in right-to-left rows
    const passed = Math.abs(scrollLeft);
    const after = scrollWidth - clientWidth - passed;
    const before = endOnly ? 0 : passed;
    // Narrower where little is hidden, or a chart's first column would look broken. One pixel may be left by rounding.
    const width = (hidden: number) => `${hidden > 1 ? Math.min(32, 2 * hidden) : 0}px`;
    style.setProperty('--left', width(isFromRight ? after : before));
    style.setProperty('--right', width(isFromRight ? before : after));
  };
  // Scrolling changes nothing that the framework renders
  zone.runOutsideAngular(() => row.addEventListener('scroll', update, { passive: true }));
  const resizing = new ResizeObserver(update);
  for (const element of [row, ...row.children]) resizing.observe(element);
  return () => resizing.disconnect();
}
