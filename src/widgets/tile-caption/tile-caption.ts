import { Component, computed, input } from '@angular/core';

/** Long words of module names, tabs and kinds of dividends, with the places where tiles and narrow columns may break them */
const WORDS = `
  Announce-ments Disclo-sures Informa-tion Notifica-tions presen-tations Sustain-ability
  Aktie-information Analytiker-konsensus Finans-kalender Investerings-beregner Notifika-tioner Obligations-graf Presse-meddelelser Udbytte-historik
  præsenta-tioner selskabs-ledelse
  Aktien-chart Analysten-konsens Anleihe-chart Auslän-dische Benach-richtigungen Dividenden-historie Finanz-kalender Finanz-kennzahlen
  Geschäfts-führung Geschäfts-leitung Nachhaltig-keit Präsenta-tionen Presse-mitteilungen Rendite-rechner
  Schluss-dividende Sonder-dividende Unter-nehmen Unternehmens-führung Veröffent-lichungen Viertel-jährlich Zusatz-dividende
  Zwischen-dividende
  Comunica-ciones Notifica-ciones Partici-pación presenta-ciones Sosteni-bilidad
  Analyytikko-konsensus Hallin-nointi Joukko-lainan Kurssi-historia Kurssi-kehitys Osinko-historia Sijoittaja-kalenteri Sijoitus-laskuri Yhteys-tiedot
  Action-nariat communi-qués investisse-ment obliga-tion présenta-tions Publica-tions
  Arðgreiðslu-saga Bráðabirgða-arður Fjárhags-dagatal fjárhags-tölur Framkvæmda-stjórn Frétta-tilkynningar Stjórnar-hættir Til-kynningar
  Upplýsinga-blað Upplýsinga-gjöf
  investi-menti obbliga-zione presenta-zioni Sosteni-bilità
  Aksje-informasjon Investerings-kalkulator Konsern-ledelse Obligasjons-graf presenta-sjoner Presse-meldinger Utbytte-historikk
  apresenta-ções investi-mento Notifica-ções Partici-pação Sustenta-bilidade
  Исполни-тельное Корпора-тивное презен-тации Промежу-точные
  Aktie-kalkylator Bolags-styrning Börs-meddelanden Extra-utdelning Interims-utdelning Koncern-ledning Press-meddelanden presenta-tioner
  Utdelnings-historik`;

const breaks = new Map(
  WORDS.trim()
    .split(/\s+/)
    .map((word) => [word.replace('-', '').toLowerCase(), word.indexOf('-')]),
);

/** With soft hyphens in the long words that the application knows, for browsers that can't hyphenate */
export const withBreaks = (name: string): string =>
  name.replace(/\p{L}{10,}/gu, (word) => {
    const at = breaks.get(word.toLowerCase());
    return at ? `${word.slice(0, at)}\u00ad${word.slice(at)}` : word;
  });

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
