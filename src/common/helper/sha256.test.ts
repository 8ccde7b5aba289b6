import { sha256Hex } from './sha256';

it.each([
  ['abc', 'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad'],
  ['سلام ü', 'cd2716ef1061dd1962c6bb4e1204430940b3e895d72e033c03b879d3a2113395'],
  [{ a: 1 }, '015abd7f5cc57a2dd94b7590f04ad8084273905ee33ec5cebeae62276a97f862'],
  ['{"a":1}', '015abd7f5cc57a2dd94b7590f04ad8084273905ee33ec5cebeae62276a97f862'],
])('gives the digest of a text, or of the JSON text of anything else: %j', async (value, digest) => {
  expect(await sha256Hex(value)).toBe(digest);
});
