/** A link that opens the mail application with a message in it; only that of iOS takes a body with markup */
export const mailAddress = (subject: string, body: string, to = ''): string =>
  `mailto:${to}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;

/** What a markup says, for mail applications that would show its tags: a line for a line, addresses after their links */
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
