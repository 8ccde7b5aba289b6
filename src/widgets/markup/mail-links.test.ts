import { breakMailAddresses, linkMailAddresses } from './mail-links';

const linked = (html: string): string => {
  const template = document.createElement('template');
  template.innerHTML = html;
  linkMailAddresses(template.content);
  return template.innerHTML;
};
const link = (address: string) => `<a href="mailto:${address}">${address}</a>`;

it.each([
  ['No address, a@b neither', 'No address, a@b neither'],
  ['<p>Write to ir@a.example.</p>', `<p>Write to ${link('ir@a.example')}.</p>`],
  ['x@a.example, y@a.example', `${link('x@a.example')}, ${link('y@a.example')}`],
  ['x@a.example<br>X@A.example', `${link('x@a.example')}<br>X@A.example`],
  [
    '<a href="/a"><b>x@a.example</b></a> or x@a.example',
    `<a href="/a"><b>x@a.example</b></a> or ${link('x@a.example')}`,
  ],
  ['<img alt="x@a.example"> &lt;b&gt;', '<img alt="x@a.example"> &lt;b&gt;'],
])('links each address once, outside links: %s', (html, expected) => {
  expect(linked(html)).toBe(expected);
});

it.each([
  [`Investors<br>${link('ir@a.example')}<br>`, '<a href="mailto:ir@a.example">ir@<wbr>a.example</a><br>'],
  [`Write to ${link('ir@a.example')}.`, `${link('ir@a.example')}.`],
  [`<p>Write to <b>${link('ir@a.example')}</b> today</p>`, `${link('ir@a.example')}</b> today</p>`],
])('an address in a line of its own may break, one in a sentence stays whole: %s', (html, end) => {
  const template = document.createElement('template');
  template.innerHTML = html;
  breakMailAddresses(template.content);
  expect(template.innerHTML.endsWith(end)).toBe(true);
});
