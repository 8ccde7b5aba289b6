import type { GlobalVars } from '../global-vars';
import { moduleEntry, moduleLanguages } from '../modules';
import type { ByLanguage, LanguageFile } from '../records';
import { toEasternArabic } from './numbers';

type Phrases = Pick<GlobalVars, 'configData' | 'phrasesData' | 'generalSettings'>;

export const currentLanguage = (globals: Pick<GlobalVars, 'generalSettings'>): string =>
  globals.generalSettings.language.value.toLowerCase();

/**
 * A text of the application. The first match wins: the company's wording in the user's language, the language
 * file (the section, then "Common", then "Common" ignoring case), the company's English wording, "".
 */
export function getPhrase(globals: Phrases, key: string | null | undefined, section = 'Common'): string {
  const { configData, phrasesData } = globals;
  // Some keys are codes from the service, which may be missing
  if (!configData || !key) return '';
  const own = companyPhrase(globals, currentLanguage(globals), section, key);
  if (own) return own;
  const common = phrasesData?.['Common'];
  const text = phrasesData?.[section]?.[key] ?? common?.[key] ?? commonPhraseInAnyCase(common, key);
  if (typeof text === 'string') return text;
  return companyPhrase(globals, 'en-gb', section, key);
}

/** A copy of a language file with Eastern Arabic digits in its texts. "{0}", HTML tags and entities stay. */
export const withEasternDigits = (file: LanguageFile): LanguageFile =>
  JSON.parse(JSON.stringify(file), (_, text: unknown) =>
    typeof text === 'string'
      ? text.replace(/\{\d+\}|&#?\w+;|<[^>]*>|\d+/g, (part) =>
          /^\d/.test(part) ? toEasternArabic(part) : part,
        )
      : text,
  ) as LanguageFile;

/**
 * The phrase for a name in the configuration, "Report/Loading" for section and key; undefined for any other
 * text
 */
export function getNamedPhrase(globals: Phrases, name: string | null | undefined): string | undefined {
  const [section, key] = name?.split('/') ?? [];
  return section && key !== undefined ? getPhrase(globals, key, section) : undefined;
}

/** A list of the language file, such as month or day names */
export function getPhraseList(globals: Pick<GlobalVars, 'phrasesData'>, key: string): string[] {
  const list = globals.phrasesData?.['Common']?.[key];
  return Array.isArray(list) ? list : [];
}

/** The text for an error code of the data service; "" for an unknown code */
export function getAuthMessage(
  globals: Phrases & Pick<GlobalVars, 'authErrorMessage'>,
  code: string,
): string {
  // The code comes from outside and may equal a built-in property such as "constructor"
  const key = Object.hasOwn(globals.authErrorMessage, code) && globals.authErrorMessage[code];
  return key ? getPhrase(globals, key, 'Settings') : '';
}

function companyPhrase(globals: Phrases, language: string, section: string, key: string): string {
  const texts = globals.configData?.translations?.[language];
  const name = key.toLowerCase();
  return texts?.[section.toLowerCase()]?.[name] || texts?.['common']?.[name] || '';
}

/**
 * Finds a phrase in "Common" ignoring case, because module keys are in lower case and their phrases often
 * aren't
 */
function commonPhraseInAnyCase(
  common: Record<string, string | string[] | undefined> | undefined,
  key: string,
) {
  const match = Object.keys(common ?? {}).find((name) => name.toLowerCase() === key);
  return match && common?.[match];
}

/** The entry in the user's language, else the English one */
export function byLanguage<T>(globals: Pick<GlobalVars, 'generalSettings'>, record?: ByLanguage<T> | null) {
  return record?.[currentLanguage(globals)] ?? record?.['en-gb'];
}

/** The company's name in the user's language */
export const companyName = (globals: Pick<GlobalVars, 'configData' | 'generalSettings'>): string =>
  byLanguage(globals, globals.configData?.common?.companyname) ?? '';

/** English names of languages, for addresses of the maker's site */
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

/** The available language that matches the device's preferred one best, which is given in lower case */
export function getLanguageCode(offered: { value: string }[], device: string): string {
  if (offered.some(({ value }) => value === device)) return device;
  // Devices include the script: "zh-hant-tw"
  if (device.includes('zh')) return device.includes('hant') ? 'zh-tw' : 'zh-cn';
  const prefix = device.length > 2 && device.indexOf('-') > 0 ? device.slice(0, device.indexOf('-')) : device;
  return offered.find(({ value }) => value.startsWith(prefix))?.value ?? 'en-gb';
}

/** The file name for a language. Chinese has two files, every other language one. */
export const languageFileCode = (language: string): string =>
  language.includes('zh') || language.indexOf('-') < 1 ? language : language.slice(0, language.indexOf('-'));

/** Parses a language setting like "en-gb,ar-ae" or a list, in any case. A missing setting means English. */
export const languagesOf = (setting: string | readonly string[] | null | undefined): string[] =>
  (String(setting ?? '') || 'en-gb')
    .toLowerCase()
    .split(',')
    .map((language) => language.trim());

/**
 * The language in which a text is shown: the chosen one if the text has it, else English, else the text's
 * first language
 */
export function textLanguage(setting: string | null | undefined, chosen: string): string {
  const offered = languagesOf(setting);
  return [chosen.toLowerCase(), 'en-gb'].find((language) => offered.includes(language)) ?? offered[0]!;
}

/** The language in which a text is shown to the user */
export const getTextLanguage = (
  globals: Pick<GlobalVars, 'generalSettings'>,
  setting: string | null | undefined,
): string => textLanguage(setting, currentLanguage(globals));

/**
 * The language of a module's texts from the data service, for `[attr.lang]`. Undefined when the company's
 * settings don't name it; the texts then count as being in the user's language.
 */
export function getServiceLanguage(globals: Phrases, module: string): string | undefined {
  const languages = moduleLanguages(globals, module);
  return languages && getTextLanguage(globals, languages);
}

/**
 * The language code in a text's file name: "en". `keepsTaiwanese` returns "zh-tw" whole, for modules that
 * have separate texts for it.
 */
export function getTextLanguageCode(
  globals: Pick<GlobalVars, 'generalSettings'>,
  languages: string | null | undefined,
  keepsTaiwanese = false,
): string {
  const language = getTextLanguage(globals, languages);
  return keepsTaiwanese && language === 'zh-tw' ? language : (language.split('-')[0] ?? '');
}

/** The caption of a module: the phrase named in its configuration, else the phrase of its key */
export function getDisplayModuleName(globals: Phrases, module: string): string {
  const entry = moduleEntry(globals, module);
  return getNamedPhrase(globals, entry?.phraseid) ?? getPhrase(globals, module);
}
