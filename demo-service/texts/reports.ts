import type { Language } from '../companies';
import type { Period } from '../figures';

export const COVERS = { ink: '#0b3c49', note: '#5b6b71' };

export interface ReportKind {
  /** The tab of the report library that shows it */
  tab: string;
  comes?: 'yearly' | 'quarterly';
  names: Record<Language, string>;
  /** Beginning of the file name */
  prefix?: string;
  keepsBlanks?: boolean;
  /** Code of the company that published it, if it isn't the library's own */
  folder?: string;
  /** Pictures of the side menu on the first page, where the company has them */
  covers?: string[];
  isOffered?: boolean;
  /** First paragraphs, unless the company's story has others */
  paragraphs: string[];
}

export const PERIODS: Record<Period, Record<Language, string>> = {
  q1: { en: 'Q1', ar: 'الربع الأول' },
  h1: { en: 'Q2', ar: 'الربع الثاني' },
  q3: { en: 'Q3', ar: 'الربع الثالث' },
  fy: { en: 'Q4', ar: 'الربع الرابع' },
};

const annual = { comes: 'yearly', names: { en: 'Annual Report', ar: 'التقرير السنوي' } } as const;
const dividend = 'Half of the net profit goes to the shareholders, in line with our dividend policy.';

/** A small library: annual and quarterly reports */
export const plainLibrary: ReportKind[] = [
  { ...annual, tab: 'id_1', isOffered: true, paragraphs: [dividend] },
  {
    tab: 'id_2',
    comes: 'quarterly',
    names: { en: 'Quarterly Report', ar: 'تقرير ربع سنوي' },
    paragraphs: ['These figures were reviewed by the auditors and approved by the board.'],
  },
];

/** Library for the tabs in the showcase's settings, which new companies copy */
export const largeLibrary: ReportKind[] = [
  {
    ...annual,
    tab: 'annual',
    prefix: 'AR_',
    covers: ['dunes', 'solar', 'wind'],
    isOffered: true,
    paragraphs: [dividend],
  },
  {
    tab: 'annual',
    comes: 'yearly',
    prefix: 'AR_',
    names: { en: 'Sustainability Report', ar: 'تقرير الاستدامة' },
    covers: ['wind', 'image-default', 'solar'],
    isOffered: true,
    paragraphs: [
      'The emissions of our own operations fell by a tenth. An independent auditor has checked the figures.',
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
    paragraphs: ['The guidance for the year stands.'],
  },
  {
    tab: 'investorday',
    comes: 'yearly',
    names: { en: 'Strategy', ar: 'الاستراتيجية' },
    covers: ['solar', 'wind', 'dunes', 'image-default'],
    paragraphs: ['We shall pay for the growth of the coming years out of our own income.'],
  },
  {
    tab: 'presentations',
    comes: 'yearly',
    names: { en: 'Roadshow', ar: 'جولة المستثمرين' },
    covers: ['dunes'],
    paragraphs: ['Why invest: loyal customers, little debt, a growing dividend.'],
  },
];
