import DOMPurify from 'dompurify';

export { escapeHtml } from '../../common/escape-html';

/**
 * HTML from outside as its author meant it, without what could act: structure, styles, tables, pictures, links,
 * `id`, `class` and `appTarget` stay; scripts, handlers, forms, frames and dangerous links go.
 */
export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(html, {
    FORCE_BODY: true,
    ADD_ATTR: ['apptarget', 'target'],
    FORBID_TAGS: ['form', 'input', 'button', 'select', 'textarea', 'iframe', 'object', 'embed', 'dialog'],
  });
