import { labelBefore, sentenceEnd } from './punctuation';

it.each([
  ['en-gb', 'Date: ', '.'],
  ['fr-fr', 'Date\u00a0: ', '.'],
  ['ja-jp', 'Date：', '。'],
  ['zh-tw', 'Date：', '。'],
  ['ko-kr', 'Date: ', '.'],
])('writes as %s does', (value, label, end) => {
  const globals = { generalSettings: { language: { value } } } as Parameters<typeof labelBefore>[0];
  expect([labelBefore(globals, 'Date'), sentenceEnd(globals, '2026/04/27')]).toEqual([label, end]);
  expect(sentenceEnd(globals, '2026. 4. 27.')).toBe('');
});
