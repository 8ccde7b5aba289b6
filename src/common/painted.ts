/** Fulfilled when what has changed by now is on screen: work that nobody waits for begins then */
export const painted = (): Promise<void> =>
  new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
