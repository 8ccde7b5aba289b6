import { GlobalVars } from '../../common/global-vars';
import { dayCandles } from './day-candles';

const globals = Object.assign(new GlobalVars(), { configData: {}, phrasesData: {} });
const currency = { code: 'AED', name: 'Dirham', decimalDigits: 2, isChosen: false };
const day = (date: number, Open: number | null, Close: number) => ({
  Date: `2026-12-${date}T00:00:00`,
  Open: Open as number,
  High: 5,
  Low: 1,
  Close,
  Volume: 0,
});

it('colours each day by its own direction, an unchanged one as fallen, and leaves out what has no price', () => {
  const rows = [day(14, 2, 3), day(15, 3, 2), day(16, 2, 2), day(17, null, 2)];
  const { series, settings } = dayCandles(rows, rows[1]!, currency, globals);
  const [{ points, colorOf }] = series as [Required<(typeof series)[0]>];
  expect(points.map(colorOf)).toEqual(['#7ED321', '#AD2233', '#AD2233']);
  expect(settings.strongLabel).toBe(new Date(2026, 11, 15).getTime());
  const { color, rows: read } = settings.bubble!({ x: 0, groupSize: 1, values: [[2, 3, 1, 5]] });
  expect([color, ...read.map(({ id, value }) => `${id} ${value}`)]).toEqual([
    '#7ED321',
    'open 2.00',
    'close 3.00',
    'high 5.00',
    'low 1.00',
  ]);
});
