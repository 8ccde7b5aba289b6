import { availableImage } from './menu-background';

const image = (name: string, etag = '1') => ({ name, etag, fullname: `${name}_${etag}` });
const images = [image('image-default'), image('wind', '2')];

it.each([
  ['the first start', image('', ''), images, 'image-default_1'],
  ['a picture with a new tag', image('wind'), images, 'wind_2'],
  ['a picture that is gone', image('solar'), images, 'image-default_1'],
  ['a picture that is gone, and no default', image('solar'), [image('wind')], 'solar_1'],
  ['no answer', image('solar'), [], 'solar_1'],
  ['no answer at the first start', undefined, [], ''],
])('finds the menu picture for %s', (_, chosen, offered, fullname) => {
  expect(availableImage(chosen, offered).fullname).toBe(fullname);
});
