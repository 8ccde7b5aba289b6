import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { setBackButtonText } from '../common/helper/back-button-text';
import { applyLocale } from '../common/helper/dates';
import { numberStyle } from '../common/helper/numbers';
import { getLanguageCode, getPhrase, languageFileCode, withEasternDigits } from '../common/helper/phrases';
import { setDocumentLanguage } from '../common/helper/text-direction';
import type { LanguageFile, LocaleRecord } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { cacheKeys } from '../data/stored-keys';
import { Device } from '../device/device';
import { AppConfigService, TranslationService } from './app-config-service';
import { AuthService } from './auth-service';

/** Prepares storage, language and texts while the home is still loading */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly config = inject(AppConfigService);
  private readonly store = inject(KeyValueStore);
  private readonly translations = inject(TranslationService);

  /** Resolves when the storage is ready and free of copies from an older build */
  storesReady: Promise<void> = Promise.resolve();
  /** Resolves when texts, number separators and date masks of the user's language are loaded */
  wordsReady: Promise<void> = Promise.resolve();
  private locales?: ReturnType<AppConfigService['getLocalesData']>;

  /** The secure storage opens first: which old copies are deleted depends on it */
  openStores(companyCode: string): void {
    this.storesReady = this.device.secureStorage
      .open(`${companyCode}-securestorage`)
      .then((opened) => void (this.globals.secureStorage = opened))
      .catch(() => undefined)
      .then(() => this.config.checkAppVersion(buildVersion));
    this.locales = this.storesReady.then(() => this.config.getLocalesData());
    // The user is read early, so that the home's first picture has their name
    void this.storesReady.then(() => this.auth.restoreUser());
  }

  learnWords(): void {
    this.wordsReady = this.chooseLanguage().then(() => this.loadPhrases());
  }

  /** Uses the user's language, otherwise the language of the device */
  private async chooseLanguage(): Promise<void> {
    const { language } = this.globals.generalSettings;
    if (!this.device.info.native) return;
    const locale = this.device.info.localeName().catch(() => '');
    if (language.isDefault) {
      const preferred = await this.device.info.preferredLanguage().catch(() => '');
      language.value = preferred ? getLanguageCode(this.globals.language, preferred.toLowerCase()) : 'en-gb';
    }
    this.globals.deviceLocale = (await locale).toLowerCase() || 'en-gb';
  }

  private async loadPhrases(): Promise<void> {
    const { value } = this.globals.generalSettings.language;
    // Set before the texts are loaded, since the home may show earlier
    setDocumentLanguage(this.globals, value);
    const words = await this.fetchWords(value);
    void this.store
      .get<string>(cacheKeys.pushRegistration)
      .then((id = '') => (this.globals.registrationId = id));
    this.speak(words);
  }

  /** Loads texts and locale of a language. Nothing on screen changes yet. */
  async fetchWords(language: string): Promise<Words> {
    const phrases = this.translations.load(languageFileCode(language));
    const locales = (await this.locales) ?? (await this.config.getLocalesData());
    return { language, phrases: await phrases, locales };
  }

  /** Switches to a loaded language in one step: texts, direction, separators and date masks */
  speak({ language, phrases, locales }: Words): void {
    const { globals } = this;
    globals.generalSettings.language.value = language;
    setDocumentLanguage(globals, language);
    globals.phrasesData =
      phrases && numberStyle(globals).easternArabic ? withEasternDigits(phrases) : phrases;
    setBackButtonText(getPhrase(globals, 'Back'));
    applyLocale(globals.generalSettings, globals.deviceLocale, locales);
  }
}

interface Words {
  language: string;
  /** Null when the language's file can't be loaded */
  phrases: LanguageFile | null;
  locales: Record<string, LocaleRecord> | null;
}
