import en from '../../assets/data/lang/en.json';
import { plainText } from '../../device/mail-address';
import { GlobalVars } from '../global-vars';
import { mailBody, type ShareMail } from './share-mail';

const globals = Object.assign(new GlobalVars(), {
  phrasesData: en,
  serviceBaseUrl: 'https://data.example/',
  companyCode: 'AE-Noorvane',
  makerSiteUrl: 'https://maker.example/',
  makerSiteName: 'maker.example',
  configData: {
    common: { appname: { 'en-gb': 'Noorvane <IR>' } },
    shareviaemail: { appurl: 'https://store.example/?id=1&hl=en' },
  },
});
const mail: ShareMail = {
  subject: 'R&D',
  lines: [
    '',
    { before: 'Q3 "final": ', link: 'https://files.example/q3.pdf?a=1&b="' },
    { link: 'https://files.example/', text: '<b>All</b>' },
    '',
  ],
};

/** The body as a mail application renders it */
const shown = (body: string) => new DOMParser().parseFromString(body, 'text/html').body;

it('escapes texts, and keeps addresses whole', () => {
  const body = shown(mailBody(globals, mail));
  expect(body.querySelector('b')).toBeNull();
  expect(
    [...body.querySelectorAll('a')].map((link) => [link.getAttribute('href'), link.textContent]),
  ).toEqual([
    ['https://files.example/q3.pdf?a=1&b="', 'https://files.example/q3.pdf?a=1&b="'],
    ['https://files.example/', '<b>All</b>'],
    ['https://store.example/?id=1&hl=en', 'https://store.example/?id=1&hl=en'],
    ['https://maker.example/?selectlanguage=english', 'maker.example'],
  ]);
  expect(body.querySelector('img')?.getAttribute('src')).toBe(
    'https://data.example/company/ae-noorvane/appicon.png',
  );
});

it('stays readable in mail applications without HTML', () => {
  expect(plainText(mailBody(globals, { ...mail, hasIcon: false })).split('\r\n')).toEqual([
    'Q3 "final": https://files.example/q3.pdf?a=1&b="',
    '<b>All</b> (https://files.example/)',
    '',
    'Download Noorvane <IR> from the app store:',
    'https://store.example/?id=1&hl=en',
    '',
    'Noorvane <IR> is powered by © maker.example (https://maker.example/?selectlanguage=english)',
  ]);
  // An event's text may bring a style sheet along
  expect(plainText('<div><style>p { color: red }</style>The call</div>')).toBe('The call');
  const dialIn = `<p>Dial in:</p>
    <table>
      <tr><td>UK</td> <td><a href="tel:+442055500162">+44 20 5550 0162</a></td></tr>
      <tr><td><p>Code</p></td><td><p>123</p></td></tr>
    </table>
    <ul><li>Ask <a href="mailto:ir@a.example?subject=Call">us</a></li><li>Listen</li></ul>See you`;
  expect(plainText(dialIn).split('\r\n')).toEqual([
    'Dial in:',
    '',
    'UK +44 20 5550 0162',
    'Code 123',
    '',
    'Ask us (ir@a.example)',
    'Listen',
    'See you',
  ]);
});

it('ends a mail about the application itself without offering it again', () => {
  const text = plainText(mailBody(globals, { subject: '', lines: ['Noorvane'], offersApp: false }));
  expect(text).toMatch(/^Noorvane\s+Noorvane <IR> is powered by/);
});
