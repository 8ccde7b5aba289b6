import { FileOpener } from '@capacitor-community/file-opener';
import { Capacitor } from '@capacitor/core';
import { FileTransfer } from '@capacitor/file-transfer';
import { Directory, Filesystem } from '@capacitor/filesystem';
import { StorageFull, type DownloadOptions, type Files } from '../device';
import { inZone } from '../in-zone';
import { plainAddress } from './plain-address';

/**
 * The application's data folder, which backups leave out: on iOS a part of the library folder, on Android the
 * application's folder in external storage, excluded by the manifest's backup rules.
 */
export async function phoneFiles(platform: string): Promise<Files> {
  const directory = platform === 'ios' ? Directory.LibraryNoCloud : Directory.External;
  const at = (path: string) => ({ directory, path });
  const addressOf = async (path: string) => (await Filesystem.getUri(at(path))).uri;
  const remove = (path: string) => Filesystem.deleteFile(at(path));

  return {
    dataFolder: (await addressOf('')).replace(/\/*$/, '/'),
    makeFolder: (path) => Filesystem.mkdir({ ...at(path), recursive: true }),
    exists: (path) =>
      Filesystem.stat(at(path)).then(
        () => true,
        () => false,
      ),
    list: (folder) =>
      Filesystem.readdir(at(folder)).then(
        ({ files }) => files.filter(({ type }) => type === 'file').map(({ name }) => name),
        () => [],
      ),
    move: async (from, to) => Filesystem.rename({ from, to, directory, toDirectory: directory }),
    remove,
    excludeFromBackup: () => Promise.resolve(),
    // Without an encoding the plugin returns Base64
    beginning: async (path) =>
      atob((await Filesystem.readFile({ ...at(path), offset: 0, length: 1024 })).data as string),
    viewAddress: async (path) => Capacitor.convertFileSrc(await addressOf(path)),
    download: async (url, path, options = {}) => {
      await Filesystem.mkdir({ ...at(path.slice(0, path.lastIndexOf('/'))), recursive: true }).catch(
        () => undefined,
      );
      await transfer(plainAddress(url), await addressOf(path), options);
    },
    open: async (path, contentType) => FileOpener.open({ filePath: await addressOf(path), contentType }),
  };
}

/**
 * Downloads a file. The plugin can't cancel a transfer, so an aborted one finishes in the background, and the
 * caller deletes the file.
 */
async function transfer(url: string, path: string, { onProgress, signal }: DownloadOptions): Promise<void> {
  signal?.throwIfAborted();
  const listener = await FileTransfer.addListener(
    'progress',
    inZone((progress) => {
      if (progress.url === url) onProgress?.({ loaded: progress.bytes, total: progress.contentLength });
    }),
  );
  const aborted = new Promise<never>((_, reject) =>
    signal?.addEventListener('abort', () => reject(signal.reason as Error), { once: true }),
  );
  try {
    await Promise.race([FileTransfer.downloadFile({ url, path, progress: true }), aborted]);
  } catch (error) {
    throw isForWantOfRoom(error) ? new StorageFull() : error;
  } finally {
    await listener.remove();
  }
}

/**
 * Whether a download failed because the storage is full. The plugin has no error code for that, so this reads
 * the system's message.
 */
function isForWantOfRoom(error: unknown): boolean {
  const { message, data } = error as { message?: string; data?: { exception?: string } };
  return /ENOSPC|no space left|(enough [a-z ]*|out of )space/i.test(`${message} ${data?.exception}`);
}
