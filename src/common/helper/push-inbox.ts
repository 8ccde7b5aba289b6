import type { PushPayload } from '../live-references';

/** A push message as the inbox keeps it */
export interface PushInboxEntry {
  Id: number;
  Title: string;
  JsonData: PushPayload;
  CreatedOn: string;
  isRead?: boolean;
  /** Removed by the user; stays in the list so that the service can't bring it back */
  hide?: boolean;
  /** Only on entries that came from the service */
  Module?: string;
}

const record = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {};

/** What a message opens, from the data that it carries: a record, or on some phones its JSON text */
export function payloadOf(data: Record<string, unknown>): PushPayload | undefined {
  let pushData = data['pushData'];
  try {
    if (typeof pushData === 'string') pushData = JSON.parse(pushData) as unknown;
  } catch {
    return undefined;
  }
  // A message may carry the whole entry of the inbox
  const payload = record(record(pushData)['JsonData'] ?? pushData);
  return typeof payload['module'] === 'string' ? (payload as unknown as PushPayload) : undefined;
}

/** The usable entries of a list from outside, where ids stand as numbers and as texts */
export const inboxEntries = (list: unknown): PushInboxEntry[] =>
  (Array.isArray(list) ? (list as unknown[]) : [])
    .map((entry) => ({ ...record(entry), Id: Number(record(entry)['Id']) }) as PushInboxEntry)
    .filter(({ Id }) => Id > 0);

export const receivedMessage = (payload: PushPayload, title: string, isRead: boolean): PushInboxEntry => ({
  Id: Number(payload.MsgId),
  Title: title,
  JsonData: payload,
  CreatedOn: new Date().toISOString(),
  isRead,
});

/**
 * Adds what is new. A message that is there already stays as it is, read and hidden marks included; at most it
 * becomes read, or gets the title that the phone didn't hand over.
 */
export function withMessages(
  list: PushInboxEntry[],
  added: PushInboxEntry[],
  markRead = false,
): PushInboxEntry[] {
  const merged = [...list];
  for (const entry of added) {
    const index = merged.findIndex(({ Id }) => Id === entry.Id);
    const known = merged[index];
    if (!known) merged.push({ ...entry, isRead: entry.isRead === true });
    else merged[index] = { ...known, Title: known.Title || entry.Title, isRead: markRead || known.isRead };
  }
  return merged;
}

/**
 * When a message was sent, 0 where nobody can say. The service writes its own entries by another clock: they move by
 * the device's present distance from UTC.
 */
export const timeOf = ({ CreatedOn, Module }: PushInboxEntry): number =>
  (Date.parse(CreatedOn) || 0) + (Module ? new Date().getTimezoneOffset() * 60_000 : 0);

export const oldestFirst = (list: PushInboxEntry[]): PushInboxEntry[] =>
  [...list].sort((one, other) => timeOf(one) - timeOf(other));

export const unreadIn = (list: PushInboxEntry[]): number =>
  list.filter(({ isRead }) => isRead !== true).length;
