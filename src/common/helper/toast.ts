const SHOWN_FOR = 4000;

/**
 * Shows one toast at a time, in the order of the calls. Each new toast closes the one before, which is
 * possible only after that has opened. A toast that fails to load doesn't block the next one. Load code
 * inside `make`: of two callers that wait for the same file, the later one may continue first.
 */
export function toastQueue(): (make: () => Promise<HTMLIonToastElement>) => Promise<void> {
  let last: Promise<unknown> = Promise.resolve();
  let shown: HTMLIonToastElement | undefined;
  return (make) => {
    const showing = last.then(async () => {
      const toast = await make();
      await shown?.dismiss();
      shown = toast;
      await toast.present();
    });
    last = showing.catch(() => undefined);
    return showing;
  };
}

const show = toastQueue();

/** The footer of the present page. Toasts appear above it, so that they cover no buttons. */
const lowerBar = (): HTMLElement | undefined =>
  [
    ...document.querySelectorAll<HTMLElement>(
      '.ion-page:not(.ion-page-hidden) :is(ion-footer, .velt-footer-tab)',
    ),
  ].at(-1);

/** Shows the latest message of the time in the background */
let showMissed: (() => Promise<void>) | undefined;

function keepUntilReturn(message: () => Promise<void>): void {
  const isListening = !!showMissed;
  showMissed = message;
  if (isListening) return;
  const returned = () => {
    const latest = showMissed;
    showMissed = undefined;
    void latest?.();
  };
  document.addEventListener('visibilitychange', returned, { once: true });
}

/**
 * Shows a short message, which replaces the one before. Android runs the application in the background too, where
 * the message would be over before the user is back. So there it resolves at once, and the message shows later.
 */
export async function showToast(
  message: string,
  buttons: { text: string; role: 'cancel' }[] = [],
): Promise<void> {
  if (document.hidden) return keepUntilReturn(() => showToast(message, buttons));
  await show(async () => {
    const { toastController } = await import('./overlays');
    return toastController.create({
      message,
      buttons,
      duration: SHOWN_FOR,
      positionAnchor: lowerBar(),
    });
  });
}
