import { Component, DestroyRef, inject, input, type OnInit } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { pathDate } from '../../common/helper/dates';
import { ownShare } from '../../common/own-shares';
import type { InstrumentConfig, ListType, ProfileInstrument } from '../../common/records';
import { Helper } from '../../helper/helper';
import { Connection } from '../../providers/connection';
import { askAgain, renewWhenOld } from '../../providers/recovery';
import { ChartService } from '../../services/chart-service';
import { Chart } from '../../widgets/charts/chart';
import type { ChartSeries, ChartSettings } from '../../widgets/charts/chart-model';
import { TooltipComponent } from '../../widgets/tooltip/tooltip-component';
import { ChosenLines, type ChosenLine, type Offered } from './chosen-lines';
import { DAY, PERIODS, compareSeries, compareSettings } from './compare-chart';

/** Line chart: percentage changes of the company's shares and listed instruments since the period's start */
@Component({
  selector: 'page-chart',
  imports: [Chart, TooltipComponent],
  providers: [ChartService],
  templateUrl: './charts-page.html',
  styleUrl: './charts-page.scss',
})
export class ChartsPage implements OnInit {
  readonly type = input.required<ListType>();
  /** Id of the company's share to start with, by default the first one */
  readonly activeId = input<number | string>();
  readonly list = input.required<readonly ProfileInstrument[]>();

  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(ChartService);
  private readonly connection = inject(Connection);
  private readonly life = inject(DestroyRef);

  protected periods: typeof PERIODS = [];
  protected currentPeriod = 3;
  /** Instruments to choose from, in blocks of buttons */
  protected blocks: { title: string; offered: Offered[] }[] = [];
  protected lines!: ChosenLines;
  protected series: ChartSeries[] = [];
  private answeredAt?: number;
  protected settings: ChartSettings = {};

  protected get isLoading(): boolean {
    return this.lines.all.some(({ request }) => request);
  }

  constructor() {
    askAgain(
      () => this.lacking.length > 0,
      () => this.load(this.lacking, this.day),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.load(this.lines.all),
    );
  }

  private get lacking(): ChosenLine[] {
    return this.lines.all.filter(({ request, points }) => !request && points.length === 0);
  }

  ngOnInit(): void {
    const { common, sharegraph } = this.globals.configData ?? {};
    const isWatchlist = this.type() === 'watchlist';
    this.periods = PERIODS.filter(({ value }) => isWatchlist || value !== DAY);

    const own = (common?.instruments ?? []).map((share) => this.own(share));
    // The company's own shares may also be on the list, and get one line only
    const listed = this.list().map(
      ({ Id, Ticker, Name }) =>
        own.find(({ id }) => id === String(Id)) ?? {
          id: String(Id),
          ticker: Ticker || (Name ?? ''),
          name: Name ?? Ticker,
          isOwn: false,
        },
    );
    this.blocks = [
      { title: this.phrase('OwnShares'), offered: own },
      { title: this.phrase(isWatchlist ? 'WatchlistShares' : 'Indices'), offered: listed },
    ];
    const active = ownShare(this.globals, this.activeId());
    const first = own.filter(({ id }) => id === String(active?.instrumentid));
    this.lines = new ChosenLines([...new Set([...first, ...own, ...listed])], sharegraph?.comparechartcolors);
    void this.load(this.lines.all);
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'ShareGraph');

  protected changePeriod(period: number): void {
    if (period === this.currentPeriod) return;
    this.currentPeriod = period;
    for (const line of this.lines.all) line.points = [];
    this.draw();
    void this.load(this.lines.all);
  }

  protected choose(instrument: Offered): void {
    const { all, base } = this.lines;
    this.lines.toggle(instrument);
    if (all === this.lines.all) return;
    const added = this.lines.lineOf(instrument);
    if (!added) this.draw();
    if (base !== this.lines.base) void this.load(this.lines.all);
    else if (added) void this.load([added], this.day);
  }

  private own({ instrumentid, ticker, name }: InstrumentConfig): Offered {
    const fullName = this.helper.getConfigValueByLang(name);
    return { id: String(instrumentid), ticker: ticker || fullName, name: fullName, isOwn: true };
  }

  /** In the chart of one day: the base line's trading day */
  private get day(): string | undefined {
    return this.currentPeriod === DAY ? dayOf(this.lines.base) : undefined;
  }

  private async load(lines: readonly ChosenLine[], day?: string): Promise<void> {
    const request = Symbol();
    for (const line of lines) line.request = request;
    await this.connection.ready();
    if (this.life.destroyed || lines.length === 0) return;
    const ids = lines.map(({ id }) => id).join(',');
    const answer = await this.service.getCompareChartData(
      this.type() === 'watchlist',
      ids,
      this.currentPeriod,
      day,
    );
    if (lines === this.lines.all && answer) this.answeredAt = Date.now();
    // Skips lines that were requested again meanwhile, for another period for example
    const waiting = lines.filter((one) => one.request === request);
    for (const line of waiting) {
      line.request = undefined;
      line.points = (Array.isArray(answer) ? answer : answer?.[line.id]) ?? line.points;
    }
    if (!day) this.alignDays();
    this.draw();
  }

  /** Requests lines of other trading days again: their market was closed, or the day wasn't known yet */
  private alignDays(): void {
    const { day } = this;
    const others = this.lines.all.filter(
      (line) => line !== this.lines.base && (line.request ?? ![day, undefined].includes(dayOf(line))),
    );
    if (!day || others.length === 0) return;
    for (const line of others) line.points = [];
    void this.load(others, day);
  }

  private draw(): void {
    this.series = compareSeries(this.lines.all, this.globals);
    this.settings = compareSettings(this.series, this.currentPeriod, this.globals);
  }
}

/** Date for the service: "20260305T000000" */
const dayOf = (line?: ChosenLine): string | undefined =>
  line?.points[0] && `${pathDate(line.points[0][0])}T000000`;
