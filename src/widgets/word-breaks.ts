/** Long words in names of modules, tabs, key figures and dividend types. Narrow places break them at "-". */
const WORDS = `
  Announce-ments Disclo-sures Informa-tion Notifica-tions presen-tations Sustain-ability
  Aktie-information Analytiker-konsensus Finans-kalender Investerings-beregner Notifika-tioner Obligations-graf Presse-meddelelser Udbytte-historik
  præsenta-tioner selskabs-ledelse
  Aktien-chart Analysten-konsens Anleihe-chart Auslän-dische Benach-richtigungen Dezimal-trennzeichen Divi-denden-historie Finanz-kalender Finanz-kennzahlen
  Eigenkapital-rendite Finanzierungs-tätigkeit Geschäfts-tätigkeit Investitions-tätigkeit Netto-verschuldung
  Ergebnis-präsentation Geschäfts-bericht Geschäfts-führung Geschäfts-leitung Markt-informationen Nachhaltig-keit Nachhaltig-keits-bericht
  Präsenta-tionen Presse-mitteilungen Rendite-rechner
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
    .map((word) => [word.replaceAll('-', '').toLowerCase(), word.split('-').map(({ length }) => length)]),
);

/** Adds soft hyphens to these words, for browsers that can't hyphenate */
export const withBreaks = (name: string): string =>
  name.replace(/\p{L}{10,}/gu, (word) => {
    let end = 0;
    const parts = breaks.get(word.toLowerCase())?.map((length) => word.slice(end, (end += length)));
    return parts?.join('\u00ad') ?? word;
  });
