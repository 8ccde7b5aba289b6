import {
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  afterNextRender,
  effect,
  inject,
  input,
  model,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { getServiceLanguage } from '../../common/helper/phrases';
import type { ShownCurrency } from '../../common/helper/shown-currency';
import { ownShare } from '../../common/own-shares';
import { section } from '../../common/section';
import { SettingsWatch } from '../../common/settings-watch';
import { LatestLoad } from '../../data/latest-load';
import { Helper } from '../../helper/helper';
import { PressReleasesDetailComponent } from '../../panels/press-releases-detail/press-releases-detail-component';
import { CompareFlow } from '../../providers/compare-flow';
import { Connection } from '../../providers/connection';
import { PageStack } from '../../providers/page-stack';
import { askAgain } from '../../providers/recovery';
import { HistoricalPriceService, type DayPriceRow } from '../../services/historical-price-service';
import {
  PressReleasesService,
  releaseDate,
  type PressReleaseItem,
} from '../../services/press-releases-service';
import { Chart } from '../../widgets/charts/chart';
import { CompareCard } from '../../widgets/compare-card/compare-card';
import { DateField } from '../../widgets/date-wheel/date-field';
import { FigureList, type Figure } from '../../widgets/figure-list/figure-list';
import { FigureRows } from '../../widgets/figure-list/figure-rows';
import { Icon } from '../../widgets/icons/icon';
import { veltAttachment, veltBack, veltForward, veltPriceUp } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { dayCandles } from './day-candles';
import type { HistoricalPriceSettings } from './historical-price-settings';
import { latestPastDay } from '../../common/latest-past-day';

const pricesPage = () => import('./hp-watch-list-page').then((file) => file.HPWatchListPage);

/** Prices of a day, with the instrument and currency that they belong to */
interface Prices {
  /** The trading days around the chosen one, oldest first */
  rows: DayPriceRow[];
  shown: DayPriceRow;
  instrumentId: number;
  currency: ShownCurrency;
}

/**
 * Prices of an instrument on a past day, a chart of the days around it, and the press releases of these days
 */
@Component({
  selector: 'app-hp-detail',
  imports: [Chart, CompareCard, DateField, FigureList, Icon, NoData, PressReleasesDetailComponent],
  providers: [CompareFlow, HistoricalPriceService, PressReleasesService],
  templateUrl: './hp-detail-component.html',
  styleUrl: './hp-detail-component.scss',
  host: { '[class.has-release]': 'isReleaseOpen' },
})
export class HPDetailComponent implements LoadingPage {
  readonly instrumentId = input.required<number | undefined>();
  readonly day = model.required<string>();
  /** The earliest selectable day. Only devices that show this on a page of its own have a date field here. */
  readonly firstDay = input<string>();
  /** Emitted when the watchlist's modal has closed, since the user may have changed settings in it */
  readonly watchlistClosed = output();

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly service = inject(HistoricalPriceService);
  private readonly releaseService = inject(PressReleasesService);
  private readonly flow = inject(CompareFlow);
  private readonly pages = inject(PageStack);
  private readonly connection = inject(Connection);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly settings = new SettingsWatch(this.globals);
  private readonly latest = new LatestLoad();
  private readonly releaseDetail = viewChild(PressReleasesDetailComponent);
  loading?: LoadingPage['loading'];
  protected readonly icons = { veltAttachment, veltBack, veltForward, veltPriceUp };

  private prices?: Prices;
  protected figures: Figure[] = [];
  protected candles?: ReturnType<typeof dayCandles>;
  protected releases: PressReleaseItem[] = [];
  protected releaseLanguage?: string;
  /** The chosen day, if no prices could be loaded for it */
  protected emptyDay?: string;
  /** iPads show an open release in place of the prices */
  protected isReleaseOpen = false;
  private scrollTop = 0;

  constructor() {
    effect(() => {
      const [id, day] = [this.instrumentId(), this.day()];
      untracked(() => void this.load(id, day));
    });
    askAgain(
      () => this.emptyDay !== undefined,
      () => this.load(this.instrumentId(), this.day()),
    );
    inject(DestroyRef).onDestroy(() => this.latest.start());
  }

  /** Call this each time the page is entered. Reopens the watchlist's prices if they were open before. */
  pageEntered(): void {
    this.followSettings();
    this.flow.openWanted();
  }

  protected get lastDay(): string {
    return latestPastDay(this.globals, this.instrumentId());
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'HistoricalPrice');

  protected get noData(): string {
    // Always in Western digits
    const day = this.helper.dateFormat(this.emptyDay, this.globals.generalSettings.shortDateFormat, false);
    return this.phrase('MsgNoData')
      .replace('{0}', day)
      .replace(/ *<br *\/?>/g, '\n');
  }

  protected releaseDay = (release: PressReleaseItem): string =>
    this.helper.dateFormat(releaseDate(release), this.globals.generalSettings.longDateFormat);

  protected showRelease(release: PressReleaseItem): void {
    if (!this.globals.isIpad) {
      const page = this.helper.getPage('detail-pressreleases');
      if (page) void this.pages.push(page, { prData: release });
      return;
    }
    this.releaseDetail()?.getPrDetailData(release);
    this.isReleaseOpen = true;
    const side = this.host.parentElement!;
    this.scrollTop = side.scrollTop;
    side.scrollTo(0, 0);
  }

  /** Closes the release and restores the scroll position */
  closeRelease(): void {
    if (!this.isReleaseOpen) return;
    this.isReleaseOpen = false;
    const goBack = () => this.host.parentElement!.scrollTo(0, this.scrollTop);
    afterNextRender(goBack, { injector: this.injector });
  }

  /** The other shares' prices are those of the trading day on screen, not of a chosen Sunday */
  protected showWatchlist(): void {
    const day = this.prices!.shown.Date.slice(0, 10);
    void this.flow.compare({ list: 'watchlist', returns: true, open: () => this.openWatchlist(day) });
  }

  private async openWatchlist(day: string): Promise<void> {
    await this.pages.openModal(pricesPage, { day });
    this.followSettings();
    this.watchlistClosed.emit();
  }

  private followSettings(): void {
    const { currency, language, separators, dates } = this.settings.changes();
    if (currency) this.prices = undefined;
    if (currency || language || separators || dates) this.show();
    // Loads again, since releases depend on the language, and a failed request may succeed now
    if (currency || language || this.emptyDay) void this.load(this.instrumentId(), this.day());
  }

  private async load(instrumentId: number | undefined, day: string): Promise<void> {
    const isCurrent = this.latest.start();
    // Clears the prices of another instrument
    if (this.prices?.instrumentId !== instrumentId) this.prices = this.emptyDay = undefined;
    this.show();
    if (instrumentId === undefined) return;
    // Hides the spinner of a former load, since this one may have to wait for a connection
    this.helper.hideLoading(this);
    await this.connection.ready();
    if (!isCurrent()) return;
    this.helper.showLoading(this, this.globals.isIpad ? 'loading-right' : undefined);
    const currency = this.helper.getShownCurrency(ownShare(this.globals, instrumentId));
    const answer = await this.service.getHistoricalPriceData(instrumentId, this.helper.pathDate(day));
    if (!isCurrent()) return;
    this.helper.hideLoading(this);

    const rows = Array.isArray(answer) ? answer : [];
    // If there was no trade on that day, shows the last trading day before it
    const shown = rows.filter(({ Date }) => Date.slice(0, 10) <= day).at(-1) ?? rows.at(-1);
    this.emptyDay = shown ? undefined : day;
    if (!shown) {
      this.isReleaseOpen = false;
      return;
    }
    this.prices = { rows, shown, instrumentId, currency };
    this.releases = [];
    this.show();
    await this.loadReleases(rows, isCurrent);
  }

  private async loadReleases(rows: DayPriceRow[], isCurrent: () => boolean): Promise<void> {
    const [from, to] = [rows[0], rows.at(-1)].map((row) => this.helper.pathDate(row?.Date));
    const answer = await this.releaseService.getPressReleasesByDate(from!, to!);
    if (!isCurrent()) return;
    this.releases = Array.isArray(answer) ? answer : [];
    this.releaseLanguage = getServiceLanguage(this.globals, 'pressreleases');
    this.isReleaseOpen = false;
  }

  private show(): void {
    const { prices, globals } = this;
    this.candles = prices && dayCandles(prices.rows, prices.shown, prices.currency, globals);
    this.figures = prices ? this.figuresOf(prices) : [];
  }

  private figuresOf({ shown, instrumentId, currency }: Prices): Figure[] {
    const rows = new FigureRows(this.globals, 'HistoricalPrice', currency);
    const { longDateFormat } = this.globals.generalSettings;
    return [
      rows.text('Date', this.helper.dateText(shown.Date, longDateFormat)),
      rows.text('Instrument', this.nameOf(instrumentId)),
      rows.price('ClosePrice', shown.Close),
      rows.price('Open', shown.Open),
      rows.price('DayHigh', shown.High),
      rows.price('DayLow', shown.Low),
      rows.number('Volume', shown.Volume, { digits: 0 }),
    ];
  }

  private nameOf(id: number): string {
    const own = section<HistoricalPriceSettings>(this.globals, 'historicalprice')?.instruments;
    const instruments = own?.length ? own : this.globals.configData?.common?.instruments;
    const name = instruments?.find(({ instrumentid }) => String(instrumentid) === String(id))?.name;
    return name ? this.helper.getConfigValueByLang(name) : '';
  }
}
