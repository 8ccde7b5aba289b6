/** What has a line of its own */
const BLOCKS = 'p, div, h1, h2, h3, h4, h5, h6, ul, ol, li, table, tr, td, th, blockquote';

/** The words of a text with markup */
export function markupToText(markup: string): string {
  // A line break between the tags is a blank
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
      // The last one of a block only ends its line, as the block does anyway
      .replace(/ ?\r ?\n?/g, '\n')
      .trim()
  );
}
