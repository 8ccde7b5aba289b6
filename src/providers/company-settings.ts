import type { GlobalVars } from '../common/global-vars';
import type { CompanySettings } from '../common/records';
import { section } from '../common/section';

/**
 * Applies the company's settings file. To be called after the default settings, which it overrides, and
 * before the first request, since the company may have its own data service.
 */
export function applyCompanySettings(globals: GlobalVars, file: CompanySettings): void {
  const settings = usable(file);
  const { common = {}, serviceBaseUrl, separator } = settings;
  globals.configData = settings;
  globals.useEasternArabicNumbers = common.useeasternarabicnumbers ?? true;
  if (typeof common.watchlistindicesdisabled === 'boolean') {
    globals.enabledProfile = !common.watchlistindicesdisabled;
  }
  globals.keyfinancials.showNotes = section<{ showNotes?: boolean }>(globals, 'keyfinancials')?.showNotes;
  if (separator) globals.generalSettings.separator = { ...separator };
  if (serviceBaseUrl) globals.serviceBaseUrl = serviceBaseUrl;
  globals.updateServiceAddresses();
}

/** `id` is that of a market */
const NUMBERS = ['instrumentid', 'marketid', 'sharetypecode', 'isprimarymarket', 'firstdayofweek', 'id'];

/**
 * People write these files by hand: numbers may be texts, a ticker like 2222 a number, and null may stand for
 * anything that is missing
 */
export function usable(file: CompanySettings): CompanySettings {
  return JSON.parse(JSON.stringify(file), (key, value: unknown) => {
    // `showconfirmdownload` is the exception: null is one of its values
    if (value === null && key !== 'showconfirmdownload') return undefined;
    // Charts would draw an empty colour black
    if (value === '' && /color$/i.test(key)) return undefined;
    // A missing entry leaves a hole, which `filter` removes. It stays among colours, which go by place.
    if (Array.isArray(value) && !/colors$/.test(key)) return (value as unknown[]).filter(() => true);
    // Databases write "2021-06-30T00:00:00"
    if (/^(start|end)date$/.test(key) && typeof value === 'string') return value.slice(0, 10);
    if (key === 'ticker' && typeof value === 'number') return String(value);
    return NUMBERS.includes(key) && typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value;
  }) as CompanySettings;
}

/**
 * Lays the stored settings over the built-in ones, field by field, also in nested records. A stored language
 * that the application no longer has is ignored: there would be no texts for it.
 */
export function mergeGeneralSettings(globals: GlobalVars, stored: unknown): void {
  const builtIn = globals.generalSettings;
  globals.generalSettings = merged(builtIn, stored);
  const chosen = globals.generalSettings.language.value.toLowerCase();
  if (!globals.language.some(({ value }) => value === chosen))
    globals.generalSettings.language = builtIn.language;
}

/** Ignores values of another type than the built-in ones: they are damaged, or stored by an old version */
function merged<T extends object>(builtIn: T, stored: unknown): T {
  if (kindOf(stored) !== 'record') return builtIn;
  const settings = { ...builtIn } as Record<string, unknown>;
  for (const [key, value] of Object.entries(stored as object)) {
    const known = settings[key];
    if (kindOf(value) === 'nothing') continue;
    if (kindOf(known) === 'record') settings[key] = merged(known as object, value);
    else if (kindOf(known) === 'nothing' || kindOf(known) === kindOf(value)) settings[key] = value;
  }
  return settings as T;
}

function kindOf(value: unknown): string {
  if (value === null || value === undefined) return 'nothing';
  if (Array.isArray(value)) return 'list';
  return typeof value === 'object' ? 'record' : typeof value;
}
