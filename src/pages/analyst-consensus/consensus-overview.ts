import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { MISSING } from '../../common/helper/changes';
import { knownNumber, toNumber } from '../../common/helper/numbers';
import { Helper } from '../../helper/helper';
import type { AnalystOverviewReply, HistoryRow } from '../../services/analyst-consensus-service';
import { RATING_BANDS, bandOf, gaugePosition, joinedName, type RatingBand } from './rating-bands';

/** Position of the marker while loading, in percent */
const WAITING = 40;

/** Summary of the analysts' ratings: prices, average, number of each rating, and on tablets the history */
@Component({
  selector: 'app-consensus-overview',
  templateUrl: './consensus-overview.html',
  styleUrl: './consensus-overview.scss',
})
export class ConsensusOverview {
  /** Undefined shows dashes */
  readonly reply = input.required<AnalystOverviewReply | undefined>();
  /** The answer of another period is loading, so the recommendation is hidden */
  readonly isOutdated = input(false);

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  protected readonly isTablet = this.globals.isTablet;
  protected readonly bands = RATING_BANDS;
  /** The service never converts these prices to the user's currency */
  private readonly currency = this.globals.configData?.common?.instruments?.[0]?.currencycode ?? '';
  private readonly decimalDigits = this.helper.getDecimalDigits(this.currency);
  protected readonly columns: { field: keyof HistoryRow; name: string }[] = [
    { field: 'Period1', name: this.helper.getPhrase('1y', 'ShareGraph') },
    { field: 'Period2', name: this.helper.getPhrase('6m', 'ShareGraph') },
    { field: 'Period3', name: this.helper.getPhrase('5m', 'ShareGraph') },
    { field: 'Period4', name: this.helper.getPhrase('4m', 'ShareGraph') },
    { field: 'Period5', name: this.helper.getPhrase('3m', 'ShareGraph') },
    { field: 'Period6', name: this.helper.getPhrase('1m', 'ShareGraph') },
    { field: 'Period7', name: this.phrase('Current') },
  ];

  protected get cards(): { label: string; value: string; unit?: string }[] {
    const { LastPrice, AvgTarget } = this.reply()?.overview ?? {};
    return [
      { label: this.phrase('currentprice'), ...this.price(LastPrice) },
      { label: this.phrase('Recommendation'), value: this.recommendation.toUpperCase() },
      { label: this.phrase('targetprice'), ...this.price(AvgTarget) },
    ];
  }

  protected get rating(): string {
    return this.average(this.reply()?.overview.AvgRating);
  }

  protected get position(): number {
    const reply = this.reply();
    return reply ? gaugePosition(knownNumber(reply.overview.AvgRating)) : WAITING;
  }

  /** Number of analysts with a rating */
  protected get recommendations(): string {
    return this.reply() ? this.helper.formatNumber(this.total, 0) : MISSING;
  }

  private get total(): number {
    const counts = this.reply()?.detailRecommendation ?? [];
    return counts.reduce((sum, entry) => sum + toNumber(entry?.Count), 0);
  }

  protected count(band: number): string {
    return this.helper.formatChange(this.reply()?.detailRecommendation?.[band]?.Count, { digits: 0 });
  }

  /** Share of a rating in all ratings, in percent */
  protected share(band: number): number {
    const count = toNumber(this.reply()?.detailRecommendation?.[band]?.Count);
    return this.total ? (count / this.total) * 100 : 0;
  }

  protected get history(): (HistoryRow | null)[] {
    const reply = this.reply();
    return reply ? (reply.fullRecommendations ?? []) : [null, ...RATING_BANDS.map(() => null)];
  }

  protected rowLabel(row: number): string {
    if (row === 0) return this.phrase('Average');
    const band = RATING_BANDS[row - 1];
    return band ? `(${this.helper.formatNumber(row, 0)}) ${this.nameOf(band)}` : '';
  }

  protected historyValue(value: HistoryRow['Period1'], row: number): string {
    return row === 0 ? this.average(value) : this.helper.formatChange(value, { digits: 0 });
  }

  protected phrase(key: string): string {
    return this.helper.getPhrase(key, 'AnalystConsensus');
  }

  protected nameOf(band: RatingBand, joint?: string): string {
    return joinedName(this.phrase(band.phrase), joint);
  }

  private get recommendation(): string {
    const reply = this.reply();
    if (!reply || this.isOutdated()) return MISSING;
    const band = bandOf(knownNumber(reply.overview.AvgRating));
    return band ? this.nameOf(band) : this.phrase('notavailable');
  }

  private price(amount: number | null | undefined): { value: string; unit?: string } {
    if (!this.reply()) return { value: MISSING };
    if (!knownNumber(amount)) return { value: this.phrase('notavailable') };
    return {
      value: this.helper.formatNumber(amount, this.decimalDigits),
      unit: this.helper.getCurrencyName(this.currency),
    };
  }

  /**
   * Average rating with two decimals at least, also for currencies without decimals. 0 means "no ratings".
   */
  private average(rating: HistoryRow['Period1']): string {
    return knownNumber(rating)
      ? this.helper.formatChange(rating, { digits: Math.max(2, this.decimalDigits) })
      : MISSING;
  }
}
