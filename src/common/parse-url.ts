/**
 * Parses an address, relative to `base` if given; undefined for an invalid one. `URL.canParse` is missing in
 * iOS before 17.
 */
export function parseUrl(address: string, base?: string): URL | undefined {
  try {
    return new URL(address, base);
  } catch {
    return undefined;
  }
}
