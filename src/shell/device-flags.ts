import type { GlobalVars } from '../common/global-vars';
import type { Device } from '../device/device';

interface Size {
  width: number;
  height: number;
}

/** Tells phones from tablets by the platform's own information and the size of the screen */
export function deviceKind({ ios, ipad, tablet }: Device['info'], { width, height }: Size) {
  const isPhoneOnItsSide = width > height && height <= 620;
  const isIpad = ipad || (ios && width >= 768 && height >= 768);
  const isTablet = isIpad || ((tablet || width >= 621) && !isPhoneOnItsSide && (ios || width > 620));
  return { isIpad, isTablet };
}

export function setDeviceFlags(globals: GlobalVars, device: Device, size: Size): void {
  Object.assign(globals, deviceKind(device.info, size));
  globals.isNativeMode = device.info.native;
  globals.isIOS = device.info.ios;
  globals.isOnline = device.network.isOnline();
  if (device.info.native) {
    globals.appPath = device.files.dataFolder;
    if (!globals.isTablet) device.screen.lockOrientation('portrait');
  }
}
