import {
  Device,
  type AppControl,
  type Certificates,
  type DeviceInfo,
  type Files,
  type Keyboard,
  type Links,
  type Network,
  type PhoneCalendar,
  type PushMessages,
  type ScreenControl,
  type SecureStorage,
  type ShareChannel,
  type Sharing,
} from '../device';
import { inZone } from '../in-zone';
import { mailAddress, plainText } from '../mail-address';
import { followApplicationLinks } from './application-links';
import type { FrameBrowser } from './frame-browser';
import { storedCalendar } from './stored-calendar';

const nothing = () => undefined;
const unavailable = (what: string) => () => Promise.reject(new Error(`${what} needs a phone`));

/** The device in a desktop browser, for development and demonstrations */
export class BrowserDevice extends Device {
  readonly info: DeviceInfo = {
    native: false,
    ios: /iPhone|iPad/.test(navigator.userAgent),
    ipad: /iPad/.test(navigator.userAgent),
    tablet: /iPad|Android(?!.*Mobile)/.test(navigator.userAgent),
    model: '',
    uniqueId: () => Promise.resolve('browser'),
    preferredLanguage: () => Promise.resolve(navigator.language),
    localeName: () => Promise.resolve(navigator.language),
  };

  readonly network: Network = {
    isOnline: () => navigator.onLine,
    onChange: (listener) => {
      addEventListener('online', () => listener(true));
      addEventListener('offline', () => listener(false));
    },
  };

  readonly app: AppControl = {
    onBackButton: nothing,
    onResume: (handler) => {
      const listening = new AbortController();
      const tell = () => document.visibilityState === 'visible' && handler();
      document.addEventListener('visibilitychange', tell, { signal: listening.signal });
      return () => listening.abort();
    },
    onLink: (handler) => followApplicationLinks(inZone(handler)),
    isRooted: () => Promise.resolve(false),
    exit: nothing,
    openSystemSettings: nothing,
  };

  readonly screen: ScreenControl = {
    lockOrientation: nothing,
    unlockOrientation: nothing,
    hideSplash: nothing,
    setStatusBar: nothing,
    overlayStatusBar: nothing,
    setLetters: nothing,
  };

  readonly keyboard: Keyboard = {
    onChange: () => nothing,
    setScroll: nothing,
    // In a phone's browser the on-screen keyboard closes when the field loses the focus
    hide: () => (document.activeElement as HTMLElement | null)?.blur(),
  };

  readonly files: Files = {
    dataFolder: '',
    makeFolder: unavailable('A folder'),
    exists: () => Promise.resolve(false),
    list: () => Promise.resolve([]),
    move: unavailable('Moving a file'),
    remove: unavailable('Removing a file'),
    excludeFromBackup: unavailable('A backup rule'),
    beginning: unavailable('Reading a file'),
    viewAddress: unavailable('Viewing a file'),
    download: unavailable('A download'),
    open: unavailable('Opening a file'),
  };

  private frame?: FrameBrowser;

  readonly links: Links = {
    openSystemBrowser: (address) => void open(address, '_blank', 'noopener'),
    openTab: (address) => Promise.resolve(open(address, 'tab') !== null),
    closeTab: nothing,
    openInAppBrowser: async (...browser) => {
      const { FrameBrowser } = await import('./frame-browser');
      this.frame ??= new FrameBrowser();
      return this.frame.open(...browser);
    },
    closeInAppBrowser: () => this.frame?.close(),
  };

  readonly share: Sharing = {
    email: ({ subject, body, to }) => void open(mailAddress(subject, plainText(body), to), '_self'),
    message: (channel, text, link) => void open(shareAddress(channel, text, link), '_blank', 'noopener'),
  };

  readonly secureStorage: SecureStorage = { open: unavailable('Secure storage') };

  readonly certificates: Certificates = { check: () => Promise.resolve(true) };

  readonly push: PushMessages = {
    // A browser receives no push messages, so the user isn't asked for permission
    isPermitted: () => Promise.resolve(true),
    register: () => Promise.resolve(),
    registerSecondChannel: () => Promise.resolve(),
    setSecondChannelTags: () => Promise.resolve(),
  };

  readonly calendar: PhoneCalendar = storedCalendar(() => 'given');
}

export function shareAddress(channel: ShareChannel, text: string, link: string): string {
  const [message, url] = [encodeURIComponent(text), encodeURIComponent(link)];
  switch (channel) {
    case 'twitter':
      return `https://twitter.com/intent/tweet?text=${message}&url=${url}`;
    case 'whatsapp':
      return `https://wa.me/?text=${message}%20${url}`;
    case 'facebook':
      return `https://www.facebook.com/sharer/sharer.php?u=${url}&quote=${message}`;
  }
}
