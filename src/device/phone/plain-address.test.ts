import { plainAddress, secureAddress } from './plain-address';

it.each([
  ['tel:+44 20 5550 0162', 'tel:+44%2020%205550%200162'],
  [
    'https://a.example/تقرير 2026.pdf?x=[1]#p',
    'https://a.example/%D8%AA%D9%82%D8%B1%D9%8A%D8%B1%202026.pdf?x=%5B1%5D#p',
  ],
  ['https://a.example/100%25%20safe%2520.pdf', 'https://a.example/100%25%20safe%2520.pdf'],
  [
    'mailto:ir@a.example?subject=%D8%AA%20%26&body=a%0D%0A',
    'mailto:ir@a.example?subject=%D8%AA%20%26&body=a%0D%0A',
  ],
])('writes an address as every phone takes it: %s', (address, plain) => {
  expect(plainAddress(address)).toBe(plain);
});

it.each([
  ['http://a.example/q3 en.pdf', 'https://a.example/q3%20en.pdf'],
  ['http://a.local.example:80/q3.pdf', 'https://a.local.example/q3.pdf'],
  ['http://192.168.1.5:4300/q3.pdf', 'http://192.168.1.5:4300/q3.pdf'],
  ['http://mac.local/q3.pdf', 'http://mac.local/q3.pdf'],
])('asks for %s by https, unless it lies in the local network', (address, secure) => {
  expect(secureAddress(address)).toBe(secure);
});
