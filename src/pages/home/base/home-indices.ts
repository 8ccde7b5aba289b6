import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../../../common/global-vars';
import { Helper } from '../../../helper/helper';
import { toNumber } from '../../../common/helper/numbers';
import type { TickerRow } from '../../../common/records';
import { TickerService } from '../../../services/ticker-service';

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
  rows: IndexRow[] = [];

  /** The last good answer stays until there is a better one */
  async load(): Promise<void> {
    if (!this.globals.configData?.common?.indices?.length) return;
    const answer = await this.service.getIndicesData();
    if (!Array.isArray(answer) || answer.length === 0) return;
    this.answer = answer;
    this.redraw();
  }

  redraw(): void {
    this.rows = this.answer.map((row) => this.indexRow(row));
  }

  private indexRow(row: TickerRow): IndexRow {
    const id = Number(row.InstrumentId);
    const [last, change] = [toNumber(row.Last), toNumber(row.Change)];
    const index = this.globals.configData?.common?.indices?.find(({ instrumentid }) => instrumentid === id);
    return {
      InstrumentId: id,
      Name: index ? this.helper.getConfigValueByLang(index.name) : (row.Name ?? ''),
      Last: last,
      Change: change,
      ChangePercentage: toNumber(row.ChangePercentage),
      Close: last - change,
    };
  }
}
