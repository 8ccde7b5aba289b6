import { Injectable, inject } from '@angular/core';
import { parseUrl } from '../common/parse-url';
import { GlobalVars } from '../common/global-vars';
import { Device, StorageFull } from '../device/device';
import { Requests } from './requests';

/** A document of the data service and its place on the device, below the application's data folder */
export interface DeviceDocument {
  address: string;
  /** For example "PressReleases/1841" */
  folder: string;
  /** For example "annual-2025.pdf". Names and ids come from outside and may hold any character. */
  name: string;
  /** The name under which earlier versions have stored the document */
  formerName?: string;
  /** Adds "?" and the time to the address, so that no cache on the way answers the request */
  skipsCaches?: boolean;
  /**
   * The document may be corrected under the same address. The copy on the device serves as the fallback when
   * no newer one can be fetched.
   */
  isRenewed?: boolean;
}

/**
 * The documents on the device: looks them up, downloads them with progress, shows, opens and deletes them. A
 * second request for a document that is being downloaded joins the running download.
 */
@Injectable({ providedIn: 'root' })
export class Documents {
  private readonly files = inject(Device).files;
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly running = new Set<Download>();
  private readonly followers = new Set<Follower>();
  private readonly tidied = new Map<string, Promise<void>>();
  private attempts = 0;

  async isHere(document: DeviceDocument): Promise<boolean> {
    const path = pathOf(document);
    return path !== null && ((await this.files.exists(path)) || this.renamed(document, path));
  }

  /** Gives a document that an earlier version has stored its present name. False when there is none. */
  private async renamed({ folder, name, formerName = name }: DeviceDocument, path: string): Promise<boolean> {
    const former = pathOf({ folder, name: formerName });
    if (former === null || former === path || !(await this.files.exists(former))) return false;
    // A lookup that runs at the same time, after a double tap for example, may have renamed it already
    return this.files.move(former, path).then(
      () => true,
      () => this.files.exists(path),
    );
  }

  /** Whether a usable document is stored. Earlier versions also stored empty files and error messages. */
  async isIntact(document: DeviceDocument): Promise<boolean> {
    return (
      (await this.isHere(document)) &&
      fitsName(document.name, await this.files.beginning(knownPath(document)))
    );
  }

  /** The names of the documents in a folder */
  async namesIn(folder: string): Promise<string[]> {
    return pathOf({ folder, name: 'any' }) === null ? [] : this.files.list(folder);
  }

  /** The running downloads */
  get downloads(): Download[] {
    return [...this.running];
  }

  runningDownload(document: DeviceDocument): Download | undefined {
    return [...this.running].find((download) => download.isOf(document));
  }

  download(document: DeviceDocument): Download {
    const running = this.runningDownload(document);
    if (running) return running;
    const download = new Download(document, (transfer) => this.fetch(document, transfer));
    this.running.add(download);
    download.follow((changed) => {
      if (changed.state !== 'running') this.running.delete(changed);
      for (const follower of this.followers) follower(changed);
    });
    return download;
  }

  /**
   * Reports every download of the application: the running ones at once, then each start, progress and end.
   * Returns a function that unsubscribes.
   */
  follow(follower: Follower): () => void {
    for (const download of this.running) follower(download);
    return join(this.followers, follower);
  }

  /** Whether the stored document is a PDF by its content, since its name may say otherwise */
  async isPdf(document: DeviceDocument): Promise<boolean> {
    return (await this.files.beginning(knownPath(document))).includes(PDF_MARK);
  }

  /** An address under which the application can show the stored document itself */
  viewAddress(document: DeviceDocument): Promise<string> {
    return this.files.viewAddress(knownPath(document));
  }

  /** Opens the stored document in the application that the system has for it */
  openWithSystem(document: DeviceDocument, mimeType: string): Promise<void> {
    return this.files.open(knownPath(document), mimeType);
  }

  async remove(document: DeviceDocument): Promise<void> {
    await this.files.remove(knownPath(document));
  }

  /**
   * Downloads into a temporary file and renames it when it is complete, so that a partial file never counts
   * as the document. Each attempt has its own temporary file, because a phone may still write to the one of a
   * stopped download. Its name is plain ASCII, since transfers may fail on blanks and foreign letters.
   *
   * Documents may lie on hosts without a pinned certificate, so the data service's certificate is checked
   * instead.
   */
  private async fetch(document: DeviceDocument, { signal, report }: Transfer): Promise<void> {
    const path = knownPath(document);
    if (!(await this.requests.isTrusted(this.globals.serviceBaseUrl))) throw new Error('Certificate refused');
    const part = `${document.folder}/${sourceTag(document.address)}.${++this.attempts}${PART}`;
    await this.files.makeFolder(document.folder).catch(() => undefined);
    await this.tidy(document.folder);
    try {
      await this.files.download(addressNow(document), part, { signal, onProgress: report });
      if (!fitsName(document.name, await this.files.beginning(part))) throw new Error('Not the document');
      signal.throwIfAborted();
      await this.files.move(part, path);
    } catch (error) {
      await this.files.remove(part).catch(() => undefined);
      throw error;
    }
    await this.files.excludeFromBackup(path).catch(() => undefined);
  }

  /** Removes partial files of an earlier run, once per folder before its first download */
  private tidy(folder: string): Promise<void> {
    const tidied = this.tidied.get(folder) ?? this.removeParts(folder).catch(console.warn);
    this.tidied.set(folder, tidied);
    return tidied;
  }

  private async removeParts(folder: string): Promise<void> {
    const parts = (await this.files.list(folder)).filter((name) => name.endsWith(PART));
    await Promise.allSettled(parts.map((name) => this.files.remove(`${folder}/${name}`)));
  }
}

/** Suffix of partial files */
const PART = '.part';

interface Transfer {
  signal: AbortSignal;
  report: (progress: { loaded: number; total: number }) => void;
}

export type Follower = (download: Download) => void;

function join(followers: Set<Follower>, follower: Follower): () => void {
  followers.add(follower);
  return () => void followers.delete(follower);
}

/** Signature near the beginning of every PDF */
const PDF_MARK = '%PDF-';

/** Pictures, sound and films: an HTML or JSON answer can't be one of these */
const NO_TEXTS = /\.(jpe?g|png|mp3|mp4)$/i;

/** Markup counts only before the first zero byte: pictures may hold XML after their binary header */
const isWebPage = (beginning: string): boolean =>
  /^[^<\0]*<(!doctype|html|head|body|!--|\?xml)/i.test(beginning);

/**
 * Whether downloaded content fits the document's name. An answer with status 200 may still be empty, an error
 * message of the service, or the sign-in page of a public network.
 */
function fitsName(name: string, beginning: string): boolean {
  if (/\.pdf$/i.test(name)) return beginning.includes(PDF_MARK);
  const isWord = isWebPage(beginning) || /^\s*[{[]/.test(beginning);
  return beginning !== '' && !(isWord && NO_TEXTS.test(name));
}

/** A running or finished download of one document */
export class Download {
  state: 'running' | 'here' | 'failed' | 'stopped' = 'running';
  loaded = 0;
  /** In bytes; 0 while the size is unknown */
  total = 0;
  /** Whether the download failed because the device's storage is full */
  isStorageFull = false;
  /**
   * Resolves when the download ends: true if the document is on the device, false after a failure and after
   * `stop`
   */
  readonly done: Promise<boolean>;
  private readonly abort = new AbortController();
  private readonly followers = new Set<Follower>();

  constructor(
    readonly document: DeviceDocument,
    run: (transfer: Transfer) => Promise<void>,
  ) {
    const report = ({ loaded, total }: { loaded: number; total: number }) => {
      if (this.state !== 'running') return;
      [this.loaded, this.total] = [loaded, total];
      this.tell();
    };
    this.done = run({ signal: this.abort.signal, report }).then(
      () => this.end('here'),
      (error: unknown) => {
        if (this.state === 'running') console.error('Download:', error);
        this.isStorageFull = error instanceof StorageFull;
        return this.end('failed');
      },
    );
  }

  /** Compares address and place, since different documents may share a name */
  isOf({ address, folder, name }: DeviceDocument): boolean {
    const own = this.document;
    return own.address === address && own.folder === folder && own.name === name;
  }

  /**
   * Calls back at once with the present state, then at every progress and at the end. Returns a function that
   * unsubscribes.
   */
  follow(follower: Follower): () => void {
    follower(this);
    return join(this.followers, follower);
  }

  stop(): void {
    this.end('stopped');
    this.abort.abort();
  }

  /** Only the first end counts: a stopped transfer may go on for a while, and its result is ignored */
  private end(state: Exclude<Download['state'], 'running'>): boolean {
    if (this.state === 'running') {
      this.state = state;
      this.tell();
    }
    return this.state === 'here';
  }

  private tell(): void {
    for (const follower of this.followers) follower(this);
  }
}

/** A short hash of the address, which keeps documents apart that share a name but not their source */
export function sourceTag(address: string): string {
  let hash = 0x811c9dc5;
  for (const character of address) hash = Math.imul(hash ^ character.codePointAt(0)!, 0x01000193);
  return (hash >>> 0).toString(16).padStart(8, '0');
}

/** Encodes a file's path as an address. "#" and "?" are encoded too, since they are part of the name here. */
export const fileAddress = (path: string): string => encodeURI(path).replace(/[?#]/g, encodeURIComponent);

/** Characters that a file system may refuse, or that have a meaning in addresses */
const NOT_IN_NAMES = /["#%*/:<>?\\|\p{Cc}]/gu;

/** Extensions of programs on the server. What they send is a web page, unless its content says otherwise. */
const PROGRAMS = /\.(aspx?|ashx|cfm|cgi|do|jspx?|php)$/i;

/**
 * A document's place on the device. Each address has its own folder below `folder`, so that a stored file
 * only serves the address that it came from. Other applications show the name. It is cut from the front because
 * file systems allow 255 bytes, of which a character takes up to three. An address that ends in "/" has no file
 * name, so it gets a default one.
 */
export function documentAt(address: string, folder: string, fileName = fileNameOf(address)): DeviceDocument {
  const name = fileName.replace(NOT_IN_NAMES, '_').replace(PROGRAMS, '.html');
  return {
    address,
    folder: `${folder}/${sourceTag(address)}`,
    name: /.{0,80}$/su.exec(name)?.[0] || 'document',
    formerName: encodeURIComponent(fileName).slice(-200) || 'document',
    isRenewed: true,
  };
}

/** The file name at the end of an address, decoded for display */
export function fileNameOf(address: string): string {
  const path = parseUrl(address)?.pathname ?? address;
  return decoded(path.slice(path.lastIndexOf('/') + 1));
}

/** Decodes percent escapes. A name with a plain "%" stays as it is. */
export function decoded(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** The path of a document, or null when its name or folder would lead out of the intended folder */
export function pathOf({ folder, name }: Pick<DeviceDocument, 'folder' | 'name'>): string | null {
  const steps = [...folder.split('/').filter(Boolean), name];
  const isStep = (step: string) => step !== '' && !/^\.+$/.test(step) && !/[/\\\0]/.test(step);
  return steps.every(isStep) ? steps.join('/') : null;
}

function knownPath(document: DeviceDocument): string {
  const path = pathOf(document);
  if (path === null) throw new Error(`Not a place for documents: ${document.folder}/${document.name}`);
  return path;
}

const addressNow = ({ address, skipsCaches }: DeviceDocument): string =>
  skipsCaches ? `${address}?${Date.now()}` : address;
