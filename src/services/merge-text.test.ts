import { mergeText } from './merge-text';

it.each([
  [
    'in the middle',
    'Omar: Call at 9. Bring notes',
    'Call at 9.',
    'Call at 10.',
    'Omar: Call at 10. Bring notes',
  ],
  ['written as HTML', 'R&amp;D<br>day<br>Ask Omar', 'R&D\nday', 'Sales day', 'Sales day<br>Ask Omar'],
  ['that end in an escape', 'Omar &lt;R&amp;D&gt;', '<R&D>', 'Sales', 'Omar Sales'],
  ['within other words', 'Callers: Omar', 'Call', 'Meeting', 'Meeting\n\nCallers: Omar'],
  ['that are dropped', 'Call\n\nAsk Omar\n\nand Lea', 'Call', '', 'Ask Omar\n\nand Lea'],
  ['that are dropped before a line', 'Call\nAsk Omar\n\nand Lea', 'Call', '', 'Ask Omar\n\nand Lea'],
])('replaces words %s, and nothing else', (_, text, former, words, expected) => {
  expect(mergeText(text, former, words, '\n\n')).toBe(expected);
});

it.each([
  ['Dubai, hall 2', 'Online, hall 2'],
  ['Omar Inn, 5 Creek Road, Dubai, UAE', 'Online, Omar Inn, 5 Creek Road, Dubai, UAE'],
])("keeps the user's own address: %s", (text, expected) => {
  expect(mergeText(text, 'Dubai', 'Online', ', ', true)).toBe(expected);
});
