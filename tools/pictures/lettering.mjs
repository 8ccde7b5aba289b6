// A geometric alphabet of our own, so that a logo needs no font. Base line at 0, small letters 88 high.

// Per letter: width between the centres of its outer strokes, space before and after, strokes, filled shapes
const letters = {
  ' ': [0, 20, 20],
  D: [88, 18, 13, 'M0 0V-116H30A58 58 0 0 1 30 0Z'],
  E: [60, 18, 10, 'M66 0H0V-116H66M0 -60H60'],
  H: [82, 18, 18, 'M0 8V-124M82 8V-124M0 -60H82'],
  K: [72, 18, 11, 'M0 8V-124', 'M4 -58 62 -124H84L32 -65 88 8H67L20 -53 4 -35Z'],
  N: [82, 18, 18, 'M0 8V-124M82 8V-124', 'M-8 -124H10L90 -8V8H72L-8 -108Z'],
  Q: [116, 13, 13, 'M116 -58A58 58 0 1 0 116 -57.9ZM76 -28 114 10'],
  T: [80, 12, 8, 'M-4 -116H84M40 -116V8'],
  U: [82, 18, 18, 'M0 -124V-41A41 41 0 0 0 82 -41V-124'],
  V: [92, 11, 12, '', 'M-8 -124H10L46 -18 82 -124H100L55 8H37Z'],
  Z: [80, 12, 12, 'M-2 -116H80L0 0H84'],
  a: [80, 13, 18, 'M80 -40A40 40 0 1 0 80 -39.9ZM80 -88V8'],
  d: [80, 13, 18, 'M80 -40A40 40 0 1 0 80 -39.9ZM80 -124V8'],
  e: [80, 13, 11, 'M1 -42H79A40 40 0 1 0 69 -12'],
  g: [80, 13, 18, 'M80 -40A40 40 0 1 0 80 -39.9ZM80 -88V0A40 40 0 0 1 7 22'],
  i: [0, 18, 18, 'M0 8V-88M0 -122V-104'],
  l: [0, 18, 18, 'M0 8V-124'],
  n: [70, 18, 17, 'M0 8V-88M0 -45A35 35 0 0 1 70 -45V8'],
  o: [80, 13, 13, 'M80 -40A40 40 0 1 0 80 -39.9Z'],
  r: [38, 18, 9, 'M0 8V-88M0 -42A38 38 0 0 1 40 -79'],
  s: [
    62,
    13,
    11,
    'M59 -69C51 -77 42 -80 32 -80C16 -80 5 -72 5 -59C5 -30 62 -50 62 -21C62 -7 50 0 32 0C20 0 9 -3 1 -12',
  ],
  t: [46, 9, 9, 'M16 -112V-26A26 26 0 0 0 42 0H50M-6 -80H48'],
  v: [72, 9, 6, '', 'M-8 -88H10L36 -16 62 -88H80L45 8H27Z'],
  w: [112, 9, 6, '', 'M-8 -88H10L30 -18 48 -88H64L82 -18 102 -88H120L91 8H73L56 -58 39 8H21Z'],
  y: [72, 9, 6, '', 'M-8 -88H10L37 -18 62 -88H80L33 44H15L28 8Z'],
};

/** The width of a line of text */
export const lengthOf = (text) =>
  [...text].reduce((sum, letter) => sum + letters[letter].slice(0, 3).reduce((a, b) => a + b), 0);

/** A line of text that starts at x with its base line at y */
export function write(text, x, y, colour) {
  let strokes = '';
  let shapes = '';
  for (const [index, letter] of [...text].entries()) {
    const [, before, , stroke, shape] = letters[letter];
    const place = `<path transform="translate(${lengthOf(text.slice(0, index)) + before})"`;
    if (stroke) strokes += `${place} d="${stroke}"/>`;
    if (shape) shapes += `${place} d="${shape}"/>`;
  }
  return `<g transform="translate(${x} ${y})" fill="${colour}">${shapes}<g fill="none" stroke="${colour}" stroke-width="16">${strokes}</g></g>`;
}
