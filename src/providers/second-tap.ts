/** Milliseconds between the taps of a double tap, or from the new page's appearance to the second one */
const DOUBLE_TAP = 400;
/** Milliseconds after which a second tap on "Back" goes back one more page */
const SECOND_BACK = 300;
/** Pixels between the taps */
const FINGER = 40;
/** What lies above each other: dialogs, the side menu with the button that closes it, pages */
const LAYERS = [
  'ion-modal, ion-popover, ion-action-sheet, ion-alert',
  'app-side-menu-panel, .page-cover',
  'ion-nav',
];

interface Tap {
  event: MouseEvent;
  layer?: string;
  isBack: boolean;
}

/**
 * The second tap of a double tap may land on something that the first one has brought to the same place: the home's
 * "Menu" after "Back", "Log In" in the menu that has opened, a row below a menu that has closed. Such a tap is ignored.
 * Quick taps within a page or a dialog all count.
 */
export function ignoreSecondTaps(): void {
  let first: Tap | undefined;
  let pageEntered = 0;
  // On the window, so that ignored taps reach no other listener
  window.addEventListener('ionViewWillEnter', () => (pageEntered = performance.now()), true);
  window.addEventListener(
    'click',
    (event) => {
      const target = event.target as Element;
      const tap = {
        event,
        layer: LAYERS.find((layer) => target.closest(layer)),
        isBack: !!target.closest('ion-back-button'),
      };
      if (first && isSecond(first, tap, pageEntered)) {
        event.preventDefault();
        event.stopImmediatePropagation();
      } else first = tap;
    },
    true,
  );
}

function isSecond(first: Tap, tap: Tap, pageEntered: number): boolean {
  const { clientX, clientY, timeStamp, detail } = tap.event;
  // Clicks by keyboard and screen reader have no place, and 0 as `detail`
  if (!detail || Math.hypot(clientX - first.event.clientX, clientY - first.event.clientY) > FINGER)
    return false;
  if (first.isBack && tap.isBack) return timeStamp - first.event.timeStamp < SECOND_BACK;
  const isElsewhere = first.isBack || (!!first.layer && !!tap.layer && first.layer !== tap.layer);
  return isElsewhere && timeStamp - Math.max(first.event.timeStamp, pageEntered) < DOUBLE_TAP;
}
