import type { GlobalVars } from '../global-vars';
import { currentLanguage } from './phrases';

type Language = Pick<GlobalVars, 'generalSettings'>;

const isEastAsian = (language: string): boolean => /^(zh|ja)/.test(language);

/** A label in front of its value: "Last update: ", in French with a blank before the colon, in Chinese a wide one */
export function labelBefore(globals: Language, label: string): string {
  const language = currentLanguage(globals);
  if (isEastAsian(language)) return `${label}：`;
  return language.startsWith('fr') ? `${label}\u00a0: ` : `${label}: `;
}

/** A text that leads to a value, with the blank between them; a wide colon has its room in itself */
export const leadingTo = (text: string): string => (text.endsWith('：') ? text : `${text} `);

/** "Interim, split", with the comma of the language */
export function listOf(globals: Language, texts: string[]): string {
  const language = currentLanguage(globals);
  if (isEastAsian(language)) return texts.join('、');
  return texts.join(language.startsWith('ar') ? '، ' : ', ');
}

/** What ends a sentence whose last word is `word`: nothing behind a Korean date, which ends with a point itself */
export function sentenceEnd(globals: Language, word: string): string {
  if (word.endsWith('.')) return '';
  return isEastAsian(currentLanguage(globals)) ? '。' : '.';
}
