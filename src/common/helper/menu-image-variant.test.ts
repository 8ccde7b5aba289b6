import { landscapeVariant, menuImageVariant } from './menu-image-variant';

it.each([
  ['iPhone10,1', true, false, 2, 'iphone6', null],
  ['iPhone14,2', true, false, 3, 'iphonex', null],
  ['iPad7,3', true, true, 2, 'ipad-pro-portrait@2x', 'ipad-pro-landscape@2x'],
  ['iPad5,1', true, true, 1, 'ipad-portrait', 'ipad-landscape'],
  ['Pixel Tablet', false, true, 2.625, 'android-tablet@2x', 'android-tablet-landscape@2x'],
  ['Pixel 9', false, false, 4, 'android-phone@3x', null],
])('picks the picture that is cut for %s', (model, ios, isTablet, pixelRatio, variant, onItsSide) => {
  expect(menuImageVariant({ model, ios }, isTablet, pixelRatio)).toBe(variant);
  expect(landscapeVariant(variant)).toBe(onItsSide);
});
