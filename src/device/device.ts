/**
 * The device layer: one small interface for each native feature. It has three implementations: `phone/` uses
 * the platform's plugins, `browser/` uses browser functions, and `simulated/` is a phone for tests that
 * records calls and raises events on request.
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
  /** True in the native application shell, false in a browser */
  readonly native: boolean;
  readonly ios: boolean;
  readonly ipad: boolean;
  /** The device is a tablet, an iPad included */
  readonly tablet: boolean;
  /** For example "iPhone12,1"; empty when unknown */
  readonly model: string;
  /** Android's API level; undefined on other platforms */
  readonly androidLevel?: number;
  uniqueId(): Promise<string>;
  /** For example "de-DE"; empty when the device reports none */
  preferredLanguage(): Promise<string>;
  localeName(): Promise<string>;
}

export interface Network {
  isOnline(): boolean;
  /** Calls the listener at every change. There is no way to unsubscribe. */
  onChange(listener: (online: boolean) => void): void;
}

export interface AppControl {
  /** Android's back key. The handler replaces the framework's own. */
  onBackButton(handler: () => void): void;
  /**
   * Calls the handler when the application returns to the foreground. Returns a function that unsubscribes.
   */
  onResume(handler: () => void): () => void;
  /** Calls the handler for links that open the application, including the link that started it */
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
  /**
   * Moves the web view below the status bar and gives the bar this colour, with clock and icons that can be
   * read on it
   */
  setStatusBar(color: string): void;
  /** Starts the page at the top of the screen, with the status bar above it */
  overlayStatusBar(): void;
  /**
   * Sets light or dark icons: `top` for the status bar, `bottom` for Android's navigation bar. A missing
   * value changes nothing.
   */
  setLetters(letters: { top?: Letters; bottom?: Letters }): void;
}

/** The on-screen keyboard */
export interface Keyboard {
  /** Calls the handler after the keyboard has opened or closed. Returns a function that unsubscribes. */
  onChange(handler: (isOpen: boolean) => void): () => void;
  /** Whether an open keyboard may scroll the whole page, header included. Only iPhones do that. */
  setScroll(isOn: boolean): void;
  hide(): void;
}

/** Files of the application. Every path is relative to its data folder and never leaves it. */
export interface Files {
  /** Address of the data folder, ending in "/"; empty where there is none */
  readonly dataFolder: string;
  makeFolder(path: string): Promise<void>;
  exists(path: string): Promise<boolean>;
  /** The names of the files in a folder; an empty list when the folder doesn't exist */
  list(folder: string): Promise<string[]>;
  move(from: string, to: string): Promise<void>;
  remove(path: string): Promise<void>;
  excludeFromBackup(path: string): Promise<void>;
  /** The first 1024 bytes of a file at most, each byte as one character */
  beginning(path: string): Promise<string>;
  /** An address under which the web view can show the file */
  viewAddress(path: string): Promise<string>;
  /**
   * Downloads an address into a file. Rejects after a failure or when `signal` aborts; a full device rejects
   * with `StorageFull`.
   */
  download(address: string, path: string, options?: DownloadOptions): Promise<void>;
  /** Opens the file in the system's application for this type */
  open(path: string, mimeType: string): Promise<void>;
}

/** The device's storage is full */
export class StorageFull extends Error {}

export interface DownloadOptions {
  onProgress?: (progress: { loaded: number; total: number }) => void;
  signal?: AbortSignal;
}

export interface Links {
  /** Opens an address in the system's browser or another application */
  openSystemBrowser(address: string): void;
  /** Opens a browser tab of the system above the application; false when the system has none */
  openTab(address: string, color: string): Promise<boolean>;
  closeTab(): void;
  /**
   * Opens a browser inside the application, in place of one that is open, and reports the addresses that it
   * loads. It stays hidden until its first page has loaded, and then the promise resolves, also if the browser was
   * closed before. Rejects if that page can't be loaded, with the browser closed.
   */
  openInAppBrowser(address: string, look: BrowserLook, events: InAppBrowserEvents): Promise<void>;
  /** Also closes a browser that is still hidden. Without one, nothing happens. */
  closeInAppBrowser(): void;
}

export interface BrowserLook {
  title: string;
  color: string;
}

export interface InAppBrowserEvents {
  /**
   * A page is about to load. An address on the device itself ("localhost") is only reported and never loads,
   * since no server runs there.
   */
  pageStarted(address: string): void;
  pageLoaded(): void;
  /** Closed by the user or by `closeInAppBrowser` */
  closed(): void;
}

export type ShareChannel = 'twitter' | 'whatsapp' | 'facebook';

export interface Sharing {
  /** Opens the mail application with a new message. The body is HTML. */
  email(mail: { subject: string; body: string; to?: string }): void;
  /** Shares text and link through one of the channels */
  message(channel: ShareChannel, text: string, link: string): void;
}

/** A key-value store for strings */
export interface KeyValues {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

export interface SecureStorage {
  /** Rejects when the device has no secure storage */
  open(name: string): Promise<KeyValues>;
}

export interface Certificates {
  /** Whether the host's certificate has one of the fingerprints (SHA-256, byte pairs separated by blanks) */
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
  /** True when the message arrived while the application was on screen, false when the user tapped it */
  foreground: boolean;
}

export interface PushEvents {
  registered(handle: string): void;
  received(message: PushMessage): void;
  failed(error: unknown): void;
}

export interface PushMessages {
  /** Undefined when an iPhone hasn't asked the user yet */
  isPermitted(): Promise<boolean | undefined>;
  /**
   * Subscribes to the events and registers the device. Later calls only register again and keep the first
   * events.
   */
  register(options: PushOptions, events: PushEvents): Promise<void>;
  /** Registers the second push channel of Android, which has its own events */
  registerSecondChannel(key: string, events: PushEvents): Promise<void>;
  setSecondChannelTags(tags: string[]): Promise<void>;
}

/**
 * An entry in the phone's calendar. An all-day entry runs from midnight to the midnight after its last day.
 */
export interface CalendarEntry {
  title: string;
  location: string;
  notes: string;
  /** Always empty on Android, whose calendar has no links */
  link: string;
  start: Date;
  end: Date;
  isAllDay: boolean;
}

export interface NewCalendarEntry extends CalendarEntry {
  /** Minutes before the start. Those after it are negative. */
  reminders?: number[];
}

export interface KeptCalendarEntry extends NewCalendarEntry {
  id: string;
  /** The user has made it a repeating entry */
  repeats?: boolean;
}

/** The phone's own calendar */
export interface PhoneCalendar {
  /**
   * Whether the application may read and write entries. Asks the user for permission if they haven't decided
   * yet.
   */
  requestAccess(): Promise<boolean>;
  hasAccess(): Promise<boolean>;
  /** Lists the entries that overlap the range; rejects without permission */
  list(from: Date, to: Date): Promise<KeptCalendarEntry[]>;
  /** Resolves with the id of the new entry */
  create(entry: NewCalendarEntry): Promise<string>;
  /**
   * Changes these fields and nothing else, so that reminders, guests and colours stay. Not for entries that
   * repeat, and not for turning an all-day entry into one with hours or back.
   */
  update(id: string, change: Partial<CalendarEntry>): Promise<void>;
  remove(id: string): Promise<void>;
}
