import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { setBackButtonText } from '../common/helper/back-button-text';
import { applyLocale } from '../common/helper/dates';
import { numberStyle } from '../common/helper/numbers';
import { getLanguageCode, getPhrase, languageFileCode, withEasternDigits } from '../common/helper/phrases';
import { setDocumentLanguage } from '../common/helper/text-direction';
import type { LanguageFile, LocaleRecord } from '../common/records';
import { KeyValueStore } from '../data/key-value-store';
import { passingKeys } from '../data/stored-keys';
import { Device } from '../device/device';
import { AppConfigService, TranslationService } from './app-config-service';
import { AuthService } from './auth-service';

/** From the company's settings to an application that speaks. It begins while the home is still being fetched. */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly auth = inject(AuthService);
  private readonly config = inject(AppConfigService);
  private readonly store = inject(KeyValueStore);
  private readonly translations = inject(TranslationService);

  /** Once it is fulfilled, nothing that an older build has stored can be read any more */
  storesReady: Promise<void> = Promise.resolve();
  /** Once it is fulfilled, there are texts, number separators and date masks of the user's language */
  wordsReady: Promise<void> = Promise.resolve();
  private locales?: ReturnType<AppConfigService['getLocalesData']>;

  /** What of an older build goes depends on the secure storage, so that opens first */
  openStores(companyCode: string): void {
    this.storesReady = this.device.secureStorage
      .open(`${companyCode}-securestorage`)
      .then((opened) => void (this.globals.secureStorage = opened))
      .catch(() => undefined)
      .then(() => this.config.checkAppVersion(buildVersion));
    this.locales = this.storesReady.then(() => this.config.getLocalesData());
    // Read early: the home shows the user's name from its first picture on
    void this.storesReady.then(() => this.auth.restoreUser());
  }

  learnWords(): void {
    this.wordsReady = this.chooseLanguage().then(() => this.loadPhrases());
  }

  /** The user's language, else the one that the device prefers */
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
    // The home may come up before its texts
    setDocumentLanguage(this.globals, value);
    const words = await this.fetchWords(value);
    void this.store
      .get<string>(passingKeys.pushRegistration)
      .then((id = '') => (this.globals.registrationId = id));
    this.speak(words);
  }

  /** All that it takes to speak a language; nothing changes yet */
  async fetchWords(language: string): Promise<Words> {
    const phrases = this.translations.load(languageFileCode(language));
    const locales = (await this.locales) ?? (await this.config.getLocalesData());
    return { language, phrases: await phrases, locales };
  }

  /** Changes texts, direction, separators and date masks in one step */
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
  /** Null when the language's file can't be read */
  phrases: LanguageFile | null;
  locales: Record<string, LocaleRecord> | null;
}
