import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { getLanguageCode } from '../../common/helper/phrases';
import type { GeneralSettings } from '../../common/records';
import { Device } from '../../device/device';
import { StartUp } from '../../providers/start-up';
import { CHOICE_IMPORTS, ChoicePage, DEFAULT } from './choice-page';
import { offeredLanguages } from './offered-languages';

/** Language of the application. "Default" follows the device. */
@Component({
  selector: 'page-setting-language',
  imports: CHOICE_IMPORTS,
  templateUrl: './choice-page.html',
  styleUrl: '../../widgets/setting-rows/settings.scss',
})
export class LanguagePage extends ChoicePage {
  protected override readonly title = 'Language';
  private readonly device = inject(Device);
  private readonly startUp = inject(StartUp);
  private readonly pushTags = this.helper.getPushTags();
  private readonly languages = offeredLanguages(
    this.globals.language,
    this.globals.configData?.common?.enabledlanguages,
    this.globals.configData?.common?.preferedlanguages,
  );
  protected override readonly choices = this.withDefault(
    this.languages.map(({ name, value }) => ({ value, label: name, language: value })),
  );

  constructor() {
    const { isDefault, value } = inject(GlobalVars).generalSettings.language;
    super(isDefault ? DEFAULT : value);
  }

  protected override async prepare(chosen: string): Promise<(() => void) | undefined> {
    const { generalSettings, homepage } = this.globals;
    const language = await this.languageOf(chosen);
    if (language?.value === generalSettings.language.value)
      return () => void (generalSettings.language = language);

    const words = language && (await this.startUp.fetchWords(language.value));
    if (!language || !words?.phrases) {
      this.helper.createAlert(null, '', this.text('sslCertificateNotSecure'));
      return undefined;
    }
    return () => {
      generalSettings.language = language;
      this.startUp.speak(words);
      homepage?.buildMenus();
      void this.registerAgain();
    };
  }

  /** Undefined when the device can't tell its preferred language */
  private async languageOf(chosen: string): Promise<GeneralSettings['language'] | undefined> {
    const { language: all, generalSettings } = this.globals;
    if (chosen !== DEFAULT) {
      const { name = '' } = this.languages.find(({ value }) => value === chosen) ?? {};
      return { isDefault: false, value: chosen, name };
    }
    if (!this.device.info.native) return { isDefault: true, value: 'en-gb', name: 'English' };
    try {
      const preferred = (await this.device.info.preferredLanguage()).toLowerCase();
      const value = preferred ? getLanguageCode(all, preferred) : 'en-gb';
      return { ...generalSettings.language, isDefault: true, value };
    } catch {
      return undefined;
    }
  }

  /** Registers for push messages in the new language */
  private async registerAgain(): Promise<void> {
    const [before, now] = await Promise.all([this.pushTags, this.helper.getPushTags()]);
    if (before.join() !== now.join()) this.helper.checkPushPermission(true);
  }
}
