import type { DeviceInfo } from '../../device/device';
import { getIphoneModel } from './iphone-model';

/** The variant of the side-menu picture for this device's screen: "iphone6", "android-tablet@2x" */
export function menuImageVariant(
  info: Pick<DeviceInfo, 'model' | 'ios'>,
  isTablet: boolean,
  pixelRatio = devicePixelRatio,
): string {
  const iphone = getIphoneModel(info);
  if (iphone) return iphone;
  const density = Math.min(Math.trunc(pixelRatio), 3);
  return kindOf(info.model.toLowerCase(), isTablet) + (density > 1 ? `@${density}x` : '');
}

function kindOf(model: string, isTablet: boolean): string {
  if (model.includes('ipad')) return /ipad[67]/.test(model) ? 'ipad-pro-portrait' : 'ipad-portrait';
  return isTablet ? 'android-tablet' : 'android-phone';
}

/** The variant for landscape; null for phones, which stay in portrait */
export const landscapeVariant = (variant: string): string | null =>
  /portrait|tablet/.test(variant)
    ? variant.replace('portrait', 'landscape').replace('tablet', 'tablet-landscape')
    : null;
