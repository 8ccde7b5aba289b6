/** Long words of module names, with the places where a tile may break them */
const WORDS = `
  Announce-ments Disclo-sures Informa-tion Notifica-tions presen-tations Sustain-ability
  Aktie-information Analytiker-konsensus Finans-kalender Investerings-beregner Notifika-tioner Obligations-graf Presse-meddelelser
  præsenta-tioner selskabs-ledelse
  Analysten-konsens Anleihe-chart Auslän-dische Benach-richtigungen Finanz-kalender Finanz-kennzahlen
  Geschäfts-führung Geschäfts-leitung Nachhaltig-keit Präsenta-tionen Presse-mitteilungen Rendite-rechner
  Unternehmens-führung Veröffent-lichungen
  Comunica-ciones Notifica-ciones Partici-pación presenta-ciones Sosteni-bilidad
  Analyytikko-konsensus Hallin-nointi Joukko-lainan Kurssi-historia Kurssi-kehitys Sijoittaja-kalenteri Sijoitus-laskuri Yhteys-tiedot
  Action-nariat communi-qués investisse-ment obliga-tion présenta-tions Publica-tions
  Fjárhags-dagatal fjárhags-tölur Framkvæmda-stjórn Frétta-tilkynningar Stjórnar-hættir Til-kynningar
  Upplýsinga-blað Upplýsinga-gjöf
  investi-menti obbliga-zione presenta-zioni Sosteni-bilità
  Aksje-informasjon Investerings-kalkulator Konsern-ledelse Obligasjons-graf presenta-sjoner Presse-meldinger
  apresenta-ções investi-mento Notifica-ções Partici-pação Sustenta-bilidade
  Исполни-тельное Корпора-тивное презен-тации
  Aktie-kalkylator Bolags-styrning Börs-meddelanden Koncern-ledning Press-meddelanden presenta-tioner`;

let breaks: Map<string, number> | undefined;

/**
 * A module's name with soft hyphens, since many browsers can't hyphenate and would leave a last letter alone. Only
 * tiles are that narrow; the same names stand in titles and mails, which need none.
 */
export function tileCaption(name: string): string {
  breaks ??= new Map(
    WORDS.trim()
      .split(/\s+/)
      .map((word) => [word.replace('-', '').toLowerCase(), word.indexOf('-')]),
  );
  return name.replace(/\p{L}{10,}/gu, (word) => {
    const at = breaks!.get(word.toLowerCase());
    return at ? `${word.slice(0, at)}\u00ad${word.slice(at)}` : word;
  });
}
