import { Component, inject, input, type OnChanges } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { priceTime } from '../../common/helper/trading';
import { Helper } from '../../helper/helper';
import { endsBefore, type SeriesPoint } from '../../services/chart-series';
import { whyMissing, type Missing } from '../../data/list-of';
import { askAgain } from '../../providers/recovery';
import { ChartService } from '../../services/chart-service';
import { Chart } from '../../widgets/charts/chart';
import type { ChartSeries, ChartSettings } from '../../widgets/charts/chart-model';
import { scaleEnds } from './base/scale-ends';
import type { TickerSlide } from './base/ticker-slides';

/**
 * Price chart of a slide's instrument: today's prices with a line at the previous close, or the period from
 * the company's settings. It loads while its slide is visible, and stays unchanged behind other slides.
 */
@Component({
  selector: 'app-ticker-chart',
  imports: [Chart],
  providers: [ChartService],
  template: `
    @if (prices || isActive()) {
      <app-chart [series]="series" [settings]="settings" [isLoading]="isLoading" [missing]="missing" />
    }
  `,
  styles: `
    app-chart {
      height: 100%;
      --chart-touch-action: pan-x pan-y;
    }
  `,
})
export class TickerChart implements OnChanges {
  readonly slide = input.required<TickerSlide>();
  readonly isActive = input.required<boolean>();
  /** Number of the current price answer; a new number triggers a reload */
  readonly answer = input.required<number>();

  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(ChartService);
  private readonly code = this.globals.configData?.home?.graphperiod?.toLowerCase() || '1d';
  private readonly isToday = this.code === '1d';

  protected prices?: SeriesPoint[];
  protected missing: Missing = 'empty';
  /** The slide for which the prices were loaded; they are in its currency */
  private drawn?: TickerSlide;
  private loading = '';
  /** Whether the latest request failed or brought no prices, so that the chart may lack the latest ones */
  private isOld = false;
  protected series: ChartSeries[] = [];
  protected settings: ChartSettings = {};

  constructor() {
    askAgain(
      () => this.isActive() && this.isOld,
      () => this.load(this.slide()),
    );
  }

  /** Also true while the chart is still in the previous currency */
  protected get isLoading(): boolean {
    return !this.prices || this.drawn?.currencyCode !== this.slide().currencyCode;
  }

  ngOnChanges(changes: { isActive?: unknown; answer?: unknown }): void {
    const slide = this.slide();
    if (this.drawn?.currencyCode === slide.currencyCode) this.drawn = slide;
    this.draw();
    if (this.isActive() && (changes.isActive || changes.answer)) void this.load(slide);
  }

  private async load(slide: TickerSlide): Promise<void> {
    if (this.loading === slide.currencyCode) return;
    this.loading = slide.currencyCode;
    const period = this.helper.getDefaultChartPeriod(this.code);
    const { close, isIncomplete } = await this.service.getChartData(slide.InstrumentId, period);
    // The currency has changed meanwhile, and another request is running
    if (this.loading !== slide.currencyCode) return;
    this.loading = '';
    this.isOld = close.length === 0 || !!isIncomplete;
    this.missing = whyMissing(close, this.globals.isOnline);
    if (close.length > 0 || this.isLoading) {
      this.prices = close;
      this.drawn = slide;
    }
    // A chart that couldn't be renewed doesn't stay below the price of a later day
    if (this.isToday && this.isOld && endsBefore(this.prices ?? [], this.slide().date)) this.prices = [];
    this.draw();
  }

  private draw(): void {
    if (!this.prices) return;
    const { decimalDigits, currencyCode, PrevClose } = this.drawn ?? this.slide();
    const { helper, globals, isToday } = this;
    const { shortDateFormat, timeFormat } = globals.generalSettings;
    const name = helper.getPhrase('Price', 'ShareGraph');
    const color = globals.configData?.sharegraph?.pricechartcolor ?? '#7EBFEA';
    const format = (value: number) => helper.formatNumber(value, decimalDigits);
    const points = this.prices.map(([time, value]): SeriesPoint => [
      time,
      helper.getCurrencyDisplayValue(value, currencyCode),
    ]);
    const hasLine = isToday && PrevClose > 0;
    const hasYears = Number(helper.getDefaultChartPeriod(this.code)) > 12;
    const dayFormat = hasYears ? shortDateFormat : helper.getDateFormatWithoutYear();
    const labelMask = isToday ? timeFormat : dayFormat;

    this.series = [{ id: 'price', name, kind: 'area', fill: 'fade', hasDot: true, color, points, format }];
    this.settings = {
      // Fine grouping, since the line may have a point for every minute
      groupWidth: 2,
      ySide: 'left',
      yLabels: 'ends',
      xLabel: (time) => helper.dateFormat(time, labelMask),
      ...(hasLine && {
        ...scaleEnds(points, PrevClose),
        line: { value: PrevClose, label: format(PrevClose), color: 'red' },
      }),
      bubble: ({ x, values }) => ({
        title: isToday ? priceTime(globals, x) : helper.dateFormat(x, shortDateFormat),
        rows: [{ id: 'price', name, color, value: format(values[0]?.[0] ?? 0) }],
      }),
    };
  }
}
