/** Rows below a caption of their own: a month, a year */
export interface ListGroup<T> {
  divider: string;
  data: T[];
}

/** Appends a row to the last group, or begins the next one */
export function placeRow<T>(groups: ListGroup<T>[], divider: string, row: T): void {
  const last = groups.at(-1);
  if (last?.divider === divider) last.data.push(row);
  else groups.push({ divider, data: [row] });
}

/** Rows that fill the screen whichever way it is held */
export const rowsPerScreen = (): number => Math.ceil(Math.max(innerWidth, innerHeight) / 70);
