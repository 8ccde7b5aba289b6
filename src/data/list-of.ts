import { isServiceMessage } from '../common/records';

/** Why a list has no rows */
export type Missing = 'empty' | 'failed' | 'offline' | 'refused';

/** What a service's list must be to count as an answer: empty, or with at least one entry that can be used */
export const listOf =
  <T>(isEntry: (entry: unknown) => entry is T) =>
  (data: unknown): data is T[] =>
    Array.isArray(data) && (data.length === 0 || data.some(isEntry));

/** The list that was stored or sent as a text; undefined when there is none in it */
export function listIn(text: unknown): unknown[] | undefined {
  try {
    const list: unknown = JSON.parse(String(text));
    return Array.isArray(list) ? list : undefined;
  } catch {
    return undefined;
  }
}

/** The empty list of a service that has no answer: whoever shows it can tell a failure from a list without entries */
export const NO_ANSWER: never[] = [];
Object.freeze(NO_ANSWER);

export function whyMissing(answer: unknown, isOnline: boolean): Missing {
  if (isServiceMessage(answer)) return 'refused';
  if (answer !== NO_ANSWER) return 'empty';
  return isOnline ? 'failed' : 'offline';
}
