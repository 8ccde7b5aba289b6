import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import { currentLanguage } from '../../common/helper/phrases';
import type { InstrumentConfig } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { Helper } from '../../helper/helper';
import { dividendCurrency } from '../../panels/dividend-amounts';
import { dividendYields, dividendsPerShare, type DividendChart } from '../../panels/dividend-charts';
import { DividendService } from '../../services/dividend-service';
import { Chart } from '../../widgets/charts/chart';
import { Markup } from '../../widgets/markup/markup';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { DividendHistory } from './dividend-history';
import { historyRows, type HistoryRow } from './history-rows';
import { policyLanguage } from './policy-language';

interface Tab {
  tabname: 'overview' | 'history';
  tabDisplay: string;
}

/** What the company's shares have paid out: by year as columns, one by one as a table, and by which rule */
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

  protected readonly instruments = this.globals.configData?.common?.instruments ?? [];
  protected instrument = this.instruments[0];
  protected readonly tabs: Tab[] = [
    { tabname: 'overview', tabDisplay: this.helper.getPhrase('OverviewTab', 'Dividend') },
    { tabname: 'history', tabDisplay: this.helper.getPhrase('HistoryTab', 'Dividend') },
  ];
  protected activeTab: Tab['tabname'] = 'overview';
  private readonly language = policyLanguage(
    this.instruments[0]?.dividend?.languages,
    currentLanguage(this.globals),
  );
  protected policy = '';

  protected currency = dividendCurrency(this.globals, this.instrument);
  /** Undefined while they are on their way */
  protected perShare?: DividendChart;
  protected yields?: DividendChart;
  protected history?: HistoryRow[];

  constructor() {
    void this.service.getPolicyData(`${this.language}.html`).then((text) => (this.policy = text));
    this.load();
  }

  protected select(instrument: InstrumentConfig): void {
    this.activeTab = 'overview';
    this.instrument = instrument;
    this.currency = dividendCurrency(this.globals, instrument);
    this.load();
  }

  /** What belongs to the former instrument goes at once */
  private load(): void {
    this.perShare = this.yields = this.history = undefined;
    if (!this.instrument) return;
    const isCurrent = this.latest.start();
    void this.loadCharts(this.instrument, isCurrent);
    void this.loadHistory(this.instrument, isCurrent);
  }

  private async loadCharts(instrument: InstrumentConfig, isCurrent: () => boolean): Promise<void> {
    const { globals, currency } = this;
    const data = await this.service.getChartsData(
      globals.companyCode,
      instrument.instrumentid,
      currency.code,
    );
    if (!isCurrent()) return;
    const options = { globals, instrument, currency, isReversed: this.language === 'ar-ae' };
    this.perShare = dividendsPerShare(data?.GroupedAnnualDividends, options);
    this.yields = dividendYields(data?.AnnualYield, options);
    this.yields.settings = { ...this.yields.settings, yLabels: 'all', ySide: 'left', plotHeight: 0.8 };
  }

  private async loadHistory(instrument: InstrumentConfig, isCurrent: () => boolean): Promise<void> {
    const { globals, currency } = this;
    const records = await this.service.getDividendHistoryData(
      globals.companyCode,
      instrument.instrumentid,
      currency.code,
    );
    if (isCurrent()) this.history = historyRows(records ?? [], { globals, instrument, currency });
  }
}
