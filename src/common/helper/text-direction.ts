import type { GlobalVars } from '../global-vars';
import { languageFileCode } from './phrases';

/** Sets the document's language and text direction, which all pages follow */
export function setDocumentLanguage(globals: GlobalVars, language: string): void {
  const code = languageFileCode(language);
  globals.isArabic = code.includes('ar');
  document.documentElement.lang = code;
  document.documentElement.dir = globals.isArabic ? 'rtl' : 'ltr';
}

type Direction = Pick<GlobalVars, 'isArabic'>;

/**
 * A date with its time or its end, for places that go by a text's first letter. In Arabic a mark stands for it:
 * without one, "19/1/2027 - 21/1/2027" would run from left to right, and after an English word "12/2" would break.
 */
export const inReadingOrder = ({ isArabic }: Direction, text: string): string =>
  isArabic && text ? `\u200f${text}` : text;

/** A name within a text of the application. In Arabic "P.J.S.C." would begin with its last point. */
export const isolated = ({ isArabic }: Direction, name: string): string =>
  isArabic && name ? `\u2068${name}\u2069` : name;
