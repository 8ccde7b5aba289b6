import { existsSync, readFileSync } from 'node:fs';

// The app's own icons, and those that only its pictures need
const folders = ['../../src/widgets/icons/', 'icons/'].map((folder) => new URL(folder, import.meta.url));

/** The drawing of an icon in a colour */
export function icon(name, colour) {
  const file = folders.map((folder) => new URL(`${name}.svg`, folder)).find((place) => existsSync(place));
  return readFileSync(file, 'utf8').replaceAll('currentColor', colour);
}

/** The icon as part of a larger drawing, with its centre at `x`, `y` */
export const iconAt = (name, x, y, size, colour) =>
  icon(name, colour).replace(
    '<svg',
    `<svg x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}"`,
  );
