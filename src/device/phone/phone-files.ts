import { FileOpener } from '@capacitor-community/file-opener';
import { Capacitor, type PluginListenerHandle } from '@capacitor/core';
import { FileTransfer } from '@capacitor/file-transfer';
import { Directory, Filesystem } from '@capacitor/filesystem';
import { StorageFull, type DownloadOptions, type Files } from '../device';
import { inZone } from '../in-zone';
import { secureAddress } from './plain-address';

/** Android 11. Before it, the plugins ask for access to all of the user's files, even for the application's own. */
const ANDROID_WITH_FREE_FOLDERS = 30;

/**
 * The application's data folder, which backups leave out: on iOS a part of the library folder, on Android the
 * application's folder in external storage, excluded by the manifest's backup rules. Older Androids take its
 * folder in internal storage, which needs no permission.
 */
export async function phoneFiles(platform: string, androidLevel = Infinity): Promise<Files> {
  const isOldAndroid = androidLevel < ANDROID_WITH_FREE_FOLDERS;
  const androidFolder = isOldAndroid ? Directory.Data : Directory.External;
  const directory = platform === 'ios' ? Directory.LibraryNoCloud : androidFolder;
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
      const address = secureAddress(url);
      // `FileTransfer` refuses every download on older Androids, whatever its folder
      if (isOldAndroid) await transfer(Filesystem, { url: address, ...at(path), ...PATIENCE }, options);
      else await transfer(FileTransfer, { url: address, path: await addressOf(path) }, options);
    },
    open: async (path, mimeType) => {
      // An unknown type would hide from iPhones what the name says
      const contentType = mimeType === UNKNOWN_TYPE ? undefined : mimeType;
      await FileOpener.open({ filePath: await addressOf(path), contentType });
    },
  };
}

const UNKNOWN_TYPE = 'application/octet-stream';

/** Milliseconds without an answer, as in `FileTransfer`. Without them `Filesystem` would wait forever. */
const PATIENCE = { connectTimeout: 60_000, readTimeout: 60_000 };

/** What both plugins that can download have in common */
interface Downloader<Source> {
  addListener(
    event: 'progress',
    listener: (progress: { url: string; bytes: number; contentLength: number }) => void,
  ): Promise<PluginListenerHandle>;
  downloadFile(source: Source & { progress: boolean }): Promise<unknown>;
}

/**
 * Downloads a file. The plugin can't cancel a transfer, so an aborted one finishes in the background, and the
 * caller deletes the file.
 */
async function transfer<Source extends { url: string }>(
  plugin: Downloader<Source>,
  source: Source,
  { onProgress, signal }: DownloadOptions,
): Promise<void> {
  signal?.throwIfAborted();
  const listener = await plugin.addListener(
    'progress',
    inZone((progress) => {
      if (progress.url === source.url)
        onProgress?.({ loaded: progress.bytes, total: progress.contentLength });
    }),
  );
  const aborted = new Promise<never>((_, reject) =>
    signal?.addEventListener('abort', () => reject(signal.reason as Error), { once: true }),
  );
  try {
    await Promise.race([plugin.downloadFile({ ...source, progress: true }), aborted]);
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
