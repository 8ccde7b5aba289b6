import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import { GlobalVars } from '../../common/global-vars';
import { isDailyPeriod, periodCodes } from '../../common/helper/chart-period';
import { Helper } from '../../helper/helper';
import type { InstrumentConfig, ListType, ShareGraphSettings } from '../../common/records';
import { section } from '../../common/section';
import { SettingsWatch } from '../../common/settings-watch';
import { withoutCache } from '../../data/staleness';
import { CompareFlow } from '../../providers/compare-flow';
import { PageStack } from '../../providers/page-stack';
import { askAgain } from '../../providers/recovery';
import { ChartService } from '../../services/chart-service';
import { PerformanceService } from '../../services/performance-service';
import { Chart } from '../../widgets/charts/chart';
import type { ChartSeries, ChartSettings } from '../../widgets/charts/chart-model';
import { CompareCard } from '../../widgets/compare-card/compare-card';
import { FigureList, type Figure } from '../../widgets/figure-list/figure-list';
import { Markup } from '../../widgets/markup/markup';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { BondHeader, type BondParams } from './bond-header';
import { shareGraphSeries, shareGraphSettings } from './share-graph-chart';
import { ShareGraphData } from './share-graph-data';
import { ShareGraphFigures } from './share-graph-figures';
import { PageHeader } from '../../widgets/page-header/page-header';
import { PriceTime } from './price-time';

const DEFAULT_PERIODS = '1d,3m,6m,1y,3y';

/**
 * Share graph: price and volume of an instrument over a chosen period, its latest price and further figures.
 * The company's shares have a tab each. The list of bonds opens this page with a single bond.
 */
@Component({
  selector: 'page-sharegraph',
  imports: [
    PageHeader,
    BondHeader,
    Chart,
    CompareCard,
    FigureList,
    IonContent,
    IonRefresher,
    IonRefresherContent,
    Markup,
    NgTemplateOutlet,
    PriceTime,
    ScrollTabComponent,
  ],
  providers: [ChartService, CompareFlow, PerformanceService, ShareGraphData],
  templateUrl: './share-graph-page.html',
  styleUrl: './share-graph-page.scss',
})
export class ShareGraphPage implements OnInit {
  readonly paramData = input<BondParams>();

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly data = inject(ShareGraphData);
  private readonly flow = inject(CompareFlow);
  private readonly pages = inject(PageStack);
  private readonly userSettings = new SettingsWatch(this.globals);
  private timer?: ReturnType<typeof setInterval>;
  /** Number of pending loads of the figures */
  private loads = 0;
  private refresher?: HTMLIonRefresherElement;

  moduleName: 'sharegraph' | 'bondgraph' = 'sharegraph';
  private config: ShareGraphSettings = {};
  /** Shares of the company, which are the tabs */
  protected shares: InstrumentConfig[] = [];
  protected currentInstrument?: InstrumentConfig;
  protected periods: { name: string; value: number | string }[] = [];
  /** Parameter for the chart service. 0 if no period is chosen. */
  protected currentPeriod: number | string = 0;

  protected isChartLoading = false;
  protected series: ChartSeries[] = [];
  protected settings: ChartSettings = {};
  protected ticker: Figure[] = [];
  protected shareData: Figure[] = [];
  protected marketData: Figure[] = [];

  protected get isTablet(): boolean {
    return this.globals.isTablet;
  }

  /** The chart shows only the latest part of the chosen period, since the request for the rest failed */
  protected get isCut(): boolean {
    const { close, isIncomplete } = this.data.prices;
    return !this.isChartLoading && !!isIncomplete && close.length > 0 && !isDailyPeriod(this.currentPeriod);
  }

  constructor() {
    addIcons({ refresh });
    askAgain(
      () => !this.isChartLoading && this.loads === 0 && (this.data.isIncomplete || this.isPriceOld),
      () => {
        const needsChart = this.isChartOld || this.data.prices.close.length === 0;
        return this.currentInstrument && Promise.all([this.getFigures(), needsChart && this.getChartData()]);
      },
    );
  }

  ngOnInit(): void {
    const bond = this.paramData();
    this.data.isBond = !!bond;
    this.moduleName = bond?.module ?? 'sharegraph';
    this.config = section<ShareGraphSettings>(this.globals, this.moduleName) ?? {};
    this.shares = (this.globals.configData?.common?.instruments ?? []).map((share) =>
      this.withPageSettings(share),
    );
    this.currentPeriod = this.helper.getDefaultChartPeriod(this.config.defaultperiod ?? '') || 0;
    this.currentInstrument = bond
      ? this.config.instruments?.find(({ instrumentid }) => instrumentid === bond.instrumentId)
      : this.shares[0];
    // Starts the requests before the page is drawn
    this.show(true);
  }

  /** Adds the settings that the page's own section has for a share */
  private withPageSettings(share: InstrumentConfig): InstrumentConfig {
    const own = this.config.instruments?.find(({ instrumentid }) => instrumentid === share.instrumentid);
    return { ...share, ...own, name: share.name };
  }

  /** Settings may have changed while another page was open */
  ionViewWillEnter(): void {
    const changes = this.userSettings.changes();
    if (Object.values(changes).includes(true)) this.show(changes.currency || changes.language);
  }

  private show(isOutdated: boolean): void {
    // A new array makes the tabs update their captions
    this.shares = [...this.shares];
    this.showPeriods();
    this.showChart();
    if (isOutdated && this.currentInstrument) this.selectedTab(this.currentInstrument, true);
    else this.showFigures();
  }

  private get isPriceOld(): boolean {
    return !!this.currentInstrument && this.data.isPriceOld(this.currentInstrument.instrumentid);
  }

  ionViewDidEnter(): void {
    clearInterval(this.timer);
    // Android keeps timers running in the background, where no prices are needed
    const { timeInterval } = this.globals.sharegraph;
    this.timer = setInterval(() => document.hidden || this.refresh(), timeInterval);
    this.flow.openWanted();
  }

  /** Stops the timer only now, since the user may cancel a swipe back */
  ionViewDidLeave(): void {
    clearInterval(this.timer);
  }

  protected selectedTab(instrument: InstrumentConfig, force = false): void {
    if (!force && instrument === this.currentInstrument) return;
    this.currentInstrument = instrument;
    void this.data.choose(instrument.instrumentid).then((isKnown) => isKnown && this.showFigures());
    this.showFigures();
    if (this.currentPeriod) this.selectedPeriod(this.currentPeriod, true);
    void this.getFigures();
  }

  protected selectedPeriod(value: number | string, force = false): void {
    if (!force && value === this.currentPeriod) return;
    this.currentPeriod = value;
    this.isChartLoading = true;
    void this.getChartData();
  }

  protected doRefresh(refresher: HTMLIonRefresherElement): void {
    if (this.refresher || !this.currentInstrument) return;
    this.refresher = refresher;
    void withoutCache(() => Promise.all([this.getFigures(), this.getChartData()]));
  }

  /** Opens the comparison with the share on screen as its first line */
  protected compare(type: ListType): void {
    const page = this.globals.root?.findPage('CompareTab');
    const params = { type, activeId: this.currentInstrument?.instrumentid };
    if (page) void this.flow.compare({ list: type, open: () => this.pages.openModal(page, { params }) });
  }

  /** Runs every minute. The chart is only loaded again if it shows single days or is old. */
  private refresh(): void {
    // On resume the timer fires too, while the figures are already loading
    if (!this.currentInstrument || this.loads > 0) return;
    void this.getFigures();
    if (this.isChartOld) void this.getChartData();
  }

  private get isChartOld(): boolean {
    return isDailyPeriod(this.currentPeriod) || this.data.isChartOld;
  }

  private async getChartData(): Promise<void> {
    if (!this.currentPeriod) return;
    const isWanted = await this.data.loadPrices(this.currentInstrument!.instrumentid, this.currentPeriod);
    if (!isWanted) return;
    this.isChartLoading = false;
    this.showChart();
  }

  private getFigures(): Promise<void> {
    this.loads++;
    return this.loadFigures().finally(() => this.loads--);
  }

  /** Loads price and performance in parallel, and shows each as soon as it is there */
  private async loadFigures(): Promise<void> {
    const { instrumentid } = this.currentInstrument!;
    const performance = this.data
      .loadPerformance(instrumentid)
      .then((isWanted) => isWanted && this.showFigures());
    if (await this.data.loadTicker(instrumentid)) {
      this.showFigures();
      void this.refresher?.complete();
      this.refresher = undefined;
    }
    await performance;
  }

  private showPeriods(): void {
    this.periods = periodCodes(this.config.periods ?? DEFAULT_PERIODS).map((code) => ({
      name: this.helper.getPhrase(code, 'ShareGraph'),
      value: this.helper.getDefaultChartPeriod(code),
    }));
  }

  private showChart(): void {
    const { isBond, prices } = this.data;
    const currency = this.helper.getShownCurrency(this.currentInstrument, !isBond);
    const share = isBond ? undefined : this.currentInstrument;
    this.series = shareGraphSeries(prices, this.config, currency, isBond, this.globals);
    const isDaily = isDailyPeriod(this.currentPeriod);
    this.settings = shareGraphSettings(this.series, isDaily, share, currency, this.globals);
  }

  private showFigures(): void {
    const figures = new ShareGraphFigures(this.currentInstrument, this.config, this.data, this.globals);
    this.ticker = figures.ticker();
    this.shareData = figures.shareData();
    this.marketData = figures.marketData();
  }
}
