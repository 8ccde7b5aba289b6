/** The parts of a whole address, undefined for any other text. `URL.canParse` is missing in iOS before 17. */
export function parseUrl(address: string): URL | undefined {
  try {
    return new URL(address);
  } catch {
    return undefined;
  }
}
