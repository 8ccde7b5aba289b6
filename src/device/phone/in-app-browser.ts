import { registerPlugin, type PluginListenerHandle } from '@capacitor/core';
import type { BrowserLook, InAppBrowserEvents } from '../device';
import { inZone } from '../in-zone';
import { lettersOn } from '../letters';
import { secureAddress } from './plain-address';

/**
 * The native part of @capgo/capacitor-inappbrowser. Registering it directly leaves out the plugin's web part.
 */
const InAppBrowser = registerPlugin<{
  openWebView(options: Record<string, unknown>): Promise<{ id: string }>;
  close(options: { isAnimated: boolean }): Promise<void>;
  addListener(event: BrowserEvent, listener: (event: Happened) => void): Promise<PluginListenerHandle>;
}>('CapgoInAppBrowser');

type BrowserEvent =
  'urlChangeEvent' | 'browserPageLoadStart' | 'browserPageLoaded' | 'pageLoadError' | 'closeEvent';

interface Happened {
  url: string;
  /** The browser's, as `openWebView` tells it */
  id?: string;
}

/**
 * `urlChangeEvent` reports addresses on these hosts, and nothing loads them, because they carry the user's token
 */
const BLOCKED_HOSTS = ['localhost', '127.0.0.1'];
const hostOf = (address: string): string => /^https?:\/\/([^/:?#]*)/.exec(address)?.[1] ?? '';

/** Milliseconds in which a page that was given up for another one begins to load that */
const REDIRECT_TIME = 1000;

interface Opening {
  /** The plugin was asked to open it */
  isRequested: boolean;
}

/** The browser that is open or about to open */
let current: Opening | undefined;
let closing: Promise<void> | undefined;

/** Without a browser, iPhones refuse to close one, and Androids start the application's screen again */
export function closeInAppBrowser(): void {
  if (current?.isRequested) closeTopmost();
  current = undefined;
}

/** Without a fade, during which iPhones wouldn't close the browser below */
function closeTopmost(): void {
  closing = InAppBrowser.close({ isAnimated: false }).catch((error: unknown) => console.error(error));
}

/** `onChange` is called just before the browser opens, and when it closes or its first page has failed */
export async function openInAppBrowser(
  address: string,
  { title, color }: BrowserLook,
  { pageStarted, pageLoaded, closed }: InAppBrowserEvents,
  onChange: (isOpen: boolean) => void,
): Promise<void> {
  // One at a time: each listener hears the events of all browsers, also that another one has closed
  closeInAppBrowser();
  const browser: Opening = { isRequested: false };
  current = browser;
  // When a link had opened another browser above the former one, that one closes first, and then the former
  let step: typeof closing;
  while (step !== closing) {
    step = closing;
    await step;
  }
  let arrived = (): void => undefined;
  let failed: (error: unknown) => void = () => undefined;
  /** Only the first page decides: later ones fail in sight of the user */
  const firstPage = new Promise<void>((resolve, reject) => ([arrived, failed] = [resolve, reject]));
  let failure: ReturnType<typeof setTimeout> | undefined;
  let ownId: string | undefined;

  const handlers: Record<BrowserEvent, (event: Happened) => void> = {
    urlChangeEvent: ({ url }) => {
      // A sign-in has ended. That its last address then fails to load is no failure.
      if (BLOCKED_HOSTS.includes(hostOf(url))) arrived();
      pageStarted(url);
    },
    browserPageLoadStart: () => clearTimeout(failure),
    browserPageLoaded: () => {
      arrived();
      pageLoaded();
    },
    pageLoadError: () => {
      clearTimeout(failure);
      failure = setTimeout(failed, REDIRECT_TIME, new Error(`Not loaded: ${title}`));
    },
    closeEvent: ({ id = ownId }) => {
      // A link with `target="_blank"` had opened another browser above this one
      if (ownId && id !== ownId) {
        if (current !== browser) closeTopmost();
        return;
      }
      ended();
      if (current === browser) current = undefined;
      arrived();
      closed();
    },
  };
  const listeners = await Promise.all(
    Object.entries(handlers).map(([event, handler]) =>
      InAppBrowser.addListener(event as BrowserEvent, inZone(handler)),
    ),
  );
  const ended = () => {
    for (const listener of listeners) void listener.remove();
    if (browser.isRequested) onChange(false);
  };
  // Closed before it was there
  if (current !== browser) return handlers.closeEvent({ url: '' });
  browser.isRequested = true;
  onChange(true);
  // Android answers when the browser shows, iPhones before anything was loaded
  InAppBrowser.openWebView({
    url: secureAddress(address),
    title,
    toolbarColor: color,
    toolbarTextColor: lettersOn(color) === 'light' ? '#ffffff' : '#000000',
    showArrow: true,
    closeButtonPosition: 'start',
    isPresentAfterPageLoad: true,
    clearCookiesOnOpen: true,
    clearCacheOnOpen: true,
    blockedHosts: BLOCKED_HOSTS,
  }).then(({ id }) => (ownId = id), failed);
  await firstPage.catch(async (error: unknown) => {
    ended();
    // iPhones would keep the hidden browser, and Android would show its error page above the application
    if (current === browser) closeInAppBrowser();
    await closing;
    throw error;
  });
}
