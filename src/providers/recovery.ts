import {
  DestroyRef,
  ElementRef,
  Injectable,
  Injector,
  NgZone,
  afterEveryRender,
  inject,
} from '@angular/core';
import type { GlobalVars } from '../common/global-vars';
import { withoutSpinner } from '../common/helper/dialogs';
import { painted } from '../common/painted';
import { hasExpired, isBeforeAnnouncement, withNewAnswers } from '../data/staleness';
import { Device } from '../device/device';
import { Connection } from './connection';

interface Load {
  /** Where on the screen it shows; none for what has no place there */
  host?: Element;
  /** Whether it ended with nothing or with a failure, or its answer is old */
  isDue(): boolean;
  /** Whether pulling the page down asks for it */
  canBePulled(): boolean;
  /** Asks again. What is on screen stays until the new answer is there. */
  ask(): unknown;
  asking?: Promise<unknown>;
  /** How often the connection had returned when this was last asked for */
  returns: number;
}

/**
 * Whatever ended with nothing or with a failure is asked for again: when the connection returns, when its page is
 * entered again, when the user comes back to the application, and when the page is pulled down.
 *
 * Say it once, where a load is made, in a field or in the constructor:
 * `askAgain(() => this.missing !== undefined, () => this.load());`
 */
export function askAgain(isMissing: () => boolean, ask: () => unknown): void {
  register({ isDue: isMissing, canBePulled: isMissing, ask });
}

/** Milliseconds after which an answer on screen is old: phones keep an application open for days */
const OLD = 3_600_000;

/**
 * Renews an answer that is over an hour old, or older than a message about something new, when its page is entered
 * again and when the user comes back to the application. The page can be pulled down at any time. `answeredAt` is when
 * the answer came, undefined while there is none or `askAgain` cares for it.
 */
export function renewWhenOld(answeredAt: () => number | undefined, ask: () => unknown): void {
  const isDue = () => {
    const cacheTime = answeredAt();
    return cacheTime !== undefined && (hasExpired({ cacheTime }, OLD) || isBeforeAnnouncement({ cacheTime }));
  };
  register({ isDue, canBePulled: () => answeredAt() !== undefined, ask });
}

/**
 * The time of an answer that has just come, for `renewWhenOld`. Without a connection it is the device's copy, which may
 * be of any age, and is renewed as soon as there is one.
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
  /** Contents that can be pulled down, or will be as soon as the code for it is there */
  private readonly pullable = new WeakMap<Element, { disabled: boolean }>();
  returns = 0;

  constructor() {
    this.connection.onReturn(() => {
      this.returns++;
      void this.askFor(this.loads);
    });
    inject(Device).app.onResume(() => void this.askFor(this.loads));
    document.addEventListener('ionViewWillEnter', ({ target }) => this.enters(target as Element), true);
  }

  add(load: Load): () => void {
    this.loads.add(load);
    return () => void this.loads.delete(load);
  }

  /** A page that comes for the first time has only just asked */
  private enters(page: Element): void {
    if (this.entered.has(page)) void this.askFor(this.within(page));
    this.entered.add(page);
  }

  private within = (element: Element): Load[] =>
    [...this.loads].filter(({ host }) => host && (element.contains(host) || host.contains(element)));

  /** A load that is still being asked for isn't asked twice */
  private askFor(
    loads: Iterable<Load>,
    isWanted: (load: Load) => boolean = (load) => load.isDue(),
  ): Promise<unknown> {
    if (!this.connection.isThere) return Promise.resolve();
    // A covered page asks when it comes into sight again
    const inSight = [...loads].filter(({ host }) => !host?.closest('.ion-page-hidden'));
    const wanted = inSight.filter((load) => !load.asking && isWanted(load));
    return this.zone.run(() =>
      Promise.all(
        wanted.map((load) => {
          load.returns = this.returns;
          load.asking = withNewAnswers(() => withoutSpinner(() => load.ask())).finally(
            () => (load.asking = undefined),
          );
          return load.asking;
        }),
      ),
    );
  }

  /** What was on its way when the connection was lost may fail only after it has returned */
  catchUp(load: Load): void {
    if (load.asking || load.returns === this.returns || !load.isDue()) return;
    // Once, or it would be looked at again after each look
    load.returns = this.returns;
    void Promise.resolve().then(() => this.askFor([load]));
  }

  /** Some pages have brought a refresher of their own */
  offerPulling({ host, canBePulled }: Load): void {
    const content = host?.closest('ion-content') ?? host?.querySelector('ion-content');
    if (!content) return;
    const refresher = this.pullable.get(content);
    if (refresher) refresher.disabled = !this.within(content).some((load) => load.canBePulled());
    else if (canBePulled() && !content.querySelector('ion-refresher')) {
      this.pullable.set(content, { disabled: false });
      // The page comes first
      void painted().then(() => this.makePullable(content));
    }
  }

  private async makePullable(content: Element): Promise<void> {
    const { refresherIn } = await import('./refresher');
    const pulled = () => this.askFor(this.within(content), (load) => load.canBePulled());
    this.pullable.set(content, refresherIn(content, pulled));
  }
}
