/** The wording is prescribed, in Arabic and English only. All other languages show it in English. */
const ENGLISH = {
  language: 'en',
  title: 'Foreign Ownership',
  about: 'THE BELOW REPORT REPRESENTS THE OWNERSHIP FOR FOREIGN INVESTORS',
  total: 'Total Foreign ownership*',
  limit: 'Maximum Limit (%)',
  actual: 'Actual (%)',
  strategic: 'Foreign strategic investors ownership',
  except: '* Except for Foreign Strategic investors.',
  updated: '\u00a0\u00a0Last updated on: ',
};

const ARABIC: typeof ENGLISH = {
  language: 'ar',
  title: 'ملكية الأجانب',
  about: 'التقرير ادناه يعرض نسب ملكية المستثمرين الأجانب',
  total: 'ملكيه جميع المستثمرين الاجانب*',
  limit: 'الحد الاعلى (%)',
  actual: 'الملكية الفعلية (%)',
  strategic: 'ملكية المستثمر الاستراتيجي الأجنبي',
  except: '* عدا ملكية المستثمر الاستراتيجي الأجنبي',
  updated: 'تاريخ آخر تحديث : ',
};

export const ownershipTexts = (language: string): typeof ENGLISH => (language === 'ar-ae' ? ARABIC : ENGLISH);
