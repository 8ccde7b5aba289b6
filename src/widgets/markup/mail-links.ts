import { hasOwnLine } from './own-line';

/** Whatever could begin an address is taken as a whole, so that a long text is read once */
const ADDRESS = /[a-z0-9._-]+(@[a-z0-9._-]+\.[a-z0-9]+)?/gi;

/** Makes a link of each mail address in a text, where it first stands outside all links */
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
 * An address in a line of its own that is too short for it breaks behind the "@", not before the last letter. In a
 * sentence it goes to the next line as a whole.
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
