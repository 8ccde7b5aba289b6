import en from '../../assets/data/lang/en.json';
import { GlobalVars } from '../../common/global-vars';
import { FigureRows } from './figure-rows';

const customcurrency = { source: 'GBP', destination: 'GBX', rate: 100 };
const globals = Object.assign(new GlobalVars(), {
  phrasesData: en,
  configData: { common: { customcurrency } },
});
const rows = (code: string, decimalDigits: number) =>
  new FigureRows(globals, 'ShareGraph', { code, name: code, decimalDigits, isChosen: true });

const MISSING = [undefined, null, '', 'n/a'];

it('tells a figure that is missing from a 0 that the service has sent', () => {
  const { amount, change, percent, large, number } = FigureRows.prototype;
  for (const make of [amount, change, percent, number]) {
    const values = [...MISSING, 0, '0'].map((value) => make.call(rows('AED', 2), 'Last', value).value);
    expect(values).toEqual(['–', '–', '–', '–', '0.00', '0.00']);
  }
  const sizes = [...MISSING, 0].map(
    (value) => large.call(rows('AED', 2), 'MarketCap', value, 'millions').value,
  );
  expect(sizes).toEqual(['–', '–', '–', '–', '0.00']);
});

it.each([
  ['amount in the shown currency', rows('GBP', 1).amount('Last', '1.25'), { label: 'Last', value: '125.0' }],
  ['price with its currency', rows('GBP', 1).price('Last', 1.25), { value: '125.0', unit: 'GBP' }],
  ['price that is missing', rows('GBP', 1).price('Last', null), { value: '–', unit: undefined }],
  [
    'rise with its currency',
    rows('OMR', 3).change('Change', 2, { unit: ' OMR' }),
    { value: '+2.000 OMR', tone: 'possitive-text icon-plus' },
  ],
  ['fall', rows('AED', 2).change('Change', -2), { value: '-2.00', tone: 'negative-text icon-minus' }],
  ['rise in percent', rows('AED', 3).percent('ChangePercent', 0.5), { value: '0.50%' }],
  [
    'large number in its unit',
    rows('AED', 3).large('MarketCap', 1_234_567_890, 'billions'),
    { id: 'marketcap', label: 'Market Cap (bil)', value: '1.23' },
  ],
  [
    'large number without one',
    rows('AED', 3).large('NoOfShares', 1_234_567.8, undefined, { id: 'noshare' }),
    { id: 'noshare', label: 'Number of Shares', value: '1,234,568' },
  ],
  ['text that is missing', rows('AED', 2).text('Symbol', null), { id: 'symbol', value: '–' }],
  ['chosen currency', rows('AED', 2).currencyName(), { label: 'Currency', mark: 'custom', value: 'AED' }],
])('makes the row of a %s', (_, figure, row) => {
  expect(figure).toMatchObject(row);
});
