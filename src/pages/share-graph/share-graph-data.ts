import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { isServiceMessage, type ServiceMessage, type TickerRow } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { hasExpired, isStale, withoutCache } from '../../data/staleness';
import { endsBefore, type ChartSeries } from '../../services/chart-series';
import { ChartService } from '../../services/chart-service';
import { PerformanceService, type PerformanceRecord } from '../../services/performance-service';
import { TickerService } from '../../services/ticker-service';

/**
 * Prices and figures of the instrument on screen. Answers for a former choice are ignored, and failed
 * requests leave the former data in place.
 */
@Injectable()
export class ShareGraphData {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly chartService = inject(ChartService);
  private readonly performanceService = inject(PerformanceService);
  private readonly tickerService = inject(TickerService);
  private readonly pricesLoad = new LatestLoad();
  private readonly tickerLoad = new LatestLoad();
  private readonly performanceLoad = new LatestLoad();

  prices: ChartSeries = { close: [], volume: [] };
  ticker?: TickerRow;
  performance: PerformanceRecord = {};
  /** Time of the latest answer for the chart */
  private pricesAt = 0;
  /** The latest trading day that each share's chart lacked */
  private readonly newDays = new Map<number, string>();
  /** Time at which a chart was last found to lack a day. Stored charts from before may lack it too. */
  private newDayAt = 0;
  private pricesOf = '';
  /** The share whose chart is loaded */
  private chartOf?: number;
  private figuresOf = '';

  /** Prices of bonds are never converted and need a request of their own */
  isBond = false;

  /** Whether some data are missing or still loading */
  get isIncomplete(): boolean {
    const { ticker, prices, performance } = this;
    const lacksFigures = !ticker || Object.keys(performance).length === 0;
    return lacksFigures || prices.close.length === 0 || this.lacksPrices;
  }

  /** Whether the request for the chart failed, or a part of it */
  get lacksPrices(): boolean {
    return this.prices.close === NO_ANSWER || !!this.prices.isIncomplete;
  }

  /** Whether the chart needs a request: a part is missing, the answer is old, or a new trading day has begun */
  get isChartOld(): boolean {
    const { historyStorageTTL } = this.globals.sharegraph;
    const isBeforeNewDay = this.pricesAt < this.newDayAt;
    return this.lacksPrices || isBeforeNewDay || hasExpired({ cacheTime: this.pricesAt }, historyStorageTTL);
  }

  /** Whether the price has expired, for example because the app was in the background or offline */
  isPriceOld(id: number): boolean {
    const cacheTime = this.tickerService.answeredAt(this.isBond ? id : undefined);
    return isStale({ cacheTime }, this.globals.sharegraph.timeInterval);
  }

  /** Reason for an empty chart */
  get missingPrices(): Missing {
    return whyMissing(this.prices.close, this.globals.isOnline);
  }

  /**
   * Clears the figures if the instrument or the currency has changed, and shows the stored price until a
   * newer one has loaded. Resolves with true if there was a stored price.
   */
  async choose(id: number): Promise<boolean> {
    const choice = this.choiceKey(id);
    if (choice === this.figuresOf) return false;
    this.figuresOf = choice;
    this.ticker = undefined;
    this.performance = {};
    const known = await this.tickerService.getStoredTicker(id, !this.isBond);
    if (!known || this.ticker || choice !== this.figuresOf) return false;
    this.ticker = known;
    return true;
  }

  /** Resolves with false if the user has chosen something else meanwhile */
  async loadPrices(id: number, period: number | string): Promise<boolean> {
    const choice = this.choiceKey(id, period);
    const isCurrent = this.pricesLoad.start(choice);
    const load = () => this.chartService.getChartData(id, period, !this.isBond);
    const prices = await withoutCache(load, this.newDayAt);
    if (!isCurrent()) return false;
    if (prices.close !== NO_ANSWER) this.pricesAt = Date.now();
    // Yesterday's chart doesn't stay beside today's price
    const isOfFormerDay = period === '1d' && endsBefore(this.prices.close, this.ticker?.Date);
    if (prices.close.length > 0 || choice !== this.pricesOf || isOfFormerDay) this.prices = prices;
    this.pricesOf = choice;
    this.chartOf = id;
    return true;
  }

  /** Resolves with false if the user has chosen something else meanwhile */
  async loadTicker(id: number): Promise<boolean> {
    const isCurrent = this.tickerLoad.start(this.choiceKey(id));
    // The offset from UTC decides whether the market counts as open
    void this.tickerService.renewOffsets();
    const ticker = await this.getTicker(id);
    if (!isCurrent()) return false;
    if (this.helper.announceMessage(ticker) || !ticker) return true;
    this.ticker = ticker;
    this.compareDays(id, ticker);
    return true;
  }

  /** The service may have no chart of that day yet, so each day renews the chart only once */
  private compareDays(id: number, { Date: date }: Partial<TickerRow>): void {
    const day = (date ?? '').slice(0, 10);
    const lacksDay = this.chartOf === id && endsBefore(this.prices.close, day);
    if (!lacksDay || day === this.newDays.get(id)) return;
    this.newDays.set(id, day);
    this.newDayAt = Date.now();
  }

  /** Resolves with false if the user has chosen something else meanwhile */
  async loadPerformance(id: number): Promise<boolean> {
    const { language } = this.globals.generalSettings;
    const isCurrent = this.performanceLoad.start(this.choiceKey(id, language.value));
    const performance = await this.performanceService.getPerformanceData(id, !this.isBond);
    if (!isCurrent()) return false;
    if (performance && !isServiceMessage(performance) && Object.keys(performance).length > 0)
      this.performance = performance;
    return true;
  }

  private async getTicker(id: number): Promise<TickerRow | ServiceMessage | null | undefined> {
    if (this.isBond) return this.tickerService.getTickerByID(id, false);
    const rows = await this.tickerService.getTickerData();
    if (isServiceMessage(rows)) return rows;
    const row = rows.find(({ InstrumentId }) => Number(InstrumentId) === id);
    // With this setting the service's list has indices in place of shares
    const listsIndices = this.globals.configData?.common?.displayindiceshomepage;
    return row ?? (listsIndices ? this.tickerService.getTickerByID(id) : undefined);
  }

  private choiceKey(...parts: (number | string)[]): string {
    const { isDefault, value } = this.globals.generalSettings.currency;
    return [...parts, isDefault ? '' : value].join();
  }
}
