import { hasOwnLine } from './own-line';

/** Also matches words without "@" as a whole, so that the search through a long text takes linear time */
const ADDRESS = /[a-z0-9._-]+(@[a-z0-9._-]+\.[a-z0-9]+)?/gi;

/** Turns mail addresses into links: each one where it first appears outside a link */
export function linkMailAddresses(content: DocumentFragment): void {
  const texts: Text[] = [];
  const walker = document.createTreeWalker(content, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) texts.push(walker.currentNode as Text);

  const linked = new Set<string>();
  for (const text of texts) {
    if (text.parentElement?.closest('a, style')) continue;
    const parts: (string | HTMLAnchorElement)[] = [];
    let end = 0;
    for (const { 0: address, 1: domain, index } of text.data.matchAll(ADDRESS)) {
      if (!domain || linked.has(address.toLowerCase())) continue;
      linked.add(address.toLowerCase());
      parts.push(text.data.slice(end, index), mailLink(address));
      end = index + address.length;
    }
    if (parts.length > 0) text.replaceWith(...parts, text.data.slice(end));
  }
}

/**
 * Lets mail addresses on a line of their own break after the "@", if the line is too short. Within a sentence
 * they move to the next line as a whole.
 */
export function breakMailAddresses(content: DocumentFragment): void {
  for (const link of content.querySelectorAll('a[href^="mailto:"]')) {
    const text = link.firstChild;
    if (!(text instanceof Text) || !hasOwnLine(link)) continue;
    const at = text.data.indexOf('@') + 1;
    if (at > 0) text.splitText(at).before(document.createElement('wbr'));
  }
}

function mailLink(address: string): HTMLAnchorElement {
  const link = document.createElement('a');
  link.href = `mailto:${address}`;
  link.textContent = address;
  return link;
}
