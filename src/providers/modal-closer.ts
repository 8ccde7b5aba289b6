import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/** Closes a modal with its dismiss data. False when the modal is closing already. */
export type CloseModal<T = void> = (data?: T) => Promise<boolean>;

/**
 * Returns the function that closes the modal around a component. Outside a modal it does nothing.
 *
 *     private readonly close: CloseModal<{ agree: boolean }> = modalCloser();
 */
export function modalCloser(): CloseModal<unknown> {
  const modal = inject(IonModalToken, { optional: true });
  return async (data) => (await modal?.dismiss(data)) ?? false;
}

/** A signal that aborts when the modal around a component begins to close */
export function modalLeft(): AbortSignal {
  const leaving = new AbortController();
  void inject(IonModalToken, { optional: true })
    ?.onWillDismiss()
    .then(() => leaving.abort());
  return leaving.signal;
}
