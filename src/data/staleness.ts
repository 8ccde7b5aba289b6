/** Running refreshes, each with its start time */
const renewals = new Set<{ since: number }>();

/** Runs a load that skips the cache: records from before its start count as stale */
export async function withoutCache<T>(load: () => T | Promise<T>, since = Date.now()): Promise<T> {
  const renewal = { since };
  renewals.add(renewal);
  try {
    return await load();
  } finally {
    renewals.delete(renewal);
  }
}

interface Dated {
  /** Milliseconds since the epoch */
  cacheTime: number;
}

/**
 * Whether a record is older than its time to live. A record without a readable time has expired, and so has
 * one with a time in the future, which appears when the device's clock was set back.
 */
export function hasExpired({ cacheTime }: Dated, timeToLive: number): boolean {
  const age = Date.now() - cacheTime;
  return !(age >= 0 && age < timeToLive);
}

let announcedAt = 0;

/** Call this when a push message announces new content: answers cached before it may lack that content */
export const noteAnnouncement = (): void => void (announcedAt = Date.now());

export const isBeforeAnnouncement = ({ cacheTime }: Dated): boolean =>
  cacheTime < announcedAt && announcedAt <= Date.now();

/** Whether a request is needed although the cache has a record. With `Infinity` a record of any age serves. */
export const isStale = (record: Dated, timeToLive: number): boolean =>
  hasExpired(record, timeToLive) ||
  (timeToLive < Infinity &&
    (isBeforeAnnouncement(record) || [...renewals].some(({ since }) => record.cacheTime < since)));
