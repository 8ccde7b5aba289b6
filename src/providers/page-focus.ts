import { Injectable, NgZone, inject } from '@angular/core';
import { painted } from '../common/painted';

/** Fields aren't gone back to: that would open the phone's keyboard */
const CONTROLS = 'a, button, [tabindex]:not(input)';
const TITLE = 'h1, [role=heading][aria-level="1"]';

/**
 * Keyboards and screen readers go on where the page on screen begins, and on the way back at what was tapped there. The
 * framework leaves the focus on nothing.
 */
@Injectable({ providedIn: 'root' })
export class PageFocus {
  private readonly lastControl = new WeakMap<Element, HTMLElement>();
  private readonly known = new WeakSet<Element>();
  private isByKeyboard = false;

  constructor() {
    inject(NgZone).runOutsideAngular(() => {
      document.addEventListener('click', (event) => this.clicked(event), true);
      document.addEventListener('keydown', () => (this.isByKeyboard = true), true);
    });
  }

  private clicked(event: MouseEvent): void {
    // Keys and screen readers click without a place
    this.isByKeyboard = event.detail === 0;
    const page = (event.target as Element).closest('.ion-page');
    // Not the active element: iPhones don't focus what is tapped. The framework's own buttons lie in shadow trees.
    const control = event
      .composedPath()
      .find((element) => element instanceof HTMLElement && element.matches(CONTROLS));
    if (page && control) this.lastControl.set(page, control as HTMLElement);
  }

  /** A page has entered. The first one of a stack comes with a start or a modal, which have a focus of their own. */
  async pageEntered(page: Element): Promise<void> {
    const stack = page.closest('ion-nav');
    const isFirst = stack?.firstElementChild === page && !this.known.has(page);
    this.known.add(page);
    if (!stack || isFirst) return;
    await painted();
    const isCovered = page.closest('.ion-page-hidden, [aria-hidden=true], [inert]') !== null;
    if (!isCovered && !page.contains(document.activeElement)) this.enter(page);
  }

  /** Where the user was within a place, or else where it begins */
  enter(place: Element, beginning = TITLE): void {
    const last = this.lastControl.get(place);
    const target = last?.isConnected ? last : place.querySelector<HTMLElement>(beginning);
    if (target) this.focus(target);
  }

  /** Without a ring after a tap, which some browsers would show, and without scrolling */
  private focus(target: HTMLElement): void {
    const isTitle = target.matches(TITLE);
    if (isTitle) target.tabIndex = -1;
    if (isTitle || !this.isByKeyboard) {
      target.style.outline = 'none';
      target.addEventListener('blur', () => (target.style.outline = ''), { once: true });
    }
    target.focus({ preventScroll: true });
  }
}
