import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { painted } from '../common/painted';
import type {
  BaseData,
  CompanySettings,
  GeneralSettings,
  LanguageFile,
  LocaleRecord,
} from '../common/records';
import { KeyValueStore, openDatabase } from '../data/key-value-store';
import { readPackagedJson } from '../data/packaged-files';
import { cacheKeys, isKeptByUpdates, userKeys } from '../data/stored-keys';
import { Device } from '../device/device';

/** Folder that shows that an installation isn't new, although the system may have cleared its web storage */
const INSTALLED = 'installed';

/** Reads the packaged configuration, keeps the user's general settings, and clears old copies after an update */
@Injectable({ providedIn: 'root' })
export class AppConfigService {
  private readonly globals = inject(GlobalVars);
  private readonly store = inject(KeyValueStore);
  private readonly files = inject(Device).files;

  getBaseData = (): Promise<BaseData | null> => readPackagedJson('company/base.json');
  getAppConfigData = (): Promise<CompanySettings | null> => readPackagedJson('company/settings.json');

  /**
   * Pours the defaults file into the global state: each key of its section "common" becomes the field of that
   * name, and so does every other section as a whole.
   */
  async getDefaultSettings(): Promise<Record<string, object> | null> {
    const defaults = await readPackagedJson<Record<string, object>>('data/default-settings.json');
    for (const [name, section] of Object.entries(defaults ?? {})) {
      if (name !== 'common') this.globals.setGlobalVar(name, section);
      else for (const [key, value] of Object.entries(section)) this.globals.setGlobalVar(key, value);
    }
    this.globals.updateServiceAddresses();
    return defaults;
  }

  async getGeneralSettingsData(): Promise<Partial<GeneralSettings> | null> {
    return (await this.store.get<Partial<GeneralSettings>>(userKeys.generalSettings)) ?? null;
  }

  /** JSON leaves out the loaders of pages. The next start looks them up by module key. */
  setGeneralSettingsData(): void {
    void this.store.set(userKeys.generalSettings, JSON.parse(JSON.stringify(this.globals.generalSettings)));
  }

  async getLocalesData(): Promise<Record<string, LocaleRecord> | null> {
    const stored = await this.store.get<Record<string, Partial<LocaleRecord>>>(cacheKeys.locales);
    // A damaged copy has no English locale
    if (stored?.['en-gb']?.delimiters && stored['en-gb'].dateformat)
      return stored as Record<string, LocaleRecord>;
    const locales = await readPackagedJson<Record<string, LocaleRecord>>('data/locales.json');
    if (locales) void this.store.set(cacheKeys.locales, locales, painted());
    return locales;
  }

  /**
   * After an update, cached answers are deleted, since their form may have changed. The user's own records
   * stay. With secure storage open, every start deletes unencrypted copies of the user's records.
   * An iPhone's secure storage outlives the application, so a fresh installation clears the records of the
   * user before.
   */
  async checkAppVersion(stamp: string): Promise<void> {
    const { secureStorage } = this.globals;
    if (secureStorage) {
      const isFresh = (await this.store.isFresh()) && !(await this.files.exists(INSTALLED));
      for (const key of [userKeys.user, userKeys.profile]) {
        await this.store.remove(key);
        if (isFresh) await secureStorage.remove(key).catch(console.error);
      }
    }
    const [version, keys] = await Promise.all([this.store.get(userKeys.buildVersion), this.store.keys()]);
    if (version === stamp) return;
    // At the first start after an update, this also marks installations of earlier versions
    if (secureStorage && (await openDatabase()))
      void painted()
        .then(() => this.files.makeFolder(INSTALLED))
        .catch(() => undefined);

    for (const key of keys) if (!isKeptByUpdates(key)) await this.store.remove(key);
    void this.store.set(userKeys.buildVersion, stamp, painted());
  }
}

@Injectable({ providedIn: 'root' })
export class TranslationService {
  /** `code`: "de", "zh-tw" */
  load = (code: string): Promise<LanguageFile | null> => readPackagedJson(`data/lang/${code}.json`);
}
