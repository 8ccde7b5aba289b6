import DOMPurify from 'dompurify';

// Office programs wrap style sheets in HTML comments, because of which DOMPurify would remove the whole sheet
DOMPurify.addHook('beforeSanitizeElements', (node) => {
  if (node.nodeName === 'STYLE') node.textContent = (node.textContent ?? '').replace(/<!--|-->/g, '');
});

// DOMPurify removes ids and names that would shadow properties of `document`. Links to them use this copy.
DOMPurify.addHook('beforeSanitizeAttributes', (element) => {
  // The hook is called for text nodes too
  if (!(element instanceof Element)) return;
  const place = element.id || element.getAttribute('name');
  if (place) element.setAttribute('data-place', place);
});

/** Cache of the last sanitised texts, since sanitising is the slowest step of showing one */
const cleaned = new Map<string, DocumentFragment>();
const KEPT = 30;
/** Characters. Longer texts aren't kept: with their pictures, 30 of them would take hundreds of megabytes. */
const LONGEST_KEPT = 200_000;

/**
 * Sanitises HTML from outside. Structure, styles, tables, pictures, links, `id`, `class` and `appTarget`
 * stay; scripts, event handlers, forms, frames and dangerous links are removed. The result is a fragment, not
 * a text: parsing it again could turn harmless markup into active content.
 */
export function cleanHtml(html: string): DocumentFragment {
  if (html.length > LONGEST_KEPT) return cleanAnew(html);
  const clean = cleaned.get(html) ?? cleanAnew(html);
  cleaned.delete(html);
  cleaned.set(html, clean);
  if (cleaned.size > KEPT) cleaned.delete(cleaned.keys().next().value!);
  return clean.cloneNode(true) as DocumentFragment;
}

const cleanAnew = (html: string): DocumentFragment =>
  DOMPurify.sanitize(html, {
    FORCE_BODY: true,
    RETURN_DOM_FRAGMENT: true,
    ADD_ATTR: ['apptarget', 'target'],
    // No autoplay
    FORBID_ATTR: ['autoplay'],
    FORBID_TAGS: ['form', 'input', 'button', 'select', 'textarea', 'iframe', 'object', 'embed', 'dialog'],
  }) ?? document.createDocumentFragment();
