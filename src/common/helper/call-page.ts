/**
 * The names of a page's public methods without parameters. The compiler can't derive them from `this` inside
 * a class, so pass the class: `openOptionsMenu<MediaPage>(this, …)`.
 */
export type OperationOf<P> = { [K in keyof P]: P[K] extends () => unknown ? K : never }[keyof P] & string;

/**
 * Calls a method of a page by name, as dialogs, share sheets and menus do. Does nothing when the page has no
 * such method.
 */
export function callPage(page: unknown, operation: string | undefined): void {
  const action = operation && (page as Record<string, unknown> | null | undefined)?.[operation];
  if (typeof action === 'function') (action as () => void).call(page);
}
