/** Renewals under way, each with the time of its start */
const renewals = new Set<{ since: number }>();

/** Makes a load ask the data service also where a stored answer would still serve */
export async function withNewAnswers<T>(load: () => T | Promise<T>): Promise<T> {
  const renewal = { since: Date.now() };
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

/** Also true of a record whose time can't be read, or lies ahead since the device's clock was set back */
export function hasExpired({ cacheTime }: Dated, timeToLive: number): boolean {
  const age = Date.now() - cacheTime;
  return !(age >= 0 && age < timeToLive);
}

let announcedAt = 0;

/** Call this when a push message announces something new: answers from before it may lack it */
export const noteAnnouncement = (): void => void (announcedAt = Date.now());

export const isBeforeAnnouncement = ({ cacheTime }: Dated): boolean =>
  cacheTime < announcedAt && announcedAt <= Date.now();

/** Whether the data service is to be asked although there is a record */
export const isStale = (record: Dated, timeToLive: number): boolean =>
  hasExpired(record, timeToLive) ||
  isBeforeAnnouncement(record) ||
  [...renewals].some(({ since }) => record.cacheTime < since);
