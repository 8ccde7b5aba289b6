import type { ProfileInstrument } from '../common/records';

type Id = ProfileInstrument['Id'];

/** A user's edits of a list, without the list itself, so that they can be applied to a newer one */
export interface ListEdit {
  added: ProfileInstrument[];
  removed: Id[];
  /** Ids of the whole list in order, once the user has moved an entry */
  order?: Id[];
}

const idsOf = (list: readonly ProfileInstrument[]): Id[] => list.map(({ Id }) => Id);

/** The difference between two lists, added to an earlier edit. Undefined when there is none. */
export function editBetween(
  before: readonly ProfileInstrument[],
  after: readonly ProfileInstrument[],
  earlier?: ListEdit,
): ListEdit | undefined {
  const [had, has] = [new Set(idsOf(before)), new Set(idsOf(after))];
  const added = after.filter(({ Id }) => !had.has(Id));
  const removed = idsOf(before).filter((id) => !has.has(id));
  const unmoved = [...idsOf(before).filter((id) => has.has(id)), ...idsOf(added)];
  const isMoved = unmoved.some((id, index) => id !== after[index]?.Id);
  if (added.length === 0 && removed.length === 0 && !isMoved) return earlier;
  return {
    added: [...(earlier?.added ?? []).filter(({ Id }) => has.has(Id)), ...added],
    removed: [...(earlier?.removed ?? []).filter((id) => !has.has(id)), ...removed],
    ...((isMoved || earlier?.order) && { order: idsOf(after) }),
  };
}

/** Applies an edit to a list. Entries that the edit does not know stay in their places. */
export function withEdit(
  list: readonly ProfileInstrument[],
  { added, removed, order }: ListEdit,
): ProfileInstrument[] {
  const there = new Set(idsOf(list));
  const edited = [
    ...list.filter(({ Id }) => !removed.includes(Id)),
    ...added.filter(({ Id }) => !there.has(Id)),
  ];
  if (!order) return edited;
  const place = new Map(order.map((id, index) => [id, index]));
  const ordered = edited
    .filter(({ Id }) => place.has(Id))
    .sort((one, other) => place.get(one.Id)! - place.get(other.Id)!);
  return edited.map((entry) => (place.has(entry.Id) ? ordered.shift()! : entry));
}
