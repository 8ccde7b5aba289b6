import { Component, inject } from '@angular/core';
import { HOUR } from '../../common/durations';
import { GlobalVars } from '../../common/global-vars';
import { knownNumber } from '../../common/helper/numbers';
import { section } from '../../common/section';
import { whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { PerformanceService, type ListedPerformance } from '../../services/performance-service';
import { FigureList, type Figure } from '../../widgets/figure-list/figure-list';
import { FigureRows } from '../../widgets/figure-list/figure-rows';
import { NoData } from '../../widgets/no-data/no-data';
import type { FactsheetSettings } from './factsheet-settings';
import { SectionHeader } from './section-header';

/** Price, volume and size of each of the company's shares */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- company style sheets know the section by this name
  selector: 'dynamic-share-performance',
  imports: [FigureList, NoData, SectionHeader],
  providers: [PerformanceService],
  template: `
    @for (share of shares; track $index) {
      <section class="card">
        <app-section-header [caption]="share.title" [date]="date" />
        <app-figure-list [figures]="share.figures" />
      </section>
    } @empty {
      <section class="card">
        <app-section-header [caption]="title" />
        @if (shares) {
          <app-no-data [text]="helper.getPhrase('MsgNoData')" [reason]="missing" />
        } @else {
          @for (blank of blanks; track blank) {
            <p class="placeholder">&nbsp;</p>
          }
        }
      </section>
    }
  `,
})
export class DynamicSharePerformance {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly rows = new FigureRows(this.globals, 'Common');
  protected readonly title = this.helper.getPhrase('ShareData', 'FactSheet');
  protected readonly blanks = [1, 2, 3, 4, 5, 6, 7];
  /** Undefined while loading */
  protected shares?: { title: string; figures: Figure[] }[];
  protected missing: Missing = 'empty';
  private answeredAt?: number;
  /** Day of the figures after a failed renewal, since the chart may be of a later one */
  private formerDay?: string;

  constructor() {
    const service = inject(PerformanceService);
    void this.load(service);
    askAgain(
      () => this.shares?.length === 0,
      () => this.load(service),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.load(service),
    );
  }

  private async load(service: PerformanceService): Promise<void> {
    const { day } = this;
    const answer = await service.getPerformanceDataForFactSheet();
    const records = Array.isArray(answer) ? answer : [];
    this.formerDay = records.length > 0 ? undefined : day;
    if (records.length > 0) this.answeredAt = answerTime(this.globals);
    else if (this.answeredAt !== undefined) return;
    this.missing = whyMissing(answer, this.globals.isOnline);
    this.shares = records.map((record) => ({
      title: records.length > 1 ? (record.Symbol ?? '') : this.title,
      figures: this.figuresOf(record),
    }));
  }

  protected get date(): string {
    return this.helper.dateText(this.day, this.globals.generalSettings.shortDateFormat);
  }

  /** The latest day of the share chart, which may load later. Unknown when the chart couldn't be renewed too. */
  private get day(): string {
    const { chartLatestDate, chartAnsweredAt } = this.globals.factsheet;
    const isOfChart = (this.answeredAt ?? 0) - chartAnsweredAt < HOUR;
    return this.formerDay ?? (isOfChart ? chartLatestDate : '');
  }

  private figuresOf(record: ListedPerformance): Figure[] {
    const { rows, helper } = this;
    const { Currency = '' } = record;
    const { noofshares, marketcap } = section<FactsheetSettings>(this.globals, 'factsheet') ?? {};
    const listed = knownNumber(record.NumberOfShares);
    const all = listed + (knownNumber(record.NumberOfUnlistedShares) || 0);
    return [
      rows.text('Currency', helper.getCurrencyName(Currency)),
      rows.number('PreviousClose', record.tPrevClose, { digits: helper.getDecimalDigits(Currency) }),
      rows.number('ChangePercent', record.ChangePercentage),
      rows.number('Volume', record.Volume, { digits: 0, section: 'HistoricalPrice' }),
      rows.large('NoOfShares', listed, noofshares, { section: 'ShareGraph' }),
      rows.large('MarketCap', all * knownNumber(record.tLast), marketcap, { section: 'ShareGraph' }),
      rows.text('ISIN', record.ISIN),
    ];
  }
}
