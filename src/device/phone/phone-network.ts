import type { ConnectionStatus } from '@capacitor/network';
import type { Network } from '../device';
import { inZone } from '../in-zone';

/** Android's `connected` also asks for the system's own check of the internet, which some networks block */
const isThere = ({ connected, connectionType }: ConnectionStatus): boolean =>
  connected || connectionType === 'wifi' || connectionType === 'cellular';

/**
 * The phone's connection. Android reports every change of the signal's strength, every few seconds on the
 * way. Only a new connection is passed on, since each report makes the application retry its failed requests.
 */
export function phoneNetwork(
  present: ConnectionStatus,
  listen: (report: (status: ConnectionStatus) => void) => void,
): Network {
  const listeners: ((online: boolean) => void)[] = [];
  listen((status) => {
    const isNews = status.connected !== present.connected || status.connectionType !== present.connectionType;
    present = status;
    if (isNews) for (const tell of listeners) tell(isThere(status));
  });
  return {
    isOnline: () => isThere(present),
    onChange: (listener) => void listeners.push(inZone(listener)),
  };
}
