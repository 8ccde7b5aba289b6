const waiting = new WeakMap<Element, () => void>();

/** One for all: lists are long */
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
        // A little before it is seen. Pages scroll in an element of their own, whose margin young browsers know.
        { rootMargin: '200px', scrollMargin: '200px' } as IntersectionObserverInit,
      );

/** Calls back once, when the element comes into sight: `whenInSight(host, () => this.load())` */
export function whenInSight(element: Element, action: () => void): void {
  waiting.set(element, action);
  observer?.observe(element);
}
