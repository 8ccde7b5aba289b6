import type { Facts, Papers } from '../company-papers';
import { dateText, tableRow } from './wording';

/** Legal basis, at the end of all notices */
const legalNote = ({ issuer, day }: Facts): string[] => [
  '# About this notice',
  `${issuer} publishes this notice under the exchange’s rules on continuing obligations. It reached the exchange and the supervisory authority on ${dateText(day)}, before trading began, and holds no inside information beyond what is stated.`,
  'The company has checked what it was told, but relies on those who have to notify it. If a figure turns out to be wrong, a corrected notice follows without delay and refers to this one.',
];

const holdings = (facts: Facts): string[] => [
  '# Who has notified',
  tableRow('Shareholder', 'Gulf Pension Fund'),
  tableRow('Kind', 'Pension fund under public law'),
  tableRow('Issuer', facts.issuer),
  tableRow('Reason', 'Purchase of shares on the exchange'),
  tableRow('Threshold', 'Five per cent of the votes, exceeded'),
  '# Votes',
  tableRow('Per cent', 'Before', 'Now'),
  tableRow('Shares held directly', '4.7', '5.0'),
  tableRow('Shares held by funds that it controls', '0.2', '0.2'),
  tableRow('Options and other instruments', '0.0', '0.0'),
  tableRow('In all', '4.9', '5.2'),
  '# Chain of control',
  'The fund is not controlled by anyone. It votes with its own shares itself, and instructs the funds below it how to vote. There is no agreement with other shareholders.',
  '# Aims of the shareholder',
  'The fund has told the company that it regards its holding as a long-term investment. It may buy or sell further shares within the next twelve months. It does not seek a seat on the Board, nor any change in the company’s financing or dividend policy.',
  'The purchase was paid for from the contributions of its members, without loans.',
  '# When shareholders must notify',
  'Whoever reaches, exceeds or falls below 5, 10, 15, 20, 25, 30, 50 or 75 per cent of the votes notifies the company and the authority within four trading days. Shares that somebody else holds on their behalf count too, as do options on shares. Votes are suspended for as long as a notification is overdue.',
  'From 30 per cent on, a shareholder has to make an offer to all others. Two shareholders hold more than five per cent at present; both are listed on the investor pages.',
  ...legalNote(facts),
];

function directorsDealings(facts: Facts): string[] {
  const { close, low } = facts.prices.at(-1)!;
  const purchases = [
    { shares: 25_000, price: low },
    { shares: 15_000, price: close },
  ];
  const all = purchases.reduce((sum, { shares }) => sum + shares, 0);
  const cost = purchases.reduce((sum, { shares, price }) => sum + shares * price, 0);
  const line = (name: string, shares: number, price: number) =>
    tableRow(
      name,
      shares.toLocaleString('en'),
      price.toFixed(2),
      Math.round(shares * price).toLocaleString('en'),
    );
  return [
    '# Who has bought',
    tableRow('Position', 'Member of the Board, independent'),
    tableRow('Issuer', facts.issuer),
    tableRow('Instrument', 'Ordinary shares'),
    tableRow('Transaction', 'Purchase on the exchange, not part of a share plan'),
    tableRow('Day', dateText(new Date(facts.prices.at(-1)!.day))),
    '# Purchases',
    tableRow(`Prices in ${facts.currency}`, 'Shares', 'Price', 'Amount'),
    ...purchases.map(({ shares, price }, index) => line(`Purchase ${index + 1}`, shares, price)),
    line('In all, average price', all, cost / all),
    '# What the rules ask for',
    'Members of the Board and of the management, and those who live with them, notify the company within three working days when they buy or sell its shares, bonds or options on them. The company publishes the notification on the next trading day.',
    'They may not trade in the 30 days before results are published, nor while they know of anything that could move the price. The company secretary has to agree to each transaction beforehand, and had done so in this case.',
    '# Shares of the Board',
    'All members of the Board together hold 0.3 per cent of the shares. Members are expected to hold shares worth one year’s pay by the end of their first term, and to keep them for as long as they are in office.',
    'Notifications of the last five years can be read on the investor pages, with a table of what each member holds.',
    ...legalNote(facts),
  ];
}

const PURPOSE =
  'The shares are meant for the employees’ share plan. Those that it doesn’t need are cancelled, which raises the share of each remaining one in the profit.';

const buybackProgramme = (facts: Facts): string[] => [
  '# Terms',
  tableRow('Issuer', facts.issuer),
  tableRow('Shares', 'Up to 1 per cent of all shares'),
  tableRow('Start', dateText(facts.day)),
  tableRow('End', `30 November ${facts.day.getUTCFullYear()} at the latest`),
  tableRow('Last price before the start', `${facts.currency} ${facts.prices.at(-1)!.close.toFixed(2)}`),
  tableRow('Permission', 'Annual general meeting of this year'),
  '# Purpose',
  PURPOSE,
  '# How the shares are bought',
  'A bank buys them on the exchange and decides on the time of each purchase without the influence of the company. It may go on buying while results are being prepared.',
  'On no day will it buy more than a quarter of the average number of shares traded in the twenty days before. It never pays more than the last independent trade or the highest independent bid, whichever is higher.',
  '# What it means for shareholders',
  'Nobody has to do anything. Shares that the company holds have no votes and receive no dividend. The dividend policy doesn’t change, and the purchases are paid for from cash at hand.',
  'The company may interrupt or end the programme at any time, and says so at once if it does.',
  '# Reports',
  'What was bought is published every week on the investor pages: day, number of shares, average price and amount. A notice at the end of the programme sums it up.',
  ...legalNote(facts),
];

/** Percent of the shares bought in each month */
const BOUGHT: [month: number, name: string, part: number][] = [
  [8, 'September', 0.2],
  [9, 'October', 0.3],
  [10, 'November', 0.3],
];

function buybackResult(facts: Facts): string[] {
  const year = facts.day.getUTCFullYear();
  const average = (month: number) => {
    // The buyback began in the middle of September
    const [from, to] = [Date.UTC(year, month, month === 8 ? 15 : 1), Date.UTC(year, month + 1)];
    const traded = facts.prices.filter(({ day }) => day >= from && day < to);
    return traded.reduce((sum, { close }) => sum + close, 0) / traded.length;
  };
  const rows = BOUGHT.map(([month, name, part]) => ({ name, part, price: average(month) }));
  const total = rows.reduce((sum, { part, price }) => sum + part * price, 0) / 0.8;
  return [
    '# Result',
    `The programme that began in September is over. ${facts.issuer} has bought 0.8 per cent of its shares; up to 1 per cent had been allowed.`,
    tableRow('', 'Per cent of the shares', `Average price in ${facts.currency}`),
    ...rows.map(({ name, part, price }) => tableRow(name, part.toFixed(1), price.toFixed(2))),
    tableRow('In all', '0.8', total.toFixed(2)),
    '# How the shares were bought',
    'A bank bought them on the exchange and decided on the time of each purchase alone. It bought on 48 days, never more than a quarter of the average number of shares traded in the twenty days before.',
    '# What becomes of them',
    PURPOSE,
    'Until then they have no votes and receive no dividend. The number of shares on which the dividend is paid falls accordingly.',
    '# Own shares',
    tableRow('Per cent of the shares', 'Before', 'Now'),
    tableRow('Held by the company', '0.1', '0.9'),
    tableRow('Held by others', '99.9', '99.1'),
    '# What comes next',
    'No further programme is planned at present. The permission of the general meeting ends with its next meeting, where the Board will ask for a new one.',
    'All single purchases are listed on the investor pages, with day, number and price.',
    ...legalNote(facts),
  ];
}

const REGIONS: [string, number][] = [
  ['Europe', 0.41],
  ['North America', 0.27],
  ['Asia', 0.21],
  ['Elsewhere', 0.11],
];

function foreignOwnership(facts: Facts): string[] {
  const [limit, actual, strategic] = facts.foreign;
  const percent = (value: number) => value.toFixed(2);
  return [
    '# In short',
    tableRow('Per cent of all shares', 'Allowed', 'Held', 'Still free'),
    tableRow('Foreign investors', percent(limit), percent(actual), percent(limit - actual)),
    `The figures are those of the register at the close of trading before ${dateText(facts.day)}.`,
    '# Where the shares are held',
    tableRow('', 'Per cent of all shares', 'Per cent of foreign'),
    ...REGIONS.map(([name, part]) => tableRow(name, percent(actual * part), (part * 100).toFixed(0))),
    strategic
      ? `Strategic investors from abroad hold ${percent(strategic)} per cent of all shares. They have agreed to keep them for at least three years.`
      : 'There are no strategic investors from abroad.',
    '# Who counts as foreign',
    'Persons without citizenship of the company’s home country, and companies of which such persons hold more than half. Depositary receipts count with the shares behind them, wherever the receipts are traded.',
    'Funds are counted by the place where they are registered, not by that of their investors. Shares that a bank holds for others are counted by the owner, if the bank names one, and otherwise as foreign.',
    '# What happens at the limit',
    limit < 100
      ? `From ${percent(limit - 1)} per cent on, the exchange shows a warning beside the price. Once ${percent(limit)} per cent are reached, orders from abroad are filled only as far as others sell.`
      : 'The company’s shares may be held abroad without a limit.',
    'Nobody has to sell shares because of the limit, and dividends and votes don’t depend on it. A change of the limit needs a decision of the general meeting and the consent of the authority.',
    '# The next figures',
    'The application and the investor pages show the figures after each day of trading. This notice sums them up at the beginning of each month.',
    ...legalNote(facts),
  ];
}

export const noticePapers: Papers = {
  holdings,
  'directors dealings': directorsDealings,
  'buyback programme': buybackProgramme,
  'buyback result': buybackResult,
  'foreign ownership': foreignOwnership,
};
