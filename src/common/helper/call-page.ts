/**
 * The names of a page's public operations without arguments. Inside a class the compiler can't tell them of `this`: name
 * the class, `openOptionsMenu<MediaPage>(this, …)`.
 */
export type OperationOf<P> = { [K in keyof P]: P[K] extends () => unknown ? K : never }[keyof P] & string;

/**
 * Dialogs, share sheets and menus call operations of the page that opened them by name, without arguments. A page
 * that lacks the operation is left alone.
 */
export function callPage(page: unknown, operation: string | undefined): void {
  const action = operation && (page as Record<string, unknown> | null | undefined)?.[operation];
  if (typeof action === 'function') (action as () => void).call(page);
}
