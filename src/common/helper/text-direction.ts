import type { GlobalVars } from '../global-vars';
import { languageFileCode } from './phrases';

/** Turns the document, and with it every page, to a language's direction */
export function setDocumentLanguage(globals: GlobalVars, language: string): void {
  const code = languageFileCode(language);
  globals.isArabic = code.includes('ar');
  document.documentElement.lang = code;
  document.documentElement.dir = globals.isArabic ? 'rtl' : 'ltr';
}
