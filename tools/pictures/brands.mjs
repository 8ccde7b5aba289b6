// The marks, logos and app icons of the two demo companies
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

/** An app icon: the mark on a full square, since the shops and phones round the corners themselves */
const icon = (ground, mark) => svg(512, 512, `<rect width="512" height="512" fill="${ground}"/>${mark}`);

export const noorvane = {
  logo: noorvaneLogo('#0b3c49', '#17697a', '#e8a33d'),
  logoWhite: noorvaneLogo('#fff', '#fff', '#e8a33d'),
  icon: icon('#0b3c49', at(283, 283, 1.5, vanes('#fff', '#e8a33d'))),
};
export const kvt = {
  logo: kvtLogo('#3a2e5c', '#d98f4e'),
  logoWhite: kvtLogo('#fff', '#d98f4e'),
  icon: icon('#3a2e5c', at(256, 256, 1.25, beams('#fff', '#d98f4e'))),
};
