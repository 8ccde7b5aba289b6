import type { NumberRules } from './grouped-number';
import { TypedNumber } from './typed-number';

const english: NumberRules = {
  style: { decimal: '.', thousand: ',', easternArabic: false },
  decimals: 2,
  maxLength: 15,
};
const german = { ...english, style: { ...english.style, decimal: ',', thousand: '.' } };
const arabic = { ...english, style: { ...english.style, easternArabic: true } };
const whole = { ...german, decimals: 0 };

/** "<" deletes */
function typed(keys: string, rules: NumberRules): string {
  const number = new TypedNumber();
  return keys.split('').reduce((before, key) => {
    const text = key === '<' ? before.slice(0, -1) : before + key;
    const deletion = key === '<' ? 'backwards' : 'none';
    return number.change(before, { text, cursor: text.length }, rules, { deletion }).text;
  }, '');
}

it.each([
  ['1234.5', german, '1.234,5'],
  ['1.234', german, '1.234'],
  ['1.234.567', german, '1.234.567'],
  ['1.234,56', german, '1.234,56'],
  ['1,234.56', german, '1.234,56'],
  ['1.2345', german, '12.345'],
  ['1.5', german, '1,5'],
  ['1.5.7', german, '1,57'],
  ['1.234<', german, '123'],
  ['1.23<<<5', german, '15'],
  ['1.234,56', english, '1,234.56'],
  ['12.567', english, '12.56'],
  ['12.5678,9', english, '12.56'],
  ['12e3..4', english, '123.4'],
  ['1234٫5', arabic, '١,٢٣٤.٥'],
  ['1.000', whole, '1.000'],
])('reads %s as it is typed', (keys, rules, text) => {
  expect(typed(keys, rules)).toBe(text);
});

it.each([
  ['1234.5', german, '1.234,5'],
  ['1.234,56', english, '1,234.56'],
  ["1'234.50", german, '1.234,50'],
  ['1 234,5', english, '1,234.5'],
  ['1234.5', whole, ''],
  ['1.2.3', english, ''],
])('reads %s as it is pasted', (text, rules, after) => {
  const now = { text, cursor: text.length };
  expect(new TypedNumber().change('', now, rules, { deletion: 'none', isWhole: true }).text).toBe(after);
});
