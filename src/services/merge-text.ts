import { markupToText } from '../common/markup-to-text';

/** A tag, an escape, or a single character. "<omar@mail.example>" is no tag. */
const UNIT = /<\/?[a-z][a-z\d]*(?:[\s/][^<>]*)?>|&#?\w+;|[^]/gi;

interface Letter {
  letter: string;
  from: number;
  to: number;
}

/**
 * The letters of a text without white space, tags and escapes. Phones change blanks and line breaks, some
 * calendars write "<br>" for them, and earlier versions of the app stored "&amp;" as it came.
 */
const lettersOf = (text: string): Letter[] =>
  [...text.matchAll(UNIT)].flatMap(({ 0: unit, index: from }) => {
    const isEscape = unit.length > 1 && unit.startsWith('&');
    const read = isEscape ? markupToText(unit) : unit.length > 1 ? '' : unit.trim();
    return read.split('').map((letter) => ({ letter, from, to: from + unit.length }));
  });

const join = (letters: readonly Letter[]): string => letters.map(({ letter }) => letter).join('');

/** Whether two texts differ in blanks and markup only */
export const isSameText = (one: string, other: string): boolean =>
  one === other || join(lettersOf(one)) === join(lettersOf(other));

interface Place {
  from: number;
  to: number;
}

/** Finds whole words in a text, however their blanks and tags are written */
function find(text: string, words: string): Place | undefined {
  const wanted = join(lettersOf(words));
  const letters = lettersOf(text);
  const all = join(letters);
  for (let at = wanted ? all.indexOf(wanted) : -1; at >= 0; at = all.indexOf(wanted, at + 1)) {
    const { from } = letters[at]!;
    const { to } = letters[at + wanted.length - 1]!;
    const isInWord = [from, to].some((edge) => /^[\p{L}\p{N}]{2}$/u.test(text.slice(edge - 1, edge + 1)));
    if (!isInWord) return { from, to };
  }
  return undefined;
}

/**
 * Brings a text up to date in which somebody else may have written: puts the new words in the place of the
 * `former` ones, or in front when these are missing, and keeps all others
 */
export function mergeText(
  text: string,
  former: string | undefined,
  words: string,
  separator: string,
): string {
  if (words === former || words === text) return text;
  const [there, old] = [find(text, words), former ? find(text, former) : undefined];
  // Words that were added stand first. Where both texts begin alike, the longer one is what is there.
  const isThere = there && (!old || there.from < old.from || (there.from === old.from && there.to >= old.to));
  if (isThere) return text;
  if (!old) return [words, text].filter((part) => part.trim()).join(separator);
  const [before, after] = [text.slice(0, old.from), text.slice(old.to)];
  return words ? before + words + after : (before + after.replace(separator, '')).trim();
}
