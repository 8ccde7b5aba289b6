/**
 * Resolves when all changes so far are on screen and the browser is idle. Use it to delay work that the user
 * doesn't wait for.
 */
export const painted = (): Promise<void> =>
  new Promise((resolve) =>
    requestAnimationFrame(() => {
      // Safari has no `requestIdleCallback`
      if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: 500 });
      else setTimeout(resolve);
    }),
  );
