import type { Language } from '../companies';
import type { Period } from '../figures';

/** One of the side menu's pictures on the first page */
export type Cover = 'solar' | 'dunes' | 'wind' | 'image-default';

export const COVERS = { ink: '#0b3c49', note: '#5b6b71' };

export interface ReportKind {
  /** The tab of the report library that shows it */
  tab: string;
  comes?: 'yearly' | 'quarterly';
  names: Record<Language, string>;
  /** In front of the file's name */
  prefix?: string;
  keepsBlanks?: boolean;
  /** Whose document it is, if it isn't the library's company */
  folder?: string;
  covers: Cover[];
  isOffered?: boolean;
  paragraphs: string[];
}

export const PERIODS: Record<Period, Record<Language, string>> = {
  q1: { en: 'Q1', ar: 'الربع الأول' },
  h1: { en: 'Q2', ar: 'الربع الثاني' },
  q3: { en: 'Q3', ar: 'الربع الثالث' },
  fy: { en: 'Q4', ar: 'الربع الرابع' },
};

/** Annual reports, and one for every quarter */
const plainLibrary: ReportKind[] = [
  {
    tab: 'id_1',
    comes: 'yearly',
    names: { en: 'AR', ar: 'التقرير السنوي' },
    covers: ['dunes', 'solar'],
    isOffered: true,
    paragraphs: ['Half of the net profit goes to the shareholders, in line with our dividend policy.'],
  },
  {
    tab: 'id_2',
    comes: 'quarterly',
    names: { en: 'Quarterly Report', ar: 'تقرير ربع سنوي' },
    covers: ['wind', 'image-default'],
    paragraphs: ['These figures were reviewed by the auditors and approved by the board.'],
  },
];

export const REPORTS: Record<string, ReportKind[]> = {
  'ae-noorvane': [
    {
      tab: 'annual',
      comes: 'yearly',
      prefix: 'AR_',
      names: { en: 'Annual Report', ar: 'التقرير السنوي' },
      covers: ['dunes', 'solar', 'wind'],
      isOffered: true,
      paragraphs: [
        'Our plants supplied more electricity and more drinking water than in any year before. At Jabal Reeh the summer monsoon was strong, and the cleaning robots at Barqa had the modules clear within a week of every sandstorm.',
        'All project loans were repaid on schedule. Half of the net profit goes to the shareholders, in line with our dividend policy.',
      ],
    },
    {
      tab: 'annual',
      comes: 'yearly',
      prefix: 'AR_',
      names: { en: 'Sustainability Report', ar: 'تقرير الاستدامة' },
      covers: ['wind', 'image-default', 'solar'],
      isOffered: true,
      paragraphs: [
        'Making one cubic metre of drinking water took less electricity than the year before. The brine of both desalination plants is mixed with sea water before it returns to the sea. Eight measuring points around the outlets are read every day, and their values are published.',
        'Of 1,400 employees 31 per cent are women. There was one accident with more than three days of absence.',
      ],
    },
    {
      tab: 'annual',
      comes: 'yearly',
      prefix: 'AR_',
      names: { en: 'Governance Report', ar: 'تقرير الحوكمة' },
      covers: ['solar', 'dunes', 'wind'],
      isOffered: true,
      paragraphs: [
        'The board has nine members, six of them independent. It met eight times. The audit committee met with the auditors before every set of results, once without the management.',
      ],
    },
    {
      tab: 'quarterly',
      comes: 'quarterly',
      prefix: 'FS_',
      names: { en: 'Financial Statements', ar: 'البيانات المالية' },
      covers: ['wind', 'solar'],
      isOffered: true,
      paragraphs: ['These statements were reviewed by the auditors and approved by the board.'],
    },
    {
      tab: 'quarterly',
      comes: 'quarterly',
      prefix: 'RP_',
      names: { en: 'Results Presentation', ar: 'عرض النتائج' },
      covers: ['image-default', 'dunes'],
      paragraphs: [
        'Construction at Rimal is on time and within its budget. The guidance for the year stands.',
      ],
    },
    {
      tab: 'marsanoor',
      folder: 'ae-marsanoor',
      names: { en: 'Marsa Noor at a Glance', ar: 'مرسى نور في سطور' },
      covers: ['dunes'],
      isOffered: true,
      paragraphs: [
        'Marsa Noor makes 455,000 cubic metres of drinking water a day by reverse osmosis, enough for a city of one and a half million people.',
        'Sea water enters through a tunnel 900 metres long. It passes sand filters and fine filters before pumps press it through 52,000 membranes.',
      ],
    },
    {
      tab: 'marsanoor',
      folder: 'ae-marsanoor',
      names: { en: 'Fact Sheet No.7', ar: 'صحيفة حقائق 7.1' },
      covers: ['image-default'],
      paragraphs: [
        'By day the plant takes its electricity from Barqa, at night from the wind of Jabal Reeh.',
      ],
    },
    {
      tab: 'marsanoor',
      folder: 'ae-marsanoor',
      names: { en: 'Water Quality', ar: 'جودة المياه' },
      keepsBlanks: true,
      covers: ['wind'],
      paragraphs: [
        'Every hour a sample is taken where the water leaves the plant. All values of the year were within the limits.',
      ],
    },
    {
      tab: 'investorday',
      comes: 'yearly',
      names: { en: 'Strategy', ar: 'الاستراتيجية' },
      covers: ['solar', 'wind', 'dunes', 'image-default'],
      paragraphs: [
        'Until 2030 we shall double what our plants supply, and finance half of it from our own income.',
      ],
    },
    {
      tab: 'presentations',
      comes: 'yearly',
      names: { en: 'Roadshow', ar: 'جولة المستثمرين' },
      covers: ['dunes'],
      paragraphs: ['Why invest in Noorvane Energy: long contracts, young plants, a growing dividend.'],
    },
  ],
  'ae-kvt': plainLibrary,
  'no-kestrow': plainLibrary,
  'om-zuduz': plainLibrary,
};
