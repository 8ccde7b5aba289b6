import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import type { TickerRow } from '../../../common/records';
import { StartUp } from '../../../providers/start-up';
import { TickerService } from '../../../services/ticker-service';
import { HomeIndices } from './home-indices';
import { tickerSlides, type TickerSlide } from './ticker-slides';

/** The price slides of a home and what refreshes them. Every home provides its own. */
@Injectable()
export class HomeTicker {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(TickerService);
  private readonly indices = inject(HomeIndices);
  private readonly startUp = inject(StartUp);

  private rows: TickerRow[] = [];
  /** The chosen currency that the rows are in */
  private currency = '';
  private timer?: ReturnType<typeof setInterval>;
  private asked = 0;
  /** The number of the answer whose prices are on screen */
  shown = 0;
  slides: TickerSlide[] = [];
  /** There are no prices, neither fresh nor stored */
  hasNoData = false;
  /** Prices in another currency or language are on their way */
  isReloading = false;

  /** The first load shows the stored prices at once and then asks for fresh ones */
  async load(isFirstLoad = false): Promise<void> {
    const currency = this.chosenCurrency;
    const call = ++this.asked;
    const known = isFirstLoad && this.globals.phrasesData !== undefined && this.service.firstPrices;
    // Without a pause, prices that are there already stand on the very first picture of the home
    if (known) this.show(known, currency, call);
    else await this.fetch(isFirstLoad, currency, call);
    if (isFirstLoad) void this.load();
  }

  private async fetch(isFirstLoad: boolean, currency: string, call: number): Promise<void> {
    await this.startUp.storesReady;
    const loading = this.service.getTickerData(isFirstLoad);
    void this.indices.load();
    const answer = await loading;
    await this.startUp.wordsReady;
    // A slow answer must neither undo a newer one nor bring back a currency that the user has left
    if (call > this.shown && currency === this.chosenCurrency) this.show(answer, currency, call);
  }

  /** What is there stays on screen, under its new names, until the answer comes */
  reload(): void {
    this.redraw();
    this.isReloading = true;
    void this.load();
  }

  /** Makes the slides anew, after a change of language or separators for example */
  redraw(): void {
    this.slides = tickerSlides(this.rows, this.currency, this.globals, this.helper);
    this.indices.redraw();
  }

  start(): void {
    this.timer ??= setInterval(() => this.refresh(), this.globals.tickerTimeInterval);
  }

  stop(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  private get chosenCurrency(): string {
    const { isDefault, value } = this.globals.generalSettings.currency;
    return isDefault ? '' : value;
  }

  /** Prices stand still while every market is closed */
  private refresh(): void {
    const markets = this.globals.configData?.common?.markets ?? [];
    const isTrading = markets.some((market) => this.helper.getMarketStatus(market));
    if (this.globals.isOnline && (isTrading || this.slides.length === 0)) void this.load();
  }

  private show(
    answer: Awaited<ReturnType<TickerService['getTickerData']>>,
    currency: string,
    call: number,
  ): void {
    this.isReloading = false;
    if (!this.helper.announceMessage(answer) && answer.length > 0) {
      this.rows = answer;
      this.currency = currency;
      this.shown = call;
      this.redraw();
    }
    this.hasNoData = this.rows.length === 0;
  }
}
