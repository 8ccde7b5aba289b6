// The pictures of the first-run walkthrough and of the update notice: the app itself, drawn without words
import { iconAt } from './icons.mjs';

/**
 * The hex text of deep, teal and mist doubles as a search key: inGrey finds it in the finished SVG
 * and puts greys in its place. Shapes that should follow the tone must use these constants; sun,
 * gain and loss keep their colours.
 */
const deep = '#0b3c49';
const teal = '#17697a';
const sun = '#e8a33d';
const paper = '#f4f7f8';
const mist = '#dfeaec';
const grey = '#b4c4c9';
const gain = '#1b7f4b';
const loss = '#c0392b';

const box = (x, y, width, height, radius, colour, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${colour}" ${more}/>`;
/** A bar in place of a line of text */
const words = (x, y, width, height = 14, colour = grey) => box(x, y, width, height, height / 2, colour);
/**
 * Points at the filter by its id, which picture defines, so a raised shape has to end up inside a
 * picture.
 */
const raised = 'filter="url(#shadow)"';
const card = (x, y, width, height, radius = 28) => box(x, y, width, height, radius, '#fff', raised);
const dot = (x, y, radius, colour) => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;
const ring = (x, y, colour) => dot(x, y, 13, '#fff') + dot(x, y, 9, colour);

/** The points of a price line in a frame; values go from 0 to 1 */
const points = (values, x, y, width, height) =>
  values.map((value, index) => [
    Math.round(x + (index * width) / (values.length - 1)),
    Math.round(y + height * (1 - value)),
  ]);
/**
 * Each point is an [x, y] pair, and joining turns a pair into "x,y": the price in intro starts as
 * "284,470 314,457", the form a polyline expects.
 */
const line = (course, colour, thickness = 7) =>
  `<polyline points="${course.join(' ')}" fill="none" stroke="${colour}" stroke-width="${thickness}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** A change of price: an arrow and a bar in place of the figure, on a soft background */
function change(x, y, rises) {
  const [colour, ground] = rises ? [gain, '#dcefe4'] : [loss, '#f8e2df'];
  const mark = rises ? `M${x + 16} ${y + 26}h20l-10-15z` : `M${x + 16} ${y + 13}h20l-10 15z`;
  return (
    box(x, y, 96, 40, 20, ground) +
    `<path d="${mark}" fill="${colour}"/>` +
    words(x + 44, y + 15, 36, 10, colour)
  );
}

/** A phone with the app's header; the screen is 372 wide and begins at 264, 84 */
const phone = (content) =>
  box(250, 70, 400, 780, 62, deep, raised) +
  box(264, 84, 372, 752, 50, paper) +
  `<path d="M264 200V134a50 50 0 0 1 50-50h272a50 50 0 0 1 50 50v66z" fill="${teal}"/>` +
  box(405, 100, 90, 14, 7, deep) +
  iconAt('velt-menu', 306, 162, 34, '#fff') +
  iconAt('velt-share', 594, 162, 34, '#fff') +
  words(390, 156, 120, 14, '#fff') +
  content;

/**
 * The filter area is enlarged so that shadows are not cut off. Below a card 76 high, the blur of
 * 11 spreads about 33 and the offset adds 8, some 41 in all; the area leaves 70% of the height
 * there, or 53. inGrey relies on the filter standing before the content.
 */
const picture = (width, height, content) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
  <filter id="shadow" x="-50%" y="-50%" width="200%" height="220%">
    <feDropShadow dx="0" dy="8" stdDeviation="11" flood-color="${deep}" flood-opacity=".16"/>
  </filter>${content}</svg>`;
const scene = (content) => picture(900, 900, dot(450, 460, 400, mist) + content);

function intro() {
  const price = points([0.2, 0.3, 0.24, 0.42, 0.36, 0.52, 0.47, 0.68, 0.6, 0.78, 0.9], 284, 366, 296, 130);
  const [last] = price.slice(-1);
  const tiles = ['velt-document', 'velt-calendar', 'velt-indices', 'velt-watchlist'].map((name, index) => {
    const x = 284 + (index % 2) * 172;
    const y = 572 + Math.floor(index / 2) * 124;
    return card(x, y, 160, 112, 24) + iconAt(name, x + 80, y + 42, 44, teal) + words(x + 45, y + 80, 70, 10);
  });
  // The area under the price reuses the line's points, drops to the card's bottom edge at 552 (222
  // + 330) and rounds the lower left corner by 28 like the card, so that the fill stays within it.
  return scene(
    phone(
      card(284, 222, 332, 330) +
        words(308, 250, 120) +
        box(308, 282, 136, 32, 9, deep) +
        change(496, 279, true) +
        `<path d="M${price.join('L')}V552H312a28 28 0 0 1-28-28z" fill="${mist}"/>` +
        line(price, teal) +
        ring(...last, sun) +
        tiles.join(''),
    ),
  );
}

function watchlist() {
  const courses = [
    [0.3, 0.5, 0.4, 0.7, 0.6, 0.9],
    [0.8, 0.6, 0.7, 0.4, 0.5, 0.2],
    [0.1, 0.3, 0.5, 0.4, 0.8, 0.9],
    [0.4, 0.3, 0.6, 0.5, 0.7, 0.8],
    [0.7, 0.8, 0.5, 0.6, 0.3, 0.3],
  ];
  const emblems = [teal, '#7d95a0', sun, '#5b8f7b', '#a9705a'];
  const row = (index, x, y, width) => {
    const rises = courses[index].at(-1) > courses[index][0];
    // The small chart needs the wide row: it spans x + 220 to x + 330, while in a row of 332 the
    // change already begins at x + 216.
    return (
      dot(x + 48, y + 50, 26, emblems[index]) +
      `<path transform="rotate(${index * 45} ${x + 48} ${y + 50})" d="M${x + 36} ${y + 50}a12 12 0 0 1 24 0z" fill="#fff"/>` +
      words(x + 90, y + 32, 84, 13, deep) +
      words(x + 90, y + 57, 56, 10) +
      (width > 400 ? line(points(courses[index], x + 220, y + 30, 110, 40), rises ? gain : loss, 5) : '') +
      change(x + width - 116, y + 30, rises)
    );
  };
  // Course 2 is left out because the lifted row shows it. So index picks the data, and place the
  // position.
  const rows = [0, 1, 3, 4].map((index, place) => {
    // The jump from 338 to 594 leaves room for the lifted box, 452 to 580, with 14 units free
    // above and below.
    const y = [222, 338, 594, 710][place];
    return card(284, y, 332, 100, 24) + row(index, 284, y, 332);
  });
  // The lifted box comes after the rows and overhangs the phone by 100 on either side. The replace
  // gives the icon a fill; it changes the first fill="none" in the markup, and nothing if that
  // exact text is absent.
  return scene(
    phone(rows.join('') + box(150, 452, 600, 128, 32, '#fff', raised) + row(2, 170, 466, 500)) +
      iconAt('velt-watchlist', 706, 516, 48, sun).replace('fill="none"', `fill="${sun}"`),
  );
}

function indices() {
  const frame = [150, 300, 600, 330];
  // The three lines have ten values each and start at 0.22, so they begin at one point, and index
  // 6 falls at x = 150 + 6 * 600 / 9 = 550.
  const first = points([0.22, 0.3, 0.26, 0.44, 0.4, 0.58, 0.66, 0.62, 0.8, 0.92], ...frame);
  const second = points([0.22, 0.18, 0.3, 0.28, 0.42, 0.38, 0.46, 0.56, 0.52, 0.62], ...frame);
  const third = points([0.22, 0.26, 0.16, 0.2, 0.12, 0.22, 0.18, 0.28, 0.24, 0.32], ...frame);
  const grid = [300, 382, 465, 547, 630].map((y) => `M150 ${y}H750`).join('');
  const legend = [
    [teal, 150],
    [sun, 356],
    ['#7d95a0', 562],
  ].map(
    ([colour, x]) =>
      box(x, 690, 188, 56, 28, paper) + dot(x + 32, 718, 10, colour) + words(x + 54, 712, 100, 12),
  );
  // The dashed line stands at 550, under the rings at index 6; another number of values would move
  // the rings away from it. Lines are painted from third to first, so the thicker teal one lies on
  // top.
  return scene(
    box(70, 150, 760, 640, 56, deep, raised) +
      box(84, 164, 732, 612, 44, '#fff') +
      words(150, 212, 190, 22, deep) +
      words(150, 250, 110, 12) +
      change(654, 214, true) +
      `<path d="${grid}" stroke="${mist}" stroke-width="3"/>` +
      `<path d="M550 290V640" stroke="${grey}" stroke-width="3" stroke-dasharray="3 9" stroke-linecap="round"/>` +
      line(third, '#7d95a0') +
      line(second, sun) +
      line(first, teal, 9) +
      ring(...first[6], teal) +
      ring(...second[6], sun) +
      ring(...third[6], '#7d95a0') +
      legend.join(''),
  );
}

/** A phone that receives something new */
function update() {
  const price = points([0, 0.4, 0.25, 0.7, 0.55, 1], 208, 122, 64, 40);
  const sparks = [
    [84, 96, 7, sun],
    [112, 262, 5, teal],
    [398, 84, 5, teal],
  ];
  // dot takes no extra attributes, so the round badge gets its shadow from a group around it. The
  // last replace thickens the icon's strokes and depends on the exact text stroke-width="32".
  return picture(
    480,
    360,
    dot(240, 182, 166, mist) +
      sparks.map((spark) => dot(...spark)).join('') +
      box(156, 26, 168, 308, 34, deep, raised) +
      box(165, 35, 150, 290, 26, '#fff') +
      box(219, 44, 42, 7, 3.5, deep) +
      box(190, 92, 100, 100, 26, teal) +
      line(price, '#fff', 8) +
      dot(...price.at(-1), 9, sun) +
      words(190, 222, 100, 12, mist) +
      words(190, 222, 72, 12, teal) +
      words(208, 250, 64, 8) +
      `<g ${raised}>${dot(322, 262, 42, sun)}</g>` +
      iconAt('velt-download', 322, 260, 44, '#fff').replace('stroke-width="32"', 'stroke-width="44"'),
  );
}

/** One account for several applications */
function sync() {
  const apps = [
    [110, 96, deep, 'velt-indices'],
    [110, 264, sun, 'velt-document'],
    [490, 96, '#5b8f7b', 'velt-calendar'],
    [490, 264, teal, 'velt-watchlist'],
  ];
  // Both control points lie halfway across, one at the height of each end, so a thread leaves and
  // arrives level: the first is M300 180C205 180 205 96 110 96.
  const threads = apps
    .map(([x, y]) => `M300 180C${(x + 300) / 2} 180 ${(x + 300) / 2} ${y} ${x} ${y}`)
    .join('');
  // The threads come before the tiles and the card, which hide their ends. Dashes of 1 with round
  // caps 5 wide look like a row of dots.
  return picture(
    600,
    360,
    dot(300, 180, 168, mist) +
      `<path d="${threads}" fill="none" stroke="${grey}" stroke-width="5" stroke-dasharray="1 14" stroke-linecap="round"/>` +
      apps
        .map(
          ([x, y, colour, name]) =>
            box(x - 46, y - 46, 92, 92, 24, colour, raised) + iconAt(name, x, y, 50, '#fff'),
        )
        .join('') +
      card(216, 96, 168, 168, 40) +
      iconAt('velt-person', 300, 164, 84, teal) +
      words(254, 226, 92, 12),
  );
}

/** A message that has just arrived */
function notification() {
  return picture(
    480,
    360,
    dot(240, 182, 166, mist) +
      box(156, 40, 168, 308, 34, deep, raised) +
      box(165, 49, 150, 290, 26, '#fff') +
      box(219, 58, 42, 7, 3.5, deep) +
      [184, 226, 268].map((y) => words(186, y, 108, 10, mist) + words(186, y + 18, 70, 10, mist)).join('') +
      card(96, 92, 288, 76, 22) +
      box(112, 106, 48, 48, 13, teal) +
      iconAt('bell', 136, 130, 30, '#fff') +
      words(176, 114, 150, 12, deep) +
      words(176, 136, 104, 10) +
      dot(372, 98, 14, sun),
  );
}

const bell = picture(
  106,
  106,
  dot(53, 53, 53, mist) + iconAt('bell', 53, 54, 58, teal) + dot(72, 34, 9, sun),
);

/** For `stencil`: the drawing on white, with a given grey in place of the company's colour and its shades */
const inGrey = (drawing) => (tone) => {
  const grey = (value) => `rgb(${Array(3).fill(Math.round(value)).join(' ')})`;
  // With tone 100, teal becomes 100, deep 50 and mist 13 + 221.85, rounded to 235. The white sheet
  // goes in right after the filter, beneath the whole drawing; in smaller pictures the part beyond
  // the view box is cut off.
  return drawing
    .replace('</filter>', '</filter><path fill="#fff" d="M0 0h900v900H0z"/>')
    .replaceAll(teal, grey(tone))
    .replaceAll(deep, grey(tone * 0.5))
    .replaceAll(mist, grey(tone * 0.13 + 255 * 0.87));
};

/**
 * The drawings are built once, when the module loads. sync and notification are then functions
 * that take a tone, while bell is a plain SVG string in fixed colours.
 */
export const prompts = { sync: inGrey(sync()), notification: inGrey(notification()), bell };
export const welcome = {
  intro: inGrey(intro()),
  watchlist: inGrey(watchlist()),
  indices: inGrey(indices()),
};
export const updateNotice = inGrey(update());
