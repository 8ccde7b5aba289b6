import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../common/helper/helper';
import { isServiceMessage, type TickerRow } from '../../common/records';
import { TickerService } from '../../services/ticker-service';
import { tickerSlides, type TickerSlide } from './ticker-slides';

/** The price slides of a home and what refreshes them. Every home provides its own. */
@Injectable()
export class HomeTicker {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(TickerService);

  private rows: TickerRow[] = [];
  private timer?: ReturnType<typeof setInterval>;
  slides: TickerSlide[] = [];
  /** There are no prices, neither fresh nor stored */
  hasNoData = false;

  /** The first load shows the stored prices at once and then asks for fresh ones */
  async load(isFirstLoad = false): Promise<void> {
    const currency = this.globals.generalSettings.currency.value;
    const answer = await this.service.getTickerData(isFirstLoad);
    // A slow answer in a currency that the user has left would stand under the new one's name
    if (currency === this.globals.generalSettings.currency.value) this.show(answer);
    if (isFirstLoad) await this.load();
  }

  /** Makes the slides anew, after a change of language or separators for example */
  redraw(): void {
    this.slides = tickerSlides(this.rows, this.globals, this.helper);
  }

  start(): void {
    this.timer ??= setInterval(() => this.refresh(), this.globals.tickerTimeInterval);
  }

  stop(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  /** Prices stand still while every market is closed */
  private refresh(): void {
    const markets = this.globals.configData?.common?.markets ?? [];
    const isTrading = markets.some((market) => this.helper.getMarketStatus(market));
    if (this.globals.isOnline && (isTrading || this.slides.length === 0)) void this.load();
  }

  private show(answer: Awaited<ReturnType<TickerService['getTickerData']>>): void {
    if (isServiceMessage(answer))
      this.helper.createAlert(this, '', this.helper.getAuthMessage(answer.Message));
    else if (answer.length > 0) {
      this.rows = answer;
      this.redraw();
    }
    this.hasNoData = this.rows.length === 0;
  }
}
