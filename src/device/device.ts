/**
 * What only a phone has, behind one small interface per facility. Three devices stand behind it: `phone/` with
 * the platform's plugins, `browser/` with what a browser can do, and `simulated/`, a phone for tests that records
 * what was asked of it and raises events on request.
 */
export abstract class Device {
  abstract readonly info: DeviceInfo;
  abstract readonly network: Network;
  abstract readonly app: AppControl;
  abstract readonly screen: ScreenControl;
  abstract readonly keyboard: Keyboard;
  abstract readonly files: Files;
  abstract readonly links: Links;
  abstract readonly share: Sharing;
  abstract readonly secureStorage: SecureStorage;
  abstract readonly certificates: Certificates;
  abstract readonly push: PushMessages;
  abstract readonly calendar: PhoneCalendar;
}

export interface DeviceInfo {
  /** Inside the native application shell, not in a browser */
  readonly native: boolean;
  readonly ios: boolean;
  readonly ipad: boolean;
  /** The platform lists itself as a tablet */
  readonly tablet: boolean;
  /** "iPhone12,1"; empty when unknown */
  readonly model: string;
  /** Android's platform level; absent elsewhere */
  readonly androidLevel?: number;
  uniqueId(): Promise<string>;
  /** "de-DE"; empty when the device gives none */
  preferredLanguage(): Promise<string>;
  localeName(): Promise<string>;
}

export interface Network {
  isOnline(): boolean;
  /** Calls back at every change for the rest of the run */
  onChange(listener: (online: boolean) => void): void;
}

export interface AppControl {
  /** The hardware back key of Android; the handler replaces the framework's own */
  onBackButton(handler: () => void): void;
  /** Returns what ends it */
  onResume(handler: () => void): () => void;
  /** Links that open the application, the one that started it included */
  onLink(handler: (address: string) => void): void;
  isRooted(): Promise<boolean>;
  exit(): void;
  /** The application's page in the system settings */
  openSystemSettings(): void;
}

export type Letters = 'light' | 'dark';

export interface ScreenControl {
  lockOrientation(orientation: 'portrait' | 'landscape'): void;
  unlockOrientation(): void;
  hideSplash(): void;
  /** The status bar stops lying over the web view and takes this colour, with letters that can be read on it */
  setStatusBar(color: string): void;
  /** The page begins at the screen's upper edge, and the status bar lies over it */
  overlayStatusBar(): void;
  /** For clock and battery above the page, and for Android's own buttons below; what isn't given stays */
  setLetters(letters: { top?: Letters; bottom?: Letters }): void;
}

/** The keyboard on the screen */
export interface Keyboard {
  /** Calls back when it has come up and when it has gone; returns what ends it */
  onChange(handler: (isOpen: boolean) => void): () => void;
  /** Whether an open keyboard may scroll the whole page, header included. Only iPhones do. */
  setScroll(isOn: boolean): void;
  hide(): void;
}

/** Files of the application. Every path is relative to its data folder and never leaves it. */
export interface Files {
  /** Address of the data folder, ending in "/"; empty where there is none */
  readonly dataFolder: string;
  makeFolder(path: string): Promise<void>;
  exists(path: string): Promise<boolean>;
  /** The names of the files in a folder; none where there is no such folder */
  list(folder: string): Promise<string[]>;
  move(from: string, to: string): Promise<void>;
  remove(path: string): Promise<void>;
  excludeFromBackup(path: string): Promise<void>;
  /** The first bytes of a file, 1024 at most, each as one letter */
  beginning(path: string): Promise<string>;
  /** An address under which the web view can show the file */
  viewAddress(path: string): Promise<string>;
  /** Fetches an address into a file; rejects when it fails or `signal` aborts it, with `StorageFull` for want of room */
  download(address: string, path: string, options?: DownloadOptions): Promise<void>;
  /** Opens the file in the application that the system has for it */
  open(path: string, mimeType: string): Promise<void>;
}

/** There is no room left on the device */
export class StorageFull extends Error {}

export interface DownloadOptions {
  onProgress?: (progress: { loaded: number; total: number }) => void;
  signal?: AbortSignal;
}

export interface Links {
  /** Opens an address outside the application */
  openSystemBrowser(address: string): void;
  /** Opens the system's browser tab above the application; false when there is none */
  openTab(address: string, color: string): Promise<boolean>;
  closeTab(): void;
  /** Opens a browser inside the application, which follows where its pages lead; hidden until the first is there */
  openInAppBrowser(address: string, look: BrowserLook, events: InAppBrowserEvents): Promise<void>;
  closeInAppBrowser(): void;
}

export interface BrowserLook {
  title: string;
  color: string;
}

export interface InAppBrowserEvents {
  /** A page is about to load. One on the device itself is reported only: nothing listens there. */
  pageStarted(address: string): void;
  pageLoaded(): void;
  /** By the user or by `closeInAppBrowser` */
  closed(): void;
}

export type ShareChannel = 'twitter' | 'whatsapp' | 'facebook';

export interface Sharing {
  /** Opens the mail application with a message; the body is markup */
  email(mail: { subject: string; body: string; to?: string }): void;
  /** Hands text and link to one of the message services */
  message(channel: ShareChannel, text: string, link: string): void;
}

/** A key-value store of texts */
export interface KeyValues {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

export interface SecureStorage {
  /** Rejects where the device has no secure storage */
  open(name: string): Promise<KeyValues>;
}

export interface Certificates {
  /** True when the host's certificate bears one of the fingerprints (SHA-256, byte pairs parted by blanks) */
  check(address: string, fingerprints: string[]): Promise<boolean>;
}

export interface PushOptions {
  senderId: string;
  icon: string;
  iconColor: string;
}

export interface PushMessage {
  text: string;
  data: Record<string, unknown>;
  /** It arrived while the application was on screen, not by a tap on it */
  foreground: boolean;
}

export interface PushEvents {
  registered(handle: string): void;
  received(message: PushMessage): void;
  failed(error: unknown): void;
}

export interface PushMessages {
  isPermitted(): Promise<boolean>;
  /** Binds the events and registers the device; later calls register again and keep the first events */
  register(options: PushOptions, events: PushEvents): Promise<void>;
  /** The second channel on Android, with events of its own */
  registerSecondChannel(key: string, events: PushEvents): Promise<void>;
  setSecondChannelTags(tags: string[]): Promise<void>;
}

/** An entry in the phone's calendar. One of whole days runs from midnight to the midnight after its last day. */
export interface CalendarEntry {
  title: string;
  location: string;
  notes: string;
  start: Date;
  end: Date;
}

export interface NewCalendarEntry extends CalendarEntry {
  isAllDay: boolean;
  link: string;
  /** Minutes before the start; without it there is none */
  reminder?: number;
}

export interface KeptCalendarEntry extends CalendarEntry {
  id: string;
}

/** The calendar that the phone's user keeps */
export interface PhoneCalendar {
  /** Whether entries may be read and written; asks the user where that isn't settled yet */
  requestAccess(): Promise<boolean>;
  hasAccess(): Promise<boolean>;
  /** What touches the range; rejects without access */
  list(from: Date, to: Date): Promise<KeptCalendarEntry[]>;
  create(entry: NewCalendarEntry): Promise<void>;
  remove(id: string): Promise<void>;
}
