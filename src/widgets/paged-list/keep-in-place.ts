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
 * Remembers where the first visible of `parts` stands on screen. The function that it returns scrolls it back to
 * that place, or the next one if it was removed. Browsers do that themselves (scroll anchoring), but not iPhones
 * before iOS 27, nor lists with sticky captions.
 */
export function rememberPlace(parts: Element[]): () => void {
  const topOf = (element: Element) => element.getBoundingClientRect().top;
  const scroller = parts[0] && scrollerOf(parts[0]);
  if (!scroller) return () => undefined;
  const edge = topOf(scroller);
  const places = parts.map((part) => ({ part, top: topOf(part) })).filter(({ top }) => top >= edge);
  return () => {
    const kept = places.find(({ part }) => part.isConnected);
    const moved = kept && topOf(kept.part) - kept.top;
    // Scrolling by nothing would end the way to a place that was tapped
    if (moved) scroller.scrollBy({ top: moved, behavior: 'instant' });
  };
}

/** Keeps the first visible row of a page at its place on screen when new rows are added above it */
export function keepInPlace(page: Element, injector: Injector): void {
  const rows = [...page.querySelectorAll(':is(.grouped-list, .card-groups) li')];
  afterNextRender({ write: rememberPlace(rows) }, { injector });
}
