import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { figuresOf, type Period } from './company-news';
import { pdf, type DocumentText } from './pdf';

/** A document of the report library, made when it is first asked for */
export interface Report extends DocumentText {
  group: 'annualreports' | 'results' | 'publications';
  /** Whose document it is; the file store has a folder for each company */
  folder: string;
  /** The company whose library has it, if it isn't the same */
  library?: string;
  name: string;
  /** One of the side menu's pictures on the first page */
  cover?: string;
}

const NOORVANE = 'ae-noorvane';

function result(year: number, period: Period): string {
  const [now, before] = [figuresOf(year, period), figuresOf(year - 1, period)];
  const growth = Math.round((now.revenue / before.revenue - 1) * 100);
  const millions = (amount: number) => `AED ${amount.toLocaleString('en')} million`;
  return `Revenue rose by ${growth} per cent to ${millions(now.revenue)}. Net profit was ${millions(now.profit)}, after ${millions(before.profit)} the year before.`;
}

const reports: Report[] = [
  {
    group: 'annualreports',
    folder: NOORVANE,
    name: 'annual-report-2025.pdf',
    cover: 'solar',
    header: 'Noorvane Energy  |  Annual report  |  12 March 2026',
    title: 'Annual report 2025: power by day, water for the night',
    paragraphs: [
      result(2025, 'fy'),
      'Our plants supplied more electricity and more drinking water than in any year before. The summer monsoon was strong at Jabal Reeh, and the batteries at Wadi Sidr covered the evening peak on 351 days. At Barqa a sandstorm in April cost eleven days of full output; the cleaning robots had the modules clear within a week.',
      'In September we began to build the Rimal Solar Park. Its 900 megawatts are sold for 25 years, and the loans for its construction are signed. First electricity is planned for 2028.',
      'Half of the net profit goes to the shareholders, in line with our dividend policy.',
    ],
  },
  {
    group: 'annualreports',
    folder: NOORVANE,
    name: 'annual-report-2024.pdf',
    cover: 'dunes',
    header: 'Noorvane Energy  |  Annual report  |  13 March 2025',
    title: 'Annual report 2024: the first full year of Marsa Noor',
    paragraphs: [
      result(2024, 'fy'),
      'Marsa Noor made drinking water for twelve full months. By day the plant takes its electricity from Barqa: in 2024 this was the case for 61 per cent of its consumption, four points more than we had promised our customers.',
      'We repaid all project loans on schedule and took up no new debt.',
    ],
  },
  {
    group: 'results',
    folder: NOORVANE,
    name: 'results-q3-2026.pdf',
    cover: 'wind',
    header: 'Noorvane Energy  |  Quarterly results  |  5 November 2026',
    title: 'The first nine months of 2026: a strong monsoon',
    paragraphs: [
      result(2026, 'q3'),
      'Wind power contributed most: Jabal Reeh produced 14 per cent more than in the summer before. At Rimal 310 of 900 megawatts are mounted. Construction is on time and within its budget.',
    ],
  },
  {
    group: 'publications',
    folder: NOORVANE,
    name: 'sustainability-report-2025.pdf',
    cover: 'image-default',
    header: 'Noorvane Energy  |  Sustainability report  |  22 April 2026',
    title: 'Sustainability report 2025',
    paragraphs: [
      'Making one cubic metre of drinking water took 2.9 kilowatt-hours in 2025, after 3.1 the year before. The brine of both desalination plants is mixed with sea water before it returns to the sea. Eight measuring points around the outlets are read every day, and their values are published.',
      'Of 1,400 employees 31 per cent are women. There was one accident with more than three days of absence.',
    ],
  },
  {
    group: 'publications',
    folder: 'ae-marsanoor',
    library: NOORVANE,
    name: 'marsa-noor-at-a-glance.pdf',
    cover: 'dunes',
    header: 'Marsa Noor Water Company  |  Brochure',
    title: 'Marsa Noor at a glance',
    paragraphs: [
      'Marsa Noor makes 455,000 cubic metres of drinking water a day by reverse osmosis, enough for a city of one and a half million people.',
      'Sea water enters through a tunnel 900 metres long. It passes sand filters and fine filters before pumps press it through 52,000 membranes.',
    ],
  },
  {
    group: 'annualreports',
    folder: 'ae-kvt',
    name: 'annual-report-2025.pdf',
    cover: 'dunes',
    header: 'KVT Holding  |  Annual report  |  26 February 2026',
    title: 'Annual report 2025',
    paragraphs: [
      result(2025, 'fy'),
      'Half of the net profit goes to the shareholders, in line with our dividend policy.',
    ],
  },
];

export const reportsFor = (company: string): Report[] =>
  reports.filter(({ folder, library = folder }) => library === company.toLowerCase());

export const findReport = (company: string, file: string): Report | undefined =>
  reports.find(({ folder, name }) => folder === company.toLowerCase() && name === file);

const files = new Map<Report, Buffer>();

export function fileOf(report: Report): Buffer {
  const known = files.get(report);
  if (known) return known;
  const pictures = path.join(import.meta.dirname, 'company', NOORVANE, 'menu-images');
  const picture = report.cover && readFileSync(path.join(pictures, report.cover, 'landscape.jpg'));
  const file = pdf({ ...report, ...(picture && { picture }) });
  files.set(report, file);
  return file;
}

/** A new content gives a new tag */
export const tagOf = (file: Buffer): string =>
  `0x8D${createHash('sha1').update(file).digest('hex').slice(0, 13).toUpperCase()}`;
