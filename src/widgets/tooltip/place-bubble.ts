export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

const ARROW = 7;

/**
 * The position of a bubble, in the coordinates of the given boxes. It stands above the ticker, or below it if
 * there is no room above. It starts at the ticker's leading edge, and moves back if it would leave the
 * container.
 */
export function placeBubble(
  block: Box,
  ticker: Box,
  container: Box,
  bubble: Pick<Box, 'width' | 'height'>,
  isRtl: boolean,
): { left: number; top: number; isBelow: boolean; arrow: number } {
  const leading = isRtl ? block.left + block.width - bubble.width : block.left;
  const furthest = container.left + container.width - bubble.width;
  const left = Math.max(Math.min(leading, furthest), container.left);
  const isBelow = block.top - container.top < bubble.height + ARROW + 3;
  const top = isBelow ? block.top + block.height + ARROW : block.top - bubble.height - ARROW;
  return { left, top, isBelow, arrow: ticker.left + ticker.width / 2 - left };
}
