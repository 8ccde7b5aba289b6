import type { Device } from '../device/device';
import { deviceKind } from './device-flags';

const android = { ios: false, ipad: false, tablet: false };
const iphone = { ios: true, ipad: false, tablet: false };
const ipad = { ios: true, ipad: true, tablet: true };

it.each([
  ['Android phone', android, 411, 890, false, false],
  ['Android phone that just misses the width', android, 620, 1000, false, false],
  ['Android phone on its side', android, 800, 600, false, false],
  ['Android tablet', { ...android, tablet: true }, 800, 1280, true, false],
  ['iPhone', iphone, 375, 812, false, false],
  ['iPhone on its side', iphone, 812, 375, false, false],
  ['iPad', ipad, 768, 1024, true, true],
  ['iPad that does not say so', iphone, 1024, 768, true, true],
])('tells a phone from a tablet: %s', (_, info, width, height, isTablet, isIpad) => {
  expect(deviceKind(info as Device['info'], { width, height })).toEqual({ isTablet, isIpad });
});
