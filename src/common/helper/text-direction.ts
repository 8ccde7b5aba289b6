import type { GlobalVars } from '../global-vars';
import { languageFileCode } from './phrases';

/** Sets the document's language and text direction, which all pages follow */
export function setDocumentLanguage(globals: GlobalVars, language: string): void {
  const code = languageFileCode(language);
  globals.isArabic = code.includes('ar');
  document.documentElement.lang = code;
  document.documentElement.dir = globals.isArabic ? 'rtl' : 'ltr';
}
