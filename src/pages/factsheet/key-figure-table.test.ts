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

it.each([
  ['quarters', ['Q3 2025', 'Q4 2025', 'Q1 2026']],
  ['months', ['Mar 2025', 'Jun 2025', 'Sep 2025']],
  ['days', ['31/03/2025', '30/06/2025', '30/09/2025']],
  ['sums', ['6M 2025', '9M 2025', '12M 2025']],
  ['words', ['first', 'second', 'third']],
])('knows the latest of %s, also where the first series lacks it', (_, keys) => {
  const list = [series('short', '', ...keys.slice(0, 2)), series('full', '', ...keys)];
  expect(keyFigureTable(list, 2, () => '').periods).toEqual([keys[2], keys[1]]);
  expect(keyFigureTable(list, 0, () => '').periods).toEqual([]);
});

it('knows the order of periods although the first series have none in common', () => {
  const list = [
    series('begun', '', 'Q3 2025', 'Q4 2025'),
    series('ended', '', 'Q1 2025', 'Q2 2025'),
    series('full', '', 'Q1 2025', 'Q2 2025', 'Q3 2025', 'Q4 2025'),
  ];
  expect(keyFigureTable(list, 3, () => '').periods).toEqual(['Q4 2025', 'Q3 2025', 'Q2 2025']);
});

it('knows the order of quarters although no series has them all', () => {
  const list = [
    series('', '', 'Q1 2025', 'Q2 2025', 'Q4 2025'),
    series('', '', 'Q1 2025', 'Q2 2025', 'Q3 2025'),
  ];
  expect(keyFigureTable(list, 3, () => '').periods).toEqual(['Q4 2025', 'Q3 2025', 'Q2 2025']);
  expect(keyFigureTable(list.reverse(), 3, () => '').periods).toEqual(['Q4 2025', 'Q3 2025', 'Q2 2025']);
});
