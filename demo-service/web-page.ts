import { Content } from './router';

/** A page that stands in for something outside the application: a provider's sign-in, a mailbox */
export const webPage = (title: string, body: string): Content =>
  new Content(
    'text/html; charset=utf-8',
    `<!doctype html><html lang="en"><meta charset="utf-8"><title>${title}</title>
<meta name="viewport" content="width=device-width">
<style>
  body { max-width: 22rem; margin: 12vh auto; padding: 0 1.25rem; color: #17252a; font: 1rem/1.5 system-ui, sans-serif; text-align: center }
  a { display: block; margin: .75rem 0; padding: .7rem; border: 1px solid #17697a; border-radius: 1.5rem; color: #17697a; font-weight: 600; text-decoration: none }
  a:first-of-type { background: #17697a; color: #fff }
  article { margin: 1.5rem 0; padding: 1.25rem; border: 1px solid #dde5e8; border-radius: 1rem; text-align: start }
  h2 { margin: 0; font-size: 1.1rem } small { color: #5b6b71 } article a { text-align: center }
</style><main><h1>${title}</h1>${body}</main></html>`,
  );

/** Query string with "%20" for spaces, since the app doesn't decode "+" */
export const linkQuery = (values: Record<string, string | number>): string =>
  Object.entries(values)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');

/** Script that opens a link in the app: on phones by its URL scheme, on desktops in the tab that runs it */
export const opensApplication = (link: string): string =>
  `const link = ${link};
if (/Android|iPhone|iPad/.test(navigator.userAgent)) location.href = link;
else new BroadcastChannel('application-links').postMessage(link);`;
