import { Component, computed, input } from '@angular/core';
import { withBreaks } from '../word-breaks';

/** Parts of a text that can't wrap. Chinese, Japanese and Korean texts can wrap after any character. */
const WHOLE = /[^\s\u00ad\p{scx=Han}\p{scx=Hira}\p{scx=Kana}\p{scx=Hang}]+\u00ad?/gu;

/** Approximate width of a text, in letters of average width */
function roomFor(part: string): number {
  const widthOf = (letter: string) => {
    if (/[fijlrt\u00ad]/.test(letter)) return 0.65;
    if (/[mwæ]/i.test(letter)) return 1.5;
    return /\p{Lu}|\p{sc=Cyrl}/u.test(letter) ? 1.1 : 1;
  };
  return Array.from(part).reduce((sum, letter) => sum + widthOf(letter), 0);
}

/**
 * A module's name on a tile. Words that are wider than the tile break at a soft hyphen, since many browsers
 * can't hyphenate. All other words stay whole. If the tile is a container (`container-type`), the font gets
 * smaller for words that are still too wide.
 */
@Component({
  selector: 'app-tile-caption',
  template: `@for (word of words(); track $index) {
    <span>{{ word }}</span>&ngsp;
  }`,
  styles: `
    :host {
      display: block;
      font-size: clamp(min(0.75em, 12px), 100cqi / (var(--longest) * 0.64), 1em);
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
  /** Split at normal blanks only: words joined by a no-break blank wrap only if they are too wide together */
  protected readonly words = computed(() =>
    this.name()
      .split(' ')
      .map((word) => withBreaks(word).replaceAll('\u00a0', ' ')),
  );
  /** Width of the longest part that can't wrap, in letters */
  protected readonly longest = computed(() =>
    Math.max(1, ...(this.words().join(' ').match(WHOLE) ?? []).map(roomFor)),
  );
}
