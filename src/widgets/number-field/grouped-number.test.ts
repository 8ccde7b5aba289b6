import { numberText, plainNumber, regroup, type NumberRules } from './grouped-number';

const english: NumberRules = {
  style: { decimal: '.', thousand: ',', easternArabic: false },
  decimals: 2,
  maxLength: 15,
};
const german = { ...english, style: { decimal: ',', thousand: '.', easternArabic: false } };
const arabic = { ...english, style: { ...english.style, easternArabic: true } };
const whole = { ...english, decimals: 0, maxLength: 12 };

/** "|" stands for the cursor */
const at = (text: string) => ({ text: text.replace('|', ''), cursor: text.indexOf('|') });

it.each([
  ['groups a new digit', english, '123', '1234|', '1,234|'],
  ['keeps the cursor in the middle', english, '1,234', '1,92|34', '19,2|34'],
  ['takes a digit away in the middle', english, '12,345', '1|,345', '1|,345'],
  ['takes the digit before a separator', english, '1,234', '1|234', '|234'],
  ['takes decimals', english, '12.5', '12.56|', '12.56|'],
  ['refuses a third one', english, '12.56', '12.567|', '12.56|'],
  ['takes a digit before decimals', english, '12.56', '129|.56', '129|.56'],
  ['puts a zero before a separator', english, '', '.|', '0.|'],
  ['refuses letters', english, '12', '12e|', '12|'],
  ['refuses a second separator', english, '1.5', '1.5.|', '1.5|'],
  ['has German separators', german, '1.234,5', '1.234,56|', '1.234,56|'],
  ['takes Arabic digits in every language', english, '12', '12٣|', '123|'],
  ['shows them in Arabic', arabic, '١٢٣', '١٢٣4|', '١,٢٣٤|'],
  ['has Arabic separators too', german, '', '١٬٢٣٤٫٥|', '1.234,5|'],
  ['knows the Arabic decimal sign by itself', arabic, '١,٢٣٤', '١,٢٣٤٫|', '١,٢٣٤.|'],
  ['has no decimals for shares', whole, '12', '12.|', '12|'],
  ['ends where the field is full', whole, '123,456,789', '123,456,7890|', '123,456,789|'],
  ['may be emptied', english, '5', '|', '|'],
])('%s', (_, rules, before, now, after) => {
  expect(regroup(before, at(now), rules)).toEqual(at(after));
});

it('takes the digit behind a separator with the other key', () => {
  expect(regroup('1,234', at('1|234'), english, 'forwards')).toEqual(at('1|34'));
});

it('takes what is pasted as it is, the same number too', () => {
  expect(regroup('10,000', at('10000|'), english, 'none')).toEqual(at('10,000|'));
  expect(regroup('10,000', at('10|000'), english, 'none')).toEqual(at('10|,000'));
});

it('sends plain numbers only, and reads them in other separators', () => {
  expect(plainNumber('1.234,56', german.style)).toBe('1234.56');
  expect(plainNumber('١٢٣', arabic.style)).toBe('123');
  expect(['', '.', '..', '../1', '1e5'].map((text) => plainNumber(text, english.style))).toEqual([
    undefined, undefined, undefined, undefined, undefined,
  ]); // prettier-ignore
  expect(numberText('1234.5', german)).toBe('1.234,5');
});
