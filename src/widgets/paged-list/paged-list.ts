import { DestroyRef, ElementRef, Injector, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { isServiceMessage, type ServiceMessage } from '../../common/records';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { answerTime, askAgain, renewWhenOld } from '../../providers/recovery';
import { keepInPlace } from './keep-in-place';

/** Rows below a caption of their own: a month, a year */
export interface ListGroup<T> {
  divider: string;
  data: T[];
}

/** What a service answers for a list */
export type ListAnswer<T> = T[] | ServiceMessage;

/** A list as it grows */
interface Rows<T> {
  groups: ListGroup<T>[];
  /** All rows, in their order of arrival */
  rows: T[];
  /** The number of rows that the service has sent, those that can't be shown included */
  received: number;
}

const noRows = <T>(): Rows<T> => ({ groups: [], rows: [], received: 0 });

export interface ListSource<T> {
  /** Asks for the rows that follow those shown, which come in their order of arrival */
  load: (shown: readonly T[], received: number) => Promise<ListAnswer<T>>;
  /**
   * Makes a row ready to be shown and names the caption that it belongs below; null for one that can't be shown.
   * `above` is the caption of the row before.
   */
  place: (row: T, above: string) => string | null;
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
 * `start()` begins a list, also in place of an earlier one, and `more()` asks for what follows. A list that has grown
 * old is renewed by itself, without moving what is being read.
 */
export class PagedList<T> {
  private readonly globals = inject(GlobalVars);
  private readonly latest = new LatestLoad();

  private shown = noRows<T>();
  /** Whether the end of the list asks for more. A page that learns of the end elsewhere says so here. */
  hasMore = false;
  /** Undefined while there are rows, and until the first answer has come */
  missing?: Missing;
  /** Whether rows that follow could not be had */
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
        // Another list may have begun meanwhile
        return (this.request ??= this.renew());
      },
    );
    // An answer that finds its page gone is late too
    inject(DestroyRef).onDestroy(() => this.latest.start());
  }

  get groups(): ListGroup<T>[] {
    return this.shown.groups;
  }

  /** All rows, in their order of arrival */
  get rows(): T[] {
    return this.shown.rows;
  }

  /** A row keeps its place on screen when it comes anew */
  idOf = (row: T): unknown => this.source.idOf(row);

  /** Answers as `more()` does */
  start(): Promise<boolean> {
    this.shown = noRows();
    this.answeredAt = undefined;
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
    const answer = await this.source.load(this.rows, this.shown.received);
    if (!isCurrent()) return false;
    const hasNew = this.add(answer, this.shown);
    this.answeredAt ??= answerTime(this.globals);
    return this.take(answer, hasNew);
  }

  /** As many rows as are on screen, which stay there until all have come. After a failure the old ones remain. */
  private async renew(): Promise<boolean> {
    const isCurrent = this.latest.start();
    const list = noRows<T>();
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
    } while (hasNew && !this.source.isLast?.(answer) && list.rows.length < this.rows.length);
    if (this.page) keepInPlace(this.page, this.injector);
    this.shown = list;
    this.answeredAt = answerTime(this.globals);
    return this.take(answer, hasNew);
  }

  private take(answer: ListAnswer<T>, hasNew: boolean): boolean {
    this.request = undefined;
    this.isCut = answer === NO_ANSWER;
    this.missing = this.rows.length > 0 ? undefined : whyMissing(answer, this.globals.isOnline);
    // Where nothing has come the user may ask again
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
