import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { byLanguage } from '../common/helper/phrases';
import { ownShare } from '../common/own-shares';
import type { InstrumentConfig, ProfileInstrument } from '../common/records';

interface InstrumentRow {
  InstrumentId: number | string;
  /** Some markets' are numbers */
  Ticker?: string | number | null;
  Name?: string | null;
}

/**
 * The company's own instruments together with a list of the user's: what is asked of the service, and what its rows are
 * called.
 *
 *     const rows = await this.service.getCompareData(type, this.followed.ids(list));
 *     this.rows = this.followed.named(rows, list);
 */
@Injectable({ providedIn: 'root' })
export class FollowedInstruments {
  private readonly globals = inject(GlobalVars);

  /** Joined by ","; an own share that is also on the list stands there twice */
  ids(
    list: readonly ProfileInstrument[],
    own: readonly Pick<InstrumentConfig, 'instrumentid'>[] = this.globals.configData?.common?.instruments ??
      [],
  ): string {
    return [...own.map(({ instrumentid }) => instrumentid), ...list.map(({ Id }) => Id)].join(',');
  }

  /** Own tickers and names read as the company has them; a name on the list goes before. Rows may repeat an id. */
  named<T extends InstrumentRow>(
    rows: readonly T[],
    list: readonly ProfileInstrument[],
  ): (T & { Ticker: string })[] {
    return rows.map((row) => {
      const id = String(row.InstrumentId);
      const own = ownShare(this.globals, id);
      const listed = list.find(({ Id }) => String(Id) === id);
      return {
        ...row,
        Ticker: String(own?.ticker ?? row.Ticker ?? '').trim(),
        Name: listed?.Name ?? (own ? byLanguage(this.globals, own.name) : row.Name),
      };
    });
  }
}
