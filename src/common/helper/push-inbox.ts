import { MINUTE } from '../durations';
import type { PushPayload } from '../live-references';

/** A push message in the inbox */
export interface PushInboxEntry {
  Id: number;
  Title: string;
  JsonData: PushPayload;
  CreatedOn: string;
  isRead?: boolean;
  /** Deleted by the user. The entry stays in the list, so that the next fetch doesn't add it again. */
  hide?: boolean;
  /** Only set on entries from the service */
  Module?: string;
}

const record = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {};

/** The part of a push message that says which page to open. Some phones deliver it as JSON text. */
export function payloadOf(data: Record<string, unknown>): PushPayload | undefined {
  let pushData = data['pushData'];
  try {
    if (typeof pushData === 'string') pushData = JSON.parse(pushData) as unknown;
  } catch {
    return undefined;
  }
  // Some messages contain the whole inbox entry
  const payload = record(record(pushData)['JsonData'] ?? pushData);
  if (typeof payload['module'] === 'string') return payload as unknown as PushPayload;
  // Without a module, a message opens no page, but the inbox keeps it
  return payload['MsgId'] ? { ...payload, module: '' } : undefined;
}

/** The valid entries of a list from outside. Ids may be numbers or strings. */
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
 * Adds new messages to the list. A known message keeps its read and hidden flags; it can only become read, or
 * get a title that was missing.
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
 * The time by which messages are sorted; 0 when it can't be read. The service writes its entries in another
 * time zone, so the device's UTC offset is subtracted from their times.
 */
export const timeOf = ({ CreatedOn, Module }: PushInboxEntry): number =>
  (Date.parse(CreatedOn) || 0) + (Module ? new Date().getTimezoneOffset() * MINUTE : 0);

export const oldestFirst = (list: PushInboxEntry[]): PushInboxEntry[] =>
  [...list].sort((one, other) => timeOf(one) - timeOf(other));

export const unreadIn = (list: PushInboxEntry[]): number =>
  list.filter(({ isRead }) => isRead !== true).length;
