/** Milliseconds between the taps of a double tap, or from the new page's appearance to the second one */
const DOUBLE_TAP = 400;
/** Pixels between them */
const FINGER = 40;
const BACK = 'ion-back-button';
const MENU = '[slot=start] button, .home-menu-button';

/**
 * The second tap of a double tap on "Back" or "Menu" may land on another button, which the first one has brought to
 * the same place: the home's "Menu" after "Back", "Log In" after "Menu". Such a tap is ignored.
 */
export function ignoreSecondTaps(): void {
  let first: MouseEvent | undefined;
  let button: Element | null = null;
  let since = 0;
  document.addEventListener('ionViewWillEnter', () => (since = performance.now()), true);
  document.addEventListener(
    'click',
    (tap) => {
      const tapped = (tap.target as Element).closest(`${BACK}, ${MENU}`);
      // `PageStack` decides about "Back" after "Back"
      const isSame = tapped === button || [tapped, button].every((one) => one?.matches(BACK));
      if (first && !isSame && tap.timeStamp - since < DOUBLE_TAP && isAtSamePlace(first, tap)) {
        tap.preventDefault();
        tap.stopImmediatePropagation();
      } else {
        first = tapped ? tap : undefined;
        button = tapped;
        since = tap.timeStamp;
      }
    },
    true,
  );
}

/** Clicks by keyboard and screen reader have no place, and 0 as `detail` */
const isAtSamePlace = (one: MouseEvent, other: MouseEvent): boolean =>
  other.detail > 0 && Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) < FINGER;
