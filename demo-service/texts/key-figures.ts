import { capacityIn, type Figures } from '../figures';

/** A key figure of a worksheet. Without `value` it has no data yet. */
export interface KeyFigure {
  en: string;
  ar: string;
  /** By default millions of the company's currency */
  unit?: [en: string, ar: string];
  decimals?: number;
  value?: (of: Figures, year: number) => number | null;
  /** The first year that it was reported for */
  since?: number;
  /** `null`: the response has no `Notes` field */
  notes?: { en: string; ar: string }[] | null;
}

const percent: KeyFigure['unit'] = ['%', '%'];

/** Small changes from year to year, the same at each call */
const wave = (year: number): number => Math.sin(year * 2.4);

export const results: KeyFigure[] = [
  { en: 'Revenue', ar: 'الإيرادات', value: ({ revenue }) => revenue },
  {
    en: 'Operating profit', ar: 'الربح التشغيلي', value: ({ profit }) => profit * 1.62,
    notes: [{ en: 'Before interest and taxes.', ar: 'قبل الفوائد والضرائب.' }],
  },
  { en: 'Net profit', ar: 'صافي الربح', value: ({ profit }) => profit },
]; // prettier-ignore

export const balances: KeyFigure[] = [
  { en: 'Return on equity', ar: 'العائد على حقوق المساهمين', unit: percent, decimals: 1, value: (of) => (of.profit / of.assets / 0.348) * 100 },
  { en: 'Cash flow from operating activities', ar: 'التدفق النقدي من الأنشطة التشغيلية', value: ({ profit }, year) => profit * (2.58 + wave(year) / 7) },
  { en: 'Cash flow from investing activities', ar: 'التدفق النقدي من الأنشطة الاستثمارية', value: ({ profit }, year) => profit * (wave(year * 3) / 3.5 - 2.4) },
  {
    en: 'Change in cash and cash equivalents', ar: 'التغير في النقد وما في حكمه', value: ({ profit }, year) => profit * 0.357 * wave(year),
    notes: [
      { en: 'Cash and deposits of up to <b>three months</b>.', ar: 'النقد والودائع التي لا تتجاوز <b>ثلاثة أشهر</b>.' },
      { en: 'Large investments are paid for from loans first.', ar: 'تُموَّل الاستثمارات الكبيرة من القروض أولًا.' },
    ],
  },
  { en: 'Total assets', ar: 'إجمالي الأصول', value: ({ assets }) => assets },
  { en: 'Total equity', ar: 'إجمالي حقوق المساهمين', value: ({ assets }) => assets * 0.348 },
  { en: 'Net debt', ar: 'صافي الدين', value: ({ assets }) => assets * 0.49 },
]; // prettier-ignore

const power: KeyFigure[] = [
  { en: 'Generating capacity', ar: 'القدرة الإنتاجية', unit: ['MW', 'ميجاواط'], value: (_, year) => capacityIn(year) },
  { en: 'Electricity produced', ar: 'الكهرباء المنتجة', unit: ['GWh', 'جيجاواط ساعة'], value: ({ electricity = null }) => electricity },
  {
    en: 'Share of solar and wind power in all the electricity that was sold to customers, including what was bought from the plants of our partners',
    ar: 'حصة الطاقة الشمسية وطاقة الرياح من إجمالي الكهرباء المبيعة للعملاء، بما في ذلك الكهرباء المشتراة من محطات شركائنا في إمارات الدولة كافة',
    unit: percent, decimals: 1, value: (_, year) => 100 - 400 / (year - 2012),
  },
  {
    en: 'Drinking water produced', ar: 'مياه الشرب المنتجة', unit: ['million m³', 'مليون م³'], decimals: 1, value: (_, year) => (year === 2023 ? null : (year < 2023 ? 47.2 : 206.4) + 0.6 * (year - 2020)),
    notes: [{ en: 'Marsa Noor went into operation during 2023, so that there is no comparable figure for that year.', ar: 'بدأ تشغيل مرسى نور خلال عام 2023، ولذلك لا يوجد رقم قابل للمقارنة لتلك السنة.' }],
  },
  { en: 'Fatal accidents', ar: 'الحوادث المميتة', unit: ['cases', 'حالة'], value: () => 0 },
  { en: 'Cost of power cuts', ar: 'كلفة انقطاع الكهرباء', decimals: 2, value: (_, year) => -4.6 - 3 * wave(year) },
  { en: 'Battery storage', ar: 'تخزين الطاقة بالبطاريات', unit: ['MWh', 'ميجاواط ساعة'], value: (_, year) => (year < 2026 ? 440 : 640), since: 2022, notes: null },
  { en: 'Emissions of our suppliers', ar: 'انبعاثات موردينا', unit: ['t CO₂', 'طن CO₂'] },
]; // prettier-ignore

const ferries: KeyFigure[] = [
  { en: 'Passengers', ar: 'الركاب', unit: ['million', 'مليون'], decimals: 1, value: (_, year) => 14.2 + 0.4 * (year - 2020) + wave(year) / 2 },
  { en: 'Ferries and tugs', ar: 'العبّارات والقاطرات', unit: ['vessels', 'سفينة'], value: (_, year) => 84 + 2 * (year - 2025) },
  { en: 'Part of the fleet that sails on batteries', ar: 'نسبة الأسطول العامل بالبطاريات', unit: percent, value: (_, year) => Math.min(100, 50 + 7.2 * (year - 2025)) },
]; // prettier-ignore

const fuels: KeyFigure[] = [
  { en: 'Storage capacity', ar: 'سعة التخزين', unit: ['thousand m³', 'ألف م³'], value: (_, year) => (year < 2024 ? 960 : 1240) },
  { en: 'Fuel supplied to ships', ar: 'الوقود المورَّد للسفن', unit: ['thousand tonnes', 'ألف طن'], value: (_, year) => 1480 + 55 * (year - 2020) + 60 * wave(year) },
  { en: 'Ships supplied', ar: 'السفن المزوَّدة', unit: ['calls', 'زيارة'], value: (_, year) => 2310 + 85 * (year - 2020) + 70 * wave(year) },
]; // prettier-ignore

const logistics: KeyFigure[] = [
  { en: 'Employees', ar: 'الموظفون', unit: ['people', 'شخص'], value: (_, year) => 3200 + 70 * (year - 2025) },
  { en: 'Lorries', ar: 'الشاحنات', unit: ['vehicles', 'مركبة'], value: (_, year) => 400 + 15 * (year - 2025) },
]; // prettier-ignore

/** For companies without key figures of their own */
const general: KeyFigure[] = [
  { en: 'Employees', ar: 'الموظفون', unit: ['people', 'شخص'], value: (_, year) => 1400 + 30 * (year - 2025) },
  { en: 'Deliveries on the agreed day', ar: 'التسليم في اليوم المتفق عليه', unit: percent, decimals: 1, value: (_, year) => 97.6 + wave(year) / 2 },
]; // prettier-ignore

const OPERATIONS: Record<string, KeyFigure[] | undefined> = {
  'ae-noorvane': power,
  'ae-kvt': logistics,
  'no-kestrow': ferries,
  'om-zuduz': fuels,
};

/** Key figures about a company's operations: capacities, employees, deliveries */
export const operationsOf = (company: string): KeyFigure[] => OPERATIONS[company] ?? general;
