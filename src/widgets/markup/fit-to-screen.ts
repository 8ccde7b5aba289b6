const INDENTED = "[style*='--left-indent:'], [style*='--right-indent:']";
/** Text beside a label, whose room is the indent, and tables, which may be wider than the screen */
const KEEPS_INDENT = ":is([style*='absolute'], [style*='float']) + *, table *";

/** Makes room on a phone for a text that was written for paper or larger screens */
export function fitToScreen(content: ParentNode): void {
  for (const part of content.querySelectorAll<HTMLElement>('[style]')) {
    const isInner = part.parentElement?.closest(INDENTED) && !part.matches(KEEPS_INDENT);
    limitIndents(part.style, isInner ? '%' : 'vw');
    if (part.matches('p, div') && hasFixedHeight(part.style) && part.textContent.trim())
      part.style.minHeight = 'fit-content';
  }
}

/** On a phone, a text has more lines than the author has made room for. Boxes of no height hide their text. */
const hasFixedHeight = ({ height, maxHeight, overflowY }: CSSStyleDeclaration) =>
  parseFloat(height || maxHeight) > 1 && !/auto|scroll/.test(overflowY);

/**
 * An indent for paper would leave no room on a phone. So it takes less than half of the screen, and 30% where
 * both sides are indented. Within an indented part, `unit` is "%" of that part. Elsewhere a percentage would
 * leave no room in boxes as wide as their text.
 *
 * What stands out to the side would be cut off, unless the text around it is indented as far: first lines that
 * hang out, and labels beside a text. `--left-indent` and `--right-indent` tell the parts inside how far that is.
 */
export function limitIndents(style: CSSStyleDeclaration, unit: 'vw' | '%' = 'vw'): void {
  const valueOf = (name: string) => style.getPropertyValue(name);
  const amountOf = (name: string) => parseFloat(valueOf(name));
  const isIndent = (name: string) => amountOf(name) > 0;
  const isOnBothSides = (kind: string) => isIndent(`${kind}-left`) && isIndent(`${kind}-right`);
  const most = (['margin', 'padding'].some(isOnBothSides) ? '30' : '45') + unit;
  const limit = (name: string, room: string) => {
    const limited = `clamp(-1 * ${room}, ${valueOf(name)}, ${most})`;
    const amount = amountOf(name);
    // A frame beside a text would cover it, and "-9999px" hides a text behind its picture
    if (amount > 0 ? valueOf('position') !== 'absolute' : amount < 0 && amount > -999)
      style.setProperty(name, limited, style.getPropertyPriority(name));
  };
  // Icons of lists and quotations stand in the indent that these have without a style
  const least = valueOf('position') === 'absolute' ? '40px' : '0px';
  for (const side of ['left', 'right']) {
    const place = [side, `margin-${side}`];
    const names = [...place, `padding-${side}`];
    // The padding of a label gives it no room beside the text. "left: 50%; margin-left: -150px" centres a box.
    const indents = (place.some((name) => amountOf(name) < 0) ? place : names).filter(isIndent);
    const widths = indents.map((name) => `min(${valueOf(name)}, ${most})`);
    for (const name of names) limit(name, `max(${least}, var(--${side}-indent, 0px))`);
    if (widths.length > 0) style.setProperty(`--${side}-indent`, `calc(${widths.join(' + ')})`);
  }
  limit('text-indent', 'max(var(--left-indent, 0px), var(--right-indent, 0px))');
}
