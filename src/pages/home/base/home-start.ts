import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { applyLocale } from '../../../common/helper/dates';
import { getLanguageCode } from '../../../common/helper/phrases';
import { setDocumentLanguage } from '../../../common/helper/text-direction';
import { Device } from '../../../device/device';
import { KeyValueStore } from '../../../data/key-value-store';
import { AppConfigService, TranslationService } from '../../../providers/app-config-service';

/** The second half of the start, the same for every home: from the company's settings to pages that speak */
@Injectable({ providedIn: 'root' })
export class HomeStart {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly store = inject(KeyValueStore);
  private readonly translations = inject(TranslationService);

  /** The user's language, else the one that the device prefers */
  async chooseLanguage(): Promise<void> {
    const { language } = this.globals.generalSettings;
    if (!this.device.info.native) return;
    const locale = this.device.info.localeName().catch(() => '');
    if (language.isDefault) {
      const preferred = await this.device.info.preferredLanguage().catch(() => '');
      language.value = preferred ? getLanguageCode(this.globals.language, preferred.toLowerCase()) : 'en-gb';
    }
    this.globals.deviceLocale = (await locale).toLowerCase() || 'en-gb';
  }

  /** Texts, number separators and date masks of the chosen language */
  async loadPhrases(): Promise<void> {
    const code = setDocumentLanguage(this.globals, this.globals.generalSettings.language.value);
    const phrases = this.translations.load(code);
    await this.openStores();
    const locales = await this.config.getLocalesData();
    this.globals.phrasesData = await phrases;
    applyLocale(this.globals.generalSettings, this.globals.deviceLocale, locales);
  }

  /** Nothing that an older build has stored may be read; what of it goes depends on the secure storage */
  private async openStores(): Promise<void> {
    const name = `${this.globals.companyCode}-securestorage`;
    this.globals.secureStorage = await this.device.secureStorage.open(name).catch(() => undefined);
    await this.config.checkAppVersion(buildVersion);
    this.globals.registrationId = (await this.store.get<string>('pns_registrationId')) ?? '';
  }
}
