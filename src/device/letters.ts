import type { Letters } from './device';

/** Light or dark text, whichever has the better contrast on a colour like "#0b3c49" */
export function lettersOn(color: string): Letters {
  const [red = 0, green = 0, blue = 0] = (color.match(/[\da-f]{2}/gi) ?? []).map(
    (part) => (parseInt(part, 16) / 255) ** 2.2,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue > 0.18 ? 'dark' : 'light';
}
