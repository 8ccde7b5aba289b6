import { readPackagedText } from './packaged-files';

const fetched = vi.spyOn(globalThis, 'fetch');
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValue();
});
afterEach(() => {
  vi.useRealTimers();
  fetched.mockReset();
});

const text = () => Promise.resolve(new Response('Text'));
const failure = () => Promise.reject(new TypeError('Load failed'));
const error = () => Promise.resolve(new Response('', { status: 503 }));
const missing = () => Promise.resolve(new Response('', { status: 404 }));
const startPage = () => Promise.resolve(new Response('<body><app-root></app-root></body>'));
const silence: typeof fetch = (_, options) =>
  new Promise((_resolve, reject) => {
    const { signal } = options!;
    signal!.onabort = () => reject(signal!.reason as Error);
  });

it.each([
  ['comes at the third attempt', [silence, error, text], 'Text'],
  ['fails three times', [failure, failure, failure], null],
  ['is missing', [missing], null],
  ['is missing, and the start page comes in its place', [startPage], null],
])('a file that %s', async (name, answers, expected) => {
  for (const answer of answers) fetched.mockImplementationOnce(answer);
  const reading = readPackagedText(name);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await reading).toBe(expected);
  expect(fetched).toHaveBeenCalledTimes(answers.length);

  // The next call tries again after a failure only
  fetched.mockImplementation(text);
  expect(await readPackagedText(name)).toBe('Text');
  expect(fetched).toHaveBeenCalledTimes(answers.length + (expected ? 0 : 1));
  expect(vi.getTimerCount()).toBe(0);
});
