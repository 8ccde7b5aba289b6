import { Component, inject, input, type OnChanges } from '@angular/core';
import { knownNumber } from '../../../common/helper/numbers';
import { Helper } from '../../../helper/helper';
import type { SeriesPoint } from '../../../services/chart-series';
import { ChartService } from '../../../services/chart-service';
import { Chart } from '../../../widgets/charts/chart';
import type { ChartSeries, ChartSettings } from '../../../widgets/charts/chart-model';
import type { TickerSlide } from '../base/ticker-slides';

interface Line {
  previous: number;
  closes: number[];
  InstrumentId: number;
  /** Currency of the amounts */
  currencyCode: string;
}

/**
 * Small area chart of today's prices, starting at the previous close. It loads while its share is visible.
 */
@Component({
  selector: 'app-day-line',
  imports: [Chart],
  providers: [ChartService],
  template: `
    @if (line || isActive()) {
      <app-chart [series]="series" [settings]="settings" [isLoading]="!line" />
    }
  `,
  styles: `
    app-chart {
      height: 100%;
      --chart-touch-action: pan-x pan-y;
      --color-muted: #fff;
      --color-surface: rgb(10 6 24 / 55%);
    }
  `,
})
export class DayLine implements OnChanges {
  readonly slide = input.required<TickerSlide>();
  readonly isActive = input.required<boolean>();
  /** Number of the current price answer; a new number triggers a reload */
  readonly answer = input.required<number>();
  /** Height at which the area's colour has faded out, as a share of 85 pixels */
  readonly fadeEnd = input(0.75);

  private readonly helper = inject(Helper);
  private readonly service = inject(ChartService);
  private asked = 0;
  private drawn = 0;
  protected line?: Line;
  protected series: ChartSeries[] = [];
  protected settings: ChartSettings = {};

  ngOnChanges(changes: { isActive?: unknown; answer?: unknown }): void {
    // Removes the line when the slide changes to another share or currency
    if (this.line && !this.isShown(this.line)) this.line = undefined;
    this.draw();
    if (this.isActive() && (changes.isActive || changes.answer)) void this.load(this.slide());
  }

  private async load({ InstrumentId, PrevClose: previous, currencyCode }: TickerSlide): Promise<void> {
    const call = ++this.asked;
    const answer = await this.service.getMiniChartData(InstrumentId);
    if (call < this.drawn || !this.isShown({ InstrumentId, currencyCode })) return;
    this.drawn = call;
    const closes = answer.map(knownNumber).filter(Number.isFinite);
    // After a failure the line stays while it belongs to the same day, which the previous close tells
    if (closes.length === 0 && Object.is(this.line?.previous, previous)) return;
    this.line = { closes, previous, InstrumentId, currencyCode };
    this.draw();
  }

  private isShown({ InstrumentId, currencyCode }: Pick<Line, 'InstrumentId' | 'currencyCode'>): boolean {
    const slide = this.slide();
    return InstrumentId === slide.InstrumentId && currencyCode === slide.currencyCode;
  }

  private draw(): void {
    if (!this.line) return;
    const { closes, previous } = this.line;
    const { Change, decimalDigits } = this.slide();
    const tone = Change > 0 ? '--color-gain-bright' : '--color-loss-bright';
    const color = Change ? getComputedStyle(document.body).getPropertyValue(tone) : '#EAEAEA';
    // The previous close alone would look like a price that has dropped to nothing
    const hasLine = previous > 0 && closes.length > 0;
    const points = [...(hasLine ? [previous] : []), ...closes].map((value, at): SeriesPoint => [at, value]);
    const format = (value: number) => this.helper.formatNumber(value, decimalDigits);
    this.series = [
      {
        id: 'price',
        name: this.helper.getPhrase('Price', 'ShareGraph'),
        kind: 'area',
        color,
        fadeHeight: 85 * this.fadeEnd(),
        points,
        format,
      },
    ];
    this.settings = {
      groupWidth: 0,
      isSilent: true,
      ...(hasLine && {
        ...scaleWithLabel(points, previous),
        line: {
          value: previous,
          label: format(previous),
          color: '#B3B3B3',
          width: 0.5,
          isNamedAtEnd: true,
        },
      }),
    };
  }
}

/**
 * Extends the price scale, so that the label of the previous close fits on the side that the price has moved
 * away from. The label needs two fifths of the height below the line, and less above it, where the chart has
 * padding.
 */
function scaleWithLabel(points: SeriesPoint[], previous: number): { min: number; max: number } {
  const prices = points.map(([, price]) => price);
  const [low, high] = [Math.min(...prices), Math.max(...prices)];
  const roomBeside = (range: number, share: number) => ((range || previous / 100) * share) / (1 - share);
  return prices.at(-1)! < previous
    ? { min: low, max: Math.max(high, previous + roomBeside(previous - low, 0.26)) }
    : { min: Math.min(low, previous - roomBeside(high - previous, 0.4)), max: high };
}
