import { ChosenLines, type Offered } from './chosen-lines';

const offered = ['active', 'own', 'a', 'b', 'c', 'd', 'e'].map((id, at): Offered => ({
  id,
  ticker: id,
  name: id,
  isOwn: at < 2,
}));
const chosen = (taps: string, colors?: string[]) => {
  const lines = new ChosenLines(offered, colors);
  for (const id of taps.split(' ')) if (id) lines.toggle(offered.find((one) => one.id === id)!);
  return lines.all.map(({ id, color }) => `${id} ${color}`).join(', ');
};

it.each([
  ['the share that was on screen comes first', '', 'active #FFFFFF'],
  ['lines stand in the order of what is offered', 'b a', 'active #FFFFFF, a #7ED321, b #4A90E2'],
  ['the last own share stays', 'a active', 'active #FFFFFF, a #4A90E2'],
  ['another own share takes its place', 'a own active', 'own #7ED321, a #4A90E2'],
  ['a colour is free once its line is gone', 'a b a c', 'active #FFFFFF, b #7ED321, c #4A90E2'],
  ['a sixth line is not added', 'a b c d e', 'active #FFFFFF, a #4A90E2, b #7ED321, c #FF7F0E, d #FF6275'],
])('%s', (_, taps, expected) => expect(chosen(taps)).toBe(expected));

it('takes the usual colours where a company has configured too few', () =>
  expect(chosen('a b c d', ['#ffffff', '#112233'])).toBe(
    'active #FFFFFF, a #112233, b #4A90E2, c #7ED321, d #FF7F0E',
  ));
