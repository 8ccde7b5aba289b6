import type { NumberRules } from './grouped-number';
import { TypedNumber } from './typed-number';

const english: NumberRules = {
  style: { decimal: '.', thousand: ',', easternArabic: false },
  decimals: 2,
  maxLength: 15,
};
const german = { ...english, style: { ...english.style, decimal: ',', thousand: '.' } };
const french = { ...german, style: { ...german.style, thousand: '\u00a0' } };
const arabic = { ...english, style: { ...english.style, easternArabic: true } };
const whole = { ...german, decimals: 0 };

/** What the field shows after each key, and its value at the end. "<" deletes the last character. */
function typed(keys: string, rules: NumberRules): { shown: string[]; value: string } {
  const number = new TypedNumber();
  let [text, value] = ['', ''];
  const shown = keys.split('').map((key) => {
    const now = key === '<' ? text.slice(0, -1) : text + key;
    const deletion = key === '<' ? 'backwards' : 'none';
    ({ text, value } = number.change(text, { text: now, cursor: now.length }, rules, { deletion }));
    return text;
  });
  return { shown, value };
}

it.each([
  ['1.234', german, '1 1. 1.2 1.23 1.234', '1234'],
  ['1.5', german, '1 1. 1.5', '1.5'],
  ['1.234.567', german, '1 1. 1.2 1.23 1.234 1.234. 1.234.5 1.234.56 1.234.567', '1234567'],
  ['1,234', english, '1 1, 1,2 1,23 1,234', '1234'],
  ['1,5', english, '1 1, 1,5', '1.5'],
  ['1.234<5', german, '1 1. 1.2 1.23 1.234 1.23 1.235', '1235'],
  ['1.23<<<5', german, '1 1. 1.2 1.23 1.2 1. 1 15', '15'],
])('keeps %s on screen as it is typed', (keys, rules, shown, value) => {
  expect(typed(keys, rules)).toEqual({ shown: shown.split(' '), value });
});

it.each([
  ['1234.5', german, '1.234,5', '1234.5'],
  ['1.234,56', german, '1.234,56', '1234.56'],
  ['1,234.56', german, '1.234,56', '1234.56'],
  ['1.2345', german, '12.345', '12345'],
  ['0.5', german, '0,5', '0.5'],
  ['1.5.7', german, '1.57', '1.57'],
  ['1.234,56', english, '1,234.56', '1234.56'],
  ['1.234.567', english, '1,234,567', '1234567'],
  ['12.567', english, '12.56', '12.56'],
  ['12.567<', english, '12.5', '12.5'],
  ['12.5678,9', english, '12.56', '12.56'],
  ['12e3..4', english, '123.4', '123.4'],
  ['1234.5', french, '1\u00a0234,5', '1234.5'],
  ['1234٫5', arabic, '١,٢٣٤.٥', '1234.5'],
  ['١٢،٥', arabic, '١٢,٥', '12.5'],
  ['１２３４．５', english, '1,234.5', '1234.5'],
  ['12。5', english, '12.5', '12.5'],
  ['5²', english, '5', '5'],
  ['1.000', whole, '1.000', '1000'],
  ['1.', whole, '1', '1'],
])('reads %s as it is typed', (keys, rules, text, value) => {
  const after = typed(keys, rules);
  expect([after.shown.at(-1), after.value]).toEqual([text, value]);
});

it.each([
  ['1234.5', german, '1.234,5'],
  ['1.234,56', english, '1,234.56'],
  ["1'234.50", german, '1.234,50'],
  ['1 234,5', english, '1,234.5'],
  ['3.6725', german, '3,67'],
  ['1.000', { ...english, decimals: 0 }, '1,000'],
  ['1234.5', whole, ''],
  ['1.2.3', english, ''],
  ['999999999999999', english, ''],
])('reads %s as it is pasted', (text, rules, after) => {
  const now = { text, cursor: text.length };
  expect(new TypedNumber().change('', now, rules, { deletion: 'none', isWhole: true }).text).toBe(after);
});

it.each([
  ['puts a digit before an open separator', '1.5', '9|1.5', '9|1,5', '91.5'],
  ['and one behind it', '1.5', '1.9|5', '1,9|5', '1.95'],
  ['takes an open separator away', '1.234.5', '1.234|5', '12.34|5', '12345'],
  ['takes a point for the decimal sign where two digits follow', '1234', '1.2.|34', '12,|34', '12.34'],
  ['and leaves it out between thousands', '1234567', '1.234.|.567', '1.234|.567', '1234567'],
])('%s', (_, keys, changed, after, value) => {
  const number = new TypedNumber();
  let before = '';
  for (const key of keys) {
    const text = before + key;
    before = number.change(before, { text, cursor: text.length }, german, { deletion: 'none' }).text;
  }
  const at = (text: string) => ({ text: text.replace('|', ''), cursor: text.indexOf('|') });
  const deletion = changed.length <= before.length ? 'backwards' : 'none';
  expect(number.change(before, at(changed), german, { deletion })).toEqual({ ...at(after), value });
});
