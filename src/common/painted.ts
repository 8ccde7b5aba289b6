/** Fulfilled when what has changed by now is on screen and nothing else is waiting: for work that nobody waits for */
export const painted = (): Promise<void> =>
  new Promise((resolve) =>
    requestAnimationFrame(() => {
      // Some phones have no notion of idle time
      if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: 500 });
      else setTimeout(resolve);
    }),
  );
