/** A "mailto:" link with subject and body. Only the mail application of iOS accepts HTML in the body. */
export const mailAddress = (subject: string, body: string, to = ''): string =>
  `mailto:${to}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;

/**
 * HTML as plain text, for mail applications that would show the tags. Line breaks stay, and a link's address
 * follows its text.
 */
export function plainText(markup: string): string {
  const { body } = new DOMParser().parseFromString(markup, 'text/html');
  for (const sheet of body.querySelectorAll('style')) sheet.remove();
  for (const link of body.querySelectorAll('a')) {
    const address = link.getAttribute('href') ?? '';
    if (link.textContent !== address) link.append(` (${address})`);
  }
  for (const end of body.querySelectorAll('br')) end.replaceWith('\r\n');
  for (const block of body.querySelectorAll('div, p')) block.before('\r\n\r\n');
  return body.textContent.trim();
}
