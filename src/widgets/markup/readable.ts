/** Pixels. Shorter lines have room for one word. */
const SHORTEST_LINE = 80;

/** Letters. Names of figures are shorter. */
const SHORTEST_SENTENCE = 40;

/** A text node, and a box for each of its lines */
interface Piece {
  readonly node: Text;
  readonly parent: Element;
  readonly boxes: DOMRect[];
}

interface Line {
  readonly node: Text;
  readonly box: DOMRect;
}

export const isSentence = ({ data }: Text): boolean => data.trim().length > SHORTEST_SENTENCE;

export const hasOwnWords = ({ childNodes }: Element): boolean =>
  [...childNodes].some((node) => node instanceof Text && node.data.trim());

/** Pages are white too */
export const hasBackground = ({ backgroundImage, backgroundColor }: CSSStyleDeclaration): boolean =>
  backgroundImage !== 'none' || !/^rgb\(255, 255, 255\)$|^rgba\(.* 0\)$/.test(backgroundColor);

/** Nearly white */
export const isLight = ({ color }: CSSStyleDeclaration): boolean => /^rgba?\((2[2-5]\d\b\D*){3}/.test(color);

/**
 * Words for screen readers, menus and notes that wait for a pointer. What an animation shows isn't hidden, nor is
 * a text on a page that is hidden itself.
 */
export function isHidden(part: Element, style: CSSStyleDeclaration, text: Element): boolean {
  const clip = style.getPropertyValue('clip');
  if (style.position === 'absolute' && /^rect\(([01]px[, ]*){4}\)$/.test(clip)) return true;
  if (style.animationName !== 'none') return false;
  return (
    style.opacity === '0' || (style.visibility !== getComputedStyle(text).visibility && hasOwnWords(part))
  );
}

/** The texts in `element` that have a place on the page */
export function* piecesOf(element: Element): Generator<Piece> {
  const range = document.createRange();
  const nodes = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  while (nodes.nextNode()) {
    const node = nodes.currentNode as Text;
    if (!node.data.trim()) continue;
    range.selectNodeContents(node);
    const boxes = [...range.getClientRects()].filter(({ width }) => width > 1);
    const parent = node.parentElement!;
    // Drawings stay as they are in one column, and a closed section has boxes too
    const around = boxes.length > 0 && parent.closest('svg, summary, details:not([open])');
    if (boxes.length > 0 && (!around || around.localName === 'summary')) yield { node, parent, boxes };
  }
}

/** Whether every word in `text` can be read. `space` is where its words may stand, without it `text` itself. */
export function isReadable(text: Element, space?: DOMRect): boolean {
  const areas = new Map<Element, DOMRect>(space && [[text, space]]);
  if ([...text.querySelectorAll('img')].some((picture) => isLost(picture, text, areas))) return false;
  const lines: Line[] = [];
  for (const piece of piecesOf(text)) {
    const { node, parent, boxes } = piece;
    const area = areaOf(parent, text, areas);
    // Authors hide texts for screen readers in boxes of one pixel, or far outside
    if (area.width < 20 || Math.abs(boxes[0]!.x - area.x) > area.width + 2000) continue;
    if (!boxes.every((box) => contains(area, box))) return false;
    // Tables scroll instead
    if (isBroken(piece) && !parent.closest('table')) return false;
    // First letters of a text, and marks of footnotes, may reach into other lines
    if (node.data.trim().length > 3) lines.push(...boxes.map((box) => ({ node, box })));
  }
  return !overlap(lines);
}

/** Whether an indent leaves no room for a picture, or most of it is out of reach */
function isLost(picture: HTMLImageElement, text: Element, areas: Map<Element, DOMRect>): boolean {
  const [box] = picture.getClientRects();
  const parent = picture.parentElement!;
  // Tables scroll instead
  if (!box || parent.closest('table')) return false;
  const { marginLeft, marginRight, paddingLeft, paddingRight } = getComputedStyle(parent);
  const indents = [marginLeft, marginRight, paddingLeft, paddingRight].map(parseFloat);
  if (box.width < SHORTEST_LINE && indents.some((indent) => indent > 2 * SHORTEST_LINE)) return true;
  const area = areaOf(parent, text, areas);
  const seen = Math.min(box.right, area.right) - Math.max(box.left, area.left);
  return area.width >= 20 && seen < box.width / 2;
}

/** Where texts in `element` can be seen, perhaps after scrolling */
function areaOf(element: Element, text: Element, areas: Map<Element, DOMRect>): DOMRect {
  const known = areas.get(element);
  if (known) return known;
  const around = element === text ? undefined : areaOf(element.parentElement!, text, areas);
  const style = getComputedStyle(element);
  const { overflowX, overflowY, direction } = style;
  let area = around ?? new DOMRect();
  if (isHidden(element, style, text)) area = new DOMRect();
  // Light words can't be read outside of their background
  else if (!around || overflowX !== 'visible' || (isLight(style) && hasBackground(style))) {
    const own = element.getBoundingClientRect();
    // A frame that is out of reach itself can't be scrolled
    if (!around || contains(around, own)) {
      // Spaces at the end of a line may stand out
      const width = (around && /auto|scroll/.test(overflowX) ? element.scrollWidth : own.width) + 10;
      own.x -= element.scrollLeft;
      own.y -= element.scrollTop;
      if (direction === 'rtl') own.x = own.right - width;
      own.width = width;
      if (/auto|scroll/.test(overflowY)) own.height = element.scrollHeight;
      area = own;
    }
  }
  // Its line would cross the words that run out of a frame
  else if (style.borderBottomStyle === 'solid') {
    const { bottom } = element.getBoundingClientRect();
    if (bottom < area.bottom) area = new DOMRect(area.x, area.y, area.width, bottom - area.y);
  }
  areas.set(element, area);
  return area;
}

function contains(area: DOMRect, { left, right, top, bottom, height }: DOMRect): boolean {
  // The space above and below letters
  const space = (height + 4) / 5;
  const isBeside = left < area.left - 2 || right > area.right + 2;
  return !isBeside && top + space >= area.top && bottom - space <= area.bottom;
}

/** Whether a number is broken, or lines have room for one word */
export function isBroken({ node, parent, boxes }: Piece): boolean {
  const widths = new Map<number, number>();
  for (const { top, width } of boxes) widths.set(top, (widths.get(top) ?? 0) + width);
  if (widths.size > 1 && /^[^\p{L}\d]*\d[\d.,]*[^\p{L}\d]*$/u.test(node.data)) return true;
  const shortLines = [...widths.values()].filter((width) => width < SHORTEST_LINE);
  // Authors may end lines themselves
  const hasOwnLines = () =>
    node.data.trim().includes('\n') && /^pre/.test(getComputedStyle(parent).whiteSpace);
  return shortLines.length > 3 && !hasOwnLines();
}

function overlap(lines: Line[]): boolean {
  lines.sort((first, second) => first.box.top - second.box.top);
  return lines.some(({ node, box }, at) => {
    for (let next = at + 1; next < lines.length && lines[next]!.box.top < box.bottom; next++)
      if (lines[next]!.node !== node && covers(box, lines[next]!.box)) return true;
    return false;
  });
}

function covers(first: DOMRect, second: DOMRect): boolean {
  const width = Math.min(first.right, second.right) - Math.max(first.left, second.left);
  const height = Math.min(first.bottom, second.bottom) - Math.max(first.top, second.top);
  return width > 2 && height > 0.45 * Math.min(first.height, second.height);
}
