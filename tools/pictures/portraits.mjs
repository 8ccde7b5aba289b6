// Portraits of the demo companies' people, none of whom exist: flat shapes on a transparent background

const skins = {
  light: ['#f0c9a4', '#dfae86'],
  warm: ['#dba77a', '#c48d62'],
  tan: ['#b97e50', '#a06a40'],
  dark: ['#8a5a3c', '#734a30'],
};
const ink = '#2b2422';

const path = (colour, d, more = '') => `<path fill="${colour}" d="${d}"${more}/>`;
const stroke = (colour, width, d) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`;
const dot = (colour, x, y, radius) => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;

/**
 * Symmetrical about x = 100, from 14 to 186, and closed along the bottom edge of the view box.
 */
const shoulders = 'M14 200C14 158 36 148 72 138h56c36 10 58 20 58 62z';

/** Hair behind the face */
const behind = {
  // Needs entries just for styles that show behind the head; drawPortrait takes a missing one as
  // no hair there.
  bob: (hair) => path(hair, 'M64 134C58 66 66 26 100 26s42 40 36 108q-36 12-72 0z'),
  long: (hair) => path(hair, 'M58 172C56 70 62 26 100 26s44 44 42 146q-42 10-84 0z'),
  bun: (hair) => dot(hair, 100, 22, 14),
};

/** Hair in front of the face */
const above = {
  // A style has to have an entry here: drawPortrait calls it without a check, so an unknown style
  // throws.
  short: (hair) =>
    path(hair, 'M73 80C68 42 78 30 100 30s32 12 27 50c-3-10-5-17-11-21-10 3-22 3-32 0-6 4-8 11-11 21z'),
  side: (hair) =>
    path(hair, 'M73 80C66 40 82 28 104 29c20 1 27 16 23 51-2-9-4-15-8-20-16 1-27-3-33-9-4 8-11 14-13 29z'),
  // Two patches at the temples. After z the pen is back at 73, 84, so m54 0 starts the mirrored
  // one at 127, 84.
  bald: (hair) => path(hair, 'M73 84c-5-12-4-22 3-28 1 10 0 20-3 28zm54 0c5-12 4-22-3-28-1 10 0 20 3 28z'),
  bob: (hair) => path(hair, 'M73 84C70 46 80 34 102 34s29 12 25 50c-3-13-9-22-18-27-11 7-27 9-36 27z'),
  long: (hair) => path(hair, 'M72 88C70 46 82 34 100 34s30 12 28 54c-4-16-14-28-28-36-14 8-24 20-28 36z'),
  bun: (hair) => path(hair, 'M73 80C70 44 80 32 100 32s30 12 27 48c-4-12-12-21-27-21s-23 9-27 21z'),
};

/** Headdresses in three layers: behind the neck, over the clothes and over the face */
const covers = {
  // Takes no colours. The back fills the gap behind the neck between the hanging sides; the cloth
  // lies under the face, which covers its middle; the front holds two bands that cross the
  // forehead and so must come after the face.
  ghutra: () => ({
    back: path('#cfdadd', 'M68 70h64v90H68z'),
    cloth:
      path(
        '#fff',
        'M64 62C66 34 78 22 100 22s34 12 36 40l18 96c-8 8-18 8-26 2l-4-84H76l-4 84c-8 6-18 6-26-2z',
      ) + stroke('#cfdadd', 3, 'M64 66L47 157M136 66l17 91M60 110l-5 48M140 110l5 48'),
    front: stroke(ink, 6, 'M66 50q34-14 68 0M67 40q33-13 66 0'),
  }),
  // Returns cloth alone, and drawPortrait supplies the other layers. The face is painted over the
  // veil, which thus frames it.
  hijab: ({ veil, fold }) => ({
    cloth:
      path(
        veil,
        'M100 20c-32 0-42 30-42 66 0 22 0 34-10 50 14 18 90 18 104 0-10-16-10-28-10-50 0-36-10-66-42-66z',
      ) + path(fold, 'M66 122c20 20 50 22 72 10-10 16-58 24-78 6z'),
  }),
};

const clothes = {
  // Shirt, tie and lapels are laid on the cloth in turn; without a tie colour the shirt stays
  // plain.
  suit: ({ cloth, lapel, tie }) =>
    path(cloth, shoulders) +
    path('#fff', 'M80 138l20 50 20-50-20 8z') +
    (tie ? path(tie, 'M95 150h10l3 30-8 16-8-16z') : '') +
    path(lapel, 'M76 136l-20 22 14 6-4 8 34 28zm48 0l20 22-14 6 4 8-34 28z'),
  blouse: ({ cloth, lapel }) =>
    path(cloth, shoulders) +
    path('#fff', 'M80 137l20 42 20-42z') +
    path(lapel, 'M78 135l-18 24 40 41zm44 0l18 24-40 41z'),
  kandura: () => path('#fff', shoulders) + stroke('#c7d4d8', 3, 'M84 140q16 14 32 0M100 148v52'),
  abaya: ({ cloth }) => path(cloth, shoulders),
};

/**
 * One portrait. `hair` and `beard` are colours, `style` one of the haircuts, or `cover` a "ghutra" or a
 * "hijab"; `wears` names the clothes, whose colours are those of the company.
 */
export function drawPortrait({ skin, style, hair, cover, beard, glasses, wears, ...colours }) {
  // An unknown skin throws here, as undefined cannot be unpacked. The first tone is for the face,
  // the second for neck, ears and nose.
  const [face, shade] = skins[skin];
  // The optional calls turn a missing cover or style into nothing. A cover's own back wins over
  // hair behind the head, which is the default when the cover returns none. cloth is SVG text
  // here, whereas colours.cloth is a fill colour.
  const { back = behind[style]?.(hair) ?? '', cloth = '', front = '' } = covers[cover]?.(colours) ?? {};
  // Covers, long hair and a bob hide the ears. Otherwise the face, painted later, covers their
  // inner half, as its edge runs close to their centres at 74 and 126.
  const ears =
    cover || style === 'long' || style === 'bob' ? '' : dot(shade, 74, 86, 6) + dot(shade, 126, 86, 6);
  // Brows follow the hair, then the beard, then ink: under a ghutra they match the beard, under a
  // hijab they are ink.
  const brows = hair ?? beard ?? ink;
  // Later parts cover earlier ones, so this order is the stacking: neck under clothes, ears under
  // face, beard on the face, mouth on the beard, and glasses last.
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200">' +
    back +
    path(shade, 'M86 104h28v34q-14 16-28 0z') +
    clothes[wears](colours) +
    cloth +
    ears +
    path(face, 'M74 76c0-26 10-38 26-38s26 12 26 38c0 28-12 46-26 46S74 104 74 76z') +
    (beard
      ? path(beard, 'M74 82c4 12 10 16 16 14 6-3 14-3 20 0 6 2 12-2 16-14 1 28-10 44-26 44S73 110 74 82z')
      : '') +
    (style ? above[style](hair) : '') +
    front +
    stroke(brows, 3, 'M83 73q6-4 11-1M106 72q5-3 11 1') +
    dot(ink, 89, 82, 2.7) +
    dot(ink, 111, 82, 2.7) +
    stroke(shade, 2.6, 'M101 84v11h-4') +
    stroke(skin === 'dark' ? '#c98d78' : '#96503f', 2.8, 'M92 105q8 5 16 0') +
    (glasses
      ? `<g fill="none" stroke="${ink}" stroke-width="2.6"><rect x="79" y="75" width="18" height="14" rx="5"/><rect x="103" y="75" width="18" height="14" rx="5"/><path d="M97 80q3-2 6 0"/></g>`
      : '') +
    '</svg>\n'
  );
}

/**
 * One palette serves several outfits: a suit reads cloth, lapel and tie, a blouse cloth and lapel,
 * an abaya with hijab cloth, veil and fold.
 */
const sea = { cloth: '#0b3c49', lapel: '#28535f', tie: '#17697a', veil: '#17697a', fold: '#125663' };
/**
 * A palette, not the single hex text that has this name in illustrations.mjs. Its veil is the
 * cloth of sea, and the other way round.
 */
const teal = { cloth: '#17697a', lapel: '#3a808e', tie: '#e8a33d', veil: '#0b3c49', fold: '#08303a' };
const slate = { cloth: '#34505a', lapel: '#506a73', tie: '#e8a33d', veil: '#7fa3ab', fold: '#6b9099' };
const plum = { cloth: '#3a2e5c', lapel: '#544877', tie: '#d98f4e', veil: '#5b4794', fold: '#4a397c' };
const lilac = { cloth: '#5b4794', lapel: '#7463a6', tie: '#3a2e5c', veil: '#8d7fb5', fold: '#7b6ca6' };

/**
 * Matched by position: a colour added in the middle shifts the names after it.
 */
const [black, brown, chestnut, grey, white, fair] = [
  '#241d1b',
  '#3d2a22',
  '#8a5a35',
  '#737373',
  '#b4bcbf',
  '#c9a063',
];
/**
 * Passes neither hair nor style, so no hair is painted and the brows take the beard's colour.
 */
const emirati = (beard, skin = 'warm') => ({ skin, cover: 'ghutra', beard, wears: 'kandura' });
/**
 * The colours come last and win over the defaults. In the same way, { ...slate, cloth: '#17697a' }
 * in a call keeps slate's veil and fold but changes the abaya.
 */
const covered = (colours, skin = 'warm') => ({ skin, cover: 'hijab', wears: 'abaya', ...colours });
/**
 * Extras such as glasses and a beard come last, so they can also override what stands before them.
 */
const suited = (skin, style, hair, colours, more = {}) => ({
  skin,
  style,
  hair,
  wears: 'suit',
  ...colours,
  ...more,
});
/**
 * Works like suited, but the blouse ignores the palette's tie.
 */
const dressed = (skin, style, hair, colours, more = {}) => ({
  skin,
  style,
  hair,
  wears: 'blouse',
  ...colours,
  ...more,
});

/** People by company and by the file of their portrait */
export const people = {
  showcase: {
    'portraits/khalifa-al-durami': emirati(grey),
    'portraits/mariam-al-tamiri': covered({ ...teal, cloth: '#0b3c49', veil: '#17697a', fold: '#125663' }),
    'portraits/henrik-vasselund': suited('light', 'short', white, slate, { glasses: true }),
    'portraits/leila-sayran': dressed('warm', 'bob', brown, teal),
    'portraits/abdulrahman-al-murjan': emirati(black, 'tan'),
    'portraits/samuel-adeyoka': suited('dark', 'bald', black, sea, { beard: black }),
    'portraits/elena-marchetto': dressed('light', 'bun', chestnut, slate, { glasses: true }),
    'portraits/yousef-al-rahbani': emirati(brown),
    'portraits/samir-haddane': suited('warm', 'side', black, sea),
    'portraits/ingrid-solvanger': dressed('light', 'long', fair, teal),
    'portraits/hessa-al-sawafi': covered({ ...sea, cloth: '#34505a', veil: '#0b3c49', fold: '#08303a' }),
    'portraits/ravi-menakar': suited('tan', 'short', black, slate, { glasses: true, beard: black }),
    'portraits/omar-al-jazmi': emirati(black, 'warm'),
    'portraits/nadia-benhalim': dressed('warm', 'long', brown, sea),
    'portraits/tomas-herreiro': suited('light', 'side', chestnut, teal, { beard: chestnut }),
    'portraits/amal-al-qasimiri': covered({ ...slate, cloth: '#17697a' }, 'light'),
    'portraits/grace-okonda': dressed('dark', 'bun', black, teal),
    'portraits/faisal-al-humaydan': emirati(white, 'tan'),
    'portraits/li-wenqiu': dressed('light', 'bob', black, slate),
    'portraits/karim-al-tazari': suited('tan', 'bald', grey, teal, { beard: grey, glasses: true }),
    'portraits/sofia-lindqvara': dressed('light', 'bob', fair, sea, { glasses: true }),
    'portraits/hamad-al-zaytouni': emirati(black, 'light'),
    'portraits/maren-tolvik': dressed('light', 'long', chestnut, slate),
    'portraits/arjun-devakar': suited('tan', 'side', black, teal, { glasses: true }),
  },
  'ae-kvt': {
    'contact/img/BOD/saeed-al-kuwayri': emirati(white),
    'contact/img/BOD/layla-al-marzam': covered(plum),
    'contact/img/BOD/hamdan-al-zurafi': emirati(black, 'tan'),
    'contact/img/BOD/peter-van-raalden': suited('light', 'short', white, plum),
    'contact/img/BOD/rashid-al-noumasi': emirati(brown),
    'contact/img/EXM/tariq-mansoubi': suited('warm', 'side', black, plum, { beard: black }),
    'contact/img/EXM/anita-deshrao': dressed('tan', 'long', black, lilac),
    'contact/img/EXM/majid-al-ghurayb': emirati(black),
    'contact/img/EXM/claire-fontanel': dressed('light', 'bob', chestnut, plum, { glasses: true }),
  },
};
