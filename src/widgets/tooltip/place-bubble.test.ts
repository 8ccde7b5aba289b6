import { placeBubble } from './place-bubble';

const container = { left: 10, top: 100, width: 300, height: 400 };
const bubble = { width: 120, height: 30 };
const cell = (left: number, top: number) => ({ left, top, width: 60, height: 20 });
const ticker = (left: number) => ({ left, top: 0, width: 40, height: 20 });

it.each([
  ['above a ticker with room over it', cell(20, 300), false, { left: 20, top: 263, isBelow: false }],
  ['below a ticker in the first row', cell(20, 110), false, { left: 20, top: 137, isBelow: true }],
  ['not beyond the right edge', cell(240, 300), false, { left: 190, top: 263, isBelow: false }],
  ['to the left of an Arabic ticker', cell(240, 300), true, { left: 180, top: 263, isBelow: false }],
  ['not beyond the left edge', cell(20, 300), true, { left: 10, top: 263, isBelow: false }],
])('puts the name %s, its arrow at the ticker', (_, block, isRtl, expected) => {
  const place = placeBubble(block, ticker(block.left), container, bubble, isRtl);
  expect(place).toEqual({ ...expected, arrow: block.left + 20 - expected.left });
});
