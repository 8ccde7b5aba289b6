import { getIphoneModel } from './iphone-model';

it.each([
  ['iPhone3,1', 480, 'iphone4@2x'],
  ['iPhone8,4', 568, 'iphone5'],
  ['iPhone10,1', 667, 'iphone6'],
  ['iPhone10,5', 736, 'iphone6plus'],
  ['iPhone10,3', 812, 'iphonex'],
  ['iPhone17,2', 956, 'iphonex'],
  ['x86_64', 812, 'iphonex'],
  ['iPad7,3', 1112, null],
])('knows the screen of %s', (model, height, expected) => {
  expect(getIphoneModel({ model, ios: true }, { width: 375, height })).toBe(expected);
});
