import { currentTime } from '../clock';
import type { Facts, Papers } from '../company-papers';
import { storyOf } from '../stories/story';
import { dateText, numbered, perShare, roundAmount, tableRow } from './wording';

interface Item {
  name: string;
  text: string;
  /** Percent of the votes */
  votes: [agreed: number, against: number];
}

/** Agenda items of a general meeting, in their order */
function items({ day, final, currency }: Facts): Item[] {
  const year = day.getUTCFullYear();
  const last = year - 1;
  const dividend =
    day > new Date(currentTime())
      ? 'The Board publishes its proposal with the annual results.'
      : `The Board proposes ${perShare(final.paid, currency)}, payable on ${dateText(final.payDay)} to those who hold shares at the close of trading before ${dateText(final.exDay)}.`;
  return [
    { name: `Report of the Board on ${last}`, text: 'The Chairman and the Chief Executive Officer speak about the business and its plans.', votes: [99.7, 0.1] },
    { name: 'Report of the auditors', text: 'The auditors explain what they have examined and what their opinion rests on.', votes: [99.8, 0.1] },
    { name: `Financial statements for ${last}`, text: 'The Board asks the meeting to approve the audited balance sheet and income statement.', votes: [99.6, 0.2] },
    { name: `Final dividend for ${last}`, text: `${dividend} With the interim dividend of October, half of the net profit goes to the shareholders.`, votes: [99.9, 0] },
    { name: 'Discharge of the Board', text: 'The meeting decides whether the members of the Board are released from liability for the year. Members don’t vote with their own shares.', votes: [97.2, 1.9] },
    { name: 'Discharge of the auditors', text: 'The same is decided for the auditors.', votes: [98.8, 0.7] },
    { name: 'Pay of the Board', text: `Each member is to receive ${roundAmount(400_000, currency)} for the year, the Chairman twice as much, and ${roundAmount(10_000, currency)} for each meeting of a committee.`, votes: [93.4, 5.1] },
    { name: `Auditors for ${year}`, text: 'The audit committee has compared three offers and recommends the present auditors for another year. No firm may audit the company for more than six years in a row.', votes: [98.1, 1.2] },
    { name: 'Election of two members of the Board', text: 'Two terms end with this meeting. Both members stand for election again; their careers and other offices are described on the investor pages.', votes: [95.6, 3.3] },
    { name: 'Purchase of own shares', text: 'The Board asks for permission to buy back up to one per cent of the shares on the exchange within twelve months, to be used for the employees’ share plan.', votes: [96.9, 2.2] },
  ]; // prettier-ignore
}

const decisions = (facts: Facts): string[] =>
  numbered(items(facts).map(({ name, text }) => `${name}. ${text}`));

const agenda = (facts: Facts): string[] => [
  ...facts.text,
  '# Items',
  ...decisions(facts),
  '# Majorities',
  'Each share has one vote. An item is approved when more than half of the votes cast agree. Shares that the company itself holds have no vote. The meeting can decide when half of all shares are represented; if they are not, a second one follows within two weeks and decides with those who come.',
  '# Motions and questions',
  'Shareholders who together hold five per cent of the shares may add an item. It has to reach the Board two weeks before the meeting, with the wording that is to be decided on. Every shareholder may ask questions about the items, in writing beforehand or in the hall.',
  '# Documents',
  'The annual report, the opinion of the auditors, the proxy form and what is known of the candidates lie at the head office and are published on the investor pages. On request they are sent by post, free of charge.',
];

const RETURN =
  'The form is valid if it arrives by noon on the last working day before the meeting, by e-mail, by post or by hand. It holds for this meeting only, also if that is continued on another day. A later form replaces an earlier one, and whoever comes in person votes in person.';

const proxyForm = (facts: Facts): string[] => [
  '# Proxy form',
  ...['Shareholder', 'Address', 'Number in the register', 'Number of shares'].map((name) =>
    tableRow(name, ''),
  ),
  '# Proxy',
  `I name the following person to attend the general meeting of ${facts.issuer}, to speak and to vote for me:`,
  ...['Name', 'Identity card or passport'].map((name) => tableRow(name, '')),
  'If no name is entered, the independent proxy votes. That is a lawyer whom the company has appointed and who follows your instructions only.',
  '# Instructions',
  tableRow('Item', 'For', 'Against', 'Abstain'),
  ...items(facts).map(({ name }, index) =>
    tableRow(`${index + 1}. ${name}`, ...Array<string>(3).fill('[     ]')),
  ),
  'Where nothing is marked, the proxy decides. The independent proxy then abstains.',
  '# Signature',
  ...['Place and date', 'Signature'].map((name) => tableRow(name, '')),
  'Companies add their stamp and a document that shows who may sign for them.',
  '# How to return the form',
  RETURN,
  'One person may represent several shareholders, but no more than five per cent of all shares. Members of the Board can’t be named.',
];

const resolutions = (facts: Facts): string[] => [
  '# Attendance',
  '78.4 per cent of all shares were represented, in the hall, by video or through a proxy. The meeting could therefore decide. A notary kept the minutes.',
  '# Votes',
  tableRow('Per cent of the votes', 'For', 'Against', 'Abstentions'),
  ...items(facts).map(({ name, votes: [agreed, against] }, index) => {
    const figures = [agreed, against, 100 - agreed - against].map((value) => value.toFixed(1));
    return tableRow(`${index + 1}. ${name}`, ...figures);
  }),
  'All items were approved.',
  '# What was decided',
  ...decisions(facts),
  '# Questions from the meeting',
  'Shareholders asked about the investments of the coming years, the recruiting of technicians and the insurance against storms. The answers are part of the minutes, which are published on the investor pages within two weeks.',
];

const howToVote = (facts: Facts): string[] => [
  ...facts.text,
  '# Who may vote',
  'Everyone who is entered in the register at the close of trading on the day before the meeting. Nothing has to be blocked: you may sell your shares afterwards and still vote. Shares that a bank holds in its own name are entered on request; allow five working days for it.',
  '# In the hall',
  'Bring your identity card or passport. The doors open an hour earlier. You receive a device with three buttons: for, against and abstain. If you leave early, hand it to the independent proxy at the door, with your instructions.',
  '# By video',
  ...numbered([
    'Register on the investor pages up to two days before. You need the number that stands on your dividend statement.',
    'You receive a link and a code. Try them out beforehand: the test picture is there from the morning on.',
    'Vote while an item is open. You may change your vote until the Chairman closes it.',
  ]),
  'Questions can be written at any time. They are read out with the name of whoever asks, unless you wish otherwise.',
  '# Through a proxy',
  `Name anyone you trust, or the independent proxy. ${RETURN}`,
  '# What is voted on',
  ...numbered(items(facts).map(({ name }) => name)),
  '# The result',
  'It is shown after each item and published on the same evening. Your own vote can be checked on the investor pages for 30 days.',
];

const articlesOf = ({ company, currency }: Facts): [title: string, text: string][] => [
  ['Name and seat', 'The company is a public joint-stock company. The Board may open branches at home and abroad.'],
  ['Purpose', storyOf(company).purpose],
  ['Duration', 'The company was founded for 99 years. The general meeting may prolong this.'],
  ['Capital', 'All shares are registered, fully paid and have the same rights. Their nominal value is 1.'],
  ['Foreign shareholders', 'Where the law sets a limit to shares held abroad, the register refuses entries that would exceed it.'],
  ['Register', 'Only those who are entered in the register count as shareholders. An independent registrar keeps it.'],
  ['New shares', 'Shareholders may buy new shares in proportion to those they hold. The general meeting can decide otherwise with three quarters of the votes.'],
  ['Own shares', 'The company may buy its own shares if the general meeting has allowed it. They have neither votes nor dividends.'],
  ['The Board', 'The Board has nine members, who are elected for three years. At least five of them are independent.'],
  ['Meetings of the Board', 'The Board meets at least six times a year. It can decide when five members are present. In a tie the Chairman’s vote counts twice.'],
  ['Conflicts of interest', 'Members say at once if a matter concerns their own interests. They then leave the room and don’t vote.'],
  ['Committees', 'The Board forms an audit committee and a committee for nominations and pay, each with a majority of independent members.'],
  ['Management', `The Board appoints the Chief Executive Officer and lays down what needs its consent, among it every investment above ${roundAmount(200_000_000, currency)}.`],
  ['General meeting', 'The annual meeting takes place within four months after the end of the financial year. The invitation is published at least three weeks earlier.'],
  ['Votes', 'Each share has one vote. More than half of the votes cast decide, for changes of these articles three quarters.'],
  ['Auditors', 'The general meeting elects the auditors for one year. The same firm may be elected six times in a row.'],
  ['Financial year', 'The financial year is the calendar year. Statements are published within 45 days after its end.'],
  ['Use of profit', 'A tenth of the profit goes into the legal reserve until that has reached half of the capital. The general meeting decides on the remainder.'],
  ['Dividends', 'Dividends are paid within 30 days after they were decided. What isn’t claimed within ten years falls back to the company.'],
  ['Dissolution', 'The company is dissolved if three quarters of the votes decide so and the authorities agree.'],
]; // prettier-ignore

const articles = (facts: Facts): string[] =>
  articlesOf(facts).flatMap(([title, text], index) => [`# Article ${index + 1}: ${title}`, text]);

const schedule = (rows: [time: string, what: string][]): string[] => rows.map((row) => tableRow(...row));

const meetingProgramme = (facts: Facts): string[] => [
  ...facts.text,
  '# The afternoon',
  ...schedule([
    ['15:00', 'Doors open, registration, coffee'],
    ['16:00', 'Welcome by the Chairman; the notary states how many shares are represented'],
    ['16:10', 'The year in ten pictures: report of the Chief Executive Officer'],
    ['16:30', 'The figures: report of the Chief Financial Officer'],
    ['16:45', 'Report of the auditors'],
    ['16:55', 'Questions and answers'],
    ['17:25', 'Votes on all items of the agenda'],
    ['17:50', 'Results and closing words'],
    ['18:00', 'Dinner with the management'],
  ]),
  '# Items of the agenda',
  ...numbered(items(facts).map(({ name }) => name)),
  '# Getting there',
  'The nearest bus stop is two minutes away. Parking is free with your invitation; places with chargers are on the first floor. Lifts lead to the hall, which has places for wheelchairs in the first and the last row.',
  '# In the hall',
  'Speeches are translated into English and Arabic; headphones lie on the seats. A sign interpreter stands to the left of the stage. Please switch your phone to silent, and don’t film other guests.',
  '# Beside the meeting',
  'In the foyer you can walk through our newest site with a headset, and talk to the apprentices of this year. The investor relations team is at the round table until everyone has gone home.',
];

const marketsDayProgramme = (facts: Facts): string[] => {
  const [first, second, third] = storyOf(facts.company).activities.map(([name]) => name);
  return [
    ...facts.text,
    '# The day',
    ...schedule([
      ['08:30', 'Doors open, breakfast'],
      ['09:00', 'Where we stand, and where we will be in three years: Chief Executive Officer'],
      ['09:45', `${first}: which projects come next, and why these`],
      ['10:30', 'Break'],
      ['10:50', `${second}: what has changed, and what will`],
      ['11:30', `${third}: how it earns its money`],
      ['12:15', 'Lunch with the heads of all sites'],
      ['13:30', 'How it is paid for: Chief Financial Officer'],
      ['14:15', 'Questions to the whole management'],
      ['15:00', 'Walk through the house'],
      ['15:30', 'End'],
    ]),
    '# The speakers',
    'The Chief Executive Officer has led the company for seven years and worked in its industry for twenty before that.',
    'The Chief Financial Officer comes from a bank, where projects of this size were paid for.',
    'The other speakers each run their business with its own results. All of them began on one of our sites.',
    '# Questions that we are often asked',
    'Will there be new shares? None are planned. Half of the projects are paid for from our own income, the other half by loans.',
    'What if building becomes dearer? Prices are fixed when a contract is signed. A tenth more would cost a project half a percentage point of its return.',
    'Does the dividend suffer from growth? No. Half of the net profit goes to the shareholders, also in years with many investments.',
    '# Following from afar',
    'All speeches are shown live on the investor pages and can be watched again from the evening on. Questions may be sent in writing at any time during the day.',
    'Presentations are published when the first speaker begins, so that nobody in the hall knows more than you do.',
  ];
};

const invitation = (facts: Facts): string[] => [
  ...facts.text,
  '# How to take part',
  `Write to ${facts.mail} until two days before, with your name and, if you speak for one, that of your company. You receive a confirmation with a link for the video and, where there is a hall, a card for the door.`,
  'Whoever follows from afar can ask questions too: in writing during the presentation, or by phone once the management has finished.',
  '# What to expect',
  ...schedule([
    ['At the beginning', 'Welcome and a word on how to ask questions'],
    ['First part', 'The Chief Executive Officer on business and projects'],
    ['Second part', 'The Chief Financial Officer on figures and outlook'],
    ['Afterwards', 'Questions, in the order in which they arrive'],
  ]),
  '# Documents',
  'Everything that is shown can be read on the investor pages as soon as the event begins. A recording follows within two hours, and a written version on the next working day.',
  '# Quiet time',
  'In the four weeks before results are published, the management doesn’t speak about the current business. Questions about facts that are known already are answered at any time.',
];

export const meetingPapers: Papers = {
  agenda,
  'agenda of the annual general meeting': agenda,
  'proxy form': proxyForm,
  resolutions,
  'how to vote': howToVote,
  'articles of association': articles,
  programme: meetingProgramme,
  'speakers and programme': marketsDayProgramme,
  invitation,
};
