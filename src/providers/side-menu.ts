import { Injectable, Injector, NgZone, afterNextRender, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { PageFocus } from './page-focus';

/** How far from the screen's edge a finger may start to pull the menu in */
const EDGE = 30;

/**
 * The side menu lies behind the pages: it shows when the page on screen slides aside. A home enables it while it
 * is on screen. Opened by the home's button, on iOS also from the edge; closed by button, tap or swipe.
 */
@Injectable({ providedIn: 'root' })
export class SideMenu {
  private readonly globals = inject(GlobalVars);
  private readonly zone = inject(NgZone);
  private readonly injector = inject(Injector);
  private readonly focus = inject(PageFocus);

  isEnabled = false;
  isOpen = false;
  /** Seconds that the page takes to slide; a little longer behind a finger */
  duration = 0.4;
  /** By a clock that nobody can set */
  private closedAt = -Infinity;
  private touch?: { x: number; y: number; follows: boolean };

  /** Homes with a menu of their own do without it */
  get exists(): boolean {
    const { configData } = this.globals;
    const home = configData?.home ?? {};
    return !!configData && (Object.keys(home).length === 0 || home.usedefaulttemplate === true);
  }

  /** Whoever closes the menu by a tap doesn't mean what comes to lie under the finger */
  get isInTheWay(): boolean {
    return this.isOpen || performance.now() - this.closedAt < 400;
  }

  toggle(): void {
    if (this.isEnabled && this.exists) this.slide(!this.isOpen, 0.4);
  }

  close(): void {
    this.slide(false, 0.4);
  }

  /** Listens to the fingers on an element, without ever holding up its scrolling */
  follow(element: HTMLElement): void {
    this.zone.runOutsideAngular(() => {
      const listen = (type: string, handler: (event: TouchEvent) => void) =>
        element.addEventListener(type, handler as (event: Event) => void, { passive: true });
      listen('touchstart', (event) => this.touchStart(event));
      listen('touchend', (event) => this.touchEnd(event));
      // iOS cancels touches of its own accord; elsewhere it is how a swipe ends that the browser takes over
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
    const isLevel = Math.abs(end.pageY - this.touch.y) <= 10;
    const towardsMenu = this.globals.isArabic ? sideways : -sideways;
    if (this.isOpen ? isLevel && towardsMenu >= 20 : Math.abs(sideways) >= 20) {
      this.zone.run(() => this.slide(!this.isOpen, 0.5));
    }
  }

  private slide(open: boolean, duration: number): void {
    if (open === this.isOpen) return;
    this.duration = duration;
    if (!open) this.closedAt = performance.now();
    this.isOpen = open;
    afterNextRender(() => this.moveFocus(), { injector: this.injector });
  }

  /** Into the menu, or back to the page beside it. What is left can't be reached any more. */
  private moveFocus(): void {
    const [menu, page] = ['#velt-leftmenu', 'ion-nav > .ion-page:not(.ion-page-hidden)'].map((place) =>
      document.querySelector(place),
    );
    if (this.isOpen && menu) this.focus.enter(menu, 'button');
    else if (page) this.focus.enter(page);
  }
}
