import type { ProfileInstrument } from '../common/records';
import { editBetween, withEdit } from './list-edits';

/** "ABC" is a list of three instruments */
const list = (names: string): ProfileInstrument[] =>
  Array.from(names, (Ticker) => ({ Id: Ticker.charCodeAt(0), Ticker, Name: null, Market: '', Company: '' }));
const named = (entries: readonly ProfileInstrument[]) => entries.map(({ Ticker }) => Ticker).join('');

it.each([
  // The steps on this device, what the service has by then, and what becomes of it
  ['ABC AC', 'ABC', 'AC'],
  ['ABC AC', 'ABCX', 'ACX'],
  ['ABC ABCD', 'XABC', 'XABCD'],
  // Added or removed on both devices
  ['ABC ABCD', 'ABCD', 'ABCD'],
  ['ABC AC', 'AC', 'AC'],
  // Removed elsewhere
  ['ABC ABCD', 'AC', 'ACD'],
  // Back to where it was: the service may have taken the first step already
  ['ABC AC ACB', 'AC', 'ACB'],
  ['ABC ABCD ABC', 'ABCD', 'ABC'],
  // Moved here, elsewhere, and added before it was moved
  ['ABC CAB', 'ABC', 'CAB'],
  ['ABC CAB', 'AXBC', 'CXAB'],
  ['ABC AB', 'CBA', 'BA'],
  ['AB ABC CAB CA', 'ABX', 'CXA'],
  ['ABC CAB CABD', 'BC', 'CBD'],
  ['ABC ', 'ABC', ''],
  [' AB', 'X', 'XAB'],
])('keeps what another device did beside the changes %s: %s becomes %s', (steps, service, result) => {
  const lists = steps.split(' ').map(list);
  const edit = lists
    .slice(1)
    .reduce<ReturnType<typeof editBetween>>(
      (earlier, after, index) => editBetween(lists[index]!, after, earlier),
      undefined,
    );
  expect(named(withEdit(list(service), edit!))).toBe(result);
});

it('takes a list that is the same for no change', () => {
  expect(editBetween(list('AB'), list('AB'))).toBeUndefined();
});
