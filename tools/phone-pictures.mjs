// Draws the icons and splash screens of phone projects from the company's icon.png and its colour
import { copyFileSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';
import { findProgram, root, run } from './lib.mjs';

/**
 * The logo in an icon: all pixels that differ from the background, whose colour is read at the upper edge.
 * `shape` is the logo in white, `share` its part of the icon's width or height.
 */
async function readLogo(sharp, icon, color) {
  const { data, info } = await sharp(icon).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  const pixel = (index) => data.subarray(index * 4, index * 4 + 4);
  const ground = pixel(width >> 1);
  const distances = Array.from({ length: width * height }, (_, index) => {
    const [red, green, blue, opacity] = pixel(index);
    const from = (other) =>
      Math.max(Math.abs(red - other[0]), Math.abs(green - other[1]), Math.abs(blue - other[2]));
    return ground[3] ? (from(ground) * opacity) / 255 : opacity;
  });
  const farthest = distances.reduce((most, distance) => Math.max(most, distance), 1);
  // Pixels that hardly differ count as background; the logo's become white
  const white = distances.flatMap((distance) => [
    255,
    255,
    255,
    Math.min(255, 510 * Math.max(0, distance / farthest - 0.1)),
  ]);
  const shape = await sharp(Uint8Array.from(white), { raw: { width, height, channels: 4 } })
    .trim()
    .png()
    .toBuffer({ resolveWithObject: true });

  const isOnCompanyColor = !ground[3] || `#${ground.subarray(0, 3).toString('hex')}` === color.toLowerCase();
  const share = isOnCompanyColor ? Math.max(shape.info.width, shape.info.height) / width : 1;
  return { shape: shape.data, share };
}

/** `platform`: "android" or "ios"; `company`: the folder of its files */
export async function drawPictures(platform, company, color) {
  // `npm run cap` installs capacitor-assets, which brings sharp along
  const sharp = createRequire(findProgram('capacitor-assets'))('sharp');
  const icon = path.join(company, 'icon.png');
  const { shape, share } = await readLogo(sharp, icon, color);

  // capacitor-assets reads pictures inside the project only
  const pictures = `${platform}/company-icon`;
  mkdirSync(path.join(root, pictures), { recursive: true });
  copyFileSync(icon, path.join(root, pictures, 'logo.png'));
  const colors = ['icon', 'splash'].flatMap((picture) =>
    ['', 'Dark'].flatMap((mode) => [`--${picture}BackgroundColor${mode}`, color]),
  );
  // The splash screen has 2732 pixels, of which iPhones show the middle half or less. The logo takes a third
  // of that.
  const width = String(Math.round(390 / share));
  run('capacitor-assets', [
    ...['generate', `--${platform}`, '--assetPath', pictures],
    ...['--logoSplashTargetWidth', width, ...colors],
  ]);
  rmSync(path.join(root, pictures), { recursive: true });
  if (platform === 'android') await drawAndroid(sharp, { icon, shape, share });
}

async function drawAndroid(sharp, { icon, shape, share }) {
  const resources = path.join(root, 'android/app/src/main/res');
  const write = (file, content) => {
    mkdirSync(path.join(resources, path.dirname(file)), { recursive: true });
    writeFileSync(path.join(resources, file), content);
  };
  /** A picture in the middle of a transparent square */
  const centred = (picture, size, room) => {
    const [before, after] = [Math.floor((room - size) / 2), Math.ceil((room - size) / 2)];
    return sharp(picture)
      .resize(size, size, { fit: 'contain', background: '#fff0' })
      .extend({ top: before, left: before, bottom: after, right: after, background: '#fff0' })
      .png()
      .toBuffer();
  };

  // Android shows the icon of a push message as a plain shape, without its colours
  const densities = { mdpi: 24, hdpi: 36, xhdpi: 48, xxhdpi: 72, xxxhdpi: 96 };
  for (const [density, room] of Object.entries(densities)) {
    write(`drawable-${density}/push_icon.png`, await centred(shape, Math.round((room * 11) / 12), room));
  }

  // Full-screen pictures would be stretched. The icon has the size that Android 12 expects, 288 dp.
  for (const name of readdirSync(resources))
    rmSync(path.join(resources, name, 'splash.png'), { force: true });
  const size = Math.min(288, Math.round(110 / share));
  write('drawable-xxhdpi/splash_icon.png', await centred(icon, size * 3, 288 * 3));
  write(
    'drawable/splash.xml',
    `<?xml version="1.0" encoding="utf-8"?>
<layer-list xmlns:android="http://schemas.android.com/apk/res/android">
    <item android:drawable="@color/company" />
    <item><bitmap android:gravity="center" android:src="@drawable/splash_icon" /></item>
</layer-list>
`,
  );
}
