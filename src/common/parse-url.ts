/** The parts of a whole address, or of one that `base` makes whole; undefined for any other text. `URL.canParse` is missing in iOS before 17. */
export function parseUrl(address: string, base?: string): URL | undefined {
  try {
    return new URL(address, base);
  } catch {
    return undefined;
  }
}
