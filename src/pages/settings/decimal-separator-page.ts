import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { applyLocale } from '../../common/helper/dates';
import { CHOICE_IMPORTS, ChoicePage, DEFAULT } from './choice-page';

/** Decimal separator. "Default" follows the user's language and the device's region. */
@Component({
  selector: 'page-setting-decimalseparator',
  imports: CHOICE_IMPORTS,
  templateUrl: './choice-page.html',
  styleUrl: '../../widgets/setting-rows/settings.scss',
})
export class DecimalSeparatorPage extends ChoicePage {
  protected override readonly title = 'DecimalSeparator';
  protected override readonly noteBelow = 'SeparatorDesc';
  protected override readonly choices = this.withDefault(
    this.globals.decimalSeparator.map(({ name, value }) => ({ value, label: this.text(name) })),
  );

  constructor() {
    const { isDefault, decimal } = inject(GlobalVars).generalSettings.separator;
    super(isDefault ? DEFAULT : decimal);
  }

  protected override async prepare(decimal: string): Promise<() => void> {
    const { generalSettings, deviceLocale } = this.globals;
    const { separator } = generalSettings;
    if (decimal !== DEFAULT) {
      const thousand = decimal === ',' ? '.' : ',';
      return () => void Object.assign(separator, { isDefault: false, decimal, thousand });
    }
    const locales = await this.config.getLocalesData();
    return () => {
      separator.isDefault = true;
      applyLocale(generalSettings, deviceLocale, locales);
    };
  }
}
