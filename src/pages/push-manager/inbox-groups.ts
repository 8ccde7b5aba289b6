import { timeOf, type PushInboxEntry } from '../../common/helper/push-inbox';

/** Messages of one age, newest first */
export interface PushInboxGroup {
  divider: string;
  data: PushInboxEntry[];
}

const DAY = 86_400_000;

/** The phrase for an age. What lies ahead is new, and what has no readable date old. */
function ageOf(entry: PushInboxEntry, now: number): string {
  // By the time that the list is sorted by
  const age = now - timeOf(entry);
  if (age <= DAY) return 'Recent';
  if (age <= 3 * DAY) return '3D';
  return age <= 7 * DAY ? '1W' : 'Past';
}

/**
 * The messages that the user has not deleted, from a list that begins with the oldest. Neighbours of the same age go
 * together; `labelOf` names an age, and languages may have one name for two.
 */
export function inboxGroups(
  entries: readonly PushInboxEntry[],
  labelOf: (age: string) => string,
  now = Date.now(),
): PushInboxGroup[] {
  const groups: PushInboxGroup[] = [];
  for (const entry of entries.filter(({ hide }) => !hide).reverse()) {
    const divider = labelOf(ageOf(entry, now));
    const group = groups.at(-1);
    if (group?.divider === divider) group.data.push(entry);
    else groups.push({ divider, data: [entry] });
  }
  return groups;
}

/** The first `count` messages with their captions */
export function firstOf(groups: readonly PushInboxGroup[], count: number): PushInboxGroup[] {
  let room = count;
  return groups
    .map(({ divider, data }) => {
      const shown = data.slice(0, Math.max(room, 0));
      room -= data.length;
      return { divider, data: shown };
    })
    .filter(({ data }) => data.length > 0);
}
