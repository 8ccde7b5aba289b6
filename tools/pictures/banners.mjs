// Flat landscapes: the banners of two homes, and an evening in the desert for the side menu
const svg = (width, height, content, defs = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice"><defs>${defs}</defs>${content}</svg>`;

const gradient = (id, ...colours) =>
  `<linearGradient id="${id}" x2="0" y2="1">${colours
    .map((colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`)
    .join('')}</linearGradient>`;

/** A sun, or a moon, with rings of light around it */
const light = (x, y, size, colour, rings) =>
  rings.map((ring) => `<circle cx="${x}" cy="${y}" r="${ring}" fill="${colour}" opacity=".1"/>`).join('') +
  `<circle cx="${x}" cy="${y}" r="${size}" fill="${colour}"/>`;

/** Sea at sunset with a lighthouse. The main objects lie in the middle: wide screens crop top and bottom. */
export const lighthouse = svg(
  1170,
  810,
  `<path fill="url(#sky)" d="M0 0h1170v810H0z"/>${light(336, 458, 75, '#fdaf17', [140, 215, 325, 450])}` +
    '<path fill="url(#beam)" d="M940 340 380 247v140z"/>' +
    '<path fill="#0a7f95" d="M0 445q130-45 290 12v30H0z"/>' +
    '<path fill="#09b9ae" d="M0 468q300-20 560 0t610-20v362H0z"/>' +
    '<path fill="#00465f" d="M690 625q110-130 200-140 150-30 280-48v260H690z"/>' +
    '<path fill="#fff" d="m920 480 12-112h46l12 112z"/><path fill="#f26a42" d="m929 396h52l3 30h-58zm-6 58h64l3 26h-70z"/>' +
    '<path fill="#003a50" d="M918 356h74v14h-74zm10-32h54v32h-54zm27-22 30 22h-60z"/><path fill="#fde9b0" d="M942 333h26v20h-26z"/>' +
    '<path fill="#fff" d="M583 488V400q-30 44-36 88zm8 0v-96q44 44 50 96z"/><path fill="#003f5c" d="M535 498h118q-8 24-28 24h-62q-20 0-28-24z"/>' +
    '<path fill="#008d90" d="M0 551q300-40 600-6t570 6v265H0z"/><path fill="#006b73" d="M0 630q330-36 620-6t550 0v186H0z"/><path fill="#00577d" d="M0 720q330-34 600-8t570 0v98H0z"/>',
  gradient('sky', '#003f5c', '#006a96', '#25b4c4', '#8fd3c8') +
    '<linearGradient id="beam"><stop stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#fff" stop-opacity=".5"/></linearGradient>',
);

/** A harbour town below mountains at night, the town in the middle for the same reason */
export const harbour = svg(
  1170,
  660,
  `<path fill="url(#sky)" d="M0 0h1170v660H0z"/>${light(978, 200, 48, '#fff3d6', [120, 190, 270])}` +
    '<g transform="translate(0 -110)"><path fill="#4c6494" d="m0 390 100-55 90 40 90-85 110 80 110-70 130 80 110-60 130 70 140-90 110 60 150-40v180H0z"/>' +
    '<path fill="#2e4a80" d="m0 430 130-50 90 40 110-70 130 80 190-50 150 60 180-70 190 60v90H0z"/>' +
    '<path fill="#14264c" d="M0 475h66v-20h40v18h80v-34h24v34h110v-14h70v20h140v-16h38v-46l12-20 12 20v46h90v16h130v-26h60v20h110v-18h70v20h148v50H0z"/>' +
    `<path fill="#ffd98a" d="${[55, 90, 170, 205, 300, 395, 460, 640, 700, 790, 870, 960, 1040, 1110]
      .map((x, index) => `M${x} ${484 + (index % 3) * 6}h7v7h-7z`)
      .join('')}"/>` +
    '<path fill="url(#sea)" d="M0 505h1170v265H0z"/>' +
    '<g transform="matrix(.65 0 0 .65 122 168)"><path fill="#fff" opacity=".92" d="M338 556V462q-36 44-44 94zm8 0V440q60 54 70 116z"/><path fill="#0d1422" d="M278 560h150q-8 28-30 28h-86q-24 0-34-28z"/></g></g>',
  gradient('sky', '#101d3f', '#1d3a78', '#5f80b5') + gradient('sea', '#34548c', '#1b2d55', '#0d1422'),
);

/** A lock in the evening: its gates stand half open, a barge waits behind them */
export const lock = svg(
  1170,
  810,
  `<path fill="url(#sky)" d="M0 0h1170v810H0z"/>${light(585, 396, 52, '#e0a458', [110, 180, 270])}` +
    '<path fill="#2a5c4b" d="M0 392q180-34 390-14t420-8 360 10v60H0z"/>' +
    '<path fill="#173b30" d="M120 400V300h10v100zm-40-98 45 8 45-8-38-22zm880 98v-66h44v66zm-8-66 30-24 30 24z"/>' +
    '<path fill="url(#canal)" d="M470 410h230l330 400H140z"/>' +
    '<path fill="#0b241c" d="M500 452h170l-14 34H514z"/><path fill="#e9f2ee" d="M530 452v-24h46v24z"/><path fill="#d7803f" d="M590 452v-12h62v12z"/>' +
    '<path fill="#173f31" d="M0 420h462L120 810H0zM1170 420H708l342 390h120z"/><path fill="#2c5f4e" d="M0 420h462l-16 18H0zm1170 0H708l16 18h446z"/>' +
    '<path fill="#0b241c" d="m352 500 180 62v150L232 640zM818 500l-180 62v150l300-72z"/>' +
    '<path stroke="#d7a45a" stroke-width="9" d="m352 496 180 62M818 496l-180 62"/>',
  gradient('sky', '#0d2a21', '#16402f', '#2b6350', '#8a7a4f') +
    gradient('canal', '#b08d55', '#2f6b58', '#0f2f25'),
);

/**
 * Crops a drawing to other proportions. `side` is the part that stays: "xMin", "xMid" or "xMax". `veil` is
 * the opacity of a dark layer, on which white text can be read.
 */
export const cropped = (drawing, side, width, height, veil = 0) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${drawing.replace(
    /^<svg (.*?)xMidYMid/,
    `<svg width="${width}" height="${height}" $1${side}YMid`,
  )}<path fill="#0b1322" opacity="${veil}" d="M0 0h${width}v${height}H0z"/></svg>`;

const sunset = {
  sky: ['#211742', '#3a2b66', '#7b4a78', '#c9785f', '#c9785f'],
  light: '#fbb26a',
  dunes: ['#6b3f66', '#54326a', '#c9734b', '#2b1b45', '#1a1030'],
};
const moonlight = {
  sky: ['#0c1030', '#16204f', '#2c3f7c', '#5a6fa8', '#5a6fa8'],
  light: '#c3c4d6',
  dunes: ['#3b4a83', '#27305f', '#7f8fc0', '#171d42', '#0d1129'],
};

/** Dunes after sunset or at night, in portrait or landscape format */
const desert = ({ sky, light: lamp, dunes }, width, height) => {
  const [x, y, unit] = [width * 0.68, height * 0.6, Math.min(width, height) / 750];
  const dune = (colour, ...heights) =>
    `<path fill="${colour}" d="M0 ${height * heights[0]}C${width * 0.3} ${height * heights[1]} ${width * 0.6} ${height * heights[2]} ${width} ${height * heights[3]}V${height}H0z"/>`;
  return svg(
    width,
    height,
    `<path fill="url(#sky)" d="M0 0h${width}v${height}H0z"/>${light(
      x,
      y,
      65 * unit,
      lamp,
      [135, 230, 345, 480].map((ring) => ring * unit),
    )}` +
      dune(dunes[0], 0.67, 0.63, 0.7, 0.65) +
      `<path fill="${dunes[1]}" d="M0 ${height * 0.72}Q${width * 0.45} ${height * 0.76} ${x} ${height * 0.617}L${x - 40 * unit} ${height}H0z"/>` +
      `<path fill="${dunes[2]}" d="M${x} ${height * 0.617}Q${width * 0.85} ${height * 0.67} ${width} ${height * 0.69}V${height}H${x - 150 * unit}Q${x - 10 * unit} ${height * 0.75} ${x} ${height * 0.617}z"/>` +
      dune(dunes[3], 0.78, 0.72, 0.9, 0.78) +
      dune(dunes[4], 0.87, 0.82, 0.9, 0.88),
    gradient('sky', ...sky),
  );
};

export const evening = (width, height) => desert(sunset, width, height);
export const night = (width, height) => desert(moonlight, width, height);
