import { Component, inject } from '@angular/core';
import type { LoadingPage } from '../../common/helper/dialogs';
import { GlobalVars } from '../../common/global-vars';
import { whyMissing } from '../../data/list-of';
import { askAgain } from '../../providers/recovery';
import { CurrencyService } from '../../services/currency-service';
import type { Choice } from './choice-list';
import { CHOICE_IMPORTS, ChoicePage, DEFAULT } from './choice-page';

/** Currency in which prices are shown. "Default" keeps the currency of each share. */
@Component({
  selector: 'page-setting-currency',
  imports: CHOICE_IMPORTS,
  templateUrl: './choice-page.html',
  styleUrl: '../../widgets/setting-rows/settings.scss',
})
export class CurrencyPage extends ChoicePage implements LoadingPage {
  protected override readonly title = 'Currency';
  protected override readonly notesAbove = ['CurrencyDesc', 'CurrencyNote'];
  protected override choices?: Choice[];
  private readonly service = inject(CurrencyService);
  loading?: () => void;

  constructor() {
    const { isDefault, value } = inject(GlobalVars).generalSettings.currency;
    super(isDefault ? DEFAULT : value);
    void this.load();
    askAgain(
      () => this.choices?.length === 0,
      () => this.load(),
    );
  }

  private async load(): Promise<void> {
    this.helper.showLoading(this);
    const answer = await this.service.getCurrenciesData();
    this.missing = whyMissing(answer, this.globals.isOnline);
    const currencies = this.helper.announceMessage(answer) ? [] : answer;
    const enabled = this.globals.configData?.common?.enabledcurrencies;
    const offered = currencies.filter(({ Code }) => !enabled?.length || enabled.includes(Code));
    this.choices = currencies.length
      ? this.withDefault(
          offered.map(({ Code: code, Name: label }) => ({
            value: code,
            label,
            currency: { code, shown: this.helper.getCurrencyDisplay(code) },
          })),
        )
      : [];
    this.helper.hideLoading(this);
  }

  protected override prepare(value: string): Promise<() => void> {
    const isDefault = value === DEFAULT;
    return Promise.resolve(() => {
      this.globals.generalSettings.currency = { isDefault, value: isDefault ? '' : value };
    });
  }
}
