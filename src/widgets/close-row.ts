/** Before a row is taken out of a list: the rows below move up; for who wants no motion they are there at once */
export async function closeRow(row: HTMLElement): Promise<void> {
  const duration = matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : 150;
  row.style.overflow = 'hidden';
  const closing = row.animate([{ height: `${row.offsetHeight}px` }, { height: 0 }], duration);
  await closing.finished.catch(() => undefined);
}
