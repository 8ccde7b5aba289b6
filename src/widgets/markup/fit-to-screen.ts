/** Pixels. Shorter lines have room for one word. */
const SHORTEST_LINE = 80;

const WHITE = 'rgb(255, 255, 255)';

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

/**
 * Authors lay out their texts for paper and larger screens. `text` keeps its layout if every word of it can be
 * read here. If not, it is shown in one column, see `.one-column` in `_texts.scss`.
 */
export function fitToScreen(text: HTMLElement): void {
  if (text.clientWidth === 0) return;
  text.classList.remove('one-column');
  fitTables(text);
  if (isReadable(text)) return;
  markParts(text);
  text.classList.add('one-column');
  fitTables(text);
}

/**
 * Tables that are wider than the screen get as narrow as their words allow. Those that still have to scroll leave
 * room for sentences.
 */
function fitTables(text: HTMLElement): void {
  for (const part of text.querySelectorAll('.fitted, .app-sentence'))
    part.classList.remove('fitted', 'app-sentence');
  const isCut = ({ scrollWidth, clientWidth }: Element) => scrollWidth > clientWidth;
  const wide = [...text.querySelectorAll('.wide')].filter(isCut);
  for (const frame of wide) frame.classList.add('fitted');
  const sentences = wide.filter(isCut).flatMap((frame) => [...piecesOf(frame)].filter(isBroken));
  for (const { parent } of sentences) parent.closest('td, th')?.classList.add('app-sentence');
}

/** Marks what one column changes in a way of its own */
function markParts(text: HTMLElement): void {
  const painted = new Set<Element | null>();
  const marksOf = (part: Element) => {
    const style = getComputedStyle(part);
    const { display, position, float, whiteSpace } = style;
    const isOnPaint = painted.has(part.parentElement);
    const isPainted = hasBackground(style);
    if (isPainted || isOnPaint) painted.add(part);
    return {
      'app-beside':
        display !== 'none' &&
        (position === 'absolute' || float !== 'none' || /inline-block|table-cell/.test(display)),
      'app-box': display !== 'inline' && (isPainted || style.borderInlineStartStyle !== 'none'),
      // Of a chart: its length says something
      'app-bar': display === 'block' && isPainted && isOnPaint && part.clientHeight < 40,
      'app-unbroken': /^(nowrap|pre)$/.test(whiteSpace),
      // What lay behind a white text no longer does
      'app-white': style.color === WHITE && !painted.has(part),
      // Words for screen readers
      'app-hidden': display !== 'inline' && style.overflowX !== 'visible' && part.clientWidth <= 1,
    };
  };
  // First reads all styles, then changes classes: in turns, the browser would calculate the styles again each time
  const marked = [...text.querySelectorAll('*')].map((part) => [part, marksOf(part)] as const);
  for (const [{ classList }, marks] of marked)
    for (const [mark, isSet] of Object.entries(marks))
      if (isSet !== classList.contains(mark)) classList.toggle(mark);
}

/** Pages are white too */
const hasBackground = ({ backgroundImage, backgroundColor }: CSSStyleDeclaration): boolean =>
  backgroundImage !== 'none' || !(backgroundColor === WHITE || /^rgba\(.* 0\)$/.test(backgroundColor));

/** The texts in `element` that have a place on the page */
function* piecesOf(element: Element): Generator<Piece> {
  const range = document.createRange();
  const nodes = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  while (nodes.nextNode()) {
    const node = nodes.currentNode as Text;
    if (!node.data.trim()) continue;
    range.selectNodeContents(node);
    const boxes = [...range.getClientRects()].filter(({ width }) => width > 1);
    const parent = node.parentElement!;
    // Drawings stay as they are in one column
    if (boxes.length > 0 && !parent.closest('svg, details:not([open]) > :not(summary)'))
      yield { node, parent, boxes };
  }
}

function isReadable(text: HTMLElement): boolean {
  const areas = new Map<Element, DOMRect>();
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

/** Where texts in `element` can be seen, perhaps after scrolling */
function areaOf(element: Element, text: HTMLElement, areas: Map<Element, DOMRect>): DOMRect {
  const known = areas.get(element);
  if (known) return known;
  const around = element === text ? undefined : areaOf(element.parentElement!, text, areas);
  const style = getComputedStyle(element);
  const { overflowX, overflowY, direction } = style;
  // A text that runs out of its frame lies on what follows, and a white one can't be read outside of its background
  const isFrame = style.borderTopStyle === 'solid' || (style.color === WHITE && hasBackground(style));
  let area = around;
  if (!around || overflowX !== 'visible' || isFrame) {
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
  areas.set(element, area!);
  return area!;
}

function contains(area: DOMRect, { left, right, top, bottom, height }: DOMRect): boolean {
  // The space above and below letters
  const space = (height + 4) / 5;
  const isBeside = left < area.left - 2 || right > area.right + 2;
  return !isBeside && top + space >= area.top && bottom - space <= area.bottom;
}

/** Whether a number is broken, or lines have room for one word */
function isBroken({ node, parent, boxes }: Piece): boolean {
  const widths = new Map<number, number>();
  for (const { top, width } of boxes) widths.set(top, (widths.get(top) ?? 0) + width);
  if (widths.size > 1 && /^\s*\d[\d.,%]*\s*$/.test(node.data)) return true;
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
