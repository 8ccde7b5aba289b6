import { Injectable, Injector, NgZone, afterNextRender, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { PageFocus } from './page-focus';
import { SystemBars } from './system-bars';

/** Pixels from the screen's edge in which a swipe can open the menu */
const EDGE = 30;

/**
 * The side menu lies behind the pages, and shows when the visible page slides aside. It is enabled while a
 * home is on screen. The home's button opens it, on iOS also a swipe from the edge. Button, tap or swipe
 * close it.
 */
@Injectable({ providedIn: 'root' })
export class SideMenu {
  private readonly globals = inject(GlobalVars);
  private readonly zone = inject(NgZone);
  private readonly injector = inject(Injector);
  private readonly focus = inject(PageFocus);
  private readonly systemBars = inject(SystemBars);

  isEnabled = false;
  isOpen = false;
  /** Seconds of the page's slide, a little longer after a swipe */
  duration = 0.4;
  /** By `performance.now()`, which changes of the phone's clock don't affect */
  private closedAt = -Infinity;
  private touch?: { x: number; y: number; follows: boolean };

  /** False for homes with a menu of their own */
  get exists(): boolean {
    const { configData } = this.globals;
    const home = configData?.home ?? {};
    return !!configData && (Object.keys(home).length === 0 || home.usedefaulttemplate === true);
  }

  /**
   * Taps are ignored while the menu is open, and just after: the tap that closes it would also hit the page
   */
  get isInTheWay(): boolean {
    return this.isOpen || performance.now() - this.closedAt < 400;
  }

  toggle(): void {
    if (this.isEnabled && this.exists) this.slide(!this.isOpen, 0.4);
  }

  close(): void {
    this.slide(false, 0.4);
  }

  /** Listens to touches on an element without delaying its scrolling */
  follow(element: HTMLElement): void {
    this.zone.runOutsideAngular(() => {
      const listen = (type: string, handler: (event: TouchEvent) => void) =>
        element.addEventListener(type, handler as (event: Event) => void, { passive: true });
      listen('touchstart', (event) => this.touchStart(event));
      listen('touchend', (event) => this.touchEnd(event));
      // On iOS, "touchcancel" may come at any time. On other systems it ends a swipe that the browser takes
      // over as scrolling.
      listen('touchcancel', (event) => !this.globals.isIOS && this.touchEnd(event));
    });
  }

  private touchStart({ touches }: TouchEvent): void {
    const { pageX: x = 0, pageY: y = 0 } = touches[0] ?? {};
    const fromEdge = this.globals.isArabic ? innerWidth - x : x;
    const isAtEdge = this.globals.isIOS && fromEdge > 0 && fromEdge < EDGE;
    this.touch = { x, y, follows: this.isEnabled && this.exists && (this.isOpen || isAtEdge) };
  }

  private touchEnd({ changedTouches }: TouchEvent): void {
    const end = changedTouches[0];
    if (!this.touch?.follows || !end) return;
    const sideways = end.pageX - this.touch.x;
    const drift = Math.abs(end.pageY - this.touch.y);
    const towardsMenu = this.globals.isArabic ? sideways : -sideways;
    // A scroll along the edge opens nothing
    const isSwipe = this.isOpen
      ? towardsMenu >= 20 && drift <= 10
      : Math.abs(sideways) >= Math.max(20, drift);
    if (isSwipe) this.zone.run(() => this.slide(!this.isOpen, 0.5));
  }

  private slide(open: boolean, duration: number): void {
    if (open === this.isOpen) return;
    this.duration = duration;
    if (!open) this.closedAt = performance.now();
    this.isOpen = open;
    afterNextRender(
      () => {
        this.moveFocus();
        void this.systemBars.suitLetters();
      },
      { injector: this.injector },
    );
  }

  /** Moves the focus into the menu, or back to the page. The other one is inert. */
  private moveFocus(): void {
    const [menu, page] = ['#velt-leftmenu', 'ion-nav > .ion-page:not(.ion-page-hidden)'].map((place) =>
      document.querySelector(place),
    );
    if (this.isOpen && menu) this.focus.enter(menu, 'button');
    else if (page) this.focus.enter(page);
  }
}
