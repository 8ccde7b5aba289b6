import {
  DestroyRef,
  ElementRef,
  Injectable,
  Injector,
  NgZone,
  afterEveryRender,
  inject,
} from '@angular/core';
import { HOUR } from '../common/durations';
import type { GlobalVars } from '../common/global-vars';
import { withoutSpinner } from '../common/helper/dialogs';
import { painted } from '../common/painted';
import { hasExpired, isBeforeAnnouncement, withoutCache } from '../data/staleness';
import { Device } from '../device/device';
import { Connection } from './connection';

interface Load {
  /** Element of the load's component; undefined for services */
  host?: Element;
  /** Whether the last request failed or found nothing, or its answer is old */
  isDue(): boolean;
  /** Whether pull-to-refresh repeats it */
  canBePulled(): boolean;
  /** Repeats the request. The old content stays on screen until the answer comes. */
  ask(): unknown;
  asking?: Promise<unknown>;
  /** Value of `Recovery.returns` at the last request */
  returns: number;
}

/**
 * Retries a load that failed or found nothing: when the connection returns, when its page is entered again,
 * when the application is resumed, and on pull-to-refresh.
 *
 * Call it once for each load, in a field or in the constructor:
 * `askAgain(() => this.missing !== undefined, () => this.load());`
 */
export function askAgain(isMissing: () => boolean, ask: () => unknown): void {
  register({ isDue: isMissing, canBePulled: isMissing, ask });
}

/** Age at which an answer on screen is old, since phones keep an application open for days */
const OLD = HOUR;

/**
 * Refreshes an answer that is over an hour old, or older than a push message about new content: when its page
 * is entered again and when the application is resumed. Pull-to-refresh always works. `answeredAt` is the
 * time of the answer. It is undefined before the first answer, and while `askAgain` retries.
 */
export function renewWhenOld(answeredAt: () => number | undefined, ask: () => unknown): void {
  const isDue = () => {
    const cacheTime = answeredAt();
    return cacheTime !== undefined && (hasExpired({ cacheTime }, OLD) || isBeforeAnnouncement({ cacheTime }));
  };
  register({ isDue, canBePulled: () => answeredAt() !== undefined, ask });
}

/**
 * Time of an answer that has just come, for `renewWhenOld`. Offline the answer is a cached copy of any age,
 * so it counts as old and is refreshed once the device is online.
 */
export const answerTime = ({ isOnline }: Pick<GlobalVars, 'isOnline'>): number => (isOnline ? Date.now() : 0);

function register(rule: Pick<Load, 'isDue' | 'canBePulled' | 'ask'>): void {
  const recovery = inject(Recovery);
  const host = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const load: Load = { ...rule, host, returns: recovery.returns };
  inject(DestroyRef).onDestroy(recovery.add(load));
  const look = () => {
    recovery.offerPulling(load);
    recovery.catchUp(load);
  };
  if (host) afterEveryRender({ read: look }, { injector: inject(Injector) });
}

@Injectable({ providedIn: 'root' })
class Recovery {
  private readonly zone = inject(NgZone);
  private readonly connection = inject(Connection);
  private readonly loads = new Set<Load>();
  private readonly entered = new WeakSet<Element>();
  /** Pages' contents with pull-to-refresh, or for which its code is still loading */
  private readonly pullable = new WeakMap<Element, { disabled: boolean }>();
  returns = 0;

  constructor() {
    this.connection.onReturn(() => {
      this.returns++;
      // In the background the next resume asks
      if (!document.hidden) void this.askFor(this.loads);
    });
    inject(Device).app.onResume(() => void this.askFor(this.loads));
    document.addEventListener('ionViewWillEnter', ({ target }) => this.enters(target as Element), true);
  }

  add(load: Load): () => void {
    this.loads.add(load);
    return () => void this.loads.delete(load);
  }

  /**
   * A page that opens for the first time loads by itself. Later its own `ionViewWillEnter`, which runs after
   * this listener, comes first: it may load everything anew, in another currency for example.
   */
  private enters(page: Element): void {
    if (this.entered.has(page)) void Promise.resolve().then(() => this.askFor(this.within(page)));
    this.entered.add(page);
  }

  private within = (element: Element): Load[] =>
    [...this.loads].filter(({ host }) => host && (element.contains(host) || host.contains(element)));

  /** Repeats loads, except those whose request is still running */
  private askFor(
    loads: Iterable<Load>,
    isWanted: (load: Load) => boolean = (load) => load.isDue(),
  ): Promise<unknown> {
    if (!this.connection.isThere) return Promise.resolve();
    // A covered page retries when it is visible again
    const inSight = [...loads].filter(({ host }) => !host?.closest('.ion-page-hidden'));
    const wanted = inSight.filter((load) => !load.asking && isWanted(load));
    // One time for all, so that they can share equal requests
    const since = Date.now();
    return this.zone.run(() =>
      Promise.all(
        wanted.map((load) => {
          load.returns = this.returns;
          load.asking = withoutCache(() => withoutSpinner(() => load.ask()), since).finally(
            () => (load.asking = undefined),
          );
          return load.asking;
        }),
      ),
    );
  }

  /** Retries a request that was sent before the connection was lost and failed only after it had returned */
  catchUp(load: Load): void {
    if (load.asking || load.returns === this.returns || document.hidden || !load.isDue()) return;
    // Marked as handled, or each rendering would start another retry
    load.returns = this.returns;
    void Promise.resolve().then(() => this.askFor([load]));
  }

  /** Adds pull-to-refresh, unless the page has its own refresher */
  offerPulling({ host, canBePulled }: Load): void {
    const content = host?.closest('ion-content') ?? host?.querySelector('ion-content');
    if (!content) return;
    const refresher = this.pullable.get(content);
    if (refresher) refresher.disabled = !this.within(content).some((load) => load.canBePulled());
    else if (canBePulled() && !content.querySelector('ion-refresher')) {
      this.pullable.set(content, { disabled: false });
      // Loads the code after the page is drawn
      void painted().then(() => this.makePullable(content));
    }
  }

  private async makePullable(content: Element): Promise<void> {
    const { refresherIn } = await import('./refresher');
    const pulled = () => this.askFor(this.within(content), (load) => load.canBePulled());
    this.pullable.set(content, refresherIn(content, pulled));
  }
}
