import { keyFigureTable } from './key-figure-table';

const series = (SerieName: string, WorkSheetName: string, ...keys: string[]) => ({
  SerieName,
  WorkSheetName,
  Data: keys.map((Key, Value) => ({ Key, Value })),
});
const list = [
  series('late', 'A', '2022', '2023', '2024'),
  series('full', 'B', '2023', '2024', '2025'),
  series('old', 'A', '2001', '2002'),
];

it('puts each value below its own period, the latest that any series has', () => {
  const { periods, groups } = keyFigureTable(list, 3, ({ WorkSheetName }) => WorkSheetName);
  const keys = groups.map(({ title, rows }) => [title, ...rows.map(({ cells }) => cells.map((c) => c?.Key))]);
  expect(periods).toEqual(['2025', '2024', '2023']);
  expect(keys).toEqual([
    ['A', [undefined, '2024', '2023'], ['2002', '2001']],
    ['B', ['2025', '2024', '2023']],
  ]);
});

it('knows quarters, periods of other names, and companies that want none', () => {
  const periodsOf = (most: number, ...keys: string[]) =>
    keyFigureTable([series('', '', ...keys)], most, () => '').periods;
  expect(periodsOf(2, 'Q3 2025', 'Q4 2025', 'Q1 2026')).toEqual(['Q1 2026', 'Q4 2025']);
  expect(periodsOf(2, 'first', 'second', 'third')).toEqual(['third', 'second']);
  expect(periodsOf(0, '2025')).toEqual([]);
});
