/** Random number from 0 to 1, evenly distributed. The same seed always gives the same number. */
export function chance(...seed: number[]): number {
  let hash = 0x9e3779b9;
  for (const part of seed) {
    hash = Math.imul(hash ^ part, 0x85ebca6b);
    hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
    hash ^= hash >>> 16;
  }
  return (hash >>> 0) / 2 ** 32;
}
