import { Content, type DemoRequest, type Route } from '../router';
import { tokenFor } from './accounts';

const LIFE = 14 * 86_400;
const person = { firstName: 'Mira', lastName: 'Haddane' };

/** What the service says when a provider's sign-in has ended, by what the tester chose */
function answerFor(choice: string, provider: string): Record<string, string> {
  const userName = `mira.haddane@${provider.toLowerCase()}.example`;
  const token = {
    access_token: tokenFor(userName),
    token_type: 'bearer',
    expires_in: String(LIFE),
    '.issued': new Date().toUTCString(),
    '.expires': new Date(Date.now() + LIFE * 1000).toUTCString(),
    ...person,
  };
  if (choice === 'signin') return { ...token, userName };
  if (choice === 'noemail') return { ...person, loginProvider: provider, providerKey: '10482' };
  return { error: 'INVALID_PROVIDER_OR_EXTERNAL_ACCESS_TOKEN' };
}

const OUTCOMES: Record<string, string> = { signin: 'success', noemail: 'email_not_provided' };

/** Percent-encoded throughout: the application leaves a "+" as it is */
const query = (values: Record<string, string>): string =>
  Object.entries(values)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');

const page = (title: string, body: string): Content =>
  new Content(
    'text/html; charset=utf-8',
    `<!doctype html><html lang="en"><meta charset="utf-8"><title>${title}</title>
<meta name="viewport" content="width=device-width">
<style>
  body { max-width: 22rem; margin: 12vh auto; padding: 0 1.25rem; color: #17252a; font: 1rem/1.5 system-ui, sans-serif; text-align: center }
  a { display: block; margin: .75rem 0; padding: .7rem; border: 1px solid #17697a; border-radius: 1.5rem; color: #17697a; font-weight: 600; text-decoration: none }
  a:first-of-type { background: #17697a; color: #fff }
</style><main><h1>${title}</h1>${body}</main></html>`,
  );

/** The provider's own page, on which a tester decides what comes of it */
function choices({ query: asked }: DemoRequest, provider: string): Content {
  const link = (choice: string, text: string) => {
    const address = new URLSearchParams({ ...Object.fromEntries(asked), choice }).toString();
    return `<a href="?${address.replaceAll('&', '&amp;')}">${text}</a>`;
  };
  return page(
    `Sign in with ${provider}`,
    `<p>This page stands in for the provider. What should it tell the app?</p>
${link('signin', 'Sign in as Mira Haddane')}${link('noemail', 'Sign in without an e-mail address')}${link('refuse', 'Refuse')}`,
  );
}

/** Opens the application: on a phone by its own scheme, on a desk through the tab in which it runs */
function applicationLink(choice: string, provider: string): Content {
  const outcome = OUTCOMES[choice] ?? 'failed';
  const link = `example.orbesk.app://externallogin/${outcome}?${query(answerFor(choice, provider))}`;
  return page(
    'Back to the app',
    `<p>You can close this page.</p><script>
const link = ${JSON.stringify(link)};
if (/Android|iPhone|iPad/.test(navigator.userAgent)) location.href = link;
else { new BroadcastChannel('application-links').postMessage(link); close(); }
</script>`,
  );
}

/** An address on the device itself, which the in-app browser waits for */
function loopback({ headers }: DemoRequest, choice: string, provider: string): Content {
  const host = /^(localhost|127\.0\.0\.1)(:|$)/.test(headers.host ?? '') ? headers.host : 'localhost';
  const { loginProvider, ...answer } = answerFor(choice, provider);
  const location = `http://${host}/service/signed-in?${query(loginProvider ? {} : answer)}#_=_`;
  return new Content('text/plain', '', 302, { location });
}

export const providerSignInRoutes: Route[] = [
  [
    /^api\/v1\/Account\/(OAuthLogin|ExternalLogin)$/,
    (request, road) => {
      const provider = /^\w+$/.exec(request.query.get('provider') ?? '')?.[0] ?? 'Demo';
      const choice = request.query.get('choice');
      if (!choice) return choices(request, provider);
      return road === 'OAuthLogin' ? applicationLink(choice, provider) : loopback(request, choice, provider);
    },
  ],
  [/^signed-in$/, () => page('Back to the app', '')],
];
