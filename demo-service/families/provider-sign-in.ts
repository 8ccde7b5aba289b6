import { companyOf } from '../companies';
import { Content, type DemoRequest, type Route } from '../router';
import { linkQuery, opensApplication, webPage } from '../web-page';
import { tokenAnswer } from './accounts';

const person = { firstName: 'Mira', lastName: 'Haddane' };

/** The service's response after a provider's sign-in, by the tester's choice */
function answerFor(choice: string, provider: string): Record<string, string | number> {
  if (choice === 'signin') return tokenAnswer(`mira.haddane@${provider.toLowerCase()}.example`, person);
  if (choice === 'noemail') return { ...person, loginProvider: provider, providerKey: '10482' };
  return { error: 'INVALID_PROVIDER_OR_EXTERNAL_ACCESS_TOKEN' };
}

const OUTCOMES: Record<string, string> = { signin: 'success', noemail: 'email_not_provided' };

/** Stand-in for the provider's page, on which a tester chooses the outcome */
function choices({ query: asked }: DemoRequest, provider: string): Content {
  const link = (choice: string, text: string) => {
    const address = new URLSearchParams({ ...Object.fromEntries(asked), choice }).toString();
    return `<a href="?${address.replaceAll('&', '&amp;')}">${text}</a>`;
  };
  return webPage(
    `Sign in with ${provider}`,
    `<p>This page stands in for the provider. What should it tell the app?</p>
${link('signin', 'Sign in as Mira Haddane')}${link('noemail', 'Sign in without an e-mail address')}${link('refuse', 'Refuse')}`,
  );
}

/** A page that returns to the app and tells it the outcome */
function applicationLink({ query }: DemoRequest, choice: string, provider: string): Content {
  const { appId } = companyOf((query.get('companycode') ?? '').toLowerCase());
  const outcome = OUTCOMES[choice] ?? 'failed';
  const link = `${appId}://externallogin/${outcome}?${linkQuery(answerFor(choice, provider))}`;
  return webPage(
    'Back to the app',
    `<p>You can close this page.</p><script>${opensApplication(JSON.stringify(link))}\nclose();</script>`,
  );
}

/** Redirects to an address on the device itself, which tells the in-app browser that the sign-in has ended */
function loopback({ headers }: DemoRequest, choice: string, provider: string): Content {
  const host = /^(localhost|127\.0\.0\.1)(:|$)/.test(headers.host ?? '') ? headers.host : 'localhost';
  const { loginProvider, ...answer } = answerFor(choice, provider);
  const location = `http://${host}/service/signed-in?${linkQuery(loginProvider ? {} : answer)}#_=_`;
  return new Content('text/plain', '', 302, { location });
}

export const providerSignInRoutes: Route[] = [
  [
    /^api\/v1\/Account\/(OAuthLogin|ExternalLogin)$/,
    (request, endpoint) => {
      const provider = /^\w+$/.exec(request.query.get('provider') ?? '')?.[0] ?? 'Demo';
      const choice = request.query.get('choice');
      if (!choice) return choices(request, provider);
      return endpoint === 'OAuthLogin'
        ? applicationLink(request, choice, provider)
        : loopback(request, choice, provider);
    },
  ],
  [/^signed-in$/, () => webPage('Back to the app', '')],
];
