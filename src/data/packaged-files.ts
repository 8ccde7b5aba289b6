/**
 * Files that are packaged with the build, below `assets/`. Each file is read once per start; after a failure
 * the next call tries again. Nothing here rejects.
 */
const files = new Map<string, Promise<string | null>>();

export function readPackagedText(path: string): Promise<string | null> {
  let file = files.get(path);
  if (!file) {
    file = fetchText(`assets/${path}`);
    files.set(path, file);
    void file.then((text) => text === null && files.delete(path));
  }
  return file;
}

/** A page that is packaged in several languages: the user's language, else English, else "" */
export async function readPackagedPage(folder: string, language: string): Promise<string> {
  for (const name of new Set([language, 'en-gb'])) {
    const text = await readPackagedText(`${folder}/${name}.html`);
    if (text?.trim()) return text;
  }
  return '';
}

/**
 * Whether a text is the application's own start page, which some servers send in place of a missing file. It
 * must not be shown inside the application.
 */
export const isStartPage = (text: string): boolean => /<app-root[\s>]/.test(text);

/** The parsed file, a new copy for every caller; null when it can't be read or is broken */
export async function readPackagedJson<T extends object>(path: string): Promise<T | null> {
  const text = await readPackagedText(path);
  if (text === null) return null;
  try {
    const content: unknown = JSON.parse(text);
    return typeof content === 'object' ? (content as T | null) : null;
  } catch (error) {
    console.error(`assets/${path}:`, error);
    files.delete(path);
    return null;
  }
}

const ATTEMPTS = 3;
/** Milliseconds until a file begins to arrive. A long one may take its time on a slow line. */
const TIMEOUT = 10_000;

async function fetchText(address: string, attempts = ATTEMPTS): Promise<string | null> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), TIMEOUT);
  let isMissing = false;
  try {
    const answer = await fetch(address, { signal: limit.signal }).finally(() => clearTimeout(timer));
    const text = await answer.text();
    if (answer.ok && !isStartPage(text)) return text;
    isMissing = answer.ok || answer.status === 404;
    throw new Error(isMissing ? 'No such file' : `Status ${answer.status}`);
  } catch (error) {
    // A missing file isn't requested again, since many texts are packaged in some languages only
    if (!isMissing && attempts > 1) return fetchText(address, attempts - 1);
    console.error(`${address}:`, error);
    return null;
  }
}
