/**
 * Animates a row's height to 0 before it is removed from a list. Instant if the user prefers reduced motion.
 */
export async function closeRow(row: HTMLElement): Promise<void> {
  const duration = matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : 150;
  row.style.overflow = 'hidden';
  const closing = row.animate([{ height: `${row.offsetHeight}px` }, { height: 0 }], duration);
  await closing.finished.catch(() => undefined);
}
