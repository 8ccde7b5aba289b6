import type { KeyFinancialSeries } from '../../services/key-financial-service';
import { figuresOf, keyFigureTabs } from './key-figures';

const figure = (WorkSheetName: string, SerieName: string): KeyFinancialSeries => ({
  WorkSheetName,
  SerieName,
  Data: [],
});
const figures = {
  annual: [figure('B', '1'), figure('A', '2'), figure('B', '3'), figure('A', '4')],
  quarterly: [figure('C', '5')],
};
const shown = (tabs: { name: string; index: number }[]) =>
  keyFigureTabs({
    configData: { keyfinancials: { tabs: tabs.map((tab) => ({ ...tab, displayname: '' })) } },
  }).map((tab) => figuresOf(tab, figures).map(({ SerieName }) => SerieName));

it('shows quarters and years whole, or the worksheets that the company names', () => {
  expect(shown([])).toEqual([['5'], ['1', '2', '3', '4']]);
  expect(
    shown([
      { name: 'annual', index: 0 },
      { name: 'operations_annual', index: 1 },
      { name: 'annual', index: 2 },
      { name: 'Annual', index: 0 },
    ]),
  ).toEqual([['1', '3'], ['2', '4'], [], ['5']]);
});
