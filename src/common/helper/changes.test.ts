import { dayChange, formatChange, toneOf, type ChangeForm } from './changes';

const british = { decimal: '.', thousand: ',', easternArabic: false };

it.each<[value: unknown, form: ChangeForm, text: string]>([
  [1.25, {}, '1.25'],
  [1.25, { plus: true }, '+1.25'],
  [0, { plus: true }, '0.00'],
  [0, { plus: 'from-zero' }, '+0.00'],
  [-1.25, { plus: 'from-zero' }, '-1.25'],
  [0.004, { plus: true, unit: '%' }, '+0.00%'],
  [-0.004, { plus: true, unit: '%' }, '-0.00%'],
  [1.25, { plus: true, unit: '%', brackets: true }, '(+1.25%)'],
  [0, { unit: '%', brackets: true }, '(0.00%)'],
  [0, { unit: '%', bareZero: true, brackets: true }, '(0.00)'],
  [1.25, { unit: '%', bareZero: true }, '1.25%'],
  [5, { unit: ' %', digits: 0 }, '5 %'],
  [1234.5, { unit: ' OMR', digits: 3, plus: true }, '+1,234.500 OMR'],
  ['1.25', { plus: true }, '+1.25'],
  ...[null, undefined, '', ' ', 'n/a', NaN, Infinity, [], true].map(
    (missing): [unknown, ChangeForm, string] => [missing, { unit: '%', plus: true, brackets: true }, '–'],
  ),
])('writes the change %j in the form %j as %j', (value, form, text) => {
  expect(formatChange(value, british, form)).toBe(text);
});

it('converts the digits for Arabic and leaves the signs', () => {
  const form: ChangeForm = { plus: true, unit: '%', brackets: true };
  expect(formatChange(1.25, { ...british, easternArabic: true }, form)).toBe('(+١.٢٥%)');
});

it.each([
  [0.001, 'possitive-text icon-plus', 'icon-plus'],
  ['-2', 'negative-text icon-minus', 'icon-minus'],
  [0, '', ''],
  [null, '', ''],
])('marks the change %j', (change, full, arrow) => {
  expect([toneOf(change), toneOf(change, 'arrow')]).toEqual([full, arrow]);
});

describe('what a price has done since the previous close', () => {
  it.each([
    ['0 for a share that was just listed', { Last: 12.3, PrevClose: 0 }, [0, 0, 0]],
    ['told by the change where the close is missing', { Last: '12', Change: '-3' }, [15, -3, -20]],
    ['unknown without either', { Last: 12.3 }, [NaN, NaN, NaN]],
    ['unknown without a price', { PrevClose: 12 }, [12, NaN, NaN]],
  ])('is %s', (_, row, figures) => {
    const { previous, change, percent } = dayChange(row);
    expect([previous, change, percent]).toEqual(figures);
  });
});
