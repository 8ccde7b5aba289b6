import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { isMarketOpen, lastClose } from '../../../common/helper/market';
import { findMarket } from '../../../common/helper/trading';
import { Helper } from '../../../helper/helper';
import { painted } from '../../../common/painted';
import type { InstrumentConfig, MarketConfig, ServiceMessage, TickerRow } from '../../../common/records';
import { StartUp } from '../../../providers/start-up';
import { TickerService } from '../../../services/ticker-service';
import { HomeIndices } from './home-indices';
import type { HomePrices } from './home-options';
import { tickerSlides, type PricedRow, type TickerSlide } from './ticker-slides';

/** How late the service's prices are */
const DELAY = 15 * 60_000;

/** The price slides of a home and what refreshes them. Every home provides its own. */
@Injectable()
export class HomeTicker {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(TickerService);
  private readonly indices = inject(HomeIndices);
  private readonly startUp = inject(StartUp);

  /** What tells this home's prices from those of others; set before anything loads */
  options: HomePrices = {};
  private rows: PricedRow[] = [];
  private extraRows: PricedRow[] = [];
  private timer?: ReturnType<typeof setInterval>;
  private asked = 0;
  private ended = 0;
  /** The number of the answer whose prices are on screen */
  shown = 0;
  /** When the service has sent them. The share graph asks for prices too, which this screen knows nothing of. */
  private answeredAt = 0;
  slides: TickerSlide[] = [];
  /** The markets' clocks that the slides were made by */
  private shownClocks = '';
  /** There are no prices, neither fresh nor stored */
  hasNoData = false;
  /** Prices in another currency or language are on their way */
  isReloading = false;

  /** The first load shows the stored prices at once and then asks for fresh ones. Nothing is asked for twice. */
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

  /** Without a pause, prices that are there already stand on the very first picture of the home */
  private showFirstPrices(): boolean {
    const isComplete = this.extraInstruments.length === 0 && this.globals.phrasesData !== undefined;
    const prices = isComplete && this.service.firstPrices;
    if (prices) this.show(prices, this.chosenCurrency, (this.ended = ++this.asked));
    return !!prices;
  }

  /** Whether the service has sent all prices in this run */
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
    // A slow answer must neither undo a newer one nor bring back a currency that the user has left
    if (call <= this.shown || currency !== this.chosenCurrency) return;
    if (Array.isArray(extras) && extras.length > 0) {
      this.extraRows = priced(extras, '');
      // They stand by themselves when the company's own prices fail
      this.redraw();
    }
    this.show(answer, currency, call);
    // One refusal is told once
    if (Array.isArray(answer)) this.helper.announceMessage(extras);
  }

  /** What is there stays on screen, under its new names, until the answer comes */
  reload(): void {
    if (this.options.areUnseen) return;
    this.redraw();
    this.isReloading = true;
    // Asked for until they are there, also when no market trades
    this.answeredAt = 0;
    void this.load();
  }

  /** Whether the user has left the currency that a share's price is in: its line would come in the new one */
  isOutdated({ InstrumentId }: TickerSlide): boolean {
    return this.rows.some(
      ({ row, currency }) => Number(row.InstrumentId) === InstrumentId && currency !== this.chosenCurrency,
    );
  }

  /** Makes the slides anew, after a change of language or separators for example */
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

  /** While the home is on screen. In the background Android lets timers run on: nobody looks at the prices there. */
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
    return this.options.areSteady ? home.miniChartInterval : tickerTimeInterval;
  }

  /** After a while in which nobody looked prices may be old, or a market have closed and its last ones be missing */
  wake(): void {
    if (!this.timer) return;
    void this.renewOffsets(true);
    const isOld = Date.now() - this.answeredAt >= this.interval;
    this.refresh((isOld && this.isDue) || this.indices.areMissing);
  }

  /** A market whose clock has changed may trade already, or still: then its prices are due */
  async renewOffsets(isBack?: boolean): Promise<void> {
    const isNew = await this.service.renewOffsets(isBack);
    if (isNew && this.clocks !== this.shownClocks) this.wake();
  }

  private get clocks(): string {
    return this.markets.map(({ baseutcoffset }) => baseutcoffset).join();
  }

  private get isDue(): boolean {
    return !!this.options.areSteady || this.markets.some((market) => isMarketOpen(market));
  }

  private refresh(isDue: boolean): void {
    const hasNewState = this.slides.some(
      ({ marketId, marketStatus }) =>
        (this.helper.getMarketStatus(marketId) ? 'open' : 'close') !== marketStatus,
    );
    if (hasNewState || this.clocks !== this.shownClocks) this.redraw();
    const isWanted = isDue || this.slides.length === 0 || this.lacksLastPrices;
    // A phone that wakes up has a tick waiting too
    const isOnItsWay = this.asked > this.ended;
    if (this.globals.isOnline && isWanted && !isOnItsWay) void this.load();
  }

  /** Prices stand still while every market is closed. The service has the last ones a quarter of an hour later. */
  private get lacksLastPrices(): boolean {
    const { answeredAt } = this;
    return this.markets.some((market) => {
      const close = isMarketOpen(market) ? undefined : lastClose(market);
      if (close === undefined) return false;
      return answeredAt < close || (answeredAt < close + DELAY && Date.now() >= close + DELAY);
    });
  }

  private get markets(): MarketConfig[] {
    const { common } = this.globals.configData ?? {};
    return (common?.markets ?? []).flatMap(({ id }) => findMarket(this.globals, id) ?? []);
  }

  private fetchExtras(isFirstLoad: boolean): Promise<TickerRow[] | ServiceMessage> {
    const ids = this.extraInstruments.map(({ instrumentid }) => instrumentid).join(',');
    return ids ? this.service.getExtraTickerData(isFirstLoad, ids) : Promise.resolve([]);
  }

  /** All that the company wants to show, in its order */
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
      this.rows = this.options.areSteady ? [...rows, ...this.rows.filter(isLeftOut)] : rows;
      this.shown = call;
      this.answeredAt = this.service.answeredAt();
      this.redraw();
    }
    // Rows that belong to none of the company's instruments are no prices either
    this.hasNoData = this.slides.length === 0;
  }
}

const priced = (rows: TickerRow[], currency: string): PricedRow[] => rows.map((row) => ({ row, currency }));
