import { offeredLanguages } from './offered-languages';

const all = ['en-gb', 'ja-jp', 'de-de', 'ar-ae', 'zh-cn'].map((value) => ({ name: value, value }));

it.each([
  ['all, in their own order', undefined, undefined, 'en-gb ja-jp de-de ar-ae zh-cn'],
  ['the preferred ones first', undefined, 'ar,de', 'ar-ae de-de en-gb ja-jp zh-cn'],
  [
    'a place for each preferred one, whether offered or not',
    undefined,
    'fr,ar',
    'en-gb ar-ae ja-jp de-de zh-cn',
  ],
  ['the preferred ones of a list', undefined, ['ar', 'de'], 'ar-ae de-de en-gb ja-jp zh-cn'],
  ['the preferred ones of a text with blanks', undefined, 'ar, de', 'ar-ae de-de en-gb ja-jp zh-cn'],
  ['those that a list names', ['ar-ae', ' en-gb'], '', 'en-gb ar-ae'],
  ['those that a text names', 'de-de,ar-ae', 'ar,', 'ar-ae de-de'],
])('offers %s', (_, enabled, preferred, expected) => {
  expect(
    offeredLanguages(all, enabled, preferred)
      .map(({ value }) => value)
      .join(' '),
  ).toBe(expected);
});
