import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/** Closes a modal with its dismiss data; false when that is on its way already */
export type CloseModal<T = void> = (data?: T) => Promise<boolean>;

/**
 * What closes the modal that a component stands in; outside a modal it does nothing.
 *
 *     private readonly close: CloseModal<{ agree: boolean }> = modalCloser();
 */
export function modalCloser(): CloseModal<unknown> {
  const modal = inject(IonModalToken, { optional: true });
  return async (data) => (await modal?.dismiss(data)) ?? false;
}
