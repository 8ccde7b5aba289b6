import { DestroyRef, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { isServiceMessage, type ServiceMessage } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { askAgain } from '../../providers/recovery';

/** Rows below a caption of their own: a month, a year */
export interface ListGroup<T> {
  divider: string;
  data: T[];
}

/** What a service answers for a list */
export type ListAnswer<T> = T[] | ServiceMessage;

export interface ListSource<T> {
  /** Asks for the rows that follow those shown, which come in their order of arrival */
  load: (shown: readonly T[]) => Promise<ListAnswer<T>>;
  /** Makes a row ready to be shown and names the caption that it belongs below; null for one that can't be shown */
  place: (row: T) => string | null;
  /** What tells rows apart: one that comes again isn't listed again */
  idOf: (row: T) => unknown;
  /** Whether nothing follows these rows; without it a list ends where an answer brings nothing new */
  isLast?: (answer: T[]) => boolean;
  /** Called with each answer once its rows are listed, never with a late one */
  received?: (answer: ListAnswer<T>) => void;
}

/** Rows that fill the screen whichever way it is held */
export const rowsPerScreen = (): number => Math.ceil(Math.max(innerWidth, innerHeight) / 70);

/**
 * Rows below captions that arrive page by page. A page keeps one in a field and shows it with `app-grouped-list`:
 * `start()` begins a list, also in place of an earlier one, and `more()` asks for what follows.
 */
export class PagedList<T> {
  private readonly globals = inject(GlobalVars);
  private readonly latest = new LatestLoad();

  groups: ListGroup<T>[] = [];
  /** All rows, in their order of arrival */
  rows: T[] = [];
  /** Whether the end of the list asks for more. A page that learns of the end elsewhere says so here. */
  hasMore = false;
  /** Undefined while there are rows, and until the first answer has come */
  missing?: Missing;
  /** Whether rows that follow could not be had */
  isCut = false;
  private request?: Promise<boolean>;

  constructor(private readonly source: ListSource<T>) {
    askAgain(
      () => this.missing !== undefined || this.isCut,
      () => this.more(),
    );
    // An answer that finds its page gone is late too
    inject(DestroyRef).onDestroy(() => this.latest.start());
  }

  /** Answers as `more()` does */
  start(): Promise<boolean> {
    this.groups = [];
    this.rows = [];
    this.hasMore = false;
    this.missing = undefined;
    this.isCut = false;
    return (this.request = this.load());
  }

  /**
   * Asks for what follows, or once more for the first rows while there are none; joins a request that is under way.
   * Resolves with whether rows have come and others may follow: `while (await list.more());` fetches all.
   */
  more(): Promise<boolean> {
    return (this.request ??= this.load());
  }

  private async load(): Promise<boolean> {
    const isCurrent = this.latest.start();
    const answer = await this.source.load(this.rows);
    if (!isCurrent()) return false;
    this.request = undefined;

    const received = isServiceMessage(answer) ? [] : answer;
    const hasNew = this.add(received);
    this.isCut = answer === NO_ANSWER;
    this.missing = this.rows.length > 0 ? undefined : whyMissing(answer, this.globals.isOnline);
    // Where nothing has come the user may ask again
    const isOver = !hasNew || this.source.isLast?.(received);
    this.hasMore = this.missing !== undefined || answer === NO_ANSWER || !isOver;
    this.source.received?.(answer);
    return hasNew && this.hasMore;
  }

  private add(received: T[]): boolean {
    const { idOf, place } = this.source;
    const known = new Set(this.rows.map(idOf));
    const before = this.rows.length;
    for (const row of received) {
      if (known.has(idOf(row))) continue;
      known.add(idOf(row));
      const divider = place(row);
      if (divider === null) continue;
      const group = this.groups.find((one) => one.divider === divider);
      if (group) group.data.push(row);
      else this.groups.push({ divider, data: [row] });
      this.rows.push(row);
    }
    return this.rows.length > before;
  }
}
