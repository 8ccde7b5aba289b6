import type { Figures } from '../company-news';

/** A key figure as its worksheet has it; without `value` it will be reported later */
export interface KeyFigure {
  en: string;
  ar: string;
  unit: [en: string, ar: string];
  decimals?: number;
  value?: (of: Figures, year: number) => number | null;
  /** The first year that it was reported for */
  since?: number;
  /** `null`: the service leaves them out */
  notes?: { en: string; ar: string }[] | null;
}

const million: KeyFigure['unit'] = ['AED million', 'مليون درهم'];
const percent: KeyFigure['unit'] = ['%', '%'];

/** Up and down again, the same at each call */
const wave = (year: number): number => Math.sin(year * 2.4);

const assets = ({ capacity }: Figures): number => capacity * 11.1;

export const results: KeyFigure[] = [
  { en: 'Revenue', ar: 'الإيرادات', unit: million, value: ({ revenue }) => revenue },
  {
    en: 'Operating profit', ar: 'الربح التشغيلي', unit: million, value: ({ revenue }) => revenue * 0.2835,
    notes: [{ en: 'Before interest and taxes.', ar: 'قبل الفوائد والضرائب.' }],
  },
  { en: 'Net profit', ar: 'صافي الربح', unit: million, value: ({ profit }) => profit },
]; // prettier-ignore

export const balances: KeyFigure[] = [
  { en: 'Return on equity', ar: 'العائد على حقوق المساهمين', unit: percent, decimals: 1, value: (of) => (of.profit / assets(of) / 0.348) * 100 },
  { en: 'Cash flow from operating activities', ar: 'التدفق النقدي من الأنشطة التشغيلية', unit: million, value: ({ revenue }, year) => revenue * (0.45 + wave(year) / 40) },
  { en: 'Cash flow from investing activities', ar: 'التدفق النقدي من الأنشطة الاستثمارية', unit: million, value: ({ revenue }, year) => revenue * (wave(year * 3) / 20 - 0.42) },
  {
    en: 'Change in cash and cash equivalents', ar: 'التغير في النقد وما في حكمه', unit: million, value: (_, year) => 310 * wave(year),
    notes: [
      { en: 'Cash and deposits of up to <b>three months</b>.', ar: 'النقد والودائع التي لا تتجاوز <b>ثلاثة أشهر</b>.' },
      { en: 'New plants are paid for from loans first.', ar: 'تُموَّل المحطات الجديدة من القروض أولًا.' },
    ],
  },
  { en: 'Total assets', ar: 'إجمالي الأصول', unit: million, value: assets },
  { en: 'Total equity', ar: 'إجمالي حقوق المساهمين', unit: million, value: (of) => assets(of) * 0.348 },
  { en: 'Net debt', ar: 'صافي الدين', unit: million, value: (of) => assets(of) * 0.49 },
]; // prettier-ignore

export const operations: KeyFigure[] = [
  { en: 'Generating capacity', ar: 'القدرة الإنتاجية', unit: ['MW', 'ميغاواط'], value: ({ capacity }) => capacity },
  { en: 'Electricity produced', ar: 'الكهرباء المنتجة', unit: ['GWh', 'غيغاواط ساعة'], value: ({ capacity }, year) => capacity * (2.9 + wave(year) / 10) },
  {
    en: 'Share of solar and wind power in all the electricity that was sold to customers, including what was bought from the plants of our partners',
    ar: 'حصة الطاقة الشمسية وطاقة الرياح من إجمالي الكهرباء المبيعة للعملاء، بما في ذلك الكهرباء المشتراة من محطات شركائنا في إمارات الدولة كافة',
    unit: percent, decimals: 1, value: (_, year) => 100 - 400 / (year - 2012),
  },
  {
    en: 'Drinking water produced', ar: 'مياه الشرب المنتجة', unit: ['million m³', 'مليون م³'], decimals: 1, value: (_, year) => (year % 5 === 3 ? null : 52 + 3 * (year - 2020)),
    notes: [{ en: 'The plants were being rebuilt in 2023.', ar: 'خضعت المحطات لإعادة البناء في عام 2023.' }],
  },
  { en: 'Fatal accidents', ar: 'الحوادث المميتة', unit: ['cases', 'حالة'], value: () => 0 },
  { en: 'Cost of power cuts', ar: 'كلفة انقطاع الكهرباء', unit: million, decimals: 2, value: (_, year) => -4.6 - 3 * wave(year) },
  { en: 'Battery storage', ar: 'تخزين الطاقة بالبطاريات', unit: ['MWh', 'ميغاواط ساعة'], value: () => 640, since: 2025, notes: null },
  { en: 'Emissions of our suppliers', ar: 'انبعاثات موردينا', unit: ['t CO₂', 'طن CO₂'] },
]; // prettier-ignore
