import type { PushInboxEntry } from './records';

/** Ids arrive as numbers and as texts */
export const isSameMessage = (one: unknown, other: unknown): boolean => Number(one) === Number(other);

/** Adds what is new. A message that is there already stays as it is, and at most becomes read. */
export function withMessages(
  list: PushInboxEntry[],
  added: PushInboxEntry[],
  markRead = false,
): PushInboxEntry[] {
  const merged = [...list];
  for (const entry of added) {
    const index = merged.findIndex(({ Id }) => isSameMessage(Id, entry.Id));
    if (index < 0) merged.push({ ...entry, isRead: entry.isRead === true });
    else if (markRead) merged[index] = { ...merged[index]!, isRead: true };
  }
  return merged;
}

/** The service writes its own entries by another clock: they move by the device's present distance from UTC */
const timeOf = ({ CreatedOn, Module }: PushInboxEntry): number =>
  (Date.parse(CreatedOn) || 0) + (Module ? new Date().getTimezoneOffset() * 60_000 : 0);

export const oldestFirst = (list: PushInboxEntry[]): PushInboxEntry[] =>
  [...list].sort((one, other) => timeOf(one) - timeOf(other));

export const unreadIn = (list: PushInboxEntry[]): number =>
  list.filter(({ isRead }) => isRead !== true).length;
