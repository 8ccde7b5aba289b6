/** Pixels. Shorter lines have room for one word. */
const SHORTEST_LINE = 80;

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
  const isOnDark = isLight(getComputedStyle(text));
  const marksOf = (part: Element) => {
    const style = getComputedStyle(part);
    const { display, position, float, whiteSpace } = style;
    const isOnPaint = painted.has(part.parentElement);
    const isPainted = hasBackground(style);
    if (isPainted || isOnPaint) painted.add(part);
    const isTiny = style.overflowX !== 'visible' && part.clientWidth <= 1;
    return {
      'app-beside':
        display !== 'none' &&
        (position === 'absolute' ||
          float !== 'none' ||
          display === 'table-cell' ||
          isWideInline(part, style)),
      'app-box': display !== 'inline' && (isPainted || style.borderInlineStartStyle !== 'none'),
      // Of a chart: its length says something
      'app-bar': display === 'block' && isPainted && isOnPaint && part.clientHeight < 40,
      'app-icon': /^url/.test(style.backgroundImage) && style.backgroundRepeat === 'no-repeat',
      // Pictures, charts without words, and numbers in circles
      'app-drawing': part.textContent.trim().length < 3,
      'app-unbroken': /^(nowrap|pre)$/.test(whiteSpace),
      // What lay behind a light text no longer does
      'app-light': !isOnDark && isLight(style) && !painted.has(part) && hasOwnWords(part),
      'app-hidden': isHidden(style) || (display !== 'inline' && isTiny),
    };
  };
  // First reads all styles, then changes classes: in turns, the browser would calculate the styles again each time
  const marked = [...text.querySelectorAll('*')].map((part) => [part, marksOf(part)] as const);
  for (const [{ classList }, marks] of marked)
    for (const [mark, isSet] of Object.entries(marks))
      if (isSet !== classList.contains(mark)) classList.toggle(mark);
}

/** A column that stands in a line. Words without space around them belong to their sentence: "AED 1,234". */
function isWideInline(part: Element, { display }: CSSStyleDeclaration): boolean {
  if (display !== 'inline-block') return false;
  const words = document.createRange();
  words.selectNodeContents(part);
  return part.getBoundingClientRect().width > words.getBoundingClientRect().width + 4;
}

const hasOwnWords = ({ childNodes }: Element): boolean =>
  [...childNodes].some((node) => node instanceof Text && node.data.trim());

/** Pages are white too */
const hasBackground = ({ backgroundImage, backgroundColor }: CSSStyleDeclaration): boolean =>
  backgroundImage !== 'none' || !/^rgb\(255, 255, 255\)$|^rgba\(.* 0\)$/.test(backgroundColor);

/** Nearly white */
const isLight = ({ color }: CSSStyleDeclaration): boolean => /^rgba?\((2[2-5]\d\b\D*){3}/.test(color);

/** Words for screen readers, menus and notes that wait for a pointer. What an animation shows isn't hidden. */
const isHidden = (style: CSSStyleDeclaration): boolean =>
  style.getPropertyValue('clip') !== 'auto' ||
  ((style.visibility !== 'visible' || style.opacity === '0') && style.animationName === 'none');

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
    // Drawings stay as they are in one column, and a closed section has boxes too
    const around = boxes.length > 0 && parent.closest('svg, summary, details:not([open])');
    if (boxes.length > 0 && (!around || around.localName === 'summary')) yield { node, parent, boxes };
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
  let area = around ?? new DOMRect();
  if (isHidden(style)) area = new DOMRect();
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
