import { escapeHtml } from './escape-html';

it('writes any value into markup as plain text', () => {
  expect(escapeHtml('<b>"R&D"</b>')).toBe('&#60;b&#62;&#34;R&#38;D&#34;&#60;/b&#62;');
  expect(escapeHtml(undefined)).toBe('');
});
