import { Component, computed, inject, input } from '@angular/core';
import { companyWays } from '../../common/company-ways';
import { GlobalVars } from '../../common/global-vars';
import { convertToArabic } from '../../common/helper/numbers';
import { getPhrase, getServiceLanguage } from '../../common/helper/phrases';
import { labelBefore } from '../../common/helper/punctuation';
import type { KeyFinancialSeries } from '../../services/key-financial-service';
import { Markup } from '../../widgets/markup/markup';
import { barsOf } from './bars';
import { valueText } from './key-figures';

/** History of a key figure as a bar chart, latest period first, with its notes below */
@Component({
  selector: 'app-key-figure-chart',
  imports: [Markup],
  templateUrl: './key-figure-chart.html',
  styleUrl: './key-figure-chart.scss',
})
export class KeyFigureChart {
  readonly figure = input.required<KeyFinancialSeries>();

  private readonly globals = inject(GlobalVars);
  protected readonly language = getServiceLanguage(this.globals, 'keyfinancials');
  protected readonly bars = computed(() => barsOf(this.figure().Data));
  protected readonly note = computed(() =>
    (this.figure().Notes ?? []).map((note) => `<p>${note}</p>`).join(''),
  );
  protected readonly unitWord =
    companyWays(this.globals).unitWord &&
    labelBefore(this.globals, getPhrase(this.globals, 'CustomUnit', 'KeyFinancials'));

  protected period = (key: string): string => convertToArabic(this.globals, key);
  protected phrase = (key: string): string => getPhrase(this.globals, key, 'KeyFinancials');
  protected value = (value: number | null): string =>
    valueText(this.globals, value, this.figure().DecimalPlaces);
}
