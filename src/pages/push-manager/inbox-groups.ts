import { DAY } from '../../common/durations';
import { timeOf, type PushInboxEntry } from '../../common/helper/push-inbox';

/** Messages under one caption, newest first */
export interface PushInboxGroup {
  divider: string;
  data: PushInboxEntry[];
}

/** Phrase key of a message's age. Future dates count as new, unreadable ones as old. */
function ageOf(entry: PushInboxEntry, now: number): string {
  // The same time that the list is sorted by
  const age = now - timeOf(entry);
  if (age <= DAY) return 'Recent';
  if (age <= 3 * DAY) return '3D';
  return age <= 7 * DAY ? '1W' : 'Past';
}

/**
 * Groups the messages by age, without deleted ones. `entries` begins with the oldest. Ages whose label is the
 * same in the user's language form one group.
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
