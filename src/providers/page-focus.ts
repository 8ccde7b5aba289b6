import { Injectable, NgZone, inject } from '@angular/core';
import { painted } from '../common/painted';

/** Input fields are left out: focusing one would open the phone's keyboard */
const CONTROLS = 'a, button, [tabindex]:not(input, [role=slider])';
const TITLE = 'h1, [role=heading][aria-level="1"]';
/** The name of what a page shows: a release, an event or a key figure */
const SUBJECT = 'article h2, app-key-figure-name button';
const CLOSED = ['Modal', 'Popover', 'ActionSheet', 'Alert'].map((overlay) => `ion${overlay}DidDismiss`);
/** Milliseconds after which a deleted row has closed, also on a slow phone */
const ROW_CLOSES = [300, 1000];
const OVERLAYS = 'ion-modal, ion-popover, ion-action-sheet, ion-alert';

/**
 * Moves the focus after navigation, for keyboards and screen readers: to the title of a new page, and on the
 * way back to the button that was tapped there. The framework leaves nothing focused.
 */
@Injectable({ providedIn: 'root' })
export class PageFocus {
  /** For each page the control that was used last, and then what stood behind it */
  private readonly lastUsed = new WeakMap<Element, HTMLElement[]>();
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
    const page = (event.target as Element).closest('.ion-page:not(ion-app)');
    // Not `document.activeElement`, since iPhones don't focus a tapped button. The path also finds the
    // framework's buttons in their shadow trees.
    const control = event
      .composedPath()
      .find((element): element is HTMLElement => element instanceof HTMLElement && element.matches(CONTROLS));
    if (!page || !control) return;
    const places = [...page.querySelectorAll<HTMLElement>('a, button, h2')];
    const next = places.indexOf(control) + 1;
    this.lastUsed.set(page, [control, ...(next ? places.slice(next) : [])]);
    if (this.isByKeyboard)
      for (const delay of ROW_CLOSES) setTimeout(() => this.keepPlace(page, control), delay);
  }

  /**
   * A control may vanish or be switched off by its own click, "Delete" for example. Nothing has the focus then, and
   * keys and screen readers begin at the top again. So what follows it takes the focus over.
   */
  private keepPlace(page: Element, control: HTMLElement): void {
    const isLost = document.activeElement === document.body && !isUsable(control);
    if (isLost && page.isConnected && !isCovered(page)) this.resume(page);
  }

  /** The first page of a stack is skipped: the application's start and modals set the focus themselves */
  async pageEntered(page: Element): Promise<void> {
    const stack = page.closest('ion-nav');
    const isFirst = stack?.firstElementChild === page && !this.known.has(page);
    this.known.add(page);
    if (!stack || isFirst) return;
    await painted();
    if (isCovered(page) || page.contains(document.activeElement)) return;
    // After a tap on a row, the list's title once more would sound as if nothing had happened
    const isNamedAlike = nameOf(page) === nameOf(page.previousElementSibling);
    this.enter(page, isNamedAlike && firstUsable(page, SUBJECT) ? SUBJECT : TITLE);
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
    if (page && (focused === document.body || focused === this.lastUsed.get(page)?.[0])) this.resume(page);
  }

  /** Focuses the control that was used last on a page, or what follows it if it is gone */
  private resume(page: Element): void {
    const target = this.lastUsed.get(page)?.find(isUsable);
    if (target) this.focus(target);
    else this.enter(page);
  }

  /** Focuses the control that was used last within an element, otherwise its beginning */
  enter(place: Element, beginning = TITLE): void {
    const last = this.lastUsed.get(place)?.[0];
    const target = last && isUsable(last) ? last : firstUsable(place, beginning);
    if (target) this.focus(target);
  }

  /**
   * Hides the focus ring after a tap, which some browsers would show, and leaves the scroll position alone
   */
  private focus(target: HTMLElement): void {
    const isHeading = target.matches(`${TITLE}, h2`);
    if (isHeading) target.tabIndex = -1;
    if (isHeading || !this.isByKeyboard) {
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

const nameOf = (page: Element | null): string | undefined => page?.querySelector(TITLE)?.textContent.trim();

const isCovered = (page: Element): boolean =>
  page.closest('.ion-page-hidden, [aria-hidden=true], [inert]') !== null;

/** Whether an element is on the page and can take the focus */
const isUsable = (element: HTMLElement): boolean =>
  element.getClientRects().length > 0 &&
  getComputedStyle(element).visibility === 'visible' &&
  !element.matches(':disabled');

/** Not simply the first: the page of one item of a company's text has the other items too, but hidden */
const firstUsable = (place: Element, selector: string): HTMLElement | undefined =>
  [...place.querySelectorAll<HTMLElement>(selector)].find(isUsable);
