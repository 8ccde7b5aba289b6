import { GlobalVars } from '../../common/global-vars';
import { shortVolume } from './share-chart';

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
