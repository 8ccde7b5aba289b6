import { isServiceMessage } from '../common/records';

/** Why a list has no rows */
export type Missing = 'empty' | 'failed' | 'offline' | 'refused';

/** Accepts a list from the service when it is empty or has at least one usable entry */
export const listOf =
  <T>(isEntry: (entry: unknown) => entry is T) =>
  (data: unknown): data is T[] =>
    Array.isArray(data) && (data.length === 0 || data.some(isEntry));

/** Parses a list that was stored or sent as JSON text; undefined when the text holds no list */
export function listIn(text: unknown): unknown[] | undefined {
  try {
    const list: unknown = JSON.parse(String(text));
    return Array.isArray(list) ? list : undefined;
  } catch {
    return undefined;
  }
}

/**
 * The empty list that services return after a failed request. Pages compare with it to tell a failure from a
 * list without entries.
 */
export const NO_ANSWER: never[] = [];
Object.freeze(NO_ANSWER);

export function whyMissing(answer: unknown, isOnline: boolean): Missing {
  if (isServiceMessage(answer)) return 'refused';
  if (answer !== NO_ANSWER) return 'empty';
  return isOnline ? 'failed' : 'offline';
}
