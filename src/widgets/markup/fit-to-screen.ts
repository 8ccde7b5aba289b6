import {
  hasBackground,
  hasOwnWords,
  isBroken,
  isHidden,
  isLight,
  isReadable,
  isSentence,
  piecesOf,
} from './readable';

/** Pixels */
const LINE = 24;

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
  const marks = ['fitted', 'app-wrapped', 'app-sentence'];
  for (const part of text.querySelectorAll(`.${marks.join(', .')}`)) part.classList.remove(...marks);
  const isCut = ({ scrollWidth, clientWidth }: Element) => scrollWidth > clientWidth;
  const wide = [...text.querySelectorAll('.wide')].filter(isCut);
  for (const frame of wide) frame.classList.add('fitted');
  const piecesInCut = () => wide.filter(isCut).flatMap((frame) => [...piecesOf(frame)]);
  const unbroken = piecesInCut().filter(
    ({ node, parent }) => isSentence(node) && getComputedStyle(parent).whiteSpace === 'nowrap',
  );
  for (const { parent } of unbroken) parent.classList.add('app-wrapped');
  for (const { parent } of piecesInCut().filter(isBroken))
    parent.closest('td, th')?.classList.add('app-sentence');
}

/** Marks what one column changes, and what it changes in a way of its own */
function markParts(text: HTMLElement): void {
  const painted = new Set<Element | null>();
  const drawings = new Set<Element | null>();
  const isOnDark = isLight(getComputedStyle(text));
  const marksOf = (part: Element) => {
    const isInDrawing = drawings.has(part.parentElement);
    const style = getComputedStyle(part);
    const isOwnDrawing = !isInDrawing && isDrawing(part, style, text);
    if (isInDrawing || isOwnDrawing) drawings.add(part);
    const { display, whiteSpace } = style;
    const isOnPaint = painted.has(part.parentElement);
    const isPainted = hasBackground(style);
    if (isPainted || isOnPaint) painted.add(part);
    const isTiny = style.overflowX !== 'visible' && part.clientWidth <= 1;
    const marks = {
      'app-part': true,
      'app-drawing': isOwnDrawing,
      'app-beside':
        display !== 'none' && (isOutOfLine(style) || display === 'table-cell' || isWideInline(part, style)),
      'app-box': display !== 'inline' && (isPainted || style.borderInlineStartStyle !== 'none'),
      // Of a chart: its length says something
      'app-bar': display === 'block' && isPainted && isOnPaint && part.clientHeight < 40,
      'app-icon': /^url/.test(style.backgroundImage) && style.backgroundRepeat === 'no-repeat',
      'app-unbroken': /^(nowrap|pre)$/.test(whiteSpace),
      // What lay behind a light text no longer does
      'app-light': !isOnDark && isLight(style) && !painted.has(part) && hasOwnWords(part),
      'app-hidden': isHidden(part, style, text) || (display !== 'inline' && isTiny),
    };
    return Object.entries(marks).map(([mark, isSet]) => [mark, isSet && !isInDrawing] as const);
  };
  // First reads all styles, then changes classes: in turns, the browser would calculate the styles again each time
  const marked = [...text.querySelectorAll('*')].map((part) => [part, marksOf(part)] as const);
  for (const [{ classList }, marks] of marked)
    for (const [mark, isSet] of marks) if (isSet !== classList.contains(mark)) classList.toggle(mark);
}

/** A column that stands in a line. Words without space around them belong to their sentence: "AED 1,234". */
function isWideInline(part: Element, { display }: CSSStyleDeclaration): boolean {
  if (display !== 'inline-block') return false;
  const words = document.createRange();
  words.selectNodeContents(part);
  return part.getBoundingClientRect().width > words.getBoundingClientRect().width + 4;
}

const isOutOfLine = ({ position, float }: CSSStyleDeclaration): boolean =>
  position === 'absolute' || float !== 'none';

/** Pictures, charts, numbers in circles, and figures side by side: these stand below the heads of their columns */
function isDrawing(part: Element, { display }: CSSStyleDeclaration, text: HTMLElement): boolean {
  const first = part.firstElementChild;
  if ((!first && !part.textContent) || part.matches('svg, video, audio')) return true;
  const hasFewWords =
    part.textContent.trim().length < 3 ||
    (part.clientWidth <= text.clientWidth &&
      part.localName !== 'table' &&
      (/flex|grid|^table$/.test(display) || (first && standsBeside(getComputedStyle(first)))) &&
      !hasLongTexts(part));
  if (!hasFewWords) return false;
  // Figures may stand above their bars, and years below them
  const { x, y, width, bottom } = part.getBoundingClientRect();
  const end = Math.min(bottom + LINE, text.getBoundingClientRect().bottom);
  return isReadable(part, new DOMRect(x - 2, y - LINE, width + 4, end - y + LINE));
}

const standsBeside = (style: CSSStyleDeclaration): boolean =>
  isOutOfLine(style) || style.display === 'inline-block';

function hasLongTexts(part: Element): boolean {
  for (const { node, boxes } of piecesOf(part)) if (isSentence(node) || boxes.length > 2) return true;
  return false;
}
