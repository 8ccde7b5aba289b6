const waiting = new WeakMap<Element, () => void>();

/** One observer for all elements, since lists may have thousands */
const observer =
  typeof IntersectionObserver === 'undefined'
    ? undefined
    : new IntersectionObserver(
        (entries) => {
          for (const { isIntersecting, target } of entries) {
            if (!isIntersecting) continue;
            observer?.unobserve(target);
            waiting.get(target)?.();
          }
        },
        // Calls back 200px early; `scrollMargin` does so in scrolling elements (new browsers only)
        { rootMargin: '200px', scrollMargin: '200px' } as IntersectionObserverInit,
      );

/** Calls `action` once, when the element scrolls into view: `whenInSight(host, () => this.load())` */
export function whenInSight(element: Element, action: () => void): void {
  waiting.set(element, action);
  observer?.observe(element);
}
