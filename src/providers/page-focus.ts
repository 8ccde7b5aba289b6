import { Injectable, NgZone, inject } from '@angular/core';
import { painted } from '../common/painted';

/** Input fields are left out: focusing one would open the phone's keyboard */
const CONTROLS = 'a, button, [tabindex]:not(input, [role=slider])';
const TITLE = 'h1, [role=heading][aria-level="1"]';
const CLOSED = ['Modal', 'Popover', 'ActionSheet', 'Alert'].map((overlay) => `ion${overlay}DidDismiss`);
const OVERLAYS = 'ion-modal, ion-popover, ion-action-sheet, ion-alert';

/**
 * Moves the focus after navigation, for keyboards and screen readers: to the title of a new page, and on the
 * way back to the button that was tapped there. The framework leaves nothing focused.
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
      // The framework moves the focus just after these events
      for (const event of CLOSED)
        document.addEventListener(event, () => setTimeout(() => this.overlayClosed()));
    });
  }

  private clicked(event: MouseEvent): void {
    // Clicks by keyboard and screen reader have no coordinates
    this.isByKeyboard = event.detail === 0;
    const page = (event.target as Element).closest('.ion-page');
    // Not `document.activeElement`, since iPhones don't focus a tapped button. The path also finds the
    // framework's buttons in their shadow trees.
    const control = event
      .composedPath()
      .find((element) => element instanceof HTMLElement && element.matches(CONTROLS));
    if (page && control) this.lastControl.set(page, control as HTMLElement);
  }

  /** The first page of a stack is skipped: the application's start and modals set the focus themselves */
  async pageEntered(page: Element): Promise<void> {
    const stack = page.closest('ion-nav');
    const isFirst = stack?.firstElementChild === page && !this.known.has(page);
    this.known.add(page);
    if (!stack || isFirst) return;
    await painted();
    const isCovered = page.closest('.ion-page-hidden, [aria-hidden=true], [inert]') !== null;
    if (!isCovered && !page.contains(document.activeElement)) this.enter(page);
  }

  /**
   * The framework returns the focus to the element that had it before the modal or menu opened. On iPhones
   * that is none after a tap, or the button gets a focus ring.
   */
  private overlayClosed(): void {
    // When several overlays close at once, the framework leaves the pages hidden from screen readers
    if (!document.querySelector(OVERLAYS))
      document.querySelector('#ion-view-container-root')?.removeAttribute('aria-hidden');
    const page = [...document.querySelectorAll('.ion-page:not(.ion-page-hidden)')].at(-1);
    const focused = document.activeElement;
    if (page && (focused === document.body || focused === this.lastControl.get(page))) this.enter(page);
  }

  /** Focuses the control that was used last within an element, otherwise its beginning */
  enter(place: Element, beginning = TITLE): void {
    const last = this.lastControl.get(place);
    const target = last?.isConnected ? last : place.querySelector<HTMLElement>(beginning);
    if (target) this.focus(target);
  }

  /**
   * Hides the focus ring after a tap, which some browsers would show, and leaves the scroll position alone
   */
  private focus(target: HTMLElement): void {
    const isTitle = target.matches(TITLE);
    if (isTitle) target.tabIndex = -1;
    if (isTitle || !this.isByKeyboard) {
      target.style.outline = 'none';
      const blurred = () => {
        // The element keeps the focus while another application is in front
        if (document.activeElement === target) return;
        target.style.outline = '';
        target.removeEventListener('blur', blurred);
      };
      target.addEventListener('blur', blurred);
    }
    target.focus({ preventScroll: true });
  }
}
