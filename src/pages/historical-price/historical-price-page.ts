import { Component, DestroyRef, inject, viewChild, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { GlobalVars } from '../../common/global-vars';
import type { ShownCurrency } from '../../common/helper/shown-currency';
import { ownShare, shareTypes } from '../../common/own-shares';
import { section } from '../../common/section';
import { SettingsWatch } from '../../common/settings-watch';
import { LatestLoad } from '../../data/latest-load';
import { whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { Connection } from '../../providers/connection';
import { PageStack } from '../../providers/page-stack';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { FirstTradeService, firstTradeDay, type FirstTradeRecord } from '../../services/first-trade-service';
import { HistoricalPriceService, type AnnualCloseRecord } from '../../services/historical-price-service';
import { Chart } from '../../widgets/charts/chart';
import { DateField } from '../../widgets/date-wheel/date-field';
import { dayWithin } from '../../widgets/date-wheel/wheel-days';
import { FadingEdges } from '../../widgets/fading-edges';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { SplitView } from '../../widgets/split-view/split-view';
import { annualColumns, type AnnualColumns } from './annual-columns';
import type { HistoricalPriceSettings, PastInstrumentConfig } from './historical-price-settings';
import { HPDetailComponent } from './hp-detail-component';
import { latestPastDay } from '../../common/latest-past-day';

const dayPage = () => import('./hp-detail-page').then((file) => file.HPDetailPage);

type Tab = PastInstrumentConfig & Required<Pick<PastInstrumentConfig, 'index'>>;

/**
 * Historical prices: a chart of the yearly closing prices, and a date to choose. iPads show the prices of
 * that day beside the chart, other devices on a page of its own.
 */
@Component({
  selector: 'page-historicalprice',
  imports: [
    Chart,
    DateField,
    FadingEdges,
    HPDetailComponent,
    IonContent,
    NoData,
    PageHeader,
    ScrollTabComponent,
    SplitView,
  ],
  providers: [FirstTradeService, HistoricalPriceService],
  templateUrl: './historical-price-page.html',
  styleUrl: './historical-price-page.scss',
})
export class HistoricalPricePage implements OnInit {
  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly prices = inject(HistoricalPriceService);
  private readonly firstTradeService = inject(FirstTradeService);
  private readonly pages = inject(PageStack);
  private readonly connection = inject(Connection);
  private readonly settings = new SettingsWatch(this.globals);
  private readonly latest = new LatestLoad();
  private readonly detail = viewChild(HPDetailComponent);

  protected readonly tabs = this.offeredTabs();
  protected tab = this.tabs[0];
  private firstTrades?: FirstTradeRecord[];
  protected day = this.lastDay;

  /** Yearly closing prices with their currency. Undefined while loading. */
  private closes?: { rows: AnnualCloseRecord[]; currency: ShownCurrency };
  protected columns?: AnnualColumns;
  protected missing?: Missing;
  private answeredAt?: number;

  constructor() {
    askAgain(
      () => this.missing !== undefined && !!this.tab,
      () => this.askForCloses(),
    );
    renewWhenOld(
      () => (this.missing ? undefined : this.answeredAt),
      () => this.askForCloses(),
    );
    // Cancels a load that is still waiting for a connection
    inject(DestroyRef).onDestroy(() => this.latest.start());
  }

  ngOnInit(): void {
    // May be left from an earlier visit
    this.globals.hpSelectedDate = undefined;
    void this.loadCloses();
  }

  ionViewWillEnter(): void {
    if (!this.globals.isIpad) {
      this.day = this.globals.hpSelectedDate ?? this.lastDay;
      this.keepWithinTrades();
    }
    this.followSettings();
  }

  ionViewDidEnter(): void {
    // Cleared only now, since the user may cancel a swipe back
    this.globals.hpSelectedDate = undefined;
    this.detail()?.pageEntered();
  }

  /** Applies settings that were changed in another page or modal */
  protected followSettings(): void {
    const { currency, ...others } = this.settings.changes();
    if (currency) void this.loadCloses();
    else if (Object.values(others).includes(true)) this.draw();
    void this.loadFirstTrades();
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'HistoricalPrice');

  /**
   * Currency of the loaded prices. It differs from the setting while the user is choosing another one in a
   * modal.
   */
  protected get currency(): ShownCurrency {
    const chosen = this.chosenCurrency;
    const drawn = this.closes?.currency;
    return drawn && drawn.code !== chosen.code ? drawn : chosen;
  }

  private get chosenCurrency(): ShownCurrency {
    return this.helper.getShownCurrency(ownShare(this.globals, this.tab?.instrumentid));
  }

  protected get firstDay(): string | undefined {
    return this.tab && (this.tab.startdate || firstTradeDay(this.firstTrades, this.tab.instrumentid));
  }

  /** The latest day with prices, or the configured end if that is earlier */
  protected get lastDay(): string {
    const max = latestPastDay(this.globals, this.tab?.instrumentid);
    return dayWithin(this.tab?.enddate || max, { max });
  }

  protected get since(): string {
    return this.helper.dateText(this.firstDay, this.globals.generalSettings.shortDateFormat) || '-';
  }

  protected select(tab: Tab): void {
    if (tab === this.tab) return;
    this.tab = tab;
    this.day = this.lastDay;
    this.keepWithinTrades();
    void this.loadCloses();
  }

  protected showDay(): void {
    // Beside the chart. "Back" may have led here from one of the day's releases, which is still open.
    if (this.globals.isIpad) return this.detail()?.closeRelease();
    if (!this.tab) return;
    const { instrumentid: instrumentId } = this.tab;
    void this.pages.push(dayPage, { instrumentId, day: this.day, firstDay: () => this.firstDay });
  }

  private offeredTabs(): Tab[] {
    const { instruments } = section<HistoricalPriceSettings>(this.globals, 'historicalprice') ?? {};
    const offered: PastInstrumentConfig[] = instruments?.length ? instruments : shareTypes(this.globals);
    return offered.map((entry) => ({ ...entry, index: entry.index ?? entry.instrumentid }));
  }

  private keepWithinTrades(): void {
    this.day = dayWithin(this.day, { min: this.firstDay, max: this.day });
  }

  /** The service caches answers, so only missing ones cause a request */
  private async loadFirstTrades(): Promise<void> {
    await this.connection.ready();
    const ids = this.tabs.map(({ instrumentid }) => instrumentid).join(',');
    const answer = ids ? await this.firstTradeService.getFirstTradeData(ids) : null;
    if (!Array.isArray(answer)) return;
    this.firstTrades = answer;
    this.keepWithinTrades();
  }

  /** Clears the chart before loading */
  private loadCloses(): Promise<void> {
    this.closes = this.columns = this.answeredAt = undefined;
    this.missing = this.tab ? undefined : 'empty';
    return this.askForCloses();
  }

  private async askForCloses(): Promise<void> {
    const isCurrent = this.latest.start();
    const { tab } = this;
    if (!tab) return;
    // Shows "offline" in place of a spinner
    if (!this.globals.isOnline && !this.closes) this.missing = 'offline';
    await this.connection.ready();
    if (!isCurrent()) return;
    const currency = this.chosenCurrency;
    const [from, to] = [tab.startdate, tab.enddate].map((day) => this.helper.pathDate(day));
    const answer = await this.prices.getClosePriceData(tab.instrumentid, { from, to }, tab.index);
    if (!isCurrent()) return;
    this.helper.announceMessage(answer);
    const rows = Array.isArray(answer) ? answer : [];
    // A failed renewal leaves the prices in place
    if (rows.length > 0) this.answeredAt = answerTime(this.globals);
    else if (this.answeredAt !== undefined) return;
    this.closes = { rows, currency };
    this.missing = rows.length > 0 ? undefined : whyMissing(answer, this.globals.isOnline);
    this.draw();
  }

  private draw(): void {
    if (this.closes) this.columns = annualColumns(this.closes.rows, this.currency, this.globals);
  }
}
