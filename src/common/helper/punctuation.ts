import type { GlobalVars } from '../global-vars';
import { currentLanguage } from './phrases';

type Language = Pick<GlobalVars, 'generalSettings'>;

const isEastAsian = (language: string): boolean => /^(zh|ja)/.test(language);

/**
 * A label with its colon: "Last update: ", in French with a blank before the colon, in Chinese and Japanese
 * with a wide colon
 */
export function labelBefore(globals: Language, label: string): string {
  const language = currentLanguage(globals);
  if (isEastAsian(language)) return `${label}：`;
  return language.startsWith('fr') ? `${label}\u00a0: ` : `${label}: `;
}

/** Adds the blank between a text and the value after it. A wide colon needs none. */
export const leadingTo = (text: string): string => (text.endsWith('：') ? text : `${text} `);

/** Joins texts with the comma of the language: "Interim, split" */
export function listOf(globals: Language, texts: string[]): string {
  const language = currentLanguage(globals);
  if (isEastAsian(language)) return texts.join('、');
  return texts.join(language.startsWith('ar') ? '، ' : ', ');
}

/**
 * The full stop after a sentence that ends with `word`; "" when the word has one already, as Korean dates do
 */
export function sentenceEnd(globals: Language, word: string): string {
  if (word.endsWith('.')) return '';
  return isEastAsian(currentLanguage(globals)) ? '。' : '.';
}
