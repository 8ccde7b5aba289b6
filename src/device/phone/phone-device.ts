import { SecureStorage as Keychain } from '@aparajita/capacitor-secure-storage';
import { App } from '@capacitor/app';
import { AppLauncher } from '@capacitor/app-launcher';
import { Browser } from '@capacitor/browser';
import { registerPlugin, SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core';
import { Device as DeviceFacts, type DeviceInfo as Facts } from '@capacitor/device';
import { Network as Connection } from '@capacitor/network';
import { PushNotifications, type PushNotificationSchema } from '@capacitor/push-notifications';
import { ScreenOrientation } from '@capacitor/screen-orientation';
import { SplashScreen } from '@capacitor/splash-screen';
import { StatusBar, Style } from '@capacitor/status-bar';
import { IsRoot } from '@capgo/capacitor-is-root';
import { shareAddress } from '../browser/browser-device';
import {
  Device,
  type AppControl,
  type Certificates,
  type DeviceInfo,
  type Files,
  type Keyboard,
  type KeyValues,
  type Letters,
  type Links,
  type Network,
  type PhoneCalendar,
  type PushEvents,
  type PushMessages,
  type ScreenControl,
  type SecureStorage,
  type Sharing,
} from '../device';
import { inZone } from '../in-zone';
import { lettersOn } from '../letters';
import { mailAddress, plainText } from '../mail-address';
import { closeInAppBrowser, openInAppBrowser } from './in-app-browser';
import { phoneCalendar } from './phone-calendar';
import { phoneFiles } from './phone-files';
import { phoneKeyboard } from './phone-keyboard';
import { phoneNetwork } from './phone-network';
import { plainAddress } from './plain-address';

/** The native shell's own plugin */
const shell = registerPlugin<{
  exit(): Promise<void>;
  openSystemSettings(): Promise<void>;
  checkCertificate(options: { address: string; fingerprints: string[] }): Promise<{ matches: boolean }>;
  startSecondPushChannel(options: { key: string }): Promise<{ handle: string }>;
  setSecondPushTags(options: { tags: string[] }): Promise<void>;
  addListener(
    event: 'secondPushMessage',
    listener: (message: { description: string; customContent?: string; opened: boolean }) => void,
  ): Promise<unknown>;
}>('Tolvane');

/** System bar styles are named after the background, not after the colour of the icons */
const GROUNDS = { light: 'Dark', dark: 'Light' } as const;

const report = (error: unknown) => console.error(error);

/**
 * Opens an address in the system's application for it. `window.open` would work only directly after a tap.
 */
const handOver = (address: string) => void AppLauncher.openUrl({ url: plainAddress(address) }).catch(report);

/** The device layer on a real phone or tablet, which uses the platform's plugins */
export class PhoneDevice extends Device {
  static async create(): Promise<PhoneDevice> {
    const [facts, network] = await Promise.all([DeviceFacts.getInfo(), Connection.getStatus()]);
    const connection = phoneNetwork(
      network,
      (report) => void Connection.addListener('networkStatusChange', report),
    );
    return new PhoneDevice(facts, connection, await phoneFiles(facts.platform, facts.androidSDKVersion));
  }

  readonly info: DeviceInfo;
  readonly calendar: PhoneCalendar;
  readonly keyboard: Keyboard;

  private constructor(
    facts: Facts,
    readonly network: Network,
    readonly files: Files,
  ) {
    super();
    const ios = facts.platform === 'ios';
    const ipad = /ipad/i.test(facts.model);
    this.info = {
      native: true,
      ios,
      ipad,
      tablet: ipad || (!ios && Math.min(screen.width, screen.height) >= 600),
      model: facts.model,
      androidLevel: facts.androidSDKVersion,
      uniqueId: async () => (await DeviceFacts.getId()).identifier,
      preferredLanguage: async () => (await DeviceFacts.getLanguageTag()).value,
      localeName: () => Promise.resolve(Intl.DateTimeFormat().resolvedOptions().locale),
    };
    this.calendar = phoneCalendar(ios);
    this.keyboard = phoneKeyboard(ios);
  }

  readonly app: AppControl = {
    onBackButton: (handler) => void App.addListener('backButton', inZone(handler)),
    onResume: (handler) => {
      const listening = App.addListener('resume', inZone(handler));
      return () => void listening.then((listener) => listener.remove());
    },
    // The plugin keeps the link that has started the application until somebody listens. `getLaunchUrl` would
    // repeat it, also after the system has ended and restarted the application.
    onLink: (handler) => {
      const open = inZone(handler);
      void App.addListener('appUrlOpen', ({ url }) => open(url));
    },
    isRooted: async () => (await IsRoot.isRooted()).result,
    exit: () => void shell.exit().catch(() => App.exitApp()),
    openSystemSettings: () => void shell.openSystemSettings().catch(report),
  };

  readonly screen: ScreenControl = {
    lockOrientation: (orientation) => void ScreenOrientation.lock({ orientation }).catch(report),
    unlockOrientation: () => void ScreenOrientation.unlock().catch(report),
    hideSplash: () => void SplashScreen.hide().catch(report),
    setStatusBar: (color) => {
      this.isStatusBarApart = true;
      void StatusBar.setOverlaysWebView({ overlay: false }).catch(report);
      void StatusBar.setBackgroundColor({ color }).catch(report);
      void StatusBar.setStyle({ style: Style[GROUNDS[lettersOn(color)]] }).catch(report);
    },
    overlayStatusBar: () => {
      this.isStatusBarApart = false;
      void StatusBar.setOverlaysWebView({ overlay: true }).catch(report);
    },
    setLetters: ({ top, bottom }) => {
      // Older web views of Android don't reach below the system bars, which keep the company's colour there
      if (Number(/Chrome\/(\d+)/.exec(navigator.userAgent)?.[1]) < 140) return;
      if (top && !this.isStatusBarApart) this.setBar(SystemBarType.StatusBar, top);
      if (bottom && !this.info.ios) this.setBar(SystemBarType.NavigationBar, bottom);
    },
  };

  private isStatusBarApart = false;

  /**
   * iPhones' in-app browser takes away the strip behind the clock, and brings it back only after it was on screen.
   * So while a browser is open there is no strip: the page reaches up behind the clock.
   */
  private onInAppBrowser(isOpen: boolean): void {
    if (this.isStatusBarApart) void StatusBar.setOverlaysWebView({ overlay: isOpen }).catch(report);
  }

  private setBar(bar: SystemBarType, letters: Letters): void {
    const ground = GROUNDS[letters];
    void SystemBars.setStyle({ style: SystemBarsStyle[ground], bar }).catch(report);
    // The StatusBar plugin applies its own style again whenever the phone is rotated, so it gets the same
    // value
    if (bar === SystemBarType.StatusBar) void StatusBar.setStyle({ style: Style[ground] }).catch(report);
  }

  readonly links: Links = {
    openSystemBrowser: handOver,
    openTab: (address, toolbarColor) =>
      Browser.open({ url: plainAddress(address), toolbarColor }).then(
        () => true,
        () => false,
      ),
    // Fails on iPhones when no tab is open
    closeTab: () => void Browser.close().catch(() => undefined),
    openInAppBrowser: (address, look, events) =>
      openInAppBrowser(address, look, events, (isOpen) => this.onInAppBrowser(isOpen)),
    closeInAppBrowser,
  };

  readonly share: Sharing = {
    email: ({ subject, body, to }) =>
      handOver(mailAddress(subject, this.info.ios ? body : plainText(body), to)),
    message: (channel, text, link) => handOver(shareAddress(channel, text, link)),
  };

  readonly secureStorage: SecureStorage = {
    open: async (name): Promise<KeyValues> => {
      await Keychain.setKeyPrefix(`${name}_`);
      // Makes `open` fail on a device without a keychain, before the first read does
      await Keychain.keys();
      return {
        get: (key) => Keychain.getItem(key),
        set: (key, value) => Keychain.setItem(key, value),
        remove: (key) => Keychain.removeItem(key),
      };
    },
  };

  readonly certificates: Certificates = {
    check: async (address, fingerprints) => (await shell.checkCertificate({ address, fingerprints })).matches,
  };

  private isPushBound = false;
  private isSecondChannelBound = false;

  readonly push: PushMessages = {
    isPermitted: async () => {
      const { receive } = await PushNotifications.checkPermissions();
      // Android says "prompt" also after the user has switched messages off in the phone's settings
      return this.info.ios && receive === 'prompt' ? undefined : receive === 'granted';
    },
    register: async (_, events) => {
      const state = await PushNotifications.checkPermissions();
      // After a refusal, Android would ask once more at the next start
      const { receive } = state.receive === 'prompt' ? await PushNotifications.requestPermissions() : state;
      if (receive !== 'granted') return;
      await this.bindPush(events);
      await PushNotifications.register();
    },
    registerSecondChannel: async (key, events) => {
      await this.bindSecondChannel(events);
      const { handle } = await shell.startSecondPushChannel({ key });
      events.registered(handle);
    },
    setSecondChannelTags: (tags) => shell.setSecondPushTags({ tags }),
  };

  /** Subscribes only once, since a second subscription would handle every message twice */
  private async bindPush(events: PushEvents): Promise<void> {
    if (this.isPushBound) return;
    this.isPushBound = true;
    const received = inZone(events.received);
    await PushNotifications.addListener(
      'registration',
      inZone(({ value }) => events.registered(value)),
    );
    await PushNotifications.addListener('registrationError', inZone(events.failed));
    const tell = (message: PushNotificationSchema, foreground: boolean) =>
      received({
        text: message.body || message.title || '',
        data: (message.data ?? {}) as Record<string, unknown>,
        foreground,
      });
    await PushNotifications.addListener('pushNotificationReceived', (message) => tell(message, true));
    await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
      tell(notification, false),
    );
  }

  private async bindSecondChannel(events: PushEvents): Promise<void> {
    if (this.isSecondChannelBound) return;
    this.isSecondChannelBound = true;
    const received = inZone(events.received);
    await shell.addListener('secondPushMessage', ({ description, customContent, opened }) =>
      received({ text: description, data: dataOf(customContent), foreground: !opened }),
    );
  }
}

function dataOf(customContent = '{}'): Record<string, unknown> {
  try {
    return (JSON.parse(customContent) as Record<string, unknown> | null) ?? {};
  } catch {
    return {};
  }
}
