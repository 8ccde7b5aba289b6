import { currentTime } from '../clock';
import { companyOf, nameIn, type Language } from '../companies';
import { fillCompanyWords, mailOf } from '../stories/story';

type Page = Record<Language, string[]>;

const about: Page = {
  en: [
    '{company} is listed in {market}. Shareholders find its prices, releases, reports and dates in this app.',
  ],
  ar: [
    '{company} مدرجة في {market}. ويجد المساهمون في هذا التطبيق أسعار أسهمها وأخبارها وتقاريرها ومواعيدها.',
  ],
};

/** Texts by the page's name in a company's settings */
const pages: Record<string, Page | undefined> = {
  contact: {
    en: ['<strong>{company}</strong><br>{market}', '{links}'],
    ar: ['<strong>{company}</strong><br>{market}', '{links}'],
  },
  disclaimer: {
    en: [
      'Prices are delayed by at least 15 minutes and come from third parties. {company} accepts no responsibility for errors or gaps in them.',
      'Statements about the future rest on what was known when they were published. Nothing in this app is an offer to buy or sell shares.',
    ],
    ar: [
      'تتأخر الأسعار 15 دقيقة على الأقل وتأتي من جهات أخرى، ولا تتحمل {company} مسؤولية ما فيها من أخطاء أو نقص.',
      'تستند البيانات التطلعية إلى ما كان معروفًا عند نشرها. ولا يشكل أي شيء في هذا التطبيق عرضًا لشراء الأسهم أو بيعها.',
    ],
  },
  sustainability: { en: ['{footprint}'], ar: ['{footprint}'] },
};

/** A neutral page for companies without files of their own, by file name: "about_en_25" */
export function neutralPage(code: string, name: string): string {
  const language = /_ar\b|_ar_/.test(name) ? 'ar' : 'en';
  const { names, site, markets } = companyOf(code);
  const links = [
    [`mailto:${mailOf(code)}`, mailOf(code)],
    [`https://www.${site}/`, `www.${site}`],
  ];
  const values: Record<string, string | number> = {
    company: names[language],
    market: nameIn(markets[0]?.name, language),
    last: new Date(currentTime()).getUTCFullYear() - 1,
    links: links.map(([address, text]) => `<a dir="ltr" href="${address}">${text}</a>`).join('<br>'),
  };
  const paragraphs = (pages[name.split('_')[0]!] ?? about)[language].map((text) =>
    fillCompanyWords(text, code, language).replace(/\{(\w+)\}/g, (_, key: string) => String(values[key])),
  );
  return `<article lang="${language}">${paragraphs.map((text) => `<p>${text}</p>`).join('')}</article>`;
}
