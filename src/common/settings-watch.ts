import type { GlobalVars } from './global-vars';

export interface SettingsChange {
  language: boolean;
  currency: boolean;
  /** Decimal and thousands separators */
  separators: boolean;
  /** Masks of dates and times */
  dates: boolean;
}

/**
 * Tells a page which settings have changed since it last checked. Each page compares the values with its own
 * copy, so pages don't depend on each other.
 *
 *     private readonly settings = new SettingsWatch(this.globals);
 *     ionViewWillEnter() { if (this.settings.changes().currency) … }
 */
export class SettingsWatch {
  private seen: ReturnType<SettingsWatch['present']>;

  constructor(private readonly globals: Pick<GlobalVars, 'generalSettings'>) {
    this.seen = this.present();
  }

  /** The changes since the last call, or since the page was created */
  changes(): SettingsChange {
    const [before, now] = [this.seen, this.present()];
    this.seen = now;
    const differs = (setting: keyof SettingsChange) => before[setting] !== now[setting];
    return {
      language: differs('language'),
      currency: differs('currency'),
      separators: differs('separators'),
      dates: differs('dates'),
    };
  }

  private present(): Record<keyof SettingsChange, string> {
    const { language, currency, separator, ...settings } = this.globals.generalSettings;
    return {
      language: language.value,
      currency: currency.isDefault ? '' : currency.value,
      separators: separator.decimal + separator.thousand,
      dates: [
        settings.shortDateFormat,
        settings.longDateFormat,
        settings.yearMonthFormat,
        settings.monthDayFormat,
        settings.timeFormat,
      ].join('\n'),
    };
  }
}
