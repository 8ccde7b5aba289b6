// The marks, logos and app icons of the demo companies
import { lengthOf, write } from './lettering.mjs';

const svg = (width, height, content) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${content}</svg>\n`;
const at = (x, y, scale, content) => `<g transform="translate(${x} ${y}) scale(${scale})">${content}</g>`;

/** Three vanes that turn around the sun */
const vanes = (vane, sun) =>
  [0, 120, 240]
    .map(
      (turn) =>
        `<path transform="rotate(${turn})" fill="${vane}" d="M-15 -38C-24 -86 2 -124 36 -140C54 -96 44 -56 19 -36A41 41 0 0 0 -15 -38Z"/>`,
    )
    .join('') + `<circle r="28" fill="${sun}"/>`;

/** A K of three beams */
const beams = (beam, foot) =>
  `<path fill="${beam}" d="M-114 -110H-66V110H-114ZM-46 -14 50 -110H114L-46 50Z"/><path fill="${foot}" d="M-8 34 28 -2 114 110H54Z"/>`;

/** A kestrel that hovers before the sun */
const kestrel = (wing, sun) =>
  `<circle cx="52" cy="-58" r="40" fill="${sun}"/><path fill="${wing}" d="M-114 -70C-40 -84 6 -50 22 -4C44 -22 78 -30 114 -22C70 -6 46 30 30 110C10 66 -8 44 -38 34C-62 26 -74 12 -76 -12C-78 -38 -92 -58 -114 -70Z"/>`;

/** The two gates of a lock, and the water between them */
const gates = (gate, water) =>
  `<path fill="${gate}" d="M-114 -110H-70L-8 -24V34L-114 -62ZM114 -110H70L8 -24V34L114 -62Z"/><path fill="${water}" d="M-114 50H114V74H-114ZM-114 90H114V110H-114Z"/>`;

/** The mark, and beside it the name: each word in a colour of its own */
function logo(mark, markWidth, words) {
  let x = markWidth + 38;
  let name = '';
  for (const [word, colour] of words) {
    name += write(word, x, 174, colour);
    x += lengthOf(word);
  }
  return svg(x, 248, mark + name);
}
const noorvaneLogo = (first, second, sun) =>
  logo(at(142, 142, 1, vanes(first, sun)), 248, [
    ['Noorvane ', first],
    ['Energy', second],
  ]);
const kvtLogo = (colour, foot) => logo(at(116, 124, 1, beams(colour, foot)), 232, [['KVT Holding', colour]]);

const kestrowLogo = (colour, sun) => logo(at(116, 124, 1, kestrel(colour, sun)), 232, [['Kestrow', colour]]);
const zuduzLogo = (colour, last) =>
  svg(lengthOf('ZUDUZ'), 248, write('ZUDU', 0, 174, colour) + write('Z', lengthOf('ZUDU'), 174, last));
const tqvLogo = (colour, water) => logo(at(116, 124, 1, gates(colour, water)), 232, [['TQV', colour]]);

/** An app icon: the mark on a full square, since app stores and phones round the corners themselves */
const icon = (ground, mark) => svg(512, 512, `<rect width="512" height="512" fill="${ground}"/>${mark}`);

export const noorvane = {
  logo: noorvaneLogo('#0b3c49', '#17697a', '#e8a33d'),
  logoWhite: noorvaneLogo('#fff', '#fff', '#e8a33d'),
  icon: icon('#0b3c49', at(279, 279, 1.3, vanes('#fff', '#e8a33d'))),
};
export const kvt = {
  logo: kvtLogo('#3a2e5c', '#d98f4e'),
  logoWhite: kvtLogo('#fff', '#d98f4e'),
  icon: icon('#3a2e5c', at(256, 256, 1.25, beams('#fff', '#d98f4e'))),
};
export const kestrow = {
  logo: kestrowLogo('#00577d', '#fdaf17'),
  logoWhite: kestrowLogo('#fff', '#fdaf17'),
  icon: icon('#00577d', at(256, 256, 1.4, kestrel('#fff', '#fdaf17'))),
};
export const tqv = {
  logo: tqvLogo('#1f4e3d', '#3f9c8f'),
  logoWhite: tqvLogo('#fff', '#8fd3c8'),
  icon: icon('#1f4e3d', at(256, 256, 1.4, gates('#fff', '#8fd3c8'))),
};
export const zuduz = {
  logo: zuduzLogo('#22447c', '#c98a3a'),
  logoWhite: zuduzLogo('#fff', '#f0b065'),
  icon: icon('#22447c', at(176, 346, 1.6, write('Z', 0, 0, '#fff'))),
};
