import type { NewsLanguage } from '../company-news';
import { decimalsOf, rate } from '../currencies';

export const LOCALES: Record<NewsLanguage, string> = { en: 'en-GB', ar: 'ar-AE-u-nu-latn', de: 'de' };

/** Date in documents: "5 March 2026" */
export const dateText = (day: Date): string =>
  day.toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'UTC' });

/** Arabic name of a currency. For dirhams it leaves out the country. */
export const arabicCurrency = (code: string): string =>
  code === 'AED' ? 'درهم' : (new Intl.DisplayNames('ar', { type: 'currency' }).of(code) ?? code);

/** Amount in millions as text: "AED 4,981 million", "4,981 مليون درهم", "4.981 Mio. AED" */
export function millions(amount: number, currency: string, language: NewsLanguage = 'en'): string {
  const figure = amount.toLocaleString(LOCALES[language]);
  return {
    en: `${currency} ${figure} million`,
    // Arabic uses the plural from 3 to 10
    ar: `${figure} ${amount > 2 && amount < 11 ? 'ملايين' : 'مليون'} ${arabicCurrency(currency)}`,
    de: `${figure} Mio. ${currency}`,
  }[language];
}

/** Amount as text: "AED 0.08", "0.08 درهم", "0,08 AED" */
export function money(amount: number, currency: string, language: NewsLanguage = 'en'): string {
  const digits = decimalsOf(currency);
  const figure = amount.toLocaleString(LOCALES[language], {
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  });
  return {
    en: `${currency} ${figure}`,
    ar: `${figure} ${arabicCurrency(currency)}`,
    de: `${figure} ${currency}`,
  }[language];
}

/** Converts dirhams into a round amount of another currency: "OMR 200,000" */
export const roundAmount = (dirhams: number, currency: string): string =>
  `${currency} ${Number((dirhams * rate('AED', currency)).toPrecision(1)).toLocaleString('en')}`;

export const perShare = (amount: number, currency: string): string => `${money(amount, currency)} per share`;

/** A table row for PDF files */
export const tableRow = (...cells: (string | number)[]): string => `| ${cells.join(' | ')}`;

export const numbered = (texts: string[]): string[] => texts.map((text, index) => `${index + 1}. ${text}`);
