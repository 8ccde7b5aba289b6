import type { GlobalVars } from '../global-vars';
import { moduleEntry, moduleLanguages } from '../modules';
import type { ByLanguage, LanguageFile } from '../records';
import { toEasternArabic } from './numbers';

type Phrases = Pick<GlobalVars, 'configData' | 'phrasesData' | 'generalSettings'>;

export const currentLanguage = (globals: Pick<GlobalVars, 'generalSettings'>): string =>
  globals.generalSettings.language.value.toLowerCase();

/**
 * A text of the application, the first of: the company's own wording in the user's language, the language file
 * (the section, then "Common", then "Common" without regard to case), the company's English wording, nothing.
 */
export function getPhrase(globals: Phrases, key: string | null | undefined, section = 'Common'): string {
  const { configData, phrasesData } = globals;
  // Codes of the service name phrases too, and may be missing
  if (!configData || !key) return '';
  const own = companyPhrase(globals, currentLanguage(globals), section, key);
  if (own) return own;
  const common = phrasesData?.['Common'];
  const text = phrasesData?.[section]?.[key] ?? common?.[key] ?? commonPhraseInAnyCase(common, key);
  if (typeof text === 'string') return text;
  return companyPhrase(globals, 'en-gb', section, key);
}

/** A language file whose texts have the digits of the numbers beside them; "{0}", markup and entities stay */
export const withEasternDigits = (file: LanguageFile): LanguageFile =>
  JSON.parse(JSON.stringify(file), (_, text: unknown) =>
    typeof text === 'string'
      ? text.replace(/\{\d+\}|&#?\w+;|<[^>]*>|\d+/g, (part) =>
          /^\d/.test(part) ? toEasternArabic(part) : part,
        )
      : text,
  ) as LanguageFile;

/** The phrase that a configuration names by section and key, "Report/Loading"; undefined for any other text */
export function getNamedPhrase(globals: Phrases, name: string | null | undefined): string | undefined {
  const [section, key] = name?.split('/') ?? [];
  return section && key !== undefined ? getPhrase(globals, key, section) : undefined;
}

/** One of the language file's lists: month names and day names */
export function getPhraseList(globals: Pick<GlobalVars, 'phrasesData'>, key: string): string[] {
  const list = globals.phrasesData?.['Common']?.[key];
  return Array.isArray(list) ? list : [];
}

/** The text for an error code of the data service; "" for a code that has none */
export function getAuthMessage(
  globals: Phrases & Pick<GlobalVars, 'authErrorMessage'>,
  code: string,
): string {
  // The code comes from outside and may be the name of anything
  const key = Object.hasOwn(globals.authErrorMessage, code) && globals.authErrorMessage[code];
  return key ? getPhrase(globals, key, 'Settings') : '';
}

function companyPhrase(globals: Phrases, language: string, section: string, key: string): string {
  const texts = globals.configData?.translations?.[language];
  const name = key.toLowerCase();
  return texts?.[section.toLowerCase()]?.[name] || texts?.['common']?.[name] || '';
}

/** Module keys are written in lower case, their phrases often are not */
function commonPhraseInAnyCase(
  common: Record<string, string | string[] | undefined> | undefined,
  key: string,
) {
  const match = Object.keys(common ?? {}).find((name) => name.toLowerCase() === key);
  return match && common?.[match];
}

/** The entry of the user's language, else the English one */
export function byLanguage<T>(globals: Pick<GlobalVars, 'generalSettings'>, record?: ByLanguage<T> | null) {
  return record?.[currentLanguage(globals)] ?? record?.['en-gb'];
}

/** English names of languages, as the maker's site takes them */
const LANGUAGE_NAMES: Record<string, string> = {
  en: 'english',
  de: 'german',
  es: 'spanish',
  fr: 'french',
  it: 'italian',
  nl: 'dutch',
  fi: 'finnish',
  sv: 'swedish',
  ru: 'russian',
  pl: 'polish',
  zh: 'chinese',
  cn: 'chinese',
  chs: 'chinese',
  tw: 'chinese',
  cht: 'chinese',
  ja: 'japanese',
  ko: 'korean',
  is: 'icelandic',
  da: 'danish',
  no: 'norwegian',
  nb: 'norwegian',
  nn: 'norwegian',
  ar: 'arabic',
  vi: 'vietnamese',
};

export const getLanguageName = (language: string): string =>
  LANGUAGE_NAMES[language.toLowerCase().split('-')[0] ?? ''] ?? 'english';

/** The offered language that suits a device's preferred language, given in lower case */
export function getLanguageCode(offered: { value: string }[], device: string): string {
  if (offered.some(({ value }) => value === device)) return device;
  // "zh-hant-tw": devices name the script too
  if (device.includes('zh')) return device.includes('hant') ? 'zh-tw' : 'zh-cn';
  const prefix = device.length > 2 && device.indexOf('-') > 0 ? device.slice(0, device.indexOf('-')) : device;
  return offered.find(({ value }) => value.startsWith(prefix))?.value ?? 'en-gb';
}

/** The name of a language's file: Chinese has two, every other language one */
export const languageFileCode = (language: string): string =>
  language.includes('zh') || language.indexOf('-') < 1 ? language : language.slice(0, language.indexOf('-'));

/** The languages of a setting like "en-gb,ar-ae", which may be in capitals. Without one the texts are English. */
export const languagesOf = (setting: string | null | undefined): string[] =>
  (setting || 'en-gb')
    .toLowerCase()
    .split(',')
    .map((language) => language.trim());

/** The language in which a text is shown: the chosen one if the text exists in it, else English, else its first */
export function textLanguage(setting: string | null | undefined, chosen: string): string {
  const offered = languagesOf(setting);
  return [chosen.toLowerCase(), 'en-gb'].find((language) => offered.includes(language)) ?? offered[0]!;
}

/** The same for the language that the user has chosen */
export const getTextLanguage = (
  globals: Pick<GlobalVars, 'generalSettings'>,
  setting: string | null | undefined,
): string => textLanguage(setting, currentLanguage(globals));

/**
 * The language in which the data service sends a module's texts, for `[attr.lang]`. Undefined where the company doesn't
 * say: they count as the user's.
 */
export function getServiceLanguage(globals: Phrases, module: string): string | undefined {
  const languages = moduleLanguages(globals, module);
  return languages && getTextLanguage(globals, languages);
}

/** A text's language as a part of a file's name: "en". Some modules have texts of their own for "zh-tw". */
export function getTextLanguageCode(
  globals: Pick<GlobalVars, 'generalSettings'>,
  languages: string | null | undefined,
  keepsTaiwanese = false,
): string {
  const language = getTextLanguage(globals, languages);
  return keepsTaiwanese && language === 'zh-tw' ? language : (language.split('-')[0] ?? '');
}

/** The caption of a module key: the phrase that its configuration names, else the phrase of the key itself */
export function getDisplayModuleName(globals: Phrases, module: string): string {
  const entry = moduleEntry(globals, module);
  return getNamedPhrase(globals, entry?.phraseid) ?? getPhrase(globals, module);
}
