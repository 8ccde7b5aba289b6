import { Injectable, inject } from '@angular/core';
import { MINUTE } from '../../../common/durations';
import { GlobalVars } from '../../../common/global-vars';
import { isMarketOpen, lastClose, type MarketHours } from '../../../common/helper/market';
import { findMarket, isTrading, marketHours } from '../../../common/helper/trading';
import { Helper } from '../../../helper/helper';
import { painted } from '../../../common/painted';
import type { InstrumentConfig, ServiceMessage, TickerRow } from '../../../common/records';
import { StartUp } from '../../../providers/start-up';
import { TickerService } from '../../../services/ticker-service';
import { HomeIndices } from './home-indices';
import type { HomePrices } from './home-options';
import { tickerSlides, type PricedRow, type TickerSlide } from './ticker-slides';

/**
 * When to request prices after a market has closed. The service is 15 minutes late, and the price of a closing
 * auction comes some minutes after the close.
 */
const AFTER_CLOSE = [0, 15 * MINUTE, 30 * MINUTE];

/** Loads and refreshes the prices of a home. Every home has its own instance. */
@Injectable()
export class HomeTicker {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(TickerService);
  private readonly indices = inject(HomeIndices);
  private readonly startUp = inject(StartUp);

  /** Set by the home before anything loads */
  options: HomePrices = {};
  private rows: PricedRow[] = [];
  private extraRows: PricedRow[] = [];
  private timer?: ReturnType<typeof setInterval>;
  private asked = 0;
  private ended = 0;
  /** Number of the answer whose prices are shown */
  shown = 0;
  /**
   * Time of the answer with the prices shown. `TickerService` may hold a newer one, loaded by the share
   * graph.
   */
  private answeredAt = 0;
  slides: TickerSlide[] = [];
  /** UTC offsets of the markets at the last redraw */
  private shownClocks = '';
  /** True when there are neither fresh nor stored prices */
  hasNoData = false;
  /** True while prices in a new currency or language are loading */
  isReloading = false;

  /**
   * The first load shows the stored prices at once, then requests fresh ones unless the service has already
   * sent them
   */
  async load(isFirstLoad = false): Promise<void> {
    if (this.options.areMissing) return;
    const isShown = isFirstLoad && this.showFirstPrices();
    if (!isShown) {
      void this.startUp.storesReady.then(() => this.indices.load());
      await this.loadPrices(isFirstLoad);
    }
    if (!isFirstLoad) return;
    void painted().then(() => {
      if (isShown) void this.indices.load();
      if (!this.isFresh) void this.loadPrices();
    });
  }

  /** Synchronous, so that prices that are already loaded appear in the first frame of the home */
  private showFirstPrices(): boolean {
    const isComplete = this.extraInstruments.length === 0 && this.globals.phrasesData !== undefined;
    const prices = isComplete && this.service.firstPrices;
    if (prices) this.show(prices, this.chosenCurrency, (this.ended = ++this.asked));
    return !!prices;
  }

  /** True when all prices come from the service, not from an earlier run */
  private get isFresh(): boolean {
    const hasExtras = this.extraInstruments.length > 0;
    return this.service.answeredAt() > 0 && (!hasExtras || this.service.answeredAt('extra') > 0);
  }

  private async loadPrices(isFirstLoad = false): Promise<void> {
    const currency = this.chosenCurrency;
    const call = ++this.asked;
    await this.startUp.storesReady;
    const loading = this.service.getTickerData(isFirstLoad);
    const [answer, extras] = await Promise.all([loading, this.fetchExtras(isFirstLoad)]);
    await this.startUp.wordsReady;
    this.ended = Math.max(this.ended, call);
    // Ignores a late answer when a newer one is shown or the user has changed the currency
    if (call <= this.shown || currency !== this.chosenCurrency) return;
    if (Array.isArray(extras) && extras.length > 0) {
      this.extraRows = priced(extras, '');
      // Shows the additional prices even when the company's own prices fail
      this.redraw();
    }
    this.show(answer, currency, call);
    // When both requests are refused, the message shows once
    if (Array.isArray(answer)) this.helper.announceMessage(extras);
  }

  /** The current prices stay visible, with translated names, until the answer arrives */
  reload(): void {
    if (this.options.areUnseen) return;
    this.redraw();
    this.isReloading = true;
    // Makes the prices count as out of date, so that they are requested until they arrive, even while all
    // markets are closed
    this.answeredAt = 0;
    void this.load();
  }

  /**
   * True while a share's price is still in the previous currency. Its chart would already load in the new
   * one.
   */
  isOutdated({ InstrumentId }: TickerSlide): boolean {
    return this.rows.some(
      ({ row, currency }) => Number(row.InstrumentId) === InstrumentId && currency !== this.chosenCurrency,
    );
  }

  /** Rebuilds the slides, for example after a change of language or separators */
  redraw(): void {
    const slidesOf = (rows: PricedRow[], instruments: InstrumentConfig[]) =>
      tickerSlides(rows, instruments, this.globals, this.options);
    this.slides = [
      ...slidesOf(this.rows, this.ownInstruments),
      ...slidesOf(this.extraRows, this.extraInstruments),
    ];
    this.indices.redraw();
    this.shownClocks = this.clocks;
  }

  /**
   * Starts the refresh timer for as long as the home is shown. Android keeps timers running in the
   * background, where no refresh is needed.
   */
  start(): void {
    this.timer ??= setInterval(() => document.hidden || this.tick(), this.interval);
  }

  private tick(): void {
    void this.renewOffsets();
    this.refresh(this.isDue);
  }

  stop(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  private get chosenCurrency(): string {
    const { isDefault, value } = this.globals.generalSettings.currency;
    return isDefault ? '' : value;
  }

  private get interval(): number {
    const { tickerTimeInterval, home } = this.globals;
    return this.options.refreshesAlways ? home.miniChartInterval : tickerTimeInterval;
  }

  /**
   * Refreshes when the home is shown again: prices may be old, a request may have failed, or a market has
   * closed and its last prices are missing
   */
  refreshIfOutdated(): void {
    if (!this.timer) return;
    void this.renewOffsets(true);
    const isOld = (answeredAt: number) => Date.now() - answeredAt >= this.interval;
    // Additional instruments may trade while the company's markets are closed
    const areExtrasOld = this.extraInstruments.length > 0 && isOld(this.service.answeredAt('extra'));
    // So may a share whose hours nobody knows. The timer leaves it out, so its price may be days old.
    const mayTrade = this.isDue || this.ownInstruments.some((share) => isTrading(this.globals, share));
    this.refresh((isOld(this.answeredAt) && mayTrade) || areExtrasOld || this.indices.areOld);
  }

  /**
   * Loads the markets' UTC offsets. A new offset may mean that a market is open, so that its prices need a
   * refresh.
   */
  async renewOffsets(isBack?: boolean): Promise<void> {
    const isNew = await this.service.renewOffsets(isBack);
    if (isNew && this.clocks !== this.shownClocks) this.refreshIfOutdated();
  }

  private get clocks(): string {
    return this.markets.map(({ baseutcoffset }) => baseutcoffset).join();
  }

  private get isDue(): boolean {
    return !!this.options.refreshesAlways || this.markets.some((market) => isMarketOpen(market));
  }

  private refresh(isDue: boolean): void {
    const hasNewState = this.slides.some(
      ({ instrument, marketStatus }) => isTrading(this.globals, instrument) !== (marketStatus === 'open'),
    );
    if (hasNewState || this.clocks !== this.shownClocks) this.redraw();
    const isWanted = isDue || this.slides.length === 0 || this.lacksLastPrices;
    if (this.globals.isOnline && isWanted) this.loadOnce();
  }

  /**
   * Loads the prices, unless they are loading already. After sleep, a phone runs a waiting timer, the resume
   * event and perhaps the report of another network together: one request is enough.
   */
  loadOnce(isFirstLoad = false): void {
    if (this.asked === this.ended) void this.load(isFirstLoad);
  }

  /** True when a market has closed and the last answer may lack its last prices */
  private get lacksLastPrices(): boolean {
    return this.markets.some((market) => {
      const close = isMarketOpen(market) ? undefined : lastClose(market);
      if (close === undefined) return false;
      return AFTER_CLOSE.some((delay) => this.answeredAt < close + delay && Date.now() >= close + delay);
    });
  }

  /**
   * The configured markets, and those that shares bring along. Shares without hours are left out: their markets
   * count as open day and night.
   */
  private get markets(): MarketHours[] {
    const { markets = [] } = this.globals.configData?.common ?? {};
    const withHours = this.instruments.filter((share) => share.opentimelocal && share.closetimelocal);
    return [
      ...markets.map(({ id }) => findMarket(this.globals, id)),
      ...withHours.map((share) => marketHours(this.globals, share)),
    ].filter((market) => market !== undefined);
  }

  private fetchExtras(isFirstLoad: boolean): Promise<TickerRow[] | ServiceMessage> {
    const ids = this.extraInstruments.map(({ instrumentid }) => instrumentid).join(',');
    return ids ? this.service.getExtraTickerData(isFirstLoad, ids) : Promise.resolve([]);
  }

  /** All instruments on the home, in the order of the company's settings */
  get instruments(): InstrumentConfig[] {
    return [...this.ownInstruments, ...this.extraInstruments];
  }

  private get ownInstruments(): InstrumentConfig[] {
    const { common } = this.globals.configData ?? {};
    const showsIndices = common?.displayindiceshomepage && !this.options.areShares;
    return (showsIndices ? common.indices : common?.instruments) ?? [];
  }

  private get extraInstruments(): InstrumentConfig[] {
    return (this.options.hasExtras && this.globals.configData?.common?.homeextrainstruments) || [];
  }

  private show(answer: TickerRow[] | ServiceMessage, currency: string, call: number): void {
    this.isReloading = false;
    if (!this.helper.announceMessage(answer) && answer.length > 0) {
      const rows = priced(answer, currency);
      const isLeftOut = (old: PricedRow) =>
        !rows.some(({ row }) => Number(row.InstrumentId) === Number(old.row.InstrumentId));
      this.rows = this.options.refreshesAlways ? [...rows, ...this.rows.filter(isLeftOut)] : rows;
      this.shown = call;
      this.answeredAt = this.service.answeredAt();
      this.redraw();
    }
    // Rows without a configured instrument don't count as data
    this.hasNoData = this.slides.length === 0;
  }
}

const priced = (rows: TickerRow[], currency: string): PricedRow[] => rows.map((row) => ({ row, currency }));
