import fs from 'node:fs/promises';
import path from 'node:path';
import { Content, notFound } from './router';

const TYPES: Record<string, string | undefined> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.pdf': 'application/pdf',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
};

const files = new Map<string, { modified: number; content: Content }>();

/** A file below `folder`, never one outside it. The cache holds it until it changes. */
export async function file(folder: string, name: string): Promise<Content> {
  const target = path.resolve(folder, name);
  if (!target.startsWith(path.resolve(folder) + path.sep)) return notFound();
  try {
    const { mtimeMs: modified } = await fs.stat(target);
    let known = files.get(target);
    if (known?.modified !== modified) {
      const type = TYPES[path.extname(target)] ?? 'application/octet-stream';
      known = { modified, content: new Content(type, await fs.readFile(target)) };
      files.set(target, known);
    }
    return known.content;
  } catch {
    return notFound();
  }
}
