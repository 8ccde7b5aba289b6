import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import { knownNumber } from '../../../common/helper/numbers';
import type { TickerRow } from '../../../common/records';
import { TickerService } from '../../../services/ticker-service';

/** An index as a home shows it, NaN for a missing figure */
export interface IndexRow {
  InstrumentId: number;
  Name: string;
  Last: number;
  Change: number;
  ChangePercentage: number;
  /** Of the day before */
  Close: number;
}

/** The market indices beside a home's prices, renewed together with them. Every home provides its own. */
@Injectable()
export class HomeIndices {
  private readonly globals = inject(GlobalVars);
  private readonly helper = inject(Helper);
  private readonly service = inject(TickerService);

  private answer: TickerRow[] = [];
  private loading?: Promise<void>;
  rows: IndexRow[] = [];
  /** Before the first answer, be it good or bad */
  isLoading = true;

  /** Whether they could not be had */
  get areMissing(): boolean {
    return !this.isLoading && this.answer.length === 0;
  }

  /** One request at a time, so that no older answer replaces a newer one */
  load(): Promise<void> {
    return (this.loading ??= this.fetch().finally(() => (this.loading = undefined)));
  }

  /** The last good answer stays until there is a better one */
  private async fetch(): Promise<void> {
    if (!this.globals.configData?.common?.indices?.length) return;
    if (this.rows.length === 0) this.redraw();
    const answer = await this.service.getIndicesData();
    this.isLoading = false;
    if (!Array.isArray(answer) || answer.length === 0) return;
    this.answer = answer;
    this.redraw();
  }

  /** Until there are figures, the names of the company's indices keep their room */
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
