import { accounts, captchas, mails, resetCodes, tries, type Account } from '../accounts';
import { currentTime } from '../clock';
import { companyOf } from '../companies';
import { appIcon, captchaPicture } from '../pictures';
import { Content, parsed, type DemoRequest, type Route } from '../router';
import { linkQuery, opensApplication, webPage } from '../web-page';

const LIFE = 14 * 86_400;

/** Access token. It contains the user's mail address, so that it stays valid when the service restarts. */
export const tokenFor = (email: string): string => `demo-${Buffer.from(email).toString('base64url')}`;

export function userOf({ headers }: DemoRequest): string | undefined {
  const token = /^Bearer demo-(.+)$/.exec(headers.authorization ?? '')?.[1];
  return token && Buffer.from(token, 'base64url').toString();
}

/** Response to a successful sign-in */
export const tokenAnswer = (userName: string, { firstName, lastName }: Omit<Account, 'passwords'>) => ({
  access_token: tokenFor(userName),
  token_type: 'bearer',
  expires_in: LIFE,
  '.issued': new Date(currentTime()).toUTCString(),
  '.expires': new Date(currentTime() + LIFE * 1000).toUTCString(),
  userName,
  firstName,
  lastName,
});

const refused = (answer: object, status = 400) =>
  new Content('application/json', JSON.stringify(answer), status);
const unauthorized = () => refused({ Message: 'INVALID_ACCESS_TOKEN' }, 401);

function token({ body }: DemoRequest): unknown {
  const form = new URLSearchParams(body);
  const email = form.get('username') ?? '';
  const Duration = tries.blockedFor(`login ${email}`);
  // JSON as text within the JSON, like the real service
  if (Duration) return { Message: JSON.stringify({ Code: 'BLOCK_LOGIN', Duration }) };
  const account = accounts.find(email);
  if (account?.passwords.includes(form.get('password') ?? '')) {
    tries.succeeded(`login ${email}`);
    return tokenAnswer(email, account);
  }
  tries.failed(`login ${email}`);
  return refused({ error: 'invalid_grant' });
}

interface Registration extends Omit<Account, 'passwords'> {
  email: string;
  password: string;
  captcha?: string;
  captchaToken?: string;
}

function register({ body }: DemoRequest, withCaptcha: string): unknown {
  const { email, password, captcha, captchaToken = '', firstName, lastName } = parsed(body) as Registration;
  const Duration = tries.blockedFor(`register ${email}`);
  if (Duration) return { Message: 'BLOCK_REGISTRATION', Duration };
  const letters = captchas.find(captchaToken);
  const refusal =
    (!letters && 'CAPTCHA_EXPIRED') ||
    (withCaptcha && captcha?.toUpperCase() !== letters && 'INVALID_CAPTCHA_DATA') ||
    (accounts.find(email) && 'EMAIL_ALREADY_TAKEN');
  if (refusal) {
    tries.failed(`register ${email}`);
    return { Message: refusal };
  }
  accounts.add(email, { firstName, lastName, passwords: [password] });
  return { email };
}

function forgotPassword({ body }: DemoRequest): unknown {
  const form = new URLSearchParams(body);
  const email = form.get('Email') ?? '';
  if (!accounts.find(email)) return refused({ Message: 'EMAIL_NOT_FOUND' });
  const code = resetCodes.make(email);
  const rule =
    form.get('MoreSecure') === 'true'
      ? 'It needs an upper-case letter, a lower-case letter, a number and one of @$!%*?&amp;.'
      : 'It needs at least 6 characters.';
  mails.unshift({
    to: email,
    subject: `${form.get('AppName') ?? ''}: your new password`,
    text: `Open this link on the device with the app, and choose a new password. ${rule}`,
    link: `${companyOf((form.get('CompanyCode') ?? '').toLowerCase()).appId}://account/resetpassword/${code}?${linkQuery({ email, code })}`,
  });
  return {};
}

function resetPassword({ body }: DemoRequest): unknown {
  const form = new URLSearchParams(body);
  const email = resetCodes.redeem(form.get('Code') ?? '');
  const account = email === form.get('Email') && accounts.find(email ?? '');
  if (!account) return refused({ Message: 'INVALID_ACCESS_TOKEN' });
  account.passwords = [form.get('Password') ?? ''];
  return {};
}

/** Refuses mail addresses with a password: their owner may not be the user of the provider's account */
function externalSignIn(email: string, firstName: string, lastName: string): unknown {
  if (accounts.find(email)) return { Message: 'EMAIL_ALREADY_TAKEN' };
  return tokenAnswer(email, { firstName, lastName });
}

function deleteAccount(request: DemoRequest): unknown {
  const email = userOf(request);
  if (!email) return unauthorized();
  accounts.remove(email);
  return 'OK';
}

const plain = (text: string) => text.replace(/[<>&"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** Web page with the mails that a real service would have sent */
const mailbox = () =>
  webPage(
    'Mails of the demo service',
    mails
      .map(
        ({ to, subject, text, link }) =>
          `<article><h2>${plain(subject)}</h2><small>To ${plain(to)}</small><p>${text}</p><a href="${plain(link)}">Choose a new password</a></article>`,
      )
      .join('') +
      (mails.length ? '' : '<p>There are none yet. Ask the app for a new password.</p>') +
      `<script>
document.onclick = (event) => {
  if (!event.target.href) return;
  event.preventDefault();
  ${opensApplication('event.target.getAttribute("href")')}
};
</script>`,
  );

const siblings = [
  ['ae-kvt', 'KVT Investor Relations', 'Abu Dhabi'],
  ['ae-marsanoor', 'Marsa Noor IR', 'Abu Dhabi'],
  ['dk-kestrow', 'Kestrow Investor', 'Copenhagen'],
  ['sa-zuduz', 'ZUDUZ IR', 'Riyadh'],
  ['nl-tqv', 'TQV Shareholders', 'Amsterdam'],
  ['se-halmvik', 'Halmvik IR', 'Stockholm'],
  ['fi-orrela', "Orrela's Investors", 'Helsinki'],
] as const;
const quoted = (text: string) => `'${text.replaceAll("'", "\\'")}'`;

export const accountRoutes: Route[] = [
  [/^token$/, token],
  [
    /^api\/v1\/account\/captcha\/[^/]+$/,
    () => {
      const { token, letters } = captchas.make();
      return { imageBase64: captchaPicture(letters), token };
    },
  ],
  [/^api\/v1\/account\/register(withcaptcha)?$/, register],
  [/^api\/v1\/account\/forgotpassword$/, forgotPassword],
  [/^api\/v1\/account\/ResetPassword$/, resetPassword],
  [
    /^api\/v1\/account\/externalsignin\/([^/]*)\/([^/]*)\/([^/]*)\/[^/]*\/[^/]*$/,
    (_, email = '', firstName = '', lastName = '') => externalSignIn(email, firstName, lastName),
  ],
  [/^api\/v1\/account\/delete$/, deleteAccount],
  [/^demo\/mails$/, mailbox],
  [
    /^api\/v1\/home\/favoriteapps$/,
    () => {
      const apps = siblings.map(
        ([code, name, market]) =>
          `{CompanyCode:${quoted(code)},AppName:${quoted(name)},Market:${quoted(market)}}`,
      );
      return new Content('application/json', `"[${apps.join(',')}]"`);
    },
  ],
  [
    /^api\/v1\/home\/appicon\/([^/]+)$/,
    (_, code = '') => {
      const index = siblings.findIndex(([sibling]) => sibling === code);
      return new Content('image/svg+xml', appIcon(siblings[index]?.[1] ?? code, index));
    },
  ],
  [/^api\/v1\/setting\/version\/[^/]+$/, () => '2.0.0'],
  [/^api\/v1\/home\/AccessLog$/, (request) => (userOf(request) ? {} : unauthorized())],
];
