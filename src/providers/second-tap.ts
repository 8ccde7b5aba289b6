/** Milliseconds between the taps of a double tap, or from the new page's appearance to the second one */
const DOUBLE_TAP = 400;
/** Pixels between them */
const FINGER = 40;

/**
 * The second tap of a double tap on "Back" may land on another button at the same place of the page below, the home's
 * menu button for example. Such a tap is ignored.
 */
export function ignoreSecondTapsOnBack(): void {
  let back: MouseEvent | undefined;
  let since = 0;
  document.addEventListener('ionViewWillEnter', () => (since = performance.now()), true);
  document.addEventListener(
    'click',
    (tap) => {
      if ((tap.target as Element).closest('ion-back-button')) {
        back = tap;
        since = tap.timeStamp;
      } else if (back && tap.timeStamp - since < DOUBLE_TAP && isAtSamePlace(back, tap)) {
        tap.preventDefault();
        tap.stopImmediatePropagation();
      } else back = undefined;
    },
    true,
  );
}

/** Clicks by keyboard and screen reader have no place, and 0 as `detail` */
const isAtSamePlace = (one: MouseEvent, other: MouseEvent): boolean =>
  other.detail > 0 && Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) < FINGER;
