import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import { knownNumber } from '../../../common/helper/numbers';
import type { TickerRow } from '../../../common/records';
import { TickerService } from '../../../services/ticker-service';

/** An index for display; missing figures are NaN */
export interface IndexRow {
  InstrumentId: number;
  Name: string;
  Last: number;
  Change: number;
  ChangePercentage: number;
  /** Previous close */
  Close: number;
}

/** Market indices of the home, refreshed together with its prices. Every home has its own instance. */
@Injectable()
export class HomeIndices {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(TickerService);

  private answer: TickerRow[] = [];
  private loading?: Promise<void>;
  rows: IndexRow[] = [];
  /** True until the first request has ended, with or without success */
  isLoading = true;

  /** True when the last request brought no figures; those of an earlier answer may still be shown */
  areOld = false;

  /** One request at a time, so that an older answer can't replace a newer one */
  load(): Promise<void> {
    return (this.loading ??= this.fetch().finally(() => (this.loading = undefined)));
  }

  /** Keeps the last good answer after a failure */
  private async fetch(): Promise<void> {
    if (!this.globals.configData?.common?.indices?.length) return;
    if (this.rows.length === 0) this.redraw();
    const askedAt = Date.now();
    const answer = await this.service.getIndicesData();
    this.isLoading = false;
    const hasFigures = Array.isArray(answer) && answer.length > 0;
    this.areOld = !hasFigures || this.service.answeredAt('indices') < askedAt;
    if (!hasFigures) return;
    this.answer = answer;
    this.redraw();
  }

  /** Before the first answer, the names of the configured indices reserve the space */
  redraw(): void {
    const { indices = [] } = this.globals.configData?.common ?? {};
    const rows =
      this.answer.length > 0
        ? this.answer
        : indices.map(({ instrumentid }) => ({ InstrumentId: instrumentid }));
    this.rows = rows.map((row) => this.indexRow(row));
  }

  private indexRow(row: Partial<TickerRow>): IndexRow {
    const id = Number(row.InstrumentId);
    const [last, change] = [knownNumber(row.Last), knownNumber(row.Change)];
    const index = this.globals.configData?.common?.indices?.find(({ instrumentid }) => instrumentid === id);
    return {
      InstrumentId: id,
      Name: index ? this.helper.getConfigValueByLang(index.name) : (row.Name ?? ''),
      Last: last,
      Change: change,
      ChangePercentage: knownNumber(row.ChangePercentage),
      Close: last - change,
    };
  }
}
