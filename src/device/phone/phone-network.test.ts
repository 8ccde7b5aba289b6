import type { ConnectionStatus } from '@capacitor/network';
import { phoneNetwork } from './phone-network';

it('reports a new connection, but not a weaker signal', () => {
  let report: (status: ConnectionStatus) => void = () => undefined;
  const [wifi, mobile, none] = (['wifi', 'cellular', 'none'] as const).map((connectionType) => ({
    connected: connectionType !== 'none',
    connectionType,
  }));
  const network = phoneNetwork(wifi!, (listener) => (report = listener));
  const told: boolean[] = [];
  network.onChange((online) => told.push(online));
  for (const status of [wifi, wifi, none, none, mobile, mobile, wifi]) report({ ...status! });
  expect(told).toEqual([false, true, true]);
  // Android's own check of the internet may be blocked
  report({ connected: false, connectionType: 'wifi' });
  expect(network.isOnline()).toBe(true);
});
