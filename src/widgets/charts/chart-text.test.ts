import { GlobalVars } from '../../common/global-vars';
import type { ChartPoint } from './chart-model';
import { chartText } from './chart-text';

const day = new Date(2026, 11, 23).getTime();
const hour = 3_600_000;

it.each<[string, ChartPoint[], string]>([
  ['years', [[2024, 1], [2025, 2]], 'NRV: ٢٠٢٤ 1 – ٢٠٢٥ 2,  1,  2'],
  ['a single day', [[day, 3]], 'NRV: 23/12/2026 3'],
  ['the first price of a day', [[day + 10 * hour, 3]], 'NRV: 10:00 3'],
  ['candles by their closes', [[day, 3, 4, 2, 5], [day + 24 * hour, 4, 6, 3, 7]], 'NRV: 23/12/2026 4 – 24/12/2026 6,  2,  7'],
  ['the hours of a day', [[day + 9 * hour, 3], [day + 10 * hour, 4]], 'NRV: 09:00 3 – 10:00 4,  3,  4'],
])('tells %s', (_, points, text) => {
  const globals = Object.assign(new GlobalVars(), { isArabic: points[0]![0] < day, useEasternArabicNumbers: true });
  const series = { id: '', name: 'NRV', color: '', kind: 'line' as const, points, format: String };
  expect(chartText([series], globals)).toBe(text);
}); // prettier-ignore
