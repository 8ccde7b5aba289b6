const SHOWN_FOR = 4000;

/**
 * A place on the screen for one toast at a time. Each closes the one before, which can only be closed once it has come
 * up; they come in the order in which they were asked for. One that can't be made leaves the place to the next. What has
 * to load first loads in `make`: of two callers that wait for the same file the later may go on first.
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

/** The lower bar of the page on screen: a toast stands above it, since it must not cover a button */
const lowerBar = (): HTMLElement | undefined =>
  [
    ...document.querySelectorAll<HTMLElement>(
      '.ion-page:not(.ion-page-hidden) :is(ion-footer, .velt-footer-tab)',
    ),
  ].at(-1);

/** Says something for a moment, in place of what was said before */
export async function showToast(
  message: string,
  buttons: { text: string; role: 'cancel' }[] = [],
): Promise<void> {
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
