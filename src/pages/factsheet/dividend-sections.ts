/* eslint-disable @angular-eslint/component-selector -- company style sheets know the sections by these
   names */
import { Component, Directive, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { currentLanguage } from '../../common/helper/phrases';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { dividendCurrency } from '../../panels/dividend-amounts';
import { dividendYields, dividendsPerShare, type DividendChart } from '../../panels/dividend-charts';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { DividendService, type DividendChartData } from '../../services/dividend-service';
import { Chart } from '../../widgets/charts/chart';
import { SectionHeader } from './section-header';

type Options = Parameters<typeof dividendYields>[1];

/** Base class of the charts of the first share's dividends */
@Directive()
abstract class DividendSection {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(DividendService);
  protected readonly helper = inject(Helper);
  protected abstract readonly title: string;
  protected abstract readonly note: string;
  /** Undefined while loading */
  protected chart?: DividendChart;
  protected missing: Missing = 'empty';
  private answeredAt?: number;

  constructor() {
    void this.load();
    askAgain(
      () => this.chart?.series.length === 0,
      () => this.load(),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.load(),
    );
  }

  protected abstract draw(data: DividendChartData, options: Options): DividendChart;

  private async load(): Promise<void> {
    const { globals } = this;
    const instrument = globals.configData?.common?.instruments?.[0];
    const currency = dividendCurrency(globals, instrument);
    const data =
      instrument &&
      (await this.service.getChartsData(globals.companyCode, instrument.instrumentid, currency.code));
    if (data) this.answeredAt = answerTime(this.globals);
    else if (this.answeredAt !== undefined) return;
    this.missing = whyMissing(data ?? NO_ANSWER, globals.isOnline);
    const isReversed = currentLanguage(globals) === 'ar-ae';
    this.chart = data
      ? this.draw(data, { globals, instrument, currency, isReversed })
      : { series: [], settings: {} };
  }
}

const template = `
  <section class="card">
    <app-section-header [caption]="helper.getPhrase(title, 'Dividend')" />
    <app-chart
      style="--last-legend-column: 2"
      [series]="chart?.series ?? []"
      [settings]="chart?.settings ?? {}"
      [isLoading]="!chart"
      [missing]="missing"
    />
    <p class="note">{{ helper.getPhrase(note, 'FactSheet') }}</p>
  </section>
`;

@Component({
  selector: 'factsheet-dividend-per-share',
  imports: [Chart, SectionHeader],
  providers: [DividendService],
  template,
  styleUrl: './chart-section.scss',
})
export class FactSheetDividendPerShare extends DividendSection {
  protected readonly title = 'FactsheetDpsHeader';
  protected readonly note = 'DividendNote1';

  protected draw(data: DividendChartData, options: Options): DividendChart {
    return dividendsPerShare(data.GroupedAnnualDividends, options);
  }
}

@Component({
  selector: 'factsheet-dividend-yield',
  imports: [Chart, SectionHeader],
  providers: [DividendService],
  template,
  styleUrl: './chart-section.scss',
})
export class FactSheetDividendYield extends DividendSection {
  protected readonly title = 'FactsheetAdiHeader';
  protected readonly note = 'DividendNote2';

  protected draw(data: DividendChartData, options: Options): DividendChart {
    return dividendYields(data.AnnualYield, options);
  }
}
