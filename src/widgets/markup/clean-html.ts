import DOMPurify from 'dompurify';

// Office programs write their sheets inside a comment, for browsers of the last century
DOMPurify.addHook('beforeSanitizeElements', (node) => {
  if (node.nodeName === 'STYLE') node.textContent = (node.textContent ?? '').replace(/<!--|-->/g, '');
});

// Names that the browser has for parts of the document go; links in the text still find the place
DOMPurify.addHook('beforeSanitizeAttributes', (element) => {
  // Called for the text between the elements too
  if (!(element instanceof Element)) return;
  const place = element.id || element.getAttribute('name');
  if (place) element.setAttribute('data-place', place);
});

/** Texts that were shown lately. Cleaning takes longer than all else about showing them. */
const cleaned = new Map<string, DocumentFragment>();
const KEPT = 30;

/**
 * HTML from outside as its author meant it, without what could act: structure, styles, tables, pictures, links,
 * `id`, `class` and `appTarget` stay; scripts, handlers, forms, frames and dangerous links go. The result is shown as
 * it is: written as text and read again, it could come to mean something else.
 */
export function cleanHtml(html: string): DocumentFragment {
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
    // Nothing plays by itself
    FORBID_ATTR: ['autoplay'],
    FORBID_TAGS: ['form', 'input', 'button', 'select', 'textarea', 'iframe', 'object', 'embed', 'dialog'],
  }) ?? document.createDocumentFragment();
