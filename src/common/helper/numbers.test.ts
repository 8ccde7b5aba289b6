import { currencyRate, formatNumber, toWesternDigits } from './numbers';

const british = { decimal: '.', thousand: ',', easternArabic: false };

describe('formatNumber', () => {
  it.each<[value: unknown, digits: unknown, parentheses: boolean, text: string]>([
    [1234.5, 2, false, '1,234.50'],
    [1000000, 2, false, '1,000,000.00'],
    [999.999, 2, false, '1,000.00'],
    [12.3456, 3, false, '12.346'],
    [512, 0, false, '512'],
    [-1234.5, 2, false, '-1,234.50'],
    [-1234.5, 2, true, '(1,234.50)'],
    [-0.001, 2, false, '-0.00'],
    [-0.001, 2, true, '(0.00)'],
    [0.005, 2, false, '0.01'],
    [1.005, 2, false, '1.00'],
    [2.5, 0, false, '3'],
    [0.125, 2, false, '0.13'],
    [1e21, 1, false, '1,000,000,000,000,000,000,000.0'],
    ['42', undefined, false, '42.00'],
    ['1,234', 2, false, '0.00'],
    ['', 2, false, '0.00'],
    [null, 2, false, '0.00'],
    ['n/a', 2, false, '0.00'],
    [1.5, -3, false, '1.500'],
    [1.5, 'many', false, '1.50'],
  ])('writes %j with %j decimals (parentheses %s) as %s', (value, digits, parentheses, text) => {
    expect(formatNumber(value, british, digits, parentheses)).toBe(text);
  });

  it('takes separators and Eastern Arabic digits from the settings', () => {
    expect(formatNumber(-1234.5, { decimal: ',', thousand: '\u00a0', easternArabic: false })).toBe(
      '-1\u00a0234,50',
    );
    const arabic = formatNumber(1234.5, { ...british, easternArabic: true });
    expect(arabic).toBe('١,٢٣٤.٥٠');
    expect(toWesternDigits(arabic)).toBe('1,234.50');
  });
});

it('converts only amounts whose currency the company replaces', () => {
  const custom = { source: 'GBP', destination: 'GBX', rate: 100 };
  expect([currencyRate(custom, 'GBP'), currencyRate(custom, 'AED'), currencyRate(undefined, 'GBP')]).toEqual([
    100, 1, 1,
  ]);
});
