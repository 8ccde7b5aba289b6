import { DestroyRef, ElementRef, Injector, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { isServiceMessage, type ServiceMessage } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { keepInPlace } from './keep-in-place';

/** Rows below a common caption, for example a month or a year */
export interface ListGroup<T> {
  divider: string;
  data: T[];
}

export type ListAnswer<T> = T[] | ServiceMessage;

/** The rows that have been loaded so far */
interface Rows<T> {
  groups: ListGroup<T>[];
  /** All rows, in the order of the service */
  rows: T[];
  /** Number of rows that the service has sent, including those that can't be shown */
  received: number;
}

const noRows = <T>(): Rows<T> => ({ groups: [], rows: [], received: 0 });

export interface ListSource<T> {
  /** Loads the next page: the rows after `shown`, which has all rows so far in the order of the service */
  load: (shown: readonly T[], received: number) => Promise<ListAnswer<T>>;
  /**
   * Prepares a row and returns its caption, or null for a row that can't be shown. `above` is the caption of
   * the previous row.
   */
  place: (row: T, above: string) => string | null;
  /** Identity of a row: duplicates are left out */
  idOf: (row: T) => unknown;
  /** Whether an answer is the last page. By default the list ends with an answer that has no new rows. */
  isLast?: (answer: T[]) => boolean;
  /** Called after the rows of an answer were added; not for answers that arrive too late */
  received?: (answer: ListAnswer<T>) => void;
  /** Called after a renewal has replaced all rows, for a detail that stands beside the list */
  renewed?: (latestOf: LatestOf<T>) => void;
}

/** Returns a row as it is in the renewed list, or the first row in place of one that is gone */
export type LatestOf<T> = (row: T) => T | undefined;

/** Number of rows that fill the screen in both orientations */
export const rowsPerScreen = (): number => Math.ceil(Math.max(innerWidth, innerHeight) / 70);

/** Number of new rows above which a renewal no longer looks for the old ones */
const MOST_NEW = 300;

/**
 * A list that loads page by page, grouped by captions. The screen keeps it in a field and shows it with
 * `app-grouped-list`. `start()` loads a new list, `more()` its next page. After an hour the list renews
 * itself, without moving the rows on screen.
 */
export class PagedList<T> {
  private readonly globals = inject(GlobalVars);
  private readonly latest = new LatestLoad();

  private shown = noRows<T>();
  /** Whether scrolling to the end loads more. A screen that knows the end from elsewhere can set it. */
  hasMore = false;
  /** Why there are no rows; undefined if there are some, and until the first answer */
  missing?: Missing;
  /** Whether the request for the next page has failed */
  isCut = false;
  private request?: Promise<boolean>;
  private answeredAt?: number;
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;
  private readonly injector = inject(Injector);

  constructor(private readonly source: ListSource<T>) {
    askAgain(
      () => this.missing !== undefined || this.isCut,
      () => this.more(),
    );
    renewWhenOld(
      () => (this.missing || this.isCut ? undefined : this.answeredAt),
      async () => {
        await this.request;
        // A new list may have started while this waited
        return (this.request ??= this.renew());
      },
    );
    // Ignores answers that arrive after the page was closed
    inject(DestroyRef).onDestroy(() => this.latest.start());
  }

  get groups(): ListGroup<T>[] {
    return this.shown.groups;
  }

  /** All rows, in the order of the service */
  get rows(): T[] {
    return this.shown.rows;
  }

  /** For `@for`: a renewed row keeps its element on screen */
  idOf = (row: T): unknown => this.source.idOf(row);

  /** Loads a new list from its first page. Resolves like `more()`. */
  start(): Promise<boolean> {
    this.shown = noRows();
    this.answeredAt = undefined;
    this.hasMore = false;
    this.missing = undefined;
    this.isCut = false;
    return (this.request = this.load());
  }

  /**
   * Loads the next page, or the first one again if there are no rows yet. Joins a running request. Resolves
   * with true if there are new rows and more may follow: `while (await list.more());` loads all.
   */
  more(): Promise<boolean> {
    return (this.request ??= this.load());
  }

  private async load(): Promise<boolean> {
    const isCurrent = this.latest.start();
    const answer = await this.source.load(this.rows, this.shown.received);
    if (!isCurrent()) return false;
    const hasNew = this.add(answer, this.shown);
    this.answeredAt ??= answerTime(this.globals);
    return this.finish(answer, hasNew);
  }

  /**
   * Loads the list as far as it was read, then replaces all rows at once. After a failure the old rows stay.
   * New rows move the last ones down, which may be on screen. So it loads on until those have come, or until a
   * page without any of them follows, since some may have been deleted.
   */
  private async renew(): Promise<boolean> {
    const isCurrent = this.latest.start();
    const list = noRows<T>();
    const end = new Set(this.rows.slice(-rowsPerScreen()).map(this.idOf));
    let found = 0;
    const lacksRows = () => {
      const before = found;
      found = list.rows.filter((row) => end.has(this.idOf(row))).length;
      const isPastEnd = found === end.size || (found > 0 && found === before);
      const added = list.rows.length - this.rows.length;
      return added < 0 || (!isPastEnd && added < MOST_NEW);
    };
    let answer: ListAnswer<T>;
    let hasNew: boolean;
    do {
      answer = await this.source.load(list.rows, list.received);
      if (!isCurrent()) return false;
      if (answer === NO_ANSWER || isServiceMessage(answer)) {
        this.request = undefined;
        return false;
      }
      hasNew = this.add(answer, list);
    } while (hasNew && !this.source.isLast?.(answer) && lacksRows());
    if (this.page) keepInPlace(this.page, this.injector);
    const former = this.rows;
    this.shown = list;
    this.answeredAt = answerTime(this.globals);
    const mayGoOn = this.finish(answer, hasNew);
    this.source.renewed?.((row) => this.latestOf(row, former));
    return mayGoOn;
  }

  private latestOf(row: T, former: readonly T[]): T | undefined {
    const id = this.idOf(row);
    const rows = new Map(this.rows.map((one) => [this.idOf(one), one]));
    const place = former.findIndex((one) => this.idOf(one) === id);
    const below = former.slice(place + 1);
    // Where rows below it are missing too, the list doesn't reach that far yet
    const isFurtherDown =
      rows.size > 0 && this.hasMore && below.length > 0 && !below.some((one) => rows.has(this.idOf(one)));
    // The row may also come from another list, such as the one before a search
    return rows.get(id) ?? (place < 0 || isFurtherDown ? row : this.rows[0]);
  }

  private finish(answer: ListAnswer<T>, hasNew: boolean): boolean {
    this.request = undefined;
    this.isCut = answer === NO_ANSWER;
    this.missing = this.rows.length > 0 ? undefined : whyMissing(answer, this.globals.isOnline);
    // After an empty or failed first page the user can try again
    const isOver = !hasNew || (!isServiceMessage(answer) && this.source.isLast?.(answer));
    this.hasMore = this.missing !== undefined || answer === NO_ANSWER || !isOver;
    this.source.received?.(answer);
    return hasNew && this.hasMore;
  }

  private add(answer: ListAnswer<T>, list: Rows<T>): boolean {
    if (isServiceMessage(answer)) return false;
    const { idOf, place } = this.source;
    const { groups, rows } = list;
    const known = new Set(rows.map(idOf));
    const before = rows.length;
    for (const row of answer) {
      const id = idOf(row);
      if (known.has(id)) continue;
      known.add(id);
      const divider = place(row, groups.at(-1)?.divider ?? '');
      if (divider === null) continue;
      const group = groups.find((one) => one.divider === divider);
      if (group) group.data.push(row);
      else groups.push({ divider, data: [row] });
      rows.push(row);
    }
    list.received += answer.length;
    return rows.length > before;
  }
}
