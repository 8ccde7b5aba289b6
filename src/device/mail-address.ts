/** A "mailto:" link with subject and body. Only the mail application of iOS accepts HTML in the body. */
export const mailAddress = (subject: string, body: string, to = ''): string =>
  `mailto:${to}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;

const PARAGRAPHS = 'div, p, h1, h2, h3, h4, h5, h6, ul, ol, dl, table, blockquote';

/**
 * HTML as plain text, for mail applications that would show the tags. Line breaks stay, a row of a table is a
 * line, and a link's address follows its text.
 */
export function plainText(markup: string): string {
  // Line breaks in the source count as blanks
  const { body } = new DOMParser().parseFromString(markup.replace(/[ \t\r\n]+/g, ' '), 'text/html');
  for (const sheet of body.querySelectorAll('style')) sheet.remove();
  for (const link of body.querySelectorAll('a[href]')) {
    const address = link.getAttribute('href')!.replace(/^(?:mailto|tel):([^?]*).*/i, '$1');
    if (link.textContent.replaceAll(' ', '') !== address) link.append(` (${address})`);
  }
  for (const end of body.querySelectorAll('br')) end.replaceWith('\r\n');
  // Word processors put each cell's text into a paragraph
  for (const only of body.querySelectorAll(':is(td, th) > p:only-child'))
    only.replaceWith(...only.childNodes);
  for (const cell of body.querySelectorAll('td, th')) cell.after(' ');
  for (const line of body.querySelectorAll('tr, li, dt, dd')) line.before('\r\n');
  for (const block of body.querySelectorAll(PARAGRAPHS)) {
    block.before('\r\n\r\n');
    block.after('\r\n');
  }
  return body.textContent
    .replace(/ {2,}/g, ' ')
    .replace(/ ?\r\n ?/g, '\r\n')
    .replace(/(\r\n){3,}/g, '\r\n\r\n')
    .trim();
}
