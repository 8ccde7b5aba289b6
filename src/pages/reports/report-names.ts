import { common } from '../../assets/data/default-settings.json';
import { textLanguage } from '../../common/helper/phrases';
import type { ReportTabConfig } from '../../services/reports-service';

/** Language code in file names of reports: "ENG". English if the chosen language has no reports. */
export function getThreeLetterLanguage(chosen: string, offered?: string | null): string {
  // Some companies use the old codes "zh-chs" (simplified) and "zh-cht" (traditional)
  const language = textLanguage(offered, chosen).replace('zh-chs', 'zh-cn').replace('zh-cht', 'zh-tw');
  return common.language.find(({ value }) => value === language)?.reportCode ?? 'ENG';
}

/** The file name without its extension: "AR_2025_ENG" */
export const baseName = (file: string): string => file.replace(/\.[^.]*$/, '');

/** The first four digits in a row; 0 if there are none */
export const getYearInFileName = (name: string): string | 0 => /\d{4}/.exec(name)?.[0] ?? 0;

type NameRules = Pick<ReportTabConfig, 'hideprefix' | 'displayassuffix' | 'groupbyyear'>;

const plain = (name: string): string => name.replaceAll('_', ' ').replaceAll('  ', ' ').trim();

/** The display name, made from the file name; the whole file name if the tab's rules would leave nothing */
export function getDisplayName(base: string, tab: NameRules, languageCode: string): string {
  const prefix = base.slice(0, Math.max(0, base.indexOf('_')));
  const whole = base.replace(languageCode, '');
  let name = whole;
  if (beginsWithOneOf(name, tab.hideprefix)) name = name.replace(prefix, '');
  if (tab.displayassuffix && !/^Q\d/.test(name)) name = `${name.replace(prefix, '')} ${prefix}`;
  if (tab.groupbyyear) name = name.replace(/\d{4}/, '');
  return plain(name) || plain(whole) || base;
}

/**
 * `prefixes` is a list like "AR_,Q?_", in which "?" stands for a digit. The last character of the list may be
 * missing in the name, since it may have been removed with the language code.
 */
function beginsWithOneOf(name: string, prefixes?: string[] | string | null): boolean {
  const entries = String(prefixes ?? '')
    .split(/,\s*/)
    .filter(Boolean);
  const patterns = entries.map((entry) =>
    entry.replace(/[\\^$.*+?()[\]{}|]/g, (sign) => (sign === '?' ? '\\d' : `\\${sign}`)),
  );
  const mayEndEarly = (entries.at(-1)?.length ?? 0) > 1 ? '*' : '';
  return patterns.length > 0 && new RegExp(`^(${patterns.join('|')}${mayEndEarly})`).test(name);
}
