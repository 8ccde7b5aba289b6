import { Injectable, inject } from '@angular/core';
import { parseUrl } from '../common/parse-url';
import { GlobalVars } from '../common/global-vars';
import { Device, StorageFull } from '../device/device';
import { Requests } from './requests';

/** A document of the data service and its place on the device, below the application's data folder */
export interface DeviceDocument {
  address: string;
  /** "PressReleases/1841" */
  folder: string;
  /** "annual-2025.pdf"; names and ids come from outside and may be anything */
  name: string;
  /** Fetched with "?" and the time behind its address, which leads past every cache on the way */
  skipsCaches?: boolean;
  /** May be corrected under the same address: the copy on the device serves while there is no newer one to be had */
  isRenewed?: boolean;
}

/**
 * The documents that the device keeps: whether one is here, fetching it with progress, showing, opening and
 * deleting it. Whoever asks for a document that is being fetched joins the running download.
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
    return path !== null && (await this.files.exists(path));
  }

  /** Whether a usable document is stored. Earlier versions also stored empty files and error messages. */
  async isIntact(document: DeviceDocument): Promise<boolean> {
    return (
      (await this.isHere(document)) && canBe(document.name, await this.files.beginning(knownPath(document)))
    );
  }

  /** The names of the documents in a folder */
  async namesIn(folder: string): Promise<string[]> {
    return pathOf({ folder, name: 'any' }) === null ? [] : this.files.list(folder);
  }

  /** All that are on their way */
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
   * Tells of every download, whoever began it: at once of those that run, then when one begins, moves on and ends.
   * Returns how to leave.
   */
  follow(follower: Follower): () => void {
    for (const download of this.running) follower(download);
    return join(this.followers, follower);
  }

  /** Whether the stored document is a PDF, whatever its name says */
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
   * The final name appears only once the file is complete, so that a part of one never counts as the document. Each
   * attempt writes a file of its own: a phone may still be busy with one that was stopped. Its plain name spares the
   * transfer the blanks and foreign letters of the final one.
   *
   * Documents may lie on hosts that have no certificate of ours: the data service proves itself for them.
   */
  private async fetch(document: DeviceDocument, { signal, report }: Transfer): Promise<void> {
    const path = knownPath(document);
    if (!(await this.requests.isTrusted(this.globals.serviceBaseUrl))) throw new Error('Certificate refused');
    const part = `${document.folder}/${sourceTag(document.address)}.${++this.attempts}${PART}`;
    await this.files.makeFolder(document.folder).catch(() => undefined);
    await this.tidy(document.folder);
    try {
      await this.files.download(addressNow(document), part, { signal, onProgress: report });
      if (!canBe(document.name, await this.files.beginning(part))) throw new Error('Not the document');
      signal.throwIfAborted();
      await this.files.move(part, path);
    } catch (error) {
      await this.files.remove(part).catch(() => undefined);
      throw error;
    }
    await this.files.excludeFromBackup(path).catch(() => undefined);
  }

  /** Before the first download into a folder: what was under way there when the application was last closed is lost */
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

/** What the name of an unfinished file ends in */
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

/** What every PDF has near its beginning */
const PDF_MARK = '%PDF-';

/** Documents that neither a web page nor a record can be, whatever their host has answered */
const NO_TEXTS = /\.(jpe?g|png|mp3|mp4)$/i;

/** A picture may hold markup too, behind its binary head */
const isWebPage = (beginning: string): boolean =>
  /^[^<\0]*<(!doctype|html|head|body|!--|\?xml)/i.test(beginning);

/**
 * Whether a file may be the document of that name. An answer with a good status may be empty, a service's word about a
 * failure, or the sign-in page of a network that lets nobody through yet.
 */
function canBe(name: string, beginning: string): boolean {
  if (/\.pdf$/i.test(name)) return beginning.includes(PDF_MARK);
  const isWord = isWebPage(beginning) || /^\s*[{[]/.test(beginning);
  return beginning !== '' && !(isWord && NO_TEXTS.test(name));
}

/** One document on its way to the device */
export class Download {
  state: 'running' | 'here' | 'failed' | 'stopped' = 'running';
  loaded = 0;
  /** 0 while the service hasn't said */
  total = 0;
  /** Whether it has failed because the device has no room left */
  needsRoom = false;
  /** Whether the document is here now: false after a failure and after `stop` */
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
        this.needsRoom = error instanceof StorageFull;
        return this.end('failed');
      },
    );
  }

  /** Known by address and place: names repeat */
  isOf({ address, folder, name }: DeviceDocument): boolean {
    const own = this.document;
    return own.address === address && own.folder === folder && own.name === name;
  }

  /** Tells at once how far it is, then of every step and of its end. Returns how to leave. */
  follow(follower: Follower): () => void {
    follower(this);
    return join(this.followers, follower);
  }

  stop(): void {
    this.end('stopped');
    this.abort.abort();
  }

  /** A transfer may go on for a while after it was stopped: nobody hears of that */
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

/** Short and always the same for an address: keeps documents apart that share a name but not their source */
export function sourceTag(address: string): string {
  let hash = 0x811c9dc5;
  for (const character of address) hash = Math.imul(hash ^ character.codePointAt(0)!, 0x01000193);
  return (hash >>> 0).toString(16).padStart(8, '0');
}

/** The address of a file by its plain name, in which "#" and "?" are letters like any other */
export const fileAddress = (path: string): string => encodeURI(path).replace(/[?#]/g, encodeURIComponent);

/**
 * A document's place on the device: below `folder`, with a folder of its own for each address, so that a stored file
 * counts only for the address that it came from. File systems take names of 255 letters; an address that ends in "/"
 * brings none.
 */
export const documentAt = (address: string, folder: string, name = fileNameOf(address)): DeviceDocument => ({
  address,
  folder: `${folder}/${sourceTag(address)}`,
  name: encodeURIComponent(name).slice(-200) || 'document',
  isRenewed: true,
});

/** The last step of an address as people read it */
export function fileNameOf(address: string): string {
  const path = parseUrl(address)?.pathname ?? address;
  return decoded(path.slice(path.lastIndexOf('/') + 1));
}

/** Without escapes, or as it is when its "%" are no escapes */
export function decoded(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** Null for a name or folder that would lead anywhere but into the intended folder */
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
