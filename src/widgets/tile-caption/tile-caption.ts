import { Component, computed, input } from '@angular/core';
import { withBreaks } from '../word-breaks';

/** Where words may not break: Chinese, Japanese and Korean ones may anywhere */
const WHOLE = /[^\s\u00ad\p{scx=Han}\p{scx=Hira}\p{scx=Kana}\p{scx=Hang}]+\u00ad?/gu;

/** How many letters of middle width take the same room */
function roomFor(part: string): number {
  const widthOf = (letter: string) => {
    if (/[fijlrt\u00ad]/.test(letter)) return 0.65;
    if (/[mwæ]/i.test(letter)) return 1.5;
    return /\p{Lu}|\p{sc=Cyrl}/u.test(letter) ? 1.1 : 1;
  };
  return Array.from(part).reduce((sum, letter) => sum + widthOf(letter), 0);
}

/**
 * A module's name on a tile. A word that is wider than the tile breaks at its soft hyphen, since many browsers can't
 * hyphenate and would leave a last letter alone; any other moves to the next line whole. Where the tile is a container
 * (`container-type`), letters get smaller for a word that would still be too wide.
 */
@Component({
  selector: 'app-tile-caption',
  template: `@for (word of words(); track $index) {
    <span>{{ word }}</span>&ngsp;
  }`,
  styles: `
    :host {
      display: block;
      font-size: clamp(0.75em, 100cqi / (var(--longest) * 0.64), 1em);
    }

    span {
      display: inline-block;
      max-width: 100%;
      line-break: strict;
      text-wrap: balance;
    }
  `,
  host: { dir: 'auto', '[style.--longest]': 'longest()' },
})
export class TileCaption {
  readonly name = input.required<string>();
  /** A small word that belongs to the one before it leaves it only where both are too wide */
  protected readonly words = computed(() =>
    this.name()
      .split(' ')
      .map((word) => withBreaks(word).replaceAll('\u00a0', ' ')),
  );
  /** In letters: the longest part that can't be broken */
  protected readonly longest = computed(() =>
    Math.max(1, ...(this.words().join(' ').match(WHOLE) ?? []).map(roomFor)),
  );
}
