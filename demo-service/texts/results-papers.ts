/*
 * Turns the facts of one company and period into the text of its papers: a flat list of strings in
 * which "# " opens a heading, "| " a table row, and the rest is running text, bullets or numbered
 * items. The exported map leads from a paper's name to its builder. Builders combine fixed
 * sentences with chapters, story texts and tables, and spread every part into one list, so the
 * order of the spreads is the order on the page. They share no changing state, but rely on
 * facts.results having the current year first and the year before it second.
 */
import type { Period } from '../figures';
import type { Facts, Papers } from '../company-papers';
import { chapters } from './chapters';
import { balances, results, type KeyFigure } from './key-figures';
import { storyOf } from '../stories/story';
import { dateText, millions, numbered, perShare, roundAmount, tableRow } from './wording';

/**
 * The short form ends in its own space because table() joins it directly to the year: "Q1 " and
 * 2025 give "Q1 2025", while the empty one for fy gives plain "2025". The long form has to fit
 * after "for" in the income chapter. Key q3 covers nine months from January, not the third quarter
 * alone.
 */
const PERIODS: Record<Period, { short: string; long: string }> = {
  q1: { short: 'Q1 ', long: 'the three months to 31 March' },
  h1: { short: 'H1 ', long: 'the six months to 30 June' },
  q3: { short: '9M ', long: 'the nine months to 30 September' },
  fy: { short: '', long: 'the financial year to 31 December' },
};

/**
 * Takes the two years by position. The exclamation marks only quiet the type checker: with fewer
 * than two results, reading figures of undefined throws.
 */
const chaptersOf = ({ company, results: [now, before] }: Facts) =>
  chapters(company, now!.figures, before!.figures);

/**
 * Builds the header from facts.results, one column per year, so each row must bring its values in
 * that same order and number; nothing checks this. Every value is rounded on its own, which is why
 * sums may be off: 1,002 split into 501, 250.5 and 250.5 prints as 501, 251 and 251, together
 * 1,003.
 */
const table = (facts: Facts, name: string, rows: [name: string, ...values: number[]][]): string[] => [
  tableRow(name, ...facts.results.map(({ year }) => `${PERIODS[facts.period].short}${year}`)),
  ...rows.map(([label, ...values]) =>
    tableRow(label, ...values.map((value) => Math.round(value).toLocaleString('en'))),
  ),
];

/** Table of the app's key figures, without those that have another unit than money */
const amounts = (facts: Facts, figures: KeyFigure[]) =>
  table(
    facts,
    `${facts.currency} million`,
    figures
      .filter(({ unit }) => !unit)
      .map(({ en, value }) => [
        en,
        ...facts.results.map((reported) => value?.(reported.figures, reported.year) ?? 0),
      ]),
  );

/**
 * Applies the same share of revenue to every year, as the story holds one part per activity. Parts
 * are fractions that should add up to 1: a part of 0.5 of 4,981 gives 2,490.5 and prints as
 * "2,491". The opening sentence says three, so it must change if a story lists another number of
 * activities.
 */
const activities = (facts: Facts): string[] => [
  'Revenue comes from three sources:',
  ...table(
    facts,
    `${facts.currency} million`,
    storyOf(facts.company).activities.map(([name, part]) => [
      name,
      ...facts.results.map(({ figures }) => figures.revenue * part),
    ]),
  ),
];

/**
 * Numbers come from the position in the list, so a new note shifts those after it. The last note
 * depends on the period but keeps its number: only fy statements are called audited, the others
 * reviewed. The limit for related parties is converted from dirhams and cut to one significant
 * digit: at a rate of 0.27, 2,000,000 becomes 540,000 and prints as 500,000.
 */
const notes = ({ period, final, interim, currency }: Facts): string[] =>
  numbered([
    'Basis. The statements follow the International Financial Reporting Standards. Methods and estimates are those of the last annual statements. Amounts are rounded to the million, so that sums may differ slightly.',
    'Seasons. Demand is highest from July to September. These three months bring 29 per cent of a year’s revenue, the first three 22 per cent.',
    'Equipment. Buildings and machines are written down over the time for which they will be used, at most 30 years. Nothing had to be written down beyond that.',
    'Loans. All conditions were met. Nine tenths of the interest are fixed.',
    `Dividends. The final dividend is ${perShare(final.paid, currency)}, payable on ${dateText(final.payDay)}. The latest interim dividend is ${perShare(interim.paid, currency)}, payable on ${dateText(interim.payDay)}.`,
    'Customers. Bills are due within 45 days. Less than one per cent of them were unpaid after 90 days, and half of that amount has been provided for.',
    `Related parties. Companies in which members of the Board hold shares delivered goods and services for less than ${roundAmount(2_000_000, currency)}, at market prices.`,
    'Later events. Nothing has happened since the end of the period that would change these statements.',
    period === 'fy'
      ? 'Audit. The auditors have audited the statements and given an opinion without reservations.'
      : 'Review. The auditors have reviewed the statements. A review is less than an audit.',
  ]);

/** Financial statements. Those attached to a release begin with its text. */
const statements = (facts: Facts): string[] => [
  ...facts.text,
  '# Income',
  `The tables show ${facts.issuer} and all companies that it controls, for ${PERIODS[facts.period].long}.`,
  ...amounts(facts, results),
  ...activities(facts),
  '# Cash flow and balance sheet',
  ...amounts(facts, balances),
  'New loans, repayments and dividends make up the rest of the change in cash.',
  '# Notes to the statements',
  ...notes(facts),
];

/**
 * Sets bullets with two years ahead of a table with every year in facts.results. The table's
 * heading promises three years, so the facts need three entries for it to hold.
 */
const presentation = (facts: Facts): string[] => {
  // Inside this function strategy means the chapter's lines and hides the builder of the same name
  // further down. The chapter called results is left out here, since taking it under that name
  // would hide the imported key figures that the table needs.
  const { operations, finances, outlook, strategy } = chaptersOf(facts);
  const [now, before] = facts.results.map(({ figures }) => figures);
  // Expects a value that is already in millions, because nothing divides it: 4981 in AED becomes
  // "AED 4,981 million".
  const amount = (value: number) => millions(value, facts.currency);
  // The story's sentence loses its final full stop to match the other bullets. The pattern is tied
  // to the end of the text, so a point inside a figure such as 3.5 stays.
  return [
    '# In short',
    `• Revenue of ${amount(now!.revenue)}, after ${amount(before!.revenue)}`,
    `• Net profit of ${amount(now!.profit)}, after ${amount(before!.profit)}`,
    `• ${storyOf(facts.company).words.run.en.replace(/\.$/, '')}`,
    '# Three years side by side',
    ...amounts(facts, [...results, ...balances]),
    ...activities(facts),
    ...operations,
    ...finances,
    ...strategy,
    ...outlook,
  ];
};

const managementReport = (facts: Facts): string[] => {
  // The chapter is renamed to business because results must go on meaning the imported key
  // figures, which amounts() receives below.
  const { results: business, operations, finances, risks, people, outlook } = chaptersOf(facts);
  return [
    ...amounts(facts, results),
    ...business,
    ...operations,
    ...finances,
    ...risks,
    ...people,
    ...outlook,
  ];
};

/**
 * Takes in every chapter through Object.values, in the order in which chapters() creates its
 * properties. A chapter added or moved there therefore changes this report without an edit here,
 * unlike the builders that pick chapters by name. The flat() call removes one level, from lists of
 * lines to lines.
 */
const annualReport = (facts: Facts): string[] => [
  '# To our shareholders',
  `${facts.results[0]!.year} was a good year for ${facts.issuer}. ${storyOf(facts.company).words.run.en} For this year the Board proposes a final dividend of ${perShare(facts.final.paid, facts.currency)}. Together with the interim dividend, half of the net profit goes to you.`,
  'We thank everyone who works for the company, our customers for their trust, and you for yours.',
  '# Key figures',
  ...amounts(facts, [...results, ...balances]),
  ...Object.values(chaptersOf(facts)).flat(),
];

/**
 * Needs only the first result and throws if there is none. The wording speaks of a whole year
 * ending on 31 December whatever facts.period says, so it suits facts of a full year.
 */
const auditorsReport = ({ issuer, results: [now] }: Facts): string[] => [
  '# To the shareholders',
  `We have audited the financial statements of ${issuer} and all companies that it controls for ${now!.year}: the balance sheet, the statements of income, of changes in equity and of cash flows, and the notes.`,
  '# Opinion',
  `In our opinion the statements give a true and fair view of the financial position of the group on 31 December ${now!.year}, and of its results and cash flows in that year, in line with the International Financial Reporting Standards.`,
  '# Basis of the opinion',
  'We have followed the International Standards on Auditing. We are independent of the group, as the code of ethics of our profession and the laws of its home country ask of us. The evidence that we have gathered is sufficient for our opinion.',
  '# What mattered most in the audit',
  'Value of buildings and equipment. They make up the largest part of the assets. Their value depends on how long they will be used and on what they will earn. We compared the assumptions with contracts, results so far and the reports of independent engineers, and calculated the values anew for the five largest.',
  'Revenue from long contracts. Many contracts have a fixed and a variable part. We read all new contracts, tested the systems that record what is supplied, and asked customers to confirm what they owed at the end of the year.',
  'Loans. A breach of a loan’s conditions could make it due at once. We calculated the agreed ratios for every loan and found all of them met.',
  '# Other information',
  'The Board is responsible for the other parts of the annual report. We have read them and found nothing that contradicts the statements or what we learned in the audit.',
  '# Responsibility of the Board',
  'The Board prepares the statements and sees to the controls that keep them free of material errors, whether through fraud or by mistake. It also judges whether the group can continue its business, and says so in the statements.',
  '# Our responsibility',
  'We are to obtain reasonable assurance that the statements as a whole are free of material errors. That is a high degree of assurance, but no guarantee that an audit will find every error. Errors are material if they could change the decisions of those who rely on the statements.',
  'We used our professional judgement throughout, looked for the risks of material errors, and designed our tests to answer them. We have reported to the audit committee on the scope of the audit, on its timing and on all that we found.',
  '# Further legal requirements',
  'The company has kept proper books. The report of the Board agrees with them. We know of no breach of company law or of the articles of association that would have had a material effect on the business or its financial position.',
];

const sustainabilityReport = (facts: Facts): string[] => {
  const { people } = chaptersOf(facts);
  // The rows come with their own units and finished cells, so they go straight to tableRow and
  // skip the rounding in table().
  const { rows, text } = storyOf(facts.company).sustainability;
  // The report covers the year before its publication. Reading the year in UTC keeps it
  // independent of the machine's time zone: midnight UTC on 1 January 2026 is still 2025 in New
  // York, and local time would give 2024 instead of 2025.
  const year = facts.day.getUTCFullYear() - 1;
  // The empty first cell stands above the labels, so each row of the story has to hold a label,
  // the reported year and the year before, in this order. Years are joined as plain numbers and
  // get no thousands separator.
  return [
    ...facts.text,
    '# The year in figures',
    tableRow('', year, year - 1),
    ...rows.map((cells) => tableRow(...cells)),
    ...text,
    ...people,
    '# Suppliers',
    `Everyone who delivers for more than ${roundAmount(1_000_000, facts.currency)} a year signs our code: no child or forced labour, wages on time, safe work. Independent inspectors visited 37 factories and camps. In four of them something had to change within three months, and it did.`,
    '# Aims until 2030',
    ...numbered([
      'Half the emissions of our own operations',
      'Half the fresh water',
      'Nine tenths of all waste used again',
      'Four women among every ten employees',
    ]),
    '# Assurance',
    'An independent auditor has checked the figures of this report with limited assurance and found nothing that would speak against them.',
  ];
};

const strategy = (facts: Facts): string[] => {
  // Renamed to aims so that the chapter doesn't hide the function it is used in.
  const { strategy: aims, operations, people, risks, outlook } = chaptersOf(facts);
  return [...aims, '# Where we stand', ...activities(facts), ...operations, ...people, ...risks, ...outlook];
};

const projectFinance = (facts: Facts): string[] => {
  const { finances, risks, outlook } = chaptersOf(facts);
  // The phases hold finished text, not amounts per year, so they bypass table() too. In each row
  // the two shares add up to 100%, with an empty cell where there are no loans yet.
  return [
    '# How a project is paid for',
    tableRow('Phase', 'Own money', 'Loans'),
    ...[
      ['Studies, permits and design', '100%', ''],
      ['First year of construction', '60%', '40%'],
      ['Second year of construction', '15%', '85%'],
      ['Finished project', '28%', '72%'],
    ].map((cells) => tableRow(...cells)),
    'Own money comes first, so that lenders see a site at work before they pay. Builders get their money when a step is finished, not before. A tenth of it is held back until everything has worked for a year.',
    '# What lenders look at',
    'Banks ask four questions. Who buys, and for how long? How sure is the income? Who bears delays? What happens if something breaks? Long contracts, careful studies, builders with a name, and full insurance answer them. On average nine banks have made an offer for each loan.',
    'A loan carries interest of between 1.3 and 1.8 percentage points above the market rate, fixed for its whole term for nine tenths of the amount. After three years the loan is usually replaced by a cheaper one.',
    ...finances,
    '# The group’s figures',
    ...amounts(facts, balances),
    ...risks,
    ...outlook,
  ];
};

/**
 * Five names lead to the same statements builder. The name doesn't choose the period: that comes
 * from facts.period alone, so the caller has to pass facts that match the name. The shorthand
 * entry takes its key from the function, and renaming strategy would rename the paper as well.
 */
export const resultsPapers: Papers = {
  'full year results': statements,
  'first quarter results': statements,
  'half year results': statements,
  'nine month results': statements,
  'financial statements': statements,
  'presentation to investors': presentation,
  'results presentation': presentation,
  'management report': managementReport,
  'annual report': annualReport,
  'auditors report': auditorsReport,
  'sustainability report': sustainabilityReport,
  strategy,
  'project finance': projectFinance,
};
