import type { ProfileInstrument } from '../common/records';
import { editBetween, withEdit } from './list-edits';

/** "ABC" is a list of three instruments */
const list = (names: string): ProfileInstrument[] =>
  Array.from(names, (Ticker) => ({ Id: Ticker.charCodeAt(0), Ticker, Name: null, Market: '', Company: '' }));
const named = (entries: readonly ProfileInstrument[]) => entries.map(({ Ticker }) => Ticker).join('');

it.each([
  // Lists after each edit on this device, the service's list by then, and the expected result
  ['ABC AC', 'ABC', 'AC'],
  ['ABC AC', 'ABCX', 'ACX'],
  ['ABC ABCD', 'XABC', 'XABCD'],
  // Added or removed on both devices
  ['ABC ABCD', 'ABCD', 'ABCD'],
  ['ABC AC', 'AC', 'AC'],
  // Removed on another device
  ['ABC ABCD', 'AC', 'ACD'],
  // Undone here: the service may have the first edit already
  ['ABC AC ACB', 'AC', 'ACB'],
  ['ABC ABCD ABC', 'ABCD', 'ABC'],
  // Moved here, moved on another device, and added before it was moved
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
