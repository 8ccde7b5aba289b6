import { markupToText } from '../common/markup-to-text';

/** White space, a tag or an escape. "<omar@mail.example>" is no tag. */
const GAP = /\s+|<\/?[a-z][a-z\d]*(?:[\s/][^<>]*)?>|&#?\w+;/gi;

const readGap = (gap: string): string => (gap.startsWith('&') ? markupToText(gap) : '');

/**
 * The letters of a text without white space, tags and escapes. Phones change blanks and line breaks, some
 * calendars write "<br>" for them, and earlier versions of the app stored "&amp;" as it came.
 */
const lettersOf = (text: string): string => text.replace(GAP, readGap);

/** Whether two texts differ in blanks and markup only */
export const isSameText = (one: string, other: string): boolean =>
  one === other || lettersOf(one) === lettersOf(other);

interface Place {
  from: number;
  to: number;
}

/** Where a text has the letter with this number */
function placeOf(text: string, letter: number): Place {
  let [count, end] = [0, 0];
  for (const { 0: gap, index } of text.matchAll(GAP)) {
    count += index - end;
    if (count > letter) return { from: index - count + letter, to: index - count + letter + 1 };
    end = index + gap.length;
    count += readGap(gap).length;
    if (count > letter) return { from: index, to: end };
  }
  return { from: end - count + letter, to: end - count + letter + 1 };
}

/** Finds whole words in a text, however their blanks and tags are written */
function find(text: string, words: string): Place | undefined {
  const [all, wanted] = [lettersOf(text), lettersOf(words)];
  for (let at = wanted ? all.indexOf(wanted) : -1; at >= 0; at = all.indexOf(wanted, at + 1)) {
    const { from } = placeOf(text, at);
    const { to } = placeOf(text, at + wanted.length - 1);
    const isInWord = [from, to].some((edge) => /^[\p{L}\p{N}]{2}$/u.test(text.slice(edge - 1, edge + 1)));
    if (!isInWord) return { from, to };
  }
  return undefined;
}

/**
 * Brings a text up to date in which somebody else may have written: puts the new words in the place of the
 * `former` ones, or in front when these are missing, and keeps all others. In an `address`, former words count
 * only where they stand first, since the user may have written the town's name too: "Grand Hotel, Abu Dhabi".
 */
export function mergeText(
  text: string,
  former: string | undefined,
  words: string,
  separator: string,
  address = false,
): string {
  if (words === former || words === text) return text;
  const there = find(text, words);
  let old = former ? find(text, former) : undefined;
  if (address && old && text.slice(0, old.from).trim()) old = undefined;
  // Words that were added stand first. Where both texts begin alike, the longer one is what is there.
  const isThere = there && (!old || there.from < old.from || (there.from === old.from && there.to >= old.to));
  if (isThere) return text;
  if (!old) return [words, text].filter((part) => part.trim()).join(separator);
  const [before, after] = [text.slice(0, old.from), text.slice(old.to)];
  if (words) return before + words + after;
  return (before + (after.startsWith(separator) ? after.slice(separator.length) : after)).trim();
}
