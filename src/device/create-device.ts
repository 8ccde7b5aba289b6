import { BrowserDevice } from './browser/browser-device';
import type { Device } from './device';

/**
 * Creates the device layer for the present platform. The native shell sets `window.Capacitor`, so a browser
 * never loads the plugins. In a browser, the address can ask for a simulated phone: "?device=iphone".
 */
export function createDevice(): Device | Promise<Device> {
  const shell = (window as { Capacitor?: { isNativePlatform?(): boolean } }).Capacitor;
  if (shell?.isNativePlatform?.()) {
    return import('./phone/phone-device').then(({ PhoneDevice }) => PhoneDevice.create());
  }
  const simulated = new URLSearchParams(location.search).get('device');
  if (simulated) {
    return import('./simulated/simulated-device').then(
      ({ SimulatedDevice }) => new SimulatedDevice(simulated),
    );
  }
  return new BrowserDevice();
}
