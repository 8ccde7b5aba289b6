import { getDisplayName, getThreeLetterLanguage } from './report-names';

it.each([
  ['AR_2019_ENG', {}, 'AR 2019'],
  ['AR_2019_ENG', { displayassuffix: true }, '2019 AR'],
  ['Q1_2019_ENG', { displayassuffix: true }, 'Q1 2019'],
  ['AR_2019_ENG', { hideprefix: 'AR_' }, '2019'],
  ['AR_2019_ENG', { groupbyyear: true }, 'AR'],
  ['AR_2019_ENG', { hideprefix: 'AR_', groupbyyear: true }, 'AR 2019'],
  ['ENG', {}, 'ENG'],
  ['Q1_Report_10_ENG', { groupbyyear: true }, 'Q1 Report 10'],
  ['AR_التقرير_السنوي_2025', { hideprefix: 'AR_', groupbyyear: true }, 'التقرير السنوي'],
  ['Q3_2026', { hideprefix: 'Q?_,H?_' }, '2026'],
  ['H1_2026', { hideprefix: 'Q?_,H?_' }, '2026'],
  ['AR_2026', { hideprefix: 'Q?_,H?_' }, 'AR 2026'],
  ['H1_2026', { hideprefix: 'Q?_, H?_' }, '2026'],
  ['H1_2026', { hideprefix: ['Q?_', 'H?_'] }, '2026'],
  ['Q3_2026', { hideprefix: '?Q_' }, 'Q3 2026'],
  ['Q3_2026', { hideprefix: 'AR_,' }, 'Q3 2026'],
  ['A+B_2026', { hideprefix: 'A+B_' }, '2026'],
  ['Report', { hideprefix: 'Re' }, 'Report'],
])('%s with %j is called "%s"', (base, tab, expected) => {
  expect(getDisplayName(base, tab, 'ENG')).toBe(expected);
});

it.each([
  ['de-de', 'en-gb,ar-ae', 'ENG'],
  ['ar-ae', 'en-gb,ar-ae', 'ARA'],
  ['de-de', 'sv-se,fi-fi', 'SWE'],
  ['de-de', null, 'ENG'],
  ['is-is', 'en-gb,is-is', 'ISL'],
  ['ar-ae', 'EN-GB, AR-AE', 'ARA'],
])('a user of %s with reports in %s reads those in %s', (chosen, offered, expected) => {
  expect(getThreeLetterLanguage(chosen, offered)).toBe(expected);
});
