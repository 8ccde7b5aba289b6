/** Elements that start a new line */
const BLOCKS = 'p, div, h1, h2, h3, h4, h5, h6, ul, ol, li, table, tr, td, th, blockquote';

/** Converts HTML to plain text with line breaks */
export function markupToText(markup: string): string {
  // Line breaks in the source count as blanks
  const { body } = new DOMParser().parseFromString(markup.replace(/\s+/g, ' '), 'text/html');
  for (const sheet of body.querySelectorAll('style, script')) sheet.remove();
  for (const end of body.querySelectorAll('br')) end.replaceWith('\r');
  for (const block of body.querySelectorAll(BLOCKS)) {
    block.before('\n');
    block.after('\n');
  }
  return (
    body.textContent
      .replace(/ ?\n[ \n]*/g, '\n')
      // A `<br>` at the end of a block adds no empty line
      .replace(/ ?\r ?\n?/g, '\n')
      .trim()
  );
}
