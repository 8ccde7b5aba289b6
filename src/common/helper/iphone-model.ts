import type { DeviceInfo } from '../../device/device';

/** iPhone model numbers by screen class. Models that aren't listed have a notch. */
const MODELS: Record<string, string> = {
  'iphone4@2x': '3,1 3,2 3,3 4,1',
  iphone5: '5,1 5,2 5,3 5,4 6,1 6,2 8,4',
  iphone6: '7,2 8,1 9,1 9,3 10,1 10,4',
  iphone6plus: '7,1 8,2 9,2 9,4 10,2 10,5',
};

/** The screen class of an iPhone, "iphonex" for all with a notch; null on any other device */
export function getIphoneModel(
  { model, ios }: Pick<DeviceInfo, 'model' | 'ios'>,
  { width, height }: Pick<Screen, 'width' | 'height'> = screen,
): string | null {
  const [, version] = /iphone(.*)/i.exec(model) ?? [];
  if (version === undefined) return ios && model && width === 375 && height === 812 ? 'iphonex' : null;
  return Object.keys(MODELS).find((name) => MODELS[name]!.split(' ').includes(version)) ?? 'iphonex';
}
