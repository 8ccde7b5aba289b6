import { DestroyRef, Directive, inject, input, type OnInit } from '@angular/core';
import { knownNumber } from '../../common/helper/numbers';
import type { LoadingPage } from '../../common/helper/dialogs';
import type { ListType, ProfileInstrument } from '../../common/records';
import { whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { Connection } from '../../providers/connection';
import { askAgain, renewWhenOld } from '../../providers/recovery';
import { FollowedInstruments } from '../../services/followed-instruments';
import {
  WatchlistService,
  type CompareRow,
  type PerformanceChangeRow,
} from '../../services/watchlist-service';

/** A tab with figures of the company's shares and the list, loaded by one request */
@Directive()
export abstract class ComparedRows<Row extends CompareRow | PerformanceChangeRow>
  implements OnInit, LoadingPage
{
  readonly type = input.required<ListType>();
  readonly list = input.required<readonly ProfileInstrument[]>();

  protected readonly helper = inject(Helper);
  protected readonly service = inject(WatchlistService);
  private readonly followed = inject(FollowedInstruments);
  private readonly connection = inject(Connection);
  private readonly life = inject(DestroyRef);

  loading?: LoadingPage['loading'];
  protected rows: Row[] = [];
  /** Why there are no rows */
  protected missing?: Missing;
  private answeredAt?: number;

  protected abstract ask(type: ListType, ids: string): Promise<Row[]>;

  constructor() {
    askAgain(
      () => this.missing !== undefined,
      () => this.load(),
    );
    renewWhenOld(
      () => this.answeredAt,
      () => this.load(),
    );
    this.life.onDestroy(() => this.helper.hideLoading(this));
  }

  ngOnInit(): void {
    this.helper.showLoading(this);
    void this.load();
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'ShareGraph');

  /** Picks the style class for a rise, no change or a fall. Missing values get none. */
  protected lookOf(change: unknown, [risen, unmoved, fallen]: readonly [string, string, string]): string {
    const number = knownNumber(change);
    return number > 0 ? risen : number < 0 ? fallen : number === 0 ? unmoved : '';
  }

  private async load(): Promise<void> {
    await this.connection.ready();
    if (this.life.destroyed) return;
    const answer = await this.ask(this.type(), this.followed.ids(this.list()));
    this.helper.hideLoading(this);
    // Old rows stay on screen when a refresh fails
    if (answer.length > 0 || this.rows.length === 0) this.rows = this.followed.named(answer, this.list());
    if (answer.length > 0) this.answeredAt = Date.now();
    this.missing = this.rows.length > 0 ? undefined : whyMissing(answer, true);
  }
}
