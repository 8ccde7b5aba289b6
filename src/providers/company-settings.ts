import type { GlobalVars } from '../common/global-vars';
import type { CompanySettings, GeneralSettings } from '../common/records';

/**
 * Puts the company settings file to work. To be called after the defaults are poured, so that the company's value
 * wins where both have one, and before anything asks the data service, since the company may have its own.
 */
export function applyCompanySettings(globals: GlobalVars, settings: CompanySettings): void {
  const { common = {}, serviceBaseUrl, keyfinancials, separator } = settings;
  globals.configData = settings;
  globals.useEasternArabicNumbers = common.useeasternarabicnumbers ?? true;
  if (typeof common.watchlistindicesdisabled === 'boolean') {
    globals.enabledProfile = !common.watchlistindicesdisabled;
  }
  globals.keyfinancials.showNotes = keyfinancials?.showNotes;
  if (separator) globals.generalSettings.separator = { ...separator };
  if (serviceBaseUrl) globals.serviceBaseUrl = serviceBaseUrl;
  globals.updateServiceAddresses();
}

/** The stored record wins field by field, its records whole; what it lacks keeps the built-in value */
export function mergeGeneralSettings(globals: GlobalVars, stored: Partial<GeneralSettings>): void {
  const known = Object.entries(stored).filter(([, value]) => value !== null && value !== undefined);
  globals.generalSettings = { ...globals.generalSettings, ...Object.fromEntries(known) };
}
