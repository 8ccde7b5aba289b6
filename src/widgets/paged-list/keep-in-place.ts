import { afterNextRender, type Injector } from '@angular/core';

/** The element that scrolls, which `ion-content` has in its shadow */
function scrollerOf(element: Element): Element | undefined {
  for (let part: Element | null = element; part;) {
    if (part.scrollTop > 0) return part;
    const root = part.getRootNode();
    part = part.assignedSlot ?? part.parentElement ?? (root instanceof ShadowRoot ? root.host : null);
  }
  return undefined;
}

/**
 * Keeps the row that is being read where it is while rows above it arrive. iPhones before iOS 27 have no scroll
 * anchoring, and other browsers give it up in a list with pinned captions.
 */
export function keepInPlace(page: Element, injector: Injector): void {
  const topOf = (element: Element) => element.getBoundingClientRect().top;
  const rows = [...page.querySelectorAll(':is(.grouped-list, .card-groups) li')];
  const scroller = rows[0] && scrollerOf(rows[0]);
  const row = scroller && rows.find((one) => topOf(one) >= topOf(scroller));
  if (!row) return;
  const before = topOf(row);
  afterNextRender(
    { write: () => row.isConnected && scroller.scrollBy({ top: topOf(row) - before, behavior: 'instant' }) },
    { injector },
  );
}
