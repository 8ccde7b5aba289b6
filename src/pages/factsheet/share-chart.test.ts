import { GlobalVars } from '../../common/global-vars';
import { shareChart, shortVolume } from './share-chart';

it.each([
  [0, '0'],
  [950, '950'],
  [1000, '1k'],
  [1500, '2k'],
  [1e6, '1M'],
  [1e9, '1B'],
  [2.5e12, '2,500B'],
])('writes a volume of %d as %s', (volume, text) => {
  expect(shortVolume(new GlobalVars(), volume)).toBe(text);
});

it.each([
  ['', ['HKD', 'HKD'], 'HKD'],
  ['', ['HKD', 'CNY'], 'HKD / CNY'],
  ['USD', ['HKD', 'CNY'], 'USD'],
])('with "%s" chosen, prices in %j stand below "%s"', (value, currencies, name) => {
  const globals = new GlobalVars();
  globals.generalSettings.currency = { isDefault: !value, value };
  const records = currencies.map((Currency, Instrument) => ({
    Instrument,
    Currency,
    ChartData: [],
    convertedData: [],
  }));
  expect(shareChart(records, globals).settings.yName).toBe(name);
});
