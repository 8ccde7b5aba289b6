import { labelBefore, leadingTo, listOf, sentenceEnd } from './punctuation';

it.each([
  ['en-gb', 'Date: ', '.', 'A, B'],
  ['fr-fr', 'Date\u00a0: ', '.', 'A, B'],
  ['ja-jp', 'Date：', '。', 'A、B'],
  ['zh-tw', 'Date：', '。', 'A、B'],
  ['ko-kr', 'Date: ', '.', 'A, B'],
  ['ar-ae', 'Date: ', '.', 'A، B'],
])('writes as %s does', (value, label, end, list) => {
  const globals = { generalSettings: { language: { value } } } as Parameters<typeof labelBefore>[0];
  expect([labelBefore(globals, 'Date'), sentenceEnd(globals, '2026/04/27')]).toEqual([label, end]);
  expect(sentenceEnd(globals, '2026. 4. 27.')).toBe('');
  expect(listOf(globals, ['A', 'B'])).toBe(list);
});

it('leaves no blank behind a wide colon', () => {
  expect(['期間：', 'Number:', 'not older than'].map(leadingTo)).toEqual([
    '期間：',
    'Number: ',
    'not older than ',
  ]);
});
