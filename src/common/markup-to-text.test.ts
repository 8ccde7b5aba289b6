import { markupToText } from './markup-to-text';

it.each([
  ['<p>R&amp;D day</p>\n<p>In Bergen,\n  by invitation</p>', 'R&D day\nIn Bergen, by invitation'],
  ['<h3>Agenda</h3>Results<ul><li>Questions</li><li>Lunch</li></ul>', 'Agenda\nResults\nQuestions\nLunch'],
  ['One<br>two<br/><br/>three', 'One\ntwo\n\nthree'],
  ['<p>One<br></p><p>two</p><br><p>three</p><p><br></p><p>four</p>', 'One\ntwo\n\nthree\n\nfour'],
  ['<div><style>p { color: red }</style>The call</div>', 'The call'],
])('reads %j', (markup, words) => {
  expect(markupToText(markup)).toBe(words);
});
