const INLINE = 'a, b, bdi, em, i, img, small, span, strong, sub, sup, u';

/** The next thing in that direction that can be seen */
function neighbour(element: Element, side: 'previousSibling' | 'nextSibling'): Node | null {
  let node = element[side];
  while (node && !(node instanceof Element) && !node.textContent?.trim()) node = node[side];
  return node;
}

const isInLine = (node: Node | null): boolean => (node instanceof Element ? node.matches(INLINE) : !!node);

/** Whether a link has its line for itself, as below an address; others are part of a sentence */
export function hasOwnLine(link: Element): boolean {
  if (isInLine(neighbour(link, 'previousSibling')) || isInLine(neighbour(link, 'nextSibling'))) return false;
  const { parentElement } = link;
  return !parentElement?.matches(INLINE) || hasOwnLine(parentElement);
}
