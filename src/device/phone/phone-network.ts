import type { ConnectionStatus } from '@capacitor/network';
import type { Network } from '../device';
import { inZone } from '../in-zone';

/**
 * The phone's connection. Android reports it anew whenever its signal gets stronger or weaker, every few seconds on the
 * way: only another connection is news, or the whole application would ask for everything again each time.
 */
export function phoneNetwork(
  present: ConnectionStatus,
  listen: (report: (status: ConnectionStatus) => void) => void,
): Network {
  const listeners: ((online: boolean) => void)[] = [];
  listen((status) => {
    const isNews = status.connected !== present.connected || status.connectionType !== present.connectionType;
    present = status;
    if (isNews) for (const tell of listeners) tell(status.connected);
  });
  return {
    isOnline: () => present.connected,
    onChange: (listener) => void listeners.push(inZone(listener)),
  };
}
