import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { whyMissing, type Missing } from '../../data/list-of';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { isChartPoint } from '../../services/chart-series';
import { ChartService } from '../../services/chart-service';
import { Chart } from '../../widgets/charts/chart';
import { SectionHeader } from './section-header';
import { shareChart } from './share-chart';

/** Chart of the company's shares over a year. The section with the share data shows its latest date too. */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- company style sheets know the section by this name
  selector: 'factsheet-charts',
  imports: [Chart, SectionHeader],
  providers: [ChartService],
  template: `
    <section class="card">
      <app-section-header [caption]="helper.getPhrase('ShareChart', 'FactSheet')" [date]="date" />
      <app-chart
        [series]="chart?.series ?? []"
        [settings]="chart?.settings ?? {}"
        [isLoading]="!chart"
        [missing]="missing"
        textsFirst
      />
    </section>
  `,
  styleUrl: './chart-section.scss',
})
export class FactSheetChartPage {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  /** Undefined while loading */
  protected chart?: ReturnType<typeof shareChart>;
  protected missing: Missing = 'empty';
  private latestDay = '';
  private answeredAt?: number;

  constructor() {
    const service = inject(ChartService);
    void this.load(service);
    askAgain(
      () => this.chart?.series.length === 0,
      () => this.load(service),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.load(service),
    );
  }

  protected get date(): string {
    return this.helper.dateText(this.latestDay, this.globals.generalSettings.shortDateFormat);
  }

  private async load(service: ChartService): Promise<void> {
    const { globals } = this;
    const instruments = globals.configData?.common?.instruments ?? [];
    const code = globals.companyCode.toLowerCase();
    const records = await service.getFactsheetChartDataFromServices(code, instruments);
    if (records.length > 0) this.answeredAt = answerTime(this.globals);
    else if (this.answeredAt !== undefined) return;
    const latest = records[0]?.ChartData.filter(isChartPoint).at(-1);
    if (latest) {
      this.latestDay = latest.Date;
      globals.factsheet = { chartLatestDate: latest.Date, chartAnsweredAt: Date.now() };
    }
    this.missing = whyMissing(records, globals.isOnline);
    this.chart = shareChart(records, globals);
  }
}
