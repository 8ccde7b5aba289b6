const INLINE = 'a, b, bdi, em, i, img, small, span, strong, sub, sup, u';

/** The next visible node in that direction */
function neighbour(element: Element, side: 'previousSibling' | 'nextSibling'): Node | null {
  let node = element[side];
  while (node && !(node instanceof Element) && !node.textContent?.trim()) node = node[side];
  return node;
}

const isInLine = (node: Node | null): boolean => (node instanceof Element ? node.matches(INLINE) : !!node);

/**
 * Whether a link stands alone on its line, like a telephone number below an address, and not in a sentence
 */
export function hasOwnLine(link: Element): boolean {
  if (isInLine(neighbour(link, 'previousSibling')) || isInLine(neighbour(link, 'nextSibling'))) return false;
  const { parentElement } = link;
  return !parentElement?.matches(INLINE) || hasOwnLine(parentElement);
}
