import { common } from '../../assets/data/default-settings.json';
import { textLanguage } from '../../common/helper/phrases';
import type { ReportTabConfig } from '../../services/reports-service';

/** The code of the language in which a reader of the chosen one gets the reports, as their file names have it */
export function getThreeLetterLanguage(chosen: string, offered?: string | null): string {
  // Some companies name Chinese by its script
  const language = textLanguage(offered, chosen).replace('zh-chs', 'zh-cn').replace('zh-cht', 'zh-tw');
  return common.language.find(({ value }) => value === language)?.reportCode ?? 'ENG';
}

/** "AR_2025_ENG" of "AR_2025_ENG.pdf" */
export const baseName = (file: string): string => file.replace(/\.[^.]*$/, '');

/** The first four digits in a row; 0 without any */
export const getYearInFileName = (name: string): string | 0 => /\d{4}/.exec(name)?.[0] ?? 0;

type NameRules = Pick<ReportTabConfig, 'hideprefix' | 'displayassuffix' | 'groupbyyear'>;

const plain = (name: string): string => name.replaceAll('_', ' ').replaceAll('  ', ' ').trim();

/** What a report is called on screen, made from its file name; all of it where the rules would leave nothing */
export function getDisplayName(base: string, tab: NameRules, languageCode: string): string {
  const prefix = base.slice(0, Math.max(0, base.indexOf('_')));
  const whole = base.replace(languageCode, '');
  let name = whole;
  if (beginsWithOneOf(name, tab.hideprefix)) name = name.replace(prefix, '');
  if (tab.displayassuffix && !/^Q\d/.test(name)) name = `${name.replace(prefix, '')} ${prefix}`;
  if (tab.groupbyyear) name = name.replace(/\d{4}/, '');
  return plain(name) || plain(whole) || base;
}

/** "AR_,Q?_": each "?" is a digit. The last sign of all may be missing, since the language's code may go with it. */
function beginsWithOneOf(name: string, prefixes?: string | null): boolean {
  const entries = (prefixes ?? '').split(',').filter(Boolean);
  const patterns = entries.map((entry) =>
    entry.replace(/[\\^$.*+?()[\]{}|]/g, (sign) => (sign === '?' ? '\\d' : `\\${sign}`)),
  );
  const mayEndEarly = (entries.at(-1)?.length ?? 0) > 1 ? '*' : '';
  return patterns.length > 0 && new RegExp(`^(${patterns.join('|')}${mayEndEarly})`).test(name);
}
