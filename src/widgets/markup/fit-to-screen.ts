/** A text may need all of its indent for the label before it */
const BESIDE_LABEL = ":is([style*='absolute'], [style*='float']) + *";

/** Makes room on a phone for a text that was written for paper or larger screens */
export function fitToScreen(content: ParentNode): void {
  /** CSS widths of the indents around what a part contains. None for tables, which may be wider than the screen. */
  const indents = new Map<Element | null | undefined, string>();
  for (const part of content.querySelectorAll<HTMLElement>('[style]')) {
    const around = indents.get(part.parentElement?.closest('table, [style]')) ?? '0px';
    const own = limitIndents(part.style, part.matches(BESIDE_LABEL) ? '0px' : around);
    if (part.tagName !== 'TABLE') indents.set(part, [around, ...own].join(' + '));
    if (part.matches('p, div') && hasFixedHeight(part.style) && part.textContent.trim())
      part.style.minHeight = 'fit-content';
  }
}

/** On a phone, a text has more lines than the author has made room for. Boxes of no height hide their text. */
function hasFixedHeight({ height, maxHeight, overflowY }: CSSStyleDeclaration): boolean {
  const fixed = height || maxHeight;
  return parseFloat(fixed) > 0 && fixed !== '1px' && !/auto|scroll/.test(overflowY);
}

/**
 * An indent for paper would leave no room on a phone. So it takes less than half of the width that the indents
 * `around` the part leave, and 30% where both sides are indented. These are no percentages in CSS, which would
 * leave no room in boxes as wide as their text.
 *
 * What stands out to the side would be cut off, unless the text around it is indented as far: first lines that
 * hang out, and labels beside a text. `--left-indent` and `--right-indent` tell the parts inside how far that is.
 *
 * Returns the widths of the part's own indents.
 */
export function limitIndents(style: CSSStyleDeclaration, around = '0px'): string[] {
  const valueOf = (name: string) => style.getPropertyValue(name);
  const amountOf = (name: string) => parseFloat(valueOf(name));
  const isIndent = (name: string) => amountOf(name) > 0;
  const isOnBothSides = (kind: string) => isIndent(`${kind}-left`) && isIndent(`${kind}-right`);
  const position = valueOf('position');
  // A label is placed within a relative part, and may be as wide as its indent
  const share = ['margin', 'padding'].some(isOnBothSides) ? '0.3' : position === 'relative' ? '0.6' : '0.45';
  const most = `max(0px, ${share} * (100vw - (${around})))`;

  const limit = (name: string, ...rooms: string[]) => {
    const room = `max(${rooms.join(', ')}, var(--usual-indent, 0px))`;
    const amount = amountOf(name);
    // A frame beside a text would cover it, and "-9999px" hides a text behind its picture
    const isLimited = amount > 0 ? position !== 'absolute' : amount < 0;
    if (isLimited && Math.abs(amount) < 999)
      style.setProperty(
        name,
        `clamp(-1 * ${room}, ${valueOf(name)}, ${most})`,
        style.getPropertyPriority(name),
      );
  };
  // Icons of lists and quotations stand in the indent that these have without a style
  const least = position === 'absolute' ? '40px' : '0px';
  const own: string[] = [];
  for (const side of ['left', 'right']) {
    const place = [side, `margin-${side}`];
    const all = [...place, `padding-${side}`];
    // The padding of a label gives it no room beside the text. "left: 50%; margin-left: -150px" centres a box.
    const indents = (place.some((name) => amountOf(name) < 0) ? place : all).filter(isIndent).map(valueOf);
    // Not up to `most`, which contains the widths around: the style would double in length with each level
    own.push(...indents.map((width) => `min(${width}, 50vw)`));
    for (const name of all) limit(name, least, `var(--${side}-indent, 0px)`);
    if (indents.length > 0)
      style.setProperty(
        `--${side}-indent`,
        `calc(${indents.map((width) => `min(${width}, ${most})`).join(' + ')})`,
      );
  }
  // "100%" hides a text too
  if (!valueOf('text-indent').endsWith('%'))
    limit('text-indent', 'var(--left-indent, 0px)', 'var(--right-indent, 0px)');
  return own;
}
