import type { GlobalVars } from '../common/global-vars';
import type { CompanySettings } from '../common/records';
import { section } from '../common/section';

/**
 * Puts the company settings file to work. To be called after the defaults are poured, so that the company's value
 * wins where both have one, and before anything asks the data service, since the company may have its own.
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

const IDS = ['instrumentid', 'marketid', 'sharetypecode'];

/** As people write such files: ids may be text, and null stands for a section or a list that isn't there */
function usable(file: CompanySettings): CompanySettings {
  const settings = JSON.parse(JSON.stringify(file), (key, value: unknown) =>
    IDS.includes(key) && typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value,
  ) as CompanySettings;
  const { common, ...sections } = settings;
  // There null has a meaning of its own
  const { showconfirmdownload } = common ?? {};
  return { ...withoutNull(sections), common: { ...withoutNull(common ?? {}), showconfirmdownload } };
}

const withoutNull = <T extends object>(record: T): T =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== null)) as T;

/**
 * The stored settings win field by field, also within their records; what they lack keeps the built-in value. So does a
 * language that the application no longer has: without its texts the screens would have no labels.
 */
export function mergeGeneralSettings(globals: GlobalVars, stored: unknown): void {
  const builtIn = globals.generalSettings;
  globals.generalSettings = merged(builtIn, stored);
  const chosen = globals.generalSettings.language.value.toLowerCase();
  if (!globals.language.some(({ value }) => value === chosen))
    globals.generalSettings.language = builtIn.language;
}

/** A value of another type than the built-in one is damaged, or from a version that kept it in another form */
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
