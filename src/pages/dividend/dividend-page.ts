import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { getTextLanguage } from '../../common/helper/phrases';
import type { InstrumentConfig } from '../../common/records';
import { SettingsWatch } from '../../common/settings-watch';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { dividendCurrency } from '../../panels/dividend-amounts';
import { dividendYields, dividendsPerShare, type DividendChart } from '../../panels/dividend-charts';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import {
  DividendService,
  type DividendChartData,
  type DividendHistoryRecord,
} from '../../services/dividend-service';
import { Chart } from '../../widgets/charts/chart';
import { Markup } from '../../widgets/markup/markup';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { DividendHistory } from './dividend-history';
import { historyRows, type HistoryRow } from './history-rows';

interface Tab {
  tabname: 'overview' | 'history';
  /** Key of a phrase */
  tabDisplay: string;
}

/** Dividends of the company's shares: charts by year, a table of all dividends, and the dividend policy */
@Component({
  selector: 'page-dividend',
  imports: [Chart, DividendHistory, IonContent, Markup, PageHeader, ScrollTabComponent],
  providers: [DividendService],
  templateUrl: './dividend-page.html',
  styleUrl: './dividend-page.scss',
})
export class DividendPage {
  private readonly globals = inject(GlobalVars);
  private readonly service = inject(DividendService);
  protected readonly helper = inject(Helper);
  private readonly latest = new LatestLoad();
  private readonly settings = new SettingsWatch(this.globals);

  protected readonly instruments = this.globals.configData?.common?.instruments ?? [];
  protected instrument = this.instruments[0];
  protected readonly tabs: Tab[] = [
    { tabname: 'overview', tabDisplay: 'Dividend/OverviewTab' },
    { tabname: 'history', tabDisplay: 'Dividend/HistoryTab' },
  ];
  protected activeTab: Tab['tabname'] = 'overview';
  /** Language of the dividend policy */
  protected readonly language = getTextLanguage(this.globals, this.instruments[0]?.dividend?.languages);
  protected policy = '';

  protected currency = dividendCurrency(this.globals, this.instrument);
  /** Answers of the service. Undefined while loading, null after a failed request. */
  protected charts?: DividendChartData | null;
  protected records?: DividendHistoryRecord[] | null;
  private answeredAt?: number;
  /** The answers formatted for the screen */
  protected perShare?: DividendChart;
  protected yields?: DividendChart;
  protected history?: HistoryRow[];

  constructor() {
    void this.service.getPolicyData(`${this.language}.html`).then((text) => (this.policy = text));
    this.load();
    const isMissing = () => this.charts === null || this.records === null;
    askAgain(isMissing, () => this.ask());
    renewWhenOld(
      () => (isMissing() ? undefined : this.answeredAt),
      () => this.ask(true),
    );
  }

  protected missing = (answer: unknown): Missing => whyMissing(answer ?? NO_ANSWER, this.globals.isOnline);

  /** Formats the loaded amounts anew when settings have changed. They keep their currency. */
  ionViewWillEnter(): void {
    const { language, separators, dates } = this.settings.changes();
    if (!language && !separators && !dates) return;
    this.showCharts();
    this.showHistory();
  }

  protected select(instrument: InstrumentConfig): void {
    this.activeTab = 'overview';
    this.instrument = instrument;
    this.currency = dividendCurrency(this.globals, instrument);
    this.load();
  }

  /** Clears the former instrument's data before loading */
  private load(): void {
    this.charts = this.records = this.answeredAt = undefined;
    this.perShare = this.yields = this.history = undefined;
    void this.ask();
  }

  /** Requests missing data, or all of it for a renewal. Data on screen stay until the new answer is there. */
  private async ask(isRenewal = false): Promise<void> {
    if (!this.instrument) return;
    const { instrumentid } = this.instrument;
    const isCurrent = this.latest.start();
    await Promise.all([
      (isRenewal || !this.charts) && this.loadCharts(instrumentid, isCurrent),
      (isRenewal || !this.records) && this.loadHistory(instrumentid, isCurrent),
    ]);
  }

  private async loadCharts(id: number, isCurrent: () => boolean): Promise<void> {
    const charts = await this.service.getChartsData(this.globals.companyCode, id, this.currency.code);
    if (!isCurrent()) return;
    if (charts) this.answeredAt = answerTime(this.globals);
    this.charts = charts ?? this.charts ?? null;
    this.showCharts();
  }

  private async loadHistory(id: number, isCurrent: () => boolean): Promise<void> {
    const { companyCode } = this.globals;
    const records = await this.service.getDividendHistoryData(companyCode, id, this.currency.code);
    if (!isCurrent()) return;
    this.records = records ?? this.records ?? null;
    this.showHistory();
  }

  private showCharts(): void {
    const { charts, globals, instrument, currency } = this;
    if (charts === undefined || !instrument) return;
    const options = { globals, instrument, currency, isReversed: this.language === 'ar-ae' };
    this.perShare = dividendsPerShare(charts?.GroupedAnnualDividends, options);
    this.yields = dividendYields(charts?.AnnualYield, options);
    this.yields.settings = { ...this.yields.settings, yLabels: 'all', ySide: 'left', plotHeight: 0.8 };
  }

  private showHistory(): void {
    const { records, globals, instrument, currency } = this;
    if (records === undefined || !instrument) return;
    this.history = historyRows(records ?? [], { globals, instrument, currency });
  }
}
