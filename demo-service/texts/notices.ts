import type { Notice } from '../company-notices';

/** Disclosures that a listed company has to make every year */
export const notices: Notice[] = [
  { on: [1, 19], en: 'Date of the Board meeting on the annual results', ar: 'موعد اجتماع مجلس الإدارة بشأن النتائج السنوية', files: [] },
  { on: [2, 12], topic: 'FinancialStatements', en: 'Audited financial statements {last}', ar: 'القوائم المالية المدققة لعام {last}', files: ['financial-statements.pdf', 'auditors-report.pdf'] },
  { on: [2, 12], topic: 'Presentations', en: 'Presentation on the annual results {last}', ar: 'عرض النتائج السنوية لعام {last}', files: ['results-presentation.pdf'] },
  { on: [3, 10], en: 'Notification of major holdings: Gulf Pension Fund holds 5.2% of the shares', ar: 'إخطار بملكية كبيرة: صندوق معاشات الخليج يملك 5.2% من الأسهم', files: ['holdings.pdf'] },
  { on: [3, 24], en: 'Agenda of the annual general meeting {year}', ar: 'جدول أعمال الجمعية العمومية السنوية {year}', files: ['agenda.pdf', 'proxy-form.pdf'] },
  { on: [4, 21], en: 'Resolutions of the annual general meeting {year}', ar: 'قرارات الجمعية العمومية السنوية {year}', files: ['resolutions.pdf'] },
  { on: [4, 30], en: 'Last day of trading with the right to the dividend', ar: 'آخر يوم تداول يمنح الحق في الأرباح', files: [] },
  { on: [5, 13], topic: 'FinancialStatements', en: 'Interim financial statements, first quarter {year}', ar: 'القوائم المالية المرحلية، الربع الأول {year}', files: ['financial-statements.pdf'] },
  { on: [5, 13], topic: 'Presentations', en: 'Presentation on the first quarter {year}', ar: 'عرض نتائج الربع الأول {year}', files: ['results-presentation.pdf'] },
  { on: [6, 22], en: 'Purchase of shares by a member of the Board', ar: 'شراء أسهم من قِبل عضو في مجلس الإدارة', files: ['directors-dealings.pdf'] },
  { on: [7, 20], en: 'Date of the Board meeting on the half-year results', ar: 'موعد اجتماع مجلس الإدارة بشأن نتائج النصف الأول', files: [] },
  { on: [8, 6], topic: 'FinancialStatements', en: 'Interim financial statements, first half {year}', ar: 'القوائم المالية المرحلية، النصف الأول {year}', files: ['financial-statements.pdf', 'management-report.pdf'] },
  { on: [8, 6], topic: 'Presentations', en: 'Presentation on the first half {year}', ar: 'عرض نتائج النصف الأول {year}', files: ['results-presentation.pdf'] },
  { on: [9, 15], en: 'Start of the share buyback programme: up to 1% of the shares', ar: 'بدء برنامج إعادة شراء الأسهم: حتى 1% من الأسهم', files: ['buyback-programme.pdf'] },
  { on: [10, 7], topic: 'Presentations', en: 'Presentations of the capital markets day {year}', ar: 'عروض يوم أسواق المال {year}', files: ['strategy.pdf', 'project-finance.pdf'] },
  { on: [11, 5], topic: 'FinancialStatements', en: 'Interim financial statements, nine months {year}', ar: 'القوائم المالية المرحلية، تسعة أشهر {year}', files: ['financial-statements.pdf'] },
  { on: [11, 5], topic: 'Presentations', en: 'Presentation on the first nine months {year}', ar: 'عرض نتائج الأشهر التسعة الأولى {year}', files: ['results-presentation.pdf'] },
  { on: [11, 30], en: 'End of the share buyback programme: 0.8% of the shares bought', ar: 'انتهاء برنامج إعادة شراء الأسهم: شراء 0.8% من الأسهم', files: ['buyback-result.pdf'] },
  // Every month
  ...Array.from({ length: 12 }, (_, month): Notice => ({
    on: [month + 1, 4], en: 'Shares held by foreign investors: {month} {year}', ar: 'الأسهم المملوكة لمستثمرين أجانب: {month} {year}', files: ['foreign-ownership.pdf'],
  })),
]; // prettier-ignore
