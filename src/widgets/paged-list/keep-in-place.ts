import { afterNextRender, type Injector } from '@angular/core';

/** The scrolling element around `element`; `ion-content` has it in its shadow DOM */
function scrollerOf(element: Element): Element | undefined {
  for (let part: Element | null = element; part;) {
    if (part.scrollTop > 0) return part;
    const root = part.getRootNode();
    part = part.assignedSlot ?? part.parentElement ?? (root instanceof ShadowRoot ? root.host : null);
  }
  return undefined;
}

/**
 * Keeps the first visible row at its place on screen when new rows are added above it, or the next one if that
 * row is removed. Browsers do that themselves (scroll anchoring), but not iPhones before iOS 27, nor lists with
 * sticky captions.
 */
export function keepInPlace(page: Element, injector: Injector): void {
  const topOf = (element: Element) => element.getBoundingClientRect().top;
  const rows = [...page.querySelectorAll(':is(.grouped-list, .card-groups) li')];
  const scroller = rows[0] && scrollerOf(rows[0]);
  if (!scroller) return;
  const edge = topOf(scroller);
  const places = rows.map((row) => ({ row, top: topOf(row) })).filter(({ top }) => top >= edge);
  const restore = () => {
    const kept = places.find(({ row }) => row.isConnected);
    if (kept) scroller.scrollBy({ top: topOf(kept.row) - kept.top, behavior: 'instant' });
  };
  afterNextRender({ write: restore }, { injector });
}
