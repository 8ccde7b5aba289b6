import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { byLanguage } from '../common/helper/phrases';
import { ownShare } from '../common/own-shares';
import type { InstrumentConfig, ProfileInstrument } from '../common/records';

interface InstrumentRow {
  InstrumentId: number | string;
  /** A number in some markets */
  Ticker?: string | number | null;
  Name?: string | null;
}

/**
 * Combines the company's own shares with one of the user's lists: the ids for a request, and the names for the
 * rows of its answer.
 *
 *     const rows = await this.service.getCompareData(type, this.followed.ids(list));
 *     this.rows = this.followed.named(rows, list);
 */
@Injectable({ providedIn: 'root' })
export class FollowedInstruments {
  private readonly globals = inject(GlobalVars);

  /** Ids joined by ",". An own share that is also on the list appears twice. */
  ids(
    list: readonly ProfileInstrument[],
    own: readonly Pick<InstrumentConfig, 'instrumentid'>[] = this.globals.configData?.common?.instruments ??
      [],
  ): string {
    return [...own.map(({ instrumentid }) => instrumentid), ...list.map(({ Id }) => Id)].join(',');
  }

  /**
   * Adds tickers and names to the rows. Own shares have those of the company's settings, but a name on the
   * user's list comes first. Rows may repeat an id.
   */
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
