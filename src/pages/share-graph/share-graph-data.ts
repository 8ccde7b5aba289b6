import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { isServiceMessage, type ServiceMessage, type TickerRow } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { isStale } from '../../data/staleness';
import type { ChartSeries } from '../../services/chart-series';
import { ChartService } from '../../services/chart-service';
import { PerformanceService, type PerformanceRecord } from '../../services/performance-service';
import { TickerService } from '../../services/ticker-service';

/**
 * What is known of the instrument on screen. Each answer counts when it comes. One that arrives after another choice is
 * dropped, and one that brings nothing leaves what is there.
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
  /** When the service last had an answer for the chart */
  pricesAt = 0;
  private pricesOf = '';
  private figuresOf = '';

  /** A bond's prices are never converted, and the company's list of prices lacks them */
  isBond = false;

  /** Whether some of it could not be had, or is still on its way */
  get isIncomplete(): boolean {
    const { ticker, prices, performance } = this;
    const lacksFigures = !ticker || Object.keys(performance).length === 0;
    return lacksFigures || prices.close.length === 0 || this.lacksPrices;
  }

  /** Whether there was no answer for the chart, or for a part of it */
  get lacksPrices(): boolean {
    return this.prices.close === NO_ANSWER || !!this.prices.isCut;
  }

  /** Whether the price is due: after a while in which the application slept, or had no connection */
  isPriceOld(id: number): boolean {
    const cacheTime = this.tickerService.answeredAt(this.isBond ? id : undefined);
    return isStale({ cacheTime }, this.globals.sharegraph.timeInterval);
  }

  /** Why the chart has no line, where it has none */
  get missingPrices(): Missing {
    return whyMissing(this.prices.close, this.globals.isOnline);
  }

  /**
   * Amounts of another instrument, or in another currency, don't take on the new name. The last known price stands until
   * there is a newer one, with its time beside it: true once it is there.
   */
  async choose(id: number): Promise<boolean> {
    const choice = this.choice(id);
    if (choice === this.figuresOf) return false;
    this.figuresOf = choice;
    this.ticker = undefined;
    this.performance = {};
    const known = await this.tickerService.getStoredTicker(id);
    if (!known || this.ticker || choice !== this.figuresOf) return false;
    this.ticker = known;
    return true;
  }

  /** True when the answer is still wanted */
  async loadPrices(id: number, period: number | string): Promise<boolean> {
    const choice = this.choice(id, period);
    const isCurrent = this.pricesLoad.start(choice);
    const prices = await this.chartService.getChartData(id, period, !this.isBond);
    if (!isCurrent()) return false;
    if (prices.close !== NO_ANSWER) this.pricesAt = Date.now();
    if (prices.close.length > 0 || choice !== this.pricesOf) this.prices = prices;
    this.pricesOf = choice;
    return true;
  }

  /** True when the answer is still wanted */
  async loadTicker(id: number): Promise<boolean> {
    const isCurrent = this.tickerLoad.start(this.choice(id));
    // Whether the market trades is told beside the price
    void this.tickerService.renewOffsets();
    const ticker = await this.getTicker(id);
    if (!isCurrent()) return false;
    if (!this.helper.announceMessage(ticker) && ticker) this.ticker = ticker;
    return true;
  }

  /** True when the answer is still wanted */
  async loadPerformance(id: number): Promise<boolean> {
    const { language } = this.globals.generalSettings;
    const isCurrent = this.performanceLoad.start(this.choice(id, language.value));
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
    // Where the home lists indices, so does the service
    const listsIndices = this.globals.configData?.common?.displayindiceshomepage;
    return row ?? (listsIndices ? this.tickerService.getTickerByID(id) : undefined);
  }

  private choice(...parts: (number | string)[]): string {
    const { isDefault, value } = this.globals.generalSettings.currency;
    return [...parts, isDefault ? '' : value].join();
  }
}
